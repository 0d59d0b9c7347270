#pragma once

#include <string_view>

#include "scene/Node.h"

/// What lasts on a card: each mark is a child that carries its name, most of them an animation under its own. One that
/// leaves the card is thereby forgotten.
namespace shanhe::mark {

inline constexpr std::string_view StateSilence = "chenmo_buff";
inline constexpr std::string_view StateCharm = "meihuo_buff";
inline constexpr std::string_view StateConfused = "hunluan_buff";
inline constexpr std::string_view StateAimed = "jihuo_buff";
inline constexpr std::string_view StateHuo = "huo_buff";
inline constexpr std::string_view StatePoison = "duyun_buff";
inline constexpr std::string_view StateSeal = "fengyin";
inline constexpr std::string_view StateFreezed = "buff_frozen";
inline constexpr std::string_view StateInvisible = "invisible";
inline constexpr std::string_view StateSneak = "yingxi";
inline constexpr std::string_view StateHuDun = "hudun";
inline constexpr std::string_view StateMingDeng = "mingdeng_buff";
/// These two lie on the scene.
inline constexpr std::string_view StateWuDi = "wudi";
inline constexpr std::string_view StateHuZhu = "huzhu";
/// The frame of a card that draws all blows.
inline constexpr std::string_view shieldTank = "shieldTank";
/// The glow of a hand's card that may be played.
inline constexpr std::string_view flameBorder = "flameBorder";
/// Attack and health where a card in the fan shows them.
inline constexpr std::string_view numbers = "numbers";

inline bool has(const ink::Node& node, std::string_view name) {
    return node.child(name);
}
/// Takes off all of one name.
inline void remove(ink::Node& node, std::string_view name) {
    while (ink::Node* found = node.child(name)) found->remove();
}
/// Takes off what guards the lords.
inline void removeGuards(ink::Node& scene) {
    for (const auto name : {StateWuDi, StateHuZhu}) remove(scene, name);
}

}  // namespace shanhe::mark
