/*
 * Gives the pages of both championship stages their common part: the tools for rewards and
 * rankings, and the word to the server when a page goes.
 */
#include "arena/ChampionshipPanel.h"

#include "arena/ChampionshipRanks.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/RewardTable.h"

namespace shanhe {

// `stage` names the node and also begins the request sent on leaving.
ChampionshipPanel::ChampionshipPanel(Game& game, const char* stage, std::string page, std::function<void()> back)
    : ToolPage(game, "gl_wdzy", std::move(page), std::move(back)), stage_(stage) {
    named(stage);
}

// Every removal must come through here to reach the server: "pvpfinal" sends "pvpfinal#leave".
void ChampionshipPanel::removeSelf() {
    game.server.send(join(stage_, "#leave"));
    remove();
}

ToolPage::Tool ChampionshipPanel::rewards() {
    return {"res_saijijiangli", [this] {
                const Value& bonuses = game.rules.table("pvpfinalbonus");
                open<RewardTable>(text("jiangliyulan"),
                                  std::vector<RewardTable::Page>{
                                      {text("quanfupaiming"), text("saijiijanglijz"), bonuses["scorebonus"], "dixming"},
                                      {text("zhengbasai"), text("tesujanglijz"), bonuses["finalbonus"], "dixming"}});
            }};
}

ToolPage::Tool ChampionshipPanel::ranks() {
    return {"res_paihangbang", [this] {
                // The list is looked up by name in the scene, so a second tap doesn't stack
                // another.
                if (!ownScene().child(ChampionshipRanks::kName)) open<ChampionshipRanks>();
            }};
}

}  // namespace shanhe
