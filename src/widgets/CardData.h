#pragma once

#include <memory>

#include "rules/CardRules.h"

namespace shanhe {

/// A card as a widget shows it: what the rules make of it and, in battle, the numbers that the server sends.
struct CardData : CardInfo {
    struct Skill {
        int id = 0;
        int lvl = 1;
    };

    int seq = 0;  // tells apart the cards of a battle
    /// What health and attack are measured against: a number above is green, one below is amber or red.
    int hpBase = 0, hpOrigin = 0, attackOrigin = 0;
    int hpMax = 0;
    std::vector<Skill> skills;
    bool isPaiweisai = false;  // a ranked battle shows no stars
    bool isTransformer = false;

    CardData() = default;
    CardData(const CardInfo& info) : CardInfo(info) {}
    /// A record of a battle, as the server sends it.
    static CardData from(const Value& record);
};

/// Shared, not copied: what a widget changes is changed for everyone who holds the card.
using SharedCard = std::shared_ptr<CardData>;

inline SharedCard shared(CardData card) {
    return std::make_shared<CardData>(std::move(card));
}

}  // namespace shanhe
