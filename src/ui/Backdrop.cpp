/*
 * Places a picture in the middle of the screen and scales it evenly.
 */
#include "ui/Backdrop.h"

#include <algorithm>

#include "ui/Life.h"

namespace shanhe {

ink::Sprite& addBackdrop(ink::Node& screen, const std::string& picture) {
    const ink::Size all = screen.screen();
    auto& backdrop = screen.add<ink::Sprite>(picture).at(all.vec() * 0.5f).above(-1);
    enliven(backdrop, picture);
    const ink::Size size = backdrop.size();
    // The larger ratio wins: 1000x500 on 1200x800 gives 1.6, not 1.2.
    return backdrop.scaled(std::max(all.width / size.width, all.height / size.height));
}

}  // namespace shanhe
