/*
 * Tints, outlines and shadows a label. The outline is worked out once, at 9% of the present font
 * size, so size 20 gives 1.8.
 */
#include "ui/Lettering.h"

#include "nodes/Label.h"

namespace shanhe {

ink::Label& letterPlate(ink::Label& words) {
    constexpr ink::Color kLetters{255, 240, 206}, kEdge{64, 16, 8};
    return words.tinted(kLetters).outlined(words.fontSize() * 0.09f, kEdge).shadowed({0, -1.5f}, kEdge);
}

}  // namespace shanhe
