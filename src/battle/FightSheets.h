#pragma once

#include <string>
#include <vector>

#include "base/Value.h"

namespace ink {
class Sheets;
}

namespace shanhe {

class SkillRules;

/// The animations that a battle needs, read before it begins and held until it is left.
class FightSheets {
 public:
    /// The common ones, and those of the skills that take part.
    FightSheets(ink::Sheets& sheets, const SkillRules& skills, const ink::Value& skillids);
    ~FightSheets();

    bool isComplete() const { return next_ == names_.size(); }
    void loadNext();
    /// In per cent.
    float progress() const { return 100.0f * static_cast<float>(next_) / static_cast<float>(names_.size()); }

 private:
    ink::Sheets& sheets_;
    std::vector<std::string> names_;
    std::vector<std::string> held_;
    std::size_t next_ = 0;
};

}  // namespace shanhe
