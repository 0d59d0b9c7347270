#pragma once

#include "ui/Ui.h"

namespace shanhe {

/// What stands behind a tab of the welfare hub or of the limited events: it shows the server's state of one activity,
/// asks for what can be fetched, and redraws from the answer. A refusal leaves everything as it is.
class ActivityPanel : public Layer {
 public:
    static constexpr Size kPanel{780, 400};

 protected:
    ActivityPanel(Game& game, const Value& data);

    /// A picture at the left whose lower part tells what the activity asks for; `list` fills the rest.
    static constexpr Size kBesideBoard{kPanel.width - 212, kPanel.height};
    Sprite& addBoard(const char* picture, Node& list);
    /// From when to when the activity lasts, by the device's calendar.
    Label& addPeriod(Vec2 place);
    /// A button that breathes to be noticed, and leads elsewhere. The way back is recorded.
    Button& addWay(const std::string& caption, Vec2 place, std::function<void()> tapped);
    /// The way to the recharge; none in the stores that don't want it.
    void addRechargeWay(Vec2 place);
    /// Claims something; `content_` is the new state when `redraw` runs.
    void claim(const std::string& request, Value data, std::function<void()> redraw);
    /// `scene` opens with the way back recorded.
    void leaveFor(const char* scene, const Value& params = {});

    Value content_;
};

/// The words of a period; seconds since 1970.
std::string periodText(const Screen& screen, const Value& start, const Value& end);
/// Never stops growing and shrinking between two sizes.
Action breathing(float small, float large, Seconds half = 0.3s);

}  // namespace shanhe
