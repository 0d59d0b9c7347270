#pragma once

#include <optional>
#include <string>

#include "ui/Ui.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// The stages of an elite or strategy chapter, one below the other.
class StageTable : public Fluent<StageTable> {
 public:
    static constexpr float kRow = 96;

    /// `tries` are the battles that the elite line still allows today.
    StageTable(ShowSmallMissionLayer& chapter, Size board, float firstRow, std::optional<int> tries = {});

 private:
    void addRow(int xg, float y);
    std::string whyClosed(int xg) const;
    void addStrategyReward(int xg, float y);
    void addEliteRewards(int xg, float y);

    ShowSmallMissionLayer& chapter_;
    const std::optional<int> tries_;
    NineSlice& board_;
};

}  // namespace shanhe
