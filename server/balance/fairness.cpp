// For those who balance the tables: lives the days of two players who pay nothing, several times over, and prints how
// they fare in the campaign.
//   lives  does only that.
//   fit    makes the stages as strong as they should be for these players, and measures the power that they ask for.
//   ready  prints "zhunbeiconf".
//   arena  plays ranked matches instead, by the computer on both sides.
// A number after the word says how many lives, or matches.
#include <algorithm>
#include <array>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <map>
#include <ranges>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

#include "base/Log.h"
#include "files/Files.h"
#include "rules/Rules.h"
#include "server/balance/Foresight.h"
#include "server/balance/TypicalPlayer.h"
#include "server/battle/Preset.h"
#include "server/battle/Tryout.h"
#include "server/contests/Rivals.h"
#include "server/features/Campaign.h"
#include "server/features/FeatureList.h"
#include "server/goods/NewPlayer.h"
#include "server/goods/Tiers.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

struct Clock : ServerControl {
    void post(std::function<void()> action) override { action(); }
};

/// A server of his own for a player, gone with him.
struct Life {
    Life(const Rules& rules, const Habits& habits)
        : files(folder()), world(files, rules, allFeatures(), clock, false, false), player(world, habits) {}
    ~Life() { std::filesystem::remove_all(files.writable()); }

    static std::string folder() {
        std::string name = (std::filesystem::temp_directory_path() / "fairness-XXXXXX").string();
        return mkdtemp(name.data());
    }

    const ink::Files files;
    Clock clock;
    World world;
    TypicalPlayer player;
};

constexpr int kDays = 90;

/// A team that fought, and its power.
struct Veteran {
    int power = 0;
    Team team;
};

Veteran veteran(const Force& force, int lvl, const Rules& rules) {
    return {force.get_team_zhanli(lvl, force.getAttackTeamNO()), makeTeam(force, 1, lvl, rules)};
}

/// What is left of a life.
struct Past {
    /// Level, stages cleared, power, days with a full list of tasks, and what he had left.
    std::vector<std::array<double, 9>> days;
    std::map<std::pair<std::string, int>, TypicalPlayer::ChapterStart> arrivals;
    std::vector<Veteran> veterans;  // a day each
};

Past live(const Rules& rules, const Habits& habits) {
    Life life(rules, habits);
    const auto& player = life.player.player();
    const auto has = [&](const char* field) { return static_cast<double>(player.amount(field)); };
    Past past;
    while (life.player.day() < kDays) {
        life.player.liveADay();
        const auto& now = past.veterans.emplace_back(veteran(player.force, player.amount("lvl"), rules));
        const auto cleared = std::ranges::count_if(rules.stages.fuben.stages(), [&](const StageBonus& stage) {
            return player.campaign.fuben.get_xg_star_count(stage.dg, stage.xg) > 0;
        });
        past.days.push_back({has("lvl"), static_cast<double>(cleared), static_cast<double>(now.power),
                             static_cast<double>(life.player.fullDays()), has("coin"), has("jianghun"), has("yuanbao"),
                             has("jinjiedan"), has("gongxian")});
    }
    past.arrivals = life.player.chapterStarts();
    return past;
}

/// Does something so many times, side by side.
void sideBySide(int times, const std::function<void(int)>& act) {
    constexpr int kAtOnce = 4;
    std::atomic<int> next = 0;
    std::vector<std::jthread> workers;
    for (int i = 0; i < kAtOnce; ++i) {
        workers.emplace_back([&] {
            for (int number = next++; number < times; number = next++) act(number);
        });
    }
}

/// Luck makes one life much harder than another, so several count.
std::vector<Past> livesOf(const Rules& rules, const Habits& habits, int count) {
    std::vector<Past> pasts(static_cast<std::size_t>(count));
    sideBySide(count, [&](int number) { pasts[static_cast<std::size_t>(number)] = live(rules, habits); });
    return pasts;
}

/// What each of them had when he first stood before a chapter, if he did.
std::vector<Veteran> arrivalsAt(const std::vector<Past>& pasts, const std::pair<std::string, int>& place,
                                const Rules& rules) {
    std::vector<Veteran> found;
    for (const Past& past : pasts) {
        const auto arrival = past.arrivals.find(place);
        if (arrival != past.arrivals.end()) found.push_back(veteran(arrival->second.force, arrival->second.lvl, rules));
    }
    return found;
}

