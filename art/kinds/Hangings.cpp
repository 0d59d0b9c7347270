#include "Buildings.h"
#include "Families.h"

namespace art {
namespace {

using namespace inked;

/// A lantern on its cord, without the light that it throws. It hangs from the middle of the upper edge.
void paintLantern(cairo_t* cr, const Picture& picture) {
    const double size = picture.height / 1.65;
    lanternBody(cr, picture.width / 2, size * 0.2, size);
}

/// An army's banner on its rod. Reads: text, color.
void paintBanner(cairo_t* cr, const Picture& picture) {
    const Color cloth = parseColor(picture.params.at("color"), rgb(0x2c4c86));
    constexpr double margin = 4;
    hangingBanner(cr, picture.width / 2, margin, picture.width / 1.25, picture.height - 2 * margin, cloth,
                  picture.params.at("text"));
}

constexpr Kind kKinds[] = {{"hanglantern", paintLantern}, {"hangbanner", paintBanner}};

}  // namespace

std::span<const Kind> hangingKinds() {
    return kKinds;
}

}  // namespace art
