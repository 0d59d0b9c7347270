#pragma once

#include <array>

namespace shanhe {

/// One step of the battle's speed.
struct FightSpeed {
    /// The multiplier shown.
    int rank;
    /// What an animation's time is multiplied by.
    double time;
    /// Whether players may choose it, and from which player level or which VIP level on; -1 when that never opens it.
    bool valid;
    int level;
    int vip;
};

/// Steps are counted from 1.
inline constexpr std::array<FightSpeed, 16> kFightSpeeds{{
    {-8, 1.6, false, -1, -1},
    {-7, 1.5, false, -1, -1},
    {-6, 1.4, true, -1, 9},
    {-5, 1.3, true, -1, 8},
    {-4, 1.2, true, 40, 6},
    {-3, 1.1, true, 16, 1},
    {-2, 1.0, true, 7, -1},
    {-1, 0.9, true, 0, -1},
    {1, 0.8, true, 0, -1},
    {2, 0.7, true, 7, -1},
    {3, 0.6, true, 16, 1},
    {4, 0.5, true, 40, 6},
    {5, 0.4, true, -1, 8},
    {6, 0.3, true, -1, 9},
    {7, 0.2, false, -1, -1},
    {8, 0.1, false, -1, -1},
}};

/// Who sits where in a battle room: chair 1 or 2.
struct Chairs {
    int player = 1;
    int enemy = 2;

    static constexpr Chairs of(int mine) { return {mine, 3 - mine}; }
};

inline constexpr int kMaxCardsAtWar = 5;
inline constexpr int kMaxCardsWaiting = 6;
inline constexpr int kKindlings = 2;

/// How large a card is drawn, by where it lies.
inline constexpr float kScaleWaitingCard = 0.47f;
inline constexpr float kScaleWaitingBack = 0.4f;
inline constexpr float kScaleDraggedCard = 0.43f;
inline constexpr float kScaleAtWarCard = 1;
inline constexpr float kScaleAtWarCardSelected = 1.3f;
inline constexpr float kScaleCardDetail = 0.8f;

}  // namespace shanhe
