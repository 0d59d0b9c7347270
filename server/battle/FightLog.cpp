/*
 * Writes a battle down as fights made of steps made of records, and turns fighters and lord skills
 * into values for the client. part() and step() write nothing themselves: they set what the next
 * record has to open, so several calls in a row leave no empty fight or step. The add() with a
 * kind and cast() both build a record and end in add(Value), the one place that appends. take()
 * hands over what has gathered and starts anew.
 */
#include "server/battle/FightLog.h"

namespace shanhe::server {

void FightLog::add(Record kind, const Fighter& caster, const Fighter* target, Value::Map more) {
    if (!watched_) return;
    // What is absent reads as no and as nothing.
    std::erase_if(more,
                  [](const auto& field) { return !field.second || (field.second.isTable() && field.second.empty()); });
    const auto& affected = target ? *target : caster;
    // merge() leaves alone a key that is there already, so a field that the caller gave wins over
    // the same one read from the fighter.
    more.merge(Value::Map{{"id", static_cast<int>(kind)},
                          {"caster", caster.place()},
                          {"target", affected.place()},
                          {"hp", affected.hp},
                          {"hpBase", affected.hpBase},
                          {"hpMax", affected.hpMax},
                          {"attack", affected.attack},
                          {"attackOrigin", affected.attackOrigin}});
    add(Value(std::move(more)));
}

void FightLog::add(Value record) {
    if (!watched_) return;
    // After part() a record opens a fight and, by the second test, its first step too. After
    // step() it opens a step alone, and otherwise it joins the open one, so back() is never asked
    // of an empty list.
    if (next_ == Next::Fight) fights_.emplace_back();
    if (next_ != Next::Record) fights_.back().emplace_back();
    next_ = Next::Record;
    fights_.back().back().push_back(std::move(record));
}

void FightLog::cast(int skill, const Fighter& caster, const std::vector<Fighter*>& targets) {
    if (!watched_) return;
    auto places = Value::list();
    for (const auto* target : targets) places.add(target->place());
    add(Value::map({{"id", skill}, {"caster", caster.place()}, {"target", std::move(places)}}));
}

std::vector<Fight> FightLog::take() {
    // Without this the next record would look for the last fight in a list that is empty by then.
    part();
    return std::exchange(fights_, {});
}

Value cardValue(const Fighter& card) {
    auto skills = Value::list();
    for (const auto& skill : card.skills) skills.add(Value::map({{"id", skill.id}, {"lvl", skill.lvl}}));
    auto value = Value::map({{"seq", card.seq},
                             {"cid", card.cid},
                             {"id", card.id},
                             {"lvl", card.lvl},
                             {"star", card.star},
                             {"zhanli", card.zhanli},
                             {"hp", card.hp},
                             {"hpBase", card.hpBase},
                             {"hpMax", card.hpMax},
                             {"attack", card.attack},
                             {"attackOrigin", card.attackOrigin},
                             {"skills", std::move(skills)}});
    if (card.isMerged) value.set("isTransformer", true);
    return value;
}

Value lordValue(const Fighter& lord, const std::vector<LordSkill>& skills) {
    auto list = Value::list();
    for (const auto& skill : skills) list.add(Value::map({{"id", skill.id}, {"lvl", skill.lvl}}));
    return Value::map({{"id", lord.id},
                       {"lvl", lord.lvl},
                       {"hp", lord.hp},
                       {"hpBase", lord.hpBase},
                       {"hpMax", lord.hpMax},
                       {"skills", std::move(list)}});
}

Value openSlots(const std::vector<LordSkill>& skills) {
    auto open = Value::list();
    for (const auto& skill : skills) open.add(skill.lock ? 0 : 1);
    return open;
}

}  // namespace shanhe::server
