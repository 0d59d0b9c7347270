#pragma once

#include "base/Geometry.h"

namespace ink {

class Engine;

// What a keyboard and a mouse's wheel do beyond a finger.

/// The keys go to the next field that can be tapped, and after the last field to the buttons, which the enter key taps;
/// with -1 to the one before.
void turnInput(Engine& engine, int step = 1);
/// Taps where nothing stands but what is as large as the screen, which closes what closes by that.
void tapBeside(Engine& engine);
/// Moves the list under that place of the screen, as far as the wheel was turned: that many notches up.
void turnWheel(Engine& engine, Vec2 place, float notches);

}  // namespace ink
