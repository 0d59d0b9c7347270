/*
 * Keeps a filtered and sorted copy of the card collection and shows it as a shelf of tappable
 * cards. The shelf's callbacks read that copy by index, so what changes the kingdom, the owned
 * filter or the lesson's card then calls reloadCardList, which refills the copy and the table
 * together. A change in the player's force does the same but keeps the scroll position. A tap
 * either asks the server to compose the card or opens the detail layer, which holds the table's
 * touches back until it closes. Tutorial events may first bring a suitable card to the front, so
 * that a lesson has something to point at.
 */
#include "cards/CardScene.h"

#include <algorithm>
#include <utility>

#include "cards/Badges.h"
#include "cards/CardManagerLayer.h"
#include "cards/ChoiceList.h"
#include "cards/Costs.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "nodes/CheckBox.h"
#include "player/CostCheck.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Frames.h"
#include "ui/Shelf.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/ShardBar.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

constexpr Size kPlace{185.1f, 300};
// The strip above the table; the filters stand in it, 114 below the top edge.
constexpr float kTop = 140;
/// His shards are the first reward.
constexpr int kZhangfei = 22;

// A card with a cid of 0 or less isn't owned. Only such a card can be composed, and only when its
// whole price can be paid.
bool canCompose(const Game& game, const CardInfo& card) {
    return card.cid <= 0 && isenough(game.rules.card.calhecheng(card.id), game.user, game.force, game.rules).ok;
}

/// The shards that the next step needs; 0 when there is none.
int shardsNeeded(const Game& game, const CardInfo& card) {
    // The shards are the second entry in the price of a star but the first in the price of
    // composing. The star limit is tested first, so no price is looked up for a card that has
    // reached it.
    const auto& rules = game.rules.card;
    if (card.star >= kFeiShengStar) return 0;
    return static_cast<int>(card.cid > 0 ? rules.calstar(card.id, card.star).at(1).count
                                         : rules.calhecheng(card.id).front().count);
}

}  // namespace

CardScene::CardScene(Game& game, const Value&)
    : FeatureScene(game, "CardScene",
                   {.sheets = {"kapai_shengxing", "keshengxing", "feisheng_chang", "feisheng_da", "feisheng_xiao"}}),
      news_(game.bus) {}

void CardScene::layOut() {
    _tabelViewCard = &add<TableView>(Size{size().width, size().height - kTop}).anchored(0, 0).named("cards");
    // The shelf asks for its count and cards when it needs them. An index is therefore good only
    // as long as the table is reloaded whenever allCards changes.
    showShelf(*_tabelViewCard, {.place = kPlace,
                                .count = [this] { return allCards.size(); },
                                .add =
                                    [this](Node& row, std::size_t item, Vec2 middle) {
                                        addCard(row, allCards[item], middle + Vec2{0, 4});
                                    }});
    addFilters();
    reloadCardList();
    news_.on(event::kForceChanged, [this](const Value&) { reloadCardList(From::samePlace); });
}

void CardScene::addFilters() {
    const float y = size().height - 114;
    btnFaction = &add<Button>(game, plateLook(Plate::other, {124, 46})).titled(text("zhenying"));
    btnFaction->at(center().x - 330, y).named("kingdoms").onTap([this] { pickKingdom(); });
    // Lanterns hang behind the words.
    add<NineSlice>("store_strip.png", Size{136, 44}).at(center().x + 284, y);
    auto& owned = add<CheckBox>("check_off.png", "check_on.png").at(center().x + 240, y).named("owned");
    // Despite its name, inteam has nothing to do with teams: when set, it keeps the cards with a
    // cid above 0.
    owned.onChange([this](bool checked) {
        inteam = checked;
        reloadCardList();
    });
    add<Label>(text("yiyongyou"), 22).tinted(kFontColor).outlined(1, kBlack).anchored(0, 0.5f).at(center().x + 266, y);
}

void CardScene::pickKingdom() {
    // The order matters, because the place in this list is compared with a card's profession.
    // Choice 2, "shuguo", keeps the cards of profession 2; choice 0 clears the filter.
    const std::vector<std::string> names{text("quanbu"), text("wieguo"), text("shuguo"), text("wuguo"),
                                         text("qunxiong")};
    add<ChoiceList>(game, names, btnFaction->position(), ChoiceList::Way::down, [this, names](int choice) {
        btnFaction->titled(names[static_cast<std::size_t>(choice)]);
        shili = choice ? std::optional(choice) : std::nullopt;
        reloadCardList();
    });
}

void CardScene::reloadCardList(From from) {
    // Starts from the full collection each time, so cards that an earlier filter had dropped can
    // come back.
    allCards = game.force.get_collec_card_info();
    std::erase_if(allCards, [this](const CardInfo& card) {
        return (shili && card.profession != *shili) || (inteam && card.cid <= 0);
    });
    allCards = globalSortCards(std::move(allCards), game.rules);
    // Must follow the sorting, which would undo it. The lesson's card trades places with the first
    // one: with C as the lesson, A B C becomes C B A. If the filters have dropped it, the sorted
    // order stays.
    const auto lesson = std::ranges::find(allCards, lessonCard_, &CardInfo::id);
    if (lesson != allCards.end()) std::iter_swap(lesson, allCards.begin());
    from == From::start ? _tabelViewCard->reloadData() : _tabelViewCard->reloadDataInPos();
}

