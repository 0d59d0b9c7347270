#include "widgets/InfoBox.h"

namespace shanhe {

InfoBox::InfoBox(Game& game, ink::Size size, std::function<void()> closed)
    : Popup(game, size, std::move(closed), "fb_bordDi2.png") {}

}  // namespace shanhe
