#include "store/reveal/Glory.h"

#include <array>

#include "store/reveal/DrawResult.h"

namespace shanhe {
namespace {

const std::array<Glory, 4>& glories() {
    static const Frames kPaleSweep{"jinengsaoguang_bai", 12, ink::Seconds(0.1), 0};
    static const std::array<Glory, 4> kGlories{
        Glory{{190, 232, 198},
              "card_block_putong_guang",
              {},
              false,
              kPaleSweep,
              {"xiaokaguang_putong", 0},
              {"xiaojineng_putong", 0},
              ""},
        Glory{{92, 176, 255},
              "card_block_xiyou_guang",
              {"ChouKa_XiYou_000", 23, ink::Seconds(1.0 / 22), 0, 2},
              false,
              kPaleSweep,
              {"xiaokaguang_xiyou_000", 10, ink::Seconds(0.1), 1, 2},
              {"xiaojineng_xiyou", 13},
              ""},
        Glory{{255, 186, 64},
              "card_block_chuanqi_guang",
              {"ChouKa_ChuanQi_000", 29, ink::Seconds(1.0 / 28), 0, 2},
              false,
              kPaleSweep,
              {"xiaokaguang_chuanqi_000", 13, ink::Seconds(0.1), 1, 2},
              {"xiaojineng_chuanqi", 13},
              "ChuanQi"},
        Glory{{255, 92, 44},
              "card_block_jueshi_guang",
              {"jueshi_saoguang", 10},
              true,
              {"jinengsaoguang_cheng", 12, ink::Seconds(0.1), 0},
              {"xiaokaguang_jueshi", 10},
              {"xiaojineng_jueshi", 13},
              "JueShi"},
    };
    return kGlories;
}

}  // namespace

const Glory& Glory::of(const DrawResult& result) {
    return glories().at(static_cast<std::size_t>(result.rarity - 1));
}

const Frames& Glory::sparkle(const DrawResult& result) const {
    return result.isCard || result.isUniversal() ? cardSparkle : skillSparkle;
}

}  // namespace shanhe