void CardScene::onTutEventHandler(const Value& event) {
    // An event that comes before layOut has no table to work on and is dropped, without reaching
    // the base class.
    if (!_tabelViewCard) return;
    const std::string flag = event["tut"]["name"].text();
    // "lvlup_3" looks for a card to level up, "cardshengxing" for one that can gain a star. With
    // the detail layer open no card is looked for.
    const bool byLevel = flag == "lvlup_3";
    if (flag == "cardshengxing" && pointAtZhangfei()) return;
    const CardInfo* first = !infolayer && (byLevel || flag == "cardshengxing") ? firstToRaise(byLevel) : nullptr;
    if (first && first->id != lessonCard_) {
        // The id is taken before the reload, because first points into allCards, which the reload
        // replaces.
        lessonCard_ = first->id;
        reloadCardList();
    }
    FeatureScene::onTutEventHandler(event);
}

/// The task has sent the player here to compose him, so that comes before any star.
bool CardScene::pointAtZhangfei() {
    if (infolayer || game.server.isAsking(*this)) return false;
    const auto card = std::ranges::find(allCards, kZhangfei, &CardInfo::id);
    // The exchange stands last, so the flag is used up only when all else holds. A call that comes
    // too early leaves the chance for a later one.
    if (card == allCards.end() || !canCompose(game, *card) || std::exchange(hasPointedAtZhangfei_, true)) return false;
    lessonCard_ = kZhangfei;
    // Goes before the lesson, since addCard gives the name "lessonCard" that the lesson points at.
    reloadCardList();
    teach({lesson::pointAt("lessonCard", "huodezhangfeizi1")});
    return true;
}

// The result points into allCards and is good only until the next reload; null when no card
// qualifies.
const CardInfo* CardScene::firstToRaise(bool byLevel) const {
    const auto& rules = game.rules.card;
    const CardInfo* first = nullptr;
    for (const CardInfo& card : allCards) {
        // Unowned cards are skipped, and for levels also those already at the cap that the
        // player's own level sets.
        if (card.cid <= 0 || (byLevel && card.lvl >= rules.maxlvl(game.user.lvl))) continue;
        const CostList costs = byLevel ? rules.calshengji(card.id, card.lvl) : rules.calstar(card.id, card.star);
        // The first card that can be paid for wins, in the order shown, but kZhangfei replaces it
        // if he qualifies too. An empty price means that there is no next step.
        if (!costs.empty() && isenough(costs, game.user, game.force, game.rules).ok && (!first || card.id == kZhangfei))
            first = &card;
    }
    return first;
}

void CardScene::addCard(Node& row, const CardInfo& card, Vec2 place) {
    auto& holder = row.add<Group>().sized(180, 276).at(place).named(card.id == lessonCard_ ? "lessonCard" : "");
    // The callback keeps its own copy of the card, as a reference into allCards would not outlive
    // a reload.
    auto& item =
        holder.add<CardItem>(game, CARD_SHOW_INFO, shared(card), [this, card](CardItem::Event event, const Touch&) {
            if (event == CardItem::Event::showcard) tapCard(card);
        });
    item.at(holder.box().center()).scaled(CARD_SCALE_FORCEEDITSCENE);

    const bool owned = card.cid > 0;
    if (!owned) row.add<NineSlice>("zhezhao_kapai.png", Size{180, 274}).at(place + Vec2{0, 6}).above(2);
    // Teams are compared by cid, so ownership is tested first and an unowned card never gets the
    // team mark.
    const auto& team = game.force.getTeamCard(game.force.getAttackTeamNO());
    if (owned && std::ranges::find(team, card.cid) != team.end())
        row.add<Sprite>("duizhan_tubiao.png").at(place + Vec2{-66, -84}).above(3).named("inteam");
    const bool mayLevel = card.lvl < game.rules.card.maxlvl(game.user.lvl);
    addBadge(row, place + Vec2{80, 132},
             HotSigns(game.tips, game.user, game.rules, game.switches).isHotCard(card.id, mayLevel),
             isNew(game, "CARD", card.id));

    // Without the early return, a card that needs 0 shards would pass the test below and look
    // ready.
    const int needed = shardsNeeded(game, card), held = game.force.gethun(card.id);
    if (needed == 0) return;
    // With 20 needed, 19 held shows only the bar, and 20 adds the "ready" animation. Only shards
    // count here; the price of a star has at least one other entry, so "ready" doesn't promise
    // that it can be paid.
    row.add<ShardBar>(held, needed).at(place - Vec2{0, 146}).above(3);
    if (held >= needed) playForever(row, {"keshengxing", 10, Seconds(2.0 / 15)}, place + Vec2{0, 6}).named("ready");
}

void CardScene::tapCard(const CardInfo& card) {
    if (infolayer) return;
    // An unowned card that can't be composed yet opens like an owned one.
    if (!canCompose(game, card)) return open(card);
    compose(*this, "force#hecheng", card.id);
}

// Pairs with close: the table stays deaf to touches and tapCard does nothing until infolayer is
// null again.
void CardScene::open(const CardInfo& card) {
    removeTutorial();
    _tabelViewCard->setTouchEnabled(false);
    tellSeen(game, "CARD", card.id, "user#lockcard");
    infolayer = &add<CardManagerLayer>(game, card, [this](std::string_view event) {
        if (event == "delete") close();
    });
}

// A second call finds no layer and does nothing. The list is reloaded where it stands, so the
// player returns to the same row.
void CardScene::close() {
    if (!infolayer) return;
    infolayer->removeSelf();
    infolayer = nullptr;
    _tabelViewCard->setTouchEnabled(true);
    reloadCardList(From::samePlace);
}

}  // namespace shanhe
