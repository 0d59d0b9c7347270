/*
 * Sorts the groups it is given by `_rank` and passes them to the base class, which calls fill for
 * the rows that the table shows. A row carries its place, an emblem that opens the group's own
 * layer, the shortened name and the activity total.
 */
#include "guild/ArmyRankLayer.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Texts.h"
#include "core/Words.h"
#include "guild/Emblem.h"
#include "guild/GuildRow.h"
#include "ui/MoreHint.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {

ArmyRankLayer::ArmyRankLayer(Game& game, const LayerArgs& args)
    : GuildListPopup(game, {600, 400}, {580, 90}, game.texts.getLanguage("gonghuipaiming"), args, 58) {
    named("guildRanks");
    std::vector<Value> sorted;
    args.data.each([&](const Value::Key&, const Value& guild) { sorted.push_back(guild); });
    // Ascending, and stable, so groups with an equal `_rank` stay in the order in which they came.
    // The place drawn in a row is its position after this sort, not `_rank` itself: ranks 2, 2 and
    // 5 show as 1, 2 and 3.
    std::ranges::stable_sort(sorted, {}, [](const Value& guild) { return guild["_rank"].integer(); });
    showRows(Value(std::move(sorted)), "zanwupaiming");
    addMoreHint(list);
}

void ArmyRankLayer::fill(Group& cell, const Value& guild, int place) {
    constexpr int kWidest = 10;
    const float middle = cell.size().height / 2;
    addPlace(cell, place, {46, middle});
    addEmblem(game, cell, guild["avatar"].toInt(1),
              [this, guild] { game.layers.open(game, "ArmyInfoLayer", ownScene(), {.data = guild}); })
        .scaled(0.48f)
        .at(120, middle);
    cell.add<Label>(getShortName(guild["name"].text(), kWidest, kWidest), 22)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .at(172, middle);
    cell.add<Label>(join(text("leijihuoyuedu"), "：", guild["leijihuoyuedu"].integer()), 20)
        .tinted({255, 214, 120})
        .shrunkTo(220)
        .anchored(1, 0.5f)
        .at(cell.size().width - 34, middle);
}

}  // namespace shanhe
