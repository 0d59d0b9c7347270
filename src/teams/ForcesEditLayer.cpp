/*
 * Edits a team by dragging cards between the lineup and the reserve. onCard() tells a pull from a
 * tap, lift() hands the card to `hand_`, and drop() moves it across or puts it back. After each
 * move showTeam() writes the lineup into `forcec_`, a force of this layer's own, and shows how the
 * strength changed. The chosen cards leave the layer through result().
 */
#include "teams/ForcesEditLayer.h"

#include "core/Events.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "player/Sorting.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/ShowCardInfoLayer.h"

namespace shanhe {
namespace {

// The Y values are measured from the layer's centre, upwards when positive.
constexpr float kLineupY = 118, kReserveY = -158, kFiltersY = 18, kNumbersY = 206;
constexpr float kLineupHeight = 140, kReserveHeight = 300, kLineupSlot = 130;

}  // namespace

ForcesEditLayer::ForcesEditLayer(Game& game, int teamno, OnClosed closed)
    : TeamEditor(game, std::move(closed)),
      teamno_(teamno),
      cardLimit_(game.rules.userconf.kalimit(game.user.lvl)),
      forcec_(game.force),
      lineup_(add<TroopRow>(
          game, Size{size().width, kLineupHeight}, TroopRow::Look{CARD_FORCE_LITTLE, 1, kLineupSlot},
          [this](int cid, CardItem::Event event, const Touch& touch) { onCard(lineup_, cid, event, touch); })),
      reserve_(add<TroopRow>(
          game, Size{size().width, kReserveHeight},
          TroopRow::Look{CARD_SHOW_INFO, CARD_SCALE_FORCEEDITSCENE, 210, true},
          [this](int cid, CardItem::Event event, const Touch& touch) { onCard(reserve_, cid, event, touch); })),
      filters_(add<FilterBar>(game,
                              std::vector<FilterBar::Filter>{{"xiyoudu", FilterMenu::Set::rarity},
                                                             {"xingji", FilterMenu::Set::star},
                                                             {"pinzhi", FilterMenu::Set::quality},
                                                             {"zhenying", FilterMenu::Set::kingdom}},
                              [this] { filterReserve(); })),
      hand_(add<DragHand>()),
      count_(add<Label>("", 24)),
      power_(add<Label>("", 24)),
      news_(game.bus) {
    named("cardEditor");
    const Vec2 middle = center();
    add<NineSlice>("panel_plate.png", Size{size().width + 20, kLineupHeight + 6})
        .at(middle.x, middle.y + kLineupY)
        .above(-1);
    lineup_.at(middle.x, middle.y + kLineupY).named("lineup");
    reserve_.at(middle.x, middle.y + kReserveY).named("reserve");
    filters_.at(middle.x - 330, middle.y + kFiltersY);
    addSaveButton({middle.x + 330, middle.y + kFiltersY});

    // The caption is a picture at half size, and the number begins 44 to the right of its middle.
    const auto number = [&](const char* caption, Label& label, float x, Color color) {
        add<Sprite>(wordPicture(caption)).scaled(0.5f).at(middle.x + x, middle.y + kNumbersY);
        label.anchored(0, 0.5f).tinted(color).outlined(1, kBlack).at(middle.x + x + 44, middle.y + kNumbersY);
    };
    number("ghkp_wenzi5", count_, -200, kFontColor);
    number("ghkp_wenzi6", power_, 60, {255, 198, 0});

    // Lanterns hang behind it.
    add<NineSlice>("store_strip.png", Size{204, 32}).at(middle.x + 366, middle.y + kNumbersY);
    add<Label>(text("tuodongwujiang"), 18)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .anchored(1, 0.5f)
        .at(middle.x + 456, middle.y + kNumbersY);

    std::vector<CardInfo> team;
    for (const int cid : game.force.getTeamCard(teamno)) {
        // An id of 0 is an empty place in the team and gets no card.
        if (cid) team.push_back(game.force.getCardInfoByCID(cid));
    }
    for (int place = 0; place < cardLimit_; ++place) {
        // The middle of each slot: 65 for the first, 195 for the second. The row's look uses the
        // same slot width, so cards and places line up. They are part of the row's content and
        // move with it.
        const float x = kLineupSlot * (static_cast<float>(place) + 0.5f);
        lineup_.content().add<Sprite>("force_place.png").at(x, kLineupHeight / 2).above(-1);
    }
    lineup_.fill(globalRankCardsForce(std::move(team)));
    reserve_.fill(globalRankCardsForce(game.force.getValidCardInfoForTeam(teamno)));
    showTeam();
    news_.on(event::kForceChanged, [this](const Value&) { welcomeCards(); });
}

void ForcesEditLayer::welcomeCards() {
    // New cards come in at the left end of the reserve, halfway up.
    const Vec2 left = reserve_.boxOnScreen().center() - Vec2{reserve_.size().width / 2, 0};
    for (const auto& [cid, record] : game.force.getallcards()) {
        // `forcec_` tells which cards are already here. Adding the new ones to it keeps the next
        // change event from inserting them twice, and lets the strength be worked out with them.
        if (forcec_.get_my_card_by_cid(cid)) continue;
        forcec_.addcard(record);
        reserve_.insert(game.force.getCardInfoByCID(cid), left);
    }
}

void ForcesEditLayer::onCard(TroopRow& row, int cid, CardItem::Event event, const Touch& touch) {
    constexpr float kLift = 50;
    // More than 50 up or down is a pull; less is left to the row, which can scroll sideways. The
    // last test keeps a second card from being lifted while one is carried.
    if (event == CardItem::Event::moved && std::abs(touch.moved().y) > kLift && !hand_.carries()) {
        lift(row, cid);
    } else if (event == CardItem::Event::showcard && !hand_.hasCarried()) {
        // A touch that has carried a card does not get here, so letting go of it does not open its
        // details as well.
        engine().scene()->add<ShowCardInfoLayer>(game, row.card(cid)).above(zorder::kPopup);
    }
}

void ForcesEditLayer::lift(TroopRow& from, int cid) {
    // The card stays in its row, marked as lifted, until drop() takes it out. A failed drop
    // therefore only has to clear the mark.
    from.lift(cid, true);
    // Neither row may react while the card follows the finger. drop() turns both on again before
    // it decides anything, so each way out of it leaves them usable.
    for (TroopRow* row : {&lineup_, &reserve_}) row->setTouchEnabled(false);
    TroopRow& to = opposite(from);
    hand_.lift(
        from.picture(hand_, from.card(cid)), {},
        [&to](Vec2 finger) {
            // The gap shows where the card would land, and closes when the finger leaves the other
            // row.
            if (to.hit(finger)) {
                to.openGap(finger);
            } else {
                to.closeGap();
            }
        },
        [this, &from, cid](Vec2 finger) { drop(from, cid, finger); });
}

void ForcesEditLayer::drop(TroopRow& from, int cid, Vec2 finger) {
    for (TroopRow* row : {&lineup_, &reserve_}) row->setTouchEnabled(true);
    TroopRow& to = opposite(from);
    const bool isOver = to.hit(finger);
    // Only the lineup has a limit: with a limit of 5 and five cards in it, a sixth goes back with
    // a message. A card let go outside the other row goes back without one.
    const bool isFull = &to == &lineup_ && static_cast<int>(lineup_.cards().size()) >= cardLimit_;
    if (!isOver || isFull) {
        if (isOver) toast(text("szkapaixiedai"));
        from.lift(cid, false);
        return to.closeGap();
    }
    // Copied before take() removes the card from the row that it is read from.
    const CardInfo card = from.card(cid);
    from.take(cid);
    to.insert(card, finger);
    showTeam();
}

void ForcesEditLayer::filterReserve() {
    // The numbers follow the order in which the constructor lists the filters: rarity, star,
    // quality, kingdom. Quality is not stored with the card but comes from its level.
    reserve_.filter([this](const CardInfo& card) {
        return filters_.lets(0, card.xiyoudu) && filters_.lets(1, card.star) &&
               filters_.lets(2, CardRules::color(card.lvl)) && filters_.lets(3, card.profession);
    });
}

void ForcesEditLayer::showTeam() {
    count_.setText(join(lineup_.cards().size(), "/", cardLimit_));
    // The strength is read before and after the lineup is written, so setteamcards() has to stay
    // between the two: 5200 and then 5350 show "+150". Equal values show no change.
    const int before = forcec_.get_team_zhanli(game.user.lvl, teamno_);
    forcec_.setteamcards(teamno_, lineup_.cids());
    const int now = forcec_.get_team_zhanli(game.user.lvl, teamno_);
    power_.setText(std::to_string(now));
    if (now != before) showChange(now - before);
}

void ForcesEditLayer::showChange(int difference) {
    constexpr Color kMore{76, 218, 55}, kLess{255, 70, 50};
    const bool rises = difference > 0;
    // A loss starts 8 lower and sinks by 20, a gain rises by 20, so the direction can be seen as
    // well as the colour.
    const Vec2 beside = power_.position() + Vec2{power_.size().width + 16, rises ? 0.0f : -8.0f};
    // A negative number brings its own sign; only the plus has to be added.
    auto& label = add<Label>(join(rises ? "+" : "", difference), 24);
    label.anchored(0, 0.5f).tinted(rises ? kMore : kLess).outlined(1, kBlack).at(beside).above(2).named("change");
    label.run(sequence({delay(0.3s), moveBy(0.5s, {0, rises ? 20.0f : -20.0f}), ink::removeSelf()}));
}

Value ForcesEditLayer::result() {
    // An empty lineup gives a message and an empty value in place of a list.
    if (lineup_.cards().empty()) {
        toast(text("qingxuanzezhishaoyiz"));
        return {};
    }
    Value::List cids;
    // The ids keep the order in which the lineup holds them.
    for (const int cid : lineup_.cids()) cids.emplace_back(cid);
    return cids;
}

}  // namespace shanhe
