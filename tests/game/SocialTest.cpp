#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "nodes/Button.h"
#include "nodes/ScrollView.h"
#include "player/ChatLog.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "server/company/Neighbours.h"
#include "server/kept/Player.h"
#include "server/world/Chatter.h"
#include "server/world/Words.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

class SocialTest : public GameTest {
 protected:
    SocialTest() : GameTest(240, 160, false, true) {}
    std::size_t asked(const char* request) { return server.requests(request).size(); }
};

TEST_F(SocialTest, ALineOfMarkupIsShownAsTypedAndARefusedOneComesBack) {
    enterHub();
    tap("chatPreview");
    type("chatInput", "[image=a]关羽{name}%d");
    tap("send");
    tap("确定");
    EXPECT_TRUE(shows("[image=a]关羽{name}%d"));
    EXPECT_EQ(script.find("chatInput")->text(), "点此输入，最多三十六字");

    // Everybody waits between two lines.
    type("chatInput", "赵云");
    tap("send");
    EXPECT_TRUE(shows("话说得太急了，歇一歇再发"));
    server.advance(20s);
    ASSERT_TRUE(script.until([&] { return script.find("send")->text() == "发送"; }));
    server.refuse("msg#chat", 2041);
    tap("send");
    tap("确定");
    EXPECT_TRUE(script.until([&] { return asked("msg#chat") == 2 && script.find("chatInput")->text() == "赵云"; }));
}

TEST_F(SocialTest, ALineWithoutEndSpoilsNobodysScreen) {
    enterHub();
    const auto nodes = [this] { return std::ranges::count(script.tree(), '\n'); };
    const auto before = nodes();
    const auto line = Value::map({{"id", 1},
                                  {"uid", 5},
                                  {"avatar", 1},
                                  {"nickname", std::string(2000, 'n')},
                                  {"text", std::string(60000, '\x80')}});
    server.push(Value::map({{"name", "uchat"}, {"err", "0"}, {"data", Value::map({{"msg", line}})}}));
    ASSERT_TRUE(script.until([&] { return !game.world().chatLog.getmsg(ChatLog::kWorld).empty(); }));
    script.step(1s);
    EXPECT_LT(nodes(), before + 200);
    tap("chatPreview");
    ASSERT_TRUE(script.until([&] { return script.find("words"); }));
    EXPECT_LT(script.find("words")->size().width, 400);
}

TEST_F(SocialTest, TheComputersLordsAreReadInEitherScript) {
    enterHub();
    const Value& said = server::words("worldTalk")[1];
    const Value line = server::lineOf(server::neighbour(1, testRules()), said.text());
    const auto heard = Value::map({{"msg", server::inScript(line, "tw")}});
    server.push(Value::map({{"name", "uchat"}, {"err", "0"}, {"data", heard}}));
    ASSERT_TRUE(script.until([&] { return !game.world().chatLog.getmsg(ChatLog::kWorld).empty(); }));
    for (const char* language : {"cn", "tw"}) {
        game.game().texts.setLanguage(language);
        game.enterScene("MainScene");
        tap("chatPreview");
        EXPECT_TRUE(shows(server::inScript(said, language).text())) << language;
    }
}

TEST_F(SocialTest, ASpeakersMenuGoesWithTheChat) {
    enterHub();
    const auto line = Value::map({{"id", 1}, {"uid", 5}, {"avatar", 1}, {"nickname", "孟获"}, {"text", "且慢"}});
    server.push(Value::map({{"name", "uchat"}, {"err", "0"}, {"data", Value::map({{"msg", line}})}}));
    tap("chatPreview");
    tap("face");
    ASSERT_TRUE(script.find("operation"));
    script.find("chat")->remove();
    EXPECT_FALSE(script.find("operation"));
}

