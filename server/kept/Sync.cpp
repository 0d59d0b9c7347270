/*
 * Compares two states of a player and builds a block that holds only the differences. Flat tables
 * go through changed(), two dungeon lines are rewritten by stars(), and everything about cards,
 * items and teams is gathered by force() as a list of messages, "u" for an update and "d" for a
 * deletion. sync() puts these parts under their field names and leaves out the empty ones.
 */
#include "server/kept/Sync.h"

#include <cstdio>

#include "rules/Rules.h"

namespace shanhe::server {
namespace {

// Points into the map itself, so the result is good only while the map lives unchanged; nullptr
// for a key that isn't there.
template <typename Map>
auto known(const Map& map, const typename Map::key_type& key) {
    const auto entry = map.find(key);
    return entry == map.end() ? nullptr : &entry->second;
}

// Walks `after` alone, so a key that has vanished is not told. From {a: 1, b: 2} to {a: 1, b: 3,
// c: 0} comes {b: 3, c: 0}: a new key counts even with the value 0.
Value changed(const std::map<std::string, int>& before, const std::map<std::string, int>& after) {
    auto table = Value::map();
    for (const auto& [key, value] : after) {
        const auto* old = known(before, key);
        if (!old || *old != value) table.set(key, value);
    }
    return table;
}

/// Two of the lines take their news as a list of stars.
Value stars(const DungeonLine& before, const DungeonLine& after) {
    auto list = Value::list();
    changed(before.entries(), after.entries()).each([&](const Value::Key& key, const Value& star) {
        int dg = 0, xg = 0;
        // The key "3-2" becomes dg 3 and xg 2. A key without two such numbers is left out.
        if (std::sscanf(key.text().c_str(), "%d-%d", &dg, &xg) != 2) return;
        list.add(Value::map({{"t", "star"}, {"dg", dg}, {"xg", xg}, {"star", star}}));
    });
    return list;
}

class ForceNews {
 public:
    void update(const char* kind, Value value) {
        // `kind` serves twice, as the message's type and as the name of the field with the
        // content.
        list.add(Value::map({{"op", "u"}, {"t", kind}, {kind, std::move(value)}}));
    }

    // A record that is new or differs in anything is sent whole, not field by field.
    template <typename Records>
    void records(const char* kind, const Records& before, const Records& after) {
        for (const auto& [cid, record] : after) {
            const auto* old = known(before, cid);
            if (!old || *old != record) update(kind, record.value());
        }
    }

    // Goes through the ids of the rules, not through what the player holds, so a count that falls
    // from 30 to 0 is told as 0.
    template <typename Table, typename Count>
    void shards(const char* kind, const Table& table, Count count) {
        for (const auto& [id, row] : table) {
            const auto [before, after] = count(id);
            if (before != after) update(kind, Value::map({{"id", id}, {"count", after}}));
        }
    }

    Value list = Value::list();
};

Value force(const Force& before, const Force& after, const Rules& rules) {
    ForceNews news;
    news.records("card", before.getallcards(), after.getallcards());
    news.records("skill", before.getallskills(), after.getallskills());
    news.records("medal", before.getallmedals(), after.getallmedals());
    news.records("equp", before.getallequps(), after.getallequps());
    news.records("token", before.getalltokens(), after.getalltokens());
    // records() sees only what is in `after`, so tokens that are gone need a pass over `before`.
    // Of the five kinds of records, only tokens are reported as deleted.
    for (const auto& [cid, token] : before.getalltokens()) {
        if (!after.get_my_token_by_cid(cid)) news.list.add(Value::map({{"op", "d"}, {"t", "token"}, {"cid", cid}}));
    }
    news.shards("hun", rules.card.data(), [&](int id) { return std::pair(before.gethun(id), after.gethun(id)); });
    news.shards("sm", rules.skill.data(), [&](int id) { return std::pair(before.getsm(id), after.getsm(id)); });
    news.shards("em", rules.equp.data(), [&](int id) { return std::pair(before.getem(id), after.getem(id)); });

    const auto set = [&](const char* field, int teamno) {
        news.list.add(Value::map({{"op", "u"}, {"t", "teamset"}, {field, teamno}}));
    };
    if (before.getAttackTeamNO() != after.getAttackTeamNO()) set("attack", after.getAttackTeamNO());
    if (before.getDefTeamNO() != after.getDefTeamNO()) set("def", after.getDefTeamNO());

    // Pairs each field name with the getter that reads it, so that one loop can compare all the
    // lists of a team.
    static constexpr std::pair<const char*, const std::vector<int>& (Force::*)(int) const> kLists[] = {
        {"teamcard", &Force::getTeamCard},           {"teammedals", &Force::getTeamMedal},
        {"teamequp", &Force::getTeamEqup},           {"teamtoken", &Force::getTeamToken},
        {"teamheroskill", &Force::getTeamHeroSkill}, {"teamtokenlvls", &Force::getTeamTokenLvls},
    };
    for (int teamno = 1; teamno <= 5; ++teamno) {
        for (const auto& [field, read] : kLists) {
            const auto& cids = (after.*read)(teamno);
            // Order counts: the same cids in other places are a change, and the whole list is
            // sent. A team with two changed lists gets two messages.
            if ((before.*read)(teamno) == cids) continue;
            news.list.add(Value::map({{"op", "u"}, {"t", "teamedit"}, {"teamno", teamno}, {field, listValue(cids)}}));
        }
    }
    return news.list;
}

}  // namespace

Value sync(const Player& before, const Player& after, const Rules& rules) {
    auto block = Value::map();
    // Drops empty news, so that a field in the block means that something in it changed.
    const auto tell = [&](const char* field, Value news) {
        if (!news.empty()) block.set(field, std::move(news));
    };
    auto userinfo = Value::map();
    // Only fields that `after` has are compared; one that exists in `before` alone brings no news.
    after.userinfo.each([&](const Value::Key& field, const Value& value) {
        if (before.userinfo[field] != value) userinfo.set(field, value);
    });
    tell("userinfo", std::move(userinfo));
    tell("tutinfo", changed(before.tutinfo, after.tutinfo));
    tell("fubeninfo", changed(before.campaign.fuben.entries(), after.campaign.fuben.entries()));
    tell("zwfubeninfo", changed(before.campaign.zwfuben.entries(), after.campaign.zwfuben.entries()));
    tell("jyfuben", stars(before.campaign.jyfuben, after.campaign.jyfuben));
    tell("tutfuben", stars(before.campaign.tutfuben, after.campaign.tutfuben));
    tell("force", force(before.force, after.force, rules));
    // The one part that is always told whole, so that an empty set is news too.
    if (before.tips != after.tips) block.set("tip", listValue(after.tips));
    return block.empty() ? Value() : block;
}

}  // namespace shanhe::server
