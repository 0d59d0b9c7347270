/*
 * Checks the main scene: its doors and locks, the popups that wait for a server's answer, what
 * opens by itself on arrival, and the lessons that begin here. Panel takes the place of other
 * features' layers and shows its arguments as text, so words() tells which answer opened it, or
 * "closed" if none did. push() and enter() return after the message or the new scene has taken
 * hold, so a check may follow at once. LessonTest uses the same helpers for the lessons of a new
 * lord.
 */
#include "core/SceneStack.h"
#include "hub/HubEntry.h"
#include "hub/MainScene.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "support/GameTest.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using ink::Value;

/// Stands for another feature's layer, and remembers in its text what it was given.
class Panel : public Layer {
 public:
    Panel(Game& game, const LayerArgs& args) : Layer(game), callback(args.callback) {
        named("panel");
        // The index comes first and the data as JSON after it: 0 with tasks 3 gives 0 {"tasks":3},
        // and index 3 without data gives 3 null.
        words_ = join(args.index, ' ', ink::toJson(args.data));
    }
    std::string text() const override { return words_; }

    // Public so that a test can play the layer's part and send the hub a word such as "delete".
    const std::function<void(std::string_view)> callback;

 private:
    std::string words_;
};

class HubTest : public GameTest {
 protected:
    using GameTest::GameTest;

    // The cast is to a reference and throws if another scene is running, so panel() and words()
    // too may be used only in the main scene.
    MainScene& hub() { return dynamic_cast<MainScene&>(*game.world().engine.scene()); }
    Panel* panel() { return dynamic_cast<Panel*>(hub().child("panel")); }
    std::string words() { return panel() ? panel()->text() : "closed"; }
    void enter(const Value& params) {
        // This Ref doesn't keep the scene alive. It must be empty after one step, which proves
        // that hub() now means the new scene and not the one before it.
        const ink::Ref<ink::Node> old(game.world().engine.scene());
        game.enterScene("MainScene", params);
        script.step();
        ASSERT_FALSE(old);
        script.step(0.1s);
    }
    void push(const char* name, Value data = Value::map()) {
        server.push(Value::map({{"name", name}, {"data", std::move(data)}}));
        // A second message serves as a marker. Messages arrive in order, so once the marker is
        // heard the first one has been dealt with, even if it had no visible effect.
        server.push(Value::map({{"name", "pushed"}}));
        // Declared before the listener, which refers to it and so has to be destroyed first.
        bool came = false;
        EventListener listener(game.world().bus);
        listener.on("data", [&](const Value& event) { came = came || event["data"]["name"].text() == "pushed"; });
        ASSERT_TRUE(script.until([&] { return came; }));
    }
};

TEST_F(HubTest, WhatIsClosedLooksSoUntilItsLevelComes) {
    enterHub();
    const auto isLocked = [this](const char* door) { return bool(script.find(door)->child("lock")); };
    EXPECT_TRUE(isLocked("zhuchangjing_pws") && isLocked("zhuchangjing_jn") && isLocked("zhuchangjing_gh"));
    EXPECT_FALSE(isLocked("zhuchangjing_fb") || isLocked("zhuchangjing_kp"));
    // Set on the client alone: the lock must follow the level while the scene is open, without a
    // new visit. Level 5 opens one door and leaves the other shut.
    game.world().user.lvl = 5;
    EXPECT_TRUE(script.until([&] { return !isLocked("zhuchangjing_jn"); }));
    EXPECT_TRUE(isLocked("zhuchangjing_gh"));
}

