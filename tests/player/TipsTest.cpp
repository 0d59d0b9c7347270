/*
 * Checks the store of tip keys and the rules that work out further keys from the player's state.
 * TipLogic is first tried on its own. In the rule tests after() replaces all keys with those sent,
 * runs update() and returns what is left, so a result shows what the rules added, kept and
 * removed. Chat lines take another way: they reach the rules over the bus, without an update().
 */
#include <set>

#include "Player.h"
#include "core/Events.h"
#include "player/TipLogic.h"
#include "player/TipRules.h"
#include "rules/Campaign.h"

namespace shanhe {
namespace {

using ink::Value;
using Keys = std::vector<std::string>;

TEST(TipLogicTest, AsksByPlainBeginnings) {
    TipLogic tips;
    for (const char* key : {"H:FUBEN:3:1", "X:CARD:105", "H:XIANSHIACTIVITY:LIAN10S"}) tips.setval(key);
    EXPECT_TRUE(tips.hasflag("H", "FUBEN"));
    // The last part need only be a beginning: "3:" finds 3:1 and "10" finds 105. getkeys is
    // stricter and gives nothing for LIAN10 where only LIAN10S is set.
    EXPECT_TRUE(tips.hasflag("H", "FUBEN", "3:"));
    EXPECT_FALSE(tips.hasflag("H", "FUBEN", "1:"));
    EXPECT_TRUE(tips.hasflag("X", "CARD", "10"));
    EXPECT_TRUE(tips.hasflag("H", "XIANSHIACTIVITY", "LIAN10"));
    EXPECT_EQ(tips.getkeys("H", "XIANSHIACTIVITY", "LIAN10"), Keys());
    EXPECT_TRUE(tips.hasflag("H", std::nullopt, "05")) << "an absent part ends the question";
}

TEST(TipLogicTest, InsertsAndRemoves) {
    TipLogic tips;
    tips.clear();
    tips.setval("H:FORCE:HERO");
    // setval doesn't mark the tips as changed, insertPersis does.
    EXPECT_FALSE(tips.ischanged());
    tips.insertPersis("H", "CHAT", 4, 77);
    EXPECT_TRUE(tips.ischanged());
    EXPECT_TRUE(tips.haskey("H:CHAT:4:77"));
    // Removal compares whole parts, so 7 leaves the key of 77 alone. The result is the number of
    // keys removed.
    EXPECT_EQ(tips.removePattern("H", "CHAT", 4, 7), 0);
    EXPECT_EQ(tips.removePattern("H", "CHAT", 4, 77), 1);
    tips.easyremovePattern("H", "FORCE");
    EXPECT_EQ(tips.allkeys(), Keys());
}

TEST(TipLogicTest, ExportsTheLastingKeys) {
    TipLogic tips;
    tips.insertPersis("A");
    tips.insertTemp("B");
    EXPECT_EQ(tips.getdata(), "A");
    // Spaces around the dash are dropped. Keys read this way are lasting ones, so B, left out
    // above as a temporary key, is exported now.
    tips.init("A - B");
    EXPECT_EQ(tips.getdata(), "A-B");
}

class TipRulesTest : public Player {
 protected:
    TipRulesTest() {
        for (int cid = 1; cid <= 9; ++cid) force.addcard({.cid = cid, .id = cid});
    }

    Keys after(std::initializer_list<const char*> sent) {
        tips.clear();
        for (const char* key : sent) tips.setval(key);
        tipRules.update();
        return tips.allkeys();
    }

