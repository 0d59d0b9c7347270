/*
 * Opens a group's chapters, leads its members' battles against the bosses and takes their wishes
 * for shards. A request loads the group with its dungeon into a Visit, makes its checks, changes
 * both there and calls keep() to store them. A battle goes from start(), which notes the boss's
 * health in the room, to finish(), which turns the loss of health into a blow. The clock calls
 * passTime() instead, whose fights for the computer's lords are entries in the dungeon without a
 * room. fighterIn() looks at both kinds, so that one chapter isn't fought over twice at a time.
 */
#include <algorithm>
#include <set>

#include "rules/Rules.h"
#include "server/battle/Preset.h"
#include "server/company/GuildDungeon.h"
#include "server/company/Neighbours.h"
#include "server/contests/Rooms.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kRoom[] = "bpfubenroom";
// Key among the player's counts of the day: start() raises it and triesLeft() reads it.
constexpr char kTries[] = "bpfuben";
constexpr int kNoActivity = 2091, kChapterTaken = 2092, kBossGone = 2093, kNotCleared = 2094, kEarlierChapter = 2095,
              kOpenAlready = 2096;

/// The player's group with its dungeon, while he asks for something there.
struct Visit {
    // Without a group the dungeon stays as it was default-constructed, so a handler has to test
    // the visit before it reads or changes anything in it.
    explicit Visit(Call& call)
        : call(call), guild(guildOf(call.world, call.player)), uid(call.player.userinfo["userid"].text()) {
        if (guild) dungeon = GuildDungeon::of(*guild);
    }
    explicit operator bool() const { return guild.has_value(); }
    // The dungeon goes into the group first, then the group is stored; the other way round the
    // changes to the dungeon would be left out. Needs a group, since it dereferences the optional.
    void keep() {
        dungeon.keepIn(*guild);
        keepGuild(call.action, *guild);
    }

    Call& call;
    std::optional<Guild> guild;
    GuildDungeon dungeon;
    const std::string uid;
};

// An entry whose flags are all false counts as no wish, just like a missing entry.
bool asksFor(const std::array<bool, GuildDungeon::kKingdoms>& wishes) {
    return std::ranges::count(wishes, true) > 0;
}

// Held at zero, because start() refuses on exactly 0: with a limit of 2 and 3 fights already
// counted, -1 would let him through.
int triesLeft(Call& call) {
    return std::max(
        0, call.world.rules.constant.integer("BPFUBEN_MAX_COUNT") - call.player.today(call.action.now())[kTries]);
}

/// Who fights in a chapter, besides somebody; empty for nobody. Whoever dawdles doesn't hold up the others for ever.
std::string fighterIn(const World& world, const Guild& guild, const GuildDungeon& dungeon, int dg,
                      const std::string& except = {}) {
    // A room that was opened at 1000 holds its chapter until 1599; at 1600 the next one may begin,
    // even if the first still sits there.
    constexpr std::int64_t kLongest = 10 * 60;
    const auto now = world.control.now();
    // Rooms of other groups are passed over by their "bpid", and somebody who is no longer a
    // member doesn't block the chapter either. The exception lets start() ask about the others
    // without tripping over the player's own room.
    for (const auto& [player, seat] : world.places.seats) {
        const auto uid = player->userinfo["userid"].text();
        const Value& about = seat.room->about();
        if (uid != except && !seat.isLeft && seat.room->header() == kRoom && seat.room->stage().dg == dg &&
            about["bpid"].integer() == guild.id && guild.member(uid) && now - about["since"].integer() < kLongest)
            return uid;
    }
    // A lord of the computer has no room. He holds the chapter through this entry, which fightOn()
    // writes, until its time has come or he is no member any more.
    const auto& fight = dungeon.fight;
    return fight.dg == dg && fight.until > now && guild.member(fight.uid) ? fight.uid : "";
}

