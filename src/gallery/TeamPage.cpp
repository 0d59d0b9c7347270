#include "core/Game.h"
#include "gallery/Pages.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/ForceItem.h"

namespace shanhe {

void fillTeam(Game& game, Node& page) {
    constexpr int kCards = 9;
    Force force(game.rules);
    std::vector<int> cids;
    for (const int id : game.rules.card.ids()) {
        if (cids.size() == kCards) break;
        CardRecord card = game.rules.card.base(id);
        card.cid = static_cast<int>(cids.size()) + 1;
        force.addcard(card);
        cids.push_back(card.cid);
    }
    force.setteamcards(1, cids);
    page.add<ForceItem>(game, force, ForceView{.hero = 22, .lvl = 5, .deadcids = {2}, .byijian = true, .bself = true})
        .at(480, 210);
}

}  // namespace shanhe
