#pragma once

#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

class Accounts;
class Database;

/// The lines that the web API's chat poll brings, the newest 30 of each channel for each account and server.
class ChatCache {
 public:
    ChatCache(Database& database, const Accounts& accounts);

    /// Takes each line to its `channel`, 1 to 4.
    void insertChat(const ink::Value& lines);
    /// The current account's lines of one channel, as they came.
    std::vector<ink::Value> getChat(int channel) const;
    /// Those of every channel by `time`, then `index`.
    std::vector<ink::Value> sortChats() const;

 private:
    Database& database_;
    const Accounts& accounts_;
    ink::Value chats_;
};

}  // namespace shanhe
