/*
 * Checks labels, clips, buttons, progress bars, animations and nodes with missing tables in a
 * scene that a script steps and taps. Pictures are painted by the tests themselves, and results
 * are read back as pixels, sizes or callback counts. Many checks lie a few pixels to either side
 * of a computed edge, so a place or size can't be changed without working the numbers out again.
 */
#include "nodes/BitmapLabel.h"
#include "nodes/Button.h"
#include "nodes/Clip.h"
#include "nodes/ColorLayer.h"
#include "nodes/Particles.h"
#include "nodes/ProgressBar.h"
#include "nodes/Sprite.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

constexpr Color kRed{255, 0, 0};

using NodesTest = EngineTest;

TEST_F(NodesTest, ATextBreaksWhereItsLanguageAllows) {
    // `letters` is the width in characters of 20 units, so 2 means a wrap at 40. "山河，一局" then
    // breaks into "山", "河，" and "一局", as the comma may not start a line.
    const struct {
        const char* text;
        float letters;
        int lines;
    } cases[] = {
        {"山河一局", 2, 2},    // between any two characters
        {"山河，一局", 2, 3},  // a comma takes its character along
        {"山《河局", 2, 3},    // neither does an opening mark end a line
        {"ab cd", 1.5f, 2},    // between words
        {"abcdefghij", 2, 3},  // a word without end is cut
        {"", 2, 0},           {"a\n\nb", 9, 3},
    };
    for (const auto& c : cases) {
        auto& label = scene().add<Label>(c.text, 20.0f).wrapped(c.letters * 20);
        EXPECT_EQ(label.lines(), c.lines) << c.text;
        EXPECT_LE(label.size().width, c.letters * 20 + 0.1f) << c.text;
    }
    auto& label = scene().add<Label>("山河一局", 20.0f).shrunkTo(40);
    EXPECT_NEAR(label.size().width, 40, 0.1);
    // No readable size fits this many letters into 40, so the label must cut the text and not
    // shrink it to nothing.
    label.setText(std::string(60000, 'a'));
    EXPECT_LE(label.size().width, 40.1f);
    EXPECT_GE(label.widthOf(1), 1) << "what is left can be seen";
    // Twelve of these 13 characters would fit into 240 and leave one over. The first line stops at
    // nine, which is 180 wide, and four go below.
    auto& tip = scene().add<Label>("青青子衿悠悠我心但为君故沉", 20.0f).wrapped(240);
    EXPECT_EQ(tip.lines(), 2);
    EXPECT_NEAR(tip.size().width, 180, 0.1) << "the last letter isn't left alone";
}

TEST_F(NodesTest, AClipShowsAndTouchesOnlyItsInside) {
    paint("stencil.png", 100, 100);
    int touches = 0;
    const auto fill = [&](Clip& clip) {
        // The layer reaches far beyond the clip, so what limits colour and touches is the clip
        // alone. The comma expression counts the touch and then returns true to take it.
        clip.add<ColorLayer>(kRed).at(-500, -500).touched({[&](const Touch&) { return ++touches, true; }, {}, {}, {}});
    };
    fill(scene().add<Clip>(Size{100, 100}).at(100, 100));
    fill(scene().add<Clip>(Size{100, 100}).at(300, 100).rotated(45));
    fill(scene().add<Clip>("stencil.png").at(500, 100));
    // A clip inside a clip shows where both do.
    fill(scene().add<Clip>("stencil.png").at(700, 100).add<Clip>("stencil.png").at(100, 50));
    script.step();
    // The turned square reaches 70.7 along the axes, so 65 to the right is inside, while (345,
    // 145) lies 63.6 towards a side that is 50 away. The nested clips span 650 to 750 and 700 to
    // 800, so 730 is in both, and 680 and 770 are in one each.
    const std::pair<Vec2, bool> places[] = {
        {{100, 100}, true}, {{160, 100}, false}, {{300, 100}, true}, {{345, 145}, false}, {{365, 100}, true},
        {{500, 100}, true}, {{560, 100}, false}, {{730, 100}, true}, {{680, 100}, false}, {{770, 100}, false}};
    for (const auto& [place, inside] : places) {
        touches = 0;
        script.tapAt(place.x, place.y);
        // `inside` counts as 1 or 0, so a touch that is taken twice fails as well.
        EXPECT_EQ(touches, inside) << place.x << ' ' << place.y;
        EXPECT_EQ(pixel(static_cast<int>(place.x), static_cast<int>(place.y)), inside ? kRed : kBlack)
            << place.x << ' ' << place.y;
    }
    // A board is full of clipped pictures.
    EXPECT_LE(engine.renderer.drawCalls(), 4);
}

