/*
 * Plays the record that gives a buff. The change of health and attack is handled first, then a
 * table is searched by buff and skill for the sights to show and the moment at which the attack
 * number appears. When a board is built anew after a reconnect, the numbers are left alone and
 * lasting buffs are reduced to their looping frames.
 */
#include "battle/playback/Groups.h"
#include "battle/playback/Look.h"
#include "battle/playback/Marks.h"
#include "battle/playback/Numbers.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

/// What shows that a skill has given a buff.
struct BuffLook {
    // Compared with the record's `buf`; a row fits when this and the skill both do.
    int buf;
    /// Any when there are none.
    std::vector<int> skills;
    // May be empty: skills 13 and 14 of buff 6 show nothing but the change of attack, after 0.3s.
    Sights sights;
    /// When the change of attack is shown, if it is.
    std::optional<Seconds> attack{};
    /// On a board that is built anew only what loops is shown, and at once.
    bool isLasting = false;
};

FrameAnimation heal() {
    return {"jiaxue", 18, 1s, 2};
}
FrameAnimation moreHealth() {
    return {"jiaxueshangxian", 15, 1s, 2};
}
// The length is a parameter because skill 77 plays it in 1s, skills 19 and 25 in 1.3s.
FrameAnimation courage(Seconds time) {
    return {"xiongxinjue", 15, time, 2};
}
FrameAnimation light() {
    return FrameAnimation("naxian", 20, 1s, 2.5f).above(kEffectAboveCard);
}
FrameAnimation shield(float scale) {
    return FrameAnimation(mark::StateHuDun, 14, 1s, scale).above(kEffectAboveCard).staying();
}
/// Lies on the scene, between a lord and the ring that bears his health.
FrameAnimation guard(std::string_view name) {
    // It loops, so it is among what `whatLasts` keeps.
    return FrameAnimation(name, 20, 2s, 2).above(kHeroSkillAureole).looping();
}

// The order of rows matters, because the first that fits is taken. A row without skills fits
// whatever skill comes, so it has to stand after the other rows of its buff. Buff 6 with skill 10
// finds its own row and shows the attack after 0.3s; with a skill that no row of buff 6 names it
// reaches the empty row and 0.2s.
const BuffLook kBuffs[] = {
    {3, {42}, {onTarget({shield(2.2f), "WuDi"})}, {}, true},
    {3,
     {40},
     {overTarget({moreHealth().at({0, 72}).above(kMagicFlight), "ChongSheng"}),
      overTarget({guard(mark::StateWuDi), "KuangNu", {}, 0s, 0.4s})},
     {},
     true},
    {3, {86}, {overTarget({heal().at({0, 14}).above(cardorder::ZOrderHero), "ChongSheng"})}},
    {6, {12}, {overCaster({FrameAnimation("baonu", 14, 1s, 3).at({0, 44}).above(kEffectAboveCard), "KuangNu"})}, 0.2s},
    {6, {48}, {overCaster({FrameAnimation("leidun", 14, 0.5s, 2.7f).above(kEffectAboveCard)})}},
    {6,
     {50},
     {overTarget({FrameAnimation("dunjinchang", 12, 0.8s, 2).at({0, 22}).above(kEffectAboveCard), "HuJia2", {}, 0.5s})},
     0.5s},
    {6, {10}, {overTarget({light().at({0, 23}), "NaXian", {}, 0.3s})}, 0.3s},
    {6, {15}, {overTarget({light(), "NaXian"})}, 1s},
    {6, {73, 74}, {onTarget({FrameAnimation("weishe", 16, 1.5s, 2).above(kEffectAboveCard), {}, "XuRuo"})}, 0.4s},
    {6, {77}, {onTarget({courage(1s).above(cardorder::meiBuff), "JiLi"})}, 1s},
    {6, {13, 14}, {}, 0.3s},
    {6,
     {20},
     {onCaster(
         {FrameAnimation("xiongxin", 12, 1.5s, 1.7f).at({0, 10}).above(cardorder::meiBuff).looping(), {}, {}, 0.3s})},
     0.3s},
    {6, {19, 25}, {onTarget({courage(1.3s).above(cardorder::meiBuff), "JiLi"})}, 0.2s},
    {6, {}, {}, 0.2s},
    {10, {56}, {overTarget({FrameAnimation("jiuzhu", 11, 1s, 2).at({2, 30}).above(kCast).staying(), "JiuZhu"})}},
    {10, {59}, {onTarget({moreHealth().at({0, 72}).above(kEffectAboveCard).staying(), "ChongSheng", {}, 0s, 0.5s})}},
    {10,
     {60},
     {onTarget({moreHealth().at({0, 72}).above(kEffectAboveCard).staying(), "ChongSheng", {}, 0s, 0.5s})},
     1.5s},
    {16,
     {55},
     {onCaster({FrameAnimation("mingdeng", 18, 1.3s, 2).at({0, 20}).above(kSelectedCard)}),
      onCaster({FrameAnimation(mark::StateMingDeng, 11, 1s, 0.8f).at({0, 20}).above(kEffectAboveCard).looping(),
                {},
                {},
                0.8s}),
      overTarget({heal().at({10, 14}).above(kDeathCast), "ChongSheng", {}, 0s, 1.5s})}},
    {16, {54}, {overTarget({heal().at({10, 14}).above(kDeathCast), "ChongSheng"})}},
    {16, {52, 53, 76}, {onTarget({heal().at({10, 14}).above(kEffectAboveCard), "ChongSheng"})}},
    {16, {}, {}, 0s},
    {20, {57}, {overTarget({guard(mark::StateHuZhu), "KuangNu", {}, 0s, 0.3s})}},
    {21, {78}, {onTarget({shield(2), "KuangNu", {}, 0s, 0.3s})}},
};

// Null when no row fits: buff 10 has no row without skills, so there a skill other than 56, 59 and
// 60 finds nothing.
const BuffLook* find(int buf, int skill) {
    const auto* found = std::ranges::find_if(kBuffs, [=](const BuffLook& look) {
        return look.buf == buf && (look.skills.empty() || std::ranges::find(look.skills, skill) != look.skills.end());
    });
    return found == std::end(kBuffs) ? nullptr : found;
}

Sights whatLasts(const Sights& sights) {
    Sights lasting;
    for (const auto& [where, look] : sights) {
        // Only the frames are copied, so the look's sounds and its wait are dropped. For skill 40
        // the ring of `guard` is kept and starts without its 0.4s.
        if (look.frames.end == FrameAnimation::End::loops) lasting.push_back({where, {look.frames}});
    }
    return lasting;
}

void addBuff(SkillPlayer& player, const FightRecord& record, Done done) {
    int attack = 0;
    // After a reconnect `attack` stays 0, which also ends the function before the attack number
    // below.
    if (!record.isReconn) {
        playAddHp(player, record.affected(), record, {});
        attack = addAttack(player, record);
    }
    const BuffLook* look = find(record.buf, record.sid);
    // The numbers above come before this return, so a buff without a row still has them handled.
    // Nothing holds `done` any longer then, and the record ends.
    if (!look) return;
    showSights(player, record, record.isReconn && look->isLasting ? whatLasts(look->sights) : look->sights, done);
    if (!look->attack || attack == 0) return;
    // The call runs after the delay, so it takes the place and the number by value instead of
    // relying on the record.
    player.runSeqs({delay(*look->attack),
                    call([&player, attack, place = record.affected()] { playAddAttack(player, place, attack, {}); })},
                   done);
}

}  // namespace

void addBuffRecords(RecordHandlers& records) {
    records.insert({{3001, addBuff}});
}

}  // namespace shanhe
