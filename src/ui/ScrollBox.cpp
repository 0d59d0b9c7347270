/*
 * Puts a framed scroll view into a popup of fixed size, together with a title and a portrait. The
 * view is made once, and each new text replaces its content.
 */
#include "ui/ScrollBox.h"

#include "core/Game.h"
#include "scene/Engine.h"

namespace shanhe {

// The base class comes first, so `box` already exists when `addView()` puts the view into it.
ScrollBox::ScrollBox(Game& game, const std::string& title, Rect textArea, std::function<void()> closed)
    : Popup(game, kBox, std::move(closed)), view_(addView(textArea)) {
    addTitle(title);
    // The lady of the court reads it out.
    auto& frame = box.add<NineSlice>("fb_bordDi2.png", Size{112, 112}).at(kBox.width - 74, kBox.height - 6);
    frame.add<Sprite>("tou_29.png").scaled(0.5f).at(frame.box().center());
}

ScrollView& ScrollBox::addView(Rect area) {
    constexpr float kFrame = 10;
    auto& frame =
        box.add<NineSlice>("sc_13.png", Size{area.width + 2 * kFrame, area.height + 2 * kFrame}).at(area.center());
    auto& view = frame.add<ScrollView>(area.size());
    view.at(frame.box().center());
    return view;
}

void ScrollBox::showText(const std::string& words) {
    view_.content().removeChildren();
    auto& label =
        view_.content().add<Label>(words, 22).tinted(kFontColor).wrapped(view_.size().width).spaced(4).anchored(0, 1);
    // The content is never lower than the view, so that a short text starts at the top: with a
    // view 300 high and a text of 120, the label's upper edge lies at 300.
    view_.setContentSize({view_.size().width, std::max(view_.size().height, label.size().height)});
    label.at(0, view_.content().size().height);
}

}  // namespace shanhe
