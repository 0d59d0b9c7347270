/*
 * Shows reward icons and checks their frame, their amount and the popup that a tap opens. A reward
 * is a kind, an id and an amount: the kind and amount choose the frame, and the kind and id choose
 * what the popup tells.
 */
#include "support/ScreenTest.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

class KingResItemTest : public ScreenTest {
 protected:
    KingResItem& show(const RewardItem& reward) {
        auto& icon = scene().add<KingResItem>(game, reward).at(center());
        script.step();
        return icon;
    }
    static const std::string& frameOf(const KingResItem& icon) {
        // The frame has to stay the icon's first child. The cast to a reference throws if
        // something other than a sprite stands there.
        return dynamic_cast<const Sprite&>(*icon.children().front()).picture();
    }
};

TEST_F(KingResItemTest, TheFrameGrowsRicherWithTheAmount) {
    // Coins change frame above 100 and above 5000, and the numbers in the file names don't follow
    // the richness. Some kinds have a fixed or higher start: yueka gets the richest frame at 1 and
    // gongxian even at 0. An unknown kind takes the plainest.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"coin", 100, "ret_kuang4.png"},    {"coin", 101, "ret_kuang.png"},     {"coin", 5000, "ret_kuang3.png"},
        {"coin", 5001, "ret_kuang2.png"},   {"yuanbao", 1, "ret_kuang.png"},    {"yuanbao", 0, "ret_kuang4.png"},
        {"exp", 1000000, "ret_kuang3.png"}, {"kawanneng", 1, "ret_kuang3.png"}, {"kawanneng", 1001, "ret_kuang2.png"},
        {"yueka", 1, "ret_kuang2.png"},     {"gongxian", 0, "ret_kuang2.png"},  {"no such kind", 5, "ret_kuang4.png"}};
    for (const auto& [kind, amount, frame] : cases) {
        KingResItem& icon = show({kind, 0, amount});
        EXPECT_EQ(frameOf(icon), frame) << kind << " " << amount;
        EXPECT_TRUE(script.shows(join("x", amount)));
        icon.remove();
    }
}

TEST_F(KingResItemTest, ATapTellsMoreUntilTheNextOne) {
    const std::tuple<RewardItem, const char*, const char*> cases[] = {
        {{"huoyuedu", 0, 5}, "resourceInfo", "999999"}, {{"card", 16, 1}, "cardInfo", "救主"},
        {{"hun", 16, 5}, "cardInfo", "救主"},           {{"sm", 31, 5}, "skillInfo", "落雷"},
        {{"equp", 10, 1}, "equpInfo", "方天画戟"},      {{"token", 9, 2}, "tokenInfo", "牙门令"}};
    for (const auto& [reward, popup, words] : cases) {
        KingResItem& icon = show(reward);
        script.tapAt(480, 320);
        script.step(0.5s);
        EXPECT_TRUE(scene().child(popup)) << reward.kind;
        EXPECT_TRUE(script.shows(words)) << reward.kind << "\n" << script.tree();
        tapOutside();
        EXPECT_FALSE(scene().child(popup)) << reward.kind;
        icon.remove();
    }
    show({"coin", 0, 5});
    // Even a slip of 5 units must not leave an info popup open.
    script.drag(480, 320, 485, 320, 0s);
    EXPECT_FALSE(scene().child("resourceInfo"));
}

TEST_F(KingResItemTest, APeersUnknownThingsShowAnEmptyFrame) {
    for (const char* kind : {"card", "skill", "equp", "token"}) {
        KingResItem& icon = show({kind, 7777, 3});
        // An unknown id still gives an icon with its frame and amount but no picture between them,
        // which makes two children. The tap that follows must do no harm although there is nothing
        // to tell.
        EXPECT_EQ(icon.children().size(), 2u);
        script.tapAt(480, 320);
        icon.remove();
    }
    EXPECT_TRUE(log.has("unknown reward card 7777"));
}

}  // namespace
}  // namespace shanhe
