/*
 * Plays the campaign's stages many times over and prints one row for each, to show how hard they
 * are. For each step of playThrough() it sets the player's team of that moment against the stage
 * lord's, lets playOut() finish the battles and adds up wins, rounds and battles ended by win
 * condition 1. The number of battles for each stage comes from the first argument, or is 100.
 */
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "base/Log.h"
#include "files/Files.h"
#include "player/Force.h"
#include "rules/Progress.h"
#include "rules/Rules.h"
#include "server/battle/Tryout.h"

namespace shanhe::server {
namespace {

// Cards get new numbers from 1 in their order, and the same numbers make up team 1, so the whole
// collection fights.
Force forceOf(std::vector<CardRecord> cards, const Rules& rules) {
    Force force(rules);
    std::vector<int> cids;
    for (auto& card : cards) {
        card.cid = static_cast<int>(cids.size()) + 1;
        cids.push_back(card.cid);
        force.addcard(card);
    }
    force.setteamcards(1, cids);
    return force;
}

void run(const Rules& rules, int battles) {
    // With a fixed seed the battles are handed the same seeds on each run, so changed rules are
    // compared on like terms.
    ink::Random random(7);
    for (const auto& ready : playThrough(rules)) {
        const auto& stage = *rules.stages.fuben.stage(ready.stage.dg, ready.stage.xg);
        const std::array teams{makeTeam(forceOf(ready.team, rules), 45, ready.lvl, rules),
                               makeTeam(stageForce(stage, rules), stage.hero, stage.lvl, rules)};
        int won = 0, rounds = 0, lords = 0;
        for (int i = 0; i < battles; ++i) {
            Battle battle(teams, rules.skill, ink::Random(random.between(0, 1 << 30)), false);
            playOut(battle);
            won += battle.winner() == 1;
            lords += battle.wincond() == 1;
            rounds += battle.round();
        }
        // Shares are cut to whole per cent: 2 wins in 3 battles print as 66.
        std::printf("%2d-%d  lvl %2d  cards %2d:%2zu  power %5d:%5d  won %3d%%  rounds %4.1f  lord fell %3d%%\n", ready.stage.dg, ready.stage.xg,
                    ready.lvl, ready.cards, stage.cards.size(), ready.zhanli, ready.asked, won * 100 / battles,
                    double(rounds) / battles, lords * 100 / battles);
    }
}

}  // namespace
}  // namespace shanhe::server

int main(int argc, char** argv) {
    ink::Files files(std::filesystem::temp_directory_path());
    if (!files.mount("data")) return EXIT_FAILURE;
    shanhe::server::run(shanhe::Rules(files), argc > 1 ? std::atoi(argv[1]) : 100);
}
