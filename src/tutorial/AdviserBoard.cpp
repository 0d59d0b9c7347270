/*
 * Builds a speaker's board from a frame, a portrait and text, and can shrink it around its words.
 * The constructor fixes the text column by the board's side, and say() fills that column from the
 * top down. fit() measures the label that say() returned, so it comes after it.
 */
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

// The column is equally wide on both sides: a width of 620 leaves 430 for text, from x 156 on the
// left side or 34 on the right.
AdviserBoard::AdviserBoard(Game& game, int speaker, Side side, float width)
    : Fluent(game.engine),
      textLeft_(side == Side::left ? kTextLeft : kMargin + 6),
      textWidth_(width - kTextLeft - kMargin - 6) {
    sized(width, kHeight);
    const bool turned = side == Side::right;
    frame_ = &add<NineSlice>("xs-shuohua.png", size());
    // Only the frame is mirrored. Portrait and text are its siblings, so they are placed anew
    // instead and stay readable.
    frame_->at(box().center()).scaled(turned ? -1.0f : 1.0f, 1);
    portrait_ = &add<Sprite>(join("tou_", speaker, ".png"));
    portrait_->at(turned ? width - kPortrait.x : kPortrait.x, kPortrait.y)
        .scaled(kPortraitSize / portrait_->size().width);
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

void AdviserBoard::fit(const RichLabel& words, float below) {
    constexpr float kLeast = kPortraitSize + 44, kTop = 44;
    // Words 60 high with 32 below need 136, which is under the least height of 142, so the board
    // gets 142 and the cut is 66. The cut counts from the full height, so a board is fitted once.
    const float height = std::clamp(kTop + words.size().height + below, kLeast, kHeight), cut = kHeight - height;
    setSize({size().width, height});
    // The speaker's own frame is painted for the full height.
    frame_->show("main_pop.png");
    frame_->setSize(size());
    frame_->setPosition(box().center());
    portrait_->setPosition({portrait_->position().x, height / 2});
    const Vec2 behind = portrait_->size().vec() * 0.5f;
    portrait_->add<NineSlice>("reward_frame.png", portrait_->size() * 1.06f).at(behind).above(-1);
    // Positions count from the lower edge, so what hangs from the top must come down by as much as
    // the board lost.
    for (const auto& child : children()) {
        if (child.get() != frame_ && child.get() != portrait_) child->setPosition(child->position() - Vec2{0, cut});
    }
}

}  // namespace shanhe
