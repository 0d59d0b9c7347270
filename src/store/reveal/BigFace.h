#pragma once

#include "nodes/Sprite.h"
#include "store/reveal/DrawResult.h"

namespace shanhe {

struct Game;

/// The large picture of a card or skill that was drawn, in the light of its rarity.
class BigFace : public ink::Fluent<BigFace> {
 public:
    BigFace(Game& game, const DrawResult& result);

    /// Grows out of nothing.
    void appear();
    /// How long its lights play until it has been seen.
    static ink::Seconds shining(const DrawResult& result);

 private:
    void addCard(Game& game);
    void addSkill(Game& game);

    const DrawResult result_;
};

}  // namespace shanhe