/// The share of so many battles that they win at a stage, each in his turn.
double victories(std::span<const Veteran> own, const StageBonus& stage, const Rules& rules, int battles,
                 bool byHand = false) {
    const auto enemy = makeTeam(stageForce(stage, rules), stage.hero, stage.lvl, rules);
    int won = 0;
    for (int number = 0; number < battles; ++number) {
        const std::array teams{own[static_cast<std::size_t>(number) % own.size()].team, enemy};
        const auto seed = static_cast<std::uint64_t>(number + 1);
        if (byHand) {
            won += playByHand(teams, rules.skill, seed) == 1;
            continue;
        }
        Battle battle(teams, rules.skill, ink::Random(seed), false);
        playOut(battle);
        won += battle.winner() == 1;
    }
    return static_cast<double>(won) / battles;
}

void printDays(const std::vector<Past>& pasts, const Rules& rules) {
    std::puts(" day level stage  power  full     coins   souls yuanbao  pills points");
    for (int day = 1; day <= kDays; day += day < 5 ? 1 : day < 10 ? 5 : 10) {
        std::array<double, 9> mean{};
        for (const Past& past : pasts) {
            for (std::size_t i = 0; i < mean.size(); ++i)
                mean[i] += past.days[static_cast<std::size_t>(day - 1)][i] / static_cast<double>(pasts.size());
        }
        const auto& at = rules.stages.fuben.stages()[static_cast<std::size_t>(std::max(1.0, mean[1])) - 1];
        std::printf("%4d %5.0f %3d-%d %6.0f %5.1f %9.0f %7.0f %7.0f %6.0f %6.0f\n", day, mean[0], at.dg, at.xg, mean[2],
                    mean[3], mean[4], mean[5], mean[6], mean[7], mean[8]);
    }
}

/// How often of a hundred times the stages of each chapter are won with what they had when it opened.
void printChapters(const std::vector<Past>& pasts, const Rules& rules) {
    constexpr int kBattles = 96, kByHand = 32;
    struct Row {
        const CampaignLine& line;
        int dg;
        std::vector<Veteran> own;
        std::vector<std::pair<double, double>> won;
    };
    std::vector<Row> rows;
    for (const auto& line : kLines) {
        for (const auto& stage : (rules.stages.*line.stages).stages()) {
            auto own = arrivalsAt(pasts, {line.header, stage.dg}, rules);
            if (stage.xg == 1 && !own.empty()) rows.push_back({line, stage.dg, std::move(own), {}});
        }
    }
    sideBySide(static_cast<int>(rows.size()), [&](int number) {
        auto& [line, dg, own, won] = rows[static_cast<std::size_t>(number)];
        for (int xg = 1; const auto* stage = (rules.stages.*line.stages).stage(dg, xg); ++xg)
            won.emplace_back(victories(own, *stage, rules, kBattles), victories(own, *stage, rules, kByHand, true));
    });
    std::puts("Won at a chapter's stages, by the computer and by hand, in per cent:\nchapter      lives power");
    for (const auto& [line, dg, own, won] : rows) {
        int power = 0;
        for (const auto& one : own) power += one.power / static_cast<int>(own.size());
        std::printf("%-11s %2d %3zu %6d", line.header, dg, own.size(), power);
        for (const auto& [byComputer, byHand] : won) std::printf(" %4.0f/%-3.0f", 100 * byComputer, 100 * byHand);
        std::puts("");
    }
}

void playCampaign(const Rules& rules, int lives) {
    for (const auto* habits : {&kDiligent, &kCasual}) {
        const auto pasts = livesOf(rules, *habits, lives);
        std::printf("%s player, %d lives\n", habits->name, lives);
        printDays(pasts, rules);
        printChapters(pasts, rules);
        std::fflush(stdout);
    }
}

/// The share of battles that the computer should win for a diligent player on the day when a chapter opens.
double wanted(const CampaignLine& line, const StageBonus& stage, int stages) {
    if (line.isElite) return stage.dg < 8 ? 0.7 : 0.48;
    if (stage.dg < 8) return 0.9;
    return 0.8 - (stage.dg < 12 ? 0.3 : 0.2) * (stage.xg - 1) / (stages - 1);
}

constexpr int kSamples = 192;

