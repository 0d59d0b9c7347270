#include "widgets/RewardPopup.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

class RewardPopup : public Layer {
 public:
    RewardPopup(Game& game, const RewardList& rewards, std::function<void()> closed)
        : Layer(game), closed_(std::move(closed)) {
        dim();
        named("rewards");
        add<ColorLayer>(Color{10, 10, 10, 150})
            .sized(size().width, 190)
            .anchored(0.5f, 0.5f)
            .at(center() - Vec2{0, 30});
        auto& glow = add<Sprite>("glow.png").at(center() + Vec2{0, 120}).scaled(0.5f).faded(0.5f);
        glow.run(scaleTo(0.6s, 5, 2).ease(sineOut));
        add<Sprite>(wordPicture("kapahecheng_gongxihuode"))
            .at(center() + Vec2{0, 120})
            .scaled(0.1f)
            .run(scaleTo(0.25s, 1).ease(backOut));
        addIcons(rewards);

        TouchListener touch;
        touch.began = [this](const Touch&) { return close(), true; };
        setTouch(std::move(touch));
        after(2s, [this] { close(); });
    }

 private:
    /// In rows of six around the screen's middle, one after another.
    void addIcons(const RewardList& rewards) {
        constexpr int kPerRow = 6;
        constexpr float kStep = KingResItem::kWidth + 28, kRowStep = KingResItem::kWidth + 44;
        const int count = static_cast<int>(rewards.size());
        for (int i = 0; i < count; ++i) {
            const int row = i / kPerRow, inRow = std::min(kPerRow, count - row * kPerRow);
            const float column = static_cast<float>(i % kPerRow) - static_cast<float>(inRow - 1) / 2;
            add<KingResItem>(game, rewards[static_cast<std::size_t>(i)])
                .withName()
                .at(center() + Vec2{column * kStep, -20 - static_cast<float>(row) * kRowStep})
                .scaled(0)
                .run(sequence({delay(Seconds(0.06 * i)), scaleTo(0.2s, 1).ease(backOut)}));
        }
    }

    void close() {
        remove();
        if (const auto call = std::exchange(closed_, {})) call();
    }

    std::function<void()> closed_;
};

}  // namespace

Layer* getRewardBigEffect(Game& game, const RewardList& rewards, std::function<void()> closed) {
    Node* scene = game.engine.scene();
    if (rewards.empty() || !scene) return nullptr;
    game.engine.sound.play(game.sounds.sfx("FenJie"));
    auto& popup = scene->add<RewardPopup>(game, rewards, std::move(closed));
    popup.setOrder(zorder::kPopup);
    return &popup;
}

}  // namespace shanhe
