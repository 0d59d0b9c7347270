#include "adventure/TravelPicker.h"

#include <algorithm>

#include "core/Game.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "ui/Dialog.h"
#include "widgets/ShowCardInfoLayer.h"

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
      choice_(box_.add<Group>().above(1)),
      row_(box_.add<TroopRow>(game, Size{kBox.width - 56, 150}, TroopRow::Look{CARD_FORCE_LITTLE, 1, 140},
                              [this](int cid, CardItem::Event event, const Touch&) { onCard(cid, event); })),
      filters_(add<FilterBar>(
          game, std::vector<FilterBar::Filter>{{"quanbu", FilterMenu::Set::kingdom}, {"xingji", FilterMenu::Set::star}},
          [this] {
              row_.filter([this](const CardInfo& card) {
                  return filters_.lets(0, card.profession) && filters_.lets(1, card.star);
              });
          })),
      hand_(add<DragHand>()) {
    named("travelPicker").dim();
    onTapOutside(box_, [this] {
        std::ranges::fill(task_.cids, 0);
        close();
    });
    box_.add<Sprite>("main_pop_light.png").at(kMiddle, kBox.height - 36);
    box_.add<Label>(text("kapaixuanze"), 26).tinted(kFontColor).at(kMiddle, kBox.height - 34);
    for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
        const float x = kMiddle + kSlotStep * (static_cast<float>(slot) - 1);
        slots_[slot] = &box_.add<Sprite>("adventure_slot.png").at(x, kSlots).named(join("slot", slot + 1));
    }
    filters_.at(center() + Vec2{-352, -34});
    row_.at(kMiddle, 116).named("candidates");
    row_.fill(candidates(game, task, away));
    box_.add<Button>(game, "btn_gold", text("queding"))
        .titleColor(kFontOnGold)
        .at(770, 236)
        .named("confirm")
        .onTap([this] { confirm(); });
    showChoice();
}

void TravelPicker::showChoice() {
    constexpr float kStep = 200;
    choice_.removeChildren();
    const auto conditions = task_.conditions(game);
    meetsAll_ = std::ranges::all_of(conditions, &TravelTask::Condition::met);
    float x = kMiddle - kStep * static_cast<float>(conditions.size() - 1) / 2;
    for (const auto& condition : conditions) {
        choice_.add<Label>(condition.words, 20)
            .tinted(condition.met ? kMet : kFontColor)
            .shrunkTo(kStep - 16)
            .at(x, 450);
        x += kStep;
    }
    for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
        const int cid = task_.cids[slot];
        if (cid == 0) continue;
        const auto drag = [this, slot](CardItem::Event event, const Touch&) {
            if (event != CardItem::Event::drag || task_.cids[slot] == 0) return;
            task_.cids[slot] = 0;
            // The card that tells of its touch goes with the next frame.
            after(0s, [this] { showChoice(); });
        };
        choice_.add<CardItem>(game, CARD_FORCE_LITTLE, shared(game.force.getCardInfoByCID(cid)), drag, true)
            .at(slots_[slot]->position());
    }
}

void TravelPicker::onCard(int cid, CardItem::Event event) {
    if (event == CardItem::Event::drag && !hand_.carries()) {
        carry(cid);
    } else if (event == CardItem::Event::showcard && !hand_.hasCarried()) {
        engine().scene()->add<ShowCardInfoLayer>(game, row_.card(cid)).above(zorder::kPopup);
    }
}

void TravelPicker::carry(int cid) {
    row_.setTouchEnabled(false);
    auto& copy = row_.picture(hand_, row_.card(cid)).scaled(0.8f);
    hand_.lift(
        copy, {0, 50}, [this](Vec2 finger) { pulse(slotAt(finger)); }, [this, cid](Vec2 finger) { drop(cid, finger); });
}

void TravelPicker::drop(int cid, Vec2 finger) {
    row_.setTouchEnabled(true);
    pulse(slots_.size());
    const std::size_t slot = slotAt(finger);
    if (slot == slots_.size()) return;
    if (std::ranges::find(task_.cids, cid) != task_.cids.end()) return toast(text("yijingpaiqiangaik"));
    task_.cids[slot] = cid;
    showChoice();
}

std::size_t TravelPicker::slotAt(Vec2 finger) const {
    // The carried card hangs above the finger.
    constexpr float kBelow = 100, kAbove = 80;
    const auto isOver = [&](const Sprite* slot) {
        const Vec2 from = finger - slot->boxOnScreen().center();
        return std::abs(from.x) < kSlotStep / 2 && from.y > -kBelow && from.y < kAbove;
    };
    return static_cast<std::size_t>(std::ranges::find_if(slots_, isOver) - slots_.begin());
}

void TravelPicker::pulse(std::size_t slot) {
    if (slot == pulsing_) return;
    if (pulsing_ < slots_.size()) {
        slots_[pulsing_]->stopActions();
        slots_[pulsing_]->setScale(1);
    }
    pulsing_ = slot;
    if (slot < slots_.size()) slots_[slot]->run(forever(sequence({scaleTo(0.3s, 1.2f), scaleTo(0.3s, 1)})));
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