/// The stage as strong as it should be, or a step closer to it, and never so strong that a casual player loses most
/// battles. One that is nearly right stays as it is. Nobody ascends or falls back: the tips speak of talents.
StageBonus fitted(const StageBonus& stage, double share, const std::vector<Veteran>& diligent,
                  const std::vector<Veteran>& casual, const Rules& rules) {
    constexpr double kNear = 0.05, kCasualShare = 0.5;
    const auto miss = [&](const StageBonus& one) {
        const double own = std::abs(victories(diligent, one, rules, kSamples) - share);
        return casual.empty() ? own : std::max(own, kCasualShare - victories(casual, one, rules, kSamples));
    };
    StageBonus best = stage;
    double least = miss(stage);
    for (int lvl = std::max(1, stage.kalvl - 1); least > kNear && lvl <= std::min(13, stage.kalvl + 1); ++lvl) {
        for (int star = std::max(0, stage.star - 2); star <= std::min(8, stage.star + 2); ++star) {
            if ((star == kFeiShengStar) != (stage.star == kFeiShengStar)) continue;
            auto other = stage;
            other.kalvl = lvl;
            other.star = star;
            if (const double missed = miss(other); missed < least) {
                least = missed;
                best = other;
            }
        }
    }
    best.zhanli = stageForce(best, rules).get_team_zhanli(best.lvl, 1) / 10 * 10;
    return best;
}

/// The power with which six of ten of a chapter's battles are won. It asks for one alone: nobody should read that the
/// next stage is easier.
int askedPower(std::span<const StageBonus> chapter, std::span<const Veteran> byPower, const Rules& rules) {
    constexpr std::size_t kCompany = 48;
    constexpr double kShare = 0.62;
    const auto starts = std::views::iota(std::size_t{0}, byPower.size() - kCompany);
    const auto found = std::ranges::partition_point(starts, [&](std::size_t start) {
        double won = 0;
        for (const auto& stage : chapter) won += victories(byPower.subspan(start, kCompany), stage, rules, kSamples);
        return won < kShare * static_cast<double>(chapter.size());
    });
    return byPower[*found + kCompany / 2].power / 10 * 10;
}

/// Sets a stage's numbers in its table, which otherwise stays as it was written.
void write(const StageBonus& stage, std::string& table) {
    const auto begin = table.find(ink::join("{\"dg\": ", stage.dg, ", \"xg\": ", stage.xg, ','));
    for (const auto& [name, number] :
         {std::pair("zhanli", stage.zhanli), {"kalvl", stage.kalvl}, {"star", stage.star}}) {
        const std::string field = ink::join('"', name, "\": ");
        const auto at = table.find(field, begin) + field.size();
        table.replace(at, table.find_first_not_of("0123456789", at) - at, std::to_string(number));
    }
}

/// Makes the stages from chapter 6 on as strong as they should be, and says what power the elite ones ask for.
void fitStages(const std::vector<Past>& diligent, const std::vector<Past>& casual, const Rules& rules) {
    constexpr int kFirst = 6;
    std::vector<Veteran> veterans;
    for (const auto* pasts : {&diligent, &casual}) {
        for (const Past& past : *pasts) veterans.insert(veterans.end(), past.veterans.begin(), past.veterans.end());
    }
    std::ranges::sort(veterans, {}, &Veteran::power);
    for (const auto& [name, line] :
         {std::pair("fuben", &kLines[0]), {"jyfuben", &kLines[1]}, {"zwfuben", &kLines[2]}}) {
        auto stages = (rules.stages.*line->stages).stages();
        sideBySide(static_cast<int>(stages.size()), [&](int number) {
            auto& stage = stages[static_cast<std::size_t>(number)];
            const std::pair<std::string, int> place(line->header, stage.dg);
            const auto own = arrivalsAt(diligent, place, rules);
            if (stage.dg < kFirst || own.empty()) return;
            const auto inChapter = std::ranges::count((rules.stages.*line->stages).stages(), stage.dg, &StageBonus::dg);
            stage = fitted(stage, wanted(*line, stage, static_cast<int>(inChapter)), own,
                           arrivalsAt(casual, place, rules), rules);
        });
        sideBySide(line->isElite ? stages.back().dg : 0, [&](int number) {
            const auto chapter = std::ranges::equal_range(stages, number + 1, {}, &StageBonus::dg);
            if (number + 1 < kFirst) return;
            const int power = askedPower(chapter, veterans, rules);
            for (auto& stage : chapter) stage.zhanli = power;
        });
        const std::string path = ink::join("data/tables/", name, "bonusconf.json");
        std::string table = ink::contentOf(path).value();
        for (const auto& stage : stages) write(stage, table);
        std::ofstream(path) << table;
    }
}

