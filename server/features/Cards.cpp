#include "rules/Rules.h"
#include "server/Features.h"
#include "server/Purse.h"
#include "server/World.h"

namespace shanhe::server {
namespace {

Value compose(Call& call) {
    auto& force = call.player.force;
    const auto& rules = call.world.rules;
    const int id = call.data["id"].toInt();
    if (force.get_my_card_by_id(id)) return refused(kHasAlready);
    if (const int code = pay(call.player, rules.card.calhecheng(id), rules)) return refused(code);
    auto card = rules.card.base(id);
    card.cid = static_cast<int>(force.getallcards().size()) + 1;
    force.addcard(card);
    return Value::map({{"id", id}});
}

Value raiseLevel(Call& call) {
    const auto& rules = call.world.rules;
    auto card = owned(call.player.force.get_my_card_by_cid(call.data["cid"].toInt()));
    if (!CardRules::canshengji(card) || card.lvl >= rules.card.maxlvl(static_cast<int>(call.player.amount("lvl"))))
        return refused(kHighest);
    if (const int code = pay(call.player, rules.card.calshengji(card.id, card.lvl), rules)) return refused(code);
    ++card.lvl;
    call.player.force.addcard(card);
    return Value::map({{"updatecard", card.value()}});
}

Value raiseStar(Call& call) {
    const auto& rules = call.world.rules;
    auto& force = call.player.force;
    auto card = owned(force.get_my_card_by_cid(call.data["cid"].toInt()));
    if (card.star >= CardRules::getlimitstar()) return refused(kHighest);
    if (const int code = pay(call.player, rules.card.calstar(card.id, card.star), rules)) return refused(code);
    ++card.star;
    // Ascending changes the card's own skill, so the attached one comes off.
    if (card.star == CardRules::getlimitstar() && card.scid != 0) {
        auto skill = owned(force.get_my_skill_by_cid(card.scid));
        skill.ccid = card.scid = 0;
        force.addskill(skill);
    }
    force.addcard(card);
    return Value::map({{"updatecard", card.value()}});
}

}  // namespace

void addCards(Features& features) {
    features["force#hecheng"] = compose;
    features["force#cardshengji"] = raiseLevel;
    features["force#cardshengxing"] = raiseStar;
}

}  // namespace shanhe::server
