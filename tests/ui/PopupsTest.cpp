/*
 * Tests popups, notices, toasts and lists in an empty scene without a server: what closes them,
 * what they block meanwhile and whom they tell. A test hangs one in the scene, steps the script
 * until it has grown or its time is up, taps, and then reads calls, which counted() raises by one.
 * The count runs on through a whole test, so later numbers build on earlier ones.
 */
#include "nodes/ScrollView.h"
#include "support/ScreenTest.h"
#include "ui/CountPicker.h"
#include "ui/Dialog.h"
#include "ui/ListOffset.h"
#include "ui/Notices.h"
#include "ui/Popup.h"
#include "ui/Progress.h"
#include "ui/Toast.h"
#include "ways/FeaturePopup.h"
#include "ways/LevelUp.h"
#include "widgets/RewardPopup.h"
#include "widgets/Sources.h"

namespace shanhe {
namespace {

using PopupsTest = ScreenTest;

TEST_F(PopupsTest, RewardsCloseOnceByTouchOrTime) {
    // Without rewards there is no popup and no call: the count is still 1 after the next one is
    // closed.
    EXPECT_FALSE(getRewardBigEffect(scene(), {}, counted()));
    const RewardList rewards{{.kind = "coin", .count = 300, .op = {}}};
    getRewardBigEffect(scene(), rewards, counted());
    script.step(0.5s);
    EXPECT_TRUE(script.shows("x300"));
    script.tapAt(4, 4);
    EXPECT_EQ(calls, 1);
    // The popup would have closed by itself in this time; having been touched away, it must not
    // call a second time.
    script.step(3s);
    EXPECT_EQ(calls, 1);
    getRewardBigEffect(scene(), rewards, counted());
    // Left alone, it closes between 1.9 and 2.1 seconds.
    script.step(1.9s);
    EXPECT_EQ(calls, 1);
    script.step(0.2s);
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(script.shows("x300"));
}

TEST_F(PopupsTest, OpenWithTheirOwnSound) {
    std::vector<std::string> heard;
    game.engine.sound.onPlay = [&heard](const std::string& file) { heard.push_back(file); };
    scene().add<Popup>(game, Size{400, 300});
    globalLvlUpLayer(game, scene(), 1, 2);
    script.step();
    // The listener holds a reference to heard, which goes before the game does, so it is taken off
    // first.
    game.engine.sound.onPlay = {};
    EXPECT_EQ(heard, (std::vector<std::string>{"level_up.ogg", "TanChuangTiShi.ogg", "YeMianQieHuan.ogg"}));
}

TEST_F(PopupsTest, AFingerOnAPopupThatAnotherClosesDoesNothingMore) {
    auto& popup = scene().add<Popup>(game, Size{400, 300});
    script.step(0.5s);
    TouchListener touch;
    touch.moved = touch.ended = [this](const Touch&) { ++calls; };
    popup.box.add<Group>().sized(100, 100).at(popup.box.box().center()).touched(std::move(touch));
    game.engine.touches.began(scene(), 1, center());
    // The finger is still down on the popup here. Its move and its end must not reach the listener
    // of a popup that has closed.
    popup.removeSelf();
    game.engine.touches.moved(1, center());
    game.engine.touches.ended(1, center());
    EXPECT_EQ(calls, 0);
}

TEST_F(PopupsTest, CountsStayBetweenOneAndTheLargest) {
    std::vector<std::optional<int>> told;
    // Opens a picker, taps the given buttons in turn and leaves the answer in told.
    const auto ask = [&](int largest, std::initializer_list<const char*> taps) {
        createMaxLayer(
            scene(), [&](std::optional<int> count) { told.push_back(count); }, scene().box().center(), largest);
        for (const char* tap : taps) {
            script.step(0.2s);
            EXPECT_TRUE(script.tap(tap)) << tap;
        }
        script.step(0.2s);
    };
    // The count begins at 1. With 120 allowed, the largest is still 99 and "+" stays there; with
    // 3, "-" stays at 1 and "+" gives 2; with 0, the largest is 1. Cancelling tells an empty
    // optional.
    ask(120, {"最大", "+", "确定"});
    ask(3, {"-", "+", "确定"});
    ask(0, {"最大", "确定"});
    ask(3, {"取消"});
    EXPECT_EQ(told, (std::vector<std::optional<int>>{99, 2, 1, std::nullopt}));
}

TEST_F(PopupsTest, ProgressBlocksUntilItIsDoneAlsoWhenItsScreenGoes) {
    scene().add<Button>(game, Plate::other, "招募").at(480, 400).onTap(counted());
    auto& screen = scene().add<Layer>(game);
    showProgress(game, screen, counted());
    script.step(1s);
    script.tap("招募");
    EXPECT_EQ(calls, 0);
    // The progress ends between 1 and 1.6 seconds: its own callback makes the first call, and the
    // button, free again, the second.
    script.step(0.6s);
    EXPECT_EQ(calls, 1);
    script.tap("招募");
    EXPECT_EQ(calls, 2);

    showProgress(game, screen, counted());
    script.step(0.5s);
    // The screen goes in the middle of the progress. Its callback stays silent, but the button
    // must be free again and the loading sheet without users.
    screen.remove();
    script.step(1.1s);
    EXPECT_EQ(calls, 2) << "nobody is left to be told";
    script.tap("招募");
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(game.engine.sheets.users("loading.plist"), 0);
}

TEST_F(PopupsTest, ALevelThatOpensAFeatureTellsBoth) {
    globalLvlUpLayer(game, scene(), 7, 8, counted());
    script.step(0.5s);
    tapOutside();
    // The first tap closes the level's popup and brings the feature's. The callback waits until
    // that one is closed as well.
    EXPECT_EQ(calls, 0);
    EXPECT_TRUE(script.shows("天梯对决已经开启，主公可前往一观。"));
    tapOutside();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(scene().child("featurePopup"));

    // Level 10 opens no feature, so a single tap ends it and leaves the scene empty.
    globalLvlUpLayer(game, scene(), 9, 10, counted());
    script.step(0.5s);
    tapOutside();
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(PopupsTest, TheTutorialsPlayersCantPassAnOpenFeatureBy) {
    game.switches.newTeach = true;
    game.user.lvl = 16;
    // Stands for a lesson already on the screen; opening the feature's popup has to remove it.
    scene().add<Layer>(game).tagged(Scene::kTutorialTag);
    globalPopOpenFunc(game, scene(), {"tt_open", "天梯"}, counted());
    script.step(0.5s);
    tapOutside();
    EXPECT_TRUE(scene().child("featurePopup"));
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(scene().childTagged(Scene::kTutorialTag));
    // With newTeach on, a tap outside leaves this popup open at level 16 and closes it at level
    // 17.
    game.user.lvl = 17;
    tapOutside();
    EXPECT_FALSE(scene().child("featurePopup"));
    EXPECT_EQ(calls, 1);
}

TEST_F(PopupsTest, ALockedSourceOnlySaysSo) {
    game.user.lvl = 1;
    generateGetResLayer(game, scene(), {}, counted());
    script.step(0.5s);
    EXPECT_TRUE(script.tap("go_yuanzheng"));
    // The tap closes the list and shows a notice, but the callback isn't told. Closing the list by
    // a tap outside does tell it, as the second half shows.
    EXPECT_FALSE(scene().child("sources"));
    EXPECT_TRUE(script.shows("暂未开启，敬请期待"));
    EXPECT_EQ(calls, 0);
    script.step(2s);
    generateGetResLayer(game, scene(), {Wanted::Kind::card, 44}, counted());
    script.step(0.5s);
    tapOutside();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(scene().child("sources"));
}

TEST_F(PopupsTest, AGiftThatWasHadIsNoSource) {
    for (const bool isTaken : {false, true}) {
        // The flag stays set once it is there, so the round without it has to come first.
        if (isTaken) game.tips.setval("L:SHOUCHONG");
        const ink::Ref<ink::Node> layer(generateGetResLayer(game, scene(), {Wanted::Kind::card, 29}));
        EXPECT_TRUE(script.find("go_vip"));
        EXPECT_EQ(static_cast<bool>(script.find("go_shouchong")), !isTaken);
        layer->remove();
    }
}

/// Takes note of where it is sent.
struct Signpost : Scenes {
    void run() override {}
    // Joins the name and the parameters as JSON, so that one comparison covers both.
    void enterScene(const std::string& name, const Value& params) override { entered = name + ink::toJson(params); }
    bool has(std::string_view) const override { return true; }
    std::string runningName() const override { return {}; }
    Value runningData() const override { return {}; }
    bool showsTutorial() const override { return false; }

    std::string entered;
};

TEST_F(PopupsTest, EachSourceLeadsToItsPage) {
    Signpost scenes;
    // A second game from the parts of the first, but with the signpost for its scenes: a source
    // that is tapped is noted, and no page is opened. The signpost is declared first because it
    // has to outlive this game.
    Game posted{application.world().process(),
                game.channel,
                game.texts,
                game.endpoints,
                game.servers,
                game.backStack,
                scenes,
                game.layers};
    const struct {
        int card;
        const char* source;
        // How far the list is scrolled before the tap. The VIP source is looked for at 60 percent,
        // the others at the top.
        float percent;
        const char* entered;
    } cases[]{
        {39, "go_hunxia", 0, R"(StoreScene{"popid":3})"},
        {39, "go_vip", 60, R"(VipStoreScene{"index":9})"},
        {44, "go_jyfuben", 0, R"(MissionScene{"idxMission":2,"source":{"index":1}})"},
        {33, "go_duihuantt", 0, R"(AdventureScene{"fightheader":"ttroom","idx":7})"},
    };
    game.user.lvl = 30;
    for (const auto& [card, source, percent, entered] : cases) {
        generateGetResLayer(posted, scene(), {Wanted::Kind::card, card});
        script.step(0.5s);
        dynamic_cast<ink::ScrollView&>(*script.find("places")).scrollToPercentVertical(percent);
        ASSERT_TRUE(script.tap(source));
        EXPECT_EQ(scenes.entered, entered);
    }
}

TEST_F(PopupsTest, NoticesComeOneAtATime) {
    createAssertExcept(game);
    // While the first notice is up, a second one is dropped, not queued: one child is there, and
    // none after 1.3 seconds.
    createAssertExcept(game);
    EXPECT_EQ(scene().children().size(), 1u);
    script.step(1.3s);
    EXPECT_TRUE(scene().children().empty());
    createFigitingTips(scene(), 5, 3, 68, counted());
    createFigitingTips(scene(), 5, 3, 68, counted());
    EXPECT_EQ(scene().children().size(), 1u);
    // The second call added nothing, so one tap empties the scene and one callback is told.
    tapOutside();
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(PopupsTest, AToastMayBlockWhileItIsSeen) {
    scene().add<Button>(game, Plate::other, "go").at(100, 100).onTap(counted());
    showErrorWindow(scene(), "words", {}, {.blocks = true});
    script.step(1s);
    script.tap("go");
    EXPECT_EQ(calls, 0);
    // The toast blocks at one second and has let go by 1.3 seconds.
    script.step(0.3s);
    script.tap("go");
    EXPECT_EQ(calls, 1);
}

TEST_F(PopupsTest, WhoeverHasGoneHearsNoAnswer) {
    // Names what to tap for an answer, beside the call that asks. A toast ends by itself, so the
    // check below doesn't insist on tapping it.
    const std::pair<const char*, std::function<void(Layer&)>> questions[] = {
        {"queding", [&](Layer& asker) { createSureOrCancellayer(asker, "?", [&](Answer) { ++calls; }); }},
        {"quxiao", [&](Layer& asker) { showConfirmLayer(asker, "?", [&](Answer) { ++calls; }); }},
        {"queding", [&](Layer& asker) { createAlertlayer(asker, "!", counted()); }},
        {"disconnected", [&](Layer& asker) { popupDisconnected(asker, zorder::kPopup, counted()); }},
        {"toast", [&](Layer& asker) { showErrorWindow(asker, "!", counted()); }},
        {"rewards", [&](Layer& asker) { getRewardBigEffect(asker, {{.kind = "coin", .count = 300}}, counted()); }},
        {"fightTips", [&](Layer& asker) { createFigitingTips(asker, 5, 3, 100, counted()); }},
    };
    int heard = 0;
    for (const auto& [button, ask] : questions) {
        for (const bool leaves : {false, true}) {
            auto& asker = scene().add<Layer>(game);
            ask(asker);
            // The question stays on the screen without its asker and can still be tapped, but the
            // answer must reach nobody.
            if (leaves) asker.remove();
            script.step(0.4s);
            EXPECT_TRUE(script.tap(button) || button == std::string("toast")) << button;
            script.step(1s);
            // heard goes up just in the rounds where the asker stays; where it has left, calls
            // must be what it was.
            EXPECT_EQ(calls, leaves ? heard : ++heard) << button;
            if (!leaves) asker.remove();
        }
    }
    // The askers were removed by the loop, so whatever remained here would be a question that
    // never closed.
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(PopupsTest, ASceneInTheMakingKeepsItsWords) {
    struct Talker : Scene {
        // Both are asked for while the scene is still being built, before the engine has it. They
        // must be kept and appear once it runs.
        explicit Talker(Game& game) : Scene(game, "Talker") {
            toast("words");
            createAlertlayer(add<Layer>(game), "question");
        }
    };
    game.engine.show(std::make_unique<Talker>(game));
    EXPECT_FALSE(script.shows("words"));
    script.step(0.5s);
    EXPECT_TRUE(script.shows("words"));
    EXPECT_TRUE(script.shows("question"));
}

TEST_F(PopupsTest, AListReturnsToWhereItStood) {
    auto& list = scene().add<ScrollView>(Size{100, 200});
    // Content of 500 in a view of 200 leaves 300 to scroll, so -120 lies within the range.
    list.setContentSize({100, 500});
    for (const bool animated : {false, true}) {
        list.setOffset({0, 0});
        viewSetContentOffset(list, {0, -120}, animated);
        // Long enough for the animated way to arrive; the direct one must still be in the same
        // place.
        script.step(1.1s);
        EXPECT_NEAR(list.offset().y, -120, 0.01) << animated;
    }
}

}  // namespace
}  // namespace shanhe
