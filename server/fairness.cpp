// Plays the campaign and the arena by the computer on both sides, thousands of times, and prints who wins: for those
// who balance the tables.
#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string_view>

#include "base/Log.h"
#include "files/Files.h"
#include "rules/Progress.h"
#include "rules/Rules.h"
#include "server/NewPlayer.h"
#include "server/Rivals.h"
#include "server/Tiers.h"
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

struct Contender {
    Team team;
    int carelessness = 0;
    int battles = 0;
    int won = 0;
};

/// The winner's chair. Who sits where is left to chance.
int meet(const std::array<const Contender*, 2>& sides, const Rules& rules, ink::Random& random) {
    const bool isTurned = random.between(0, 1) == 1;
    std::array teams{sides[isTurned]->team, sides[!isTurned]->team};
    favourSecond(teams, rules);
    Battle battle(teams, rules.skill, ink::Random(), false);
    playOut(battle, {sides[isTurned]->carelessness, sides[!isTurned]->carelessness});
    return isTurned ? otherChair(battle.winner()) : battle.winner();
}

Contender ranked(const Force& force, int tier, const Rules& rules) {
    auto team = makeTeam(levelled(force, rules), 1, kEvenLord, rules);
    evenOut(team);
    return {.team = std::move(team), .carelessness = carelessnessOf(tier, rules)};
}

/// Ranked matches of players from the first day to the last, each against what the server finds for him.
void playArena(const Rules& rules, int matches) {
    constexpr int kTeams = 20;
    ink::Random random;
    std::puts("tier  played  level at which  won by player  worst team  best team");
    const auto way = playThrough(rules);
    for (int step = 0; step < 10; ++step) {
        const auto& ready = way[way.size() * static_cast<std::size_t>(step) / 10 + (step == 0 ? 5 : 0)];
        const int tier = 21 - 2 * step;
        Player player(rules);
        begin(player, {}, rules);
        if (step > 0) player.force = forceOf(ready.team, ready.lvl, rules);
        Rival own = rivalOf(player);
        own.force = levelled(player.force, rules);
        own.who.set("lvl", kEvenLord);
        const auto hero = ranked(player.force, tier, rules);
        std::vector<Contender> others;
        for (int i = 0; i < kTeams; ++i)
            others.push_back(ranked(counterpartOf(own, rules, random, evenOut).force, tier, rules));
        int won = 0;
        const int played = matches / 20;
        for (int i = 0; i < played; ++i)
            won += meet({&hero, &others[static_cast<std::size_t>(i % kTeams)]}, rules, random) == 1;
        for (int i = 0; i < played; ++i) {
            auto& first = others[static_cast<std::size_t>(i % kTeams)];
            auto& second = others[static_cast<std::size_t>((i + 1 + i / kTeams % (kTeams - 1)) % kTeams)];
            const int winner = meet({&first, &second}, rules, random);
            ++first.battles, ++second.battles;
            ++(winner == 1 ? first : second).won;
        }
        const auto rate = [](const Contender& one) { return 100.0 * one.won / one.battles; };
        const auto [worst, best] = std::ranges::minmax(others, {}, rate);
        std::printf("%4d %7d %15d %14.0f %11.0f %10.0f\n", tier, 2 * played, ready.lvl, 100.0 * won / played,
                    rate(worst), rate(best));
    }
}

}  // namespace
}  // namespace shanhe::server

int main(int argc, char** argv) {
    try {
        ink::Files files(std::filesystem::temp_directory_path());
        if (!files.mount("data")) return EXIT_FAILURE;
        const shanhe::Rules rules(files);
        if (argc > 1 && std::string_view(argv[1]) == "arena") {
            shanhe::server::playArena(rules, argc > 2 ? std::atoi(argv[2]) : 10000);
        } else {
            shanhe::server::playCampaign(rules, argc > 1 ? std::atoi(argv[1]) : 100);
        }
    } catch (const std::exception& error) {
        ink::log::error(error.what());
        return EXIT_FAILURE;
    }
}
