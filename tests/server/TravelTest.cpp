#include <gtest/gtest.h>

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
        const int id = rules.table("yunyouconf")["conds"][row]["conds"][1]["id"].toInt();
        if (id != 0) add(id, rules.card.getprofession(id));
    }
    for (const int kingdom : {1, 2, 3, 4}) {
        for (int i = 0; i < 3; ++i) add(0, kingdom);
    }
    return heroes;
}

bool canBeFulfilled(const std::vector<int>& conds, const Rules& rules) {
    const auto heroes = volunteers(conds, rules);
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        for (std::size_t j = i + 1; j < heroes.size(); ++j) {
            for (std::size_t k = j + 1; k < heroes.size(); ++k) {
                if (yunyouparser::count(conds, rules, {heroes[i], heroes[j], heroes[k]}).tiers() == 3) return true;
            }
        }
    }
    return false;
}

TEST(Travel, ThreeHeroesCanFulfilEveryJourney) {
    const auto& rules = testRules();
    ink::Random random(1);
    for (int i = 0; i < 100; ++i) {
        Travels travels;
        publish(travels, 20 + i % 61, rules, random, 1);
        for (const Travel& travel : travels)
            EXPECT_TRUE(canBeFulfilled(travel.conds, rules)) << ink::toJson(listValue(travel.conds));
    }
}

}  // namespace
}  // namespace shanhe::server