/// The rows of "zhunbeiconf": what a diligent player has when a chapter opens, whose team wins neither most nor least.
void printReady(const std::vector<Past>& pasts, const Rules& rules) {
    constexpr int kChapters = 16;
    std::puts("[");
    for (int dg = 1; dg <= kChapters; ++dg) {
        std::vector<std::pair<double, TypicalPlayer::ChapterStart>> arrivals;
        for (const Past& past : pasts) {
            const auto found = past.arrivals.find({"fubenroom", dg});
            if (found != past.arrivals.end()) arrivals.emplace_back(0, found->second);
        }
        if (arrivals.empty()) throw std::runtime_error(ink::join("nobody reaches chapter ", dg));
        sideBySide(static_cast<int>(arrivals.size()), [&](int number) {
            auto& [won, arrival] = arrivals[static_cast<std::size_t>(number)];
            const std::array own{veteran(arrival.force, arrival.lvl, rules)};
            for (int xg = 1; const auto* stage = rules.stages.fuben.stage(dg, xg); ++xg)
                won += victories(own, *stage, rules, kSamples);
        });
        const auto middle = arrivals.begin() + static_cast<std::ptrdiff_t>(arrivals.size() / 2);
        std::ranges::nth_element(arrivals, middle, {}, [](const auto& one) { return one.first; });
        const auto& [day, lvl, force] = middle->second;
        const int team = force.getAttackTeamNO();
        auto own = Value::list(), equps = Value::list(), skills = Value::list();
        for (const int cid : force.getTeamCard(team)) {
            const auto& card = *force.get_my_card_by_cid(cid);
            auto row = Value::map({{"id", card.id}, {"lvl", card.lvl}, {"star", card.star}});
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
        std::printf(R"(  {"dg": %d, "day": %d, "lvl": %d, "zhanli": %d, "own": %s, "equps": %s, "skills": %s}%s)", dg,
                    day, lvl, force.get_team_zhanli(lvl, team), ink::toJson(own).c_str(), ink::toJson(equps).c_str(),
                    ink::toJson(skills).c_str(), dg < kChapters ? ",\n" : "\n");
    }
    std::puts("]");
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
    const auto& way = rules.table("zhunbeiconf");
    for (int step = 0; step < 10; ++step) {
        const auto& ready = way[static_cast<int>(way.size()) * step / 10 + 1];
        const int tier = 21 - 2 * step;
        Player player(rules);
        begin(player, {}, rules);
        if (step > 0) player.force = readyForce(ready, rules);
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
        std::printf("%4d %7d %15d %14.0f %11.0f %10.0f\n", tier, 2 * played, ready["lvl"].toInt(), 100.0 * won / played,
                    rate(worst), rate(best));
    }
}

}  // namespace
}  // namespace shanhe::server

int main(int argc, char** argv) {
    using namespace shanhe::server;
    try {
        ink::Files files(std::filesystem::temp_directory_path());
        if (!files.mount("data") || !files.mount("build/data")) return EXIT_FAILURE;
        const shanhe::Rules rules(files);
        readWords(files);
        const std::string_view what = argc > 1 ? argv[1] : "lives";
        const int count = argc > 2 ? std::atoi(argv[2]) : what == "arena" ? 10000 : 8;
        const auto explain = [] {
            std::fputs("fairness [lives | fit | ready | arena] [HOW-MANY]\n", stderr);
            return EXIT_FAILURE;
        };
        if (count < 1) return explain();
        if (what == "arena") {
            playArena(rules, count);
        } else if (what == "fit") {
            fitStages(livesOf(rules, kDiligent, count), livesOf(rules, kCasual, count), rules);
        } else if (what == "ready") {
            printReady(livesOf(rules, kDiligent, count), rules);
        } else if (what == "lives") {
            playCampaign(rules, count);
        } else {
            return explain();
        }
    } catch (const std::exception& error) {
        ink::log::error(error.what());
        return EXIT_FAILURE;
    }
}
