/*
 * Puts a freshly initialised tutorial through what a player and a server do to its step flags,
 * then reads the flags back. The tutorial is built on the fixture's own switches, so turning one
 * between two questions changes the next answer. Telling which step was passed needs an order of
 * calls: setprev first, then the changes, then ischanged.
 */
#include "Player.h"
#include "player/Tutorial.h"

namespace shanhe {
namespace {

using ink::Value;

class TutorialTest : public Player {
 protected:
    TutorialTest() { tutorial.init(); }

    Tutorial tutorial{switches};
};

TEST_F(TutorialTest, ANewPlayersFlags) {
    EXPECT_EQ(tutorial.flags().size(), 25u);
    EXPECT_TRUE(tutorial.isopen("rename"));
    EXPECT_TRUE(tutorial.hastut("lvlup_15"));
    EXPECT_FALSE(tutorial.isopen("lvlup_15") || tutorial.ispass("lvlup_15"));
    EXPECT_FALSE(tutorial.hastut("maintask") || tutorial.isopen("maintask") || tutorial.ispass("maintask"));
    tutorial.open("lvlup_15");
    EXPECT_TRUE(tutorial.isopen("lvlup_15"));
    EXPECT_EQ(tutorial.pass("lvlup_15"), 1);
    EXPECT_EQ(tutorial.pass("lvlup_15"), 2);
    EXPECT_THROW(tutorial.pass("maintask"), std::invalid_argument);
}

TEST_F(TutorialTest, TellsTheOneStepJustPassed) {
    // bianshen goes from 1 to 2 after the snapshot and isn't told; tut_1_3 is new at 1 and is.
    // Asking doesn't renew the snapshot, so the second question gets the same answer.
    tutorial.set("bianshen", 1);
    tutorial.setprev();
    EXPECT_EQ(tutorial.ischanged(), std::nullopt);
    tutorial.merge(Value::map({{"tut_1_3", 1}, {"bianshen", 2}}));
    EXPECT_EQ(tutorial.ischanged(), "tut_1_3");
    EXPECT_EQ(tutorial.ischanged(), "tut_1_3");
    switches.newTeach = false;
    EXPECT_EQ(tutorial.ischanged(), std::nullopt);
    switches.newTeach = true;
    // Now tut_1_1 and tut_1_3 have both been passed since the one snapshot, and ischanged throws
    // rather than choose.
    tutorial.set("tut_1_1", 1);
    EXPECT_THROW(tutorial.ischanged(), std::logic_error);
}

TEST_F(TutorialTest, LeavesOutTheServersBookkeeping) {
    // Without this the flags from init would stand beside the merged one and the comparison would
    // fail.
    tutorial.clear();
    tutorial.merge(Value::map({{"_table_name", "user"}, {"rename", "1"}}));
    EXPECT_EQ(tutorial.flags(), (Tutorial::Flags{{"rename", 1}}));
}

}  // namespace
}  // namespace shanhe