// Gives the fighter of the lowest chapter that has one. open() needs just to know whether there is
// somebody, and list() shows this one.
std::string fighter(const World& world, const Guild& guild, const GuildDungeon& dungeon) {
    for (int dg = 1; dg <= GuildDungeon::kChapters; ++dg) {
        if (auto uid = fighterIn(world, guild, dungeon, dg); !uid.empty()) return uid;
    }
    return {};
}

/// A leader whom the computer plays opens the next chapter by himself once all are cleared, so that his members have
/// something to do. A visitor sees it by himself.
bool leadOn(Action& action, Guild& guild, GuildDungeon& dungeon, const std::string& visitor = {}) {
    // Changes the group and the dungeon in memory only. On true the caller has to store them, or
    // the chapter is opened for nobody.
    const auto leader = guild.leader();
    const int next = dungeon.nextChapter();
    // Three things hold him back: a chapter still held, a leader who is no lord of the computer,
    // or too little activity. The last argument of the price tells a chapter that is opened again
    // from one opened for the first time, as "resets" does in open().
    if (dungeon.heldChapters() > 0 || !neighbourNumber(leader) ||
        guild.huoyuedu < chapterPrice(action.world.rules, next, dungeon.chapter(next).isOpen()))
        return false;
    openChapter(action, guild, dungeon, leader, next);
    showDungeon(action, guild, visitor);
    return true;
}

Value enter(Call& call) {
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    // Comes before the rows are built, so that a chapter opened just now is already among them.
    if (leadOn(call.action, *visit.guild, visit.dungeon, visit.uid)) visit.keep();
    auto rows = Value::list();
    bool isBusy = false;
    // Counting up to the number of open chapters works because chapters open in order, without
    // gaps: open() refuses one whose predecessor is closed.
    for (int dg = 1; dg <= visit.dungeon.openChapters(); ++dg) {
        auto row = Value::map({{"progress", visit.dungeon.progress(dg, call.world.rules)}});
        const auto who = fighterIn(call.world, *visit.guild, visit.dungeon, dg);
        if (!who.empty()) row.set("uinfo", guildPerson(call.world, who));
        rows.add(std::move(row));
        isBusy |= !visit.dungeon.chapter(dg).isCleared();
    }
    const int left = triesLeft(call);
    // The hint is lit only when there is both a boss to beat and a try left for today; either
    // alone gives him nothing to do.
    call.player.flag("H:BANGPAI:FUBEN", isBusy && left > 0);
    call.player.flag("X:BANGPAI:FUBEN", false);
    // Looked up with find(), so that a mere look doesn't leave an empty entry among the wishes.
    const auto wishes = visit.dungeon.wishes.find(visit.uid);
    call.player.flag("H:BANGPAI:PREF", wishes == visit.dungeon.wishes.end() || !asksFor(wishes->second));
    return Value::map({{"mycount", left}, {"fubenlist", std::move(rows)}});
}

Value list(Call& call) {
    constexpr int kOpen = 1, kClosedYet = 2;
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    auto rows = Value::list();
    // Closed chapters are listed too, unlike in enter(), since here an officer picks the one to
    // open.
    for (int dg = 1; dg <= GuildDungeon::kChapters; ++dg)
        rows.add(Value::map({{"dg", dg}, {"stat", visit.dungeon.chapter(dg).isOpen() ? kOpen : kClosedYet}}));
    auto reply = Value::map({{"fubenlist", std::move(rows)}, {"huoyuedu", visit.guild->huoyuedu}});
    const auto who = fighter(call.world, *visit.guild, visit.dungeon);
    return who.empty() ? reply : reply.set("uid", who);
}

