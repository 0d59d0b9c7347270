#include "core/Game.h"
#include "gallery/Pages.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

SharedCard cardOf(Game& game, int id, int lvl, int star) {
    CardRecord record = game.rules.card.base(id);
    record.lvl = lvl;
    record.star = star;
    return shared(game.rules.card.info(record));
}

}  // namespace

void fillCards(Game& game, Node& page) {
    constexpr std::array kHeroes{1, 16, 28, 37, 5, 15, 9};
    for (int i = 0; i < 7; ++i) {
        const int id = kHeroes[static_cast<std::size_t>(i)];
        const float x = 66 + 124.0f * static_cast<float>(i);
        const SharedCard card = cardOf(game, id, 1 + 2 * i, i + 2);
        page.add<CardItem>(game, CARD_SHOW_INFO, card,
                           [card](CardItem::Event event, const Touch&) {
                               if (event == CardItem::Event::showcard) log::info("card ", card->id);
                           })
            .scaled(0.33f)
            .at(x, 340);
        page.add<CardItem>(game, CARD_FORCE_LITTLE, cardOf(game, id, 2 + i, i + 2)).at(x, 190);
        page.add<CardItem>(game, CARD_ATWAR, cardOf(game, id, 1, i + 1)).at(x, 74);
    }
}

}  // namespace shanhe
