/*
 * Runs the dungeon that a group's members fight through together, from opening a chapter to
 * sharing out its shards. GuildDungeon::of() reads the state out of the guild's records into a
 * separate object, the functions here change that object, and keepIn() writes it back into the
 * Guild, which must then be kept itself. A blow goes through strikeBoss(), which moves on to the
 * next boss and, after the last one, fills the store of shards and calls shareShards(). Boss
 * health is not stored but worked out from the rules each time; only the damage is kept.
 */
#include "server/company/GuildDungeon.h"

#include <algorithm>

#include "rules/Rules.h"
#include "server/battle/Preset.h"
#include "server/world/Chatter.h"
#include "server/world/Words.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kKept[] = "fuben";
constexpr int kOpened = 4, kBeaten = 5;  // what the group's log calls them

// Numbers the pieces kingdom by kingdom, both counted from 1: kingdom 2 with slot 1 is 4, and
// kingdom 4 with slot 3 is 12. The shards are kept under these numbers.
int pieceOf(int kingdom, int slot) {
    constexpr int kSlots = 3;
    return kSlots * (kingdom - 1) + slot;
}

/// {count, layoutPos} of what a chapter brings.
const Value& bonusOf(const Rules& rules, int dg) {
    return rules.table("bangpaiconf")["fubenbonus"][dg];
}

}  // namespace

// A group without a record gets closed chapters whose boss is 1, for that is the default when the
// field is missing. Changes to the result reach the guild only through keepIn().
GuildDungeon GuildDungeon::of(const Guild& guild) {
    const Value& kept = guild.records[kKept];
    GuildDungeon dungeon;
    for (int dg = 1; dg <= kChapters; ++dg) {
        const Value& row = kept["chapters"][dg];
        dungeon.chapter(dg) = {row["run"].toInt(), row["boss"].toInt(1), row["hurt"].toInt()};
    }
    kept["wishes"].each([&](const Value::Key& uid, const Value& row) {
        auto& wishes = dungeon.wishes[uid.text()];
        for (int kingdom = 1; kingdom <= kKingdoms; ++kingdom)
            wishes[static_cast<std::size_t>(kingdom - 1)] = static_cast<bool>(row[kingdom]);
    });
    kept["shards"].each([&](const Value::Key& id, const Value& count) {
        dungeon.shards[static_cast<int>(id.number())] = count.toInt();
    });
    const Value& fight = kept["fight"];
    dungeon.fight = {fight["uid"].text(), fight["dg"].toInt(), fight["run"].toInt(), fight["until"].integer()};
    return dungeon;
}

// Replaces the whole record, so whatever of() reads has to be written here too, or it is lost at
// the next change. Chapters go in by their order, since of() looks them up by number.
void GuildDungeon::keepIn(Guild& guild) const {
    auto rows = Value::list();
    for (const Chapter& one : chapters)
        rows.add(Value::map({{"run", one.run}, {"boss", one.boss}, {"hurt", one.hurt}}));
    auto asked = Value::map();
    // The wishes of those who have left the group are dropped here.
    for (const auto& [uid, wish] : wishes) {
        if (guild.member(uid)) asked.set(uid, listValue(wish));
    }
    auto kept =
        Value::map({{"chapters", std::move(rows)}, {"wishes", std::move(asked)}, {"shards", numbersValue(shards)}});
    // Without a fight the entry is left out, and of() then finds an empty uid again.
    if (!fight.uid.empty())
        kept.set("fight",
                 Value::map({{"uid", fight.uid}, {"dg", fight.dg}, {"run", fight.run}, {"until", fight.until}}));
    guild.records.set(kKept, std::move(kept));
}

int GuildDungeon::openChapters() const {
    return static_cast<int>(std::ranges::count_if(chapters, &Chapter::isOpen));
}

int GuildDungeon::heldChapters() const {
    return static_cast<int>(
        std::ranges::count_if(chapters, [](const Chapter& one) { return one.isOpen() && !one.isCleared(); }));
}

