/*
 * Shows the journeys side by side and carries the player's choices to the server. tasks_ is the
 * one shared state: showTasks draws the panels from it, the popup and the picker write the chosen
 * cards straight into its elements, and the replies to claim, start and reload pass through take,
 * which updates it and redraws. Buttons and popups keep references to those elements, so the
 * vector must not be resized or replaced while the page lives.
 */
#include "adventure/TravelLayer.h"

#include "adventure/TravelPicker.h"
#include "adventure/TravelPopup.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Countdown.h"
#include "widgets/CardItem.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

constexpr Size kPanel{292, 436};
constexpr float kMiddle = kPanel.width / 2;
/// The server's words for journeys that are no longer offered.
constexpr int kOtherJourneys = 2028;

}  // namespace

TravelLayer::TravelLayer(Game& game, const LayerArgs& args)
    : Page(game, {.background = "adventure_road.png", .help = "gl_yuny"}, args),
      tasks_(TravelTask::from(args.data)),
      panels_(add<Group>().at(center())) {
    named("travel");
    auto& hint = add<NineSlice>("store_strip.png", Size{480, 34}).at(center() + Vec2{0, 212});
    hint.add<Label>(text("yunyoutishi"), 19).tinted(kFontColor).shrunkTo(440).at(hint.box().center());
    showTasks();
}

// Draws all panels anew. Journey 2 is the middle one: numbers 1, 2 and 3 stand at x = -304, 0 and
// 304.
void TravelLayer::showTasks() {
    constexpr float kStep = 304, kBelow = 48;
    panels_.removeChildren();
    for (TravelTask& task : tasks_) addTask(task, {kStep * static_cast<float>(task.number - 2), -kBelow});
}

void TravelLayer::addTask(TravelTask& task, Vec2 place) {
    constexpr float kStep = 88;
    auto& panel = panels_.add<NineSlice>("paper_panel.png", kPanel).at(place).named(task.name());
    panel.add<Sprite>("paper_heading.png").scaled(0.76f, 1.2f).at(kMiddle, 402);
    panel.add<Sprite>(wordPicture(task.name())).at(kMiddle, 403);
    const auto cards = task.cards(game);
    // Centres the row: three cards stand at 58, 146 and 234, a single one at 146. Without cards
    // the loop doesn't run and x is never read.
    float x = kMiddle - kStep * static_cast<float>(cards.size() - 1) / 2;
    for (const CardInfo& card : cards) {
        panel.add<CardItem>(game, CARD_FORCE_LITTLE, shared(card)).scaled(0.72f).at(x, 322);
        x += kStep;
    }
    addTiers(game, panel, task, {kMiddle, 220}, kStep, 0.78f);
    auto& published = panel.add<Label>(join(localDate(task.published).tm_hour, ":00"), 19);
    addCaption(panel, "renwufabushijian", published, 30);
    task.isRunning() ? addCountdown(panel, task) : addOffer(panel, task);
}

void TravelLayer::addCaption(Node& panel, const char* picture, Label& value, float y) {
    panel.add<Sprite>(wordPicture(picture)).at(kMiddle - 48, y);
    value.tinted(kFontOnGold).anchored(0, 0.5f).at(kMiddle + 16, y);
}

Button& TravelLayer::addButton(Node& panel, const char* words, Plate plate, Vec2 place) {
    return panel.add<Button>(game, plateLook(plate, {140, 52})).captioned(wordPicture(words), 1).at(place);
}

void TravelLayer::addCountdown(Node& panel, const TravelTask& task) {
    const auto whole = static_cast<std::int64_t>(game.rules.constant.integer("YUNYOU_WAIT"));
    // The player's clock may lag behind the server's.
    const auto left = [whole](std::int64_t seconds) { return std::min(seconds, whole); };
    auto& time = panel.add<Countdown>(game, 19.0f, [left](std::int64_t seconds) { return clockTime(left(seconds)); });
    // The end of the wait changes nothing here by itself: reload() fetches the state that says
    // whether the journey can be claimed.
    time.until(task.started + whole, [this] { reload(); });
    addCaption(panel, "zhixingrenwushijian", time, 148);
    addButton(panel, "yy_wenzi3", Plate::other, {kMiddle - 44, 90}).named("hurry").onTap([this, &task] {
        claim(task);
    });
    panel.add<Sprite>("icon_yuanbao.png").scaled(0.8f).at(kMiddle + 56, 90);
    // Prices the same capped seconds that the clock above shows, so the two agree. It has no end
    // callback, as the first countdown already reloads.
    panel
        .add<Countdown>(
            game, 21.0f,
            [left](std::int64_t seconds) { return std::to_string(yunyouparser::hurryPrice(left(seconds))); })
        .until(task.started + whole)
        .tinted(kFontOnGold)
        .anchored(0, 0.5f)
        .at(kMiddle + 78, 90)
        .named("price");
}

