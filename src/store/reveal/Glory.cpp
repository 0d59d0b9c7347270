/*
 * Keeps one table of lights, sounds and pictures for the four rarities, and hands out the row that
 * belongs to a result.
 */
#include "store/reveal/Glory.h"

#include <array>

#include "store/reveal/DrawResult.h"

namespace shanhe {
namespace {

constexpr ink::Seconds kEach{0.1};

// Rows stand in the order of rarity, 1 to 4. The table is built on the first call and lives until
// the program ends, so references to a row may be kept in delayed calls, as ResultLayer::foretell
// does.
const std::array<Glory, 4>& glories() {
    // Skills of the lower three rarities share the pale sweep; the golden one is for the highest.
    static const Frames kPale{"jinengsaoguang_bai", 12, kEach, 0}, kGolden{"jinengsaoguang_cheng", 12, kEach, 0};
    static const std::array<Glory, 4> kGlories{
        Glory{.light = {190, 232, 198},
              .halo = "card_block_putong_guang",
              .sweep = kPale,
              .cardSparkle = {"xiaokaguang_putong", 0},
              .skillSparkle = {"xiaojineng_putong", 0}},
        Glory{.light = {92, 176, 255},
              .halo = "card_block_xiyou_guang",
              .burst = Frames{"ChouKa_XiYou_000", 23, ink::Seconds(1.0 / 22), 0, 2},
              .sweep = kPale,
              .cardSparkle = {"xiaokaguang_xiyou_000", 10, kEach, 1, 2},
              .skillSparkle = {"xiaojineng_xiyou", 13}},
        Glory{.light = {255, 186, 64},
              .halo = "card_block_chuanqi_guang",
              .burst = Frames{"ChouKa_ChuanQi_000", 29, ink::Seconds(1.0 / 28), 0, 2},
              .sweep = kPale,
              .cardSparkle = {"xiaokaguang_chuanqi_000", 13, kEach, 1, 2},
              .skillSparkle = {"xiaojineng_chuanqi", 13},
              .fanfare = "ChuanQi"},
        Glory{.light = {255, 92, 44},
              .halo = "card_block_jueshi_guang",
              .burst = Frames{"jueshi_saoguang", 10},
              .burstLasts = true,
              .sweep = kGolden,
              .cardSparkle = {"xiaokaguang_jueshi", 10},
              .skillSparkle = {"xiaojineng_jueshi", 13},
              .fanfare = "JueShi",
              .guardian = "reveal_dragon.png"},
    };
    return kGlories;
}

}  // namespace

// Rarity 3 reads position 2. at() throws for a rarity outside 1 to 4, which DrawResult::from rules
// out by clamping.
const Glory& Glory::of(const DrawResult& result) {
    return glories().at(static_cast<std::size_t>(result.rarity - 1));
}

// Universal shards sparkle like cards, even those that came from a skill.
const Frames& Glory::sparkle(const DrawResult& result) const {
    return result.isCard || result.isUniversal() ? cardSparkle : skillSparkle;
}

}  // namespace shanhe
