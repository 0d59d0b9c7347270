/*
 * Shows what a price asks for against what the player holds, and handles payment where universal
 * shards fill a gap. heldOf is the common source for the amounts shown and for the missing shards.
 * The functions for universal shards take the second entry of a price as its shards. compose sends
 * the request to the server and reports success.
 */
#include "cards/Costs.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "player/CostCheck.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr Color kEnough{25, 206, 58}, kShort{255, 70, 50};

constexpr float kCostWidth = 122;

Color colorFor(std::int64_t held, std::int64_t needed) {
    return held >= needed ? kEnough : kShort;
}

std::string share(const Game& game, std::int64_t held, std::int64_t needed) {
    return join(resetNumber(held, game.texts), "/", resetNumber(needed, game.texts));
}

/// The universal shards that would stand in for the missing ones, 0 when none are missing.
RewardItem universalFor(const Game& game, const RewardItem& shards) {
    // "hun" means card shards; any other kind is converted at the skills' rate.
    const bool isCard = shards.kind == "hun";
    const int rate = isCard ? game.rules.card.hechengduihuan(shards.id) : game.rules.skill.hechengduihuan(shards.id);
    // With 50 needed, 42 held and a rate of 2, 8 are missing and 16 universal shards are asked
    // for. The floor of 0 keeps a surplus from giving a negative price, and confirmShards relies
    // on that 0.
    const auto missing = std::max<std::int64_t>(shards.count - heldOf(game, shards), 0);
    return {.kind = isCard ? "kawanneng" : "jiwanneng", .count = missing * rate};
}

// The price must have at least two entries, with the shards second.
const RewardItem& shardsOf(const CostList& costs) {
    return costs.at(1);
}

}  // namespace

// Three kinds are kept by id in the force. Any other kind, universal shards included, is read from
// the user by its name, and the id plays no part.
std::int64_t heldOf(const Game& game, const RewardItem& price) {
    if (price.kind == "hun") return game.force.gethun(price.id);
    if (price.kind == "sm") return game.force.getsm(price.id);
    if (price.kind == "em") return game.force.getem(price.id);
    return game.user.get(price.kind).integer();
}

void addCost(Game& game, Node& parent, const RewardItem& price, Vec2 place) {
    const std::int64_t held = heldOf(game, price);
    parent.add<KingResItem>(game, price).resetStr("").scaled(0.72f).at(place);
    parent.add<Label>(share(game, held, price.count), 18)
        .tinted(colorFor(held, price.count))
        .shrunkTo(kCostWidth - 4)
        .at(place - Vec2{0, 48});
}

void addCosts(Game& game, Node& parent, const CostList& costs, Vec2 middle) {
    // Centres the row: three prices around 200 stand at 78, 200 and 322. An empty price draws
    // nothing.
    float x = middle.x - kCostWidth * static_cast<float>(costs.size() - 1) / 2;
    for (const RewardItem& price : costs) {
        addCost(game, parent, price, {x, middle.y});
        x += kCostWidth;
    }
}

void addUniversalLine(Screen& screen, Node& parent, const CostList& costs, Vec2 middle, float width) {
    const RewardItem price = universalFor(screen.game, shardsOf(costs));
    const std::int64_t held = heldOf(screen.game, price);
    parent.add<Label>(screen.text("xiaowanneng", {{"count", share(screen.game, held, price.count)}}), 18)
        .tinted(colorFor(held, price.count))
        .shrunkTo(width)
        .at(middle);
}

void confirmShards(Screen& asker, const CostList& costs, std::function<void()> pay) {
    const RewardItem price = universalFor(asker.game, shardsOf(costs));
    // Nothing is missing, so pay runs at once without a dialog.
    if (price.count == 0) return pay();
    constexpr float kRoom = 100;
    auto& dialog = createSureOrCancellayer(asker, asker.text("dangqiansuipianbuzu"), [pay](Answer answer) {
        if (answer == Answer::ok) pay();
    });
    // The box grows by 100 and its text moves up as much, which clears the space where the cost is
    // drawn.
    dialog.bg.setSize({dialog.bg.size().width, dialog.bg.size().height + kRoom});
    dialog.tt.setPosition(dialog.tt.position() + Vec2{0, kRoom});
    addCost(asker.game, dialog.bg, price, {dialog.bg.size().width / 2, 160});
}

void compose(Screen& asker, const char* request, int id) {
    // showErrorWindow carries the good news here; a failed reply adds no message of its own.
    asker.askOnce(request, Value::map({{"id", id}}), [&asker](const Reply& reply) {
        if (reply) showErrorWindow(asker, asker.text("hechengcg"));
    });
}

}  // namespace shanhe
