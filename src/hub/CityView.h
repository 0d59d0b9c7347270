#pragma once

#include "nodes/Fluent.h"

namespace shanhe {

/// The city over its river at dusk, behind the hub's halls: far things drift, flags wave, smoke and paper lamps rise.
/// Its origin is the middle of the screen, by which the halls are placed too: the town under them keeps its size, and
/// what lies behind grows with a wide screen.
class CityView : public ink::Fluent<CityView> {
 public:
    explicit CityView(ink::Engine& engine);

 private:
    void paintSky(ink::Node& far);
    void paintRiver(ink::Node& far);
    void paintTown();
    void letBirdsFly();
    void raiseFlags();
};

}  // namespace shanhe
