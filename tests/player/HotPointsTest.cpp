/*
 * Asks HotPoints which keys are lit for given flags, levels, cards, switches and hours. with()
 * throws away the flags of the case before, sets new ones and requests a single key, while level,
 * cards, switches and time stay as the test last left them. The points are built once per test and
 * have to follow later changes of the user and the clock.
 */
#include "Player.h"
#include "player/HotPoints.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"

namespace shanhe {
namespace {

class HotPointsTest : public Player {
 protected:
    // High enough for the features that the flag cases expect to be open. At level 1 some of them
    // stay dark.
    HotPointsTest() { user.lvl = 25; }

    bool with(std::initializer_list<const char*> flags, std::string_view key) {
        tips.clear();
        for (const char* flag : flags) tips.setval(flag);
        return points.request(key);
    }
    /// A day of July 2024, whose 1st was a Monday.
    void setTime(int day, int hour) {
        std::tm date{};
        // Years count from 1900 and months from 0, so 124 and 6 mean July 2024.
        date.tm_year = 124;
        date.tm_mon = 6;
        date.tm_mday = day;
        date.tm_hour = hour;
        // Leaves it to mktime to find out whether daylight saving applies to this local time.
        date.tm_isdst = -1;
        serverClock.heartbeat(std::mktime(&date));
    }

    TipLogic tips;
    Tutorial tutorial{switches};
    // Built from the tips and the tutorial, so it has to stay below both.
    HotPoints points{tips, user, force, tutorial, rules, switches};
};

TEST_F(HotPointsTest, FollowFlagsAndLocks) {
    // LIAN10 and LIAN10S must not light each other, although one is the beginning of the other. A
    // lock hides the card with its own number: L:CARD:05 darkens card 05, while L:CARD:07 leaves
    // it lit. One SHENQING flag lights both armyShenqing and juntuan.
    const struct {
        std::initializer_list<const char*> flags;
        const char* key;
        bool shown;
    } kCases[] = {
        {{"H:FUBEN:3:1"}, "fuben", true},
        {{"H:CLFUBEN:3:1"}, "fuben_all", true},
        {{"H:XIANSHIACTIVITY:LIAN10S"}, "lian10s", true},
        {{"H:XIANSHIACTIVITY:LIAN10S"}, "lian10", false},
        {{"H:XIANSHIACTIVITY:LIAN10"}, "lian10s", false},
        {{"X:QIYU:TT"}, "qiyu_xin", true},
        {{"H:STORE:SFREE"}, "store", true},
        {{"H:BANGPAI:SHENQING"}, "armyShenqing", true},
        {{"H:BANGPAI:SHENQING"}, "juntuan", true},
        {{"H:CARD:SHENGJI:05"}, "kapai", true},
        {{"H:CARD:SHENGJI:05", "L:CARD:05"}, "kapai", false},
        {{"H:CARD:SHENGXING:05", "L:CARD:07"}, "lajiantou", true},
        {{"X:SKILL:11"}, "lajiantou_xin", true},
        {{"H:EQUP:SHENGXING:12"}, "zhuangbei", true},
        {{}, "duizhan_xin", false},
        {{}, "store", false},
        {{}, "juntuan", false},
        {{}, "lajiantou", false},
    };
    for (const auto& [flags, key, shown] : kCases) EXPECT_EQ(with(flags, key), shown) << key;
    user.lvl = 1;
    EXPECT_FALSE(with({"H:CARD:SHENGJI:05"}, "kapai")) << "levels are still locked";
    EXPECT_TRUE(with({"H:CARD:SHENGXING:05"}, "kapai"));
    EXPECT_FALSE(with({"X:QIYU:TT"}, "qiyu_xin"));
    // The user is still at level 1, and with this switch the flag alone is enough.
    switches.skipCheckFunc = true;
    EXPECT_TRUE(with({"H:BANGPAI:SHENQING"}, "juntuan"));
    // An unknown key throws, so a misspelt one can't pass for a dark one.
    EXPECT_THROW(points.request("nothing"), std::out_of_range);
}

TEST_F(HotPointsTest, ACardAtItsLimitWantsNoLevel) {
    // The highest level depends on the player's own, here 25. A card that has reached it ignores
    // the flag for levels but still follows the one for stars.
    force.addcard({.cid = 1, .id = 5, .lvl = rules.card.maxlvl(user.lvl)});
    EXPECT_FALSE(with({"H:CARD:SHENGJI:05"}, "kapai"));
    EXPECT_TRUE(with({"H:CARD:SHENGXING:05"}, "kapai"));
}

TEST_F(HotPointsTest, SomeOnlyInTheirHours) {
    // All three flags are set in every case, so the time alone decides.
    const std::initializer_list<const char*> flags{"X:PVP:PVPRANK", "X:PVP:PVPSCORE", "X:QIYU:YUNYOU:02"};
    // The 5th is a Friday, the 7th a Sunday and the 8th a Monday. On Friday the rank goes from
    // dark at 11 to lit at 12. On Sunday the score is lit at 19 and dark again at 21.
    const struct {
        int day, hour;
        bool rank, score, travels;
    } kCases[] = {{5, 11, false, false, false}, {5, 12, true, false, false}, {6, 23, true, false, true},
                  {7, 12, false, false, false}, {7, 19, false, true, true},  {7, 21, false, false, true},
                  {8, 14, false, false, true}};
    for (const auto& [day, hour, rank, score, travels] : kCases) {
        setTime(day, hour);
        EXPECT_EQ(with(flags, "pvp_rank_xin"), rank) << day << ' ' << hour;
        EXPECT_EQ(with(flags, "pvp_store_xin"), score) << day << ' ' << hour;
        EXPECT_EQ(with(flags, "yunyou_xin"), travels) << day << ' ' << hour;
    }
}

}  // namespace
}  // namespace shanhe
