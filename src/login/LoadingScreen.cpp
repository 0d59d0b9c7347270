/*
 * Builds a progress bar with a glow at its moving end and a randomly picked hint above it, picked
 * anew every two seconds. The bar moves only through advanceTo; a repeating callback reads its
 * current percent and places the glow to match.
 */
#include "login/LoadingScreen.h"

#include "base/Log.h"
#include "core/Game.h"
#include "scene/Engine.h"
#include "ui/Ui.h"

namespace shanhe {

LoadingScreen::LoadingScreen(Game& game) : Layer(game) {
    constexpr float kBarY = 66;
    auto& track = add<Sprite>("ld-jindutiaodi.png").at(center().x, kBarY);
    bar_ = &track.add<ProgressBar>("ld-jindutiao.png").at(track.box().center());
    followWithGlow();

    auto& tip = add<Label>("", 20).tinted(kFontColor).shadowed({1, -1}, kBlack).wrapped(size().width - 120);
    tip.aligned(Align::center).anchored(0.5f, 0).at(center().x, kBarY + 25);
    const auto showTip = [this, &tip, &random = game.engine.random] {
        constexpr const char* kTips[] = {"shenjietedian", "xianjietedian", "renjietedian",
                                         "yaojietedian",  "mojietedian",   "guijietedian"};
        tip.setText(text(kTips[random.between(0, 5)]));
    };
    showTip();
    every(2s, showTip);
}

void LoadingScreen::followWithGlow() {
    std::vector<Frame> frames;
    for (int i = 1; i <= 6; ++i) frames.push_back(findFrame(game.engine, join("#loading", i, ".png")));
    auto& glow = bar_->add<Sprite>("login_guang.png").scaled(1.2f).glowing();
    glow.run(forever(animate(std::move(frames), 0.05s)));
    const auto follow = [this, &glow] {
        constexpr float kShort = 6;
        // The glow is a child of the bar, so this is in the bar's own coordinates: at 50 per cent
        // of a width of 400 it sits at 194.
        glow.setPosition({bar_->size().width * bar_->percent() / 100 - kShort, bar_->size().height / 2});
    };
    follow();
    every(0.1s, follow);
}

void LoadingScreen::advanceTo(float percent, std::function<void()> after) {
    // Stopping the old move also drops its pending call, so an earlier after doesn't run if the
    // next advance comes before that move has ended. The glow's animation runs on the glow itself.
    bar_->stopActions();
    std::vector<Action> steps{percentTo(0.1s, percent)};
    if (after) steps.push_back(call(std::move(after)));
    bar_->run(sequence(std::move(steps)));
}

}  // namespace shanhe
