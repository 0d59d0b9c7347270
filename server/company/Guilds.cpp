/*
 * Keeps the groups and their members, and tells players what changes in them. Groups lie in shared
 * state as plain values; reading one gives a Guild that is a copy, and changes to it last only
 * once keepGuild() has written it back. That call also compares the new state with the stored one
 * to decide who is notified, so it belongs after all changes. Until the first write the groups
 * come from firstGuilds(). Members may be players or the computer's lords: guildPerson() describes
 * both, while messages and flags go to players alone.
 */
#include "server/company/Guilds.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "rules/Rules.h"
#include "server/company/FirstGuilds.h"
#include "server/company/Neighbours.h"
#include "server/world/Chatter.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kKept[] = "guilds";
constexpr char kApplications[] = "H:BANGPAI:SHENQING";
constexpr char kHero[] = "H:BANGPAI:HERO";
constexpr std::size_t kMostLogs = 50;

// As long as nothing is stored, the first groups are worked out again at each call; keepGuild() is
// what stores them.
Value kept(const World& world) {
    const Value& guilds = world.shared[kKept];
    return guilds.isNil() ? firstGuilds(world.rules) : guilds;
}

std::int64_t levelOf(const World& world, const std::string& uid) {
    return guildPerson(world, uid)["lvl"].integer();
}

}  // namespace

// Absent logs or records leave the defaults of Guild in place instead of a nil value.
Guild Guild::from(const Value& stored) {
    Guild guild{.id = stored["id"].integer(),
                .name = stored["name"].text(),
                .notice = stored["notice"].text(),
                .avatar = stored["avatar"].toInt(1),
                .kuaishen = static_cast<bool>(stored["kuaishen"]),
                .kuaishenlvl = stored["kuaishenlvl"].toInt(),
                .leijihuoyuedu = stored["leijihuoyuedu"].integer(),
                .huoyuedu = stored["huoyuedu"].integer()};
    stored["members"].each([&](const Value::Key& uid, const Value& one) {
        guild.members[uid.text()] = {one["role"].toInt(), one["gongxian"].integer()};
    });
    stored["applicants"].each([&](const Value::Key&, const Value& uid) { guild.applicants.push_back(uid.text()); });
    if (stored["logs"].isList()) guild.logs = stored["logs"];
    if (stored["records"].isMap()) guild.records = stored["records"];
    return guild;
}

// The counterpart of from(): a field missing in either of them is lost the next time the group is
// kept.
Value Guild::value() const {
    auto people = Value::map();
    for (const auto& [uid, one] : members)
        people.set(uid, Value::map({{"role", one.role}, {"gongxian", one.gongxian}}));
    return Value::map({{"id", id},
                       {"name", name},
                       {"notice", notice},
                       {"avatar", avatar},
                       {"kuaishen", kuaishen},
                       {"kuaishenlvl", kuaishenlvl},
                       {"leijihuoyuedu", leijihuoyuedu},
                       {"huoyuedu", huoyuedu},
                       {"members", std::move(people)},
                       {"applicants", listValue(applicants)},
                       {"logs", logs},
                       {"records", records}});
}

const Guild::Member* Guild::member(const std::string& uid) const {
    const auto found = members.find(uid);
    return found == members.end() ? nullptr : &found->second;
}

// Empty if nobody leads, as in a group without members.
std::string Guild::leader() const {
    const auto found = std::ranges::find(members, kLeader, [](const auto& one) { return one.second.role; });
    return found == members.end() ? std::string() : found->first;
}

// Compares ranks by size, so the numbers of the roles must rise with their standing.
bool Guild::isOfficer(const std::string& uid) const {
    const Member* one = member(uid);
    return one && one->role >= kDeputy;
}

// The newest entry goes first, and with 50 in all the oldest falls off: one new entry leaves room
// for 49 old ones.
void Guild::note(std::int64_t now, int t, Value details) {
    Value::List all{details.set("t", t).set("createtime", now)};
    logs.each([&](const Value::Key&, const Value& entry) {
        if (all.size() < kMostLogs) all.push_back(entry);
    });
    logs = Value(std::move(all));
}

// Both totals grow alike, but only huoyuedu is spent, as on chapters of the dungeon. The group
// gains even if the uid is no longer a member.
void Guild::earn(const std::string& uid, int activity) {
    leijihuoyuedu += activity;
    huoyuedu += activity;
    if (const auto found = members.find(uid); found != members.end()) found->second.gongxian += activity;
}

