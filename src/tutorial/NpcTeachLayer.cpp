#include "tutorial/NpcTeachLayer.h"

#include "core/Game.h"
#include "tutorial/AdviserBoard.h"
#include "tutorial/ClipRectLayer.h"
#include "tutorial/Dialogue.h"
#include "ui/Ui.h"

namespace shanhe {

NpcTeachLayer::NpcTeachLayer(Game& game, Look look) : Layer(game), look_(std::move(look)) {
    if (!look_.delaytime) {
        layOut();
        return;
    }
    auto& blocker = engine().scene()->add<Layer>(game).blocking().above(zorder::kToast);
    blocker_ = Ref<Node>(blocker);
    after(*look_.delaytime, [this] {
        blocker_->remove();
        layOut();
    });
}

void NpcTeachLayer::onExit() {
    if (blocker_) blocker_->remove();
    setMusicBehindVoice(game, false);
}

void NpcTeachLayer::layOut() {
    engine().sound.stopEffects();
    add<ClipRectLayer>(game, look_.hole);
    if (look_.adviser != Adviser::none) {
        constexpr float kWidth = 460, kMiddle = 240, kHeight = 130;
        const bool left = look_.adviser == Adviser::left;
        auto& board =
            add<AdviserBoard>(game, look_.roleID, left ? AdviserBoard::Side::left : AdviserBoard::Side::right, kWidth);
        board.at(left ? kMiddle : screen().width - kMiddle, kHeight).faded(0).run(fadeIn(0.5s));
        board.say(look_.chat);
    }
    if (look_.handPos) addHand(*look_.handPos);
}

void NpcTeachLayer::addHand(Vec2 place) {
    constexpr int kFrames = 10;
    std::vector<Frame> frames;
    for (int i = 0; i < kFrames; ++i) frames.push_back(findFrame(engine(), join("nima_guanghuan", i, ".png")));
    auto& ring = add<Sprite>(frames.front()).at(place).scaled(1.2f);
    ring.run(forever(animate(frames, Seconds(1.0 / 12))));

    constexpr Vec2 kFingertip{0.2f, 0.78f};
    auto& hand = add<Sprite>("xs-shou.png")
                     .anchored(kFingertip.x, kFingertip.y)
                     .at(place)
                     .rotated(look_.turned ? 180 : 0)
                     .named("hand");
    hand.run(forever(sequence({moveTo(0.6s, place - Vec2{0, 5}), moveTo(0.6s, place + Vec2{0, 5})})));
}

}  // namespace shanhe
