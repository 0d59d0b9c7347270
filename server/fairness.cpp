// Lives the days of two players who pay nothing, and prints how they fare in the campaign; or plays the arena by the
// computer on both sides: for those who balance the tables.
#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string_view>

#include "base/Log.h"
#include "files/Files.h"
#include "rules/Rules.h"
#include "server/NewPlayer.h"
#include "server/Regular.h"
#include "server/Rivals.h"
#include "server/Tiers.h"
#include "server/battle/Foresight.h"
#include "server/battle/Preset.h"
#include "server/battle/Tryout.h"
#include "server/features/Campaign.h"

namespace shanhe::server {
namespace {

// Posted work runs at once on the caller's stack, so nothing waits in a queue when a simulated day
// is over.
struct Clock : ServerControl {
    void post(std::function<void()> action) override { action(); }
};

/// A server of his own for a player, gone with him.
struct Life {
    Life(const Rules& rules, const Habits& habits)
        : files(folder()), world(files, rules, clock, false, false), player(world, habits) {}
    // This body runs before the members are destroyed, so files can still name the folder.
    ~Life() { std::filesystem::remove_all(files.writable()); }

    static std::string folder() {
        // mkdtemp writes the folder's final name over the six X, so it needs a string that may be
        // changed.
        std::string name = (std::filesystem::temp_directory_path() / "fairness-XXXXXX").string();
        return mkdtemp(name.data());
    }

