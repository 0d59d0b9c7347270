/*
 * Fills a popup with a ranking that the caller has already fetched, so it asks the server for
 * nothing itself. A Look picks the texts and field names, which lets one class serve both cups and
 * titles.
 */
#include "arena/HallOfFame.h"

#include "arena/RankList.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {

HallOfFame::HallOfFame(Game& game, const Look& look, const Value& data)
    : StonePopup(game, {660, 500}, game.texts.getLanguage("mingrentang")) {
    constexpr Size kList{600, 376};
    const float middle = box.size().width / 2;
    named("hallOfFame");
    opensAsPage();
    box.add<Label>(join(text(look.own), "：", data[look.mine].toInt()), 20).tinted(kFontColor).at(middle, 420);
    auto& list = box.add<RankList>(game, kList);
    list.at(middle, 22 + kList.height / 2);
    // The list keeps this function and calls it for rows later, so `look` is captured by value.
    list.show(data["rankusers"], [this, look](const Value& row) {
        const Value& who = row["uinfo"];
        return RankLine{.player = who,
                        .name = who["nickname"].text(),
                        .detail = join(text("zhanli"), "：", who["zhanli"].toInt()),
                        .figure = join(text(look.words), "：", row[look.figure].toInt())};
    });
}

}  // namespace shanhe
