/*
 * Shows cards in the hand, on the field and in the smaller looks, all built from the rules' own
 * tables. Each card starts as a base record, gets a level and stars, and becomes shared card data
 * that a card item then draws. The field cards are changed after they are made, to show the states
 * of a battle.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

// Level and stars must be set on the record before info() is called, since the card's figures are
// worked out from it.
SharedCard cardOf(Game& game, int id, int lvl, int star) {
    CardRecord record = game.rules.card.base(id);
    record.lvl = lvl;
    record.star = star;
    CardData card = game.rules.card.info(record);
    // The card starts unhurt and unboosted: its base and greatest health equal its present health,
    // and its original attack equals its attack.
    card.hpBase = card.hpMax = card.hp;
    card.attackOrigin = card.attack;
    return shared(std::move(card));
}

}  // namespace

void fillCards(Game& game, Node& page) {
    // As large as in a battle's hand.
    const std::tuple<int, int, int> hand[] = {{1, 1, 1}, {16, 3, 3}, {28, 5, 5}, {15, 9, 7}, {9, 13, 8}};
    float x = 88;
    for (const auto& [id, lvl, star] : hand) {
        page.add<CardItem>(game, CARD_SHOW_INFO, cardOf(game, id, lvl, star)).scaled(0.47f).at(x, 304);
        x += 170;
    }

    // On the field: fresh, stronger, wounded, transformed, and turned into something else.
    const auto fighter = [&](int id, int star, float at) -> CardItem& {
        const SharedCard card = cardOf(game, id, 5, star);
        // Replaces whatever skills the card had, before the item is made from it. Each fighter has
        // card data of its own, so a change to one leaves the others alone.
        card->skills = {{.id = 5}, {.id = 1}};
        auto& item = page.add<CardItem>(game, CARD_ATWAR, card).at(at, 82);
        item.setAttackColor();
        item.setHpColor();
        return item;
    };
    fighter(16, 3, 66);
    CardItem& wounded = fighter(37, 5, 187);
    wounded.updateHp(wounded.dataCard->hp / 3);
    // The new value lies 200 above the attackOrigin that cardOf stored, so this card has lost
    // health and gained attack at once.
    wounded.updateAttack(wounded.dataCard->attack + 200);
    fighter(28, 4, 308).transform();
    fighter(22, 2, 429).sheepCard();
    fighter(30, 2, 550).bingCard();
    page.add<CardItem>(game, CARD_HERO, cardOf(game, 13, 1, 0)).at(672, 82);
    page.add<CardItem>(game, CARD_HERO_TITLE, cardOf(game, 9, 1, 0)).scaled(0.6f).at(766, 40);
    page.add<CardItem>(game, FRIEND_LITTLE, cardOf(game, 2, 5, 0)).scaled(0.7f).at(766, 122);
    page.add<CardItem>(game, CARD_PREVIEW, cardOf(game, 7, 7, 3)).scaled(0.2f).at(838, 82);
}

}  // namespace shanhe
