/*
 * Picks the next move for the side whose turn it is, without changing the battle. An entry is
 * looked for first, then a lord's skill, then a merge; a search that finds nothing gives a Fight
 * move, which lets the next one try. One move is chosen at a time from the board as it stands, so
 * after makeMove the choice has to be asked for again.
 */
#include "server/battle/Computer.h"

#include <algorithm>

#include "server/battle/Battle.h"
#include "server/battle/SkillBook.h"

namespace shanhe::server {
namespace {

bool isHurt(const Fighter& card) {
    // Below half: 49 of 100 is hurt, 50 is not.
    return card.hp * 2 < card.hpMax;
}

/// What a card does on a lane: strike whom it can fell, stand in the way of the strong, else go for the lord.
int blowsOn(const Fighter& card, const Fighter* opposite) {
    if (!opposite) return card.attack;
    // Felling counts double. With attack 40 and health 50 against attack 20 and health 30, dealt
    // is 80 and the worth 40 + 20 = 60. If the foe had 60 health, it would be 20 + 20.
    const int dealt = card.attack >= opposite->hp ? 2 * card.attack : card.attack;
    const int spared = card.hp > opposite->attack ? opposite->attack : opposite->attack / 2;
    return dealt / 2 + spared;
}

/// What its skills find there, in attacks.
int skillsOn(const Fighter& card, const Side& own, int lane, const Fighter* opposite) {
    int worth = 0;
    const int neighbours = (own.on(lane - 1) != nullptr) + (own.on(lane + 1) != nullptr);
    for (const auto& skill : card.skills) {
        const auto deeds = deedsOf(skill.id);
        if (deeds.empty()) continue;
        // The first deed stands for the whole skill.
        const auto& first = deeds.front();
        // A skill aimed at the front is wasted on a free lane, so that costs half the card's
        // attack. Neighbours count a third each, against the lane if they would be devoured: two
        // at attack 30 give -20.
        if (first.whom == Whom::Front) worth += opposite ? opposite->attack : -card.attack / 2;
        if (first.whom == Whom::Neighbours)
            worth += (first.what == What::Devour ? -1 : 1) * neighbours * card.attack / 3;
        if (first.whom == Whom::Neighbour) worth += neighbours > 0 ? card.attack / 2 : 0;
    }
    return worth;
}

Move bestEntry(const Side& own, const Side& foe) {
    Move best;
    int most = 0;
    for (const auto* card : own.hand) {
        for (int lane = 1; lane <= kLanes; ++lane) {
            if (own.on(lane)) continue;
            const auto* opposite = foe.on(lane);
            const int worth = card->zhanli + blowsOn(*card, opposite) + skillsOn(*card, own, lane, opposite);
            // The test of kind lets the first candidate in even if its worth is below 0. On a tie
            // the earlier card and lower lane stay.
            if (best.kind == Move::Kind::Enter && worth <= most) continue;
            most = worth;
            best = {.kind = Move::Kind::Enter, .what = card->seq, .to = lane};
        }
    }
    return best;
}

/// A dying card gives its strength to one who can still use it.
Move bestMerge(const Battle& battle, const Side& own) {
    for (const auto* source : own.field()) {
        if (!isHurt(*source)) continue;
        for (const auto* target : own.field()) {
            // The first pair that fits is taken, not the best. Both must be hurt, as the merged
            // card comes back in full health.
            if (target->zhanli >= source->zhanli && isHurt(*target) && battle.canMerge(source->stand, target->stand))
                return {.kind = Move::Kind::Merge, .what = source->stand, .to = target->stand};
        }
    }
    return {};
}

bool isTimeFor(const Deed& deed, const Side& own, const Side& foe) {
    const auto field = own.field();
    switch (deed.what) {
        case What::Heal: return std::ranges::any_of(field, [](auto* card) { return isHurt(*card); });
        case What::Return: return !own.grave.empty() && field.size() < kLanes;
        // Needs at least three free lanes.
        case What::Summon: return field.size() + 2 < kLanes;
        default: return field.size() >= 3 && foe.field().size() >= 2;
    }
}

Move bestLordSkill(const Battle& battle, const Side& own, const Side& foe) {
    // Slots count from 1, and the lowest that is ready and timely wins.
    for (int slot = 1; slot <= static_cast<int>(own.skills.size()); ++slot) {
        const auto deeds = deedsOf(own.skills[static_cast<std::size_t>(slot - 1)].id);
        if (battle.canCast(slot) && !deeds.empty() && isTimeFor(deeds.front(), own, foe))
            return {.kind = Move::Kind::LordSkill, .what = slot};
    }
    return {};
}

}  // namespace

Move nextMove(const Battle& battle) {
    const auto& own = battle.side(battle.turn());
    const auto& foe = battle.side(otherChair(battle.turn()));
    auto move = own.cost > 0 ? bestEntry(own, foe) : Move();
    if (move.kind == Move::Kind::Fight) move = bestLordSkill(battle, own, foe);
    if (move.kind == Move::Kind::Fight) move = bestMerge(battle, own);
    return move;
}

Move nextMove(const Battle& battle, int carelessness, ink::Random& random) {
    // In thousandths: 200 is careless in about one move of five, 0 in none.
    if (random.between(1, 1000) > carelessness) return nextMove(battle);
    const auto& own = battle.side(battle.turn());
    std::vector<int> free;
    for (int lane = 1; lane <= kLanes; ++lane) {
        if (!own.on(lane)) free.push_back(lane);
    }
    // A careless side that can't enter a card goes straight to the fight, without a look at skills
    // or merges.
    if (own.cost == 0 || own.hand.empty() || free.empty()) return {};
    return {.kind = Move::Kind::Enter, .what = random.oneOf(own.hand)->seq, .to = random.oneOf(free)};
}

bool makeMove(Battle& battle, const Move& move) {
    switch (move.kind) {
        case Move::Kind::Enter: return battle.enter(move.what, move.to);
        case Move::Kind::Merge: return battle.merge(move.what, move.to);
        case Move::Kind::LordSkill: return battle.castLordSkill(move.what);
        // Fight isn't carried out here. It gives false, as a forbidden move does, so a caller that
        // must tell them apart has to look at the kind.
        case Move::Kind::Fight: break;
    }
    return false;
}

}  // namespace shanhe::server
