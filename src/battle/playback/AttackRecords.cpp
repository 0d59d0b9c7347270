/*
 * Plays the records of attacks and their damage. The table at the end maps each record number to a
 * handler; the two for damage first show what struck the target, by sid and block details, and
 * then let loseHp() lower its health. A handler passes its Done to the animations that the
 * playback has to wait for and leaves it out for those that may run on alongside.
 */
#include "battle/playback/Groups.h"
#include "battle/playback/Look.h"
#include "battle/playback/Numbers.h"
#include "battle/playback/SetPieces.h"
#include "core/Layout.h"
#include "scene/Engine.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

// The Done has no name because nothing here is waited for.
void setAttack(SkillPlayer& player, const FightRecord& record, Done) {
    addAttack(player, record);
}

// Damage from a blow.

/// The target steps aside or its armour bursts: the first of these details that a record has.
void showEvasion(SkillPlayer& player, const FightRecord& record) {
    const Vec2 place = player.board.getFightPos(record.target);
    const auto burst = [&](const char* name) {
        player.runSeqs({delay(0.07s), FrameAnimation(name, 7, 0.5s, 2.5f).at(place).above(kSelectedCard),
                        FightSound{"YinJiaBao"}});
    };
    // Details that match none of the three pairs are passed over, and the first match returns, so
    // at most one evasion is shown.
    for (const auto& [skill, buff] : record.blockdetails) {
        if (skill == 45 && buff == 4) {
            const Target card = record.target;
            // The card is hidden from 0.07s to 0.37s, and without the second track it would stay
            // so. The frames are placed by position and not on the card, so they remain visible
            // meanwhile.
            return player.runTimeline({Track{delay(0.07s), on(card, hide()), FightSound{"ShanBi"},
                                             FrameAnimation("shanbi", 14, 0.5s, 2.5f).at(place).above(kSelectedCard)},
                                       Track{delay(0.37s), on(card, show())}});
        }
        if (skill == 26 && buff == 2) return burst("yinjia_bao");
        if (skill == 48 && buff == 18) return burst("jinjia_bao");
    }
}

/// The one struck is thrown back and sways; a blow that costs much of the health shakes the ground.
void recoil(SkillPlayer& player, const FightRecord& record, const Done& done) {
    // Of the attacker, who has begun his leap.
    constexpr Seconds kArrives = 0.17s;
    constexpr float kThrown = 20, kSway = 7;
    constexpr int kHeavy = 3;
    const int damage = record.damage - record.block;
    // Not tested for null below: hurtByBlow() has already made sure that a card stands there.
    const CardItem* card = player.board.getFightNode(record.target);
    // A blow that is wholly blocked, such as 5 against a block of 5, moves nobody. Without a
    // caster there is no direction to be thrown in.
    if (damage <= 0 || record.bDodge || !record.caster) return;
    const Vec2 way = player.board.getFightPos(record.target) - player.board.getFightPos(record.caster);
    // Brings the way to a length of 20: (0, 200) becomes (0, 20). The lower bound of 1 avoids a
    // division by zero when both places coincide.
    const Vec2 thrown = way * (kThrown / std::max(1.0f, way.length()));
    const float sway = way.x < 0 ? -kSway : kSway;
    const Target struck = record.target;
    // Each track adds up to nothing, so the card ends where and as it stood: 1 - 1.4 + 0.4 for the
    // way, 1 - 1.5 + 0.5 for the sway. New factors must keep that sum.
    player.runTimeline({Track{delay(kArrives), on(struck, moveBy(0.05s, thrown).ease(sineOut)),
                              on(struck, moveBy(0.09s, thrown * -1.4f)), on(struck, moveBy(0.08s, thrown * 0.4f))},
                        Track{delay(kArrives), on(struck, rotateBy(0.05s, sway)),
                              on(struck, rotateBy(0.09s, sway * -1.5f)), on(struck, rotateBy(0.08s, sway * 0.5f))}},
                       done);
    // Heavy means a third of the full health or more: with 30, a damage of 10 is enough.
    // Multiplying avoids the rounding of a division.
    if (damage * kHeavy >= card->getCardData().hpMax) player.rock(rockHeavyBlow(way.y > 0));
}

void hurtByBlow(SkillPlayer& player, const FightRecord& record, Done done) {
    if (!player.board.getFightNode(record.target)) return;
    const Vec2 from = player.board.getFightPos(record.caster), to = player.board.getFightPos(record.target);
    if (record.sid == 24) {
        player.runSeqs({delay(0.7s), FightSound{"QuYi"},
                        FrameAnimation("quyi", 28, 1.3s, 2).on(record.target).at({8, 8}).above(cardorder::meiBuff)});
        player.rock(rockQuYi);
    } else if (record.ispure) {
        player.runSeqs({FrameAnimation("suijia", 7, 0.7s, 2)
                            .at(to)
                            .rotated(calAngle(from, to))
                            .anchored(0.5f, 0.8f)
                            .above(cardorder::moBuff),
                        FightSound{"JingKe_Attack"}});
    }
    showEvasion(player, record);
    // These two sids have effects of their own instead of the recoil.
    if (record.sid != 7 && record.sid != 24) recoil(player, record, done);
    if (record.sid == 7) {
        player.runSeqs({delay(0.5s), FightSound{"AttackPhysical"},
                        FrameAnimation("attackEffB", 11, 0.8s, 1.5f).from(0).at(to).above(kSelectedCard)});
    }
    // The recoil, if there was one, holds the same Done as the falling number.
    loseHp(player, record.target, record, done);
}

