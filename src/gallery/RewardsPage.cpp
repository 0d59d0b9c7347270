/*
 * Lays out one item for each sample reward in a grid, to show how every kind listed here is drawn.
 * Some kinds come with several amounts, so that any difference the amount makes can be seen side
 * by side. The list also has an amount of zero and a kind called unknown.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {

void fillRewards(Game& game, Node& page) {
    // Each entry is a kind, an id and a count; the id is 0 where the sample names no particular
    // thing.
    const RewardItem rewards[] = {
        {"exp", 0, 50},      {"exp", 0, 101},       {"vipexp", 0, 60},       {"coin", 0, 100},
        {"coin", 0, 1000},   {"coin", 0, 5000},     {"coin", 0, 1234567},    {"yuanbao", 0, 0},
        {"yuanbao", 0, 300}, {"jianghun", 0, 200},  {"jinjiedan", 0, 20},    {"tili", 0, 60},
        {"kaquan", 0, 1},    {"jinengquan", 0, 10}, {"kawanneng", 0, 100},   {"jiwanneng", 0, 2000},
        {"ttbi", 0, 50},     {"pvpcoin", 0, 150},   {"yuanzhengbi", 0, 600}, {"gongxian", 0, 10},
        {"hunling", 0, 30},  {"huoyuedu", 0, 10},   {"tianmingshi", 0, 1},   {"tianshu", 0, 1},
        {"yueka", 0, 1},     {"dayueka", 0, 1},     {"card", 16, 1},         {"hun", 1, 20},
        {"skill", 31, 1},    {"sm", 48, 30},        {"equp", 10, 1},         {"em", 1, 5},
        {"token", 9, 2},     {"unknown", 0, 3},
    };
    constexpr int kPerRow = 9;
    int place = 0;
    for (const RewardItem& reward : rewards) {
        // Both are worked out in whole numbers and only then turned into floats; otherwise the row
        // would be a fraction. Place 33 is column 6 of row 3, hence x 634 and y 66.
        const auto column = static_cast<float>(place % kPerRow), row = static_cast<float>(place / kPerRow);
        page.add<KingResItem>(game, reward)
            .at(52 + 97 * column, 390 - 108 * row)
            .scaled(0.9f)
            .setName(join("reward", place));
        ++place;
    }
}

}  // namespace shanhe
