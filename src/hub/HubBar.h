#pragma once

#include <array>
#include <functional>

#include "ui/Button.h"
#include "ui/Layer.h"

namespace shanhe {

/// The bar along the hub's lower edge: the collections, the army group, the ranks, and the store at its end.
class HubBar : public Layer {
 public:
    enum Cell { kTeams, kCards, kSkills, kLordSkills, kEquipment, kTokens, kArmyGroup, kRanks };
    static constexpr int kCells = 8;

    HubBar(Game& game, std::function<void(Cell)> tapped, std::function<void()> storeTapped);

    /// For their badges.
    ink::Node& cell(Cell cell) const { return *cells_[cell]; }
    ink::Node& store() const { return *store_; }

 private:
    void addCell(ink::Node& row, Cell cell, float x, float width);

    const std::function<void(Cell)> tapped_;
    std::array<ink::Node*, kCells> cells_{};
    ink::Node* store_ = nullptr;
};

}  // namespace shanhe
