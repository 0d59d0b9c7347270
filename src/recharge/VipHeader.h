#pragma once

#include "core/PushCenter.h"
#include "nodes/BitmapLabel.h"
#include "nodes/ProgressBar.h"
#include "ui/Ui.h"

namespace shanhe {

/// The player's VIP level and what is still missing to the next one. It keeps itself up to date.
class VipHeader : public Fluent<VipHeader> {
 public:
    explicit VipHeader(Game& game);

    /// The button at its right end.
    Button& addButton(const std::string& title);

    static constexpr float kHeight = 84;

 private:
    BitmapLabel& addBadge(float x);
    void refresh();

    Game& game_;
    BitmapLabel& level_;
    BitmapLabel& next_;
    ProgressBar& bar_;
    Label& points_;
    /// "Another … leads to", read on into the next level's badge.
    Node& missing_;
    Sprite& highest_;
    EventListener events_;
};

}  // namespace shanhe
