/*
 * Builds the whole screen of a lost battle in its constructor: the title, the conditions, a tip if
 * there is one, and the buttons. Both a touch beside the buttons and the buttons themselves end in
 * the same callback, which learns the choice from a single word.
 */
#include "battle/MissionFailLayer.h"

#include "battle/FightingScene.h"
#include "battle/ResultParts.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {

MissionFailLayer::MissionFailLayer(FightingScene& fight, OnResultClosed onClose)
    : Layer(fight.game), onClose_(std::move(onClose)) {
    dim({0, 0, 0, 150}).named("missionfail");
    TouchListener touch;
    // Closing may destroy this layer and with it the listener that owns this closure, so the
    // callback runs from a copy on the stack.
    touch.began = [close = onClose_](const Touch&) {
        const auto call = close;
        call("close");
        return true;
    };
    setTouch(std::move(touch));
    addResultTitle(*this, wordPicture("SB-shibai"), false);

    const FightParams& start = fight.start;
    auto& board = add<NineSlice>("fb_bordDi2.png", Size{560, 300}).at(center() + Vec2{0, 0});
    addConditions(*this, start.strConditionWin, [](int) { return false; }, board.position() + Vec2{-210, 104});
    const std::string line = fight.room.tips.empty() ? "jiqiao" : std::string(fight.room.tips);
    // Stage 3-2 without tips of its own in the room looks up "jiqiao3-2"; if there is no such
    // text, the label is left out.
    if (const std::string tip = join(line, start.big, "-", start.small); game.texts.has(tip)) {
        add<Label>(text(tip), 20).tinted({214, 190, 140}).boxed({500, 84}, Align::center).at(board.position() - Vec2{0, 94});
    }
    const bool isElite = start.msgheader == "jyfubenroom";
    addWay("fight-txtReplay", "refight", {-270, kResultButtonsY});
    if (!isElite) addWay("SB-zhidianmijin-wenzi", "teach", {-90, kResultButtonsY});
    addWay("SB-woyaobianqiang-wenzi", "strength", {90, kResultButtonsY});
    addWay("SB-fanhuianniu-wenzi", "return", {270, kResultButtonsY});
}

void MissionFailLayer::addWay(const char* caption, const char* event, Vec2 fromMiddle) {
    add<Button>(game, ButtonLook{.normal = "fb_jyptB.png"})
        .captioned(wordPicture(caption), 1)
        .named(event)
        .at(center() + fromMiddle)
        .onTap([this, event] {
            const auto close = onClose_;
            close(event);
        });
}

}  // namespace shanhe