// Closed chapters have run 0 and so come before all others, and among equals the first is taken.
// With chapters 1 to 5 opened once the answer is 6; with all open and runs of 2, 1, 1 and so on it
// is 2.
int GuildDungeon::nextChapter() const {
    return static_cast<int>(std::ranges::min_element(chapters, {}, &Chapter::run) - chapters.begin()) + 1;
}

// Each boss counts for a third. With the second one at half his health it is (100 + 50) / 3 = 50.
// The cleared case must come first, as there is no fourth boss whose health could be asked for.
int GuildDungeon::progress(int dg, const Rules& rules) const {
    const Chapter& one = chapter(dg);
    if (one.isCleared()) return 100;
    const int health = bossHealth(rules, dg, one.boss);
    return (100 * (one.boss - 1) + 100 * std::min(one.hurt, health) / health) / kBosses;
}

// The fields not named fall back to their defaults, so the first boss stands there again, unhurt.
void GuildDungeon::open(int dg) {
    chapter(dg) = {.run = chapter(dg).run + 1};
}

const StageBonus& bossOf(const Rules& rules, int dg, int boss) {
    // The last stages of the campaign, so that nobody outgrows the dungeon soon.
    constexpr std::size_t kAll = GuildDungeon::kChapters * GuildDungeon::kBosses;
    const auto& stages = rules.stages.fuben.stages();
    // The 54 stages are taken in order: chapter 1 with boss 1 gives 0, the first of them, and
    // chapter 18 with boss 3 gives 53, the last stage. The boss must be 1 to 3; a 4 would point at
    // the next chapter's first.
    const auto number = static_cast<std::size_t>((dg - 1) * GuildDungeon::kBosses + boss - 1);
    return stages.at(stages.size() - kAll + number);
}

// Builds the lord's whole team just to learn his health, so it is worth calling once where the
// value is needed twice.
int bossHealth(const Rules& rules, int dg, int boss) {
    // More than one member can take from him at a time.
    constexpr int kGiant = 3;
    const StageBonus& stage = bossOf(rules, dg, boss);
    return kGiant * makeTeam(guardForce(stage, rules), stage.hero, stage.lvl, rules).lord.hpMax;
}

Team bossTeam(const Rules& rules, int dg, const GuildDungeon::Chapter& chapter) {
    const StageBonus& stage = bossOf(rules, dg, chapter.boss);
    Team team = makeTeam(guardForce(stage, rules), stage.hero, stage.lvl, rules);
    team.lord.hpMax = bossHealth(rules, dg, chapter.boss);
    // However much he is hurt, he enters the battle with at least 1 health.
    team.lord.hp = std::max(1, team.lord.hpMax - chapter.hurt);
    return team;
}

// Concerns only the third boss of the one chapter still held; in other cases the answer is 0. It
// gives the full price and not what is lacking: with a price of 500 and 300 at hand it is 500.
int activityToBeat(const Rules& rules, const Guild& guild, const GuildDungeon& dungeon, int dg) {
    if (dungeon.chapter(dg).boss != GuildDungeon::kBosses || dungeon.heldChapters() != 1) return 0;
    const int next = dungeon.nextChapter(), price = chapterPrice(rules, next, dungeon.chapter(next).isOpen());
    return guild.huoyuedu < price ? price : 0;
}

