#pragma once

#include <string>
#include <vector>

#include "rules/CardRules.h"
#include "rules/SkillRules.h"

namespace shanhe {

class Rules;
struct Switches;
class TipLogic;
class User;

// The orders in which screens list what there is to own. Highest first.

/// For the collection: what can be made or raised now, then what is owned, then the rarest.
std::vector<CardInfo> globalSortCards(std::vector<CardInfo> cards, const Rules& rules);
std::vector<SkillInfo> globalSortSkills(std::vector<SkillInfo> skills, const Rules& rules);
/// For teams: the rarest and strongest. Equal ones stay as they stood.
std::vector<CardInfo> globalRankCardsForce(std::vector<CardInfo> cards);
std::vector<SkillInfo> globalRankSkillsForce(std::vector<SkillInfo> skills);
/// For a journey: the cards that it asks for by id first, then the most stars.
std::vector<CardInfo> globalSortCardsYunYou(std::vector<CardInfo> cards, const std::vector<int>& wanted);

/// Whether something can be done with one object of a collection, so that it gets a red dot.
class HotSigns {
 public:
    HotSigns(const TipLogic& tips, const User& user, const Rules& rules, const Switches& switches)
        : tips_(tips), user_(user), rules_(rules), switches_(switches) {}

    bool isHotCard(int id, bool mayLevelUp) const;
    bool isHotSkill(int id) const;
    bool isHotEquipment(int id) const;

 private:
    bool holds(const std::string& key, int id) const;
    bool isOpen(const char* feature) const;

    const TipLogic& tips_;
    const User& user_;
    const Rules& rules_;
    const Switches& switches_;
};

}  // namespace shanhe
