#pragma once

#include <array>

#include "Filter.h"
#include "Note.h"

namespace sound {

struct Stereo {
    double left = 0;
    double right = 0;
};

/// A hall with wooden walls: eight delays that feed one another.
class Room {
 public:
    explicit Room(double seconds);

    Stereo echo(double in);

 private:
    struct Wall {
        Samples line;
        std::size_t now = 0;
        double keeps = 0;
        double dull = 0;
    };

    std::array<Wall, 8> walls_;
};

}  // namespace sound
