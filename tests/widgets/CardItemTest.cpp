/*
 * Puts cards of several types on a test screen and checks how they answer a finger, colour their
 * numbers and choose their pictures. The fixture builds card data from the rules, shows it in the
 * middle of the screen and collects the events that the card reports as one string. Picture checks
 * walk the node tree below the card, so other cards left in the scene don't disturb them.
 */
#include "rules/Rules.h"
#include "support/ScreenTest.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

class CardItemTest : public ScreenTest {
 protected:
    using Event = CardItem::Event;

    CardItem& show(CardType type, CardData card, bool listens = true, bool canDrag = false) {
        const auto hear = [this](Event event, const Touch&) {
            // The event's numeric value is the index here, so the names must keep the order of the
            // enum, and an event with a value above 5 would need a new entry.
            constexpr std::array kNames{"began ", "", "drag ", "cancelled ", "showcard ", "ended "};
            events += kNames[static_cast<std::size_t>(event)];
        };
        auto& item = scene().add<CardItem>(game, type, shared(std::move(card)),
                                           listens ? CardItem::Callback(hear) : CardItem::Callback(), canDrag);
        item.at(center());
        script.step();
        return item;
    }
    CardData card(int lvl = 1, int star = 0) {
        // Level and star go into the record before info() is asked, because info() works out the
        // card data from that record.
        CardRecord record = game.rules.card.base(16);
        record.lvl = lvl;
        record.star = star;
        return game.rules.card.info(record);
    }
    std::string dragged(float x, float y) {
        events.clear();
        script.drag(480, 320, 480 + x, 320 + y, 0s);
        script.step(0.2s);
        return events;
    }
    // Searches the tree depth first for an exact picture name. A hidden node ends the search of
    // its whole branch, so a picture counts only when nothing from this node down to it is hidden.
    bool draws(const Node& node, std::string_view picture) {
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        if (!node.visible()) return false;
        return (sprite && sprite->picture() == picture) ||
               std::ranges::any_of(node.children(), [&](const auto& child) { return draws(*child, picture); });
    }

    std::string events;
};

TEST_F(CardItemTest, ATapEndsNearItsStart) {
    CardItem& item = show(CARD_SHOW_INFO, card(), true, true);
    // The tap limit holds for the two axes separately: (50, -50) still opens the card although the
    // finger went about 70 units, while 51 sideways doesn't. A drag needs more than 70 units along
    // the vertical, so 70 gives neither a tap nor a drag.
    EXPECT_EQ(dragged(50, -50), "began showcard ");
    EXPECT_EQ(dragged(51, 0), "began ended ");
    EXPECT_EQ(dragged(0, 70), "began ended ");
    EXPECT_EQ(dragged(0, 71), "began drag ended ");
    EXPECT_EQ(item.scale().x, 1);
    // What the first tap opens isn't opened twice.
    events.clear();
    script.tapAt(480, 320);
    script.tapAt(480, 320);
    EXPECT_EQ(events, "began showcard ");
}

TEST_F(CardItemTest, TheOwnerMayTakeTheCardAwayInItsCallback) {
    // The reference is declared before the card exists because the callback captures it and needs
    // the finished card. It turns false once the node is gone, which the last check relies on.
    Ref<CardItem> item;
    item = scene().add<CardItem>(
        game, CARD_ATWAR, shared(card()),
        [&](Event event, const Touch&) {
            if (event == Event::drag || event == Event::showcard) item->remove();
        },
        true);
    item->at(center());
    script.step();
    // 90 units are past the drag limit of 70, so the card is removed in the middle of its own
    // touch handling and must not use itself afterwards.
    dragged(0, 90);
    EXPECT_FALSE(item);
}

