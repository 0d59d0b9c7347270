/*
 * Builds the still parts of the board and changes them as the battle goes on. addGround() picks
 * the landscape that addAtmosphere() later reads, and addLanes() stores the lane sprites in the
 * board's controls, where showFreeLanes() and touches() find them. So the ground comes before the
 * atmosphere, and the lanes before either of those two is called.
 */
#include "battle/FightTable.h"

#include "nodes/Particles.h"
#include "ui/Backdrop.h"
#include "ui/Ui.h"

namespace shanhe {

using namespace zorder::fight;

void FightTable::addGround() {
    Scene& scene = board_.scene;
    // The number chooses the picture here and decides on snow in addAtmosphere(), so the two can't
    // disagree.
    randBG_ = scene.engine().random.between(1, 2);
    auto& ground = addBackdrop(scene, join("zd-beijing", randBG_, ".png"));
    // A battle that shakes shows no edge.
    ground.setScale(ground.scale() * 1.05f);
    bg_ = ground;
}

void FightTable::addLanes() {
    Scene& scene = board_.scene;
    for (const int chair : {1, 2}) {
        for (int lane = 1; lane <= kMaxCardsAtWar; ++lane) {
            board_.controls[chair].trenches[lane] =
                scene.add<Sprite>("zhandouwei.png").at(board_.getFightPos({chair, lane}));
        }
    }
    trenchShadow_ = scene.add<Sprite>("zd-zhandouweiliang.png").hidden();
}

void FightTable::addAtmosphere() {
    Scene& scene = board_.scene;
    if (randBG_ == 2) {
        scene.add<Particles>("beijingxue1.plist")
            .at(scene.size().width / 2, scene.size().height + 10)
            .above(kHint)
            .removedWhenDone();
    }
    // The veil starts at 180/255, about 0.7 opacity, holds for half a second and fades within one
    // more. The sequence doesn't remove it: the node stays, reachable through layerDark.
    auto& dark = scene.add<ColorLayer>(Color{10, 10, 10}).above(kEffectAboveCard).faded(180.0f / 255);
    dark.run(sequence({delay(0.5s), fadeOut(1s)}));
    board_.layerDark = dark;
    auto& mask = scene.add<Sprite>("fight-mask.png").at(scene.box().center()).above(kEffectAboveCard);
    // Each axis has its own factor, so the mask fills the screen whatever its proportions.
    mask.scaled(scene.size().width / mask.size().width, scene.size().height / mask.size().height);
}

void FightTable::updateRound(int round) {
    // The badge is made with the first round that is told; later calls change only its number.
    if (!round_) {
        auto& badge = board_.scene.add<Sprite>("fight_huihe.png").at(board_.scene.box().center() + Vec2{350, 1});
        round_ = badge.add<Label>("", 18)
                     .tinted(kFontColor)
                     .outlined(1, kBlack)
                     .at(badge.box().center() - Vec2{0, 2})
                     .named("round");
    }
    round_->setText(std::to_string(round));
}

void FightTable::markLane(Place lane) {
    // Before addLanes() there is no shadow to move.
    if (!trenchShadow_) return;
    trenchShadow_->setVisible(lane.isLane());
    if (lane) trenchShadow_->setPosition(board_.getFightPos(lane));
}

void FightTable::showFreeLanes(bool shown) {
    const int own = board_.chairs.player;
    for (int stand = 1; stand <= kMaxCardsAtWar; ++stand) {
        Node& lane = *board_.controls[own].trenches[stand];
        // Clears the glow of an earlier call first, so repeated calls don't stack sprites and a
        // lane filled since then goes dark.
        lane.removeChildren();
        if (!shown || board_.getFightNode({own, stand})) continue;
        lane.add<Sprite>("zd-zhandouweiliang.png")
            .at(lane.box().center())
            .faded(0)
            .run(forever(sequence({fadeTo(0.4s, 0.5f), fadeTo(0.6s, 0.2f)})));
    }
}

bool FightTable::touches(Place lane, Vec2 finger) const {
    constexpr float kOffsetTouch = 60;
    // A square of 60 around the finger: at (100, 200) it spans 70 to 130 across and 170 to 230 up.
    // The lane is dereferenced unchecked, so it must be a real one, after addLanes().
    const Rect around{finger.x - kOffsetTouch / 2, finger.y - kOffsetTouch / 2, kOffsetTouch, kOffsetTouch};
    return board_.controls[lane.chair].trenches[lane.stand]->boxInParent().overlaps(around);
}

}  // namespace shanhe
