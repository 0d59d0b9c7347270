/*
 * Runs the page on which a player fights for points on set days. The constructor builds the parts
 * and then hands the opening info to take, which also receives what a claimed chest or the daily
 * renewal brings, stores it and redraws chests and start countdown. Rank, score and rest time are
 * read from the stored info only while the page is built. The fight button leads through the
 * opening hours and the rest time, which can be bought off, to the wait for an opponent.
 */
#include "arena/ScorePanel.h"

#include "arena/FightButton.h"
#include "arena/MatchWait.h"
#include "arena/ResultPopup.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Countdown.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"
#include "widgets/ChestBar.h"

namespace shanhe {
namespace {

constexpr char kMode[] = "pvpscore";

// Relies on clockTime putting two digits of hours and a colon first, which substr(3) cuts off.
// 3725 seconds leave 125 after the modulo and show as 02:05.
std::string minutesLeft(std::int64_t left) {
    // Whole hours don't show.
    return clockTime(left % 3600).substr(3);
}

}  // namespace

ScorePanel::ScorePanel(Game& game, const Value& info, const Value& result, std::function<void()> back)
    : ChampionshipPanel(game, kMode, reported("群雄逐鹿积分赛"), std::move(back)),
      info_(info),
      start_(add<Group>().at(center().x, size().height - 100)) {
    addTools({rewards(), chat(), ranks(), store()});
    addLord({center().x - 150, center().y + 21}, {226, 350});
    // Has to come before addRest, which places its countdown relative to this button.
    fight_ = &addFightButton(game, *this, center() + Vec2{86, 50}, [this] { fight(); });
    addStanding();
    addRest();
    chests_ = &add<ChestBar>(
        *this,
        ChestBar::Look{
            .rows = game.rules.table("pvpfinalbonus")["liansheng"], .unit = "chest_sheng", .claim = "pvpscore#req"},
        [this](const Value& data) { take(data); });
    chests_->at(center().x, ChestBar::kSize.height / 2 + 12);
    // Needs chests_ and start_ to exist, since both are filled here.
    take(info);
    renewDaily(*this, kMode, [this](const Value& today) { take(today); });
    // Without a gained score in the result, the page wasn't opened from a match and no popup
    // follows.
    if (!result.has("addscore")) return;
    add<ResultPopup>(
        game, static_cast<bool>(result["win"]),
        std::vector<ResultPopup::Change>{{"dangqianjifen", result["score"].integer(), result["addscore"].integer()},
                                         {"dangqianpaiming", result["rank1"].integer(), result["rank0"].integer()}})
        .above(zorder::kPopup - 1);
}

// The new data replaces info_ as a whole instead of being merged into it, and isOpen later reads
// the start and end times from there.
void ScorePanel::take(const Value& info) {
    info_ = info;
    const int wins = info["totalwin"].toInt();
    chests_->show(wins, info["scorereqs"], text("jinrishengchang", {{"totalwin", wins}}));
    showStart();
}

void ScorePanel::addStanding() {
    constexpr Size kPlate{236, 216};
    constexpr std::pair<const char*, const char*> kRows[] = {
        {"paiming", "myrank"}, {"jifen", "score"}, {"liansheng", "liansheng"}};
    auto& plate = add<NineSlice>("stone_panel.png", kPlate).at(size().width - 172, center().y + 50);
    float y = kPlate.height - 50;
    for (const auto& [caption, field] : kRows) {
        plate.add<Label>(text(caption), 21).tinted(kFontColor).anchored(0, 0.5f).at(34, y);
        plate.add<Label>(info_[field].text("0"), 26).tinted({255, 214, 120}).anchored(1, 0.5f).at(kPlate.width - 34, y);
        y -= 58;
    }
}

void ScorePanel::addRest() {
    const Vec2 place = fight_->position() - Vec2{0, 144};
    rest_ = &add<Countdown>(game, 20.0f, [this](std::int64_t left) {
        return left > 0 ? join(text("lengqueshijian"), "：", minutesLeft(left)) : std::string();
    });
    rest_->until(info_["cd"].integer()).tinted(kFontColor).outlined(1, kBlack).at(place).named("rest");
}

void ScorePanel::showStart() {
    // Each new state comes through here, so the old countdown has to go first or the two would lie
    // on top of each other. On a day without matches the group then stays empty.
    start_.removeChildren();
    if (!isOpenDay()) return;
    start_.add<NineSlice>("store_strip.png", Size{250, 34});
    start_
        .add<Countdown>(game, 20.0f,
                        [this](std::int64_t left) { return join(text("kaisaidjshi"), "：", clockTime(left)); })
        .until(info_["starttime"].integer())
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .named("opens");
}

bool ScorePanel::isOpenDay() const {
    // tm_wday counts from Sunday as 0, which makes Friday 5 and Saturday 6.
    constexpr int kFriday = 5, kSaturday = 6;
    const int day = localDate(game.user.ostime()).tm_wday;
    return day == kFriday || day == kSaturday;
}

bool ScorePanel::isOpen() const {
    const auto now = game.user.ostime();
    // The start belongs to the open time and the end doesn't: at exactly endtime the matches are
    // closed.
    return isOpenDay() && now >= info_["starttime"].integer() && now < info_["endtime"].integer();
}

void ScorePanel::fight() {
    endLesson();
    // The opening hours only count while the publish switch is on; without it the button works on
    // any day.
    if (game.switches.publish && !isOpen()) return toast(text("zanweikaisai"));
    if (rest_->left() == 0) return search();
    const int price = game.rules.constant.integer("PVPSCORE_CLEAR");
    createSureOrCancellayer(*this, text("shifouhuafeiqccd", {{"count", price}}), [this](Answer answer) {
        if (answer != Answer::ok) return;
        askOnce("pvpscore#clear", {}, [this](const Reply& reply) {
            if (!reply) return;
            // A reply without a new rest time leaves the countdown as it is, but the search starts
            // all the same. A failed reply has already ended this above, with the rest still
            // running.
            if (reply.data().has("cd")) rest_->until(reply.data()["cd"].integer());
            search();
        });
    });
}

void ScorePanel::search() {
    // One wait at a time: a second touch on the button finds the first by its name and does
    // nothing.
    if (child("matchWait")) return;
    bob(*fight_, true);
    add<MatchWait>(game, kMode, MatchWait::Faces::none, [this] { bob(*fight_, false); }).above(zorder::kPopup - 1);
}

}  // namespace shanhe
