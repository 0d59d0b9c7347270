/*
 * Applies one change from the server to the player's `Force` and notes in `changed` which ids it
 * touched. `changeForce` is the entry: it deals with token removals and team changes itself and
 * looks up the rest in a table by kind, then picks the function for the operation. An unknown kind
 * or operation changes nothing and notes nothing.
 */
#include <algorithm>
#include <array>
#include <map>

#include "core/Words.h"
#include "net/StateUpdates.h"
#include "player/Force.h"

namespace shanhe {

using ink::Value;

namespace {

using Change = void (*)(Force&, const Value& payload);

// The member is a template argument, not a captured value, so each instance is a plain function
// that fits `Change` and the table.
template <auto change>
void shards(Force& force, const Value& payload) {
    (force.*change)(payload["id"].toInt(), payload["count"].toInt());
}

// A payload that isn't a table is ignored, so no record is built from a missing field.
template <typename Record, auto add>
void record(Force& force, const Value& payload) {
    if (payload.isTable()) (force.*add)(Record::from(payload));
}

// A null entry means that the kind doesn't take this operation; `changeForce` then returns early.
struct Kind {
    Change create;
    Change update;
    Change remove;
};

// These four serve create and update alike, so the add methods also receive records whose id is
// already held.
constexpr auto kAddCard = record<CardRecord, &Force::addcard>;
constexpr auto kAddSkill = record<SkillRecord, &Force::addskill>;
constexpr auto kAddEqup = record<EqupRecord, &Force::addequp>;
constexpr auto kAddMedal = record<MedalRecord, &Force::addmedal>;

/// By the name of the kind, which is also the field that holds the payload.
const std::map<std::string, Kind> kKinds{
    {"hun", {shards<&Force::addhun>, shards<&Force::sethun>, shards<&Force::delhun>}},
    {"sm", {shards<&Force::addsm>, shards<&Force::setsm>, shards<&Force::delsm>}},
    {"em", {shards<&Force::addem>, shards<&Force::setem>, shards<&Force::delem>}},
    {"card", {kAddCard, kAddCard, [](Force& force, const Value& card) { force.delcard(card["cid"].toInt()); }}},
    {"skill", {kAddSkill, kAddSkill, nullptr}},
    {"equp", {kAddEqup, kAddEqup, nullptr}},
    {"medal", {kAddMedal, kAddMedal, nullptr}},
    {"token", {nullptr, record<TokenRecord, &Force::addtoken>, nullptr}},
};

struct TeamList {
    const char* field;
    void (Force::*set)(int teamno, std::vector<int> cids);
    std::size_t places;
};

constexpr std::array kTeamLists{
    TeamList{"teamcard", &Force::setteamcards, 0},          TeamList{"teamequp", &Force::setteamequps, 3},
    TeamList{"teamheroskill", &Force::setteamheroskill, 3}, TeamList{"teammedals", &Force::setteammedal, 0},
    TeamList{"teamtoken", &Force::setteamtokens, 0},        TeamList{"teamtokenlvls", &Force::setteamtokenlvls, 0},
};

/// Gives the team's number, 0 when nothing changes.
int editTeam(Force& force, const Value& change) {
    // The first field in the table's order wins: a change with both `teamcard` and `teamequp` sets
    // only the cards.
    const auto list = std::ranges::find_if(kTeamLists, [&](const TeamList& one) { return change.has(one.field); });
    if (list == kTeamLists.end()) return 0;
    const int teamno = change["teamno"].toInt();
    (force.*list->set)(teamno, TeamSlots::cids(change[list->field], list->places));
    return teamno;
}

/// The same.
int chooseTeam(Force& force, const Value& change) {
    const bool defends = change.has("def");
    const int teamno = change[defends ? "def" : "attack"].toInt();
    // `def` goes before `attack`. A `def` of 0 still reaches `setdef`, but an `attack` that is 0
    // or missing changes nothing.
    if (defends) {
        force.setdef(teamno);
    } else if (teamno) {
        force.setattack(teamno);
    }
    return teamno;
}

}  // namespace

void changeForce(Force& force, const Value& change, Value& changed) {
    const std::string op = lower(change["op"].text());
    const std::string kind = lower(change["t"].text());
    const bool removes = op == "d" || op == "del";
    // An id of 0 stands for nothing to report and is left out. Card 12 ends up as
    // `changed["card"][12] = true`.
    const auto note = [&changed](const std::string& what, int id) {
        if (id) changed.child(what).set(id, true);
    };

    // These carry no record of their own.
    if (kind == "token" && removes) {
        // The id lies in the change itself here, not in a payload under "token".
        const int cid = change["cid"].toInt();
        force.deltoken(cid);
        return note(kind, cid);
    }
    if (kind == "teamedit" && op == "u") return note("team", editTeam(force, change));
    if (kind == "teamset" && op == "u") return note("team", chooseTeam(force, change));

    const auto known = kKinds.find(kind);
    if (known == kKinds.end()) return;
    const Change apply = op == "c"   ? known->second.create
                         : op == "u" ? known->second.update
                         : removes   ? known->second.remove
                                     : nullptr;
    if (!apply) return;
    const Value& payload = change[kind];
    apply(force, payload);
    // Kinds differ in the field that holds their id, so `cid` is used where there is one and `id`
    // otherwise.
    note(kind, payload[payload.has("cid") ? "cid" : "id"].toInt());
}

}  // namespace shanhe
