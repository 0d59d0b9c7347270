/*
 * Works out red dots from the team, the owned skills and the dungeon chests, and writes them into
 * the tip keys. update() runs the rules one after another, each clearing its own keys first, so it
 * can be repeated. Chat dots come in through the bus listener instead, and update() doesn't touch
 * them.
 */
#include "player/TipRules.h"

#include <algorithm>

#include "core/Events.h"
#include "player/ChatLog.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "rules/Campaign.h"
#include "rules/Rules.h"

namespace shanhe {

TipRules::TipRules(TipLogic& tips, const User& user, const Force& force, const Campaign& campaign, const Rules& rules,
                   IsOpen isOpen, PushCenter& bus)
    : tips_(tips),
      user_(user),
      force_(force),
      campaign_(campaign),
      rules_(rules),
      isOpen_(std::move(isOpen)),
      listener_(bus) {
    listener_.on(event::kChat, [this](const ink::Value& event) { chatArrived(event["data"]); });
}

void TipRules::update() {
    updateTeam();
    updateCards();
    updateChests("FUBEN", campaign_.fuben);
    updateChests("CLFUBEN", campaign_.zwfuben);
}

void TipRules::updateTeam() {
    tips_.easyremovePattern("H", "FORCE");
    const int teamno = force_.getAttackTeamNO();
    const auto& team = force_.getTeamCard(teamno);
    const int placed = static_cast<int>(team.size());

    const int owned = static_cast<int>(force_.getallcards().size());
    // Bounded by the cards owned and by the limit for the player's level: with 4 placed, 8 owned
    // and a limit of 6, slots 5 and 6 get a dot.
    const int fillable = std::min(owned, rules_.constant.userCardLimit(user_.lvl));
    for (int slot = placed + 1; slot <= fillable; ++slot) tips_.insertPersis("H", "FORCE", "KACAO", slot);

    // A skill counts as free when it is owned (cid above 0), has no ccid and isn't of type
    // "shoudong".
    const bool hasFreeSkill = std::ranges::any_of(force_.get_collec_skill_info(), [](const SkillInfo& skill) {
        return skill.cid > 0 && skill.ccid == 0 && skill.t != "shoudong";
    });
    // Leaves only the skill dots out; those for empty card slots are already in.
    if (!hasFreeSkill || !isOpen_("store_skill")) return;
    // The position advances for cards that have an s2 as well, so the number in the key follows
    // the card's place in the team.
    for (int position = 1; const int cid : team) {
        if (!force_.getTeamCardInfoByCID(teamno, cid).s2) tips_.insertPersis("H", "FORCE", "SKILL", placed + position);
        ++position;
    }
}

void TipRules::updateCards() {
    // Only takes away: while the feature is open, the keys that are there stay.
    if (!isOpen_("card_shengji")) tips_.easyremovePattern("H", "CARD", "SHENGJI");
}

void TipRules::updateChests(const char* area, const DungeonLine& line) {
    // "H:CLFUBEN" doesn't begin with "H:FUBEN", so clearing one area spares the other.
    tips_.easyremovePattern("H", area);
    for (int dg = 1; dg <= line.get_dg_count(); ++dg) {
        for (const int box : {1, 2}) {
            // Dungeon 3 with its second chest ready gives H:FUBEN:3:2.
            if (line.can_req_star_bonus_lvl(dg, box)) tips_.insertPersis("H", area, dg, box);
        }
    }
}

void TipRules::chatArrived(const ink::Value& line) {
    if (!line.has("recvuid") || line["recvuid"].integer() != user_.userid) return;
    const int channel = line["ch"].toInt();
    // One key for each sender, so further lines from the same one add nothing. Group lines share
    // the key that ends in 0.
    if (channel == ChatLog::kPrivate) tips_.insertPersis("H", "CHAT", channel, line["uid"].integer());
    if (channel == ChatLog::kGroup) tips_.insertPersis("H", "CHAT", channel, 0);
}

}  // namespace shanhe
