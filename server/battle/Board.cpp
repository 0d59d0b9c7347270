/*
 * Builds a battle's board from two teams, copies it, and works out whom a skill reaches and whom
 * an attack strikes. The cards live in cards_, while lanes, hands, decks and graves merely point
 * at them. A card's seq is its index in cards_ and printed_ plus one, which lets the copy find its
 * own cards and renew find the printed values. Choosing relies on chair and stand being right, so
 * a card has to be put on its lane first.
 */
#include "server/battle/Board.h"

#include <algorithm>

#include "server/battle/SkillBook.h"

namespace shanhe::server {
namespace {

/// What a card is worth by what it is now.
int strength(const Fighter* card) {
    return card->hp + 3 * card->attack;
}

template <typename Measure>
void keepHighest(std::vector<Fighter*>& cards, Measure measure) {
    // Among equals the first is kept, so a tie goes to the lowest lane. An empty list stays empty.
    const auto best = std::ranges::max_element(cards, {}, measure);
    if (best != cards.end()) cards = {*best};
}

void keepRandom(std::vector<Fighter*>& cards, std::size_t count, ink::Random& random) {
    while (cards.size() > count) cards.erase(cards.begin() + random.between(0, static_cast<int>(cards.size()) - 1));
}

}  // namespace

std::vector<Fighter*> Side::field() const {
    // A fresh list in lane order, so a caller may go through it while cards leave the lanes.
    std::vector<Fighter*> cards;
    std::ranges::copy_if(lanes, std::back_inserter(cards), [](auto* card) { return card != nullptr; });
    return cards;
}

Board::Board(const std::array<Team, 2>& teams, ink::Random& random) {
    for (const int chair : {1, 2}) {
        const auto& team = teams[static_cast<std::size_t>(chair - 1)];
        auto& side = this->side(chair);
        side.lord = team.lord;
        side.lord.chair = chair;
        side.skills = team.skills;
        // The last of the deck is dealt first.
        for (auto card : team.cards) {
            // Set before add, which takes the printed copy: average and renew read the chair from
            // there.
            card.chair = chair;
            auto& fighter = add(card);
            if (card.stand > 0) {
                put(fighter, card.stand);
            } else {
                // A random place for each card shuffles the deck. Unshuffled cards go to the
                // front, so A, B, C become C, B, A and A is dealt first.
                const int place = team.isShuffled ? random.between(0, static_cast<int>(side.deck.size())) : 0;
                side.deck.insert(side.deck.begin() + place, &fighter);
            }
        }
    }
}

// The copied sides still point at the other board's cards. The new cards are made in the same
// order, so seq - 1 finds the twin of each.
Board::Board(const Board& other) : printed_(other.printed_), sides_(other.sides_) {
    for (const auto& card : other.cards_) cards_.push_back(std::make_unique<Fighter>(*card));
    // Whoever pointed at a card of the other board points at its copy.
    const auto turn = [this](Fighter*& card) {
        if (card) card = cards_[static_cast<std::size_t>(card->seq - 1)].get();
    };
    for (const auto& card : cards_) turn(card->changed);
    for (auto& side : sides_) {
        std::ranges::for_each(side.lanes, turn);
        for (auto* cards : {&side.hand, &side.deck, &side.grave}) std::ranges::for_each(*cards, turn);
    }
}

// Each card has its own allocation, so references to it hold when cards_ grows.
Fighter& Board::add(Fighter card) {
    card.seq = static_cast<int>(cards_.size()) + 1;
    printed_.push_back(card);
    return *cards_.emplace_back(std::make_unique<Fighter>(std::move(card)));
}

void Board::renew(Fighter& card) const {
    // The printed copy holds the lane from before the battle, so the present one is carried over.
    const int stand = card.stand;
    card = printed_[static_cast<std::size_t>(card.seq - 1)];
    card.stand = stand;
}

Fighter Board::average(int chair) const {
    Fighter average;
    int count = 0;
    for (const auto& card : printed_) {
        if (card.chair != chair || card.isSummoned) continue;
        average.hp += card.hp;
        average.attack += card.attack;
        ++count;
    }
    // Fallen cards count too, summoned ones don't. Whole division: attacks of 5 and 8 give 6. A
    // side without cards divides by 1.
    average.hp /= std::max(count, 1);
    average.attack /= std::max(count, 1);
    return average;
}

void Board::put(Fighter& card, int lane) {
    card.stand = lane;
    own(card).lanes[static_cast<std::size_t>(lane - 1)] = &card;
}

void Board::take(const Fighter& card) {
    // The card keeps its stand, by which Combat::leave still finds who stood opposite.
    own(card).lanes[static_cast<std::size_t>(card.stand - 1)] = nullptr;
}

std::vector<Fighter*> Board::choose(Fighter& caster, Whom whom, ink::Random& random) {
    auto& mine = own(caster);
    auto& theirs = foes(caster);
    const auto standing = [](std::initializer_list<Fighter*> cards) {
        std::vector<Fighter*> found;
        std::ranges::copy_if(cards, std::back_inserter(found), [](auto* card) { return card != nullptr; });
        return found;
    };
    std::vector<Fighter*> found;
    switch (whom) {
        case Whom::Self: return {&caster};
        case Whom::Lord: return {&mine.lord};
        case Whom::FoeLord: return {&theirs.lord};
        case Whom::Neighbours:
        case Whom::Neighbour:
            found = standing({mine.on(caster.stand - 1), mine.on(caster.stand + 1)});
            if (whom == Whom::Neighbour) keepHighest(found, strength);
            return found;
        case Whom::Allies:
        case Whom::Others:
        case Whom::Other:
        case Whom::Wounded:
        case Whom::Best:
            found = mine.field();
            if (whom == Whom::Others || whom == Whom::Other) std::erase(found, &caster);
            if (whom == Whom::Other) keepRandom(found, 1, random);
            // By health lost. If nobody is wounded, the first card of the field is taken.
            if (whom == Whom::Wounded) keepHighest(found, [](auto* card) { return card->hpMax - card->hp; });
            if (whom == Whom::Best) keepHighest(found, strength);
            return found;
        case Whom::Front: found = standing({theirs.on(caster.stand)}); break;
        case Whom::BesideFront: found = standing({theirs.on(caster.stand - 1), theirs.on(caster.stand + 1)}); break;
        default: found = theirs.field();
    }
    // Before the random picks, so that none is spent on a card that can't be aimed at. The cases
    // for one's own side have returned without this test.
    std::erase_if(found, [](auto* card) { return !card->canBeAimedAt(); });
    if (whom == Whom::Enemy) keepRandom(found, 1, random);
    if (whom == Whom::TwoEnemies) keepRandom(found, 2, random);
    if (whom == Whom::ThreeEnemies) keepRandom(found, 3, random);
    if (whom == Whom::BestEnemy) keepHighest(found, strength);
    return found;
}

// The first rule that fits decides: sneaking past to the lord, a duel, an aimed card, a taunt,
// then the card opposite. A duel holds even against a charmed opponent. What no rule catches
// strikes the lord.
Fighter& Board::target(const Fighter& attacker) {
    auto& side = foes(attacker);
    auto* opposite = side.on(attacker.stand);
    if (attacker.has(Mark::Sneak)) return side.lord;
    if (opposite && (attacker.has(Mark::Duel) || attacker.has(Mark::Challenged))) return *opposite;
    const auto field = side.field();
    const auto aimed = std::ranges::find_if(field, [](auto* card) { return card->has(Mark::Aimed); });
    if (aimed != field.end()) return **aimed;
    const auto taunts =
        std::ranges::find_if(field, [](auto* card) { return card->has(Mark::Taunt) && !card->has(Mark::Charm); });
    if (taunts != field.end()) return **taunts;
    return opposite && !opposite->has(Mark::Charm) && opposite->canBeAimedAt() ? *opposite : side.lord;
}

}  // namespace shanhe::server
