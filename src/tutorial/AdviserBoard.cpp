#include "tutorial/AdviserBoard.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// The board's own frame for a portrait, from its lower left corner.
constexpr Vec2 kPortrait{90, 104};
constexpr float kPortraitSize = 98;
constexpr float kHeight = 208, kMargin = 28, kTextLeft = 156;

}  // namespace

AdviserBoard::AdviserBoard(Game& game, int speaker, Side side, float width)
    : Fluent(game.engine),
      textLeft_(side == Side::left ? kTextLeft : kMargin + 6),
      textWidth_(width - kTextLeft - kMargin - 6) {
    sized(width, kHeight);
    const bool turned = side == Side::right;
    add<NineSlice>("xs-shuohua.png", size()).at(box().center()).scaled(turned ? -1.0f : 1.0f, 1);
    auto& portrait =
        add<Sprite>(join("tou_", speaker, ".png")).at(turned ? width - kPortrait.x : kPortrait.x, kPortrait.y);
    portrait.scaled(kPortraitSize / portrait.size().width);
}

RichLabel& AdviserBoard::say(const std::string& markup, const std::string& name) {
    constexpr float kTop = kHeight - 44, kNameHeight = 34;
    if (!name.empty())
        add<Label>(name, 22).tinted(kFontColor).outlined(1, kBlack).anchored(0, 1).at(textLeft_, kTop + 6);
    auto& words = add<RichLabel>(markup, RichLabel::Look{.fontSize = 20, .color = kFontColor});
    words.wrapped(textWidth_).at(textLeft_, name.empty() ? kTop : kTop - kNameHeight);
    words.reveal(6);
    return words;
}

}  // namespace shanhe
