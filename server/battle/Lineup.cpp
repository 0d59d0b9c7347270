/*
 * Decides what a team goes to battle with. formTeam() picks the strongest of what a force owns,
 * lordForce() draws a force by chance for the computer, and the rest adjust teams that exist:
 * their skills, medals and tokens. Teams hold cids, not records, so strengths are looked up in the
 * force. A skill that a card carries is written down twice, in the card's `scid` and in the
 * skill's `ccid`, and attach() changes both together.
 */
#include "server/battle/Lineup.h"

#include <algorithm>
#include <functional>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/battle/Team.h"

namespace shanhe::server {
namespace {

/// The strongest of each slot.
template <typename Records, typename Slot, typename Power>
std::vector<int> bestOfSlots(const Records& records, Slot slot, Power power) {
    // Powers start at -1 so that even a piece of strength 0 beats an empty slot. Of equals the
    // first one met stays, and a slot that nothing fits keeps cid 0.
    std::vector<int> best(3), powers(3, -1);
    for (const auto& [cid, record] : records) {
        const int at = slot(record.id) - 1;
        if (at < 0 || at > 2 || power(cid) <= powers[static_cast<std::size_t>(at)]) continue;
        best[static_cast<std::size_t>(at)] = cid;
        powers[static_cast<std::size_t>(at)] = power(cid);
    }
    return best;
}

// Skill 0 takes off what the card carries. The skill is then found through the card's old `scid`,
// so it has to be read before that is overwritten, and the card must carry one.
void attach(Force& force, int card, int skill) {
    auto bearer = *force.get_my_card_by_cid(card);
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
    // The smaller of the two sizes, since resize() would otherwise fill a short team up with cids
    // of 0.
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

Force lordForce(int lvl, int face, ink::Random& luck, const Rules& rules) {
    // Level 1 draws rarities 0 to 2, level 20 draws 1 to 3, and from level 40 on it stays at 2 to
    // 4.
    const int rarest = std::min(4, 2 + lvl / 20);
    std::vector<int> ids;
    for (const int id : rules.card.ids()) {
        const int rarity = rules.card.getxiyoudu(id);
        if (rarity <= rarest && rarity >= rarest - 2 && id != face) ids.push_back(id);
    }
    std::vector<CardRecord> cards;
    for (int count = rules.userconf.kalimit(lvl); count > 0 && !ids.empty(); --count) {
        const auto drawn = ids.begin() + luck.between(0, static_cast<int>(ids.size()) - 1);
        // `face` was kept out of `ids`, so it can't come twice. The hero drawn in its place is
        // used up all the same.
        auto& card = cards.emplace_back(rules.card.base(cards.empty() && face ? face : *drawn));
        ids.erase(drawn);
        card.lvl = std::max(1, rules.card.maxlvl(lvl) - luck.between(0, 1));
        // At level 25 this is 2 with one more or less, so 1 to 3 stars.
        card.star = std::clamp(lvl / 10 + luck.between(-1, 1), 0, CardRules::getlimitstar());
    }
    return forceOf(std::move(cards), lvl, rules);
}

void attachFreeSkills(Force& force, const Rules& rules, int teamno) {
    std::vector<SkillInfo> free;
    for (const auto& [cid, skill] : force.getallskills()) {
        if (skill.ccid == 0 && !rules.skill.isheroskill(skill.id)) free.push_back(force.getSkillInfoByCID(cid));
    }
    std::ranges::stable_sort(free, std::greater(), &SkillInfo::zhanli);
    for (const int cid : force.getTeamCard(teamno)) {
        const CardInfo card = force.getCardInfoByCID(cid);
        if (card.s2) continue;
        // The list runs from strong to weak, so the first skill that gets along with the card's
        // own is the strongest that does. It leaves the list afterwards, or the next card would
        // get it too.
        const auto skill = std::ranges::find_if(free, [&](const SkillInfo& one) {
            return checkSkillSuperposition(card.s1 ? card.s1->id : 0, one.id).empty();
        });
        if (skill == free.end()) continue;
        attach(force, cid, skill->cid);
        free.erase(skill);
    }
}

void detachSkills(Force& force, int teamno) {
    for (const int cid : force.getTeamCard(teamno)) {
        // A card without a skill is passed over, because attach() would have no record to look up.
        if (force.get_my_card_by_cid(cid)->scid) attach(force, cid, 0);
    }
}

void keepCupFirst(Force& force) {
    constexpr std::size_t kPlaces = 3;
    const auto& owned = force.getallmedals();
    const auto cup = std::ranges::find_if(owned, [](const auto& medal) { return medal.second.id == kCupMedal; });
    if (cup == owned.end()) return;
    for (int teamno = 1; teamno <= kTeams; ++teamno) {
        auto medals = force.getTeamMedal(teamno);
        if (!medals.empty() && medals.front() == cup->first) continue;
        // The cup is taken out before it goes in front, so it can't stand there twice. With three
        // places, 7, 8, 9 becomes cup, 7, 8, and 7, cup, 9 becomes cup, 7, 9.
        std::erase_if(medals, [&](int cid) { return cid == 0 || cid == cup->first; });
        medals.insert(medals.begin(), cup->first);
        medals.resize(std::min(medals.size(), kPlaces));
        force.setteammedal(teamno, std::move(medals));
    }
}

void refreshTeamTokens(Force& force) {
    for (int teamno = 1; teamno <= kTeams; ++teamno) {
        auto cids = force.getTeamToken(teamno);
        std::vector<int> lvls;
        for (int& cid : cids) {
            const TokenRecord* token = force.get_my_token_by_cid(cid);
            // A token that is gone leaves a 0 in its place instead of moving the others up, so
            // cids and levels stay side by side. The 0 also keeps the next line from reading a
            // null token.
            if (!token || !token->canuse) cid = 0;
            lvls.push_back(cid == 0 ? 0 : token->lvl);
        }
        force.setteamtokens(teamno, std::move(cids));
        force.setteamtokenlvls(teamno, std::move(lvls));
    }
}

}  // namespace shanhe::server
