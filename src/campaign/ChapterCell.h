#pragma once

#include <string>

#include "nodes/Fluent.h"

namespace shanhe {

struct CampaignLine;
struct Game;

/// A chapter as the map shows it.
struct Chapter {
    enum class State { open, current, closed };

    const CampaignLine* line = nullptr;
    /// 0 is the prologue.
    int dg = 0;
    State state = State::open;
    /// The player level that opens it, when that is all it waits for.
    int fromLevel = 0;
    /// Stars or stages won, and all there are.
    std::string progress{};
    bool glows = false;
    bool hasChest = false;
};

/// Fills a cell of the map's list with a city, its banner and what the player has won there.
void fillChapterCell(Game& game, ink::Group& cell, const Chapter& chapter, std::function<void()> entered);

inline constexpr ink::Size kChapterCell{200, 448};
/// What the drawer of the resource bar hides at the right, even when it is in.
inline constexpr float kDrawer = 44;
/// Where on its cell a city lies. The road of the painted map runs through all of them.
ink::Vec2 cityPlace(int dg);

}  // namespace shanhe
