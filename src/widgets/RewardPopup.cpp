/*
 * Shows rewards in a dimmed layer over the current scene, with a band behind them and icons that
 * pop up one after another. The two getRewardBigEffect functions and claimReward all end in show,
 * which builds the layer or gives null. A touch or the timer calls close, which removes the layer
 * and then runs the callback.
 */
#include "widgets/RewardPopup.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Celebration.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

class RewardPopup : public Layer {
 public:
    RewardPopup(Game& game, const RewardList& rewards, std::function<void()> closed)
        : Layer(game), closed_(std::move(closed)) {
        dim({10, 4, 4, 170}).named("rewards");
        // Rounds up: 6 rewards fill one row, 7 need two.
        const int rows = (static_cast<int>(rewards.size()) + kPerRow - 1) / kPerRow;
        // The band reaches 20 above the first row's slot and 30 below the last one's, which
        // together make the 50 in its height.
        const float height = kRowStep * static_cast<float>(rows) + 50, top = kFirstRow + kRowStep / 2 + 20;
        add<NineSlice>("reward_band.png", Size{size().width, height}).at(center() + Vec2{0, top - height / 2}).above(1);
        celebrate(*this, wordPicture("kapahecheng_gongxihuode"), center() + Vec2{0, 140});
        addIcons(rewards);

        TouchListener touch;
        touch.began = [this](const Touch&) { return close(), true; };
        setTouch(std::move(touch));
        after(2s, [this] { close(); });
    }

 private:
    static constexpr int kPerRow = 6;
    static constexpr float kFirstRow = -10, kStep = KingResItem::kWidth + 28, kRowStep = KingResItem::kWidth + 44;

    /// In rows around the screen's middle, one after another.
    void addIcons(const RewardList& rewards) {
        const int count = static_cast<int>(rewards.size());
        for (int i = 0; i < count; ++i) {
            // The last row may be shorter and is centred by its own number. With 8 rewards the
            // second row holds 2, in columns -0.5 and 0.5, while the first runs from -2.5 to 2.5.
            const int row = i / kPerRow, inRow = std::min(kPerRow, count - row * kPerRow);
            const float column = static_cast<float>(i % kPerRow) - static_cast<float>(inRow - 1) / 2;
            const Vec2 place = center() + Vec2{column * kStep, kFirstRow - static_cast<float>(row) * kRowStep};
            // Each icon starts 0.09 s after the one before: the first at 0.15 s, the sixth at 0.6
            // s. Its glow waits just as long, so both appear together.
            const Seconds comes(0.15 + 0.09 * i);
            auto& glow = add<Sprite>("glow.png").glowing().at(place).scaled(0).above(2);
            glow.run(sequence({delay(comes), scaleTo(0.15s, 1.5f), scaleTo(0.5s, 1.05f)}));
            add<KingResItem>(game, rewards[static_cast<std::size_t>(i)])
                .withName()
                .at(place)
                .above(2)
                .scaled(0)
                .run(sequence({delay(comes), scaleTo(0.25s, 1.12f).ease(backOut)}));
        }
    }

    void close() {
        remove();
        // The exchange empties closed_ before the call, so the callback runs once even if both
        // touch and timer get here.
        if (const auto call = std::exchange(closed_, {})) call();
    }

    std::function<void()> closed_;
};

Layer* show(Game& game, const RewardList& rewards, std::function<void()> closed) {
    Node* scene = game.engine.scene();
    // Without rewards or a scene the callback is dropped, not run. Callers that must go on in any
    // case have to check for null.
    if (rewards.empty() || !scene) return nullptr;
    game.engine.sound.play(game.sounds.sfx("FenJie"));
    auto& popup = scene->add<RewardPopup>(game, rewards, std::move(closed));
    popup.setOrder(zorder::kPopup);
    return &popup;
}

}  // namespace

Layer* getRewardBigEffect(Game& game, const RewardList& rewards) {
    return show(game, rewards, {});
}

Layer* getRewardBigEffect(Screen& asker, const RewardList& rewards, std::function<void()> closed) {
    return show(asker.game, rewards, asker.guard(std::move(closed)));
}

void claimReward(Screen& asker, const std::string& request, Value data, std::function<void(const Value&)> granted) {
    // Holds on to the game, not the asker, because the popup goes onto whatever scene the engine
    // shows when the reply arrives.
    asker.askOnce(request, std::move(data), [&game = asker.game, granted = std::move(granted)](const Reply& reply) {
        if (!reply) return;
        getRewardBigEffect(game, rewardsFrom(reply.data()["bonus"]));
        // Also runs when the bonus was empty and no popup appeared; a failed request never gets
        // this far.
        if (granted) granted(reply.data());
    });
}

}  // namespace shanhe
