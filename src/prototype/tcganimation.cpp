/*
 * Holds the battle's effects as data: a name leads to a timeline, which is a list of step lists.
 * Small functions make the single steps, a few more join steps that several effects share, and
 * find() hands out the finished timeline. Nothing is played here; a step only carries its kind and
 * numbers for the code that plays it.
 */
#include "prototype/tcganimation.h"

#include <map>

#include "core/ZOrders.h"
#include "widgets/CardItem.h"

namespace shanhe::tcganimation {

using namespace zorder::fight;

namespace {

// How an animation ends, turned by animate() into three flags: removed sets removeWhenFinished,
// waited sets that and wait, loops sets loop alone, and stays sets none of them.
enum class End { removed, waited, stays, loops };

// The other makers of animations go through here. heal(), for example, gives length 18, time 1 and
// scale 2. Designated initializers must keep the order in which tcgstep declares its fields, and
// those left out take their defaults.
tcgstep animate(std::string name, int length, double time, float scale, ink::Vec2 place, int zorder,
                End end = End::removed) {
    return {.typeSeq = "ANIMATE",
            .time = time,
            .name = std::move(name),
            .pos = place,
            .scale = scale,
            .zorder = zorder,
            .length = length,
            .loop = end == End::loops,
            .removeWhenFinished = end == End::removed || end == End::waited,
            .wait = end == End::waited};
}
tcgstep wait(double time) {
    return {.typeSeq = "DELAY", .time = time};
}
tcgstep sound(std::string key) {
    return {.typeSeq = "SOUND", .name = std::move(key)};
}
// Without a time the message carries 0. A pause before it is a step of its own, as in
// encouraged().
tcgstep message(std::string name, double time = 0) {
    return {.typeSeq = "MSG", .time = time, .name = std::move(name)};
}
tcgstep show() {
    return {.typeSeq = "SHOW"};
}
tcgstep hide() {
    return {.typeSeq = "HIDE"};
}
// The step carries no place, so the slot has to be known to whoever plays it.
tcgstep toSlot() {
    return {.typeSeq = "SETPOS"};
}

// Layer and end are left to the caller, because one effect keeps the last picture and another
// removes it.
tcgstep moreHealth(int zorder, End end) {
    return animate("jiaxueshangxian", 15, 1, 2, {0, 72}, zorder, end);
}
tcgstep heal(ink::Vec2 place, int zorder, End end = End::removed) {
    return animate("jiaxue", 18, 1, 2, place, zorder, end);
}
// Two effects share this, 3_42 alone and 3_40 after a wait of 0.4, so a change here shows in both.
tcgstep invincible() {
    return animate(StateWuDi, 20, 2, 2, {0, -2}, kCast, End::loops);
}
// Both entrances of a lord use this. They differ in the sound, the waits and in whether the card
// is hidden meanwhile.
tcgstep lordEnters() {
    return animate("enemyin", 19, 1, 2.2f, {0, 14}, kEffectAboveCard, End::waited);
}
// The attack is updated by a second list that begins with a wait of 0.2, apart from the animation
// of 1.3.
tcgtimeline encouraged() {
    return {{animate("xiongxinjue", 15, 1.3, 2, {}, cardorder::meiBuff)}, {wait(0.2), message("update_attack")}};
}
tcgtimeline weakened() {
    return {{animate("weishe", 16, 1, 2, {}, kEffectAboveCard)}, {wait(0.2), message("update_attack")}};
}
// Effect 10_56 has the same steps without the wait of 0.5, so it is written out in the table.
tcgtimeline strengthened() {
    return {{sound("KuangNu"), wait(0.5), moreHealth(kEffectAboveCard, End::stays)}};
}
// The picture stays here. Effect 16_54 uses the same place but another layer, and removes it.
tcgtimeline healed() {
    return {{sound("KuangNu"), heal({10, 14}, kEffectAboveCard, End::stays)}};
}

// Names are compared letter by letter, so an X in one is an ordinary letter and stands for no
// other number. An effect may hold several lists: 16_55 has three, the second beginning with a
// wait of 0.8 and the third waiting 1.5 after its sound.
const std::map<std::string, tcgtimeline> kEffects{
    {"effect_4002_0_X", {{show(), toSlot(), animate("languang", 31, 0.8, 2, {}, kEffectAboveCard, End::waited)}}},
    {"effect_4002_0_1",
     {{show(), toSlot(), wait(0.71), sound("Player_in"), lordEnters()}, {wait(1.31), show(), toSlot()}}},
    {"effect_4002_0_7",
     {{show(), wait(0.2), sound("EnemyHeroIn"), lordEnters()}, {hide(), wait(0.8), show(), toSlot()}}},
    {"effect_3003_10200_26",
     {{message("shieldTank", 0.1), animate("yinjia", 10, 1, 1.7f, {2, 6}, cardorder::meiBuff, End::loops),
       message("UPDATE_HP"), message("UPDATE_ATTACK")}}},
    {"effect_3001_X_X", {{message("update_hp"), message("update_attack"), wait(0.1)}}},
    {"effect_3001_3_42", {{invincible()}}},
    {"effect_3001_3_40",
     {{sound("KuangNu"), moreHealth(kMagicFlight, End::removed)}, {sound("KuangNu"), wait(0.4), invincible()}}},
    {"effect_3001_3_86", {{sound("KuangNu"), heal({}, cardorder::ZOrderHero)}}},
    {"effect_3001_6_12", {{sound("KuangNu"), animate("baonu", 14, 1, 3, {0, 44}, kEffectAboveCard)}}},
    {"effect_3001_6_48", {{animate("leidun", 14, 0.5, 2.7f, {}, kEffectAboveCard)}}},
    {"effect_3001_6_50",
     {{wait(0.5), sound("KuangNu"), animate("dunjinchang", 12, 0.8, 2, {0, 22}, kEffectAboveCard)}}},
    {"effect_3001_6_10", {{wait(2.3), sound("KuangNu"), animate("naxian", 20, 1, 2.5f, {0, 23}, kEffectAboveCard)}}},
    {"effect_3001_6_15", {{animate("naxian", 20, 1, 2.5f, {}, kEffectAboveCard)}}},
    {"effect_3001_6_73", weakened()},
    {"effect_3001_6_74", weakened()},
    {"effect_3001_6_77", {{animate("xiongxinjue", 15, 1, 2, {}, cardorder::meiBuff)}}},
    {"effect_3001_6_20", {{wait(0.3), animate("xiongxin", 12, 1.5, 2, {0, 10}, cardorder::meiBuff, End::loops)}}},
    {"effect_3001_6_19", encouraged()},
    {"effect_3001_6_25", encouraged()},
    {"effect_3001_10_56", {{sound("KuangNu"), moreHealth(kEffectAboveCard, End::stays)}}},
    {"effect_3001_10_59", strengthened()},
    {"effect_3001_10_60", strengthened()},
    {"effect_3001_16_52", healed()},
    {"effect_3001_16_53", healed()},
    {"effect_3001_16_76", healed()},
    {"effect_3001_16_54", {{sound("KuangNu"), heal({10, 14}, kDeathCast)}}},
    {"effect_3001_16_55",
     {{animate("mingdeng", 18, 1.3, 2, {0, 20}, kSelectedCard)},
      {wait(0.8), animate(StateMingDeng, 11, 1, 0.8f, {0, 20}, kEffectAboveCard, End::loops)},
      {sound("KuangNu"), wait(1.5), heal({10, 14}, kDeathCast)}}},
    {"effect_3001_20_57", {{sound("KuangNu"), wait(0.3), animate(StateHuZhu, 20, 2, 2, {}, kCast, End::loops)}}},
    {"effect_3001_21_78",
     {{sound("KuangNu"), wait(0.3), animate(StateHuDun, 14, 1, 2, {}, kEffectAboveCard, End::stays)}}},
};

}  // namespace

// Gives null for a name without an effect, so callers must test it. The table is constant and
// lasts as long as the program, so the pointer may be kept and must not be deleted.
const tcgtimeline* find(const std::string& name) {
    const auto effect = kEffects.find(name);
    return effect == kEffects.end() ? nullptr : &effect->second;
}

}  // namespace shanhe::tcganimation
