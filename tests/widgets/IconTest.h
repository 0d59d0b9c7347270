#pragma once

#include "support/ScreenTest.h"
#include "widgets/IconPress.h"

namespace shanhe {

/// An icon in the screen's middle, and what it tells its owner of a finger.
class IconTest : public ScreenTest {
 protected:
    OnIcon heard() {
        return [this](IconEvent event) { events += event == IconEvent::show ? "show " : "drag "; };
    }
    /// What the icon says of a finger that goes so far.
    std::string dragged(float x, float y) {
        events.clear();
        script.drag(480, 320, 480 + x, 320 + y, 0s);
        script.step(1s);
        return events;
    }

    std::string events;
};

}  // namespace shanhe
