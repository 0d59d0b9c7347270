#include "widgets/StonePopup.h"

#include "ui/Ui.h"

namespace shanhe {

StonePopup::StonePopup(Game& game, Size size, const std::string& title, std::function<void()> closed)
    : Popup(game, size, std::move(closed), "stone_panel.png") {
    const Vec2 place{size.width / 2, size.height - 38};
    box.add<Sprite>("stone_heading.png").at(place);
    box.add<Label>(title, 26).tinted(kFontColor).outlined(1, kBlack).at(place);
}

ButtonLook StonePopup::tab(Size size) {
    return {"stone_tab.png", "stone_tab.png", "stone_tab_on.png", true, size};
}

}  // namespace shanhe
