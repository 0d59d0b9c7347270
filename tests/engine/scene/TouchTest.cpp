/*
 * Sends fingers at overlapping squares and compares the string of notes they leave. A note is the
 * listener's name and a sign: + for began, ~ for moved, - for ended and x for cancelled. Listeners
 * are asked from the front to the back until one claims and swallows the touch, and those that
 * claimed hear the rest of that finger's way. take() empties the string, so each comparison covers
 * only what happened since the last one.
 */
#include "app/Input.h"
#include "nodes/ColorLayer.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

struct TouchTest : EngineTest {
    /// A square of 100 that notes what it is told.
    Node& pad(Node& parent, std::string name, Vec2 place, bool swallows = true) {
        auto& pad = parent.add<ColorLayer>(kWhite).sized(100, 100).at(place).named(name);
        pad.setTouch(listener(name, swallows));
        return pad;
    }
    TouchListener listener(const std::string& name, bool swallows = true, bool claims = true) {
        const auto note = [this, name](const char* what) {
            return [this, name, what](const Touch&) { told += name + what + ' '; };
        };
        // Notes the call and then returns claims, so a listener that declines still shows that it
        // was asked.
        return {[=, this](const Touch&) { return told += name + "+ ", claims; },
                note("~"),
                note("-"),
                note("x"),
                swallows,
                false};
    }
    void began(float x, float y, int finger = 1) { engine.touches.began(scene(), finger, {x, y}); }
    void moved(float x, float y, int finger = 1) { engine.touches.moved(finger, {x, y}); }
    void ended(float x, float y, int finger = 1) { engine.touches.ended(finger, {x, y}); }
    std::string take() { return std::exchange(told, {}); }

    std::string told;
};

TEST_F(TouchTest, AsksWhatIsDrawnLastFirst) {
    auto& a = pad(scene(), "a", {0, 0}, false);
    pad(a, "child", {0, 0}, false);
    // An order below zero draws a child before its parent, so it is asked after the parent.
    pad(a, "below", {0, 0}, false).setOrder(-1);
    pad(scene(), "b", {0, 0}, false);
    pad(scene(), "high", {0, 0}, false).setOrder(5);
    pad(scene(), "c", {0, 0}, false);
    began(50, 50);
    EXPECT_EQ(take(), "high+ c+ b+ child+ a+ below+ ");
    ended(50, 50);
    EXPECT_EQ(take(), "high- c- b- child- a- below- ");
}

TEST_F(TouchTest, AClaimSwallowsAndFollowsTheFinger) {
    pad(scene(), "under", {0, 0});
    auto& top = pad(scene(), "top", {0, 0});
    began(50, 50);
    began(60, 60, 2);
    // The finger is far outside the square by now; whoever claimed the press goes on hearing it.
    moved(500, 500);
    ended(500, 500);
    EXPECT_EQ(take(), "top+ top+ top~ top- ");
    engine.touches.cancelled(2);
    EXPECT_EQ(take(), "topx ");
    // It would swallow but does not claim, so the touch goes on to the square below and top hears
    // no end.
    top.setTouch(listener("top", true, false));
    began(50, 50);
    ended(50, 50);
    EXPECT_EQ(take(), "top+ under+ under- ");
}

TEST_F(TouchTest, OnlyWhatCanBeThereIsTouched) {
    auto& group = scene().add<Node>();
    auto& a = pad(group, "a", {0, 0});
    a.setOpacity(0);
    script.step();
    began(50, 50);
    EXPECT_EQ(take(), "a+ ");
    group.setVisible(false);
    // The earlier press never ended, so a hears it cancelled. No new one begins, since a hidden
    // parent hides a as well.
    began(50, 50);
    EXPECT_EQ(take(), "ax ");
    group.setVisible(true);
    a.setTouchEnabled(false);
    began(50, 50);
    a.setTouchEnabled(true);
    // With no width the square has no area, and a point on its line must not hit it.
    a.setScale({0, 1});
    began(0, 50);
    EXPECT_EQ(take(), "");
    a.setScale(1);
    a.setRotation(45);
    // Turned about its lower left corner it leaves its upright box's corner.
    began(90, 60);
    EXPECT_EQ(take(), "");
    // Turned clockwise, the square is a diamond around (70.7, 0) that reaches 70.7 each way. (90,
    // 10) is 19.3 + 10 away and inside; (90, 60) is 19.3 + 60 away and outside, though its upright
    // box holds it.
    began(90, 10);
    EXPECT_EQ(take(), "a+ ");
}