Value open(Call& call) {
    // One handler serves both requests, and the name of the call decides which checks and which
    // price apply.
    const bool resets = call.name == "bangpai#fubenreset";
    const int dg = call.data["index"].toInt();
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    if (!visit.guild->isOfficer(visit.uid)) return refused(kNoRight);
    if (!GuildDungeon::has(dg)) return refused(kClosed);
    // Two who lead may ask for the same thing: the group pays once.
    const auto& chapter = visit.dungeon.chapter(dg);
    if (resets && !chapter.isCleared()) return refused(kNotCleared);
    if (!resets && chapter.isOpen()) return refused(kOpenAlready);
    // Opening chapter 3 asks that chapter 2 is open, not that it is cleared. A reset needs no such
    // check, as its chapter was open before.
    if (!resets && dg > 1 && !visit.dungeon.chapter(dg - 1).isOpen()) return refused(kEarlierChapter);
    // A fight in whichever chapter holds up both requests, not just one in the chapter that is
    // asked for.
    if (!fighter(call.world, *visit.guild, visit.dungeon).empty()) return refused(kChapterTaken);
    if (visit.guild->huoyuedu < chapterPrice(call.world.rules, dg, resets)) return refused(kNoActivity);
    openChapter(call.action, *visit.guild, visit.dungeon, visit.uid, dg);
    showDungeon(call.action, *visit.guild, visit.uid);
    visit.keep();
    return Value::map();
}

Value showWishes(Call& call) {
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    auto asking = Value::list(), left = Value::list(), own = Value::list(), pieces = Value::map();
    for (std::size_t kingdom = 0; kingdom < GuildDungeon::kKingdoms; ++kingdom) {
        // Wishes can outlast a membership, so those of people who are gone are left out of the
        // count.
        asking.add(std::ranges::count_if(visit.dungeon.wishes, [&](const auto& one) {
            return one.second[kingdom] && visit.guild->member(one.first);
        }));
        const auto wishes = visit.dungeon.wishes.find(visit.uid);
        own.add(wishes != visit.dungeon.wishes.end() && wishes->second[kingdom]);
        int sum = 0;
        for (int slot = 1; slot <= 3; ++slot) {
            // Pieces are numbered from 1 through all kingdoms, three to each: kingdom 0 has 1 to
            // 3, kingdom 1 has 4 to 6. The client gets them under these numbers.
            const int piece = static_cast<int>(kingdom) * 3 + slot;
            pieces.set(piece, visit.dungeon.shards[piece]);
            sum += visit.dungeon.shards[piece];
        }
        left.add(sum);
    }
    return Value::map({{"fenpei", std::move(asking)},
                       {"totalem", std::move(left)},
                       {"mypref", std::move(own)},
                       {"em", std::move(pieces)}});
}

Value wish(Call& call) {
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    // Creates the entry at a first wish; the loop then overwrites every flag, so nothing of an
    // earlier wish remains.
    auto& wishes = visit.dungeon.wishes[visit.uid];
    // The client's list counts from 1 and the array from 0: its entry 1 lands in wishes[0].
    for (int kingdom = 1; kingdom <= GuildDungeon::kKingdoms; ++kingdom)
        wishes[static_cast<std::size_t>(kingdom - 1)] = static_cast<bool>(call.data["mypref"][kingdom]);
    // Comes after the loop, so that the sharing already goes by the new wishes, and before keep(),
    // which stores its outcome along with them.
    shareShards(call.action, *visit.guild, visit.dungeon);
    call.player.flag("H:BANGPAI:PREF", !asksFor(wishes));
    visit.keep();
    // The group has changed, also for whoever changed it: his client knows that it may pass over this one.
    call.tell(call.player, Value::map({{"name", "bangpai#reload"}, {"data", Value::map()}}));
    return Value::map();
}

Value showBoss(Call& call) {
    const int dg = call.data["dg"].toInt();
    const Rules& rules = call.world.rules;
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    if (!GuildDungeon::has(dg) || !visit.dungeon.chapter(dg).isOpen()) return refused(kClosed);
    const auto& chapter = visit.dungeon.chapter(dg);
    if (chapter.isCleared()) return refused(kBossGone);
    // Team and force are made by the same calls as in start(), so the player sees here what he
    // will meet there.
    const auto team = bossTeam(rules, dg, chapter);
    return Value::map(
        {{"dg", dg},
         {"xg", chapter.boss},
         {"huoyuedu", activityToBeat(rules, *visit.guild, visit.dungeon, dg)},
         {"guandata",
          Value::map({{"hero", Value::map({{"id", team.lord.id}, {"lvl", team.lord.lvl}, {"hp", team.lord.hp}})},
                      {"force", fightingForce(guardForce(bossOf(rules, dg, chapter.boss), rules), rules)}})}});
}

