#pragma once

#include <optional>
#include <string>

#include "base/Clock.h"
#include "ui/Layer.h"

namespace shanhe {

/// Points at the one control that the player has to use now, and blocks everything around it. It stays until the scene
/// takes it away, as a rule with removeTutorial when the control was used.
class NpcTeachLayer : public Layer {
 public:
    enum class Adviser { none, left, right };

    struct Look {
        ink::Rect hole{};
        /// Where the fingertip rests; without it there is no hand.
        std::optional<ink::Vec2> handPos{};
        /// The hand comes from the other side.
        bool turned = false;
        Adviser adviser = Adviser::none;
        std::string chat = "......";
        int roleID = 38;
        /// Shown only after this time; until then nothing can be touched.
        std::optional<ink::Seconds> delaytime{};

        /// A hole around the fingertip.
        static Look at(ink::Vec2 place, ink::Size hole) {
            return {.hole = {place.x - hole.width / 2, place.y - hole.height / 2, hole.width, hole.height},
                    .handPos = place};
        }
    };

    NpcTeachLayer(Game& game, Look look);

 protected:
    void onExit() override;

 private:
    void layOut();
    void addHand(ink::Vec2 place);

    const Look look_;
    ink::Ref<ink::Node> blocker_;
};

}  // namespace shanhe