TEST_F(HubTest, EveryButtonLeadsSomewhereOrSaysWhyNot) {
    enterHub();
    game.world().switches.skipCheckFunc = true;
    for (const char* button : {"zhuchangjing_jjdz", "zhuchangjing_pws",  "zhuchangjing_qy",
                               "zhuchangjing_fb",   "zhuchangjing_rw",   "zhuchangjing_fl",
                               "zhuchangjing_xshd", "zhuchangjing_qxzl", "zhuchangjing_sclb",
                               "zhuchangjing_yj",   "zhuchangjing_kflb", "zhuchangjing_dhsc",
                               "zhuchangjing_zxrw", "zhuchangjing_dw",   "zhuchangjing_kp",
                               "zhuchangjing_jn",   "zhuchangjing_zgj",  "zhuchangjing_zb",
                               "zhuchangjing_gh",   "zhuchangjing_phb",  "store"}) {
        tap(button);
        // Three things count as an answer: another scene, a toast, or a child of the hub at order
        // 9, where its popups lie.
        const bool answered = script.until([&] {
            return game.runningName() != "MainScene" || script.find("toast") ||
                   std::ranges::find(hub().children(), 9, [](const auto& child) { return child->order(); }) !=
                       hub().children().end();
        });
        EXPECT_TRUE(answered) << button;
        // A fresh hub for each button, or what the last one opened would pass for the answer to
        // the next.
        enter({});
    }
}

TEST_F(HubTest, APopupShowsTheAnswerOnceAndCloses) {
    enterHub();
    game.game().layers.add<Panel>("TaskLayer");
    server.answer("dialytask#enter", Value::map({{"tasks", 3}}));
    // The answer comes twice for one question; the second copy must not open the panel again after
    // it has closed.
    server.repeat("dialytask#enter", 2);
    push("dialytask#enter");
    EXPECT_EQ(words(), "closed") << "nobody asked for it";
    tap("zhuchangjing_rw");
    EXPECT_TRUE(shows(R"(0 {"tasks":3})"));
    // The word closes the panel and leads on to the activities, which have to be asked for first.
    panel()->callback("activity");
    EXPECT_EQ(words(), "closed");
    EXPECT_TRUE(script.until([this] { return server.requests("activityhome#enter").size() == 1; }));
    ASSERT_TRUE(script.until([this] { return script.find("total"); }));
    script.step(1s);
    script.tapAt(4, 4);

    server.refuse("dialytask#enter", 2007);
    script.step(2s);
    tap("zhuchangjing_rw");
    // A refused question opens no panel and gives its reason instead.
    EXPECT_TRUE(shows("此功能尚未开启")) << script.tree();
    EXPECT_EQ(words(), "closed");
}

TEST_F(HubTest, ASilentServerIsToldOfAndALateAnswerOpensOnlyWhatIsStillWanted) {
    enterHub();
    for (const char* layer : {"MailLayer", "TaskLayer"}) game.game().layers.add<Panel>(layer);
    server.answer("mail#load", Value::map({{"box", 1}}));
    server.answer("dialytask#enter", Value::map({{"tasks", 3}}));
    server.hold("mail#load");
    tap("zhuchangjing_yj");
    // The wait is reported but not given up: as he has done nothing else since, the late answer
    // still opens the panel.
    EXPECT_TRUE(shows("网络异常，请检查网络后重试。"));
    server.release("mail#load");
    EXPECT_TRUE(shows(R"(0 {"box":1})"));
    panel()->callback("delete");
    server.hold("mail#load");
    tap("zhuchangjing_yj");
    tap("zhuchangjing_rw");
    EXPECT_TRUE(shows(R"(0 {"tasks":3})"));
    // Closed before the mail is released, so that a panel seen afterwards could only be the
    // mail's.
    panel()->callback("delete");
    server.release("mail#load");
    // Used as a marker: when it has come through, the mail's answer has been handled too, and
    // "closed" is not just a look taken too early.
    push("news");
    EXPECT_EQ(words(), "closed") << "he has gone on to other things";
}