Value start(Call& call) {
    const Rules& rules = call.world.rules;
    const Stage stage{call.data["dg"].toInt(), call.data["xg"].toInt()};
    Visit visit(call);
    if (!visit) return refused(kNoGroup);
    if (!GuildDungeon::has(stage.dg) || !visit.dungeon.chapter(stage.dg).isOpen()) return refused(kClosed);
    const auto& chapter = visit.dungeon.chapter(stage.dg);
    // The client names the boss it has on show. If it says 2 while the chapter has moved on to 3,
    // another has beaten that one meanwhile.
    if (chapter.boss != stage.xg) return refused(kBossGone);
    if (!fighterIn(call.world, *visit.guild, visit.dungeon, stage.dg, visit.uid).empty()) return refused(kChapterTaken);
    // The others see who fights there, also when he goes on after a new login.
    showDungeon(call.action, *visit.guild, visit.uid);
    // Stands before the checks of team and tries, so that going on with a battle costs no further
    // try and works after the last one is spent.
    if (resumeRoom(call, kRoom, stage)) return Value::map();
    const auto& force = call.player.force;
    if (force.getTeamCard(force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    if (triesLeft(call) == 0) return refused(kNoMoreToday);
    // The try is spent when the battle begins, so leaving it doesn't bring the try back.
    ++call.player.today(call.action.now())[kTries];
    auto boss = bossTeam(rules, stage.dg, chapter);
    // Read before the team is moved into the room. finish() measures the blow against this number
    // and not against the boss's health at that later time.
    const int health = boss.lord.hp;
    openRoom(
        call,
        {.header = kRoom,
         .teams = {makeTeam(force, static_cast<int>(call.player.amount("avatar")),
                            static_cast<int>(call.player.amount("lvl")), rules),
                   std::move(boss)},
         .forces = {fightingForce(force, rules),
                    fightingForce(guardForce(bossOf(rules, stage.dg, stage.xg), rules), rules)},
         .stage = stage,
         .isTimed = true,
         .about = Value::map(
             {{"bpid", visit.guild->id}, {"run", chapter.run}, {"since", call.action.now()}, {"health", health}})});
    return Value::map();
}

Value finish(Call& call, const Room& room, int chair) {
    // The coins are paid for a defeat as well, and also when the battle no longer counts for the
    // group.
    const RewardList bonus{{.kind = "coin", .count = call.world.rules.constant.integer("BPFUBEN_COIN_BONUS")}};
    give(call.player, bonus, call.world.rules);
    did(call, "bangfuben");
    Visit visit(call);
    // The number of the boss alone wouldn't do for the check below: after a reset the same number
    // comes again, and "run" tells the two apart.
    const auto [dg, xg] = room.stage();
    // Somebody who was thrown out meanwhile has fought for himself alone, and so has one whose boss fell to another.
    const bool counts = visit && visit.guild->id == room.about()["bpid"].integer() &&
                        visit.dungeon.chapter(dg).run == room.about()["run"].toInt() &&
                        visit.dungeon.chapter(dg).boss == xg;
    if (counts) {
        const int health = room.about()["health"].toInt();
        // A lord beaten below zero counts as zero. If he began with 1000 and 400 are left, the
        // blow is 600; a victory takes the full 1000, whatever is left of him.
        const int left = std::max(0, room.battle().side(otherChair(chair)).lord.hp);
        strikeBoss(call.action, *visit.guild, visit.dungeon, visit.uid, dg,
                   room.battle().winner() == chair ? health : std::max(0, health - left));
        // This blow may have cleared the last chapter that was held. The answer isn't needed,
        // because the visit is kept in either case.
        leadOn(call.action, *visit.guild, visit.dungeon, visit.uid);
        visit.keep();
    }
    return Value::map({{"mybonus", rewardsValue(bonus)}});
}

/// What the lords of the computer do in a group that a player belongs to: now and then one of them fights. They leave
/// the last boss to the players.
bool fightOn(Action& action, Guild& guild) {
    constexpr std::int64_t kFight = 90;
    // One turn in four begins a fight. As turns lie at least 300 apart and a fight lasts 90, it is
    // over by the next turn.
    constexpr int kSeldom = 4;
    auto dungeon = GuildDungeon::of(guild);
    bool hasChanged = leadOn(action, guild, dungeon);
    auto& random = action.world.random;
    const auto mayFight = [&](int dg) { return dungeon.chapter(dg).boss < GuildDungeon::kBosses; };
    // A copy, since the entry itself is emptied below.
    const auto done = dungeon.fight;
    if (!done.uid.empty() && !isAhead(done.until, kFight, action.now())) {
        const auto& chapter = dungeon.chapter(done.dg);
        // The group may have changed since the fight began, so member, run and boss are checked
        // again. The blow is 12 to 35 percent of what bossHealth() gives: of 1000, a draw of 20
        // takes 200.
        if (guild.member(done.uid) && chapter.run == done.run && mayFight(done.dg))
            strikeBoss(action, guild, dungeon, done.uid, done.dg,
                       bossHealth(action.world.rules, done.dg, chapter.boss) * random.between(12, 35) / 100);
        // Emptied even when the blow didn't count; otherwise the old entry would keep new fights
        // from beginning.
        dungeon.fight = {};
        hasChanged = true;
    } else if (done.uid.empty() && random.between(1, kSeldom) == 1) {
        std::vector<std::string> lords;
        for (const auto& [uid, about] : guild.members) {
            if (neighbourNumber(uid)) lords.push_back(uid);
        }
        // Takes the first chapter that is free and stops, so a group has one such fight at a time.
        // Without lords the loop doesn't run, and nobody is drawn from an empty list.
        for (int dg = 1; dg <= dungeon.openChapters() && !lords.empty(); ++dg) {
            const auto& chapter = dungeon.chapter(dg);
            if (!mayFight(dg) || !fighterIn(action.world, guild, dungeon, dg).empty()) continue;
            dungeon.fight = {random.oneOf(lords), dg, chapter.run, action.now() + kFight};
            hasChanged = true;
            break;
        }
    }
    if (hasChanged) dungeon.keepIn(guild);
    return hasChanged;
}

void passTime(Action& action) {
    constexpr std::int64_t kStep = 5 * 60;
    constexpr char kClock[] = "guildfights";
    const auto next = action.world.shared[kClock]["next"].integer();
    if (isAhead(next, kStep, action.now())) return;
    // Set before the groups get their turn, and also at the very first call, which does nothing
    // else.
    action.edit(kClock) = Value::map({{"next", action.now() + kStep}});
    // The first time there is nothing yet that lies back.
    if (next == 0) return;
    // A set, so that a group with several players gets one turn and not one for each of them.
    // Groups without a player stand still.
    std::set<std::int64_t> ids;
    for (const Player* player : action.world.players.all()) ids.insert(player->amount("bpid"));
    for (const auto id : ids) {
        auto guild = id > 0 ? guildById(action.world, id) : std::nullopt;
        if (guild && fightOn(action, *guild)) keepGuild(action, *guild);
    }
}

}  // namespace

void addGuildBosses(Features& features) {
    features["bangpai#enterfuben"] = enter;
    features["bangpai#fubenlist"] = list;
    features["bangpai#fubenopen"] = features["bangpai#fubenreset"] = open;
    features["bangpai#getpref"] = showWishes;
    features["bangpai#setpref"] = wish;
    features["bangpai#getfubenconf"] = showBoss;
    features["bangpai#start"] = start;
    addRoom(features, kRoom, [](Call& call) { return play(call, finish); });
    features.clockworks["guild dungeons"] = passTime;
}

}  // namespace shanhe::server
