/*
 * Turns a day of the expedition into a stored value and back, and settles a battle that has ended.
 * While a battle runs, its losses stand apart in fallen, enemyFallen and enemyHealth; endBattle()
 * moves them to the lasting fields or drops them.
 */
#include "server/kept/ExpeditionDay.h"

#include <utility>

#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

std::set<int> setFrom(const Value& list) {
    std::set<int> numbers;
    list.each([&](auto&, const Value& number) { numbers.insert(number.toInt()); });
    return numbers;
}

}  // namespace

ExpeditionDay ExpeditionDay::from(const Value& value) {
    // The defaults match those of the struct: day -1 and stage 1.
    return {.day = value["day"].integer(-1),
            .stage = value["stage"].toInt(1),
            .firstDefender = value["firstDefender"].toInt(),
            .defender = value["defender"].text(),
            .dead = setFrom(value["dead"]),
            .enemyDead = setFrom(value["enemyDead"]),
            .defenderHealth = value["defenderHealth"].toInt(),
            .fallen = setFrom(value["fallen"]),
            .enemyFallen = setFrom(value["enemyFallen"]),
            .enemyHealth = value["enemyHealth"].toInt(),
            .freeRevivals = value["freeRevivals"].toInt(),
            .boughtRevivals = value["boughtRevivals"].toInt()};
}

Value ExpeditionDay::value() const {
    return Value::map({{"day", day},
                       {"stage", stage},
                       {"firstDefender", firstDefender},
                       {"defender", defender},
                       {"dead", listValue(dead)},
                       {"enemyDead", listValue(enemyDead)},
                       {"defenderHealth", defenderHealth},
                       {"fallen", listValue(fallen)},
                       {"enemyFallen", listValue(enemyFallen)},
                       {"enemyHealth", enemyHealth},
                       {"freeRevivals", freeRevivals},
                       {"boughtRevivals", boughtRevivals}});
}

void ExpeditionDay::endBattle() {
    // Whoever left after each blow would wear the enemy down for nothing.
    if (!fallen.empty()) {
        enemyDead.merge(enemyFallen);
        // A 0 would stand for full health, so the earlier value stays.
        if (enemyHealth > 0) defenderHealth = enemyHealth;
    }
    // This has to follow the test above, since merge() moves the cards out of fallen. With fallen
    // {3}, enemyFallen {7} and enemyHealth 400, both cards end up dead and the lord keeps 400;
    // with fallen empty, 7 isn't counted and his health stays as before.
    dead.merge(fallen);
    fallen.clear();
    enemyFallen.clear();
    enemyHealth = 0;
}

}  // namespace shanhe::server
