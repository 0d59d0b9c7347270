/*
 * Builds one sample team out of fixed ids and shows it on a gallery page. Each card, skill, medal
 * and piece of equipment goes into a local Force and its id into a list; the lists then make up
 * team 1, the one the ForceItem at the end is told to show.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/ForceItem.h"

namespace shanhe {

void fillTeam(Game& game, Node& page) {
    Force force(game.rules);
    std::vector<int> cards, equps, spells, medals;
    for (const int id : {1, 16, 28, 37, 5, 15, 9, 22, 30}) {
        CardRecord card = game.rules.card.base(id);
        card.cid = id;
        // Level and star follow from the id: card 37 gets level 37 % 13 + 1 = 12 and star 37 % 9 =
        // 1.
        card.lvl = id % 13 + 1;
        card.star = id % 9;
        force.addcard(card);
        cards.push_back(id);
    }
    for (const int id : {1, 2, 3}) {
        force.addequp({.cid = id, .id = id, .star = id});
        equps.push_back(id);
    }
    for (const int id : {76, 79, 75}) {
        force.addskill({.cid = id, .id = id});
        spells.push_back(id);
    }
    for (const int id : {3, 7, 15}) {
        force.addmedal({.cid = id, .id = id, .lvl = id == 15 ? 21 : 4, .count = 20});
        medals.push_back(id);
    }
    force.setteamcards(1, cards);
    force.setteamequps(1, equps);
    force.setteamheroskill(1, spells);
    force.setteammedal(1, medals);
    page.add<ForceItem>(game, force,
                        ForceView{.hero = 1, .lvl = 30, .teamno = 1, .deadcids = {15}, .byijian = true, .bself = true})
        .at(kPageSize.width / 2 + 10, kPageSize.height / 2 - 20)
        .scaled(0.9f);
}

}  // namespace shanhe
