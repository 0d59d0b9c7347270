/*
 * Opens a popup on the stone panel picture and puts the given title on it.
 */
#include "widgets/StonePopup.h"

#include "ui/Ui.h"

namespace shanhe {

StonePopup::StonePopup(Game& game, Size size, const std::string& title, std::function<void()> closed)
    : Popup(game, size, std::move(closed), "stone_panel.png") {
    addTitle(title);
}

}  // namespace shanhe
