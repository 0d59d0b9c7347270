/*
 * Runs the soul box page: it sends the enter, draw, refresh and claim requests and turns each
 * answer into a new state of the page. Replies to its own requests and messages pushed by the
 * server meet in receive, which queues them while a sweep runs or older ones still wait. take then
 * replaces content_, redraws through layoutUI and compares the old and new drawn flags to decide
 * whether the board sweeps. endSweep shows the rewards, and takeWaiting goes on with the queue.
 */
#include "soulbox/SoulsBoxLayer.h"

#include <algorithm>

#include "channels/ChannelServices.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "nodes/Particles.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "soulbox/SoulBoard.h"
#include "ui/Countdown.h"
#include "ui/DailyCap.h"
#include "ui/Dialog.h"
#include "ui/Toast.h"
#include "widgets/KingResItem.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

constexpr char kEnter[] = "hunxia#enter", kDraw[] = "hunxia#rnd", kRefresh[] = "hunxia#refresh",
               kClaim[] = "hunxia#req";
constexpr Size kPlate{224, 404};
constexpr float kMiddle = kPlate.width / 2, kSide = 336, kLow = 40;
constexpr Color kReady{90, 235, 110}, kNotYet{245, 96, 78};

// The index of a flag is what ties it to the reward in the same place on the board.
std::vector<bool> drawnIn(const Value& content) {
    std::vector<bool> drawn;
    content["isreq"].each([&](const Value::Key&, const Value& taken) { drawn.push_back(static_cast<bool>(taken)); });
    return drawn;
}

/// The last reward that is drawn by now and wasn't before.
std::optional<std::size_t> newlyDrawn(const std::vector<bool>& before, const std::vector<bool>& now) {
    // The test comes before the decrement, so the body sees size - 1 down to 0, and an empty list
    // skips it.
    for (std::size_t place = now.size(); place-- > 0;) {
        // A place that `before` doesn't reach counts as undrawn. {1, 0, 0} followed by {1, 0, 1}
        // gives 2; if all flags in `now` are false, nothing is found.
        if (now[place] && !(place < before.size() && before[place])) return place;
    }
    return {};
}

}  // namespace

SoulsBoxLayer::SoulsBoxLayer(Game& game, const LayerArgs& args)
    : Page(game, {.background = "soulbox_background.png", .help = "gl_gsws"}, args),
      content_(args.data),
      board_(add<SoulBoard>(game)),
      news_(game.bus) {
    named("soulbox");
    add<Sprite>("soulbox_casket.png").at(center() - Vec2{0, 8}).above(-1);
    board_.at(center() - Vec2{0, 46});
    add<Particles>("souls.plist").at(center() + Vec2{0, 120});
    add<Sprite>(wordPicture("soulbox_title")).at(center() + Vec2{0, 204});
    addBonus();
    addActions();
    addCountdown();
    // Has to follow the three add calls above, which set the label, bar, button and countdown
    // pointers it writes through. The listener for user changes needs points_ as well.
    layoutUI();
    // What he spends here, on stamina, earns points.
    news_.on(event::kUserChanged,
             [this](const Value&) { points_->setText(std::to_string(this->game.user.gethunling())); });
    // The player may draw on another device too.
    for (const char* action : {kDraw, kRefresh, kClaim})
        game.server.hear(*this, action, [this, action](const Value& data) { receive({action, data}); });
}

void SoulsBoxLayer::removeSelf() {
    // What keeps touches away during a sweep lies on the scene, which stays.
    if (sweeping_) showModalLayer(game, false);
    remove();
}

// The item laid over the icon is faded to 0, so it isn't seen and is there for the tap. The label
// starts half an icon plus 6 to the right of the place: 76 * 0.6 / 2 + 6 = 28.8 at scale 0.6.
Label& SoulsBoxLayer::addPoints(Node& parent, Vec2 place, float scale) {
    constexpr float kIcon = 76;
    parent.add<Sprite>("res_hunxiabi.png").scaled(scale).at(place);
    parent.add<KingResItem>(game, RewardItem{.kind = "hunling", .count = 1})
        .scaled(scale)
        .faded(0)
        .at(place)
        .named("points");
    return parent.add<Label>("", 24)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .anchored(0, 0.5f)
        .at(place + Vec2{kIcon * scale / 2 + 6, 0});
}

