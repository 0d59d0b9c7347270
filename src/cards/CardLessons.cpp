/*
 * Plays two lessons as queues of small steps. The event handler checks that a lesson is meant for
 * this scene and pushes its six steps at once; the message handler then turns each into a pointer,
 * an adviser's line, a wait or a way back. Every message carries the lesson's name, by which its
 * row in the table is found again. The places pointed at must agree with where CardManagerLayer
 * puts its buttons.
 */
#include <array>

#include "cards/CardScene.h"
#include "core/Game.h"
#include "core/Words.h"
#include "player/TeachListener.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"

// The guided tutorial's lessons on the first star and the first level. Each step waits until the player has followed
// the one before.

namespace shanhe {
namespace {

struct Lesson {
    // Compared with the event's name, and sent along in each message as tutname.
    std::string_view step;
    /// The management screen's button, and the adviser's words on the panel's button and on the way back.
    const char* button;
    const char* panelLine;
    const char* backLine;
};
constexpr std::array kLessons{Lesson{"cardshengxing", "shengxing", "tut_out_12", "tut_out_13"},
                              Lesson{"lvlup_3", "jinjie", "tut_out_26", "tut_out_27"}};

const Lesson* lessonOf(std::string_view step) {
    const auto* found = std::ranges::find(kLessons, step, &Lesson::step);
    return found == kLessons.end() ? nullptr : found;
}

}  // namespace

void CardScene::onTutEventHandler(const Value& event) {
    const std::string step = event["tut"]["name"].text();
    if (!sameName(event["name"].str(), "newtut") || event["tut"]["scene_name"].str() != name()) return;
    // Without the list of cards nothing is pushed, since the first step uses it.
    if (!lessonOf(step) || !_tabelViewCard) return;
    for (const char* what : {"card", "button", "panel", "watch", "back", "end"})
        pushMsg(Value::map({{"name", "newtut"}, {"tutname", step}, {"sub_name", what}}));
}

void CardScene::onTutMsgHandler(const Value& message) {
    const Lesson* lesson = lessonOf(message["tutname"].text());
    if (!lesson) return;
    const std::string& what = message["sub_name"].str();
    if (what == "card") {
        // Locked, so that the list can't be scrolled away from the place pointed at.
        _tabelViewCard->setTouchEnabled(false);
        // Two columns of 185.1 left of the middle: in a scene of 1136 by 640 that is x 197.8, y
        // 360.
        const Vec2 first{size().width / 2 - 2 * 185.1f, size().height - 280};
        pointAt(*this, NpcTeachLayer::Look::at(first, {180, 276}));
    } else if (what == "button") {
        // The same distances from the right edge as in CardManagerLayer::addButtons(). On a screen
        // 640 high, y comes to 320 - 284 = 36, its kButtonsY.
        const float fromRight = lesson->step == "lvlup_3" ? 272.0f : 161.0f;
        pointAt(*this, NpcTeachLayer::Look::at({size().width - fromRight, center().y - 284}, {106, 54}));
    } else if (what == "panel") {
        auto look = NpcTeachLayer::Look::at({size().width - 280, center().y - 178}, {164, 58});
        look.adviser = NpcTeachLayer::Adviser::left;
        look.chat = text(lesson->panelLine);
        pointAt(*this, std::move(look));
    } else if (what == "watch") {
        clickEmpty(*this);
    } else if (what == "back") {
        tutBack(*this, lesson->backLine);
    } else if (lesson->step == "cardshengxing") {
        game.teach.pushCustomEvent(Value::map({{"name", "CARD_SCENE"}, {"sub_name", "STAR_UP_END"}}));
    }
}

}  // namespace shanhe
