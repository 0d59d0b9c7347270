#pragma once

#include <array>
#include <map>
#include <string>

#include "server/company/Guilds.h"

namespace shanhe {
class Rules;
struct StageBonus;
}  // namespace shanhe

namespace shanhe::server {

struct Team;

/// How far an army group has come in its dungeon. Its members share the bosses' wounds, and the shards that a cleared
/// chapter brings.
struct GuildDungeon {
    static constexpr int kChapters = 18, kBosses = 3, kKingdoms = 4;

    struct Chapter {
        int run = 0;   // grows each time it is opened or reset; 0 for a closed one
        int boss = 1;  // who stands in the way, counted from 1
        int hurt = 0;  // health that he has lost already
        bool isOpen() const { return run > 0; }
        bool isCleared() const { return isOpen() && boss > kBosses; }
    };
    /// A lord of the computer at work.
    struct Fight {
        std::string uid;
        int dg = 0;
        int run = 0;
        std::int64_t until = 0;
    };

    static GuildDungeon of(const Guild& guild);
    void keepIn(Guild& guild) const;

    Chapter& chapter(int dg) { return chapters.at(static_cast<std::size_t>(dg - 1)); }
    const Chapter& chapter(int dg) const { return chapters.at(static_cast<std::size_t>(dg - 1)); }
    static bool has(int dg) { return dg >= 1 && dg <= kChapters; }
    /// Chapters open in their order.
    int openChapters() const;
    /// How many of them somebody still holds.
    int heldChapters() const;
    /// What the group goes on with once all are cleared: a new one, or the one that it began least often.
    int nextChapter() const;
    /// In per cent.
    int progress(int dg, const Rules& rules) const;
    void open(int dg);

    std::array<Chapter, kChapters> chapters{};
    /// Whose equipment each member asks for, by kingdom.
    std::map<std::string, std::array<bool, kKingdoms>> wishes;
    /// Shards that nobody has got yet, by the piece.
    std::map<int, int> shards;
    Fight fight;
};

/// Who holds the way, and his team with what is left of him.
const StageBonus& bossOf(const Rules& rules, int dg, int boss);
Team bossTeam(const Rules& rules, int dg, const GuildDungeon::Chapter& chapter);
int bossHealth(const Rules& rules, int dg, int boss);

/// The last boss holds out until the group can pay for the next chapter: there is always somebody to fight. What it
/// needs for that, or 0 when he can be beaten.
int activityToBeat(const Rules& rules, const Guild& guild, const GuildDungeon& dungeon, int dg);
/// A member has hurt a chapter's boss, or beaten him. What comes of it goes to the group's log and to those who asked
/// for the shards.
void strikeBoss(Action& action, Guild& guild, GuildDungeon& dungeon, const std::string& uid, int dg, int damage);
/// Everybody who asked for a kingdom's equipment gets as many of its shards as the others.
void shareShards(Action& action, const Guild& guild, GuildDungeon& dungeon);
/// What the group pays to open a chapter, or to begin it anew.
int chapterPrice(const Rules& rules, int dg, bool resets);
/// Whether somebody in the dungeon of the player's group waits to be fought.
bool hasBoss(const World& world, const Player& player);
/// The group pays for a chapter, and its members hear that there is something to do.
void openChapter(Action& action, Guild& guild, GuildDungeon& dungeon, const std::string& uid, int dg);
/// Members who look at the dungeon see what has changed, but for the one who knows already.
void showDungeon(Action& action, const Guild& guild, const std::string& except);

}  // namespace shanhe::server