    TipLogic tips;
    Campaign campaign;
    // The comparison std::less<> lets contains() take a string_view without building a string.
    std::set<std::string, std::less<>> open{"store_skill", "card_shengji"};
    // The function looks into open on every call, so a feature erased by a test is closed from the
    // next update on.
    TipRules tipRules{tips, user, force, campaign, rules, [this](std::string_view key) { return open.contains(key); },
                      bus};
};

TEST_F(TipRulesTest, ShowsTheTeamsPlacesThatCouldBeFilled) {
    force.setteamcards(1, {1, 2, 3, 4, 5});
    // Cards 6 to 9 are outside the team, and each gets a key. The plain HERO key that was sent
    // gives way to them.
    EXPECT_EQ(after({"H:FORCE:HERO"}),
              (Keys{"H:FORCE:KACAO:6", "H:FORCE:KACAO:7", "H:FORCE:KACAO:8", "H:FORCE:KACAO:9"}));
    for (int cid = 10; cid <= 14; ++cid) force.addcard({.cid = cid, .id = cid});
    // Cards 13 and 14 are still outside, but a team of twelve has no place left for them.
    force.setteamcards(1, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12});
    EXPECT_EQ(after({}), Keys());
}

TEST_F(TipRulesTest, ShowsCardsThatCouldCarryASkill) {
    force.init();
    force.addskill({.cid = 1, .id = 2, .ccid = 1});
    force.addskill({.cid = 2, .id = 3, .ccid = 3});
    force.addskill({.cid = 3, .id = 75});
    // Card 1 gets skill 1, card 2 none and card 3 skill 2, since (3 + 1) / 2 is 2. This agrees
    // with the ccid of the skills above. Skill 3 is free, but its kind 75 isn't one for cards.
    for (int cid = 1; cid <= 3; ++cid) force.addcard({.cid = cid, .id = cid, .scid = cid == 2 ? 0 : (cid + 1) / 2});
    force.setteamcards(1, {1, 2, 3});
    EXPECT_EQ(after({}), Keys()) << "a free lord skill is none for cards";
    // Now a skill that cards can carry is free while card 2 has none, and the key appears.
    force.addskill({.cid = 4, .id = 4});
    EXPECT_EQ(after({}), Keys{"H:FORCE:SKILL:5"});
    open.erase("store_skill");
    EXPECT_EQ(after({}), Keys());
}

TEST_F(TipRulesTest, HidesLevelUpsUntilTheyOpen) {
    // Empties the collection, so that the fixture's nine cards add no keys of their own.
    force.init();
    EXPECT_EQ(after({"H:CARD:SHENGJI:05"}), Keys{"H:CARD:SHENGJI:05"});
    open.erase("card_shengji");
    EXPECT_EQ(after({"H:CARD:SHENGJI:05", "H:CARD:SHENGXING:05"}), Keys{"H:CARD:SHENGXING:05"});
}

TEST_F(TipRulesTest, ShowsChestsToClaim) {
    force.init();
    // A 1 stands for a chest that can be claimed, and "s3-1" becomes 3:1 in the key. The key sent
    // for 1:1 has no such entry in the campaign and is removed. zwfuben leads to CLFUBEN keys in
    // the same way.
    campaign.fuben.set("s3-1", 1);
    campaign.fuben.set("s3-2", 0);
    campaign.zwfuben.set("s16-2", 1);
    EXPECT_EQ(after({"H:FUBEN:1:1"}), (Keys{"H:CLFUBEN:16:2", "H:FUBEN:3:1"}));
    campaign.fuben.set("s3-1", 0);
    EXPECT_EQ(after({}), Keys{"H:CLFUBEN:16:2"});
}

TEST_F(TipRulesTest, MarksUnreadLinesToThePlayer) {
    // The player is user 7. Channel 4 puts the sender into the key, channel 3 a 0. Lines the
    // player sent, lines on channel 1 and lines that name no receiver leave nothing.
    const struct {
        const char* line;
        Keys keys;
    } cases[] = {
        {R"({"ch":4,"uid":77,"recvuid":7})", {"H:CHAT:4:77"}},
        {R"({"ch":4,"uid":7,"recvuid":77})", {}},
        {R"({"ch":3,"uid":77,"recvuid":7})", {"H:CHAT:3:0"}},
        {R"({"ch":1,"uid":77,"recvuid":7})", {}},
        {R"({"ch":3,"uid":77})", {}},
    };
    for (const auto& at : cases) {
        tips.clear();
        // The keys are there as soon as pushEvent returns.
        bus.pushEvent(event::kChat, Value::map({{"data", ink::parseJson(at.line)}}));
        EXPECT_EQ(tips.allkeys(), at.keys) << at.line;
    }
}

}  // namespace
}  // namespace shanhe