// For a journey that isn't running, checked in this order: one ready to claim gets the claim
// button and nothing more, one not yet claimed gets a painting and a hint above its send button,
// and a claimed one gets the button with other words.
void TravelLayer::addOffer(Node& panel, TravelTask& task) {
    const int hours = game.rules.constant.integer("YUNYOU_WAIT") / 3600;
    addCaption(panel, "zhixingrenwushijian", panel.add<Label>(join(hours, text("xiaoshi")), 19), 148);
    if (task.claimable) {
        addButton(panel, "travel_claim", Plate::main, {kMiddle, 90}).named("claim").onTap([this, &task] {
            claim(task);
        });
        return;
    }
    if (!task.claimed) {
        addPainting(panel, {kMiddle, 322}, {246, 92}, 0.28f);
        panel.add<Label>(text("zanweikaishizhixingrenwu"), 20).tinted(kFontOnGold).at(kMiddle, 348);
    }
    addButton(panel, task.claimed ? "yy_wenzi2" : "yy_wenzi1", Plate::main, {kMiddle, 90})
        .named("send")
        .onTap([this, &task] { openTask(task); })
        .setEnabled(task.enabled);
}

void TravelLayer::openTask(TravelTask& task) {
    add<TravelPopup>(
        game, task, [this, &task] { start(task); }, [this, &task] { pickCards(task); })
        .above(zorder::kPopup - 1);
}

// Gathers the cards of journeys not yet claimed, this one included, so a card already in one of
// its slots isn't among the candidates again. Cards of claimed journeys are free to go. When the
// picker closes, the task's popup opens again.
void TravelLayer::pickCards(TravelTask& task) {
    std::vector<int> away;
    for (const TravelTask& other : tasks_) {
        if (!other.claimed) away.insert(away.end(), other.cids.begin(), other.cids.end());
    }
    add<TravelPicker>(game, task, away, [this, &task] { openTask(task); }).above(zorder::kPopup - 1);
}

void TravelLayer::claim(const TravelTask& task) {
    claimReward(*this, "yunyou#req", Value::map({{"index", task.number}}), [this](const Value& data) { take(data); });
}

void TravelLayer::start(const TravelTask& task) {
    const Value cids = Value::list({task.cids[0], task.cids[1], task.cids[2]});
    askOnce("yunyou#start", Value::map({{"index", task.number}, {"cids", cids}}), [this](const Reply& reply) {
        // Others have taken the place of the journeys that he has seen.
        if (ReplyError::of(reply.message).has(kOtherJourneys)) return reload();
        // The word for replaced journeys is checked before this line, since a failed reply ends
        // here without a reload.
        if (!reply) return;
        getRewardBigEffect(game, rewardsFrom(reply.data()["bonus"]));
        take(reply.data());
    });
}

void TravelLayer::reload() {
    game.server.ask(*this, "yunyou#enter", {}, [this](const Reply& reply) {
        if (reply) take(reply.data());
    });
}

// Takes over a new state from the server. If the player has put card 7 into journey 2 while the
// claim of journey 1 was under way, the reply shows journey 2 not started and with the same
// publishing time, so his {7, 0, 0} stays. A journey started or newly published takes the server's
// cards.
void TravelLayer::take(const Value& data) {
    auto tasks = TravelTask::from(data);
    // A reply without conditions gives an empty list; the journeys on show then stay as they are.
    if (tasks.size() != tasks_.size()) return;
    // In their places: a popup may be open for one of them.
    for (TravelTask& task : tasks) {
        TravelTask& shown = tasks_[static_cast<std::size_t>(task.number - 1)];
        // Who is chosen for a journey waits while another one ends.
        if (task.started == 0 && task.published == shown.published) task.cids = shown.cids;
        shown = std::move(task);
    }
    showTasks();
}

}  // namespace shanhe
