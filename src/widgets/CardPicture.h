#pragma once

#include <string_view>

#include "nodes/Clip.h"
#include "nodes/Sprite.h"
#include "rules/CardRules.h"

namespace shanhe {

/// A card's art before its kingdom's scenery, cut to the shape of a picture. The crop places it from the shape's
/// middle.
class CardPicture : public ink::Fluent<CardPicture, ink::Clip> {
 public:
    CardPicture(ink::Engine& engine, std::string_view shape, std::string_view scenery, int cardId, const Crop& crop);

    /// For a card shown larger than in a hand or a list, where a quarter of the pixels will do.
    void sharpen();
    /// Lets the art glide to another crop.
    void turnTo(const Crop& crop);

 private:
    const int cardId_;
    const float scale_;
    ink::Sprite* art_;
};

}  // namespace shanhe
