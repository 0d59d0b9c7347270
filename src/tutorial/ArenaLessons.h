#pragma once

#include "tutorial/LessonBook.h"

/// What the arena's lessons show while the adviser speaks.
namespace shanhe::lesson {

/// A cup turns through all tiers, up to the legend's.
LessonStep climbTiers();
/// The legend's cup flies to its place in the ranked page.
LessonStep landCup();
/// Two lords step out against each other.
LessonStep meetRival();
/// What the stage of the championship is about that the player has opened.
LessonStep explainStage();

}  // namespace shanhe::lesson