TEST_F(NodesTest, AButtonCountsOnlyAWholeTap) {
    paint("b.png", 100, 50);
    int taps = 0, holds = 0;
    auto& button =
        scene().add<Button>(ButtonLook{"b.png"}).at(100, 100).onTap([&] { ++taps; }).onHold(Seconds(0.5), [&] {
            ++holds;
        });
    script.tapAt(100, 100);
    script.drag(100, 100, 400, 400);
    EXPECT_EQ(taps, 1);
    engine.touches.began(scene(), 1, {100, 100});
    // One second is beyond the hold time of 0.5, so the hold fires once and the release no longer
    // counts as a tap.
    script.step(Seconds(1));
    engine.touches.ended(1, {100, 100});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(holds, 1);
    // An action on its scale ends where it should, pressed or not.
    engine.touches.began(scene(), 1, {100, 100});
    button.run(scaleTo(Seconds(0.25), 2));
    script.step(Seconds(0.25));
    // Disabled after 0.25 seconds of pressing, the button must drop both the tap and the hold that
    // was still to come. The scale has to end at exactly 2, whatever the press does to it.
    button.setEnabled(false);
    engine.touches.ended(1, {100, 100});
    EXPECT_EQ(button.scale(), (Vec2{2, 2}));
    EXPECT_EQ(taps, 1);
    script.step(Seconds(1));
    EXPECT_EQ(holds, 1);
}

TEST_F(NodesTest, AButtonThatIsCoveredUnderTheFingerIsNotTapped) {
    paint("b.png", 100, 50);
    int taps = 0;
    auto& page = scene().add<Group>();
    page.add<Button>(ButtonLook{"b.png"}).at(100, 100).onTap([&] { ++taps; });
    // It lets touches through, like a lesson's hole.
    TouchListener passing;
    // Returning false passes the touch on to the button below.
    passing.began = [](const Touch&) { return false; };
    scene().add<ColorLayer>(Color{}).setTouch(std::move(passing));
    const auto tapWhile = [&](const std::function<void()>& happens) {
        engine.touches.began(scene(), 1, {100, 100});
        happens();
        engine.touches.ended(1, {100, 100});
        // Returns the count and sets it back to zero for the next case.
        return std::exchange(taps, 0);
    };
    EXPECT_EQ(tapWhile([] {}), 1);
    EXPECT_EQ(tapWhile([&] { page.setVisible(false); }), 0);
    page.setVisible(true);
    // Unlike the layer above, one with an empty listener takes touches, so it covers the button.
    // It stays in the scene, which is why this case comes last.
    EXPECT_EQ(tapWhile([&] { scene().add<ColorLayer>(Color{}).setTouch({}); }), 0);
}

TEST_F(NodesTest, ABarShowsItsPart) {
    paint("bar.png", 100, 100, kRed);
    auto& across = scene().add<ProgressBar>("bar.png").anchored(0, 0);
    auto& up = scene().add<ProgressBar>("bar.png", ProgressBar::Way::bottomToTop).anchored(0, 0).at(200, 0);
    // The action takes half a second and is over after the step below. Half of 100 puts the edge
    // at 50, and the pixels are read at 45 and 55.
    across.run(percentTo(Seconds(0.5), 50));
    up.setPercent(50);
    script.step(Seconds(1));
    EXPECT_EQ(pixel(45, 95), kRed);
    EXPECT_EQ(pixel(55, 95), kBlack);
    EXPECT_EQ(pixel(295, 45), kRed);
    EXPECT_EQ(pixel(295, 55), kBlack);
}

TEST_F(NodesTest, AnAnimationShowsEachFrameForItsTime) {
    std::vector<Frame> frames;
    for (const char* name : {"1.png", "2.png", "3.png"}) paint(name, 10, 10), frames.push_back(findFrame(engine, name));
    auto& sprite = scene().add<Sprite>("1.png");
    sprite.run(animate(frames, Seconds(0.25)));
    std::string seen;
    for (int i = 0; i < 6; ++i) {
        script.step();
        // Adds the number of the frame shown, counted from 1. A frame that isn't in the list would
        // add 4.
        seen += std::to_string(1 + std::ranges::find(frames, sprite.frame()) - frames.begin());
    }
    // The last frame stays when the animation has ended.
    EXPECT_EQ(seen, "122333");
}

TEST_F(NodesTest, MissingTablesLeaveEmptyNodes) {
    // The table can be read, but its glyph is a bare number and its scale is zero, neither of
    // which may stop the scene.
    folder.write("odd.fnt", R"({"glyphs": {"1": 5}, "scale": 0})");
    scene().add<BitmapLabel>("none.fnt", "12");
    scene().add<BitmapLabel>("odd.fnt", "12");
    scene().add<Particles>("none.plist").removedWhenDone();
    // The rate is far beyond what a count can hold, so it must be bounded before it becomes a
    // number of particles.
    folder.write("flood.plist", R"({"texture": "none.png", "emitRate": 1e30, "max": 100, "duration": 1})");
    scene().add<Particles>("flood.plist").removedWhenDone();
    script.step(Seconds(0.5));
    // The two labels stay as empty nodes, while both particle nodes have removed themselves, even
    // the one with a duration of a full second.
    EXPECT_EQ(scene().children().size(), 2u);
    EXPECT_TRUE(log.has("flood.plist"));
    EXPECT_TRUE(log.has("none.fnt"));
    EXPECT_TRUE(log.has("none.plist"));
}

}  // namespace
}  // namespace ink
