/*
 * Shows two championship rankings in one list, with a tab for each. A tapped tab goes through
 * ask(), which requests that stage's ranking from the server, and the answer fills the list, each
 * row being turned into a RankLine by tell(). A failed request changes neither the list nor the
 * lit tab.
 */
#include "arena/ChampionshipRanks.h"

#include "core/Game.h"
#include "core/ServerList.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

struct Stage {
    const char* request;
    const char* title;
};
// The order gives the tab numbers: tab 1 asks for kStages[0], tab 2 for kStages[1]. A new stage
// needs only a row here, and room for its button.
constexpr Stage kStages[] = {{"pvpscore#rank", "jifensai"}, {"pvpfinal#rank", "baqiangsai"}};

constexpr Size kList{640, 360};

}  // namespace

ChampionshipRanks::ChampionshipRanks(Game& game)
    : StonePopup(game, {700, 500}, game.texts.getLanguage("paihangbang")),
      tabs_([this](int chosen) { ask(chosen); }),
      list_(box.add<RankList>(game, kList)) {
    named(kName);
    opensAsPage();
    const float middle = box.size().width / 2;
    list_.at(middle, 22 + kList.height / 2);
    float x = middle - 85;
    for (const Stage& stage : kStages) {
        tabs_.add(box.add<Button>(game, tabLook({150, 46})).titled(text(stage.title)).at(x, 412)).named(stage.title);
        x += 170;
    }
    ask(1);
}

void ChampionshipRanks::ask(int chosen) {
    game.server.ask(*this, kStages[chosen - 1].request, {}, [this, chosen](const Reply& reply) {
        if (!reply) return;
        // Answers may cross: the tab goes with what is shown.
        tabs_.light(chosen);
        list_.show(reply.data()["rankusers"], [this](const Value& row) { return tell(row); });
    });
}

// A lord whose server isn't in the list gets a stock text instead of its name, and a row without a
// score leaves the figure empty.
RankLine ChampionshipRanks::tell(const Value& row) const {
    const Value& who = row["uinfo"];
    const ServerEntry* server = game.servers.getServerById(who["serverid"].text());
    return {.player = who,
            .name = who["nickname"].text(),
            .detail = join(text("zhanli"), "：", who["zhanli"].toInt(), "　",
                           server ? server->name : text("tiantishiweixiaodui")),
            .figure = row.has("score") ? text("xjifenfen", {{"fen", row["score"]}}) : std::string()};
}

}  // namespace shanhe
