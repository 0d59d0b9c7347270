/*
 * Drives a table of 50-high rows in a 200-high view, and in two tests a plain scroll view and a
 * page view, with scripted fingers, wheel turns and frames, then reads back what is on screen. The
 * fixture's callbacks look up rows when they are called, so a test changes rows first and reloads
 * afterwards to make the list see it. Rows count from 1, and y grows upward, so row 1 rests at 150
 * to 200. A tap on a row's button leaves the row's number in tapped.
 */
#include "app/Input.h"
#include "nodes/Button.h"
#include "nodes/PageView.h"
#include "nodes/Sprite.h"
#include "nodes/TableView.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

/// Says its number and tells when it is tapped.
class Row : public Group {
 public:
    // tag() is read when the tap comes, not when the row is built, so a row filled again for
    // another index reports its present number.
    Row(Engine& engine, int& tapped)
        : Group(engine), button_(add<Button>(ButtonLook{"button.png"}).at(50, 25).onTap([&] { tapped = tag(); })) {}
    void show(int index) { button_.title().setText(join("row", index)); }

 private:
    Button& button_;
};

/// A list of rows of 50 with a button each, 200 high, its lower left corner at (0, 0).
struct ScrollTest : EngineTest {
    ScrollTest() {
        paint("button.png", 100, 40);
        list.cellCount([this] { return rows; }).cellSize({100, 50});
        // tapped is handed by reference to the constructor of Row, while the lambda runs at each
        // fill, so filled counts fills and not rows built.
        list.onCell<Row>(
            [this](Row& row, int index) {
                ++filled;
                row.show(index);
            },
            tapped);
        list.reloadData();
        script.step();
    }

    int rows = 100, filled = 0, tapped = 0;
    TableView& list = scene().add<TableView>(Size{100, 200}).anchored(0, 0);
};

TEST_F(ScrollTest, BuildsOnlyWhatIsInViewAndUsesItAgain) {
    EXPECT_EQ(filled, 4);
    EXPECT_TRUE(script.shows("row4"));
    EXPECT_FALSE(script.shows("row5"));
    // One percent is 48 of the 4800 that can be scrolled (100 * 50 - 200), less than a row, so no
    // row is jumped over.
    for (int percent = 0; percent <= 100; ++percent) list.scrollToPercentVertical(static_cast<float>(percent));
    EXPECT_TRUE(script.shows("row100"));
    EXPECT_FALSE(script.shows("row96"));
    EXPECT_EQ(list.cellAtIndex(1), nullptr);
    EXPECT_EQ(list.cellAtIndex(100)->position(), (Vec2{0, 0}));
    // At most five rows touch the view at once, four whole or some cut at the edges; six leaves
    // room for one spare.
    EXPECT_LE(list.content().children().size(), 6u);
}

TEST_F(ScrollTest, KeepsItsPlaceWhenReloaded) {
    list.scrollToPercentVertical(50);
    rows = 200;
    // Half of 4800 is 2400, which is 48 rows, so row 49 is the topmost. The distance from the top
    // is kept, not the percentage: among 200 rows it is still row 49.
    list.reloadDataInPos();
    EXPECT_TRUE(script.shows("row49"));
    rows = 10;
    // Ten rows leave 300 to scroll, less than the 2400 kept, so the list stops at its end.
    list.reloadDataInPos();
    EXPECT_TRUE(script.shows("row10"));
    EXPECT_EQ(list.percent().y, 100);
    rows = 2;
    list.reloadDataInPos();
    // A short list hangs from the top.
    EXPECT_EQ(list.cellAtIndex(1)->boxOnScreen().top(), 200);
    rows = 0;
    list.reloadDataInPos();
    EXPECT_FALSE(script.shows("row"));
    list.setFillOrder(TableView::FillOrder::bottomToTop);
    rows = 100;
    list.reloadData();
    EXPECT_EQ(list.cellAtIndex(1)->boxOnScreen().y, 0);
}

TEST_F(ScrollTest, ARefreshKeepsTheFingersWork) {
    filled = 0;
    engine.touches.began(scene(), 1, {50, 125});
    list.reloadDataInPos();
    EXPECT_EQ(filled, 4);
    // Row 3 is in view and is filled once more; row 90 has no cell, so its reload fills nothing
    // and the count goes from 4 to 5.
    list.reloadCell(3);
    list.reloadCell(90);
    EXPECT_EQ(filled, 5);
    engine.touches.ended(1, {50, 125});
    EXPECT_EQ(tapped, 2);

    // A fling goes as far as one that nothing disturbed.
    const auto fling = [&](bool refreshed) {
        // Both runs have to start from the same place, since their offsets are compared exactly.
        list.reloadData();
        script.drag(50, 25, 50, 125, Seconds(0.5));
        for (int i = 0; i < 20; ++i) {
            if (refreshed) list.reloadDataInPos();
            script.step();
        }
        return list.offset().y;
    };
    EXPECT_EQ(fling(true), fling(false));

    // A press on a row that is gone presses nothing.
    list.reloadData();
    tapped = 0;
    // Row 4 spans 0 to 50, and with two rows left it no longer exists when the finger lifts.
    engine.touches.began(scene(), 1, {50, 25});
    rows = 2;
    list.reloadDataInPos();
    engine.touches.ended(1, {50, 25});
    EXPECT_EQ(tapped, 0);
}

