#pragma once

#include "cards/Drawer.h"
#include "rules/CardRules.h"

namespace shanhe {

/// Says which level of his own a player needs to raise cards that stand at his cap.
std::string lordLevelWanted(const Screen& asker, int cap);

/// What the next level makes of a card, and what it costs.
class LevelUpDrawer : public Drawer {
 public:
    LevelUpDrawer(Game& game, const CardInfo& card, Entry entry, std::function<void()> closed,
                  std::function<void()> levelUp);
};

/// The same for the next star, and for the ascension, which is the last one.
class StarUpDrawer : public Drawer {
 public:
    /// `starUp` runs once the player has agreed to all that it takes.
    StarUpDrawer(Game& game, const CardInfo& card, Entry entry, std::function<void()> closed,
                 std::function<void()> starUp);

 private:
    void addPreview(const CardInfo& next, bool ascends);
};

}  // namespace shanhe