TEST_F(CardItemTest, NumbersAreColouredAgainstTheirReference) {
    CardData fighter = card();
    fighter.hp = fighter.hpBase = fighter.hpMax = 100;
    fighter.attack = fighter.attackOrigin = 40;
    CardItem& item = show(CARD_ATWAR, fighter);
    constexpr Color green{133, 254, 61}, amber{255, 192, 0}, red{255, 96, 80};
    // With a base of 100, 150 is above it and green, 100 equals it and is white, 51 is below it
    // and amber, and 50 and 0 are red. The pair 51 and 50 pins the edge of red.
    const std::tuple<int, Color> cases[] = {{150, green}, {100, kWhite}, {51, amber}, {50, red}, {0, red}};
    int before = 100;
    for (const auto& [hp, color] : cases) {
        // addHp() takes the new values, not a difference, and returns the change: going from 100
        // to 150 gives 50, then from 150 to 100 gives -50.
        const auto change = item.addHp({.hp = hp, .hpBase = 100, .hpMax = 200});
        EXPECT_EQ(change.hp, hp - before);
        EXPECT_EQ(item.labelHp->text(), join("x", hp));
        EXPECT_EQ(item.labelHp->color(), color) << hp;
        before = hp;
    }
    // The same numbers again change nothing, whatever the reference.
    item.addHp({.hp = 0, .hpBase = 0, .hpMax = 200});
    EXPECT_EQ(item.dataCard->hpOrigin, 100);
    // An attack that stays at 40 returns 0 and keeps the old reference of 40, although 10 was
    // passed. The next call raises it to 60 against 40, which returns 20 and turns the label
    // green.
    EXPECT_EQ(item.addAttack(40, 10), 0);
    EXPECT_EQ(item.dataCard->attackOrigin, 40);
    EXPECT_EQ(item.addAttack(60, 40), 20);
    EXPECT_EQ(item.labelAttack->color(), green);
    // Unlike addHp(), this takes a difference. A loss greater than the maximum stops at 0 instead
    // of going negative.
    item.addMaxHp(-500);
    EXPECT_EQ(item.dataCard->hpMax, 0);
}

TEST_F(CardItemTest, StarsAndLevelsShowOnTheFaces) {
    CardData ranked = card(1, 5);
    ranked.isPaiweisai = true;
    // Three stars show as stars, and eight show the other sign in their place. A ranked card hides
    // its star plate but keeps the sign that its five stars bring. On the little face, level 2
    // takes frame 1 and level 13 takes frame 7.
    const std::tuple<CardType, CardData, const char*, bool> cases[] = {
        {CARD_SHOW_INFO, card(1, 3), "card_star.png", true},
        {CARD_SHOW_INFO, card(1, 3), "card_tran.png", false},
        {CARD_SHOW_INFO, card(1, 8), "zi_feisheng.png", true},
        {CARD_SHOW_INFO, card(1, 8), "card_star.png", false},
        {CARD_SHOW_INFO, ranked, "card_star_di.png", false},
        {CARD_SHOW_INFO, ranked, "card_tran.png", true},
        {CARD_FORCE_LITTLE, card(1, 8), "fb_star.png", false},
        {CARD_FORCE_LITTLE, card(2), "xiaotouxiang-kuang_1.png", true},
        {CARD_FORCE_LITTLE, card(13), "xiaotouxiang-kuang_7.png", true},
        // A number that no table has comes from a peer.
        {CARD_SHOW_INFO, card(99), "ka-jin.png", true}};
    for (const auto& [type, data, picture, shown] : cases) {
        CardItem& item = show(type, data);
        EXPECT_EQ(draws(item, picture), shown) << picture << " on type " << type;
        item.remove();
    }
}

TEST_F(CardItemTest, ATransformedCardShowsItsFrameInPlaceOfTheSign) {
    CardData transformed = card(1, 4);
    EXPECT_TRUE(draws(show(CARD_ATWAR, transformed), "card_tran.png"));
    transformed.isTransformer = true;
    CardItem& item = show(CARD_ATWAR, transformed);
    EXPECT_TRUE(draws(item, "zhandoukuang-bianshen1.png"));
    EXPECT_FALSE(draws(item, "card_tran.png"));
    // A battle may have taken the sign away before.
    item.trans->remove();
    // There is no check after this call: the test passes if transform() copes with a sign that is
    // already gone.
    item.transform();
}

}  // namespace
}  // namespace shanhe
