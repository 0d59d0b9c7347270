/*
 * Looks up the traits of a battle's room by its header in a fixed table, with a fallback for
 * headers that aren't listed.
 */
#include "battle/FightRoom.h"

#include <algorithm>
#include <iterator>

namespace shanhe {
namespace {

// Fields that a row leaves out keep the defaults of FightRoom, so changing a default changes those
// rows too.
constexpr FightRoom kRooms[] = {
    {.header = "fubenroom", .ispvp = false, .tips = "jiqiao"},
    {.header = "jyfubenroom", .ispvp = false, .tips = "jyjiqiao"},
    {.header = "zwfubenroom", .ispvp = false, .tips = "zwjiqiao"},
    {.header = "tutfubenroom", .ispvp = false},
    {.header = "ttroom", .ispvp = false},
    {.header = "yuanzheng", .ispvp = false},
    {.header = "pvprankroom", .isTimed = true, .hasChat = true, .isRanked = true, .idx = 1},
    {.header = "pvpfinalroom", .isTimed = true, .hasChat = true, .idx = 2},
    {.header = "pvpscoreroom", .isTimed = true, .hasChat = true, .idx = 2},
    {.header = "pvptraining", .isTimed = true, .hasChat = true, .idx = 3},
    {.header = "tutrankroom", .isTimed = true, .idx = 4},
    {.header = "bpfubenroom", .isTimed = true},
    {.header = "pvpreplay", .isRanked = true},
};
constexpr FightRoom kOther{};

}  // namespace

// The reference is to a static constant and stays valid for the whole program. If a header stood
// in two rows, the first would count.
const FightRoom& FightRoom::of(std::string_view header) {
    const auto* room = std::ranges::find(kRooms, header, &FightRoom::header);
    return room == std::end(kRooms) ? kOther : *room;
}

}  // namespace shanhe
