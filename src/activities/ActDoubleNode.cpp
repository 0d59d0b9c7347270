/*
 * Shows the notice of a double reward and a button that opens the mode it applies to. The request
 * name picks a row of the table once, in the constructor, and that row supplies both the name
 * shown and the scene to enter.
 */
#include "activities/ActDoubleNode.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Scenes.h"

namespace shanhe {
namespace {

struct Mode {
    std::string_view request;
    const char* name;
    const char* scene;
    const char* parameter;
    int value;
};
// With "ttdouble#enter" the button opens AdventureScene with fightheader set to 4.
constexpr Mode kModes[] = {{"zhengshoudouble#enter", "zhengshou", "AdventureScene", "fightheader", 2},
                           {"yuanzhengdouble#enter", "huarongdao", "AdventureScene", "fightheader", 5},
                           {"ttdouble#enter", "tianti", "AdventureScene", "fightheader", 4},
                           {"rankdouble#enter", "paiweisai", "ArenaScene", "idxPvp", 1},
                           {"yunyoudouble#enter", "yunyou", "AdventureScene", "fightheader", 3}};

}  // namespace

ActDoubleNode::ActDoubleNode(Game& game, const Value& data, std::string_view cmdname) : ActivityPanel(game, data) {
    const auto* mode = std::ranges::find(kModes, cmdname, &Mode::request);
    const bool known = mode != std::end(kModes);
    const float x = kPanel.width / 2;
    addPeriod({0, kPanel.height - 60}).anchored(0.5f, 0.5f).at(x, kPanel.height - 60);
    const std::string name = known ? text(mode->name) : std::string();
    add<Label>(text("huodongqijianshuangbei", {{"act", "[" + name + "] "}}), 30)
        .tinted({255, 222, 140})
        .outlined(1, kBlack)
        .at(x, kPanel.height / 2);
    addWay(text("qianwang"), {x, 80}, [this, mode, known] {
        // For a request outside the table, mode points past its end, so it may be read only when
        // known is true.
        if (known) this->game.scenes.enterScene(mode->scene, Value::map({{mode->parameter, mode->value}}));
    });
}

}  // namespace shanhe
