/*
 * Runs a duel between chairs 1 and 2: it moves cards between deck, hand and board, leaves skills
 * and blows to combat_, and writes the course of events to log. lordsEnter() records the opening
 * line-up, and deal() and exchange() fill the hands. After that enter(), merge(), castLordSkill()
 * and fight() act for the chair in turn_, until passTurn() hands over. These actions end in
 * judge(), which sets winner_; once that isn't 0, entering, merging and casting are refused.
 */
#include "server/battle/Battle.h"

#include <algorithm>

#include "server/battle/SkillUse.h"

namespace shanhe::server {
namespace {

constexpr int kStarToMerge = 4;

/// What a transformed card is of a plain one, as the card screens show it.
int merged(int number) {
    // Multiplies first, as whole numbers lose their fraction: 7 gives 42 / 5 = 8, while 7 / 5 * 6
    // would give 6.
    return number * 6 / 5;
}

}  // namespace

Battle::Battle(const std::array<Team, 2>& teams, const SkillRules& skills, ink::Random random, bool watched)
    : log(watched), random_(random), board_(teams, random_), combat_(board_, log, random_, skills) {
    for (const int chair : {1, 2}) board_.side(chair).cost = kEntries;
}

// combat_ is built on this copy's own board_, log and random_, not on those of the other battle,
// so that the two can be played on apart.
Battle::Battle(const Battle& other)
    : log(other.log),
      random_(other.random_),
      board_(other.board_),
      combat_(board_, log, random_, other.combat_),
      turn_(other.turn_),
      round_(other.round_),
      winner_(other.winner_),
      wincond_(other.wincond_),
      hasCast_(other.hasCast_) {}

void Battle::lordsEnter() {
    for (const int chair : {1, 2}) {
        log.step();
        log.add(Record::Enter, side(chair).lord,
                {{"sid", 0},
                 {"info", lordValue(side(chair).lord, side(chair).skills)},
                 {"lock", openSlots(side(chair).skills)}});
    }
    for (const int chair : {1, 2}) {
        for (auto* card : board_.side(chair).field()) {
            log.step();
            log.add(Record::Enter, *card, {{"sid", 0}, {"info", cardValue(*card)}});
            useSkills(combat_, *card, "beidong");
        }
    }
}

// The end of the deck is its top. An empty deck or a full hand ends the dealing early, so the
// result may be shorter than count.
std::vector<const Fighter*> Battle::deal(int chair, int count) {
    auto& side = board_.side(chair);
    std::vector<const Fighter*> dealt;
    for (; count > 0 && !side.deck.empty() && side.hasRoom(); --count) {
        dealt.push_back(side.hand.emplace_back(side.deck.back()));
        side.deck.pop_back();
    }
    return dealt;
}

int Battle::exchange(int chair, const std::set<int>& kept) {
    auto& side = board_.side(chair);
    const auto isKept = [&](const Fighter* card) { return kept.contains(card->seq); };
    // The kept cards move to the front in their old order; the rest are copied out here before the
    // resize drops them from the hand.
    const std::vector<Fighter*> returned(std::ranges::stable_partition(side.hand, isKept).begin(), side.hand.end());
    side.hand.resize(side.hand.size() - returned.size());
    const int count = static_cast<int>(returned.size());
    deal(chair, count);
    // Only now, and below what is still dealt into the first hand, or they might come back.
    const int rest = kFirstCards - static_cast<int>(side.hand.size());
    for (auto* card : returned) {
        // With 20 cards in the deck and one still to deal, the index is at most 19, so the top
        // card stays on top. The deck grows with every card put back, hence the new reckoning each
        // time.
        const int below = std::max(0, static_cast<int>(side.deck.size()) - rest);
        side.deck.insert(side.deck.begin() + random_.between(0, below), card);
    }
    return count;
}

bool Battle::enter(int seq, int lane) {
    auto& side = board_.side(turn_);
    const auto held = std::ranges::find(side.hand, seq, &Fighter::seq);
    if (winner_ != 0 || side.cost == 0 || held == side.hand.end() || lane < 1 || lane > kLanes || side.on(lane))
        return false;
    // Refers to the fighter itself, not to its place in the hand, so it outlives the erase.
    auto& card = **held;
    side.hand.erase(held);
    --side.cost;
    ++side.entered;
    board_.put(card, lane);
    combat_.arrive(card);
    judge();
    return true;
}

bool Battle::canMerge(int from, int to) const {
    const auto* source = side(turn_).on(from);
    const auto* target = side(turn_).on(to);
    return winner_ == 0 && source && target && source != target && !source->isSummoned && !target->isMerged &&
           target->star >= kStarToMerge && !target->has(Mark::Seal);
}

bool Battle::merge(int from, int to) {
    if (!canMerge(from, to)) return false;
    auto& source = *board_.side(turn_).on(from);
    auto& card = *board_.side(turn_).on(to);
    log.add(Record::Leave, source, {{"sid", kMergeSource}});
    combat_.leave(source);
    log.step();
    log.add(Record::Leave, card, {{"sid", kMergeResult}});

    // Taken before renew() touches the card. A raised attack is carried over, a lowered one is
    // forgotten: 130 over an origin of 100 gains 30, and if the origin is still 100 after renewal,
    // the card ends with 120 + 30 = 150.
    const int gained = std::max(0, card.attack - card.attackOrigin);
    board_.renew(card);
    card.isMerged = true;
    card.hp = card.hpBase = card.hpMax = merged(card.hpMax);
    card.attackOrigin = merged(card.attackOrigin);
    card.attack = card.attackOrigin + gained;
    log.step();
    log.add(Record::Enter, card, {{"sid", kMergeResult}, {"info", cardValue(card)}});
    combat_.arrive(card);
    judge();
    return true;
}

bool Battle::canCast(int slot) const {
    const auto& skills = side(turn_).skills;
    if (winner_ != 0 || hasCast_ || slot < 1 || slot > static_cast<int>(skills.size())) return false;
    const auto& skill = skills[static_cast<std::size_t>(slot - 1)];
    return skill.id != 0 && !skill.lock && skill.times > 0;
}

bool Battle::castLordSkill(int slot) {
    if (!canCast(slot)) return false;
    auto& side = board_.side(turn_);
    auto& skill = side.skills[static_cast<std::size_t>(slot - 1)];
    // A skill that finds no target costs neither one of its times nor the turn's cast.
    if (!useSkill(combat_, side.lord, {skill.id, skill.lvl})) {
        log.add(Record::NoTarget, side.lord);
        return false;
    }
    --skill.times;
    ++side.casts;
    hasCast_ = true;
    judge();
    return true;
}

void Battle::fight() {
    combat_.fight(turn_);
    if (!combat_.isDecided()) combat_.endTurn();
    judge();
}

void Battle::passTurn() {
    // A round ends with chair 2's turn. Past kLongest the lord with the smaller share of his
    // health falls: 30 of 40 beats 45 of 90. On equal shares chair 1 loses.
    if (turn_ == 2 && ++round_ > kLongest) {
        const auto share = [this](int chair) {
            return static_cast<double>(side(chair).lord.hp) / side(chair).lord.hpMax;
        };
        board_.side(share(1) > share(2) ? 2 : 1).lord.hp = 0;
        judge();
    }
    turn_ = otherChair(turn_);
    board_.side(turn_).cost = kEntries;
    hasCast_ = false;
}

void Battle::giveUp(int chair) {
    winner_ = otherChair(chair);
    wincond_ = 1;
}

void Battle::judge() {
    // When both sides are done for, whoever's turn it is has won.
    for (const int chair : {otherChair(turn_), turn_}) {
        if (winner_ != 0) return;
        const auto& loser = side(chair);
        if (loser.lord.hp > 0 && loser.hasCards()) continue;
        winner_ = otherChair(chair);
        // 1 means that the lord fell or, in giveUp(), that he yielded; 2 means that he lives but
        // has no cards left, and then no departure is logged.
        wincond_ = loser.lord.hp > 0 ? 2 : 1;
        if (wincond_ == 2) return;
        log.part();
        log.add(Record::Leave, loser.lord, {{"sid", 0}});
    }
}

}  // namespace shanhe::server
