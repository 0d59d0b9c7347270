#include "server/battle/Battle.h"

#include <algorithm>

namespace shanhe::server {

bool Side::hasCards() const {
    return !hand.empty() || !deck.empty() || std::ranges::any_of(lanes, [](auto* card) { return card != nullptr; });
}

Battle::Battle(const std::array<Team, 2>& teams, ink::Random random, bool watched) : log(watched), random_(random) {
    for (int chair = 1; chair <= 2; ++chair) {
        const auto& team = teams[static_cast<std::size_t>(chair - 1)];
        auto& side = own(chair);
        side.lord = team.lord;
        side.lord.chair = chair;
        side.skills = team.skills;
        side.cost = kEntries;
        for (const auto& card : team.cards) {
            auto& fighter = *cards_.emplace_back(std::make_unique<Fighter>(card));
            fighter.seq = static_cast<int>(cards_.size());
            fighter.chair = chair;
            const auto place = random_.between(0, static_cast<int>(side.deck.size()));
            side.deck.insert(side.deck.begin() + place, &fighter);
        }
    }
}

void Battle::lordsEnter() {
    for (const auto& side : sides_) {
        auto info = Value::map({{"id", side.lord.id},
                                {"hp", side.lord.hp},
                                {"hpBase", side.lord.hpBase},
                                {"hpMax", side.lord.hpMax},
                                {"lvl", side.lord.lvl}});
        auto skills = Value::list();
        auto lock = Value::list();
        for (const auto& skill : side.skills) {
            skills.add(Value::map({{"id", skill.id}, {"lvl", skill.lvl}}));
            lock.add(skill.lock ? 0 : 1);
        }
        info.set("skills", std::move(skills));
        log.step();
        log.add(Record::Enter, side.lord, {{"sid", 0}, {"info", std::move(info)}, {"lock", std::move(lock)}});
    }
}

std::vector<const Fighter*> Battle::deal(int chair, int count) {
    auto& side = own(chair);
    std::vector<const Fighter*> dealt;
    for (; count > 0 && !side.deck.empty() && side.hand.size() < kMostInHand; --count) {
        side.hand.push_back(side.deck.back());
        side.deck.pop_back();
        dealt.push_back(side.hand.back());
    }
    return dealt;
}

bool Battle::enter(int seq, int lane) {
    auto& side = own(turn_);
    const auto card = std::ranges::find(side.hand, seq, &Fighter::seq);
    if (winner_ != 0 || side.cost == 0 || card == side.hand.end() || lane < 1 || lane > kLanes || side.on(lane))
        return false;
    auto& fighter = **card;
    side.hand.erase(card);
    side.lanes[static_cast<std::size_t>(lane - 1)] = &fighter;
    fighter.stand = lane;
    --side.cost;
    ++side.entered;
    return true;
}

Fighter& Battle::targetOf(const Fighter& attacker) {
    auto& side = foes(attacker);
    auto* opposite = side.on(attacker.stand);
    return opposite ? *opposite : side.lord;
}

void Battle::attack(Fighter& attacker) {
    auto& target = targetOf(attacker);
    const int damage = attacker.attack;
    log.step();
    log.add(Record::Attack, attacker, &target);
    target.hp = std::max(0, target.hp - damage);
    log.step();
    log.add(Record::Hit, attacker, &target, {{"damage", damage}, {"block", 0}, {"sid", 0}});
    settle();
}

void Battle::fight() {
    for (int lane = 1; lane <= kLanes && winner_ == 0; ++lane) {
        if (auto* card = own(turn_).on(lane)) attack(*card);
    }
}

void Battle::settle() {
    for (auto& side : sides_) {
        for (auto* card : side.lanes) {
            if (card && card->hp <= 0) fall(*card);
        }
    }
    for (int chair = 1; chair <= 2; ++chair) {
        if (own(chair).lord.hp <= 0) return end(otherChair(chair), 1);
    }
    for (int chair = 1; chair <= 2; ++chair) {
        if (!own(chair).hasCards()) return end(otherChair(chair), 2);
    }
}

void Battle::fall(Fighter& card) {
    auto& side = own(card.chair);
    log.part();
    log.add(Record::Leave, card, {{"sid", 0}});
    side.lanes[static_cast<std::size_t>(card.stand - 1)] = nullptr;
    side.grave.push_back(&card);
    ++side.deaths;
    log.step();
    log.add(Value::map({{"id", static_cast<int>(Record::Graves)},
                        {"count", Value::list({static_cast<int>(own(1).grave.size()),
                                               static_cast<int>(own(2).grave.size())})}}));
    log.part();
}

bool Battle::merge(int, int) {
    return false;
}

bool Battle::castLordSkill(int) {
    return false;
}

void Battle::passTurn() {
    if (turn_ == 2 && ++round_ > kLongest && winner_ == 0) {
        const auto share = [&](int chair) { return static_cast<double>(own(chair).lord.hp) / own(chair).lord.hpMax; };
        end(share(1) > share(2) ? 1 : 2, 1);
    }
    turn_ = otherChair(turn_);
    own(turn_).cost = kEntries;
}

void Battle::giveUp(int chair) {
    winner_ = otherChair(chair);
    wincond_ = 1;
}

void Battle::end(int winner, int wincond) {
    winner_ = winner;
    wincond_ = wincond;
    if (wincond != 1) return;
    log.part();
    log.add(Record::Leave, own(otherChair(winner)).lord, {{"sid", 0}});
}

}  // namespace shanhe::server
