/*
 * Moves the tutorial's flags along by what the player has achieved. In tutinfo a negative flag is
 * a step not yet open, 0 an open one and 1 a step passed. refreshLessons() first opens steps from
 * kOpened, then passes at most one from kPassed, so a step can open and pass in the same call.
 */
#include "server/Lessons.h"

#include "rules/Campaign.h"
#include "server/Player.h"

namespace shanhe::server {
namespace {

// The conditions are plain function pointers, which can't carry captured values; that is why
// dungeon, level and box numbers are template arguments below.
struct Lesson {
    const char* step;
    bool (*isDue)(const Player& player);
};

template <DungeonLine Campaign::*kLine, int kDg, int kXg>
bool isWon(const Player& player) {
    return (player.campaign.*kLine).get_xg_star_count(kDg, kXg) > 0;
}
template <int kLvl>
bool hasLevel(const Player& player) {
    return player.amount("lvl") >= kLvl;
}
template <int kDg>
bool isCleared(const Player& player) {
    return player.campaign.fuben.istongguan(kDg);
}
template <int kBox>
bool hasClaimed(const Player& player) {
    return player.campaign.fuben.is_star_bonus_req(1, kBox);
}

/// From this level on a card may be raised at all.
constexpr int kFirstRaise = 5;
// Opens "lvlup_3", which despite its number waits for level 5 and for the first star chest of
// dungeon 1 to be claimed.
bool mayRaiseCards(const Player& player) {
    return hasLevel<kFirstRaise>(player) && hasClaimed<1>(player);
}

constexpr Lesson kOpened[] = {
    {"fuben_1_1", isWon<&Campaign::tutfuben, 1, 3>},
    {"fuben_1_2", isWon<&Campaign::fuben, 1, 1>},
    {"fuben_1_baoxiang_1", [](const Player& player) { return player.campaign.fuben.can_req_star_bonus_lvl(1, 1); }},
    {"fuben_2_2", isCleared<2>},
    {"fuben_3_2", isCleared<3>},
    {"lvlup_3", mayRaiseCards},
    {"lvlup_4", hasLevel<4>},
    {"lvlup_5", hasLevel<5>},
    {"lvlup_6", hasLevel<6>},
    {"lvlup_7", hasLevel<7>},
    {"lvlup_8", hasLevel<8>},
    {"lvlup_9", hasLevel<9>},
    {"lvlup_15", hasLevel<15>},
};
// The order counts here, because the first open step whose deed is done is the one passed. After
// the first win in fuben 1-1, for instance, "fuben_1_2" opens and "fuben_1_1" passes.
constexpr Lesson kPassed[] = {
    {"tut_1_1", isWon<&Campaign::tutfuben, 1, 1>}, {"tut_1_2", isWon<&Campaign::tutfuben, 1, 2>},
    {"tut_1_3", isWon<&Campaign::tutfuben, 1, 3>}, {"fuben_1_1", isWon<&Campaign::fuben, 1, 1>},
    {"fuben_1_2", isWon<&Campaign::fuben, 1, 2>},  {"fuben_1_baoxiang_1", hasClaimed<1>},
    {"fuben_1_baoxiang_2", hasClaimed<2>},
};

}  // namespace

bool mayOpen(const Player& player, std::string_view step) {
    return step != "lvlup_3" || hasLevel<kFirstRaise>(player);
}

void refreshLessons(Player& player, bool teaches) {
    for (const Lesson& lesson : kOpened) {
        int& flag = player.tutinfo[lesson.step];
        // Only negative flags are touched, so a step that is open or passed never goes back.
        if (flag < 0 && lesson.isDue(player)) flag = teaches ? 0 : 1;
    }
    if (!teaches) return;
    for (const Lesson& lesson : kPassed) {
        int& flag = player.tutinfo[lesson.step];
        if (flag != 0 || !lesson.isDue(player)) continue;
        // A client takes one at a time; the next reply brings the next.
        flag = 1;
        return;
    }
}

}  // namespace shanhe::server
