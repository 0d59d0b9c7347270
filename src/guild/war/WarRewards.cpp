/*
 * Builds two reward tables of three tabs each. Both hand their titles and notes to pages, which
 * joins them with the lists of "pvpfinalbonus", and RewardTable receives the result.
 */
#include "guild/war/WarRewards.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

/// The war pays as the championship does.
std::vector<RewardTable::Page> pages(const Game& game, const std::array<const char*, 3>& titles,
                                     const std::array<const char*, 3>& notes) {
    // One list for each tab, in the order of the titles. The second and third tabs share theirs.
    constexpr const char* kLists[] = {"scorebonus", "finalbonus", "finalbonus"};
    std::vector<RewardTable::Page> all;
    // A note without characters is passed on empty and not looked up among the texts.
    for (std::size_t tab = 0; tab < titles.size(); ++tab)
        all.push_back({.title = game.texts.getLanguage(titles[tab]),
                       .note = *notes[tab] ? game.texts.getLanguage(notes[tab]) : std::string(),
                       .rows = game.rules.table("pvpfinalbonus")[kLists[tab]],
                       .label = "dixming"});
    return all;
}

}  // namespace

WarRewards::WarRewards(Game& game)
    : RewardTable(game, game.texts.getLanguage("jiangliyulan"),
                  pages(game, {"duizhanjiangli", "teshujiangli", "saijijiangli"},
                        {"duizhanijanglijz", "tesujanglijz", "saijiijanglijz"})) {}

// The args are there for whoever opens it by name; nothing is read from them.
WarReport::WarReport(Game& game, const LayerArgs&)
    : RewardTable(game, game.texts.getLanguage("shanglunzhanbao"),
                  pages(game, {"1v1sspk", "3v3sspk", "chelunzhan"}, {"", "", ""})) {
    named("warReport");
    opensSilently();
}

}  // namespace shanhe
