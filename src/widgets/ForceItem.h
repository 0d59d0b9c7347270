#pragma once

#include <optional>
#include <string>
#include <vector>

#include "nodes/Fluent.h"
#include "rules/CardRules.h"

namespace shanhe {

class Force;
struct Game;

/// Whose team a sheet shows, and how.
struct ForceView {
    /// The card that stands for the lord, his level, and his health where it isn't what his level gives him.
    int hero = 0;
    int lvl = 1;
    std::optional<int> hp{};
    /// The attacking team rather than the defending one, unless `teamno` names one.
    bool battack = false;
    int teamno = 0;
    /// Cards that have fallen, by their cid.
    std::vector<int> deadcids{};
    /// Every card flashes: the team has just been put together by one tap.
    bool byijian = false;
    /// The player's own team also tells from which level on its further places open.
    bool bself = false;
};

/// A sheet of one team to look at: the lord with his equipment and skills, the medals, and the cards from the rarest
/// down. Every icon tells more about itself. Its middle is its origin; `force` is needed only to make it.
class ForceItem : public ink::Fluent<ForceItem> {
 public:
    ForceItem(Game& game, const Force& force, ForceView view);

    /// Fits it into a box, the lord and his cards each on a plate; the plates' middle is so high.
    ForceItem& onPlates(float middle);
    /// The lord's, under his portrait.
    void addName(const std::string& name);

    /// The lord's column.
    ink::Group& heroNode;

 private:
    void addLord(const Force& force);
    void addPortrait(bool champion);
    void addValue(const char* caption, int value, ink::Color color, float y);
    void addMedals(const Force& force);
    void addCards(const Force& force);
    void addRow(ink::Node& cell, int row);
    void addCard(ink::Node& place, const CardInfo& card);
    void addFreePlace(ink::Node& place, int number);

    Game& game_;
    const ForceView view_;
    const int team_;
    std::vector<CardInfo> inteamcards_;
    bool hasMedals_ = false, hasArmour_ = false;
};

}  // namespace shanhe
