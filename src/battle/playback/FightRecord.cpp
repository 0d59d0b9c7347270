/*
 * Turns the server's loosely typed value for one battle step into a FightRecord with plain fields.
 * Positions become places, lists become vectors, and numbers whose absence matters stay optional,
 * while the whole value is kept alongside for rarer fields.
 */
#include "battle/playback/FightRecord.h"

namespace shanhe {

using ink::Value;

namespace {

// Keeps a missing number apart from a 0 that was sent: the first leaves a card's value alone, the
// second sets it to 0.
std::optional<int> numberIn(const Value& value) {
    if (value.isNil()) return {};
    return value.toInt();
}

template <typename T, typename Read>
std::vector<T> listIn(const Value& list, Read read) {
    std::vector<T> items;
    list.each([&](const Value::Key&, const Value& item) { items.push_back(read(item)); });
    return items;
}

int number(const Value& value) {
    return value.toInt();
}
Place place(const Value& value) {
    return Place::at(value.toInt());
}
FightRecord::Detail detail(const Value& value) {
    return {value["sid"].toInt(), value["buf"].toInt()};
}

}  // namespace

// The initializers must follow the order in which the struct declares its fields. isReconn isn't
// among them and keeps its default of false.
FightRecord FightRecord::from(const Value& value) {
    FightRecord record{.id = value["id"].toInt(),
                       .caster = place(value["caster"]),
                       .target = {},
                       .targets = {},
                       .sid = value["sid"].toInt(),
                       .buf = value["buf"].toInt(),
                       .state = value["state"].toInt(),
                       .hp = numberIn(value["hp"]),
                       .hpBase = numberIn(value["hpBase"]),
                       .hpMax = numberIn(value["hpMax"]),
                       .attack = numberIn(value["attack"]),
                       .attackOrigin = numberIn(value["attackOrigin"]),
                       .damage = value["damage"].toInt(),
                       .block = value["block"].toInt(),
                       .ispure = static_cast<bool>(value["ispure"]),
                       .isDoublehit = static_cast<bool>(value["isDoublehit"]),
                       .bDodge = static_cast<bool>(value["bDodge"]),
                       .blockdetails = listIn<Detail>(value["blockdetails"], detail),
                       .attackdetails = listIn<Detail>(value["attackdetails"], detail),
                       .rmstate = {},
                       .rmbuf = listIn<int>(value["rmbuf"], number),
                       .data = value};
    const Value& target = value["target"];
    record.targets = target.isTable() ? listIn<Place>(target, place) : std::vector{place(target)};
    // Positions that are nowhere drop out before the first is taken. Targets 0, 8 and 2 leave
    // chair 2 lane 1 and chair 1 lane 1, and the former becomes target. If none is left,
    // affected() falls back on the caster.
    std::erase(record.targets, Place{});
    if (!record.targets.empty()) record.target = record.targets.front();
    if (const Value& states = value["rmstate"]; !states.isNil()) record.rmstate = listIn<int>(states, number);
    return record;
}

}  // namespace shanhe
