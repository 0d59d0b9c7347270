#include "adventure/TravelPicker.h"

#include <algorithm>

#include "core/Game.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "ui/Dialog.h"

namespace shanhe {
namespace {

constexpr Size kBox{900, 540};
constexpr float kMiddle = kBox.width / 2, kSlots = 352, kSlotStep = 150;
constexpr Color kMet{0, 255, 0};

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
    : Layer(game),
      task_(task),
      closed_(std::move(closed)),
      box_(add<NineSlice>("main_pop.png", kBox).at(center())),
      conditions_(box_.add<Group>()),
      slots_(box_.add<CardSlots>(
          *this, task.cids,
          CardSlots::Look{.slots = {{kMiddle - kSlotStep, kSlots}, {kMiddle, kSlots}, {kMiddle + kSlotStep, kSlots}},
                          .row = {kMiddle, 116},
                          .rowSize = {kBox.width - 56, 150}},
          [this] { showConditions(); })),
      filters_(add<FilterBar>(
          game, std::vector<FilterBar::Filter>{{"quanbu", FilterMenu::Set::kingdom}, {"xingji", FilterMenu::Set::star}},
          [this] {
              slots_.row().filter([this](const CardInfo& card) {
                  return filters_.lets(0, card.profession) && filters_.lets(1, card.star);
              });
          })) {
    named("travelPicker").dim();
    onTapOutside(box_, [this] {
        std::ranges::fill(task_.cids, 0);
        close();
    });
    box_.add<Sprite>("main_pop_light.png").at(kMiddle, kBox.height - 36);
    box_.add<Label>(text("kapaixuanze"), 26).tinted(kFontColor).at(kMiddle, kBox.height - 34);
    filters_.at(center() + Vec2{-352, -34});
    slots_.row().fill(candidates(game, task, away));
    box_.add<Button>(game, "btn_gold", text("queding"))
        .titleColor(kFontOnGold)
        .at(770, 236)
        .named("confirm")
        .onTap([this] { confirm(); });
    showConditions();
}

void TravelPicker::showConditions() {
    constexpr float kStep = 200;
    conditions_.removeChildren();
    const auto conditions = task_.conditions(game);
    meetsAll_ = std::ranges::all_of(conditions, &TravelTask::Condition::met);
    float x = kMiddle - kStep * static_cast<float>(conditions.size() - 1) / 2;
    for (const auto& condition : conditions) {
        conditions_.add<Label>(condition.words, 20)
            .tinted(condition.met ? kMet : kFontColor)
            .shrunkTo(kStep - 16)
            .at(x, 450);
        x += kStep;
    }
}

void TravelPicker::confirm() {
    if (meetsAll_) return close();
    createSureOrCancellayerLong(*this, text("paichukpwmz"), [this](Answer answer) {
        if (answer == Answer::ok) close();
    });
}

void TravelPicker::close() {
    const auto tell = closed_;
    remove();
    tell();
}

}  // namespace shanhe
