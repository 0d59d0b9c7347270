/*
 * Draws lords and heroes by card id and reports when the player's name or avatar changes. A lord's
 * avatar first goes through avatarCard, so an unknown one still gives a picture. addFramedCard
 * takes its id as it is and only chooses another background when the card table lacks it.
 */
#include "widgets/Avatar.h"

#include "base/Log.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/NineSlice.h"
#include "nodes/Sprite.h"
#include "player/User.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Life.h"

namespace shanhe {

SharedCard avatarCard(const Rules& rules, int id) {
    // An id that the table lacks becomes 1 before base and info are asked.
    return shared(rules.card.info(rules.card.base(rules.card.data().contains(id) ? id : 1)));
}

ink::Clip& addLordPicture(const Game& game, ink::Node& parent, int avatar) {
    return addCardPicture(parent, avatarCard(game.rules, avatar)->id);
}

ink::Clip& addCardPicture(ink::Node& parent, int card) {
    auto& window = parent.add<ink::Clip>("lord_window.png");
    auto& picture = window.add<ink::Sprite>(ink::join("card_", card, ".png"));
    window.setSize(picture.size());
    picture.setPosition(window.box().center());
    breathe(picture);
    return window;
}

void addFramedCard(const Game& game, ink::Node& parent, int card, ink::Size size, ink::Vec2 place) {
    auto& window = parent.add<ink::Clip>(size).at(place);
    const auto fill = [&](std::string picture) -> ink::Sprite& {
        auto& sprite = window.add<ink::Sprite>(std::move(picture)).at(window.box().center());
        // Height alone sets the scale: a picture 400 high in a window 200 high gets 0.5, however
        // wide it is.
        return sprite.scaled(size.height / sprite.size().height);
    };
    // The story's people are in no table of cards, and of no kingdom.
    const CardRules& cards = game.rules.card;
    fill(std::string(cardBackground(cards.data().contains(card) ? cards.conf(card).profession : kProfessionNpc)));
    breathe(fill(ink::join("card_", card, ".png")));
    parent.add<ink::NineSlice>("profile_frame.png", ink::Size{size.width + 16, size.height + 16}).at(place);
}

std::string lordName(const Game& game) {
    return game.user.nickname == "-" ? game.texts.getLanguage("wumingzhugong") : game.user.nickname;
}

void onNewLord(const Game& game, ink::Node& node, std::function<void()> taken) {
    const auto lord = [&user = game.user] { return std::pair(user.avatar, user.nickname); };
    // The pair known at the start is the first reference, so the present lord isn't reported. It
    // is renewed before the callback, and one change is told once.
    node.every(ink::Seconds(0.1), [lord, taken = std::move(taken), known = lord()]() mutable {
        if (lord() == known) return;
        known = lord();
        taken();
    });
}

}  // namespace shanhe
