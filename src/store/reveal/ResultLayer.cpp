#include "store/reveal/ResultLayer.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "store/StoreScene.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr int kRow = 5;

class ResultLayer : public Layer {
 public:
    ResultLayer(StoreScene& store, const Value& results, const std::string& draw, std::function<void()> closed)
        : Layer(store.game), store_(store), closed_(std::move(closed)) {
        dim({0, 0, 0, 200});
        TouchListener touch;
        touch.began = [](const Touch&) { return true; };
        touch.ended = [this](const Touch&) { close(); };
        setTouch(std::move(touch));

        const RewardList rewards = rewardsFrom(results);
        const int count = static_cast<int>(rewards.size());
        for (int i = 0; i < count; ++i) {
            const float x = count == 1 ? screen().width / 2 : static_cast<float>(i % kRow + 1) * screen().width / 6;
            const float y = count <= kRow ? -40 : i < kRow ? 60 : -140;
            add<KingResItem>(game, rewards[static_cast<std::size_t>(i)]).at(x, center().y + y);
        }
        add<Button>(game, "btn_red", text("zailaiyibao")).at(center().x, 60).named("again").onTap([this, draw] {
            if (store_.draw(draw)) remove();
        });
        // The lesson waits here until the player has seen what he got.
        if (Node* pointer = store_.isTutorial(); pointer && count > 1) pointer->setVisible(true);
    }

 private:
    void close() {
        const auto closed = closed_;
        store_.removeTutorial();
        remove();
        closed();
    }

    StoreScene& store_;
    const std::function<void()> closed_;
};

}  // namespace

std::vector<std::string> revealSheets() {
    return {};
}

Layer& showResultLayer(StoreScene& store, const Value& results, const std::string& draw,
                       std::function<void()> closed) {
    return store.add<ResultLayer>(store, results, draw, std::move(closed));
}

}  // namespace shanhe
