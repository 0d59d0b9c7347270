#pragma once

#include <string_view>

#include "nodes/Clip.h"
#include "rules/CardRules.h"

namespace shanhe {

/// A card's art before its kingdom's scenery, cut to the shape of a picture. The crop places it from the shape's
/// middle.
class CardPicture : public ink::Fluent<CardPicture, ink::Clip> {
 public:
    CardPicture(ink::Engine& engine, std::string_view shape, std::string_view scenery, int cardId, const Crop& crop);
};

}  // namespace shanhe
