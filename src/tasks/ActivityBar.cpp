/*
 * Draws the day's activity as a bar with two chests along it, and claims or previews a chest when
 * it is tapped. What it shows comes from the owner's value behind the `today_` reference, so the
 * owner first changes that value and then calls refresh(). A tap on a waiting chest shows it as
 * opened at once, asks the server and hands the reply to `opened_`; a tap on another chest opens
 * the preview.
 */
#include "tasks/ActivityBar.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "widgets/RewardPreview.h"

namespace shanhe {
namespace {

bool waits(const Value& chest) {
    return chest["canreq"] && !chest["isreq"];
}

}  // namespace

ActivityBar::ActivityBar(Layer& popup, const Value& today, std::function<void(const Value&)> opened)
    : Fluent(popup.game.engine),
      popup_(popup),
      game_(popup.game),
      today_(today),
      opened_(std::move(opened)),
      score_(add<Label>("", 20)),
      bar_(add<ProgressBar>("task_activity.png")) {
    constexpr float kLength = 440, kLeft = -150;
    add<Label>(game_.texts.getLanguage("huoyuedu") + "：", 21)
        .tinted(kFontColor)
        .shrunkTo(100)
        .anchored(1, 0.5f)
        .at(-232, 0);
    score_.tinted({150, 214, 140}).shrunkTo(72).at(-195, 0).named("activity");
    add<NineSlice>("progress_track.png", Size{kLength + 8, 26}).at(kLeft + kLength / 2, 0).above(-1);
    bar_.at(kLeft + kLength / 2, 0);
    for (const int chest : {1, 2}) {
        // The percentage runs from the bar's left end: at 50 a chest stands at -150 + 440 * 0.5 =
        // 70.
        const float percent = game_.rules.table("dialytaskconf")["box"][chest]["percent"].toInt() / 100.0f;
        auto& button =
            add<Button>(game_, ButtonLook{"res_baoxiangguan.png"}).scaled(0.8f).at(kLeft + kLength * percent, 2);
        button.named(join("chest", chest)).onTap([this, chest] { tap(chest); });
        chests_[static_cast<std::size_t>(chest - 1)] = &button;
    }
    refresh();
}

void ActivityBar::refresh() {
    const int score = today_["score"].toInt(), total = today_["totalscore"].toInt();
    score_.setText(join(score, "/", total));
    // A total of 0 gives an empty bar, not a division by zero.
    bar_.setPercent(total ? 100.0f * static_cast<float>(score) / static_cast<float>(total) : 0);
    for (const int chest : {1, 2}) show(chest, today_["box"][chest]);
}

void ActivityBar::show(int chest, const Value& state) {
    Button& button = *chests_[static_cast<std::size_t>(chest - 1)];
    button.setLook({state["isreq"] ? "res_baoxiangkong.png"
                    : waits(state) ? "res_baoxiangman.png"
                                   : "res_baoxiangguan.png"});
    // show() runs again on each refresh; without this the particles would pile up.
    button.removeChildren();
    if (waits(state)) button.add<Particles>("campaign_chest.plist").at(button.box().center());
}

void ActivityBar::tap(int chest) {
    if (!waits(today_["box"][chest])) return preview(chest);
    if (game_.server.isAsking(*this)) return;
    // This passing state only changes the picture. `today_` stays as it was, so a failed request
    // can draw the chest from it again.
    show(chest, Value::map({{"isreq", true}}));
    game_.server.ask(*this, "dialytask#boxreq", Value::map({{"index", chest}}), [this, chest](const Reply& reply) {
        if (reply) return opened_(reply.data());
        show(chest, today_["box"][chest]);
    });
}

void ActivityBar::preview(int chest) {
    popup_.add<RewardPreview>(game_, rewardsFrom(game_.rules.table("dialytaskconf")["box"][chest]["bonus"]));
}

}  // namespace shanhe
