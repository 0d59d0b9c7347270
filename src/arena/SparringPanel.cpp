/*
 * Runs the page for practice matches: the lord on the left, an unknown rival on the right, the
 * fight button and its price between them, and a bar of chests for the day's wins. The chest bar
 * is filled from the opening info, and again after a claim or the daily renewal. Fighting checks
 * stamina before it opens the wait for a rival. Going back first asks the server to leave, and
 * rewards of a match just played are shown once the page stands.
 */
#include "arena/SparringPanel.h"

#include "arena/FightButton.h"
#include "arena/MatchWait.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "tutorial/Dialogue.h"
#include "ui/Ui.h"
#include "ways/LevelUp.h"
#include "widgets/Avatar.h"
#include "widgets/ChestBar.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

constexpr char kMode[] = "pvptrainingroom";

}  // namespace

SparringPanel::SparringPanel(Game& game, const Value& info, const Value& result, std::function<void()> back)
    : ToolPage(game, "gl_kpqc", reported("切磋赛"), [this, back = std::move(back)] { leave(back); }) {
    named("sparring");
    addTools({chat()});
    auto& title = add<Sprite>("stone_heading.png").at(center() + Vec2{0, 206});
    title.add<Label>(text("qiecuosaisibei"), 24).tinted(kFontColor).at(title.box().center());
    addRivals();
    chests_ = &add<ChestBar>(*this,
                             ChestBar::Look{.rows = game.rules.table("pvptrainconf")["leijibonus"],
                                            .unit = "chest_sheng",
                                            .claim = "pvptrainingroom#req1"},
                             [this](const Value& data) { take(data); });
    chests_->at(center().x, ChestBar::kSize.height / 2 + 12);
    // Comes after chests_ is set, because take writes straight to the bar.
    take(info);
    renewDaily(*this, kMode, [this](const Value& today) { take(today); });
    showResult(result);
}

void SparringPanel::leave(const std::function<void()>& back) {
    // The flag is set by the first call and isn't taken back, so further touches while the server
    // is being asked neither ask again nor call back twice.
    if (std::exchange(leaving_, true)) return;
    // The reply isn't looked at: back runs after a failure too, or a lost connection would keep
    // the player on the page.
    game.server.ask(*this, "pvptrainingroom#leave", {}, [back](const Reply&) { back(); });
}

void SparringPanel::take(const Value& info) {
    const int wins = info["todaywin"].toInt();
    chests_->show(wins, info["reqs"], text("jinrishengchang", {{"totalwin", wins}}));
}

void SparringPanel::addRivals() {
    constexpr float kSide = 270;
    const Vec2 middle = center() + Vec2{0, 26};
    constexpr Size kWindow{216, 302};
    addLord(middle + Vec2{-kSide, 12}, kWindow);
    // Nobody knows yet who it will be.
    auto& unknown = add<NineSlice>("stone_panel.png", Size{kWindow.width + 16, kWindow.height + 16});
    unknown.at(middle + Vec2{kSide, 12}).add<Sprite>("card_unknown.png").scaled(0.8f).at(unknown.box().center());
    // The sign of side tells the two plates apart: -270 is the lord's own, 270 the rival's.
    for (const auto& [side, name] : {std::pair{-kSide, lordName(game)}, {kSide, text("duishouweizhi")}}) {
        auto& plate = add<NineSlice>("stone_row.png", Size{272, 54}).at(middle + Vec2{side, -184});
        auto& words = plate.add<Label>(name, 22).tinted(kFontColor).shrunkTo(240).at(plate.box().center());
        // Only the lord's own plate follows a change of name; the rival's words are fixed.
        if (side < 0) onNewLord(game, words, [this, &words] { words.setText(lordName(game)); });
    }
    fight_ = &addFightButton(game, *this, middle, [this] { fight(); });
    auto& cost = add<NineSlice>("stone_field.png", Size{190, 36}).at(middle - Vec2{0, 142});
    const float y = cost.box().center().y;
    cost.add<Label>(text("meichangxiaohao"), 18).tinted(kFontColor).at(58, y);
    cost.add<Sprite>("icon_tili.png").scaled(0.7f).at(118, y);
    cost.add<Label>(std::to_string(game.rules.constant.integer("PVPTRAIN_TILI")), 20).tinted(kFontColor).at(146, y);
}

void SparringPanel::fight() {
    endLesson();
    // Both checks come before any change to sound or button, so a refused touch leaves the page as
    // it was.
    if (game.user.caltili() < game.rules.constant.integer("PVPTRAIN_TILI")) return toast(text("tilibuzu"));
    if (child("matchWait")) return;
    engine().sound.stopEffects();
    setMusicBehindVoice(game, false);
    bob(*fight_, true);
    // The callback handed to the wait stops the button's bobbing, which was started just before.
    add<MatchWait>(game, kMode, MatchWait::Faces::none, [this] { bob(*fight_, false); }).above(zorder::kPopup - 1);
}

void SparringPanel::showResult(const Value& result) {
    const int before = result["lvl0"].toInt(), now = result["lvl1"].toInt();
    // The levels are captured by value, since the callback may run when result is gone. Going from
    // 12 to 13 opens the level-up layer, staying at 13 doesn't.
    getRewardBigEffect(*this, rewardsFrom(result["bonus"]), [this, before, now] {
        if (before < now) globalLvlUpLayer(game, *this, before, now);
    });
}

}  // namespace shanhe
