/*
 * Draws a ranked tier as a cup with its number and, where the tier has an end, a bar of the cups
 * won towards it. TierSpan works out the bar's numbers, and show rebuilds the whole emblem from
 * them.
 */
#include "arena/TierEmblem.h"

#include "core/Game.h"
#include "nodes/ProgressBar.h"
#include "rules/Rules.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kLegend = 1;

/// Five tiers share a cup; the legend has its own.
std::string cupOf(int tier) {
    // Tiers 2 to 6 give picture 2, 7 to 11 give 3, 12 to 16 give 4, and all beyond stop at 5.
    return join("jiangbei_", tier <= kLegend ? 1 : std::min((tier - 2) / 5 + 2, 5), ".png");
}

}  // namespace

TierSpan TierSpan::of(int tier, int lowest, int cup, const Value& ends) {
    // The lowest tier is step 1 and starts from 0 cups. With 20 as the lowest, tier 19 is step 2;
    // if ends 1 and 2 are 100 and 250, then 180 cups make 80 of 150.
    const int step = lowest + 1 - tier;
    if (tier <= kLegend || step < 1 || !ends.has(step)) return {};
    const int start = step > 1 ? ends[step - 1].toInt() : 0, end = ends[step].toInt();
    return end > start ? TierSpan{std::clamp(cup - start, 0, end - start), end - start} : TierSpan{};
}

void TierEmblem::show(int tier, int cup, const Value& ends) {
    constexpr float kBar = 154;
    removeChildren();
    add<NineSlice>("stone_panel.png", kSize).above(-2);
    add<Sprite>("stone_heading.png").scaled(0.6f, 1).at(0, 124).above(-2);
    add<Label>(text("wodeduanwei"), 22).tinted(kFontColor).at(0, 124);
    add<Sprite>(cupOf(tier)).scaled(1.12f).at(kCup).above(-1);
    // The number shown is one less than the tier, as the legend takes tier 1: tier 2 reads 1. The
    // label is made anew each time, so mark_ must be set again after removeChildren.
    mark_ = &add<Label>(tier <= kLegend ? text("chuanshuo") : std::to_string(tier - 1), 30);
    mark_->tinted(kFontColor).outlined(1, kBlack).shrunkTo(74).at(kCup - Vec2{0, 54});

    const TierSpan span = TierSpan::of(tier, game.rules.constant.integer("PVP_CUP_MAX_DUAN"), cup, ends);
    // An empty span also has to leave here because the bar below divides by whole.
    if (span.whole == 0) {
        add<Label>(join(text("dangqianjiangbei"), "：", cup), 19).tinted(kFontColor).at(0, -106);
        return;
    }
    add<Sprite>("card_jdtx_2.png").scaled(1.25f).at(0, -92).above(-1);
    auto& bar = add<ProgressBar>("card_jdtx_1.png");
    bar.setPercent(100.0f * static_cast<float>(span.done) / static_cast<float>(span.whole));
    bar.scaled(1.25f).sized(kBar, bar.size().height).at(0, -92);
    add<Label>(join(span.done, "/", span.whole), 18).tinted(kFontColor).at(0, -118);
}

void TierEmblem::strikeMark() {
    // Needs an earlier call of show, which sets mark_.
    mark_->scaled(2.4f).run(scaleTo(0.3s, 1).ease(backOut));
}

}  // namespace shanhe
