/*
 * Checks how the guild scene deals with founding a group, applying to one, and popups that lie
 * over the list of members. Tests that need a group of their own call found(), which goes through
 * the real dialog; the others start with a player who has none. Refusals, held answers and new
 * lists are set on the server before the tap or message that asks for them. The page is then
 * judged by its nodes, its texts and the requests that the server has counted.
 */
#include "core/Game.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

class GuildTest : public GameTest {
 protected:
    GuildTest() : GameTest(240, 160, false, true) {}

    void enterGroup(const Value& params = {}) {
        game.enterScene("ArmyGroupScene", params);
        ASSERT_TRUE(untilScene("ArmyGroupScene"));
    }
    // Works only for a player without a group, since the button to found one must be there. The
    // members' list is the sign that the server has agreed.
    void found() {
        enterHub();
        enterGroup();
        tap("chuangjiangonghui");
        type("guildName", "桃园旧部");
        tap("confirmGuild");
        ASSERT_TRUE(script.until([&] { return script.find("members"); })) << script.tree();
    }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
    bool finds(const char* node) {
        return script.until([&] { return script.find(node); });
    }
};

TEST_F(GuildTest, ARefusedFoundingKeepsWhatWasTyped) {
    enterHub();
    enterGroup();
    tap("chuangjiangonghui");
    type("guildName", "桃园旧部");
    type("guildNotice", "同心协力");
    server.refuse("bangpai#create", 1005);
    tap("confirmGuild");
    EXPECT_TRUE(shows("这个名字已经有人使用，请换一个"));
    EXPECT_EQ(script.find("guildName")->text(), "桃园旧部");
    EXPECT_EQ(script.find("guildNotice")->text(), "同心协力");
    server.heal();
    // The answer is held back this time, so the second look at the text falls into the waiting.
    server.hold("bangpai#create");
    tap("confirmGuild");
    script.step(1s);
    EXPECT_EQ(script.find("guildName")->text(), "桃园旧部");
    server.release("bangpai#create");
    EXPECT_TRUE(finds("members")) << "the answer came late";
    // One refused and one held; the wait has sent no third.
    EXPECT_EQ(asked("bangpai#create"), 2u);
}

TEST_F(GuildTest, AGroupFoundedBehindAClosedDialogShows) {
    enterHub();
    enterGroup();
    tap("chuangjiangonghui");
    type("guildName", "桃园旧部");
    server.hold("bangpai#create");
    tap("confirmGuild");
    // The request must have reached the server before the dialog closes, or closing could come
    // first and nothing would be founded.
    ASSERT_TRUE(script.until([&] { return asked("bangpai#create") == 1; }));
    tapAway("guildDialog");
    server.release("bangpai#create");
    EXPECT_TRUE(finds("members"));
}

TEST_F(GuildTest, ANameThatNoFontShowsIsNotPaidFor) {
    enterHub();
    enterGroup();
    tap("chuangjiangonghui");
    type("guildName", "桃园😀");
    tap("confirmGuild");
    EXPECT_TRUE(shows("名字只能使用汉字、字母和数字"));
    // The name is turned down before anything is sent, so the server never gets to charge for it.
    EXPECT_EQ(asked("bangpai#create"), 0u);
}

TEST_F(GuildTest, AnApplicationEndsTheSearchAndShowsWhereItWent) {
    enterHub();
    enterGroup();
    type("searchName", "常山旗手");
    tap("sousuo");
    // The search must have left a single group, so that the tap below can mean no other button.
    ASSERT_TRUE(script.until([&] { return script.findAll("apply").size() == 1; }));
    tap("apply");
    ASSERT_TRUE(shows("已申请")) << script.tree();
    // The field shows its prompt again, so the search is over.
    EXPECT_EQ(script.find("searchName")->text(), "请输入军团名称");
}

TEST_F(GuildTest, ARefusedReturnKeepsTheMembers) {
    found();
    tap("gonghuidongtai");
    EXPECT_TRUE(finds("guildLog"));
    script.step(0.5s);
    script.tapAt(4, 4);
    ASSERT_TRUE(script.until([&] { return !script.find("guildLog"); }));
    script.step(0.3s);
    // Set only after the log has closed, so that the first return is answered as usual and the
    // refusal meets the return from the applicants.
    server.refuse("bangpai#enter", 500);
    tap("shenqingliebiao");
    ASSERT_TRUE(finds("applicants"));
    script.step(0.4s);
    script.tapAt(4, 4);
    script.step(1s);
    EXPECT_TRUE(script.find("members")) << "a refusal changes nothing";
}

TEST_F(GuildTest, ApplicantsLeaveTheOpenListWithoutATap) {
    found();
    const auto list = [](const Value& applicants) { return Value::map({{"shenqinglist", applicants}}); };
    const Value who = Value::map({{"userid", 900001}, {"nickname", "路人甲"}});
    server.answer("bangpai#shenqingliebiao", list(Value::list({who})));
    tap("shenqingliebiao");
    ASSERT_TRUE(shows("路人甲"));
    // The pushed message below has no data, so the open list has to fetch this empty one by
    // itself.
    server.answer("bangpai#shenqingliebiao", list(Value::list()));
    server.push(Value::map({{"name", "bangpai#shenqingnews"}, {"data", Value::map()}}));
    EXPECT_TRUE(shows("暂时没有人申请加入"));
    EXPECT_FALSE(script.shows("路人甲"));
}

TEST_F(GuildTest, WhatAnEntryAsksForActsOnce) {
    found();
    // The popid opens the store instead of the members. Once the store is left, the same params
    // must not open it again.
    enterGroup(Value::map({{"popid", 6}}));
    ASSERT_TRUE(finds("exchangeStore"));
    EXPECT_FALSE(script.find("members"));
    // The store can stand there before its goods have come; a price that is not empty shows that
    // the answer has arrived.
    const auto hasGoods = [&] { return script.find("refreshPrice") && !script.find("refreshPrice")->text().empty(); };
    ASSERT_TRUE(script.until(hasGoods));
    script.step(0.5s);
    script.tapAt(50, 604);
    EXPECT_TRUE(finds("members"));
    EXPECT_FALSE(script.find("exchangeStore"));
}

TEST_F(GuildTest, WhoIsThrownOutSeesTheListOfGroups) {
    found();
    tap("gonghuidongtai");
    ASSERT_TRUE(finds("guildLog"));
    // The server changes first and the reload follows, so that whatever the scene then asks is
    // answered for a player without a group.
    server.change(kUser, [](server::Player& player) { player.userinfo.set("bpid", 0); });
    server.push(Value::map({{"name", "bangpai#reload"}, {"data", Value::map()}}));
    EXPECT_TRUE(finds("guilds"));
}

}  // namespace
}  // namespace shanhe
