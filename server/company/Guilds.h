#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "server/world/Action.h"

namespace shanhe::server {

/// An army group. Its members are players and lords whom the computer plays, by their userid.
struct Guild {
    static constexpr int kLeader = 10, kDeputy = 5, kMember = 0;
    static constexpr std::size_t kMostMembers = 20, kMostDeputies = 2;

    struct Member {
        int role = kMember;
        std::int64_t gongxian = 0;  // what he gave to the group in all
    };

    std::int64_t id = 0;
    std::string name{};
    std::string notice{};
    int avatar = 1;         // the skill on its flag
    bool kuaishen = false;  // whoever has the level may enter at once
    int kuaishenlvl = 0;
    std::int64_t leijihuoyuedu = 0;  // activity gathered in all: its rank
    std::int64_t huoyuedu = 0;       // what is left of that to spend
    std::map<std::string, Member> members{};
    std::vector<std::string> applicants{};
    Value logs = Value::list();  // the newest first
    /// What its other features keep of it, by the feature's name.
    Value records = Value::map();

    static Guild from(const Value& stored);
    Value value() const;

    bool isFull() const { return members.size() >= kMostMembers; }
    const Member* member(const std::string& uid) const;
    std::string leader() const;
    /// Whether he may approve, open and reset.
    bool isOfficer(const std::string& uid) const;
    /// Keeps what happened for the group's log: `t` is the kind, 1 to 10.
    void note(std::int64_t now, int t, Value details);
    /// A member does something for his group.
    void earn(const std::string& uid, int activity);
};

/// All groups, the best first. A group's rank is its place here.
std::vector<Guild> allGuilds(const World& world);
std::optional<Guild> guildById(const World& world, std::int64_t id);
/// The player's own; none for somebody without a group.
std::optional<Guild> guildOf(const World& world, const Player& player);
/// Stores a group that was changed. Without members it is gone. Its officers hear when there are other applicants than
/// before, except the one who has just judged them, and are told apart from that when one has come.
void keepGuild(Action& action, const Guild& guild, const std::string& judge = {});
std::int64_t nextGuildId(const World& world);

/// What the clients see of groups. With its `rank`, counted from 1, it is a line of a list, where the members only
/// count: a message has room for fifty groups, but not for all their people.
Value guildValue(const World& world, const Guild& guild, int rank = 0);
/// {uid, serverid, name, avatar, lvl} of a player or a computer's lord.
Value guildPerson(const World& world, const std::string& uid);
/// Tells the members who are in the game, but not this one.
void tellGuild(Action& action, const Guild& guild, const Value& message, const std::string& except = {});
/// Their scene of the group begins anew.
void reloadGuild(Action& action, const Guild& guild, const std::string& except = {});
/// A letter of a kind that MAIL_INDEX names.
void writeTo(Action& action, const Guild& guild, const Player& player, const char* letter);

/// He belongs to it from now on: his account says so, and he has no other application.
void joinGuild(Action& action, Guild& guild, const std::string& uid, int role = Guild::kMember);
/// He goes. The next in rank leads when he did; nobody is told.
void leaveGuild(Action& action, Guild& guild, const std::string& uid);

/// What the group's log calls what its members do.
inline constexpr int kCameOrWent = 6, kAppointed = 7, kDeposed = 8, kThrownOut = 9, kHomagePaid = 10;

inline constexpr int kGroupFull = 2043;
inline constexpr int kNoRight = 2044;
inline constexpr int kGroupGone = 2045;
inline constexpr int kTooLowForGroup = 2046;
inline constexpr int kNoOpenGroup = 2047;
inline constexpr int kHasGroup = 2048;
inline constexpr int kHasGone = 2049;

}  // namespace shanhe::server
