/*
 * Fills a small titled box with one centred row of rewards at nine tenths of their size, and lets
 * any tap dismiss it.
 */
#include "widgets/RewardPreview.h"

#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr ink::Size kBox{480, 250};

}  // namespace

RewardPreview::RewardPreview(Game& game, const RewardList& rewards) : InfoBox(game, kBox) {
    named("chestPreview");
    closeOnAnyTap();
    addTitle(text("jiangliyulan"));
    addRewardRow(game, box, rewards, {.place = {kBox.width / 2, 104}, .centred = true, .scale = 0.9f});
}

}  // namespace shanhe
