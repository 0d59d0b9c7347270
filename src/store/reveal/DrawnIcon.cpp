/*
 * Shows the small icon of a result, which ResultLayer moves to its place and then settles. The
 * node itself carries place and scale, while everything that sways hangs in floating_, so the
 * hovering doesn't disturb where the layer put it.
 */
#include "store/reveal/DrawnIcon.h"

#include <algorithm>

#include "core/Game.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "store/reveal/Glory.h"
#include "ui/Life.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"
#include "widgets/ShardBar.h"

namespace shanhe {
namespace {

/// Shards that the next step takes: to get the card or skill, or to better the one that the player has. 0 when there is
/// none.
int neededFor(const Game& game, const RewardItem& shards) {
    const Rules& rules = game.rules;
    CostList costs;
    if (shards.kind == "hun" && rules.card.data().contains(shards.id)) {
        // Without the card, the costs are those of making it; with it, those of its next star.
        // Skills go the same way, by level.
        const CardRecord* card = game.force.get_my_card_by_id(shards.id);
        costs = card ? rules.card.calstar(shards.id, card->star) : rules.card.calhecheng(shards.id);
    } else if (shards.kind == "sm" && rules.skill.data().contains(shards.id)) {
        const SkillRecord* skill = game.force.get_my_skill_by_id(shards.id);
        costs = skill ? rules.skill.calshengji(shards.id, skill->lvl) : rules.skill.calhecheng(shards.id);
    }
    // Costs of other kinds don't count here. An unknown id has left the list empty, which gives 0.
    const auto cost = std::ranges::find(costs, shards.kind, &RewardItem::kind);
    return cost == costs.end() ? 0 : static_cast<int>(cost->count);
}

}  // namespace

DrawnIcon::DrawnIcon(Game& game, const DrawResult& result)
    : Fluent(game.engine), game_(game), result_(result), floating_(add<Group>()) {
    floating_.add<KingResItem>(game, result.reward).withName();
    named("drawn");
}

void DrawnIcon::settle() {
    constexpr Seconds kIn = 0.3s;
    // What touches the icon doesn't close the reveal.
    add<Group>().sized(110, 110).touched({}).above(-1);

    const Frames& sparkle = Glory::of(result_).sparkle(result_);
    // A sparkle without frames is a still picture, as for the lowest rarity.
    auto& light =
        sparkle.count ? playForever(floating_, sparkle, {}) : floating_.add<Sprite>(join("#", sparkle.name, ".png"));
    light.glowing().faded(0).run(fadeIn(kIn));
    if (result_.isShards()) addShardBar();

    // A period left to chance keeps neighbouring icons from swaying in step.
    hover(floating_, 3, Seconds(1.4 + 0.1 * game_.engine.random.between(1, 4)));
}

void DrawnIcon::addShardBar() {
    const RewardItem& shards = result_.reward;
    const int held = shards.kind == "hun" ? game_.force.gethun(shards.id) : game_.force.getsm(shards.id);
    const int needed = neededFor(game_, shards);
    // 30 held of 50 needed gives (30, 50). When no further step needs shards, the bar gets (1, 0),
    // whatever is held.
    auto& bar = floating_.add<ShardBar>(needed > 0 ? held : 1, needed).named("shards").at(0, -88).scaled(0.7f);
    bar.faded(0).run(fadeIn(0.3s));
}

}  // namespace shanhe
