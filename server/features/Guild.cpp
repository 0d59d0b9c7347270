/*
 * Handles the requests around army groups: finding, founding and joining one, judging applicants,
 * giving roles, leaving and the daily homage. Handlers that change a group follow one course: they
 * fetch it, test rights and limits, change the fetched Guild and hand it back with keepGuild.
 * Before that last call the changes to the group are only in the handler's copy, so a refusal
 * midway leaves the group as it was. judged gathers the tests that the requests about applicants
 * share.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/company/GuildDungeon.h"
#include "server/company/GuildLife.h"
#include "server/company/Guilds.h"
#include "server/company/Neighbours.h"
#include "server/contests/Rivals.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// Key of the daily counter that ownGuild reads and worship raises.
constexpr char kWorshipped[] = "bangpai:mobai";
constexpr std::size_t kOnAPage = 10;
constexpr std::size_t kLongestNotice = 25;

std::string uidOf(const Player& player) {
    return player.userinfo["userid"].text();
}

/// What a member sees of his own group.
Value ownGuild(Call& call, const Guild& guild) {
    return Value::map({{"bpid", guild.id},
                       {"mybpdata", guildValue(call.world, guild)},
                       {"keyimobai", call.player.today(call.action.now())[kWorshipped] == 0}});
}

/// A page of the list that somebody without a group sees: this one, or the one with a certain group.
Value listPage(Call& call, std::int64_t page, std::int64_t with = 0) {
    const auto all = allGuilds(call.world);
    // Rounds up: 21 groups fill 3 pages. Without groups there is still page 1, since std::clamp
    // needs an upper bound that isn't below the lower one.
    const auto last = std::max<std::int64_t>(1, static_cast<std::int64_t>((all.size() + kOnAPage - 1) / kOnAPage));
    // The group at index 23 is on page 3. One that isn't found gives the index after the end, and
    // the clamp below leads to the last page.
    if (with) page = (std::ranges::find(all, with, &Guild::id) - all.begin()) / static_cast<int>(kOnAPage) + 1;
    page = std::clamp<std::int64_t>(page, 1, last);
    const auto first = static_cast<std::size_t>(page - 1) * kOnAPage;
    auto rows = Value::list();
    // The rank passed along counts over the whole list, so page 2 begins with 11.
    for (std::size_t i = first; i < std::min(all.size(), first + kOnAPage); ++i)
        rows.add(guildValue(call.world, all[i], static_cast<int>(i) + 1));
    auto data = Value::map({{"bpid", 0}, {"rank", std::move(rows)}, {"page", page}});
    for (const Guild& guild : all) {
        // reqbpid marks the group he has applied to, wherever in the list it stands, even if it
        // isn't on this page.
        if (std::ranges::count(guild.applicants, uidOf(call.player))) data.set("reqbpid", guild.id);
    }
    return data;
}

Value enter(Call& call) {
    if (const auto guild = guildOf(call.world, call.player)) return ownGuild(call, *guild);
    return listPage(call, call.data["page"].integer(1));
}

/// The best, and the place of the player's own; -1 for somebody without a group.
Value ranking(Call& call) {
    constexpr int kListed = 50;
    const std::int64_t own = call.player.amount("bpid");
    auto rows = Value::list();
    int rank = 0, place = -1;
    // Runs on past the fiftieth group, because the player's own may stand lower: a group in place
    // 73 isn't listed but gives myrank 73.
    for (const Guild& guild : allGuilds(call.world)) {
        if (++rank <= kListed) rows.add(guildValue(call.world, guild, rank));
        if (guild.id == own) place = rank;
    }
    return Value::map({{"ranklist", std::move(rows)}, {"myrank", place}});
}

Value search(Call& call) {
    const std::string wanted = call.data["bpname"].text();
    auto rows = Value::list();
    int rank = 0;
    for (const Guild& guild : allGuilds(call.world)) {
        // Counted before the name is tested, so a hit keeps its place in the full ranking.
        ++rank;
        if (guild.name.find(wanted) != std::string::npos && rows.size() < kOnAPage)
            rows.add(guildValue(call.world, guild, rank));
    }
    return Value::map({{"rank", std::move(rows)}});
}

/// Takes over what the leader wrote; 0, or why he can't have it.
int describe(Guild& guild, const Value& wishes, const Rules& rules) {
    const std::string notice = wishes["notice"].text();
    // Tested before anything is written, so a refused notice leaves the other settings alone, too.
    if (!isLine(notice, kLongestNotice) || !judgeText(notice)["accepted"]) return kRudeWords;
    guild.notice = notice;
    guild.kuaishen = static_cast<bool>(wishes["kuaishen"]);
    // Wishes out of range are bent, not refused: -5 becomes 0, and too much becomes MAX_USER_LVL.
    guild.kuaishenlvl = std::clamp(wishes["kuaishenlvl"].toInt(), 0, rules.constant.integer("MAX_USER_LVL"));
    guild.avatar = rules.skill.base(wishes["avatar"].toInt(1)).id;
    return 0;
}

Value create(Call& call) {
    const auto& rules = call.world.rules;
    if (guildOf(call.world, call.player)) return refused(kHasGroup);
    Guild guild{.id = nextGuildId(call.world), .name = call.data["name"].text()};
    if (!isName(guild.name)) return refused(kRudeWords);
    if (std::ranges::count(allGuilds(call.world), guild.name, &Guild::name)) return refused(kNameTaken);
    if (const int code = describe(guild, call.data, rules)) return refused(code);
    const int price = rules.constant.integer("CREATE_BANGPAI_PRICE");
    // Paying is the last step that can refuse, so nobody loses yuanbao over a bad name or notice.
    if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price}}, rules)) return refused(code);
    // The founder joins before the group is kept, so that it is first kept with its leader in it.
    joinGuild(call.action, guild, uidOf(call.player), Guild::kLeader);
    keepGuild(call.action, guild);
    welcomeFounder(call.action);
    return ownGuild(call, guild);
}

Value edit(Call& call) {
    auto guild = guildOf(call.world, call.player);
    if (!guild) return refused(kNoGroup);
    if (guild->leader() != uidOf(call.player)) return refused(kNoRight);
    if (const int code = describe(*guild, call.data, call.world.rules)) return refused(code);
    keepGuild(call.action, *guild);
    return ownGuild(call, *guild);
}

/// Enters the best group that takes everybody of his level.
Value enterAny(Call& call) {
    if (guildOf(call.world, call.player)) return refused(kHasGroup);
    // Follows the order of allGuilds and takes the first group that fits; no officer is asked.
    for (Guild& guild : allGuilds(call.world)) {
        if (!guild.kuaishen || guild.isFull() || call.player.amount("lvl") < guild.kuaishenlvl) continue;
        joinGuild(call.action, guild, uidOf(call.player));
        keepGuild(call.action, guild);
        return ownGuild(call, guild);
    }
    return refused(kNoOpenGroup);
}

Value apply(Call& call) {
    const std::string uid = uidOf(call.player);
    if (guildOf(call.world, call.player)) return refused(kHasGroup);
    auto guild = guildById(call.world, call.data["id"].integer());
    if (!guild) return refused(kGroupGone);
    if (call.player.amount("lvl") < guild->kuaishenlvl) return refused(kTooLowForGroup);
    if (guild->isFull()) return refused(kGroupFull);
    // A player applies to one group at a time: he is struck off the other lists, and only groups
    // where he stood are kept again.
    for (Guild& other : allGuilds(call.world)) {
        if (other.id != guild->id && std::erase(other.applicants, uid)) keepGuild(call.action, other);
    }
    if (!std::ranges::count(guild->applicants, uid)) guild->applicants.push_back(uid);
    keepGuild(call.action, *guild);
    if (neighbourNumber(guild->leader())) awaitAnswer(call.action, *guild, uid);
    // Answers with the page on which the chosen group stands, whatever page was open.
    return listPage(call, 1, guild->id);
}

Value quit(Call& call) {
    auto guild = guildOf(call.world, call.player);
    if (!guild) return refused(kNoGroup);
    // The leader is noted first, because leaveGuild may hand the post to somebody else.
    const std::string uid = uidOf(call.player), leader = guild->leader();
    leaveGuild(call.action, *guild, uid);
    guild->note(call.action.now(), kCameOrWent, Value::map({{"nickname", call.player.nickname()}, {"quit", true}}));
    keepGuild(call.action, *guild);
    // What the new leader may do has changed.
    if (leader == uid) reloadGuild(call.action, *guild);
    return Value::map({{"bpid", 0}});
}

Value disband(Call& call) {
    auto guild = guildOf(call.world, call.player);
    if (!guild) return refused(kNoGroup);
    if (guild->leader() != uidOf(call.player)) return refused(kNoRight);
    // The reload and the letters go out while the members are still on the list; the loop at the
    // end empties it.
    reloadGuild(call.action, *guild, uidOf(call.player));
    for (const auto& [uid, one] : guild->members) {
        const Player* player = call.world.players.byId(uid);
        if (player && player != &call.player) writeTo(call.action, *guild, *player, "GUILD_DISBANDED");
    }
    while (!guild->members.empty()) leaveGuild(call.action, *guild, std::string(guild->members.begin()->first));
    keepGuild(call.action, *guild);
    return Value::map({{"bpid", 0}});
}

Value applicants(const World& world, const Guild& guild) {
    // The others follow when these are judged: a crowd would outgrow the message.
    constexpr std::size_t kListed = 50;
    auto rows = Value::list();
    for (const std::string& uid : guild.applicants) {
        if (rows.size() == kListed) break;
        const Value who = guildPerson(world, uid);
        rows.add(Value::map({{"userid", who["uid"]},
                             {"nickname", who["name"]},
                             {"avatar", who["avatar"]},
                             {"attackzhanli", uinfoOf(world, uid)["zhanli"]}}));
    }
    return Value::map({{"shenqinglist", std::move(rows)}});
}

/// The group whose applicants the player may judge; else `code` says why not.
std::optional<Guild> judged(Call& call, int& code) {
    // `code` is set only when no group comes back; callers look at the group first.
    auto guild = guildOf(call.world, call.player);
    if (!guild) {
        code = kNoGroup;
    } else if (!guild->isOfficer(uidOf(call.player))) {
        code = kNoRight;
        // Emptied, so that a plain member looks to the caller like somebody without a group, apart
        // from the code.
        guild.reset();
    }
    return guild;
}

/// His scene of the army group begins anew.
void showAnew(Call& call, const std::string& uid) {
    // Somebody who isn't among the world's players gets no message.
    if (const Player* player = call.world.players.byId(uid))
        call.tell(*player, Value::map({{"name", "bangpai#reload"}, {"data", Value::map()}}));
}

void admit(Call& call, Guild& guild, const std::string& uid) {
    joinGuild(call.action, guild, uid);
    showAnew(call, uid);
}

Value approve(Call& call) {
    int code = 0;
    auto guild = judged(call, code);
    if (!guild) return refused(code);
    const std::string uid = call.data["uid"].text();
    // He may have been judged already or have gone elsewhere since the list was shown.
    if (!std::ranges::count(guild->applicants, uid)) return refused(kHasGone);
    if (call.data["pizhun"]) {
        if (guild->isFull()) return refused(kGroupFull);
        admit(call, *guild, uid);
    } else {
        std::erase(guild->applicants, uid);
    }
    keepGuild(call.action, *guild, uidOf(call.player));
    return applicants(call.world, *guild);
}

/// As many as there is room for; the others stay on the list.
Value approveAll(Call& call) {
    int code = 0;
    auto guild = judged(call, code);
    if (!guild) return refused(code);
    if (call.data["pizhun"]) {
        if (guild->isFull()) return refused(kGroupFull);
        // Each round counts on joinGuild to take the uid off the list. The string is copied
        // because a reference to the front entry would dangle once that entry goes.
        while (!guild->isFull() && !guild->applicants.empty())
            admit(call, *guild, std::string(guild->applicants.front()));
    } else {
        guild->applicants.clear();
    }
    keepGuild(call.action, *guild, uidOf(call.player));
    return applicants(call.world, *guild);
}

Value promote(Call& call) {
    auto guild = guildOf(call.world, call.player);
    if (!guild) return refused(kNoGroup);
    const std::string uid = call.data["uid"].text();
    const int role = call.data["role"].toInt();
    // Only the leader gives out roles, and not to himself; the test of the role below keeps his
    // post from being handed to another.
    if (guild->leader() != uidOf(call.player) || uid == uidOf(call.player)) return refused(kNoRight);
    if (!guild->member(uid)) return refused(kHasGone);
    if (role != Guild::kDeputy && role != Guild::kMember) return refused(kBroken);
    const auto deputies = std::ranges::count(guild->members, static_cast<int>(Guild::kDeputy),
                                             [](const auto& one) { return one.second.role; });
    Guild::Member& member = guild->members.at(uid);
    // Nothing changes and nothing is logged. It stands before the limit, so naming a deputy again
    // isn't refused when the posts are full.
    if (member.role == role) return Value::map();
    if (role == Guild::kDeputy && deputies >= static_cast<std::ptrdiff_t>(Guild::kMostDeputies))
        return refused(kAtHighest);
    member.role = role;
    const Value name = guildPerson(call.world, uid)["name"];
    if (role == Guild::kDeputy) {
        // The order of the names turns round: here nickname1 is who appoints, below it is who
        // loses the post.
        guild->note(call.action.now(), kAppointed,
                    Value::map({{"nickname1", call.player.nickname()}, {"nickname2", name}, {"role", role}}));
    } else {
        guild->note(call.action.now(), kDeposed,
                    Value::map({{"nickname1", name}, {"nickname2", call.player.nickname()}}));
    }
    keepGuild(call.action, *guild);
    showAnew(call, uid);
    return Value::map();
}

Value throwOut(Call& call) {
    auto guild = guildOf(call.world, call.player);
    if (!guild) return refused(kNoGroup);
    const std::string uid = call.data["uid"].text(), own = uidOf(call.player);
    const Guild::Member* member = guild->member(uid);
    if (!member) return refused(kHasGone);
    // Rank decides: the other's role must be lower than one's own, so equals can't throw each
    // other out.
    if (uid == own || !guild->isOfficer(own) || member->role >= guild->member(own)->role) return refused(kNoRight);
    // `member` isn't to be used after this, since its entry may be gone.
    leaveGuild(call.action, *guild, uid);
    guild->note(
        call.action.now(), kThrownOut,
        Value::map({{"nickname1", guildPerson(call.world, uid)["name"]}, {"nickname2", call.player.nickname()}}));
    keepGuild(call.action, *guild);
    if (const Player* gone = call.world.players.byId(uid)) writeTo(call.action, *guild, *gone, "GUILD_SENT_AWAY");
    showAnew(call, uid);
    return Value::map();
}

Value worship(Call& call) {
    auto guild = guildOf(call.world, call.player);
    if (!guild) return refused(kNoGroup);
    const std::string uid = call.data["uid"].text(), own = uidOf(call.player);
    if (!guild->member(uid)) return refused(kHasGone);
    // Homage goes to equals or betters: at level 30 he can choose a member of level 30 or more,
    // but not 29.
    if (uid == own || guildPerson(call.world, uid)["lvl"].integer() < call.player.amount("lvl"))
        return refused(kNoRight);
    const auto& rules = call.world.rules;
    const Value& grade = rules.constant["BANGPAI_MOBAI"][call.data["lvl"].toInt()];
    // The grade comes from the request, so one that the table lacks is refused before the day's
    // counter is touched.
    if (grade.isNil()) return refused(kBroken);
    // A reference, raised only after payment went through, so a player short of yuanbao keeps his
    // turn.
    int& worships = call.player.today(call.action.now())[kWorshipped];
    if (worships > 0) return refused(kNoMoreToday);
    // A grade without a price skips the purse.
    if (const int price = grade["yuanbao"].toInt()) {
        if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price}}, rules)) return refused(code);
    }
    ++worships;
    const int activity = grade["huoyuedu"].toInt();
    // The same number counts twice: the player gets it as gongxian, and the group earns it through
    // him.
    const RewardList bonus{{.kind = "tili", .count = grade["tili"].toInt()}, {.kind = "gongxian", .count = activity}};
    give(call.player, bonus, rules);
    guild->earn(own, activity);
    guild->note(call.action.now(), kHomagePaid,
                Value::map({{"nickname", call.player.nickname()}, {"huoyuedu", activity}}));
    keepGuild(call.action, *guild);
    return ownGuild(call, *guild).set("bonus", rewardsValue(bonus));
}

}  // namespace

void addGuild(Features& features) {
    features["bangpai#enter"] = enter;
    features["bangpai#searchbybpname"] = search;
    features["bangpai#ranklist"] = ranking;
    features["bangpai#create"] = create;
    features["bangpai#edit"] = edit;
    features["bangpai#kuaisushenqing"] = enterAny;
    features["bangpai#shenqing"] = apply;
    features["bangpai#tuichu"] = quit;
    features["bangpai#jiesan"] = disband;
    // Shares judged with approve, so the list is open only to those who may act on it.
    features["bangpai#shenqingliebiao"] = [](Call& call) {
        int code = 0;
        const auto guild = judged(call, code);
        return guild ? applicants(call.world, *guild) : refused(code);
    };
    features["bangpai#pizhun"] = approve;
    features["bangpai#yijianpizhun"] = approveAll;
    features["bangpai#quanxian"] = promote;
    features["bangpai#tiren"] = throwOut;
    features["bangpai#mobai"] = worship;
    features.clockworks["guildlife"] = liveInGuilds;
    // The log is open to members of any role.
    features["bangpai#log"] = [](Call& call) {
        const auto guild = guildOf(call.world, call.player);
        return guild ? Value::map({{"logs", guild->logs}}) : refused(kNoGroup);
    };
}

}  // namespace shanhe::server
