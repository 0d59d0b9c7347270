/*
 * Shows how a battle between two players ended, as one timeline. Both players fade in during the
 * first 0.9s; over the next 0.5s the winner grows, the loser shrinks and the whole stage shifts
 * sideways. The sign of victory or defeat follows at 1.7s and the hint to go on at 2.7s. The touch
 * listener works from the start and waits for none of this.
 */
#include "battle/PvpResultLayer.h"

#include "battle/FightingScene.h"
#include "battle/VersusPanel.h"
#include "ui/Backdrop.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"

namespace shanhe {
namespace {

constexpr Seconds kShown = 0.9s, kStep = 0.5s;
constexpr float kGround = 300;

}  // namespace

PvpResultLayer::PvpResultLayer(FightingScene& fight, bool bwin, OnResultClosed onClose) : Layer(fight.game) {
    TouchListener touch;
    touch.began = [onClose = std::move(onClose)](const Touch&) {
        // The local copy keeps the function alive during the call, should closing destroy this
        // layer and the listener that holds the original.
        const auto close = onClose;
        close("close");
        return true;
    };
    setTouch(std::move(touch));
    addBackdrop(*this, "zc_beijing_p.png");
    auto& ground = add<Sprite>("card_ground.png").anchored(0, 0);
    ground.scaled(screen().width / ground.size().width, kGround / ground.size().height);
    auto& stage = add<Group>();
    // One comparison finds the winner from either side: if the player lost, his own chair gives
    // true == false, and the other gives false == false, so that one has won.
    for (const int chair : {1, 2}) showPlayer(fight, stage, chair, fight.board.isPlayer(chair) == bwin);
    // The winner comes towards the middle.
    stage.run(sequence({delay(kShown), moveBy(kStep, {bwin ? 60.0f : -60.0f, 0})}));

    auto& sign = add<Sprite>(wordPicture(bwin ? "pipei_sheng" : "pipei_bai")).at(center() + Vec2{44, 70});
    // The stage comes to rest at 1.4s, which leaves a pause of 0.3s before the sign.
    const Seconds wait = kShown + 0.8s;
    if (bwin) {
        sign.scaled(3).hidden().run(sequence({delay(wait), show(), scaleTo(0.3s, 1).ease(backOut)}));
    } else {
        sign.faded(0).run(sequence({delay(wait), fadeIn(0.3s)}));
    }
    auto& goOn = add<Label>(text("shengji_jixu"), 20).tinted(kFontColor).outlined(1, kBlack).at(center().x, 40);
    goOn.faded(0).run(sequence({delay(wait + 1s), fadeIn(0.5s)}));
}

void PvpResultLayer::showPlayer(FightingScene& fight, Node& stage, int chair, bool won) {
    const bool own = fight.board.isPlayer(chair);
    const float x = center().x + (own ? -340.0f : 340.0f);
    if (won) {
        auto& rays = stage.add<Sprite>("result_rays.png").glowing().at(x, center().y + 60).scaled(0.8f).faded(0);
        rays.run(sequence({delay(kShown), fadeIn(kStep)}));
    }
    auto& art = addLordPicture(game, stage, fight.start.playerheros[chair]["avatar"].toInt());
    // He stands behind his panel, to whatever size the two of them grow.
    art.anchored(0.5f, 0).at(x, center().y - 114).scaled(0.35f).faded(0);
    // The loser turns grey only once he is fully visible, then shrinks from 0.35 to 0.29, while
    // the winner grows to 0.4.
    art.run(sequence({fadeIn(kShown), call([&art, won] { art.setGrey(!won); }), scaleTo(kStep, won ? 0.4f : 0.29f)}));
    stage.add<VersusPanel>(fight, chair, VersusPanel::kGold)
        .at(center() + VersusPanel::place(own))
        .faded(0)
        .run(sequence({fadeIn(kShown), scaleTo(kStep, won ? 1.2f : 0.8f)}));
}

}  // namespace shanhe