TEST_F(HubTest, TheGiftButtonsCloseRanks) {
    enterHub();
    game.game().layers.add<Panel>("ActKaiFuGiftLayer");
    // Measured from the right edge, where the row begins; a smaller number is a place nearer to
    // that edge.
    const auto fromRight = [this](const char* name) { return hub().size().width - hub().child(name)->position().x; };
    const float pushedAside = fromRight("zhuchangjing_sclb"), first = fromRight("zhuchangjing_kflb");
    EXPECT_GT(pushedAside, first);
    server.answer("kaifulibao#enter", Value::map({{"day", 1}}));
    tap("zhuchangjing_kflb");
    ASSERT_TRUE(shows(R"({"day":1})"));
    // With this tip set, closing the panel by "deleteall" hides its button, and the neighbour must
    // move into the free first place.
    game.world().tips.setval("L:KAIFULIBAO");
    panel()->callback("deleteall");
    EXPECT_FALSE(hub().child("zhuchangjing_kflb")->visible());
    EXPECT_EQ(fromRight("zhuchangjing_sclb"), first);
    // The other way round: this channel has no sclb button, and with the tips cleared the kflb
    // button is back in first place.
    game.game().channel.replace("xiaomi");
    game.world().tips.clear();
    enter({});
    EXPECT_FALSE(hub().child("zhuchangjing_sclb")->visible());
    EXPECT_EQ(fromRight("zhuchangjing_kflb"), first);
}

TEST_F(HubTest, WhoeverComesForSomethingGetsThatAlone) {
    enterHub();
    script.step(0.1s);
    SubLayers& layers = game.game().layers;
    for (const char* name : {"ActivityLayer", "NewTeachLayer", "ActvivePublicityNode"}) layers.add<Panel>(name);
    game.world().switches.publicityShown = false;
    // This tip makes the hub ask for the gift on arrival. The news is still due, yet it must not
    // open beside it.
    game.world().tips.setval("H:KAIFULIBAO");
    const auto asked = server.requests("kaifulibao#enter").size();
    enter({});
    EXPECT_TRUE(script.until([&] { return server.requests("kaifulibao#enter").size() == asked + 1; }));
    EXPECT_EQ(words(), "closed");
    game.world().tips.clear();

    enter(Value::map({{"popid", 2}, {"popidx", 3}}));
    EXPECT_EQ(words(), "3 null");
    // The two entries differ only in small: with lvl1 at 3, a small of 3 opens nothing and 4 opens
    // the panel.
    enter(Value::map({{"popid", 11}, {"small", 3}, {"lvl1", 3}}));
    EXPECT_EQ(words(), "closed");
    enter(Value::map({{"popid", 11}, {"small", 4}, {"lvl1", 3}}));
    EXPECT_EQ(words(), "0 null");
    enter(Value::map({{"fightheader", "aitestroom"}}));
    EXPECT_EQ(words(), "closed");
    EXPECT_TRUE(script.until([this] { return server.requests("user#aistart").size() == 1; }));

    // The news appears only now, so none of the visits with a purpose has used it up.
    enter({});
    EXPECT_NE(words(), "closed") << "a page of news";
    enter({});
    EXPECT_EQ(words(), "closed") << "one is enough";

    // Here only modes of play are made known.
    game.game().channel.replace("dodivavizerez");
    // The page shown above has used up the flag, so it is set back for the second half.
    game.world().switches.publicityShown = false;
    enter({});
    EXPECT_EQ(words(), "closed") << "they would refuse him";
    // The visit at the lower level has left the flag alone, or level 8 would show nothing here
    // either.
    game.world().user.lvl = 8;
    enter({});
    EXPECT_NE(words(), "closed");
}

TEST_F(HubTest, WhoLacksTheMonthCardSeesItWhole) {
    enterHub();
    game.game().channel.replace("google");
    game.world().switches.publicityShown = false;
    enter({});
    ASSERT_TRUE(script.until([this] { return script.find("activityPanel"); }));
    const Rect panel = script.find("activityPanel")->boxOnScreen();
    EXPECT_TRUE(hub().boxOnScreen().contains(panel));
    // Four units inside the corner the panel stays; the next tap differs only in x, four units
    // beyond the edge, and closes it.
    script.tapAt(panel.right() - 4, panel.top() - 4);
    EXPECT_TRUE(script.find("activityPanel"));
    script.tapAt(panel.right() + 4, panel.top() - 4);
    EXPECT_FALSE(script.find("activityPanel"));
}

