#pragma once

/// Which layer lies above which. A larger number lies above a smaller one.
namespace shanhe::zorder {

inline constexpr int kPopup = 99;
inline constexpr int kToast = 999;

namespace scene {
inline constexpr int kChatLayer = 66;
inline constexpr int kWarning = 96;
}  // namespace scene

namespace tutorial {
inline constexpr int kTopLayer = 99;
}  // namespace tutorial

namespace fight {
inline constexpr int kHero = 3;
inline constexpr int kHeroSkillAureole = 6;
inline constexpr int kHeroBackground = 9;
inline constexpr int kHeroSkillBackground = 10;
inline constexpr int kEffectBelowCard = 12;
inline constexpr int kAtWarCard = 14;
inline constexpr int kWaitingCard = 16;
inline constexpr int kMagicFlight = 30;
inline constexpr int kCast = 40;
inline constexpr int kEffectAboveCard = 60;
inline constexpr int kDeathCast = 65;
inline constexpr int kDamage = 67;
inline constexpr int kHint = 68;
inline constexpr int kSelectedCard = 71;
inline constexpr int kHeroInfo = 72;
inline constexpr int kResult = 75;
inline constexpr int kLoading = 77;
}  // namespace fight

}  // namespace shanhe::zorder
