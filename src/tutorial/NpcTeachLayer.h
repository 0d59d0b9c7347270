#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/Clock.h"
#include "ui/Layer.h"

namespace shanhe {

class ClipRectLayer;

/// Points at the one control that the player has to use now, and blocks everything around it. A pointer at a node
/// follows it and goes when the player has tapped it, or when it can't be used any more; any other stays until the
/// scene takes it away.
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
        ink::Ref<ink::Node> target{};
        /// The player has tapped the target, which hears of it next.
        std::function<void()> used{};

        /// A hole around the fingertip.
        static Look at(ink::Vec2 place, ink::Size hole) {
            return {.hole = {place.x - hole.width / 2, place.y - hole.height / 2, hole.width, hole.height},
                    .handPos = place};
        }
        static Look at(ink::Node& target);
    };

    NpcTeachLayer(Game& game, Look look);

 protected:
    void onExit() override;

 private:
    void layOut();
    void follow();
    void watchTaps();
    /// A list would carry the target away under the player's finger.
    void holdLists();

    Look look_;
    ink::Ref<ink::Node> blocker_;
    ClipRectLayer* mask_ = nullptr;
    ink::Node* hand_ = nullptr;
    std::vector<ink::Ref<ink::Node>> held_;
};

}  // namespace shanhe
