/*
 * Shows the player's head, power, rank, remaining tries, next price and the countdown to the
 * bonus. The constructor lays everything out and fills in what is known locally; show() sets the
 * rest from the ladder's state and can be called again whenever that changes.
 */
#include "ladder/Standing.h"

#include "core/Game.h"
#include "ladder/LadderRow.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Countdown.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"

namespace shanhe {
namespace {

constexpr float kText = -86, kValue = 82;
// The power stands on the rank's line, 120 further right: -86 + 120 = 34.
constexpr Vec2 kRank{kText, 38}, kPower{kText + 120, 38}, kTries{kText, 4}, kNext{kText, -32};

}  // namespace

Standing::Standing(Game& game, std::function<void()> headTapped, std::function<void()> buy)
    : Panel(game),
      rank_(addValue("ladder_rank", kRank)),
      tries_(addValue("ladder_tries", kTries)),
      price_(add<Label>("", 18)),
      next_(add<Countdown>(game, 20.0f)) {
    add<NineSlice>("stone_row.png", kSize).above(-1);
    auto& place = add<Group>().scaled(0.74f).at(-132, 2);
    // Clears the place before adding the head, because it runs again through onNewLord().
    const auto showHead = [&game, &place, headTapped = std::move(headTapped)] {
        place.removeChildren();
        addLadderHead(game, place, Value::map({{"avatar", game.user.avatar}}), headTapped);
    };
    showHead();
    onNewLord(game, place, showHead);
    // Read once, here; show() doesn't touch it.
    const int power = game.force.get_team_zhanli(game.user.lvl, game.force.getAttackTeamNO());
    addValue("zhanli", kPower).setText(std::to_string(power));
    add<Button>(game, ButtonLook{"btn_plus.png"})
        .scaled(0.85f)
        .at(kTries + Vec2{160, 0})
        .named("buy")
        .onTap(std::move(buy));
    add<Sprite>("icon_yuanbao.png").scaled(0.7f).at(kTries + Vec2{194, 0});
    price_.tinted(kFontColor).anchored(0, 0.5f).at(kTries + Vec2{210, 0});
    add<Label>(text("ladder_next"), 18).tinted(kFontColor).anchored(0, 0.5f).at(kNext);
    next_.tinted({255, 214, 120}).anchored(0, 0.5f).at(kNext + Vec2{104, 0});
    // There is no end time to count to until show() sets one.
    next_.hidden();
}

// The value begins 8 after its caption: one 60 wide at x = -86 puts it at -86 + 60 + 8 = -18.
Label& Standing::addValue(const char* caption, Vec2 place) {
    auto& name = add<Label>(text(caption), 18).tinted(kFontColor).anchored(0, 0.5f).at(place);
    return add<Label>("", 20)
        .tinted({255, 214, 120})
        .shrunkTo(kValue)
        .anchored(0, 0.5f)
        .at(place + Vec2{name.size().width + 8, 0});
}

// Each try bought raises the price by one step. With TT_BUY_PRICE at 10, the first costs 10 and,
// after two, the third costs 30.
int Standing::price(const Game& game, const Value& ladder) {
    return (ladder["buycount"].toInt() + 1) * game.rules.constant.integer("TT_BUY_PRICE");
}

void Standing::show(const Value& ladder) {
    rank_.setText(ladder["myrank"].text());
    tries_.setText(join(ladder["remaincount"].toInt(), "/", game.rules.constant.integer("TT_INIT_COUNT")));
    price_.setText(std::to_string(price(game, ladder)));
    next_.until(ladder["bonustime"].integer()).hidden(false);
}

}  // namespace shanhe