TEST_F(SocialTest, ALetterIsReadAndPutAway) {
    enterHub();
    tap("zhuchangjing_yj");
    tap("欢迎来到乱世");
    server.refuse("mail#req", 500);
    tap("claim");
    ASSERT_TRUE(script.until([&] { return !script.find("letter"); })) << "the list is the way on";
    server.heal();
    tap("欢迎来到乱世");
    tap("claim");
    EXPECT_TRUE(script.until([&] { return script.find("rewards"); }));
    EXPECT_TRUE(shows("暂时没有来信"));
}

TEST_F(SocialTest, TheChampionshipsLetterNamesThePlace) {
    enterHub();
    server.answer("mail#load",
                  ink::parseJson(R"({"box": [{"_id": "1", "tempno": 2, "rank": "5-8", "sender": "朝廷"}]})"));
    tap("zhuchangjing_yj");
    tap("群雄逐鹿奖励");
    EXPECT_TRUE(shows("第5-8名"));
}

TEST_F(SocialTest, AClaimedDayShowsAndATabLeftBehindBringsNothing) {
    enterHub();
    tap("zhuchangjing_fl");
    tap("sign");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    script.step(4s);
    EXPECT_EQ(asked("yueqian#req"), 1u);
    server.hold("yueka#enter");
    tap("yueka");
    tap("dengjilibao");
    ASSERT_TRUE(script.until([&] { return script.find("claim1"); }));
    server.release("yueka#enter");
    script.step(1s);
    EXPECT_TRUE(script.find("claim1"));
    EXPECT_FALSE(script.find("card1"));
    server.refuse("dengjilibao#req", 500);
    tap("claim1");
    script.step(1s);
    EXPECT_TRUE(script.find("claim1")) << "a refusal changes nothing";
}

TEST_F(SocialTest, WhoTapsOnAfterSigningInPaysForNothing) {
    enterHub();
    tap("zhuchangjing_fl");
    tap("sign");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    script.step(0.8s);
    for (int taps = 0; taps < 4; ++taps) {
        script.tap("sign");
        script.step(0.2s);
    }
    EXPECT_FALSE(script.until([&] { return asked("yueqian#req") > 1; }, 0.5s));
    tap("sign");
    EXPECT_TRUE(script.until([&] { return asked("yueqian#req") == 2; })) << "a missed day is made up";
}

TEST_F(SocialTest, ADayMadeUpLateInTheMonthComesIntoView) {
    enterHub();
    auto month = Value::map({{"today", 31}, {"reqs", Value::list()}, {"buqianprice", 20}});
    for (int day = 1; day <= 31; ++day) month.child("reqs").set(day, day > 1 ? 1 : 0);
    server.answer("yueqian#enter", month);
    tap("zhuchangjing_fl");
    ASSERT_TRUE(script.until([&] { return script.find("calendar"); }));
    const auto& calendar = dynamic_cast<const ink::ScrollView&>(*script.find("calendar"));
    EXPECT_EQ(calendar.percent().y, 100);
    month.child("reqs").set(1, 1);
    server.answer("yueqian#req", month);
    tap("sign");
    EXPECT_TRUE(script.until([&] { return calendar.percent().y == 0; }));
}

TEST_F(SocialTest, AnOpenCalendarTurnsItsPageAtNewYear) {
    std::tm newYear{};
    newYear.tm_year = localDate(server.now()).tm_year + 1;
    newYear.tm_mday = 1;
    newYear.tm_isdst = -1;
    server.advance(std::chrono::seconds(std::mktime(&newYear) - server.now() - 600));
    enterHub();
    tap("zhuchangjing_fl");
    ASSERT_TRUE(shows("12月签到"));
    tap("sign");
    ASSERT_TRUE(script.until([&] { return script.find("stamp"); }));
    server.advance(10min);
    ASSERT_TRUE(shows("1月签到"));
    EXPECT_FALSE(script.find("stamp"));
    EXPECT_TRUE(script.shows("第1天"));
}

