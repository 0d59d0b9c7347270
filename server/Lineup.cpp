/*
 * Puts together teams for a Force by fighting strength, the zhanli of each card, item or skill.
 * formTeam() chooses cards, equipment and lord skills; attachFreeSkills() and detachSkills() then
 * deal with the skills that single cards carry. Those two share attach(), which keeps both ends of
 * the link between card and skill in step.
 */
#include "server/Lineup.h"

#include <algorithm>
#include <functional>

#include "rules/Rules.h"

namespace shanhe::server {
namespace {

/// The strongest of each slot.
template <typename Records, typename Slot, typename Power>
std::vector<int> bestOfSlots(const Records& records, Slot slot, Power power) {
    // Slots are numbered from 1 to 3 and stored at 0 to 2; others are skipped, such as the 0 given
    // for a skill that isn't a lord's. Starting at -1 lets a record of strength 0 still fill its
    // slot. On a tie the earlier record stays, and a slot without any keeps cid 0.
    std::vector<int> best(3), powers(3, -1);
    for (const auto& [cid, record] : records) {
        const int at = slot(record.id) - 1;
        if (at < 0 || at > 2 || power(cid) <= powers[static_cast<std::size_t>(at)]) continue;
        best[static_cast<std::size_t>(at)] = cid;
        powers[static_cast<std::size_t>(at)] = power(cid);
    }
    return best;
}

void attach(Force& force, int card, int skill) {
    auto bearer = *force.get_my_card_by_cid(card);
    // For skill 0 this fetches the skill that the card carries now, so it must come before scid is
    // overwritten. The card and the skill must both exist, and a card to be detached must carry
    // one.
    auto record = *force.get_my_skill_by_cid(skill ? skill : bearer.scid);
    bearer.scid = skill;
    record.ccid = skill ? card : 0;
    force.addcard(bearer);
    force.addskill(record);
}

}  // namespace

void formTeam(Force& force, const Rules& rules, const Lineup& lineup) {
    std::vector<int> cards;
    for (const auto& [cid, card] : force.getallcards()) {
        if (!lineup.kingdom || rules.card.getprofession(card.id) == lineup.kingdom) cards.push_back(cid);
    }
    std::ranges::stable_sort(cards, std::greater(), [&](int cid) { return force.getCardInfoByCID(cid).zhanli; });
    // The min() matters: resizing to more than there are would pad the team with cards of cid 0.
    cards.resize(std::min(cards.size(), static_cast<std::size_t>(rules.userconf.kalimit(lineup.lvl))));
    force.setteamcards(lineup.teamno, std::move(cards));

    force.setteamequps(lineup.teamno, bestOfSlots(
                                          force.getallequps(), [&](int id) { return rules.equp.conf(id).layoutPos; },
                                          [&](int cid) { return force.getEqupInfoByCID(cid).zhanli; }));
    force.setteamheroskill(
        lineup.teamno,
        bestOfSlots(
            force.getallskills(), [&](int id) { return rules.skill.isheroskill(id) ? rules.skill.conf(id).pos : 0; },
            [&](int cid) { return force.getSkillInfoByCID(cid).zhanli; }));
}

void attachFreeSkills(Force& force, const Rules& rules, int teamno) {
    std::vector<SkillInfo> free;
    for (const auto& [cid, skill] : force.getallskills()) {
        // A ccid of 0 means that no card carries the skill. Lord skills belong to the team and are
        // left out.
        if (skill.ccid == 0 && !rules.skill.isheroskill(skill.id)) free.push_back(force.getSkillInfoByCID(cid));
    }
    std::ranges::stable_sort(free, std::greater(), &SkillInfo::zhanli);
    for (const int cid : force.getTeamCard(teamno)) {
        const CardInfo card = force.getCardInfoByCID(cid);
        if (card.s2) continue;
        // The list runs from strong to weak, so the first skill that doesn't clash with the card's
        // own is the best left. Cards earlier in the team choose first.
        const auto skill = std::ranges::find_if(free, [&](const SkillInfo& one) {
            return checkSkillSuperposition(card.s1 ? card.s1->id : 0, one.id).empty();
        });
        if (skill == free.end()) continue;
        attach(force, cid, skill->cid);
        // Taken off the list so that no second card gets it.
        free.erase(skill);
    }
}

void detachSkills(Force& force, int teamno) {
    for (const int cid : force.getTeamCard(teamno)) {
        if (force.get_my_card_by_cid(cid)->scid) attach(force, cid, 0);
    }
}

}  // namespace shanhe::server
