#pragma once

#include <array>
#include <string>

#include "nodes/Sprite.h"
#include "rules/TokenRules.h"
#include "widgets/IconPress.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// A token of one level.
class LingpaiItem : public ink::Fluent<LingpaiItem> {
 public:
    enum Type {
        MEDAL_BIG = 1,  ///< grey while the player has none
        MEDAL_BTN = 2,  ///< always in colour
    };

    LingpaiItem(Game& game, Type type, int lvl, OnIcon callback = {}, int count = 1);

    ink::Rect getEqpBoundingBox() const { return art_.boxInParent(); }
    ink::Size getEqpContentSize() const { return art_.size(); }

    /// Shows on `parent` what a level is worth; `closed` runs when the player has seen it.
    static InfoBox& showMedal(Game& game, ink::Node& parent, int lvl, std::function<void()> closed = {});

 private:
    ink::Sprite& art_;
};

/// The file of a level's picture, in colour or in grey for one that the player has none of.
std::string tokenPicture(const Game& game, int lvl, bool coloured = true);
/// The band across an upper left corner that names a token's level.
ink::Sprite& addLevelBadge(const Game& game, ink::Node& parent, int lvl);

/// What a token's level adds to lord health, card health and card attack, a line each; empty for nothing, unless that
/// is told too.
std::array<std::string, 3> tokenBonuses(const Game& game, int lvl, bool alsoNone = false);

/// A token beside its name and its bonuses.
class TokenOne : public ink::Fluent<TokenOne> {
 public:
    TokenOne(Game& game, int lvl);
};

/// The token's info box with ways into the token workshops.
class TigerTallyItem : public InfoBox {
 public:
    TigerTallyItem(Game& game, int lvl);

    void removeself() { shrinkAway(box); }
};

}  // namespace shanhe
