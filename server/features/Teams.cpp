/*
 * Changes a player's five teams and what goes with them: cards, equipment, lord skills, medals and
 * the skills on cards. For the places of a team the client sends a whole list; places and setSlots
 * check it against what the player owns, and only then does a setter of Force store it. Impossible
 * lists throw, while a team left without cards is refused with a code. The attacking and the
 * defending team are chosen through assign.
 */
#include <algorithm>
#include <map>
#include <set>
#include <stdexcept>

#include "rules/Rules.h"
#include "server/battle/Lineup.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

int teamno(const Call& call) {
    const int number = call.data["teamno"].toInt();
    if (number < 1 || number > 5) throw std::out_of_range("there is no such team");
    return number;
}

/// The places of a team as the client lists them: each object owned and in one place only; 0 is an empty place.
template <typename Records>
std::vector<int> places(const Value& list, const Records& records, std::size_t most) {
    auto cids = TeamSlots::cids(list);
    std::set<int> seen;
    for (const int cid : cids) {
        // insert tells by its second part whether the id was new, so 7, 0, 7 throws and 7, 0, 0
        // passes, as empty places may repeat.
        if (cid != 0 && (!records.contains(cid) || !seen.insert(cid).second))
            throw std::runtime_error("a team of what isn't there");
    }
    if (cids.size() > most) throw std::runtime_error("a team with too many places");
    return cids;
}

Value setCards(Call& call) {
    auto& force = call.player.force;
    const int most = call.world.rules.userconf.kalimit(static_cast<int>(call.player.amount("lvl")));
    auto cards = places(call.data["cards"], force.getallcards(), static_cast<std::size_t>(most));
    // Empty places are dropped after the size check, so they count towards the level's limit: with
    // a limit of 3, two cards and two zeros throw.
    std::erase(cards, 0);
    if (cards.empty()) return refused(kNoTeam);
    force.setteamcards(teamno(call), std::move(cards));
    return Value::map();
}

/// Equipment and lord skills have three slots each, and a team keeps the empty ones too. `slotOf` tells from an id
/// which one it fits, counted from 1.
template <typename Records>
Value setSlots(Call& call, const Value& list, const Records& records, auto slotOf,
               void (Force::*set)(int, std::vector<int>)) {
    auto cids = places(list, records, 3);
    // A shorter list is filled up with 0: 0, 12 becomes 0, 12, 0, and 12 must then be made for
    // slot 2.
    cids.resize(3);
    for (int slot = 1; const int cid : cids) {
        if (cid != 0 && slotOf(records.at(cid).id) != slot)
            throw std::runtime_error("something in a slot of another kind");
        ++slot;
    }
    (call.player.force.*set)(teamno(call), std::move(cids));
    return Value::map();
}

Value setEqups(Call& call) {
    const auto slotOf = [&](int id) { return call.world.rules.equp.conf(id).layoutPos; };
    return setSlots(call, call.data["equps"], call.player.force.getallequps(), slotOf, &Force::setteamequps);
}

Value setHeroSkills(Call& call) {
    const SkillRules& skills = call.world.rules.skill;
    // Slots count from 1, so the 0 for a skill that isn't a lord's fits none and makes setSlots
    // throw.
    const auto slotOf = [&](int id) { return skills.isheroskill(id) ? skills.conf(id).pos : 0; };
    return setSlots(call, call.data["heroskills"], call.player.force.getallskills(), slotOf, &Force::setteamheroskill);
}

Value setMedals(Call& call) {
    auto& force = call.player.force;
    // Medals may take any place, so there is no slot check, and the list isn't padded to three.
    force.setteammedal(teamno(call), places(call.data["medals"], force.getallmedals(), 3));
    return Value::map();
}

/// Attaches skills to cards: the list names every skill that can be, with its card or 0.
Value attachSkills(Call& call) {
    auto& force = call.player.force;
    // A copy, not a reference: the last loop walks it while addcard changes the force.
    const auto cards = force.getallcards();
    std::map<int, int> skillOf;
    call.data["fumo"].each([&](const Value::Key&, const Value& link) {
        auto skill = owned(force.get_my_skill_by_cid(link["cid"].toInt()));
        skill.ccid = link["ccid"].toInt();
        if (skill.ccid != 0 && (call.world.rules.skill.isheroskill(skill.id) || !cards.contains(skill.ccid))) {
            throw std::runtime_error("a skill that can't be attached so");
        }
        force.addskill(skill);
    });
    // Checked only when all links are written, so two cards can swap skills in one request. The
    // walk takes in skills that the list left out, which may hold a card too.
    for (const auto& [cid, skill] : force.getallskills()) {
        if (skill.ccid != 0 && !skillOf.try_emplace(skill.ccid, cid).second)
            throw std::runtime_error("two skills for one card");
        const auto talent = skill.ccid ? force.getCardInfoByCID(skill.ccid).s1 : std::nullopt;
        if (talent && !checkSkillSuperposition(talent->id, skill.id).empty())
            throw std::runtime_error("skills that don't go together");
    }
    for (auto [cid, card] : cards) {
        // The link is kept on both sides, ccid in the skill and scid in the card. Cards without a
        // skill are set to 0, which clears links that this request dissolved.
        card.scid = skillOf.contains(cid) ? skillOf.at(cid) : 0;
        force.addcard(card);
    }
    return Value::map();
}

/// Makes a team the one that attacks or defends.
Value assign(Call& call, void (Force::*set)(int)) {
    const int team = teamno(call);
    // Nobody would be there to fight.
    if (call.player.force.getTeamCard(team).empty()) return refused(kNoTeam);
    (call.player.force.*set)(team);
    return Value::map();
}

/// The strongest team, of one kingdom if `zu` names one.
Value formStrongest(Call& call) {
    auto& player = call.player;
    // A bad team number throws here, before anything is changed. A zu of 0 stands for no choice of
    // kingdom.
    const int lvl = static_cast<int>(player.amount("lvl")), kingdom = call.data["zu"].toInt(), team = teamno(call);
    const auto& cards = player.force.getallcards();
    const bool hasAny = std::ranges::any_of(cards, [&](const auto& entry) {
        return !kingdom || call.world.rules.card.getprofession(entry.second.id) == kingdom;
    });
    if (!hasAny) return refused(kNoTeam);
    formTeam(player.force, call.world.rules, {.teamno = team, .lvl = lvl, .kingdom = kingdom});
    if (player.isReadyFor("store_skill", call.world.rules)) attachFreeSkills(player.force, call.world.rules, team);
    player.endLesson("yijianshangzhen");
    return Value::map();
}

}  // namespace

void addTeams(Features& features) {
    features["force#setteamcard"] = setCards;
    features["force#setteamequp"] = setEqups;
    features["force#setteamheroskill"] = setHeroSkills;
    features["force#setteammedal"] = setMedals;
    features["force#setcardfumo"] = attachSkills;
    features["force#yijian"] = formStrongest;
    features["force#yijianzu"] = formStrongest;
    features["force#yijianxiexiaskill"] = [](Call& call) {
        return detachSkills(call.player.force, teamno(call)), Value::map();
    };
    features["force#setattack"] = [](Call& call) { return assign(call, &Force::setattack); };
    features["force#setdef"] = [](Call& call) { return assign(call, &Force::setdef); };
}

}  // namespace shanhe::server
