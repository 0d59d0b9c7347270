/*
 * Staggers the frames by one fade-in, so that from a start of 0 the third waits 0.6 s; each
 * removes itself once faded out.
 */
#include "cards/Shine.h"

#include "ui/Ui.h"

namespace shanhe {

void shineInTurn(Node& panel, const std::vector<Shine>& shines, Seconds start) {
    constexpr Seconds kIn = 0.3s;
    for (const Shine& shine : shines) {
        auto& frame = panel.add<NineSlice>(shine.picture, Size{shine.area.width, shine.area.height});
        frame.at(shine.area.center()).faded(0).above(4);
        frame.run(sequence({delay(start), fadeIn(kIn), fadeOut(shine.out), removeSelf()}));
        start += kIn;
    }
}

}  // namespace shanhe