// The order is the ranking: the greatest leijihuoyuedu first, and the lower id among equals.
// Groups 4 and 2 with 900 each and group 7 with 1200 come out as 7, 2, 4.
std::vector<Guild> allGuilds(const World& world) {
    std::vector<Guild> all;
    kept(world)["list"].each([&](const Value::Key&, const Value& stored) { all.push_back(Guild::from(stored)); });
    std::ranges::sort(all, [](const Guild& one, const Guild& other) {
        return std::tuple(-one.leijihuoyuedu, one.id) < std::tuple(-other.leijihuoyuedu, other.id);
    });
    return all;
}

std::optional<Guild> guildById(const World& world, std::int64_t id) {
    // A value of its own, which has to outlive the reference taken into it on the next line.
    const Value all = kept(world);
    const Value& stored = all["list"][Value::Key(std::to_string(id))];
    if (stored.isNil()) return {};
    return Guild::from(stored);
}

// The group's list of members decides: a player whose bpid names a group that does not list him
// has none.
std::optional<Guild> guildOf(const World& world, const Player& player) {
    auto guild = guildById(world, player.amount("bpid"));
    if (guild && !guild->member(player.userinfo["userid"].text())) return {};
    return guild;
}

void keepGuild(Action& action, const Guild& guild, const std::string& judge) {
    Value& all = action.edit(kKept);
    if (all.isNil()) all = firstGuilds(action.world.rules);
    const auto tier = [&](std::int64_t activity) {
        return action.world.rules.bpherologic.getjie(static_cast<int>(activity)).jie;
    };
    // Refers to the stored state, so all comparisons must be done before the group is written over
    // it below.
    const Value& before = all["list"][Value::Key(std::to_string(guild.id))];
    const auto applicants = before["applicants"].size();
    // Judged by number: from 2 applicants to 3 officers get both messages, from 3 to 2 only the
    // first, and with the same number none.
    const bool isNews = applicants != guild.applicants.size(), isMore = applicants < guild.applicants.size();
    for (const auto& [uid, one] : guild.members) {
        const Player* player = action.world.players.byId(uid);
        if (!player) continue;
        const bool isOfficer = one.role >= Guild::kDeputy, isAwaited = isOfficer && !guild.applicants.empty();
        // Players are edited only where the flag really changes.
        if (player->tips.contains(kApplications) != isAwaited) action.edit(*player).flag(kApplications, isAwaited);
        // The judge, who caused the change, is spared the messages, but his flag has been brought
        // up to date above.
        if (!isNews || !isOfficer || uid == judge) continue;
        action.tell(*player, Value::map({{"name", "bangpai#shenqingnews"}, {"data", Value::map()}}));
        if (isMore) action.tell(*player, Value::map({{"name", "bangpai#shenqing"}, {"data", Value::map()}}));
    }
    // Only a rise to a higher tier raises the flag. Spending activity does not, nor does a group
    // that is stored for the first time.
    if (!before.isNil() && tier(guild.huoyuedu) > tier(before["huoyuedu"].integer())) {
        for (const auto& [uid, one] : guild.members) {
            if (const Player* player = action.world.players.byId(uid)) action.edit(*player).flag(kHero, true);
        }
    }
    // A group without members is stored as nil, which guildById() takes for no group at all.
    all.child("list").set(std::to_string(guild.id), guild.members.empty() ? Value() : guild.value());
    // Only ever grows, so the number of a group that has ended is not given out again.
    all.set("last", std::max(all["last"].integer(), guild.id));
}

// Reserves nothing: the answer stays the same until a group with that number is kept.
std::int64_t nextGuildId(const World& world) {
    return kept(world)["last"].integer() + 1;
}

// The computer's lords are worked out from their number and are placed on the first server. For a
// uid that is neither a lord nor a known player only the uid comes back, so the name may be
// missing.
Value guildPerson(const World& world, const std::string& uid) {
    if (const int number = neighbourNumber(uid)) {
        const Neighbour lord = neighbour(number, world.rules);
        return Value::map({{"uid", lord.uid},
                           {"serverid", kServers[0].id},
                           {"name", lord.nickname},
                           {"avatar", lord.avatar},
                           {"lvl", lord.lvl}});
    }
    const Player* player = world.players.byId(uid);
    if (!player) return Value::map({{"uid", uid}});
    return Value::map({{"uid", player->userinfo["userid"]},
                       {"serverid", player->server},
                       {"name", player->nickname()},
                       {"avatar", player->userinfo["avatar"]},
                       {"lvl", player->userinfo["lvl"]}});
}

