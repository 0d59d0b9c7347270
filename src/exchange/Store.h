#pragma once

#include "core/Channel.h"

namespace shanhe {

/// One of the four exchange stores. Its pictures are numbered as the stores are.
struct Store {
    /// Of its messages.
    const char* module;
    /// What it takes: a kind of RewardItem, its picture, and the caption of what the player has of it.
    const char* currency;
    const char* icon;
    const char* balance;
    /// Under which the day's exchanges are counted.
    const char* counter;
    /// Whether the first goods of every row are to be had nowhere else, or only the very first.
    bool exclusiveRows;
    const char* badge;
    /// For the channel's statistics.
    const char* event;
    const char* backdrop;
};

inline constexpr Store kStores[] = {
    {"pvphall", "pvpcoin", "res_pvphuobi.png", "wodejjb", "pv", true, "jingjiDH_xin", reported("竞技商城兑换"),
     "stone_page.png"},
    {"tt", "ttbi", "res_tiantihuobi.png", "wodettb", "tt", false, "tiantiDH_xin", reported("天梯商城兑换"),
     "bg_jade.png"},
    {"bangpai", "gongxian", "res_juntuanjinbi.png", "wodejtb", "ba", true, "juntuanDH_xin", reported("军团商城兑换"),
     "banner_page.png"},
    {"yuanzheng", "yuanzhengbi", "res_huarongdaohuobi.png", "wodehrb", "yu", false, "yuanzhengDH_xin",
     reported("华容商城兑换"), "iron_page.png"},
};

}  // namespace shanhe
