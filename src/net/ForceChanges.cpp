#include <algorithm>
#include <array>
#include <map>

#include "net/StateUpdates.h"
#include "player/Force.h"

namespace shanhe {

using ink::Value;

namespace {

using Change = void (*)(Force&, const Value& payload);

template <auto change>
void shards(Force& force, const Value& payload) {
    (force.*change)(payload["id"].toInt(), payload["count"].toInt());
}

template <typename Record, auto add>
void record(Force& force, const Value& payload) {
    if (payload.isTable()) (force.*add)(Record::from(payload));
}

struct Kind {
    /// The field that holds the payload.
    const char* field;
    Change create;
    Change update;
    Change remove;
};

constexpr auto kAddCard = record<CardRecord, &Force::addcard>;
constexpr auto kAddSkill = record<SkillRecord, &Force::addskill>;
constexpr auto kAddEqup = record<EqupRecord, &Force::addequp>;
constexpr auto kAddMedal = record<MedalRecord, &Force::addmedal>;

const std::map<std::string, Kind> kKinds{
    {"HUN", {"hun", shards<&Force::addhun>, shards<&Force::sethun>, shards<&Force::delhun>}},
    {"SM", {"sm", shards<&Force::addsm>, shards<&Force::setsm>, shards<&Force::delsm>}},
    {"EM", {"em", shards<&Force::addem>, shards<&Force::setem>, shards<&Force::delem>}},
    {"CARD", {"card", kAddCard, kAddCard, [](Force& force, const Value& card) { force.delcard(card["cid"].toInt()); }}},
    {"SKILL", {"skill", kAddSkill, kAddSkill, nullptr}},
    {"EQUP", {"equp", kAddEqup, kAddEqup, nullptr}},
    {"MEDAL", {"medal", kAddMedal, kAddMedal, nullptr}},
    {"TOKEN", {"token", nullptr, record<TokenRecord, &Force::addtoken>, nullptr}},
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

void editTeam(Force& force, const Value& change) {
    const auto list = std::ranges::find_if(kTeamLists, [&](const TeamList& one) { return change.has(one.field); });
    if (list == kTeamLists.end()) return;
    (force.*list->set)(change["teamno"].toInt(), TeamSlots::cids(change[list->field], list->places));
}

void chooseTeam(Force& force, const Value& change) {
    if (change.has("def")) {
        force.setdef(change["def"].toInt());
    } else if (change.has("attack")) {
        force.setattack(change["attack"].toInt());
    }
}

std::string upper(std::string text) {
    std::ranges::transform(text, text.begin(), [](char letter) {
        return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
    });
    return text;
}

}  // namespace

void changeForce(Force& force, const Value& change) {
    const std::string op = upper(change["op"].text());
    const std::string kind = upper(change["t"].text());
    const bool removes = op == "D" || op == "DEL";

    // These carry no record of their own.
    if (kind == "TOKEN" && removes) return force.deltoken(change["cid"].toInt());
    if (kind == "TEAMEDIT" && op == "U") return editTeam(force, change);
    if (kind == "TEAMSET" && op == "U") return chooseTeam(force, change);

    const auto known = kKinds.find(kind);
    if (known == kKinds.end()) return;
    const Change apply = op == "C"   ? known->second.create
                         : op == "U" ? known->second.update
                         : removes   ? known->second.remove
                                     : nullptr;
    if (apply) apply(force, change[known->second.field]);
}

}  // namespace shanhe
