/*
 * Sets a page's board beside the tabs and finds the node for its popups. That node is the scene's
 * child "popups", or the scene itself if there is none. It is looked up anew at each tap on the
 * help button, because its order is settled when the first popup comes.
 */
#include "guild/GuildPage.h"

#include <algorithm>

#include "ui/Ui.h"
#include "widgets/AboutGameLayer.h"

namespace shanhe {

GuildPage::GuildPage(Game& game, const LayerArgs& args) : GuildPage(game, args, kSize, 150) {}

GuildPage::GuildPage(Game& game, const LayerArgs& args, Size boardSize, float tabs)
    : Layer(game), board(add<NineSlice>("banner_panel.png", boardSize)), args_(args) {
    constexpr float kBar = 92;
    // Half of `tabs` is added to the middle of the page, which centres the board in the room to
    // the right of the tabs.
    board.at((size().width + tabs) / 2, (size().height - kBar) / 2 + 2);
}

bool hasPopups(const Screen& page) {
    const Node* popups = page.ownScene().child("popups");
    return popups && !popups->children().empty();
}

Node& popupsOf(const Screen& page) {
    Node& scene = page.ownScene();
    Node* popups = scene.child("popups");
    if (!popups) return scene;
    // Popups that are already open keep their order. Otherwise the node rises to the highest order
    // among the touchable children of the scene, but not below kOverPages and ignoring those above
    // kPopup: children at 3 and 12 give 12 if kPopup is at least that.
    if (!hasPopups(page)) {
        int order = kOverPages;
        for (const auto& other : scene.children()) {
            if (other->touchable() && other->order() <= zorder::kPopup) order = std::max(order, other->order());
        }
        // Of those at one order the last that came there lies on top.
        popups->setOrder(order - 1);
        popups->setOrder(order);
    }
    return *popups;
}

Node& addEmptyNote(Node& parent, Vec2 place, const std::string& words) {
    auto& note = parent.add<Group>().at(place);
    note.add<Sprite>("banner_empty.png").at(0, 24);
    note.add<Label>(words, 20).tinted(kFontColor).at(0, -82);
    return note;
}

void GuildPage::addHelp(const std::string& key, Vec2 place) {
    board.add<Button>(game, ButtonLook{"btn_help.png"}).at(place).named("guildHelp").onTap([this, key] {
        popupsOf(*this).add<AboutGameLayer>(game, key);
    });
}

}  // namespace shanhe
