/*
 * Converts owned objects, rewards and table rows between Value and plain structs. Each from takes
 * the fields by key and gives absent ones a default; the value functions write the form that from
 * can read again. Lists of rewards go through RewardItem one by one and keep their order, and the
 * range and count rows read their bonuses the same way.
 */
#include "rules/Records.h"

#include <algorithm>
#include <array>

namespace shanhe {

CardRecord CardRecord::from(const Value& value) {
    return {
        .cid = value["cid"].toInt(),
        .id = value["id"].toInt(),
        .lvl = value["lvl"].toInt(1),
        .star = value["star"].toInt(),
        .sid = value["sid"].toInt(),
        .slvl = value["slvl"].toInt(1),
        .scid = value["scid"].toInt(),
    };
}

Value CardRecord::value() const {
    auto value = Value::map({{"cid", cid}, {"id", id}, {"lvl", lvl}, {"star", star}, {"sid", sid}, {"slvl", slvl}});
    // Written only when a skill is attached; from() reads an absent key as 0, so the record
    // survives the round trip.
    if (scid != 0) value.set("scid", scid);
    return value;
}

SkillRecord SkillRecord::from(const Value& value) {
    return {
        .cid = value["cid"].toInt(),
        .id = value["id"].toInt(),
        .lvl = value["lvl"].toInt(1),
        .ccid = value["ccid"].toInt(),
    };
}

Value SkillRecord::value() const {
    return Value::map({{"cid", cid}, {"id", id}, {"lvl", lvl}, {"ccid", ccid}});
}

EqupRecord EqupRecord::from(const Value& value) {
    return {
        .cid = value["cid"].toInt(),
        .id = value["id"].toInt(),
        .lvl = value["lvl"].toInt(1),
        .star = value["star"].toInt(),
    };
}

Value EqupRecord::value() const {
    return Value::map({{"cid", cid}, {"id", id}, {"lvl", lvl}, {"star", star}});
}

TokenRecord TokenRecord::from(const Value& value) {
    // A sync operation shortens the flag's name.
    const auto& free = value.has("cu") ? value["cu"] : value["canuse"];
    // Only the number 1 makes a token usable. value() always writes the long name, which from()
    // reads when "cu" is absent.
    return {
        .cid = value["cid"].toInt(),
        .lvl = value["lvl"].toInt(1),
        .canuse = free.toInt() == 1,
    };
}

Value TokenRecord::value() const {
    return Value::map({{"cid", cid}, {"lvl", lvl}, {"canuse", canuse ? 1 : 0}});
}

MedalRecord MedalRecord::from(const Value& value) {
    return {
        .cid = value["cid"].toInt(),
        .id = value["id"].toInt(),
        .lvl = value["lvl"].toInt(),
        .count = value["count"].toInt(),
    };
}

Value MedalRecord::value() const {
    return Value::map({{"cid", cid}, {"id", id}, {"lvl", lvl}, {"count", count}});
}

bool RewardItem::hasId(const std::string& kind) {
    // Kinds whose amount is written as a table with id and count. A new kind with ids has to be
    // added here, or value() writes its count alone and drops the id.
    static constexpr std::array kinds{"card", "hun", "skill", "sm", "equp", "em", "token"};
    return std::ranges::find(kinds, kind) != kinds.end();
}

RewardItem RewardItem::from(const Value& value) {
    RewardItem item{.kind = value["t"].text(), .op = value["op"].text()};
    // The kind is also the key of the amount: t "coin" with coin 50 is 50 coins, and t "card" with
    // a card table that holds only id 7 is one card 7.
    const auto& what = value[item.kind];
    // Reading goes by the shape of the amount and not by hasId, so a plain number leaves the id at
    // 0.
    if (what.isTable()) {
        item.id = what["id"].toInt();
        item.count = what["count"].integer(1);
    } else {
        item.count = what.integer();
    }
    return item;
}

Value RewardItem::value() const {
    auto value = Value::map({{"t", kind}});
    if (!op.empty()) value.set("op", op);
    if (hasId(kind)) {
        value.set(kind, Value::map({{"id", id}, {"count", count}}));
    } else {
        value.set(kind, count);
    }
    return value;
}

RewardList rewardsFrom(const Value& list) {
    RewardList rewards;
    list.each([&](const Value::Key&, const Value& item) { rewards.push_back(RewardItem::from(item)); });
    return rewards;
}

Value rewardsValue(const RewardList& rewards) {
    auto list = Value::list();
    for (const auto& reward : rewards) list.add(reward.value());
    return list;
}

FightBonusRow FightBonusRow::from(const Value& value) {
    return {.ca = value["ca"].toInt(), .ch = value["ch"].toInt(), .hh = value["hh"].toInt()};
}

FightBonusRow& FightBonusRow::operator+=(const FightBonusRow& other) {
    ca += other.ca;
    ch += other.ch;
    hh += other.hh;
    return *this;
}

RangeRow RangeRow::from(const Value& value) {
    RangeRow row{.s = value["s"].toInt(), .e = {}, .bonus = rewardsFrom(value["bonus"])};
    // Without "e" the optional stays empty and holds() has no upper limit: a row with s 11 then
    // takes 11 and everything above.
    if (value.has("e")) row.e = value["e"].toInt();
    return row;
}

CountBonusRow CountBonusRow::from(const Value& value) {
    return {.count = value["count"].toInt(), .bonus = rewardsFrom(value["bonus"])};
}

}  // namespace shanhe