TEST_F(TouchTest, FirstListenersComeByPriorityAndEndWithTheirOwner) {
    pad(scene(), "node", {0, 0});
    auto& owner = scene().add<Node>();
    engine.touches.addFirst(owner, 1, listener("low", true, false));
    engine.touches.addFirst(owner, 9, listener("high", false));
    began(50, 50);
    // The higher number is asked first, and both come before the scene's nodes.
    EXPECT_EQ(take(), "high+ low+ node+ ");
    auto& blocker = scene().add<Node>();
    engine.touches.addFirst(blocker, 5, listener("blocker"));
    began(50, 50, 2);
    EXPECT_EQ(take(), "high+ blocker+ ");
    owner.remove();
    blocker.remove();
    moved(1, 1);
    began(50, 50, 3);
    // The removed owners' listeners hear nothing more, not even a cancel.
    EXPECT_EQ(take(), "node~ node+ ");
}

TEST_F(TouchTest, AWatcherTakesOver) {
    auto& list = pad(scene(), "list", {0, 0});
    auto touch = listener("list");
    touch.watchesInside = true;
    touch.moved = [&](const Touch& t) {
        // moved() counts from where the finger went down: 5 at the first move, 10 at the second,
        // which is past 8 although each move is only 5 long.
        if (t.moved().length() > 8) engine.touches.takeOver(t, list);
    };
    list.setTouch(touch);
    pad(list, "button", {0, 0});
    began(50, 50);
    EXPECT_EQ(take(), "button+ list+ ");
    moved(55, 50);
    EXPECT_EQ(take(), "button~ ");
    moved(60, 50);
    ended(60, 50);
    // The button hears the move first and is cancelled by the takeover after it, so the end goes
    // to the list alone.
    EXPECT_EQ(take(), "button~ buttonx list- ");
}

TEST_F(TouchTest, ANodeMayGoInItsOwnCallback) {
    auto& a = pad(scene(), "a", {0, 0});
    auto& child = pad(a, "child", {0, 0}, false);
    auto touch = listener("child", false);
    // The listener claims the touch and removes its own branch. The removed parent must not be
    // asked next, and the claim must not bring further calls to the child.
    touch.began = [&](const Touch&) { return a.remove(), true; };
    child.setTouch(touch);
    pad(scene(), "under", {0, 0}).setOrder(-1);
    began(50, 50);
    moved(51, 50);
    ended(51, 50);
    EXPECT_EQ(take(), "under+ under~ under- ");
    script.step();
}

TEST_F(TouchTest, LeavingTheSceneCancels) {
    pad(scene(), "a", {0, 0});
    began(50, 50);
    engine.show(std::make_unique<Scene>(engine));
    // The old scene runs until the next frame, so it still hears this move and is cancelled when
    // it goes.
    moved(51, 50);
    script.step();
    ended(51, 50);
    EXPECT_EQ(take(), "a+ a~ ax ");
}

TEST_F(TouchTest, ATapBesideFindsARoomBetweenWhatStandsThere) {
    pad(scene(), "page", {}).setSize(scene().size());
    tapBeside(engine);
    EXPECT_EQ(take(), "page+ page- ");
    auto& popup = pad(scene(), "popup", {});
    popup.setSize(scene().size());
    pad(popup, "bar", {0, 540}).setSize({960, 100});
    // The box ends at 520 and the bar starts at 540. A tap that hit either would be swallowed
    // there and noted under its name.
    pad(popup, "box", {180, 120}).setSize({600, 400});
    tapBeside(engine);
    EXPECT_EQ(take(), "popup+ popup- ");
}

TEST_F(TouchTest, AFaultClaimsNothing) {
    pad(scene(), "under", {0, 0});
    auto touch = listener("a");
    // A began that throws counts as not claimed, so the touch passes on although the listener
    // would swallow.
    touch.began = [](const Touch&) -> bool { throw std::runtime_error("no such card"); };
    scene().add<ColorLayer>().touched(touch);
    began(50, 50);
    EXPECT_EQ(take(), "under+ ");
    EXPECT_TRUE(log.has("no such card"));
}

}  // namespace
}  // namespace ink