    // The order of these members matters: world is built from files and clock, and player from
    // world. They are destroyed the other way round.
    const ink::Files files;
    Clock clock;
    World world;
    Regular player;
};

// The columns follow the heading that playCampaign prints, so the two must be changed together.
void printDay(const Regular& regular) {
    const auto& player = regular.player();
    const auto at = getMissionNumber(player.campaign.fuben);
    const auto has = [&](const char* field) { return static_cast<int>(player.amount(field)); };
    std::printf("%4d %6d %5d-%d %6d %5d %9d %7d %7d %6d %6d\n", regular.day(), has("lvl"), at.dg, at.xg,
                player.force.get_team_zhanli(has("lvl"), player.force.getAttackTeamNO()), regular.fullDays(),
                has("coin"), has("jianghun"), has("yuanbao"), has("jinjiedan"), has("gongxian"));
}

/// How often of a hundred times he wins a chapter's first and last stage with what he had when it opened.
void printChapter(const Regular::Arrival& arrival, const StageLine& stages, int dg, int battles, const Rules& rules) {
    const auto team = makeTeam(arrival.force, 1, arrival.lvl, rules);
    std::printf(" %3d %3d %6d ", arrival.day, arrival.lvl,
                arrival.force.get_team_zhanli(arrival.lvl, arrival.force.getAttackTeamNO()));
    // Stages are counted up to the first gap, so a chapter's stages must be numbered from 1
    // without holes.
    int last = 1;
    while (stages.stage(dg, last + 1)) ++last;
    for (const int xg : {1, last}) {
        const auto& stage = *stages.stage(dg, xg);
        const std::array teams{team, makeTeam(stageForce(stage, rules), stage.hero, stage.lvl, rules)};
        int won = 0, wonByHand = 0;
        // Battles by hand are a quarter of the others, but at least one: 100 give 25, and 3 give
        // 1.
        const int byHand = std::max(1, battles / 4);
        // The seeds are the same for each stage and each run, so that a changed result comes from
        // changed tables and not from other dice. The battles by hand use the first of these
        // seeds.
        for (int seed = 1; seed <= battles; ++seed) {
            Battle battle(teams, rules.skill, ink::Random(static_cast<std::uint64_t>(seed)), false);
            playOut(battle);
            won += battle.winner() == 1;
            if (seed <= byHand) wonByHand += playByHand(teams, rules.skill, static_cast<std::uint64_t>(seed)) == 1;
        }
        // Whole per cents, rounded down: 2 won of 3 print as 66.
        std::printf(" %4d %4d", 100 * won / battles, 100 * wonByHand / byHand);
    }
}

void playCampaign(const Rules& rules, int battles) {
    constexpr int kDays = 90;
    // Each kind of player lives on a server and in a folder of his own, so neither finds traces of
    // the other.
    for (const auto* habits : {&kDiligent, &kCasual}) {
        Life life(rules, *habits);
        std::printf("%s player\n day  level  stage  power  full     coins   souls yuanbao  pills points\n",
                    habits->name);
        while (life.player.day() < kDays) {
            life.player.liveADay();
            // Days below 6 are printed one by one, because much changes early on, and later ones
            // when they are multiples of ten.
            if (life.player.day() % 10 == 0 || life.player.day() < 6) printDay(life.player);
        }
        std::puts(
            "Won at a chapter's first and last stage, by the computer and by hand, in per cent:\n"
            "chapter      day lvl  power  first hand last hand");
        for (const auto& [place, arrival] : life.player.arrivals()) {
            // An arrival is filed under its line's header and the chapter's number. The line found
            // here also says, by a pointer to a member, which table of stages belongs to it, so
            // each header among the arrivals must be in kLines.
            const auto line = std::ranges::find(kLines, place.first, &CampaignLine::header);
            std::printf("%-11s %2d", line->header, place.second);
            printChapter(arrival, rules.stages.*line->stages, place.second, battles, rules);
            std::puts("");
        }
    }
}

/// The rows of "zhunbeiconf": what a diligent player has when a chapter opens.
void printReady(const Rules& rules) {
    constexpr int kChapters = 16, kMostDays = 120;
    Life life(rules, kDiligent);
    const auto& arrivals = life.player.arrivals();
    while (!arrivals.contains({"fubenroom", kChapters}) && life.player.day() < kMostDays) life.player.liveADay();
    std::puts("[");
    for (int dg = 1; dg <= kChapters; ++dg) {
        // If the player hasn't reached a chapter by day 120, at() throws and main ends with a
        // failure, after the rows before it have been printed.
        const auto& [day, lvl, force] = arrivals.at({"fubenroom", dg});
        const int team = force.getAttackTeamNO();
        auto own = Value::list(), equps = Value::list(), skills = Value::list();
        for (const int cid : force.getTeamCard(team)) {
            const auto& card = *force.get_my_card_by_cid(cid);
            auto row = Value::map({{"id", card.id}, {"lvl", card.lvl}, {"star", card.star}});
            // A card without a skill gets a row without the two skill fields. Equipment and hero
            // skills that aren't found are left out below, so those lists can be shorter than the
            // team's slots.
            if (const auto* skill = force.get_my_skill_by_cid(card.scid))
                row.set("skill", skill->id).set("skilllvl", skill->lvl);
            own.add(std::move(row));
        }
        for (const int cid : force.getTeamEqup(team)) {
            if (const auto* piece = force.get_my_equp_by_cid(cid))
                equps.add(Value::map({{"id", piece->id}, {"star", piece->star}}));
        }
        for (const int cid : force.getTeamHeroSkill(team)) {
            if (const auto* skill = force.get_my_skill_by_cid(cid))
                skills.add(Value::map({{"id", skill->id}, {"lvl", skill->lvl}}));
        }
        // The comma depends on the chapter, since JSON allows none after the last row.
        std::printf(R"(  {"dg": %d, "day": %d, "lvl": %d, "zhanli": %d, "own": %s, "equps": %s, "skills": %s}%s)", dg,
                    day, lvl, force.get_team_zhanli(lvl, team), ink::toJson(own).c_str(), ink::toJson(equps).c_str(),
                    ink::toJson(skills).c_str(), dg < kChapters ? ",\n" : "\n");
    }
    std::puts("]");
}

// The two counts are kept for matches among the computer's teams; playArena counts the player's
// own wins apart.
struct Contender {
    Team team;
    int carelessness = 0;
    int battles = 0;
    int won = 0;
};

/// The winner's chair. Who sits where is left to chance.
int meet(const std::array<const Contender*, 2>& sides, const Rules& rules, ink::Random& random) {
    // The teams are copied in the order of their chairs, because favourSecond changes them by
    // chair and the contenders must stay as they are for their next match.
    const bool isTurned = random.between(0, 1) == 1;
    std::array teams{sides[isTurned]->team, sides[!isTurned]->team};
    favourSecond(teams, rules);
    Battle battle(teams, rules.skill, ink::Random(), false);
    playOut(battle, {sides[isTurned]->carelessness, sides[!isTurned]->carelessness});
    // The answer is a place in sides, counted from 1, and no longer the chair. When they are
    // turned and chair 1 wins, that was the second contender, and 2 comes back.
    return isTurned ? otherChair(battle.winner()) : battle.winner();
}

Contender ranked(const Force& force, int tier, const Rules& rules) {
    // The collection is levelled before the team is made, and rarity is evened out on the finished
    // team, since the one works on a Force and the other on a Team.
    auto team = makeTeam(levelled(force, rules), 1, kEvenLord, rules);
    evenOut(team);
    return {.team = std::move(team), .carelessness = carelessnessOf(tier, rules)};
}

/// Ranked matches of players from the first day to the last, each against what the server finds for him.
void playArena(const Rules& rules, int matches) {
    constexpr int kTeams = 20;
    ink::Random random;
    std::puts("tier  played  level at which  won by player  worst team  best team");
    const auto& way = rules.table("zhunbeiconf");
    for (int step = 0; step < 10; ++step) {
        // Ten steps spread over the whole table, whose rows count from 1. With 16 rows, step 0
        // takes row 1, step 5 row 9 and step 9 row 15.
        const auto& ready = way[static_cast<int>(way.size()) * step / 10 + 1];
        // Tiers fall from 21 at the first step to 3 at the last.
        const int tier = 21 - 2 * step;
        Player player(rules);
        begin(player, {}, rules);
        // The first step keeps the collection that begin has just given him.
        if (step > 0) player.force = readyForce(ready, rules);
        Rival own = rivalOf(player);
        // Collection and level are made even before the search, so that counterpartOf weighs teams
        // under the conditions in which they will meet.
        own.force = levelled(player.force, rules);
        own.who.set("lvl", kEvenLord);
        const auto hero = ranked(player.force, tier, rules);
        std::vector<Contender> others;
        for (int i = 0; i < kTeams; ++i)
            others.push_back(ranked(counterpartOf(own, rules, random, evenOut).force, tier, rules));
        int won = 0;
        // Ten steps with two series each share the matches: 10000 give 500 to a series, and the
        // table shows both series together as 1000.
        const int played = matches / 20;
        for (int i = 0; i < played; ++i)
            won += meet({&hero, &others[static_cast<std::size_t>(i % kTeams)]}, rules, random) == 1;
        for (int i = 0; i < played; ++i) {
            auto& first = others[static_cast<std::size_t>(i % kTeams)];
            // The distance to the opponent grows by one after each 20 matches and runs from 1 to
            // 19, so no team meets itself. Match 0 is team 0 against 1, match 20 is team 0 against
            // 2.
            auto& second = others[static_cast<std::size_t>((i + 1 + i / kTeams % (kTeams - 1)) % kTeams)];
            const int winner = meet({&first, &second}, rules, random);
            ++first.battles, ++second.battles;
            ++(winner == 1 ? first : second).won;
        }
        const auto rate = [](const Contender& one) { return 100.0 * one.won / one.battles; };
        const auto [worst, best] = std::ranges::minmax(others, {}, rate);
        std::printf("%4d %7d %15d %14.0f %11.0f %10.0f\n", tier, 2 * played, ready["lvl"].toInt(), 100.0 * won / played,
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
        // The first word chooses what runs. Any word but these two is read as the number of
        // battles for each stage of the campaign, with 100 when there is none.
        const std::string_view what = argc > 1 ? argv[1] : "";
        if (what == "arena") {
            shanhe::server::playArena(rules, argc > 2 ? std::atoi(argv[2]) : 10000);
        } else if (what == "ready") {
            shanhe::server::printReady(rules);
        } else {
            shanhe::server::playCampaign(rules, argc > 1 ? std::atoi(argv[1]) : 100);
        }
    } catch (const std::exception& error) {
        ink::log::error(error.what());
        return EXIT_FAILURE;
    }
}
