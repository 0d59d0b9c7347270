#pragma once

#include <array>

#include "nodes/Clip.h"
#include "ui/Ui.h"

namespace shanhe {

/// A lit stage with three of the cards or skills that a draw can bring; the last one stands in front.
class Showcase : public Fluent<Showcase> {
 public:
    struct Cast {
        const char* stage;
        bool skills;
        std::array<int, 3> ids;
    };

    Showcase(Game& game, const Cast& cast);
};

}  // namespace shanhe
