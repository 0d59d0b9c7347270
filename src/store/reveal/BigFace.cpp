/*
 * Builds the large picture of one result: turning rays and a glow in the colour of its rarity, and
 * on them the card or skill. ResultLayer adds it hidden and calls appear(), which lets it grow and
 * starts the light over it. shining() tells the reveal how long to wait before it fades the face
 * out.
 */
#include "store/reveal/BigFace.h"

#include "core/Game.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "store/reveal/Glory.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Seconds kGleam = 1.5s;

}  // namespace

BigFace::BigFace(Game& game, const DrawResult& result) : Fluent(game.engine), result_(result) {
    const Glory& glory = Glory::of(result);
    // Both are of the same size on the screen.
    const float wide = result.isCard ? 1 / CARD_SCALE_CARDSCENE : 0.8f;
    auto& rays = add<Sprite>("reveal_rays.png").tinted(glory.light).glowing().scaled(2.2f * wide).above(-2);
    // The rarer, the stronger: 0.25 for rarity 1, up to 1 for rarity 4.
    rays.faded(0.25f * static_cast<float>(result.rarity)).run(forever(rotateBy(12s, 360)));
    playForever(*this, {"beijingchouka", 10, 0.125s}, {}).tinted(glory.light).glowing().scaled(1.2f * wide).above(-1);
    if (result.isCard) {
        addCard(game);
    } else {
        addSkill(game);
    }
}

void BigFace::addCard(Game& game) {
    const Glory& glory = Glory::of(result_);
    // A card that the rules don't know has no face, yet its halo and gleam still appear.
    if (game.rules.card.data().contains(result_.id)) {
        const auto card = shared(game.rules.card.info(game.rules.card.base(result_.id), &game.force));
        auto& face = add<CardItem>(game, CARD_SHOW_INFO, card);
        if (result_.isShards()) face.setHun();
    }
    add<Sprite>(join("#", glory.halo, ".png")).glowing();
    auto& gleam = add<Sprite>("reveal_gleam.png").glowing().scaled(2).faded(0).above(6);
    gleam.run(fadeIn(kGleam));
}

void BigFace::addSkill(Game& game) {
    if (!game.rules.skill.data().contains(result_.id)) return;
    auto& face = add<SkillItem>(game, SKILL_STORE, game.rules.skill.info(game.rules.skill.base(result_.id)));
    if (result_.isShards()) face.setHun();
}

void BigFace::appear() {
    const Glory& glory = Glory::of(result_);
    setVisible(true);
    const float full = result_.isCard ? CARD_SCALE_CARDSCENE : 1;
    setScale(0.1f);
    run(scaleTo(0.2s, full).ease(backOut));
    if (!result_.isCard) {
        // Plays once, and shining() returns this sweep's duration, so the reveal waits for its
        // end.
        playOnce(*this, glory.sweep, {}).glowing();
    } else if (glory.burst) {
        (glory.burstLasts ? playForever(*this, *glory.burst, {}) : playOnce(*this, *glory.burst, {})).glowing();
    }
}

// Static because ResultLayer plans the wait before the face has been made.
Seconds BigFace::shining(const DrawResult& result) {
    return result.isCard ? kGleam : Glory::of(result).sweep.duration();
}

}  // namespace shanhe
