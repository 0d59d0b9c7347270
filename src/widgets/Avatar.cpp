#include "widgets/Avatar.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "player/User.h"
#include "rules/Rules.h"

namespace shanhe {

SharedCard avatarCard(const Rules& rules, int id) {
    return shared(rules.card.info(rules.card.base(rules.card.data().contains(id) ? id : 1)));
}

std::string lordName(const Game& game) {
    return game.user.nickname == "-" ? game.texts.getLanguage("wumingzhugong") : game.user.nickname;
}

}  // namespace shanhe