TEST_F(HubTest, TheChampionshipIsOnTwoEvenings) {
    const auto at = [](int day, int hour, int minute, int second) {
        std::tm date{};
        date.tm_year = 124, date.tm_mon = 6, date.tm_mday = day, date.tm_hour = hour, date.tm_min = minute,
        date.tm_sec = second;
        // With -1, mktime works out by itself whether summer time holds. Months count from 0 and
        // years from 1900, so 6 is the seventh month.
        date.tm_isdst = -1;
        return isChampionshipTime(std::mktime(&date));
    };
    // The 5th was a Friday.
    EXPECT_TRUE(at(5, 19, 55, 0) && at(6, 22, 5, 0));
    // One second outside either end, then Thursday and Sunday at an hour that would do on Friday
    // or Saturday. Both ends themselves, 19:55:00 and 22:05:00, belong to the time.
    EXPECT_FALSE(at(5, 19, 54, 59) || at(5, 22, 5, 1) || at(4, 20, 0, 0) || at(7, 20, 0, 0));
}

TEST_F(HubTest, AnOfficerHearsWhoWantsToJoin) {
    enterHub();
    push("bangpai#shenqing");
    EXPECT_TRUE(shows("有人申请加入军团"));
}

TEST_F(HubTest, EveryWayBeginsHere) {
    enterHub();
    // A scene left on the stack from before. Entering the hub has to drop it, or the way back from
    // the cards would end there.
    game.game().backStack.pushBack("MissionScene");
    enter({});
    tap("zhuchangjing_kp");
    ASSERT_TRUE(untilScene("CardScene"));
    tap("back");
    EXPECT_TRUE(untilScene("MainScene"));
}

TEST_F(HubTest, ATutorialBattleStartsFromHere) {
    enterHub();
    push("tutfubenroom#initok", Value::map({{"mychairid", 1}, {"small", 2}}));
    EXPECT_TRUE(untilScene("FightingScene"));
    // The fight's number is not the message's: 2 comes in and 4 is kept.
    EXPECT_EQ(game.world().fight.small, 4);
}

TEST_F(HubTest, ALessonsBattleIsChosenFromAList) {
    enterHub();
    enter(Value::map({{"popid", MainScene::kTeachPicker}}));
    tap("battle2");
    // Tapped while the first choice is still unanswered; it must neither send a second request nor
    // replace the battle chosen first.
    script.tap("battle1");
    ASSERT_TRUE(untilScene("FightingScene"));
    EXPECT_EQ(server.requests("tutfubenroom#start").size(), 1u) << "the second waits for the answer to the first";
    EXPECT_EQ(game.world().fight.small, 2);

    ASSERT_TRUE(script.until([this] { return script.find("teacher"); }));
    game.game().server.send("tutfubenroom#lose");
    ASSERT_TRUE(script.until([this] {
        // The story before the battle waits for a touch.
        script.tapAt(20, 300);
        return game.runningName() == "MainScene";
    }));
    // Whoever came from the list gets it back after the battle, although no popid is given here
    // again.
    EXPECT_TRUE(script.until([this] { return script.find("battlePicker"); }));
}

class LessonTest : public HubTest {
 protected:
    // HubTest takes over GameTest's constructors, so these arguments go straight there.
    LessonTest() : HubTest(240, 160, true) {}
};

