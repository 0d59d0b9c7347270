#pragma once

#include <functional>
#include <vector>

#include "rules/Records.h"
#include "ui/Ui.h"

namespace shanhe {

/// The rewards of a soul box, three in a row, and the light that runs over them when one is drawn.
class SoulBoard : public Fluent<SoulBoard> {
 public:
    explicit SoulBoard(Game& game);
    ~SoulBoard() override;

    void show(const RewardList& rewards, const std::vector<bool>& drawn);
    /// The light runs over all rewards, then again, ever slower, until it stays on one of them and stamps it as drawn.
    /// Then `done` runs.
    void sweepTo(std::size_t chosen, std::function<void()> done);

 private:
    void light(std::size_t place);

    struct Cell {
        Group* reward;
        /// Lies over what has been drawn.
        Group* cover;
    };
    Game& game_;
    std::vector<Cell> cells_;
};

}  // namespace shanhe
