/*
 * Draws the levy page from the server's state and plays out what a levy brings. The answers to
 * both "zhengshou#enter" and "zhengshou#req" go through show, which rebuilds the two sides from
 * nothing, so no count or price is kept between draws. A tap leads to levy, which redraws first
 * and then presents the reward. A critical reward waits in won_ while its animation runs, and
 * onExit hands it over, whether the timer calls it or the page is left early.
 */
#include "activities/GetCoinLayer.h"

#include <utility>

#include "core/Game.h"
#include "core/Numbers.h"
#include "player/User.h"
#include "rules/Campaign.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Frames.h"
#include "ui/NewDay.h"
#include "widgets/KingResItem.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

// Walks down from the last chapter, so the first hit is the highest one that passes istongguan.
// With 5 chapters, of which 1 to 3 pass, it tests 5 and 4 and yields 3. Chapter 1 is not tested:
// it is the fallback, so the result can serve as an index that starts at 1.
int farthestChapter(const Game& game) {
    for (int chapter = game.campaign.fuben.get_dg_count(); chapter > 1; --chapter) {
        if (game.campaign.fuben.istongguan(chapter)) return chapter;
    }
    return 1;
}

// The whole table is walked without an early end, so the last row with the player's vip would win.
// If no row fits, the limit stays 1.
int forcedLimit(const Game& game) {
    int limit = 1;
    game.rules.table("viptequanconf")["confs"].each([&](const Value::Key&, const Value& row) {
        if (row["vip"].toInt() == game.user.vip) limit = row["zhengshou"]["c1"].toInt();
    });
    return limit;
}

}  // namespace

GetCoinLayer::GetCoinLayer(Game& game, const LayerArgs& args)
    : Page(game, {.background = "levy_hall.png", .help = "gl_zhens"}, args),
      levies_(add<Group>().at(center())),
      hours_(add<Label>("", 20)) {
    named("levy");
    auto& hint = add<NineSlice>("store_strip.png", Size{380, 34}).at(center() + Vec2{0, 212});
    hint.add<Label>(text("tongguanfubenzhangjie"), 19).tinted(kFontColor).shrunkTo(340).at(hint.box().center());
    // Clear of the sun's glitter on the water.
    add<NineSlice>("store_strip.png", Size{450, 64}).at(center().x, 51).above(-1);
    add<Label>(text("qiangzhizhengsyji"), 18).tinted(kFontColor).outlined(1, kBlack).at(center().x, 66);
    hours_.tinted(kFontColor).outlined(1, kBlack).at(center().x, 36);
    ask();
    // A new day changes what the server allows, so the state is asked for again while the page
    // stays open.
    onNewDay(game, *this, [this] { ask(); });
}

void GetCoinLayer::ask() {
    askOnce("zhengshou#enter", {}, [this](const Reply& reply) {
        if (reply) show(reply.data());
    });
}

// Reached from the timer in celebrate as well as on leaving the page. The empty won_ tells the
// later of the two calls that the reward has been shown.
void GetCoinLayer::onExit() {
    if (won_.empty()) return;
    showModalLayer(game, false);
    // The exchange empties won_ in the same step that hands the reward over, so a second call
    // stops at the check above.
    getRewardBigEffect(game, std::exchange(won_, {}));
}

void GetCoinLayer::show(const Value& data) {
    // Checked before anything is removed, so an answer without this table leaves the page as it
    // was.
    if (!data["reqs"].isTable()) return;
    levies_.removeChildren();
    std::string hours;
    data["zhengshou_duan"].each([&](const Value::Key&, const Value& part) {
        // The separator is left out before the first hour. Starts at 12 and 18 o'clock give
        // "12:00、18:00"; the minutes are fixed text and do not come from the time stamp.
        hours += join(hours.empty() ? "" : "、", localDate(part["s"].integer()).tm_hour, ":00");
    });
    hours_.setText(text("meiriliuzs", {{"gettime", hours}}));
    const int chapter = farthestChapter(game);
    data["reqs"].each([&](const Value::Key& place, const Value& entry) {
        genZsNode(entry, static_cast<int>(place.number()), chapter);
    });
}

void GetCoinLayer::genZsNode(const Value& entry, int index, int chapter) {
    constexpr float kBeside = 216;
    auto& side = levies_.add<Group>().at(index == 1 ? -kBeside : kBeside, 0).named(join("levy", index));
    side.add<Sprite>(index == 1 ? "zs_di1.png" : "zs_di2.png").at(0, 34);
    // The reward shown comes from the rules, by chapter and side, while the server's entry
    // supplies whether the levy is free and how many were used.
    const RewardItem reward =
        RewardItem::from(game.rules.table("constant")["ZHENGSHOU_BONUS"][chapter]["bonus"][index]);
    side.add<KingResItem>(game, reward).scaled(0.86f).at(0, -82);
    const bool free = static_cast<bool>(entry["free"]);
    auto& button = side.add<Button>(game, free ? Plate::main : Plate::other,
                                    text(free ? "mianfeizhengshou" : "qiangzhizhengshou"));
    button.at(0, -168).named(free ? "freeLevy" : "forcedLevy").onTap([this, index] { levy(index); });
    // From here on only a forced levy is meant: the free one has neither a counter nor a price.
    if (free) return;
    // With a limit of 3 and 1 used, the label reads "2/3" and the price is looked up at entry 2,
    // that of the next levy.
    const int used = entry["count"].toInt(), limit = forcedLimit(game);
    auto& left =
        button.add<NineSlice>("fb_zhanlidi.png", Size{66, 28}).at(button.size().width - 30, button.size().height);
    left.add<Label>(join(limit - used, '/', limit), 17).tinted(kFontColor).at(left.box().center());
    const Value& price = game.rules.table("constant")["ZHENGSHOU_PRICE"][used + 1];
    button.setEnabled(!price.isNil());
    // Without a price for the next levy the button is already disabled, and the counter stays as
    // the last thing drawn.
    if (price.isNil()) return;
    side.add<Sprite>("icon_yuanbao.png").scaled(0.6f).at(-20, -212);
    side.add<Label>(price.text(), 20).tinted({255, 222, 140}).outlined(1, kBlack).anchored(0, 0.5f).at(0, -212);
}

void GetCoinLayer::levy(int index) {
    askOnce("zhengshou#req", Value::map({{"index", index}}), [this](const Reply& reply) {
        if (!reply) return;
        show(reply.data());
        const RewardList bonus = rewardsFrom(reply.data()["bonus"]);
        // A factor of 1 or less goes straight to the plain reward effect; anything above it gets
        // the critical animation first.
        if (reply.data()["baoji"].number() > 1) return celebrate(bonus);
        getRewardBigEffect(game, bonus);
    });
}

// Stores the reward before the wait begins, so that leaving the page within the half second still
// shows it.
void GetCoinLayer::celebrate(const RewardList& bonus) {
    won_ = bonus;
    showModalLayer(game, true);
    auto& title = add<Sprite>(wordPicture("zs_baoji_1")).at(center()).above(zorder::kPopup).scaled(4);
    title.run(scaleTo(0.2s, 1.4f).ease(backOut));
    // The sheet has to be loaded before playOnce uses its frames; the callback drops it again
    // together with the title.
    engine().sheets.load("baoji.plist");
    playOnce(*this, Frames{"baoji", 6, Seconds(1.0 / 15)}, center(), [this, &title] {
        title.remove();
        engine().sheets.remove("baoji.plist");
    }).above(zorder::kPopup - 1);
    after(0.5s, [this] { onExit(); });
}

}  // namespace shanhe
