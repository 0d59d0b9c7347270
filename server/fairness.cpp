// Plays the campaign by the computer on both sides, thousands of times, and prints who wins: for those who balance the
// tables.
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "base/Log.h"
#include "files/Files.h"
#include "rules/Progress.h"
#include "rules/Rules.h"
#include "server/NewPlayer.h"
#include "server/battle/Tryout.h"

namespace shanhe::server {
namespace {

struct Count {
    int battles = 0;
    int won = 0;
    int rounds = 0;

    double winRate() const { return 100.0 * won / battles; }
};

/// A player who spends all that the way so far has paid.
Team diligentTeam(const StageReadiness& ready, const Rules& rules) {
    const Force force = forceOf(ready.team, ready.lvl, rules);
    return makeTeam(force, ready.team.front().id, ready.lvl, rules);
}

/// One who never raises a card.
Team idleTeam(int lvl, const Rules& rules) {
    Player player(rules);
    begin(player, {}, rules);
    return makeTeam(player.force, static_cast<int>(player.amount("avatar")), lvl, rules);
}

void fight(const Team& player, const StageBonus& stage, int battles, const Rules& rules, Count& count) {
    const std::array teams{player, makeTeam(stageForce(stage, rules), stage.hero, stage.lvl, rules)};
    for (int i = 0; i < battles; ++i) {
        Battle battle(teams, rules.skill, ink::Random(), false);
        playOut(battle);
        ++count.battles;
        count.won += battle.winner() == 1;
        count.rounds += battle.round();
    }
}

void playCampaign(const Rules& rules, int battles) {
    constexpr const StageLine StageBonusRules::*kLines[] = {&StageBonusRules::fuben, &StageBonusRules::zwfuben,
                                                            &StageBonusRules::jyfuben};
    std::puts(
        "Won by the computer in the player's place, in per cent:\n"
        "chapter  level  normal  strategy  elite  rounds  cards never raised");
    const auto way = playThrough(rules);
    for (auto ready = way.begin(); ready != way.end();) {
        const int chapter = ready->stage.dg;
        std::array<Count, 3> lines;
        Count idle;
        for (; ready != way.end() && ready->stage.dg == chapter; ++ready) {
            const auto diligent = diligentTeam(*ready, rules);
            for (std::size_t line = 0; line < lines.size(); ++line) {
                const auto* stage = (rules.stages.*kLines[line]).stage(chapter, ready->stage.xg);
                if (stage) fight(diligent, *stage, battles, rules, lines[line]);
            }
            fight(idleTeam(ready->lvl, rules), *rules.stages.fuben.stage(chapter, ready->stage.xg), battles, rules,
                  idle);
        }
        std::printf("%7d %6d %7.0f %9.0f %6.0f %7.1f %19.0f\n", chapter, std::prev(ready)->lvl, lines[0].winRate(),
                    lines[1].winRate(), lines[2].winRate(), static_cast<double>(lines[0].rounds) / lines[0].battles,
                    idle.winRate());
    }
}

}  // namespace
}  // namespace shanhe::server

int main(int argc, char** argv) {
    try {
        ink::Files files(std::filesystem::temp_directory_path());
        if (!files.mount("data")) return EXIT_FAILURE;
        shanhe::server::playCampaign(shanhe::Rules(files), argc > 1 ? std::atoi(argv[1]) : 100);
    } catch (const std::exception& error) {
        ink::log::error(error.what());
        return EXIT_FAILURE;
    }
}