void SoulsBoxLayer::addBonus() {
    auto& plate = add<NineSlice>("main_pop.png", kPlate).at(center() - Vec2{kSide, kLow});
    constexpr Vec2 kPicture{kMiddle, 282};
    plate.add<Sprite>("card_14.png").scaled(0.25f).at(kPicture);
    plate.add<Sprite>(wordPicture("soulbox_bonus")).at(kPicture);
    progress_ = &plate.add<Label>("", 20).outlined(1, kBlack).at(kMiddle, 160).named("progress");
    bar_ = &plate.add<ShardBar>(engine()).at(kMiddle, 140);
    plate.add<Label>(text("meichouqu10"), 18).tinted(kFontColor).at(kMiddle, 116);
    plate.add<Label>(text("jikelingqujskp"), 18).tinted({255, 214, 120}).at(kMiddle, 94);
    claim_ = &addButton(plate, "soulbox_claim", Plate::other, {kMiddle, 50}, "claim", [this] { ask(kClaim); });
}

void SoulsBoxLayer::addActions() {
    auto& plate = add<NineSlice>("main_pop.png", kPlate).at(center() + Vec2{kSide, -kLow});
    points_ = &addPoints(plate, {kMiddle - 48, 344}, 0.6f).named("hunling");
    plate.add<Sprite>("divider.png").scaled(0.55f, 1).at(kMiddle, 308);
    addRibbon(addButton(plate, "soulbox_draw", Plate::main, {kMiddle, 252}, "draw", [this] { drawReward(); }));
    addPoints(plate, {kMiddle - 30, 200}).setText(std::to_string(game.rules.constant.integer("HUNXIA_RND")));
    addButton(plate, "soulbox_refresh", Plate::other, {kMiddle, 122}, "refresh", [this] { refresh(); });
    refreshPrice_ = &addPoints(plate, {kMiddle - 30, 70}).named("refreshprice");
}

Button& SoulsBoxLayer::addButton(Node& plate, const char* words, Plate colour, Vec2 place, const char* name,
                                 std::function<void()> act) {
    return plate.add<Button>(game, plateLook(colour, {164, 58}))
        .captioned(wordPicture(words), 1)
        .at(place)
        .named(name)
        .onTap(std::move(act));
}

// Hangs a ribbon on the button with the player's price in tenths of the full one. Without a vip
// level, or with a price that isn't below the full one, there is no ribbon.
void SoulsBoxLayer::addRibbon(Button& button) {
    const int vip = game.user.vip, full = game.rules.constant.integer("HUNXIA_RND");
    const int price = game.rules.constant["HUNXIA_RESERVED"][vip]["price"].toInt(full);
    if (vip <= 0 || price >= full) return;
    char tenths[24];
    // 10.0 makes this a floating-point division, and %.14g drops trailing zeros: 85 of 100 gives
    // "8.5", 80 of 100 gives "8".
    std::snprintf(tenths, sizeof tenths, "%.14g", price * 10.0 / full);
    auto& ribbon = button.add<Sprite>("soulbox_ribbon.png").at(button.size().width - 12, button.size().height - 6);
    ribbon.add<Label>(tenths + text("zhe"), 17)
        .tinted(kFontColor)
        .at(ribbon.size().width / 2, ribbon.size().height / 2)
        .named("ribbon");
}

void SoulsBoxLayer::addCountdown() {
    constexpr const char* kDays[] = {"ri", "yi", "er", "san", "si", "wu", "liu"};
    const std::tm date = localDate(content_["endtime"].integer());
    // tm_wday counts from 0 for Sunday, so kDays has to start with Sunday's key.
    const std::string words = text("mianfeishuaxinshij", {{"wday", text(kDays[date.tm_wday])}, {"hour", date.tm_hour}});
    // The moon lies on the water behind.
    add<Sprite>("main_guangbo.png").at(center() - Vec2{0, 276});
    auto& when =
        add<Label>(words, 19).tinted(kFontColor).outlined(1, kBlack).anchored(1, 0.5f).at(center() - Vec2{6, 276});
    const auto left = [this](std::int64_t seconds) {
        if (seconds == 0) return text("bencimianfei");
        const TimeSpan span = caldatetime(seconds);
        return text("soulbox_countdown",
                    {{"d", span.days}, {"h", span.hours}, {"m", span.minutes}, {"s", span.seconds}});
    };
    countdown_ = &add<Countdown>(game, 19.0f, left)
                      .tinted(kFontCyan)
                      .anchored(0, 0.5f)
                      .at(when.position() + Vec2{12, 0})
                      .named("countdown");
    countdown_->outlined(1, kBlack);
}

