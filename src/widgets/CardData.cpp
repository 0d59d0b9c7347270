/*
 * Turns a server record into the card data that widgets show. Fields that the record lacks get
 * defaults, some of them taken from other fields, so hp and attack must be read before the numbers
 * that fall back on them.
 */
#include "widgets/CardData.h"

namespace shanhe {

CardData CardData::from(const Value& record) {
    const auto number = [&](const char* field, int missing = 0) { return record[field].toInt(missing); };
    CardData card;
    card.seq = number("seq");
    card.cid = number("cid");
    card.id = number("id");
    card.lvl = number("lvl", 1);
    card.star = number("star");
    card.hp = number("hp");
    // A record with only hp 30 gets 30 as base, origin and maximum too, and so counts as unhurt.
    card.hpBase = card.hpOrigin = number("hpBase", card.hp);
    card.hpMax = number("hpMax", card.hp);
    card.attack = number("attack");
    card.attackOrigin = number("attackOrigin", card.attack);
    card.zhanli = number("zhanli");
    card.xiyoudu = number("xiyoudu");
    card.jie = number("jie");
    card.profession = number("profession");
    card.isPaiweisai = static_cast<bool>(record["isPaiweisai"]);
    card.isTransformer = static_cast<bool>(record["isTransformer"]);
    record["skills"].each([&](const Value::Key&, const Value& skill) {
        card.skills.push_back({.id = skill["id"].toInt(), .lvl = skill["lvl"].toInt(1)});
    });
    return card;
}

}  // namespace shanhe