// Damage from a skill. Most show something where the target stands before the number falls.

FrameAnimation over(std::string_view name, int length, Seconds time, float scale) {
    return FrameAnimation(name, length, time, scale).above(kSelectedCard);
}

Look wound(Seconds time) {
    return {over("jushang", 13, time, 2.5f), "YuSuiShiFa"};
}
Look death(Seconds wait, Seconds time) {
    return {over("shidi", 9, time, 2.5f), "SiShi", {}, wait};
}

/// Lightning that strikes across from its caster and then runs along the lanes.
Look lightning(SkillPlayer& player, const FightRecord& record) {
    // Counts the lanes between caster and target, with a lord taken as standing at kHeroStand. At
    // 0 the bolt comes straight down and the ground shakes. Otherwise it crosses over, mirrored
    // towards the left, and its wait grows with the distance: two lanes away gives 0.7 + 0.4 =
    // 1.1s.
    const int away = (record.target.isLord() ? kHeroStand : record.target.stand) - record.caster.stand;
    if (away == 0) {
        player.rock(rockThunder);
        return {over("leizhan", 4, 0.8s, 2).at({0, 132}), "ShanDian"};
    }
    const bool right = away > 0;
    const Vec2 place{right ? -30.0f : 34.0f, 10};
    return {FrameAnimation("leizhan_jianshe", 4, 0.6s).scaled(right ? 2 : -2, 2).at(place).above(kEffectAboveCard),
            "LeiZhanJianShe",
            {},
            0.7s + 0.2s * std::abs(away)};
}

Look fallingRocks(SkillPlayer& player) {
    // A random wait between 0.1s and 1s keeps the rocks on several targets from falling in step.
    // The shake is delayed by the same time, on top of its own wait, to stay with its rock.
    const Seconds wait = 0.001s * player.board.scene.engine().random.between(100, 1000);
    Shake shake = rockLandslide2;
    shake.wait += wait;
    player.rock(shake);
    return {over("tianbeng", 10, 1s, 2.5f).at({0, 132}), "TianBeng", {}, wait};
}

// An empty result means that the sid has no picture here, and hurtBySkill() then lowers the health
// without waiting. For 8 the picture depends on whether the target is on the caster's side, for 82
// on the chair alone.
std::optional<Look> hitOf(SkillPlayer& player, const FightRecord& record) {
    switch (record.sid) {
        case 37: return lightning(player, record);
        case 27:
        case 32: return fallingRocks(player);
        case 8: return record.target.chair == record.caster.chair ? wound(0.8s) : death(1s, 0.9s);
        case 82: return record.target.chair == 1 ? wound(0.8s) : death(0.8s, 0.5s);
        case 6: return death(0.5s, 0.6s);
        default: return {};
    }
}

void hurtBySkill(SkillPlayer& player, const FightRecord& record, Done done) {
    if (!player.board.getFightNode(record.target)) return;
    const Vec2 place = player.board.getFightPos(record.target);
    // The record is copied because this may run after the handler has returned; the player is only
    // referred to and has to live longer.
    const auto hurt = [&player, record](Done then) { loseHp(player, record.target, record, then); };

    if (record.sid == kPoisonDamage) {
        player.runSeqs(
            {delay(0.5s), FrameAnimation("duyun_bao", 11, 1.3s, 2).at(place).above(kCast), FightSound{"DuYun"}}, done);
        // The number falls at once with an empty Done, since the cloud above already holds the
        // real one.
        return hurt({});
    }
    if (record.sid == 1) {
        player.runSeqs(death(0.5s, 0.8s).at(place));
        // The number falls after 0.4s, before the picture begins at 0.5s. Only the number carries
        // the Done, so the picture isn't waited for.
        player.board.scene.after(0.4s, [hurt, done] { hurt(done); });
        return;
    }
    if (const auto hit = hitOf(player, record)) {
        // Puts the loss of health behind the pictures. For sid 6 the same Done goes to a second,
        // smaller wound shown on the caster.
        const Done shown = player.then([hurt, done] { hurt(done); });
        player.runSeqs(hit->at(place), shown);
        if (record.sid == 6) {
            Look cost = wound(0.9s);
            cost.frames.scaled(2, 2);
            player.runSeqs(cost.at(player.board.getFightPos(record.caster)), shown);
        }
        return;
    }
    // One such detail is enough for the effect, which plays once and doesn't hold up the number.
    if (std::ranges::any_of(record.blockdetails, [](const auto& detail) { return detail.sid == 47; })) {
        player.runSeqs({delay(0.3s), FightSound{"FaJia"},
                        FrameAnimation("qunfajia_atk", 12, 1s, 2).on(record.target).above(cardorder::meiBuff)});
    }
    hurt(done);
}

}  // namespace

// 2000 and 2002 share a handler. The signatures must match, so a handler takes a Done even if it
// has no use for it.
void addAttackRecords(RecordHandlers& records) {
    records.insert({{2000, setAttack},
                    {2001, attackPhysicalStraight},
                    {2002, setAttack},
                    {2003, hurtByBlow},
                    {2004, hurtBySkill}});
}

}  // namespace shanhe
