#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

class Accounts;
class Database;
class PushCenter;
class User;

/// The chat lines of each channel, the newest ones, kept on this device for each player and server. A line stays as the
/// server sent it.
class ChatLog {
 public:
    static constexpr int kWorld = 1;
    static constexpr int kServer = 2;
    static constexpr int kGroup = 3;
    static constexpr int kPrivate = 4;
    /// What the player reads in place of his own name.
    static constexpr const char* kMe = "我";

    ChatLog(Database& database, PushCenter& bus, const User& user, const Accounts& accounts);

    /// A login begins. Whose the lines are is known only when init() is called; new ones wait until then.
    void hold() { known_ = false; }
    /// Reads the signed-in player's lines, then adds those that waited.
    void init();
    /// Another player logs in: nothing here is his.
    void clear();
    /// Tells everyone of a new line, then stores it. Throws when it can't be stored; it then lasts until the next
    /// login.
    void addmsg(int channel, ink::Value line);

    struct Partner {
        std::int64_t uid = 0;
        std::string nickname;
        bool operator==(const Partner&) const = default;
    };
    /// Those with whom the player has private lines, the newest first.
    std::vector<Partner> getpuid() const;

    /// A channel's lines, oldest first; on the private one those with a partner. The player's own name reads "我" on
    /// the world channel and the private one.
    std::vector<ink::Value> getmsg(int channel, std::int64_t uid = 0) const;

    /// What a line says to a reader of "cn" or "tw": the computer's lords speak both.
    static std::string words(const ink::Value& line, std::string_view language) {
        return line[ink::Value::Key(language)].text(line["text"].text());
    }

    /// What the last line on the world channel cost.
    int worldPrice = 5;

    /// Forgets the private lines with a partner. Throws, and keeps them, when that can't be stored.
    void remove(std::int64_t uid);

 private:
    void save(int channel, const ink::Value& line);
    bool store(int channel, const ink::Value& entries);
    std::string key(int channel) const;
    ink::Value& entries(int channel) { return channels_.at(static_cast<std::size_t>(channel - 1)); }
    const ink::Value& entries(int channel) const { return channels_.at(static_cast<std::size_t>(channel - 1)); }

    Database& database_;
    PushCenter& bus_;
    const User& user_;
    const Accounts& accounts_;
    std::array<ink::Value, 4> channels_;  // lists of {ch, msg, id}
    bool known_ = false;
    std::vector<ink::Value> waiting_;
};

}  // namespace shanhe
