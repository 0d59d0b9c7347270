#include "guild/GuildPage.h"

#include "ui/Ui.h"

namespace shanhe {

GuildPage::GuildPage(Game& game, const LayerArgs& args)
    : Layer(game), board(add<NineSlice>("banner_panel.png", kSize)), args_(args) {
    constexpr float kTabs = 150, kBar = 92;
    board.at((size().width + kTabs) / 2, (size().height - kBar) / 2 + 2);
}

Node& popupsOf(const Layer& page) {
    Node* popups = page.ownScene().child("popups");
    return popups ? *popups : page.ownScene();
}

}  // namespace shanhe