void SoulsBoxLayer::layoutUI() {
    // The free refresh that comes then is one more than were left.
    const std::int64_t free = content_["endtime"].integer();
    // A callback is handed over only for a time still ahead. With a past one, each answer to
    // kEnter would come back here and could ask again at once, without end.
    countdown_->until(free, free > game.user.ostime() ? [this] { ask(kEnter); } : std::function<void()>());
    points_->setText(std::to_string(content_["hunling"].integer()));
    board_.show(rewardsFrom(content_["reqbonus"]), drawnIn(content_));
    claim_->setEnabled(content_["hunreq"].integer() > 0);
    // The price rises by one HUNXIA_REFRESH with each refresh counted: at 10 a step and a count of
    // 2 it shows 30.
    refreshPrice_->setText(
        std::to_string((content_["refreshcount"].integer() + 1) * game.rules.constant.integer("HUNXIA_REFRESH")));
    showBonusProgress();
}

void SoulsBoxLayer::showBonusProgress() {
    const int needed = game.rules.constant.integer("HUNXIA_TOTALBONUS_COUNT");
    // Bonuses earned so far less those still to be claimed gives those already taken, and their
    // draws are subtracted. With needed 10, 27 draws and 1 bonus open: claimed is 2 - 1 = 1, made
    // is 27 - 10 = 17, and the label reads "17/10" in kReady. needed must not be 0.
    const auto claimed = game.user.hunlingbuy / needed - game.user.gethunlingreq();
    const auto made = static_cast<int>(game.user.hunlingbuy - needed * claimed);
    progress_->setText(join(made, '/', needed));
    progress_->setColor(made >= needed ? kReady : kNotYet);
    bar_->show(made, needed);
}

void SoulsBoxLayer::drawReward() {
    const auto drawn = drawnIn(content_);
    // With all flags true, or with no flags at all, find reaches the end and no request goes out.
    if (std::ranges::find(drawn, false) == drawn.end()) return toast(text("qingxianshuaxinwupin"));
    constexpr int kADay = 999;
    // isAsking is tested first, so a tap while a request of this page is under way doesn't reach
    // countToday.
    if (!game.server.isAsking(*this) && countToday(*this, "guoshiwushuang", kADay)) ask(kDraw);
}

void SoulsBoxLayer::refresh() {
    constexpr int kMost = 3;
    if (content_["refreshcount"].integer() > kMost)
        return showErrorWindow(*this, text("soulbox_norefresh"), {}, {.order = zorder::kPopup});
    ask(kRefresh);
}

// The callback keeps the bare pointer until the reply comes, so request must live that long; the
// callers pass the constants above. A failed reply changes nothing here and leaves content_ as it
// was.
void SoulsBoxLayer::ask(const char* request) {
    askOnce(request, {}, [this, request](const Reply& reply) {
        if (reply) receive({request, reply.data()});
    });
}

void SoulsBoxLayer::receive(Answer answer) {
    // sweeping_ is already false while the popup after a sweep is open, so the queue is checked
    // too. Otherwise a new answer could overtake older ones, and their older state would then
    // replace its own.
    if (sweeping_ || !waiting_.empty()) return waiting_.push_back(std::move(answer));
    take(answer);
}

void SoulsBoxLayer::take(const Answer& answer) {
    const Value& data = answer.data;
    // Must be worked out before content_ is overwritten, as it compares the two states.
    const auto chosen = newlyDrawn(drawnIn(content_), drawnIn(data));
    content_ = data;
    // Rebuilds the board's cells, so it has to come before sweepTo, which works on the new ones.
    layoutUI();
    game.services.reportEvent(answer.action, Value::map({{"rewards", data["bonus"]}}));
    if (chosen) {
        // bonus is copied into the callback because the answer is a local of the caller and is
        // gone before the sweep ends.
        board_.sweepTo(*chosen, [this, bonus = data["bonus"]] { endSweep(bonus); });
        sweeping_ = true;
        showModalLayer(game, true);
    } else if (answer.action == kClaim) {
        // A claim moves no light, so its rewards appear at once. Other answers that draw nothing
        // new, such as a refresh, just redraw the page.
        getRewardBigEffect(game, rewardsFrom(data["bonus"]));
    }
}

void SoulsBoxLayer::endSweep(const Value& bonus) {
    // The popup takes every touch itself, and has to get them.
    showModalLayer(game, false);
    sweeping_ = false;
    const auto goOn = [this] { takeWaiting(); };
    // The popup calls goOn itself when it gets one to show. If it reports false, the queue has to
    // be moved on from here, or the waiting answers would stay in it.
    if (!getRewardBigEffect(*this, rewardsFrom(bonus), goOn)) goOn();
}

void SoulsBoxLayer::takeWaiting() {
    // Stops as soon as an answer starts another sweep; the end of that sweep leads back here for
    // the rest.
    while (!sweeping_ && !waiting_.empty()) {
        // Moved out and popped before take runs, so the answer no longer depends on the queue and
        // can't be taken twice.
        const Answer next = std::move(waiting_.front());
        waiting_.pop_front();
        take(next);
    }
}

}  // namespace shanhe
