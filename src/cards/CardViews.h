#pragma once

#include "rules/CardRules.h"

namespace shanhe {

class Layer;

// What else there is to read about a card. Each slides in beside the card's numbers, and out when something else is
// touched.

/// The card's numbers once it is transformed.
void showTransLayer(Layer& parent, const CardInfo& card);
/// How to play the card, and the skill that it gets with its ascension.
void showCardMsgLayer(Layer& parent, const CardInfo& card);
/// The skills that go well with it.
void showCardFitLayer(Layer& parent, const CardInfo& card);

}  // namespace shanhe
