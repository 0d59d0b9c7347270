/*
 * Tries out whether published journeys can be fulfilled at all. For each journey it gathers the
 * best heroes who could matter, and sends every group of three through the game's own count until
 * one reaches all three tiers. It also makes sure that a journey doesn't ask for the same kind of
 * thing twice.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "base/Random.h"
#include "rules/Rules.h"
#include "rules/TravelRules.h"
#include "server/kept/Player.h"
#include "support/TestRules.h"

namespace shanhe::server {
namespace {

/// Those whom the conditions name, and three of each kingdom, as good as heroes get.
std::vector<CardInfo> volunteers(const std::vector<int>& conds, const Rules& rules) {
    std::vector<CardInfo> heroes;
    const auto add = [&](int id, int kingdom) {
        heroes.push_back({.id = id, .lvl = 99, .star = 99, .profession = kingdom, .s1 = {}, .s2 = {}});
    };
    for (const int row : conds) {
        // An id of 0 means that the condition names no hero.
        const int id = rules.table("yunyouconf")["conds"][row]["conds"][1]["id"].toInt();
        if (id != 0) add(id, rules.card.getprofession(id));
    }
    for (const int kingdom : {1, 2, 3, 4}) {
        // Three of each, since a condition may want the whole group from one kingdom.
        for (int i = 0; i < 3; ++i) add(0, kingdom);
    }
    return heroes;
}

bool canBeFulfilled(const std::vector<int>& conds, const Rules& rules) {
    const auto heroes = volunteers(conds, rules);
    // With i < j < k each group comes up once and no hero is used twice. The twelve unnamed heroes
    // alone make 220 groups.
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        for (std::size_t j = i + 1; j < heroes.size(); ++j) {
            for (std::size_t k = j + 1; k < heroes.size(); ++k) {
                if (yunyouparser::count(conds, rules, {heroes[i], heroes[j], heroes[k]}).tiers() == 3) return true;
            }
        }
    }
    return false;
}

/// Two rows of one kind, such as stars; heroes by name aside.
bool asksTwice(const std::vector<int>& conds, const Rules& rules) {
    std::set<int> kinds;
    return std::ranges::any_of(conds, [&](int row) {
        const int kind = rules.table("yunyouconf")["conds"][row]["t"].toInt();
        // The insertion fails when the kind was there already, which is the second row of its
        // kind.
        return kind > 1 && !kinds.insert(kind).second;
    });
}

TEST(Travel, ThreeHeroesCanFulfilEveryJourneyAndNoneAsksTwice) {
    const auto& rules = testRules();
    ink::Random random(1);
    constexpr std::int64_t kNow = 1'800'000'000;
    for (int i = 0; i < 100; ++i) {
        Travels travels;
        // The second argument runs from 20 to 80 and then begins again.
        publish(travels, 20 + i % 61, rules, random, kNow);
        for (const Travel& travel : travels) {
            EXPECT_TRUE(canBeFulfilled(travel.conds, rules)) << ink::toJson(listValue(travel.conds));
            EXPECT_FALSE(asksTwice(travel.conds, rules)) << ink::toJson(listValue(travel.conds));
        }
    }
}

}  // namespace
}  // namespace shanhe::server
