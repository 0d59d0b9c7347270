#pragma once

#include <array>
#include <string_view>

namespace shanhe {

/// The badge of a card's faction, 1 to 8: the four kingdoms, people, ghosts, experience and gold. Empty for any other.
/// It carries a word.
constexpr std::string_view professionImage(int faction) {
    constexpr std::array<std::string_view, 9> kImages{
        "", "card_wei", "card_shu", "card_wu", "card_qunxiong", "card_ren", "card_gui", "zhiyeexp", "professionGold"};
    return faction > 0 && faction < 9 ? kImages[static_cast<std::size_t>(faction)] : "";
}

/// What sorts the activities of the welfare hub.
enum class ActivityTag {
    stars = 14,
    goldCheckIn = 16,
    growthPlan = 18,
    monthCard = 21,
    levelGifts = 26,
    invitation = 33,
};

enum class CardKind { control = 1, assassin, wizard, demon, assist, warrior };
enum class Grade { white = 1, green, blue, purple, orange };
enum class SkillClass { physical = 1, magic, assist, restrain, strange, defence };

}  // namespace shanhe
