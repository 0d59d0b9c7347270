#pragma once

#include <string_view>

#include "nodes/Clip.h"
#include "nodes/Sprite.h"

namespace shanhe {

/// Hangs a picture cut round, with a ring, on an icon; gives the ring.
inline ink::Sprite& addRoundIcon(ink::Node& icon, std::string_view picture, float scale) {
    auto& window = icon.add<ink::Clip>("sb_Jie.png").scaled(0.96f);
    window.add<ink::Sprite>(picture).scaled(scale).at(window.box().center());
    return icon.add<ink::Sprite>("kpxq_3.png");
}

}  // namespace shanhe
