#pragma once

#include <functional>
#include <string>

#include "nodes/ScrollView.h"
#include "ui/Popup.h"
#include "ui/Ui.h"

namespace shanhe {

/// A popup with a title on top and a long text to scroll.
class ScrollBox : public Popup {
 public:
    static constexpr Size kBox{720, 430};

 protected:
    /// `textArea` is the place of the text in the box.
    ScrollBox(Game& game, const std::string& title, Rect textArea, std::function<void()> closed);

    void showText(const std::string& words);

 private:
    ScrollView& addView(Rect area);

    ScrollView& view_;
};

}  // namespace shanhe
