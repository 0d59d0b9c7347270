#pragma once

#include "ui/Layer.h"

namespace shanhe {

class FightingScene;

/// The word that tells how a battle ended falls into its place.
void addResultTitle(Layer& layer, const std::string& picture, bool won);
/// The conditions of a stage's stars, from the top. `lit` says of each, from 0, whether it was met.
void addConditions(Layer& layer, const ink::Value& conditions, const std::function<bool(int)>& lit, ink::Vec2 top);

/// Of the buttons under a result, from the screen's middle.
inline constexpr float kResultButtonsY = -236;

}  // namespace shanhe
