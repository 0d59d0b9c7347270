#include "widgets/StonePopup.h"

#include "ui/Ui.h"

namespace shanhe {

StonePopup::StonePopup(Game& game, Size size, const std::string& title, std::function<void()> closed)
    : Popup(game, size, std::move(closed), "stone_panel.png") {
    addTitle(title);
}

ButtonLook StonePopup::tab(Size size) {
    return {"stone_tab.png", "stone_tab.png", "stone_tab_on.png", true, size};
}

}  // namespace shanhe
