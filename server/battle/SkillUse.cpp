/*
 * Turns a skill into its effects on the board. useSkills goes through a fighter's skills for one
 * moment and hands those that fit to useSkill, which looks up the deeds, chooses whom they reach
 * and passes each deed with its target to carryOut, whose switch picks one of the small functions
 * above it. What they change lives in Combat: its board, its log and the fighters. Cards that
 * return or are reborn call useSkills again, so skills can nest. A deed may leave a target at 0
 * health on the field; settle runs once all deeds of the skill are done.
 */
#include "server/battle/SkillUse.h"

#include <algorithm>
#include <array>

#include "rules/FightData.h"
#include "rules/SkillRules.h"
#include "server/battle/SkillBook.h"

namespace shanhe::server {
namespace {

constexpr int kSoldier = 101;
constexpr std::size_t kMostFury = 3;

/// One deed of a skill, done to one of those that it reaches.
struct Act {
    Combat& combat;
    Fighter& caster;
    const Deed& deed;
    int share;  // the percentage, in thousandths

    // Multiplies in 64 bits so that large health times share cannot overflow, and drops the
    // fraction: 333 thousandths of 100 are 33.
    int of(int whole) const { return static_cast<int>(static_cast<long long>(whole) * share / 1000); }
};

// Reckons from attackOrigin, so attack gained or lost during the battle doesn't change what a
// skill does.
void harm(const Act& act, Fighter& target) {
    act.combat.hurt(act.caster, target, {.damage = act.of(act.caster.attackOrigin), .sid = act.deed.skill});
}

void bleed(const Act& act, Fighter& target) {
    // With hpMax 1000, a share of 300 and 200 health left, the damage is 300 for an enemy but 199
    // for an ally.
    int damage = act.of(target.hpMax);
    // Nobody dies of what he does to his own side.
    if (target.chair == act.caster.chair) damage = std::min(damage, target.hp - 1);
    act.combat.hurt(act.caster, target, {.damage = damage, .sid = act.deed.skill});
}

void heal(const Act& act, Fighter& target) {
    act.combat.heal(act.caster, target, act.of(target.hpMax), act.deed.skill);
}

void toughen(const Act& act, Fighter& target) {
    // Taken from hpBase, which stays as it is, so a second use adds the same amount again instead
    // of compounding. Health and maximum rise together, which keeps the wound as large as it was.
    const int health = act.of(target.hpBase);
    target.hp += health;
    target.hpMax += health;
    act.combat.log.add(Record::Buff, act.caster, &target, {{"buf", 10}, {"sid", act.deed.skill}});
}

void strengthen(const Act& act, Fighter& target) {
    act.combat.changeAttack(act.caster, target, act.share, act.deed.skill);
}

void weaken(const Act& act, Fighter& target) {
    // The change is noted on the mark that goes with it, added to what earlier weakenings left
    // there. The mark must already lie on the target, so in a skill's list of deeds the one that
    // lays it has to come first; without a mark the loss of attack is recorded nowhere.
    const int change = act.combat.changeAttack(act.caster, target, -act.share, act.deed.skill);
    const auto laid = std::ranges::find(target.marks, act.deed.mark, &Laid::mark);
    if (laid != target.marks.end()) laid->attack += change;
}

void lay(const Act& act, Fighter& target) {
    // Shields are points of the bearer's health, fire and poison of what the caster can do.
    const auto mark = act.deed.mark;
    // What the amount means depends on the mark: points of health for a shield, points of damage
    // for fire and poison, and the bare share in thousandths for the others.
    const int amount = mark == Mark::Shield                            ? act.of(target.hpMax)
                       : mark == Mark::Burning || mark == Mark::Poison ? act.of(act.caster.attackOrigin)
                                                                       : act.share;
    act.combat.lay(
        act.caster, target,
        {.mark = mark, .sid = act.deed.skill, .amount = amount, .until = act.combat.turnAfter(act.deed.turns)});
}

void freeze(const Act& act, Fighter& target) {
    // The share serves as a chance here, and a miss leaves no trace in the log. The mark's end is
    // fixed at turnAfter(1), whatever the deed's own turns say.
    if (!act.combat.happens(act.share)) return;
    act.combat.lay(act.caster, target, {.mark = Mark::Frozen, .sid = act.deed.skill, .until = act.combat.turnAfter(1)});
}

// The limit itself still counts: with hpMax 900 and a share of 300, a target at 270 is doomed and
// one at 271 isn't. useSkill asks this too, to find out whether a slaying skill has any target.
bool isDoomed(const Act& act, const Fighter& target) {
    return target.hp <= act.of(target.hpMax) && !target.has(Mark::Invincible);
}

void slay(const Act& act, Fighter& target) {
    if (isDoomed(act, target)) target.hp = 0;
}

void behead(const Act& act, Fighter& target) {
    if (isDoomed(act, target)) {
        target.hp = 0;
    } else {
        harm(act, target);
    }
}

void makeSheep(const Act& act, Fighter& target) {
    // The chance comes last, so no random number is drawn for a target that is already changed or
    // is immune.
    if (target.changed || target.has(Mark::Immune) || !act.combat.happens(act.share)) return;
    // The sheep keeps a pointer to the card that it stands for, so that card must stay alive while
    // the sheep does.
    auto& sheep = act.combat.board.add({.id = kSheep,
                                        .hp = 1,
                                        .hpBase = 1,
                                        .hpMax = 1,
                                        .chair = target.chair,
                                        .isSummoned = true,
                                        .changed = &target});
    act.combat.replace(target, sheep, act.deed.skill);
}

int freeLane(const Side& side) {
    // From the middle outwards: with lanes 3 and 2 taken, the next is 4. Lanes count from 1, which
    // leaves 0 to mean that the field is full.
    for (const int lane : {3, 2, 4, 1, 5}) {
        if (!side.on(lane)) return lane;
    }
    return 0;
}

void enterField(const Act& act, Fighter& card, int lane) {
    act.combat.board.put(card, lane);
    act.combat.log.add(Record::Enter, card, {{"sid", act.deed.skill}, {"info", cardValue(card)}});
}

void summon(const Act& act, Fighter& caster) {
    auto& board = act.combat.board;
    const int lane = freeLane(board.own(caster));
    if (lane == 0) return;
    // A lord's soldier is modelled on the average that the board gives for his side, a card's on
    // the card itself. For a card the base values are used, so what it gained in battle isn't
    // passed on: hpBase 800 and a share of 250 make a soldier of 200 health.
    const auto model = caster.isLord() ? board.average(caster.chair) : caster;
    const int hp = std::max(1, act.of(caster.isLord() ? model.hp : model.hpBase));
    const int attack = act.of(caster.isLord() ? model.attack : model.attackOrigin);
    enterField(act,
               board.add({.id = kSoldier,
                          .hp = hp,
                          .hpBase = hp,
                          .hpMax = hp,
                          .attack = attack,
                          .attackOrigin = attack,
                          .chair = caster.chair,
                          .isSummoned = true}),
               lane);
}

/// The best of a side's fallen, with a part of his health.
Fighter* raise(const Act& act) {
    auto& grave = act.combat.board.own(act.caster).grave;
    // Among equals in zhanli the one who comes first in the grave is taken.
    const auto best = std::ranges::max_element(grave, {}, &Fighter::zhanli);
    if (best == grave.end()) return nullptr;
    auto& card = **best;
    grave.erase(best);
    act.combat.board.renew(card);
    // Reckoned after renew, from the maximum that it leaves, and at least 1 so that a small share
    // can't bring back a dead card.
    card.hp = std::max(1, act.of(card.hpMax));
    return &card;
}

/// The client plays this one as a whole.
void recall(const Act& act, Fighter& caster) {
    auto& side = act.combat.board.own(caster);
    auto record = Value::map({{"id", act.deed.skill}, {"caster", caster.place()}});
    // Room must be checked before raise, which takes the card out of the grave; with a full hand
    // it would then be in neither place. A failure is recorded as well, with its reason in "err".
    if (!side.hasRoom()) {
        record.set("err", "fullwaiting");
    } else if (auto* card = raise(act)) {
        side.hand.push_back(card);
        record.set("info", cardValue(*card));
    } else {
        record.set("err", "nobody");
    }
    act.combat.log.add(std::move(record));
    act.combat.log.step();
    act.combat.tellGraves();
}

void bringBack(const Act& act, Fighter& lord) {
    // The lane is sought first for the same reason as in recall: nobody may leave the grave
    // without a place to go.
    const int lane = freeLane(act.combat.board.own(lord));
    auto* card = lane == 0 ? nullptr : raise(act);
    if (!card) return;
    enterField(act, *card, lane);
    act.combat.tellGraves();
    useSkills(act.combat, *card, "beidong");
}

void beReborn(const Act& act, Fighter& card) {
    auto& log = act.combat.log;
    // The client needs this order: he leaves, the skill is shown, he enters again. That is why the
    // cast is logged here in the middle and hasCast leaves this deed out.
    log.add(Record::Leave, card, {{"sid", 0}});
    log.cast(act.deed.skill, card, {&card});
    act.combat.board.renew(card);
    card.wasSpared = true;
    card.hp = std::max(1, act.of(card.hpMax));
    log.step();
    enterField(act, card, card.stand);
    useSkills(act.combat, card, "beidong");
}

void purify(const Act& act, Fighter& target) {
    act.combat.lift(target, [](const Laid& laid) { return isBad(laid.mark); });
}

void feign(const Act& act, Fighter& card) {
    // He is put at 1 health before anything else, so he counts as living. PlayDead is laid after
    // purify, so it isn't among the marks that purify goes through.
    card.hp = 1;
    act.combat.log.add(Record::Numbers, card, {{"rmstate", Value::list()}});
    purify(act, card);
    act.combat.lay(card, card, {.mark = Mark::PlayDead, .sid = act.deed.skill, .amount = act.share});
}

void devour(const Act& act, Fighter& target) {
    auto& [combat, caster, deed, share] = act;
    combat.log.add(Record::Leave, target, {{"sid", deed.skill}});
    combat.leave(target);
    if (!target.isSummoned) combat.board.own(target).grave.push_back(&target);
    // With a share of 500, a target with 600 health and 200 attack gives 300 health and 100
    // attack. The caster's hpBase and attackOrigin stay, so scatter can take the gain away again.
    const int health = act.of(target.hp);
    caster.hp += health;
    caster.hpMax += health;
    caster.attack += act.of(target.attack);
    combat.log.add(Record::Buff, caster, {{"buf", 6}, {"sid", deed.skill}});
    combat.tellGraves();
}

void expel(const Act& act, Fighter& target) {
    auto& [combat, caster, deed, share] = act;
    auto& side = combat.board.own(target);
    // A summoned fighter has no card to go back to a hand, so he dies instead. For others a full
    // hand means that nothing happens.
    if (target.isSummoned) {
        target.hp = 0;
        return;
    }
    if (!side.hasRoom()) return;
    // The lane is kept across leave and renew and put back before the record is written, so the
    // record is made from a card that still has it.
    const int place = target.stand;
    combat.leave(target);
    combat.board.renew(target);
    target.stand = place;
    target.wound = share;
    side.hand.push_back(&target);
    combat.log.add(Record::BackToHand, target, {{"sid", deed.skill}, {"info", cardValue(target)}});
}

void scatter(const Act& act, Fighter& target) {
    std::erase_if(target.marks, [](const Laid& laid) { return !isBad(laid.mark); });
    // Takes away gains but gives no losses back: attack 260 over an origin of 200 becomes 200,
    // while a weakened 150 stays 150. Bad marks stay too.
    target.attack = std::min(target.attack, target.attackOrigin);
    target.hpMax = target.hpBase;
    target.hp = std::min(target.hp, target.hpMax);
    act.combat.replace(target, target, act.deed.skill);
    act.combat.tellMarks(target);
    act.combat.log.step();
}

void command(const Act& act, Fighter& target) {
    if (target.canAct()) act.combat.attack(target, act.share, act.deed.skill);
}

void grow(const Act& act, Fighter& card) {
    // The marks themselves are the counter: each growth lays one Fury, and with three of them the
    // deed does nothing, neither mark nor attack.
    if (static_cast<std::size_t>(std::ranges::count(card.marks, Mark::Fury, &Laid::mark)) >= kMostFury) return;
    act.combat.lay(card, card, {.mark = Mark::Fury, .sid = act.deed.skill});
    strengthen(act, card);
}

void carryOut(const Act& act, Fighter& target) {
    // There is no default, so a compiler can warn when a new What has no case here.
    switch (act.deed.what) {
        case What::Harm: return harm(act, target);
        case What::Bleed: return bleed(act, target);
        case What::Heal: return heal(act, target);
        case What::Toughen: return toughen(act, target);
        case What::Strengthen: return strengthen(act, target);
        case What::Weaken: return weaken(act, target);
        case What::Lay: return lay(act, target);
        case What::Slay: return slay(act, target);
        case What::Behead: return behead(act, target);
        case What::Freeze: return freeze(act, target);
        case What::Sheep: return makeSheep(act, target);
        case What::Summon: return summon(act, target);
        case What::Recall: return recall(act, target);
        case What::Return: return bringBack(act, target);
        case What::Reborn: return beReborn(act, target);
        case What::Feign: return feign(act, target);
        case What::Devour: return devour(act, target);
        case What::Expel: return expel(act, target);
        case What::Scatter: return scatter(act, target);
        case What::Purify: return purify(act, target);
        case What::Command: return command(act, target);
        case What::Grow: return grow(act, target);
    }
}

/// Passives and what the client plays as a whole have no cast of their own.
bool hasCast(std::string_view moment, const Deed& first) {
    return moment != "beidong" && first.what != What::Recall && first.what != What::Reborn;
}

}  // namespace

bool useSkill(Combat& combat, Fighter& caster, const OwnSkill& skill) {
    const auto deeds = deedsOf(skill.id);
    if (deeds.empty()) return false;
    const auto& conf = combat.skills.conf(skill.id);
    const auto act = [&](const Deed& deed) {
        const auto& growing = deed.number == 2 ? conf.pv2 : conf.pv1;
        // A deed without a number gets 1000, the whole: a certain chance, or the full value.
        // Otherwise the share is looked up by the skill's level.
        return Act{combat, caster, deed, deed.number == 0 ? 1000 : static_cast<int>(growing.at(skill.lvl))};
    };
    auto first = combat.board.choose(caster, deeds[0].whom, combat.random);
    // Those who can't be slain are dropped before the cast. If nobody is left, the skill counts as
    // unused and nothing is logged.
    if (deeds[0].what == What::Slay) std::erase_if(first, [&](auto* card) { return !isDoomed(act(deeds[0]), *card); });
    if (first.empty()) return false;

    combat.log.step();
    if (hasCast(conf.t, deeds[0])) combat.log.cast(skill.id, caster, first);
    combat.log.step();
    for (const auto& deed : deeds) {
        // The first deed must reach the same targets that the cast has just shown; choosing again
        // could draw other random ones. Later deeds choose anew, from the board as the earlier
        // ones left it.
        const auto targets = &deed == &deeds[0] ? first : combat.board.choose(caster, deed.whom, combat.random);
        for (auto* target : targets) {
            // Targets who fell to an earlier deed or target are passed over. The caster is exempt,
            // since dying and rebirth skills work on him at 0 health.
            if (target->hp > 0 || target == &caster) carryOut(act(deed), *target);
        }
    }
    combat.settle();
    return true;
}

void useSkills(Combat& combat, Fighter& caster, std::string_view moment) {
    // A skill may change who its caster is.
    const auto skills = caster.skills;
    for (const auto& skill : skills) {
        if (combat.lordFell() || combat.skills.conf(skill.id).t != moment) continue;
        // His first skill may have cost him his life: whom he drives on can turn against him.
        if (caster.hp <= 0 && moment != "wangyu") return;
        // Skills that defy death are not used from here, whatever their moment. Those without
        // deeds are passed over before useSkill, so they bring no NoTarget record.
        if (const auto deeds = deedsOf(skill.id); deeds.empty() || defiesDeath(deeds[0].what)) continue;
        // Asked anew for each skill, because the one before may have brought the silence.
        if (caster.has(Mark::Silence)) return;
        if (!useSkill(combat, caster, skill) && moment == "jinchang") {
            combat.log.step();
            combat.log.add(Record::NoTarget, caster);
        }
    }
}

}  // namespace shanhe::server
