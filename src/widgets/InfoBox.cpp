#include "widgets/InfoBox.h"

namespace shanhe {

InfoBox::InfoBox(Game& game, ink::Size size, std::function<void()> closed)
    // A large one has room for ornaments.
    : Popup(game, size, std::move(closed), size.height > 260 ? "main_pop.png" : "fb_bordDi2.png") {}

}  // namespace shanhe
