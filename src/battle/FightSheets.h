#pragma once

#include "base/Value.h"
#include "ui/HeldSheets.h"

namespace shanhe {

class SkillRules;

/// The animations that a battle needs, read before it begins and held until it is left.
class FightSheets : public HeldSheets {
 public:
    /// The common ones, and those of the skills that take part.
    FightSheets(ink::Sheets& sheets, const SkillRules& skills, const ink::Value& skillids);
};

}  // namespace shanhe
