#pragma once

#include <span>

#include "Hero.h"

namespace art::inked {

/// A hero who is drawn by his own function, in the picture's space (300 × 420).
struct Role {
    const char* hero;
    /// The middle of the face and how far the small round and square heads reach around it.
    Point face;
    double reach;
    void (*draw)(cairo_t*, const Hero&);
    void (*scene)(cairo_t*, const Hero&) = nullptr;  ///< where his deed happened, behind him
};

/// Each file of the cast offers its own.
std::span<const Role> legends();
std::span<const Role> warriors();
std::span<const Role> counsel();
std::span<const Role> ladies();
std::span<const Role> weiCast();
std::span<const Role> shuCast();
std::span<const Role> wuCast();
std::span<const Role> qunCast();
std::span<const Role> storyCast();
std::span<const Role> roadCast();
std::span<const Role> villageCast();

/// Throws when nobody draws a hero of this name.
const Role& roleOf(const Hero& hero);

}  // namespace art::inked
