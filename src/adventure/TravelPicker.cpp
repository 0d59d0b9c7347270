/*
 * Lets the player fill a journey's three slots from a row of his cards and shows at once which
 * conditions they meet. The slots work on the task's own cids, so there is nothing to copy back on
 * closing: confirm keeps what is there, while leave empties it first. Each change in the slots
 * runs showConditions, which also sets meetsAll_ for confirm to consult.
 */
#include "adventure/TravelPicker.h"

#include <algorithm>

#include "core/Game.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "ui/Dialog.h"

namespace shanhe {
namespace {

constexpr Size kBox{900, 560}, kLand{828, 188}, kTray{840, 164};
constexpr float kMiddle = kBox.width / 2, kLandY = 388, kSlots = 356, kSlotStep = 200;
constexpr float kTools = 258, kTrayY = 122;

// Leaves out the cards that are away, then hands the sort the ids of the cards that conditions ask
// for by name. A cardId of 0 means that a condition names no card, so it is skipped.
std::vector<CardInfo> candidates(const Game& game, const TravelTask& task, const std::vector<int>& away) {
    std::vector<CardInfo> cards;
    for (const auto& [cid, card] : game.force.getallcards()) {
        if (std::ranges::find(away, cid) == away.end()) cards.push_back(game.force.getCardInfoByCID(cid));
    }
    std::vector<int> wanted;
    for (const auto& condition : task.conditions(game)) {
        if (condition.cardId) wanted.push_back(condition.cardId);
    }
    return globalSortCardsYunYou(std::move(cards), wanted);
}

}  // namespace

TravelPicker::TravelPicker(Game& game, TravelTask& task, const std::vector<int>& away, std::function<void()> closed)
    : Popup(game, kBox, std::move(closed), "paper_panel.png"),
      task_(task),
      land_(box.add<Group>()),
      conditions_(box.add<Group>()),
      slots_(box.add<CardSlots>(
          *this, task.cids,
          CardSlots::Look{.slots = {{kMiddle - kSlotStep, kSlots}, {kMiddle, kSlots}, {kMiddle + kSlotStep, kSlots}},
                          .row = {kMiddle, kTrayY},
                          .rowSize = {kTray.width - 16, 150}},
          [this] { showConditions(); })),
      filters_(add<FilterBar>(
          game, std::vector<FilterBar::Filter>{{"quanbu", FilterMenu::Set::kingdom}, {"xingji", FilterMenu::Set::star}},
          [this] {
              // A card must pass both menus: filter 0 is the kingdom, filter 1 the stars. filters_
              // is still being bound while this lambda is made, so it may be read only when the
              // callback runs later.
              slots_.row().filter([this](const CardInfo& card) {
                  return filters_.lets(0, card.profession) && filters_.lets(1, card.star);
              });
          })) {
    named("travelPicker");
    addTitle(text("kapaixuanze"));
    addLand();
    // Their menus unfold over the whole screen, so they can't grow with the box.
    filters_.at(center() + Vec2{95 - kMiddle, kTools - kBox.height / 2})
        .faded(0)
        .run(sequence({delay(0.18s), fadeIn(0.12s)}));
    slots_.row().fill(candidates(game, task, away));
    box.add<Button>(game, Plate::main, text("queding")).at(kBox.width - 116, kTools).named("confirm").onTap([this] {
        confirm();
    });
    // The slots' callback tells of changes, so the first view is drawn by hand.
    showConditions();
}

void TravelPicker::addLand() {
    addPainting(land_, {kMiddle, kLandY}, kLand, 0.4f);
    for (const float side : {-0.5f, 0.5f})
        land_.add<Sprite>("fb_trail.png").scaled(0.8f).at(kMiddle + side * kSlotStep, kSlots);
    land_.add<NineSlice>("paper_field.png", kTray).at(kMiddle, kTrayY);
}

// Rebuilds the slips from the cards now in the slots. Three conditions stand at x = 250, 450 and
// 650. With no conditions all_of gives true, and confirm then asks nothing.
void TravelPicker::showConditions() {
    constexpr float kStep = 200;
    conditions_.removeChildren();
    const auto conditions = task_.conditions(game);
    meetsAll_ = std::ranges::all_of(conditions, &TravelTask::Condition::met);
    float x = kMiddle - kStep * static_cast<float>(conditions.size() - 1) / 2;
    for (const auto& condition : conditions) {
        addCondition(conditions_, condition, {x, 452}, kStep - 12);
        x += kStep;
    }
}

void TravelPicker::confirm() {
    // Calls the base class by name, here and after the question, because this class's own leave()
    // would empty the slots just confirmed.
    if (meetsAll_) return Popup::leave();
    createSureOrCancellayerLong(*this, text("paichukpwmz"), [this](Answer answer) {
        if (answer == Answer::ok) Popup::leave();
    });
}

void TravelPicker::leave() {
    // Must come before the base call: the picker's closing callback opens the task's popup, which
    // shows these cids.
    std::ranges::fill(task_.cids, 0);
    Popup::leave();
}

void TravelPicker::removeSelf() {
    // The filters hang on the picker and not on the box, so they are hidden separately before it
    // closes.
    filters_.hidden();
    Popup::removeSelf();
}

}  // namespace shanhe
