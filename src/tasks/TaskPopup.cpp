/*
 * Lets a task popup's box grow in and, on a tap outside it, shrink away. The opener hears "delete"
 * only after the shrinking, so the popup lasts until its animation is over.
 */
#include "tasks/TaskPopup.h"

#include "ui/Ui.h"

namespace shanhe {

TaskPopup::TaskPopup(Game& game, const LayerArgs& args)
    : Layer(game), box(add<NineSlice>("main_pop.png", kBoard)), callback_(args.callback) {
    dim(kDim);
    box.at(center()).scaled(0.1f).run(scaleTo(0.2s, 1).ease(sineOut));
    onTapOutside(box, [this] { shrink(); });
}

void TaskPopup::report(std::string_view event) const {
    // A copy, because the callback may delete this popup while it runs.
    const auto tell = callback_;
    if (tell) tell(event);
}

void TaskPopup::shrink() {
    // Nothing can be tapped meanwhile.
    add<Group>().sized(size()).anchored(0, 0).touched({});
    box.run(sequence({scaleTo(0.15s, 0.01f).ease(backIn), call([this] { report("delete"); })}));
}

}  // namespace shanhe
