/*
 * Fills in what a card widget shows, taken from the rules for the card's level and star and its
 * side's force.
 */
#include "battle/playback/CardRecords.h"

#include "battle/playback/Board.h"
#include "core/Game.h"
#include "rules/Rules.h"

namespace shanhe {

ink::Value completeCard(const Board& board, int chair, ink::Value card) {
    const CardRules& rules = board.game.rules.card;
    CardRecord record = rules.base(card["id"].toInt());
    // A record without a level counts as level 1.
    record.lvl = card["lvl"].toInt(1);
    record.star = card["star"].toInt();
    const CardInfo info = rules.info(record, &board.dataFight[chair].force);
    card.set("profession", info.profession).set("xiyoudu", info.xiyoudu).set("jie", info.jie);
    return card;
}

}  // namespace shanhe
