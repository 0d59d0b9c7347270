/*
 * Makes cards and raises their level or star. Each raise works on a copy of the owned card: it
 * checks the limit, pays, changes the copy and puts it back with addcard, so a refusal leaves the
 * card as it was.
 */
#include "server/features/Compose.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

Value composeCard(Call& call) {
    const auto& force = call.player.force;
    const int code = compose(call, call.world.rules.card, force.getallcards(), &Force::addcard);
    return code ? refused(code) : Value::map({{"id", call.data["id"]}});
}

Value raiseLevel(Call& call) {
    const auto& rules = call.world.rules;
    auto card = owned(call.player.force.get_my_card_by_cid(call.data["cid"].toInt()));
    if (!CardRules::canshengji(card) || card.lvl >= rules.card.maxlvl(static_cast<int>(call.player.amount("lvl"))))
        return refused(kAtHighest);
    // The price is that of the present level, so it must be asked before the level goes up.
    if (const int code = pay(call.player, rules.card.calshengji(card.id, card.lvl), rules)) return refused(code);
    ++card.lvl;
    call.player.force.addcard(card);
    return Value::map({{"updatecard", card.value()}});
}

Value raiseStar(Call& call) {
    const auto& rules = call.world.rules;
    auto& force = call.player.force;
    auto card = owned(force.get_my_card_by_cid(call.data["cid"].toInt()));
    if (card.star >= CardRules::getlimitstar()) return refused(kAtHighest);
    if (const int code = pay(call.player, rules.card.calstar(card.id, card.star), rules)) return refused(code);
    ++card.star;
    // Ascending changes the card's own skill, so the attached one comes off.
    if (card.star == CardRules::getlimitstar() && card.scid != 0) {
        // Card and skill name each other, so both ends are cleared together. The skill is stored
        // here and the card just below; storing only one would leave a link to a partner that no
        // longer knows of it.
        auto skill = owned(force.get_my_skill_by_cid(card.scid));
        skill.ccid = card.scid = 0;
        force.addskill(skill);
    }
    force.addcard(card);
    call.player.endLesson("cardshengxing");
    return Value::map({{"updatecard", card.value()}});
}

}  // namespace

void addCards(Features& features) {
    features["force#hecheng"] = composeCard;
    features["force#cardshengji"] = raiseLevel;
    features["force#cardshengxing"] = raiseStar;
}

}  // namespace shanhe::server
