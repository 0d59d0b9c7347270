/*
 * Shows held against needed shards as a fill with a marker at its tip.
 */
#include "widgets/ShardBar.h"

#include "ui/Ui.h"

namespace shanhe {

ShardBar::ShardBar(Engine& engine, int held, int needed)
    : Fluent(engine),
      fill_((add<Sprite>("card_jdtx_2.png"), add<ProgressBar>("card_jdtx_1.png"))),
      marker_(add<Sprite>("card_jdtx_3.png")) {
    show(held, needed);
}

void ShardBar::show(int held, int needed) {
    const float part = std::clamp(static_cast<float>(held) / static_cast<float>(std::max(needed, 1)), 0.0f, 1.0f);
    fill_.setPercent(100 * part);
    // With 3 of 4 the part is 0.75, so the marker stands a quarter of the fill's width right of
    // the middle.
    marker_.hidden(held <= 0).at(fill_.size().width * (part - 0.5f), 0);
}

}  // namespace shanhe
