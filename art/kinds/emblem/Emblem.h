#pragma once

#include <span>

#include "../../Kind.h"
#include "../Ink.h"

namespace art {

/// "medallion": the picture of a skill or a piece of equipment, signs in the portraits' manner on a round ground.
std::span<const Kind> emblemKinds();

namespace emblem {

using namespace inked;

/// A sign fills a square from -50 to 50. `color` is its main one.
struct Sign {
    const char* name;
    Color color;
    void (*draw)(cairo_t*, Color color);
};

std::span<const Sign> armsSigns();
std::span<const Sign> natureSigns();
std::span<const Sign> thingSigns();
std::span<const Sign> wealthSigns();
std::span<const Sign> featureSigns();
/// Throws std::runtime_error for an unknown name.
const Sign& signNamed(const std::string& name);

inline constexpr Color kSteel{0.79, 0.83, 0.87};
inline constexpr Color kWood{0.48, 0.25, 0.15};

/// Metal in the light from behind.
inline Cel shine(double line = 3) {
    return {5, {1, 1, 1, 0.9}, line};
}

/// An outline from its right half, top to bottom.
Line symmetrical(const Line& half);

/// The same drawing again, in another place, size and turn (degrees).
void placed(cairo_t* cr, double x, double y, double size, double turn, const std::function<void()>& draw);

}  // namespace emblem

}  // namespace art
