/*
 * Checks how a player's record takes in server messages and works out values that depend on time.
 * Messages are merged one over another, so a key that a later one lacks keeps its value until
 * reset. Stamina isn't stored as a count but worked out from the moment it will be full, measured
 * against the server's time.
 */
#include "Player.h"
#include "player/User.h"

namespace shanhe {
namespace {

using ink::Value;

class UserTest : public Player {};

TEST_F(UserTest, TimeIsTheServersOnceToldAndTheDevicesBefore) {
    const ServerClock untold(clock);
    EXPECT_EQ(User(untold, rules).ostime(), clock.unixSeconds());
    EXPECT_EQ(user.ostime(), kNow);
}

TEST_F(UserTest, StaminaComesBackInPeriodsOfFiveMinutes) {
    const struct {
        // The full amount is 60 and 6 more for each vip level in these rows, and granted points
        // come on top: vip 3 with 10 granted gives 60 + 18 + 10 = 88. A begun period of 300
        // seconds costs a whole point, so 301 seconds to go means 2 missing, 58, with the next in
        // 1 second. At exactly 600 it is 2 missing as well, with 0 seconds to wait.
        int vip, granted, secondsToFull, stamina, next;
    } cases[] = {{0, 0, -500, 60, 0}, {3, 10, 0, 88, 0}, {0, 0, 301, 58, 1}, {0, 0, 600, 58, 0}, {15, 0, 1, 149, 1}};
    for (const auto& at : cases) {
        user.vip = at.vip;
        user.fujiatili = at.granted;
        user.tiliend = kNow + at.secondsToFull;
        EXPECT_EQ(user.caltili(), at.stamina) << at.secondsToFull;
        EXPECT_EQ(user.nexttili(), at.next) << at.secondsToFull;
        // Zero once full, otherwise the seconds still to go as a negative number.
        EXPECT_EQ(user.tiliman(), std::min(0, -at.secondsToFull));
    }
}

TEST_F(UserTest, SoulBoxPointsAndBonuses) {
    user.merge(Value::map(
        {{"xiaohaoyuanbao", 95}, {"xiaohaohunling", 2}, {"hunling", 1}, {"hunlingbuy", 25}, {"hunlingreq", 1}}));
    EXPECT_EQ(user.gethunling(), 8);
    EXPECT_EQ(user.gethunlingreq(), 1);
}

TEST_F(UserTest, MergesWhatTheServerSends) {
    // The group's name arrives here as name and further down as bpname; both end in the same
    // field. A hidevip of 2 doesn't count as hidden, so the flag isn't a plain test for non-zero.
    user.merge(Value::map({{"coin", "250"}, {"name", "桃园"}, {"hidevip", 2}, {"lastpmid", 4}}));
    user.merge(Value::map({{"vip", 3}}));
    EXPECT_EQ(user.coin, 250);
    EXPECT_EQ(user.bpname, "桃园");
    // He was admitted to another group.
    user.merge(Value::map({{"bpname", "虎牢"}}));
    EXPECT_EQ(user.bpname, "虎牢");
    EXPECT_FALSE(user.ishidevip());
    EXPECT_EQ(user.get("lastpmid"), 4);
    EXPECT_EQ(user.get("vip"), 3);
    // A key that no message brought gives an empty Value, not an exception.
    EXPECT_EQ(user.get("unheard of"), Value());
}

TEST_F(UserTest, AnotherAccountDoesNotInheritTheLastOnes) {
    user.merge(Value::map({{"yuanbao", 900}, {"lastpmid", 4}}));
    user.reset();
    EXPECT_EQ(user.yuanbao, 0);
    EXPECT_EQ(user.get("lastpmid"), Value());
    EXPECT_EQ(user.nickname, "-");
}

}  // namespace
}  // namespace shanhe