TEST_F(ScrollTest, AFingerThatMovesScrollsAndOneThatRestsTaps) {
    script.tap("row2");
    EXPECT_EQ(tapped, 2);
    tapped = 0;
    // The drag starts on the button of row 4; once the list scrolls, that button must not count
    // the release as a tap.
    script.drag(50, 25, 50, 125, Seconds(0.5));
    EXPECT_EQ(tapped, 0);
    EXPECT_GT(list.percent().y, 0);
    script.step(Seconds(3));
    EXPECT_FALSE(list.scrolling());
    // Pulled beyond its end it comes back.
    list.scrollToPercentVertical(0);
    // The finger lands between two buttons, which span 105 to 145 and 155 to 195, and then pulls
    // row 1 down from the top edge.
    engine.touches.began(scene(), 1, {50, 150});
    engine.touches.moved(1, {50, 100});
    engine.touches.moved(1, {50, 50});
    EXPECT_LT(list.cellAtIndex(1)->boxOnScreen().top(), 199);
    engine.touches.ended(1, {50, 50});
    script.step(Seconds(3));
    EXPECT_EQ(list.cellAtIndex(1)->boxOnScreen().top(), 200);
}

TEST_F(ScrollTest, DrawsWhatIsInView) {
    engine.draw();
    // Counted with the list already on screen, so that the difference below belongs to the new
    // view alone.
    const int before = engine.renderer.drawCalls();
    auto& view = scene().add<ScrollView>(Size{200, 300}).at(500, 300);
    view.setContentSize({200, 100 * 300});
    for (int i = 0; i < 300; ++i) {
        // Each row's picture is alone on its page, and so would be a draw call of its own.
        const std::string picture = join("wide", i % 30, ".png");
        if (i < 30) paint(picture, 1100, 4);
        view.content().add<Sprite>(picture).at(100, 100 * static_cast<float>(i) + 50);
    }
    engine.draw();
    EXPECT_LE(engine.renderer.drawCalls(), before + 3);
}

TEST_F(ScrollTest, StandsStillWithItsTouchOffWhileItsButtonsWork) {
    list.setTouchEnabled(false);
    script.drag(50, 25, 50, 150);
    EXPECT_EQ(list.percent().y, 0);
    script.tap("row3");
    EXPECT_EQ(tapped, 3);
}

TEST_F(ScrollTest, TakesNoTouchOutsideItself) {
    // Scrolls by 48, so row 1 spans 198 to 248 and its button 203 to 243. The tap at 215 is on the
    // button but above the view's edge at 200.
    list.scrollToPercentVertical(1);
    // The cell at the edge reaches above the view.
    ASSERT_GT(list.cellAtIndex(1)->boxOnScreen().top(), 220);
    script.tapAt(50, 215);
    EXPECT_EQ(tapped, 0);
}

TEST_F(ScrollTest, MayReloadInsideItsOwnButton) {
    auto& first = dynamic_cast<Button&>(*list.cellAtIndex(1)->children()[0]);
    // The reload happens while the callback of a button inside the list is still running, so the
    // list must not pull that button from under it.
    first.onTap([this] {
        rows = 1;
        list.reloadData();
    });
    script.tap("row1");
    script.step();
    EXPECT_FALSE(script.shows("row2"));
    EXPECT_TRUE(script.shows("row1"));
}

TEST_F(ScrollTest, AGlidingListThatBecameShorterAsksForNoneBeyondItsEnd) {
    list.scrollToPercentVertical(50, Seconds(1));
    filled = 0;
    // The list is not told of the change: the glide runs on past row 3, and the cell callback must
    // still not be asked for a row that is gone.
    rows = 3;
    script.step(Seconds(0.5));
    EXPECT_EQ(filled, 0);
    list.reloadData();
    EXPECT_EQ(filled, 3);
}

TEST_F(ScrollTest, GlidesToAPercentage) {
    list.scrollToPercentVertical(80, Seconds(1));
    script.step(Seconds(0.5));
    // An even glide would be at 40 after half the time, so this one has to start fast and slow
    // down.
    EXPECT_GT(list.percent().y, 50);
    script.step(Seconds(0.5));
    EXPECT_NEAR(list.percent().y, 80, 0.01);
}

TEST_F(ScrollTest, PagesRestWhole) {
    int shown = 0;
    auto& pages = scene().add<PageView>(Size{200, 100}).at(500, 300).onPage([&](int page) { shown = page; });
    for (int i = 0; i < 3; ++i) pages.addPage();
    script.drag(590, 300, 410, 300, Seconds(0.5));
    script.step(Seconds(3));
    EXPECT_EQ(shown, 2);
    EXPECT_EQ(pages.offset().x, -200);
    pages.scrollToPage(3, {});
    script.step(Seconds(0.1));
    EXPECT_EQ(pages.page(), 3);
    // Pages count from 1 and lie 200 apart, so a notch forward goes from page 3 back to page 2 at
    // -200.
    turnWheel(engine, {500, 300}, 1);
    script.step(Seconds(1));
    EXPECT_EQ(pages.offset().x, -200);
}

TEST_F(ScrollTest, TheWheelTurnsWhatLiesUnderTheMouse) {
    const auto turn = [this](float notches) { turnWheel(engine, {50, 100}, notches); };
    const float top = list.offset().y;
    turn(-1);
    script.step();
    // The second notch comes while the first is still gliding and must add to its goal instead of
    // replacing it.
    turn(-1);
    script.step(Seconds(1));
    const float notches = list.offset().y - top;
    EXPECT_GT(notches, 100) << "quick turns add up";
    EXPECT_EQ(tapped, 0);
    turn(5);
    script.step(Seconds(1));
    EXPECT_EQ(list.offset().y, top) << "and end where the list does";
    turnWheel(engine, {500, 100}, -1);
    script.step(Seconds(1));
    EXPECT_EQ(list.offset().y, top);
}

}  // namespace
}  // namespace ink
