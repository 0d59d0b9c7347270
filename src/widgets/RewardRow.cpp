/*
 * Lays reward icons side by side at a step that grows with their scale, starting from the row's
 * left edge or around its middle.
 */
#include "widgets/RewardRow.h"

#include <algorithm>

#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {

float rewardStep(float scale) {
    return (KingResItem::kWidth + 14) * scale;
}

void addRewardRow(Game& game, Node& parent, const RewardList& rewards, const RewardRowLook& look) {
    const float step = rewardStep(look.scale);
    Vec2 place = look.place + Vec2{step / 2, 0};
    // Icons are placed by their middles: three centred ones stand at -1, 0 and 1 step from
    // `place`.
    if (look.centred) place.x -= step * static_cast<float>(rewards.size()) / 2;
    // One name is enough to lift the whole row, which keeps the icons level.
    if (std::ranges::any_of(rewards, KingResItem::hasName)) place.y += look.rise;
    for (const RewardItem& reward : rewards) {
        auto& icon = parent.add<KingResItem>(game, reward).withName().scaled(look.scale).at(place);
        if (!look.tag.empty()) icon.tagged(look.tag);
        place.x += step;
    }
}

}  // namespace shanhe
