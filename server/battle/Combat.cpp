/*
 * Plays out a side's fight and applies what skills do to health, attack and marks. An attack asks
 * the board for its target, hurt takes the damage through the defences, and strikeBack answers it.
 * Those steps only bring health down to 0; settle then removes the fallen, whose last skills may
 * fell others. Changes are written to the log as they happen, so the order of calls is also the
 * order of the records. The marks on the fighters and turn_ carry effects from one turn to the
 * next, until endTurn lifts them.
 */
#include "server/battle/Combat.h"

#include <algorithm>

#include "rules/SkillRules.h"
#include "server/battle/SkillBook.h"
#include "server/battle/SkillUse.h"

namespace shanhe::server {
namespace {

constexpr int kInvisible = 10600;
constexpr int kVisible = 11900;
constexpr int kPoisoned = 11600;
/// The skill that sends cards back to the hand.
constexpr int kExpel = 3;

// These marks lie side by side as separate entries; a second one of another kind is merged into
// the first by lay.
bool addsUp(Mark mark) {
    return mark == Mark::Poison || mark == Mark::Fury;
}

int part(int whole, int thousandths) {
    // The product is taken in long long, as it may not fit an int. The rest is cut off: 7 at 500
    // gives 3.
    return static_cast<int>(static_cast<long long>(whole) * thousandths / 1000);
}

}  // namespace

// Each defence takes its share of what the earlier ones left. The result is not capped by the
// target's health: 10 against a card with 3 left gives 10, and leech and thorns are reckoned from
// that.
int Combat::hurt(Fighter& source, Fighter& target, const Blow& blow) {
    if (target.hp <= 0) return 0;
    const auto field = board.own(target).field();
    // Who of his side stands up for the target; several don't add up.
    const auto helper = [&](Mark mark) -> Fighter* {
        // A card without health stands on its lane until settle, so health is asked for as well as
        // the mark.
        const auto card = std::ranges::find_if(field, [&](auto* one) { return one->hp > 0 && one->has(mark); });
        return card == field.end() ? nullptr : *card;
    };
    // Being aimed at raises the damage before any defence: 100 with a sum of 200 becomes 120.
    const int damage = blow.damage + part(blow.damage, target.sum(Mark::Aimed));
    int left = damage;
    auto details = Value::list();
    /// `buf` is how the client names what took the damage.
    const auto absorb = [&](int amount, int sid, int buf = 0) {
        // Once nothing is left, later defences add no entry to the details.
        amount = std::min(amount, left);
        if (amount <= 0) return 0;
        left -= amount;
        details.add(Value::map({{"sid", sid}, {"buf", buf}}));
        return amount;
    };

    const bool isSpell = !blow.isAttack && blow.sid != 0 && skills.conf(blow.sid).klass == 2;
    if (blow.isDodged) absorb(left, target.sourceOf(Mark::Dodge), 4);
    if (target.has(Mark::Invincible)) absorb(left, target.sourceOf(Mark::Invincible));
    if (isSpell && target.has(Mark::Immune)) absorb(left, target.sourceOf(Mark::Immune));
    if (const auto* ward = helper(Mark::Ward); ward && isSpell && !target.isLord())
        absorb(part(left, ward->sum(Mark::Ward)), ward->sourceOf(Mark::Ward));
    if (!blow.pierces) {
        // Armour takes a share of the target's base health, gold armour a share of the blow. Of
        // 100 against a base of 200, armour of 100 takes 20; gold armour of 250 then takes 20 of
        // the remaining 80.
        if (blow.isAttack) absorb(part(target.hpBase, target.sum(Mark::Armour)), target.sourceOf(Mark::Armour), 2);
        absorb(part(left, target.sum(Mark::GoldArmour)), target.sourceOf(Mark::GoldArmour), 18);
        for (auto& laid : target.marks) {
            if (laid.mark == Mark::Shield) laid.amount -= absorb(laid.amount, laid.sid);
        }
    }
    auto* guard = target.isLord() ? helper(Mark::Guard) : nullptr;
    int guarded = 0;
    if (target.isLord()) {
        if (const auto* lamp = helper(Mark::Lamp))
            absorb(part(left, lamp->sum(Mark::Lamp)), lamp->sourceOf(Mark::Lamp));
        // What the guard takes is kept until the lord's hit is logged, then comes straight off the
        // guard's health, past his own defences.
        if (guard) guarded = absorb(part(left, guard->sum(Mark::Guard)), guard->sourceOf(Mark::Guard));
    }

    target.hp = std::max(0, target.hp - left);
    log.add(blow.isAttack ? Record::Hit : Record::SkillHit, source, &target,
            {{"damage", damage},
             {"block", damage - left},
             {"sid", blow.look ? blow.look : blow.sid},
             {"blockdetails", std::move(details)},
             {"ispure", blow.pierces}});
    if (guarded > 0) {
        guard->hp = std::max(0, guard->hp - guarded);
        log.add(Record::SkillHit, *guard, guard,
                {{"damage", guarded}, {"block", 0}, {"sid", guard->sourceOf(Mark::Guard)}});
    }
    // Used-up shields go after the hit is logged, so the record of the blow comes before that of
    // their end.
    lift(target, [](const Laid& laid) { return laid.mark == Mark::Shield && laid.amount <= 0; });
    return left;
}

void Combat::heal(Fighter& source, Fighter& target, int health, int sid) {
    target.hp = std::min(target.hpMax, target.hp + health);
    log.add(Record::Buff, source, &target, {{"buf", 16}, {"sid", sid}});
}

int Combat::changeAttack(Fighter& source, Fighter& target, int thousandths, int sid) {
    if (thousandths < 0 && target.has(Mark::Immune)) return 0;
    // Reckoned from the original attack, so changes don't compound. A loss stops at 0: with an
    // origin of 100 and 30 left, -500 asks for -50 but gives -30.
    const int change = std::max(part(target.attackOrigin, thousandths), -target.attack);
    if (change == 0) return 0;
    target.attack += change;
    log.add(Record::Buff, source, &target, {{"buf", 6}, {"sid", sid}});
    return change;
}

void Combat::lay(Fighter& source, Fighter& target, const Laid& laid) {
    if (isBad(laid.mark) && (target.has(Mark::Immune) || target.has(Mark::Invincible))) return;
    if (target.has(Mark::Sturdy) && (laid.mark == Mark::Burning || laid.mark == Mark::Poison)) return;
    const auto old = std::ranges::find(target.marks, laid.mark, &Laid::mark);
    const bool isNew = old == target.marks.end();
    if (isNew || addsUp(laid.mark)) {
        target.marks.push_back(laid);
    } else {
        // The larger values win without being added: 300 until turn 3, laid over by 200 until turn
        // 5, gives 300 until turn 5.
        old->amount = std::max(old->amount, laid.amount);
        old->until = std::max(old->until, laid.until);
    }
    if (isNew) tell(source, target, laid);
}

void Combat::tell(Fighter& source, Fighter& target, const Laid& laid) {
    // The lamp is lit by what it heals, and a guard shows on his lord.
    if (laid.mark == Mark::Lamp) return;
    // leave takes the guard's buf off the lord again, so the two must agree on whom it is shown.
    auto& shown = laid.mark == Mark::Guard ? board.own(target).lord : target;
    const auto name = nameOf(laid);
    if (laid.mark == Mark::Sneak) log.add(Record::State, source, &shown, {{"state", kInvisible}, {"sid", laid.sid}});
    if (name.state) log.add(Record::State, source, &shown, {{"state", name.state}, {"sid", laid.sid}});
    if (name.buf) log.add(Record::Buff, source, &shown, {{"buf", name.buf}, {"sid", laid.sid}});
}

void Combat::tellMarks(Fighter& card) {
    for (const auto& laid : card.marks) tell(card, card, laid);
}

void Combat::lift(Fighter& target, const std::function<bool(const Laid&)>& which) {
    const auto gone = std::ranges::stable_partition(target.marks, [&](const Laid& laid) { return !which(laid); });
    const std::vector<Laid> lifted(gone.begin(), gone.end());
    // Erased before the loop asks has, which then tells whether another mark of the kind remains.
    // With one of two poisons lifted, the poison goes on being shown.
    target.marks.erase(gone.begin(), gone.end());
    auto states = Value::list();
    auto bufs = Value::list();
    for (const auto& laid : lifted) {
        // Comes before the skip below, since the attack that came with a mark ends even if another
        // of its kind stays.
        target.attack -= laid.attack;
        const auto name = nameOf(laid);
        if (target.has(laid.mark)) continue;
        if (laid.mark == Mark::Sneak || laid.mark == Mark::PlayDead) {
            log.add(Record::State, target, {{"state", kVisible}, {"sid", 0}});
        } else if (name.state) {
            states.add(name.state);
        }
        if (name.buf) bufs.add(name.buf);
    }
    if (!states.empty()) log.add(Record::Numbers, target, {{"rmstate", std::move(states)}});
    if (!bufs.empty()) log.add(Record::Numbers, target, {{"rmbuf", std::move(bufs)}});
}

void Combat::attack(Fighter& attacker, int extra, int sid) {
    auto* target = &board.target(attacker);
    // A sum of 0 can't happen, as the draw starts at 1. A confused card strikes its strongest
    // neighbour, or its usual target if it has none.
    if (happens(attacker.sum(Mark::Confusion))) {
        const auto beside = board.choose(attacker, Whom::Neighbour, random);
        if (!beside.empty()) target = beside.front();
    }
    const bool isSecond = sid != 0 && sid == attacker.sourceOf(Mark::Twice);
    auto looks = Value::list();
    for (const int look : {attacker.sourceOf(Mark::Fury), attacker.sourceOf(Mark::LastStand), isSecond ? sid : 0}) {
        if (look != 0) looks.add(Value::map({{"sid", look}}));
    }
    // Rolled once, so that the attack record and the damage agree.
    const bool isDodged = happens(target->sum(Mark::Dodge));
    log.step();
    log.add(Record::Attack, attacker, target,
            {{"sid", sid}, {"attackdetails", std::move(looks)}, {"isDoublehit", isSecond}, {"bDodge", isDodged}});

    // In thousandths of the attack: 40 with a keen sum of 250 strikes for 50.
    int share = 1000 + extra;
    for (const auto mark : {Mark::Keen, Mark::Opening, Mark::LastStand}) share += attacker.sum(mark);
    const bool pierces = attacker.has(Mark::Pierce);
    log.step();
    const int dealt = hurt(attacker, *target,
                           {.damage = part(attacker.attack, share),
                            .sid = sid,
                            .isAttack = true,
                            .pierces = pierces,
                            .isDodged = isDodged});
    // Both have counted for this blow by now: sneaking in the choice of target, the opening in the
    // share.
    lift(attacker, [](const Laid& laid) { return laid.mark == Mark::Sneak || laid.mark == Mark::Opening; });
    if (const int leech = part(dealt, attacker.sum(Mark::Leech)))
        heal(attacker, attacker, leech, attacker.sourceOf(Mark::Leech));
    if (!target->isLord() && !isDodged && !attacker.has(Mark::Mounted)) strikeBack(*target, attacker, dealt);
    // A second hit on the same target, which lands even if the first was dodged, but needs both to
    // be alive.
    if (const int pursuit = attacker.sum(Mark::Pursuit); pursuit && target->hp > 0 && attacker.hp > 0) {
        log.step();
        hurt(attacker, *target,
             {.damage = part(attacker.attack, pursuit),
              .sid = attacker.sourceOf(Mark::Pursuit),
              .isAttack = true,
              .pierces = pierces});
    }
    // Comes last so that a felled target can still strike back from its lane.
    settle();
}

void Combat::strikeBack(Fighter& target, Fighter& attacker, int dealt) {
    // Rage needs a survivor; chill and thorns work from a felled card too.
    if (target.hp > 0) changeAttack(target, target, target.sum(Mark::Rage), target.sourceOf(Mark::Rage));
    changeAttack(target, attacker, -target.sum(Mark::Chill), target.sourceOf(Mark::Chill));
    if (const int thorns = part(dealt, target.sum(Mark::Thorns))) {
        const int sid = target.sourceOf(Mark::Thorns);
        log.step();
        log.cast(sid, target, {&attacker});
        // A skill's blow and not an attack, so armour doesn't lessen it and nothing strikes back.
        // Thorns of 300 return 15 of 50.
        hurt(target, attacker, {.damage = thorns, .sid = sid});
    }
}

void Combat::arrive(Fighter& card) {
    // The wound is cleared as it is read, so it is paid for once.
    if (card.wound != 0) changeAttack(card, card, -std::exchange(card.wound, 0), kExpel);
    useSkills(*this, card, "beidong");
    if (auto* opposite = board.opposite(card)) {
        changeAttack(*opposite, card, -opposite->sum(Mark::Awe), opposite->sourceOf(Mark::Awe));
        changeAttack(card, *opposite, -card.sum(Mark::Awe), card.sourceOf(Mark::Awe));
    }
    useSkills(*this, card, "jinchang");
}

void Combat::fight(int chair) {
    auto& side = board.side(chair);
    const auto each = [&](const std::function<void(Fighter&)>& act) {
        // The field is listed anew for each stage, so a card that appears during one waits for the
        // next.
        for (auto* card : side.field()) {
            // Whom an earlier one felled or sent away is no longer there.
            if (!isDecided() && side.on(card->stand) == card) act(*card);
        }
    };
    // Waking comes before burning and poison, so the health regained can carry a card through
    // them.
    each([&](Fighter& card) { wakeUp(card); });
    each([&](Fighter& card) { suffer(card); });
    each([&](Fighter& card) {
        if (card.canAct()) useSkills(*this, card, "huihe");
    });
    for (const bool isSwift : {true, false}) {
        each([&](Fighter& card) {
            if (!card.canAct() || card.has(Mark::Swift) != isSwift) return;
            attack(card);
            const int again = card.sum(Mark::Twice);
            // Asked again, as the first blow may have felled or stopped the card. attack adds 1000
            // to extra, so 600 passes -400 and strikes with 600 thousandths.
            if (again && !isDecided() && side.on(card.stand) == &card && card.canAct())
                attack(card, again - 1000, card.sourceOf(Mark::Twice));
        });
    }
}

void Combat::wakeUp(Fighter& card) {
    const auto feint = std::ranges::find(card.marks, Mark::PlayDead, &Laid::mark);
    if (feint == card.marks.end()) return;
    // Copied, since lift removes the mark that the iterator points at.
    const auto laid = *feint;
    log.step();
    lift(card, [](const Laid& mark) { return mark.mark == Mark::PlayDead; });
    heal(card, card, part(card.hpMax, laid.amount), laid.sid);
}

void Combat::suffer(Fighter& card) {
    // A copy, because hurt may lift spent shields from the list while it is gone through.
    const auto marks = card.marks;
    for (const auto& laid : marks) {
        if (laid.mark != Mark::Burning && laid.mark != Mark::Poison) continue;
        log.step();
        if (laid.mark == Mark::Burning) log.add(Record::StateActs, card, {{"state", 11200}});
        hurt(card, card, {.damage = laid.amount, .sid = laid.sid, .look = laid.mark == Mark::Poison ? kPoisoned : 0});
    }
    settle();
}

void Combat::endTurn() {
    log.step();
    for (const int chair : {1, 2}) {
        auto& side = board.side(chair);
        auto all = side.field();
        all.push_back(&side.lord);
        for (auto* fighter : all) {
            // An until of 0 has no end, so such marks stay. Both sides and their lords are gone
            // through before the turn is counted on.
            lift(*fighter, [this](const Laid& laid) { return laid.until != 0 && laid.until <= turn_; });
        }
    }
    ++turn_;
}

int Combat::turnAfter(int turns) const {
    // The enemy has every other turn: laid in turn 5, one turn ends with 6 and two with 8.
    return turns == 0 ? 0 : turns == kThisTurn ? turn_ : turn_ + 2 * turns - 1;
}

bool Combat::lordFell() const {
    return board.side(1).lord.hp <= 0 || board.side(2).lord.hp <= 0;
}

bool Combat::isDecided() const {
    return lordFell() || !board.side(1).hasCards() || !board.side(2).hasCards();
}

void Combat::settle() {
    // A fall can fell others, so the rounds go on until one finds nobody without health. A card
    // that has left since the list was made is skipped.
    for (bool isQuiet = false; !isQuiet;) {
        isQuiet = true;
        for (const int chair : {1, 2}) {
            for (auto* card : board.side(chair).field()) {
                if (card->hp > 0 || board.side(chair).on(card->stand) != card) continue;
                isQuiet = false;
                if (!survives(*card)) fall(*card);
            }
        }
    }
}

bool Combat::survives(Fighter& card) {
    if (card.wasSpared || card.has(Mark::Silence)) return false;
    for (const auto& skill : card.skills) {
        const auto deeds = deedsOf(skill.id);
        if (deeds.empty() || !defiesDeath(deeds[0].what)) continue;
        // Set before the skill runs, so the card is not spared twice on the same mark. The first
        // skill that defies death decides, even when it fails.
        card.wasSpared = true;
        return useSkill(*this, card, skill);
    }
    return false;
}

void Combat::fall(Fighter& card) {
    log.part();
    log.add(Record::Leave, card, {{"sid", 0}});
    leave(card);
    auto& side = board.own(card);
    // A changed card leaves its original self to the grave. A summoned one leaves nothing and
    // isn't counted as a death.
    if (auto* body = card.changed ? card.changed : &card; !body->isSummoned) {
        side.grave.push_back(body);
        ++side.deaths;
    }
    log.step();
    tellGraves();
    log.part();
    for (auto* enemy : board.foes(card).field()) {
        changeAttack(*enemy, *enemy, enemy->sum(Mark::Hunger), enemy->sourceOf(Mark::Hunger));
    }
    // Runs when the lane is already free and the body lies in the grave, so the last skills find
    // both that way.
    if (!card.has(Mark::Silence)) useSkills(*this, card, "wangyu");
}

void Combat::leave(Fighter& card) {
    board.take(card);
    const auto ends = [](const Laid& laid) { return laid.mark == Mark::Duel || laid.mark == Mark::Challenged; };
    // A duel ends with either of the two, or the one left would stay bound to whoever stands there
    // next.
    if (auto* opposite = board.opposite(card)) lift(*opposite, ends);
    if (card.has(Mark::Guard)) log.add(Record::StateEnds, board.own(card).lord, {{"rmbuf", Value::list({20})}});
}

void Combat::replace(Fighter& old, Fighter& fresh, int sid) {
    const int lane = old.stand;
    log.step();
    log.add(Record::Leave, old, {{"sid", sid}});
    // A card that changes in place doesn't leave, so a duel with the card opposite goes on.
    if (&old != &fresh) leave(old);
    board.put(fresh, lane);
    log.step();
    log.add(Record::Enter, fresh, {{"sid", sid}, {"info", cardValue(fresh)}});
}

void Combat::tellGraves() {
    const auto count = [this](int chair) { return static_cast<int>(board.side(chair).grave.size()); };
    log.add(Value::map({{"id", static_cast<int>(Record::Graves)}, {"count", Value::list({count(1), count(2)})}}));
}

}  // namespace shanhe::server
