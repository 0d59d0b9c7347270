#pragma once

#include <functional>
#include <vector>

#include "rules/Records.h"
#include "ui/Popup.h"

namespace shanhe {

/// Picks the skill for a group's flag.
class UpdateIconLayer : public Popup {
 public:
    /// Runs once, with the picked skill: the current one as long as no other was.
    UpdateIconLayer(Game& game, int current, std::function<void(int skill)> callback);

 private:
    void leave() override;
    void addSkill(ink::Node& row, int skill, ink::Vec2 place);

    const std::function<void(int)> callback_;
    std::vector<int> skills_;
    int picked_;
    ink::Ref<ink::Node> ring_;
};

}  // namespace shanhe
