/*
 * Makes a player's head from his avatar; on showcard it sends user#uinfo with the uid and server
 * id, which the callback keeps in a value of its own, apart from the player data.
 */
#include "widgets/PlayerHead.h"

#include "core/Game.h"
#include "net/ServerLink.h"
#include "widgets/Avatar.h"

namespace shanhe {

using ink::Value;

CardItem& addPlayerHead(Game& game, ink::Node& parent, const Value& player) {
    const auto ask = [&game, who = Value::map({{"uid", player["uid"]}, {"serverid", player["serverid"]}})](
                         CardItem::Event event, const ink::Touch&) {
        if (event == CardItem::Event::showcard) game.server.send("user#uinfo", who);
    };
    auto& head = parent.add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, player["avatar"].toInt()), ask);
    head.named("head");
    return head;
}

}  // namespace shanhe
