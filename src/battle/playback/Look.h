#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// An animation with its sounds, as most effects are. The animation's own position counts from where it is shown.
struct Look {
    FrameAnimation frames;
    std::string soundBefore{};
    std::string soundAfter{};
    /// Before everything.
    ink::Seconds wait{0};
    /// Between the first sound and the animation.
    ink::Seconds pause{0};

    Look& after(ink::Seconds time) { return wait = time, *this; }

    /// On the scene, at a place or where somebody stands.
    Track at(ink::Vec2 place) const;
    /// On a card or lord, which it leaves the board with. Nobody shows nothing.
    Track on(ink::Node* who) const;

 private:
    Track track(FrameAnimation shown) const;
};

/// A look for whomever a record names: on his widget, or on the scene where he stands.
struct Sight {
    enum class Where { onTarget, onCaster, overTarget, overCaster };

    Where where;
    Look look;

    Track of(const Board& board, const FightRecord& record) const;
};
using Sights = std::vector<Sight>;

inline Sight onTarget(Look look) {
    return {Sight::Where::onTarget, std::move(look)};
}
inline Sight onCaster(Look look) {
    return {Sight::Where::onCaster, std::move(look)};
}
inline Sight overTarget(Look look) {
    return {Sight::Where::overTarget, std::move(look)};
}
inline Sight overCaster(Look look) {
    return {Sight::Where::overCaster, std::move(look)};
}

/// Shows them together.
void showSights(SkillPlayer& player, const FightRecord& record, const Sights& sights, const Done& done = {});

}  // namespace shanhe
