#pragma once

#include <array>
#include <cstddef>
#include <string_view>

#include "base/Geometry.h"

namespace shanhe {

/// How ranks are named and coloured on every screen. Names are text keys; all count from 1, and a number outside the
/// table takes the nearest row.
template <class Row, std::size_t N>
constexpr const Row& ranked(const std::array<Row, N>& rows, int number) {
    const int last = static_cast<int>(N);
    return rows[static_cast<std::size_t>((number < 1 ? 1 : number > last ? last : number) - 1)];
}

struct NamedColor {
    std::string_view name;
    ink::Color color;
};

/// Kingdoms by `profession`.
constexpr std::string_view countryName(int profession) {
    constexpr std::array<std::string_view, 4> kNames{"wieguo", "shuguo", "wuguo", "qunxiong"};
    return ranked(kNames, profession);
}

/// What a card or, by its rarity, a skill stands before.
constexpr std::string_view cardBackground(int profession) {
    constexpr std::array<std::string_view, 4> kPictures{"card_bg_wei.png", "card_bg_shu.png", "card_bg_wu.png",
                                                        "card_bg.png"};
    return ranked(kPictures, profession);
}

/// A resource by the kind of a RewardItem.
constexpr std::string_view resourceName(std::string_view kind) {
    return kind == "coin" ? "jinbi" : kind == "exp" ? "jingyan" : kind;
}

/// How a win condition compares, by its `cond`.
constexpr std::string_view comparisonName(std::string_view cond) {
    return cond == "gt"    ? "dayu"
           : cond == "gte" ? "dayudengyu"
           : cond == "lt"  ? "xiaoyu"
           : cond == "lte" ? "xiaoyudengyu"
                           : "dengyu";
}

/// Rarities by `xiyoudu`.
constexpr NamedColor rarity(int xiyoudu) {
    constexpr std::array<NamedColor, 4> kRarities{{
        {"putong", {30, 157, 88}},
        {"xiyou", {79, 153, 215}},
        {"chuanqi", {243, 210, 79}},
        {"jueshi", {255, 1, 1}},
    }};
    return ranked(kRarities, xiyoudu);
}

/// Qualities by CardRules::color.
constexpr NamedColor quality(int color) {
    constexpr std::array<NamedColor, 7> kQualities{{
        {"baised", {245, 244, 245}},
        {"lvsed", {7, 221, 31}},
        {"lansed", {0, 205, 236}},
        {"zised", {186, 3, 182}},
        {"chengsed", {255, 138, 0}},
        {"hongsed", {217, 51, 9}},
        {"jinsed", {255, 198, 0}},
    }};
    return ranked(kQualities, color);
}

}  // namespace shanhe