TEST_F(LessonTest, ANewLordNamesHimselfAndIsIntroduced) {
    enterHub();
    tap("newName");
    script.tapAt(4, 4);
    EXPECT_TRUE(shows("请按照指引操作")) << "there is no way around it";
    // The mark in the middle is not allowed. The first confirmation takes it out and says so;
    // nothing is sent until the second, which asks for 刘备.
    type("newName", "刘！备");
    tap("confirmName");
    EXPECT_TRUE(shows("名字已按要求修改，再点一次即可确定"));
    server.refuse("user#changname", 1005);
    tap("confirmName");
    // Also waits for the blocking layer to go, since it would swallow the next tap.
    ASSERT_TRUE(
        script.until([this] { return server.requests("user#changname").size() == 1 && !script.find("blklayer"); }));
    EXPECT_TRUE(script.find("newName"));
    server.heal();
    script.step(2s);
    tap("confirmName");

    // Four lines are checked by their speaker, each closed with a tap; one more tap after the loop
    // ends the talk.
    for (const char* speaker : {"陈宫", "陈宫", "王允", "王允"}) {
        EXPECT_TRUE(shows(std::string(speaker) + "："));
        EXPECT_FALSE(script.find("newName"));
        tap("dialogue");
    }
    tap("dialogue");
    EXPECT_EQ(game.world().user.nickname, "刘备");
    // The next lesson is in the campaign, and everything but the way there is blocked, also for a hasty finger.
    ASSERT_TRUE(script.until([this] {
        script.tap("zhuchangjing_qy");
        return script.find("hand");
    }));
    script.step(0.5s);
    tap("zhuchangjing_jjdz");
    EXPECT_EQ(game.runningName(), "MainScene");
    // The door to which the hand points is the one that lets the tap through, and the hand goes
    // with it.
    tap("zhuchangjing_fb");
    EXPECT_FALSE(script.find("hand"));
}

TEST_F(LessonTest, WhoClosesTheTasksIsLedThereAgain) {
    enterHub();
    server.change(kUser, [](server::Player& player) {
        // Leaves a single lesson open, so that the hand can belong to no other.
        for (auto& [step, passed] : player.tutinfo) passed = step == "maintask1" ? 0 : 1;
    });
    // Another step of the same change: once it counts as passed on the client, all the flags have
    // arrived.
    ASSERT_TRUE(script.until([this] { return game.world().tutorial.ispass("rename"); }));
    enter({});
    for (int visit = 0; visit < 2; ++visit) {
        ASSERT_TRUE(script.until([this] { return script.find("hand"); })) << visit << script.tree();
        tap("zhuchangjing_zxrw");
        ASSERT_TRUE(script.until([this] { return script.find("mainTasks"); })) << visit;
        // Taken away without going to any task, so the lesson is not passed and the hand must be
        // back in the second round.
        script.find("mainTasks")->remove();
    }
}

TEST_F(LessonTest, ABattleThatPaysWaitsForWhoeverLeftIt) {
    enterHub();
    const auto& tutorial = game.world().tutorial;
    server.change(kUser, [](server::Player& player) {
        for (auto& [step, passed] : player.tutinfo) passed = step == "bianshen" ? 0 : 1;
    });
    ASSERT_TRUE(script.until([&] { return tutorial.ispass("lvlup_15"); }));
    enter({});
    for (int visit = 0; visit < 2; ++visit) {
        ASSERT_TRUE(script.until([this] { return script.find("hand"); })) << visit << script.tree();
        tap("go");
        ASSERT_TRUE(untilScene("FightingScene")) << visit;
        // Leaves in the middle of the battle. The lesson stays open because it has not been won,
        // and a new start has to offer it again.
        returnToTitle();
        tap("start");
        ASSERT_TRUE(untilScene("MainScene"));
    }
    // Stars for this battle on the server are enough to pass the lesson, without the client
    // fighting it.
    server.change(kUser, [](server::Player& player) { player.campaign.tutfuben.set_star(1, 4, 7); });
    EXPECT_TRUE(script.until([&] { return tutorial.ispass("bianshen"); }));
}

}  // namespace
}  // namespace shanhe