// With a rank given, the group is a row in a list and its members are merely marked as true. With
// rank 0 the place is looked up and each member is described in full, which costs a reading of all
// groups.
Value guildValue(const World& world, const Guild& guild, int rank) {
    const bool isOneOfMany = rank > 0;
    if (!isOneOfMany) {
        const auto all = allGuilds(world);
        // Counts from 1. A group that has not been kept yet is not found and comes out one behind
        // the last.
        rank = static_cast<int>(std::ranges::find(all, guild.id, &Guild::id) - all.begin()) + 1;
    }
    auto people = Value::map();
    for (const auto& [uid, one] : guild.members) {
        people.set(uid, isOneOfMany ? Value(true)
                                    : guildPerson(world, uid).set("role", one.role).set("gongxian", one.gongxian));
    }
    return Value::map({{"id", guild.id},
                       {"_rank", rank},
                       {"name", guild.name},
                       {"notice", guild.notice},
                       {"avatar", guild.avatar},
                       {"kuaishen", guild.kuaishen ? 1 : 0},
                       {"kuaishenlvl", guild.kuaishenlvl},
                       {"leijihuoyuedu", guild.leijihuoyuedu},
                       {"huoyuedu", guild.huoyuedu},
                       {"huizhangname", guildPerson(world, guild.leader())["name"]},
                       {"_ulist", std::move(people)}});
}

// Members for whom there is no Player, such as the computer's lords, are passed over, as is the
// one excepted.
void tellGuild(Action& action, const Guild& guild, const Value& message, const std::string& except) {
    for (const auto& [uid, one] : guild.members) {
        const Player* player = uid == except ? nullptr : action.world.players.byId(uid);
        if (player) action.tell(*player, message);
    }
}

void reloadGuild(Action& action, const Guild& guild, const std::string& except) {
    tellGuild(action, guild, Value::map({{"name", "bangpai#reload"}, {"data", Value::map()}}), except);
}

// The letter is a key of MAIL_INDEX, which gives the number of the template; the group's name
// stands as the sender.
void writeTo(Action& action, const Guild& guild, const Player& player, const char* letter) {
    const Value& kinds = action.world.rules.constant["MAIL_INDEX"];
    sendMail(action.edit(player), action.now(), Value::map({{"tempno", kinds[letter]}, {"sender", guild.name}}));
}

// Joining one group withdraws the applications to the others. Those groups are copies and are kept
// here at once, while the group joined is left for the caller to keep.
void joinGuild(Action& action, Guild& guild, const std::string& uid, int role) {
    for (Guild& other : allGuilds(action.world)) {
        if (other.id != guild.id && std::erase(other.applicants, uid)) keepGuild(action, other);
    }
    std::erase(guild.applicants, uid);
    // Replaces the whole entry, so a member's gongxian begins at 0.
    guild.members[uid] = {.role = role};
    const Player* player = action.world.players.byId(uid);
    if (player) action.edit(*player).userinfo.set("bpid", guild.id).set("bpname", guild.name);
    guild.note(action.now(), kCameOrWent, Value::map({{"nickname", guildPerson(action.world, uid)["name"]}}));
}

// Does nothing for somebody who is not a member. The caller has to keep the group afterwards,
// which also removes it if nobody is left.
void leaveGuild(Action& action, Guild& guild, const std::string& uid) {
    const Guild::Member* gone = guild.member(uid);
    if (!gone) return;
    // Must be read before the erasing, which leaves the pointer dangling.
    const bool led = gone->role == Guild::kLeader;
    guild.members.erase(uid);
    if (const Player* player = action.world.players.byId(uid)) {
        Player& edited = action.edit(*player);
        edited.userinfo.set("bpid", 0).set("bpname", "");
        // These flags speak of the group's affairs and would otherwise stay lit for somebody
        // without one.
        for (const char* flag : {kApplications, "H:BANGPAI:FUBEN", "H:BANGPAI:PREF", kHero}) edited.flag(flag, false);
    }
    if (!led || guild.members.empty()) return;
    // Role counts first, then gongxian, then level: a deputy with 10 goes before a plain member
    // with 500, and level matters only when both others are equal.
    const auto next = std::ranges::max_element(guild.members, {}, [&](const auto& one) {
        return std::tuple(one.second.role, one.second.gongxian, levelOf(action.world, one.first));
    });
    next->second.role = Guild::kLeader;
    const auto nameOf = [&](const std::string& one) { return guildPerson(action.world, one)["name"]; };
    guild.note(action.now(), kAppointed,
               Value::map({{"nickname1", nameOf(uid)}, {"nickname2", nameOf(next->first)}, {"role", Guild::kLeader}}));
}

}  // namespace shanhe::server
