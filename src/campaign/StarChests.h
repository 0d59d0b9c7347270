#pragma once

#include <array>

#include "nodes/Particles.h"
#include "ui/Ui.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// A chapter's two chests. They open at half and at all of its stars.
class StarChests : public Fluent<StarChests> {
 public:
    StarChests(ShowSmallMissionLayer& chapter, std::array<Vec2, 2> places);

 private:
    enum class State { closed, full, empty };

    State state(int box) const;
    void show(int box);
    void preview(int box);
    void claim(int box);

    ShowSmallMissionLayer& chapter_;
    Game& game_;
    std::array<Button*, 2> boxbtns_{};
};

}  // namespace shanhe