// Changes only the guild and the dungeon it is given; storing both is left to the caller.
void strikeBoss(Action& action, Guild& guild, GuildDungeon& dungeon, const std::string& uid, int dg, int damage) {
    const Rules& rules = action.world.rules;
    auto& chapter = dungeon.chapter(dg);
    const bool holdsOut = activityToBeat(rules, guild, dungeon, dg) > 0;
    constexpr int kShare = 15;  // of what is left of him
    const int left = bossHealth(rules, dg, chapter.boss) - chapter.hurt;
    // While he holds out, a blow takes at most a fifteenth of what is left: 100 of 1500. Below 15
    // the share is 0, so he does not fall until the group can pay.
    chapter.hurt += holdsOut ? std::min(damage, left / kShare) : damage;
    showDungeon(action, guild, uid);
    if (chapter.hurt < bossHealth(rules, dg, chapter.boss)) return;
    // Noted before the boss is counted up, so that the log names the one who was beaten.
    guild.note(action.now(), kBeaten,
               Value::map({{"nickname", guildPerson(action.world, uid)["name"]}, {"dg", dg}, {"xg", chapter.boss}}));
    ++chapter.boss;
    chapter.hurt = 0;
    if (!chapter.isCleared()) return;
    const Value& bonus = bonusOf(rules, dg);
    // A cleared chapter brings the same slot for each of the four kingdoms, and as many shards of
    // each.
    for (int kingdom = 1; kingdom <= GuildDungeon::kKingdoms; ++kingdom)
        dungeon.shards[pieceOf(kingdom, bonus["layoutPos"].toInt())] += bonus["count"].toInt();
    shareShards(action, guild, dungeon);
}

// Shards are divided evenly and the remainder waits in the store: of 10 shards among 3 members
// each gets 3, and 1 stays for the next time.
void shareShards(Action& action, const Guild& guild, GuildDungeon& dungeon) {
    std::map<std::string, RewardList> shares;
    for (std::size_t kingdom = 0; kingdom < GuildDungeon::kKingdoms; ++kingdom) {
        std::vector<std::string> asking;
        for (const auto& [uid, wishes] : dungeon.wishes) {
            if (wishes[kingdom] && guild.member(uid)) asking.push_back(uid);
        }
        // Shards that nobody asks for stay where they are, and the division below never meets a
        // zero.
        if (asking.empty()) continue;
        for (const int slot : {1, 2, 3}) {
            const int piece = pieceOf(static_cast<int>(kingdom) + 1, slot);
            const int all = static_cast<int>(asking.size()), each = dungeon.shards[piece] / all;
            if (each == 0) continue;
            dungeon.shards[piece] -= each * all;
            for (const std::string& uid : asking) shares[uid].push_back({.kind = "em", .id = piece, .count = each});
        }
    }
    // Shares were gathered by member first, so each player gets one letter with everything in it.
    for (const auto& [uid, shards] : shares) {
        const Player* player = action.world.players.byId(uid);
        if (!player) continue;
        sendMail(action.edit(*player), action.now(), Value(words("dungeonSpoils")).set("sender", guild.name), shards);
    }
}

int chapterPrice(const Rules& rules, int dg, bool resets) {
    return rules.table("bangpaiconf")[resets ? "resetfuben" : "openfuben"][dg]["huoyuedu"].toInt();
}

bool hasBoss(const World& world, const Player& player) {
    const auto guild = guildOf(world, player);
    return guild && GuildDungeon::of(*guild).heldChapters() > 0;
}

void openChapter(Action& action, Guild& guild, GuildDungeon& dungeon, const std::string& uid, int dg) {
    // Must be read before open(), after which the chapter counts as open in any case. It decides
    // both the price and what the log says.
    const bool resets = dungeon.chapter(dg).isOpen();
    guild.huoyuedu -= chapterPrice(action.world.rules, dg, resets);
    dungeon.open(dg);
    const auto* member = guild.member(uid);
    guild.note(action.now(), kOpened,
               Value::map({{"nickname", guildPerson(action.world, uid)["name"]},
                           {"role", member ? member->role : Guild::kLeader},
                           {"op", resets ? 0 : 1},
                           {"dg", dg}}));
    for (const auto& [one, about] : guild.members) {
        if (const Player* player = action.world.players.byId(one)) action.edit(*player).flag("H:BANGPAI:FUBEN", true);
    }
}

// The message carries no data; it only says that something has changed.
void showDungeon(Action& action, const Guild& guild, const std::string& except) {
    tellGuild(action, guild, Value::map({{"name", "bangpai#fubennews"}, {"data", Value::map()}}), except);
}

}  // namespace shanhe::server