TEST_F(SocialTest, APurchaseBringsTheOpenEventUpToDate) {
    enterHub();
    tap("zhuchangjing_xshd");
    ASSERT_TRUE(script.until([&] { return script.find("activityPanel"); }));
    ASSERT_EQ(asked("xinleichong#enter"), 1u);
    server.push(Value::map({{"name", "system"}, {"e", "purchase"}}));
    EXPECT_TRUE(shows("购买成功"));
    EXPECT_TRUE(script.until([&] { return asked("xinleichong#enter") == 2; }));
}

TEST_F(SocialTest, ANewNameShowsAtOnce) {
    enterHub();
    script.tapAt(180, 600);
    tap("xiugai");
    type("newName", "卧龙先生");
    tap("confirmName");
    EXPECT_TRUE(shows("改名成功"));
    EXPECT_TRUE(script.until([&] { return script.find("nickname") && script.find("nickname")->text() == "卧龙先生"; }));
}

TEST_F(SocialTest, ANewLordShowsOnEveryOpenPage) {
    enterHub();
    const struct {
        const char* scene;
        Value params;
        std::size_t portraits, names;
    } pages[] = {{"ArenaScene", Value::map({{"idxPvp", 3}}), 2, 3},
                 {"AdventureScene", Value::map({{"fightheader", "ttroom"}}), 3, 2}};
    int avatar = 37;
    for (const auto& [scene, params, portraits, names] : pages) {
        game.enterScene(scene, params);
        ASSERT_TRUE(untilScene(scene));
        script.step(1s);
        const std::string name = ink::join("第", ++avatar, "位");
        server.change(kUser,
                      [&](server::Player& player) { player.userinfo.set("avatar", avatar).set("nickname", name); });
        EXPECT_TRUE(script.until([&] {
            return script.findAll(ink::join("card", avatar)).size() >= portraits &&
                   script.findAll(name).size() >= names;
        })) << scene
            << script.tree();
    }
}

TEST_F(SocialTest, TheNextOpeningGiftIsThereAtMidnight) {
    enterHub();
    tap("zhuchangjing_kflb");
    const auto mayClaim = [this] {
        const auto* button = dynamic_cast<ink::Button*>(script.find("claim2"));
        return button && button->enabled();
    };
    ASSERT_TRUE(script.until([this] { return script.find("claim2"); }));
    EXPECT_FALSE(mayClaim());
    server.advance(24h);
    EXPECT_TRUE(script.until(mayClaim));
}

TEST_F(SocialTest, WhoPlaysWithAnotherAccountKeepsItWhenTheFirstIsDeleted) {
    enterHub();
    tap("card37");
    tap("zhuxiaozhanghao");
    server.hold("delete_account");
    tap("queding");
    ASSERT_TRUE(script.until([&] { return asked("delete_account") == 1; }));
    server.addAccount("caocao01", kPassword);
    game.world().accounts.setLastUser({.id = "caocao01", .password = kPassword, .platform = LoginType::official});
    game.enterScene("CardScene");
    script.step(0.5s);
    server.release("delete_account");
    EXPECT_FALSE(script.until([&] { return game.world().accounts.userInfoLast().id != "caocao01"; }, 1s));
}

TEST_F(SocialTest, AGiftCodeIsAnsweredAlsoAfterARestart) {
    enterHub();
    tap("card37");
    tap("libaoduihuan");
    type("giftCode", "TAOYUAN");
    server.answer("api/cdkey/exchangecdk", Value::map({{"err", 1}, {"msg", "此码已过期"}}));
    server.hold("api/cdkey/exchangecdk");
    tap("redeem");
    // As after an update's check that failed.
    game.run();
    ASSERT_TRUE(untilScene("LoginScene"));
    server.release("api/cdkey/exchangecdk");
    EXPECT_TRUE(shows("此码已过期"));
}

}  // namespace
}  // namespace shanhe
