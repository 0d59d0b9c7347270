/*
 * Puts rich labels on a scripted screen and checks their layout, links and gradual reveal through
 * the sizes, boxes and opacity of their child items. The fixture's show() adds a label at (200,
 * 400) and steps once before handing it back. Pictures of a known size make the row arithmetic
 * exact, and characters at font size 20 count as 20 wide.
 */
#include "widgets/RichLabel.h"

#include "support/EngineTest.h"

namespace shanhe {
namespace {

using namespace ink;

class RichLabelTest : public EngineTest {
 protected:
    RichLabelTest() { paint("box.png", 30, 20); }

    RichLabel& show(const std::string& markup) {
        auto& label = scene().add<RichLabel>(markup, RichLabel::Look{.fontSize = 20}).at(200, 400);
        script.step();
        return label;
    }
    static std::string boxes(int count) {
        std::string markup;
        while (count-- > 0) markup += "[image=box.png][/image]";
        return markup;
    }
};

TEST_F(RichLabelTest, WrapsAndMeasures) {
    RichLabel& label = show(boxes(10));
    EXPECT_EQ(label.size(), (Size{300, 20}));
    // Three boxes of 30 fit into 100, so ten make four rows: 90 wide and 4 * 20 = 80 high. The
    // label hangs down from y 400, which puts the bottom of the fourth row at 320.
    label.wrapped(100);
    EXPECT_EQ(label.size(), (Size{90, 80}));
    // The last one begins the fourth row.
    const Rect last = label.children().back()->boxOnScreen();
    EXPECT_EQ(last, (Rect{200, 320, 30, 20}));
    // Wider than a row: each keeps one to itself.
    label.wrapped(20);
    EXPECT_EQ(label.size().width, 30);
    EXPECT_GE(label.size().height, 200);
    label.setText("");
    EXPECT_EQ(label.size(), Size());
    label.setText("甲\n乙");
    EXPECT_FLOAT_EQ(label.size().width, 20);
    // A mark takes the character before it along.
    label.setText("甲乙丙！");
    // Three characters would fill 60 exactly, but the mark may not begin a row, so 丙 moves down
    // with it and both rows are 40 wide.
    label.wrapped(60);
    EXPECT_FLOAT_EQ(label.size().width, 40);
}

TEST_F(RichLabelTest, TellsWhichLinkWasTouched) {
    RichLabel& label = show("[id=0]第1名[/id]，[fontColor=F1D14F id=1]【A】[/fontColor]");
    std::string told;
    label.onLink([&](const std::string& id) {
        told += id;
        label.setText("换了一行");
    });
    const Rect first = label.children().front()->boxOnScreen();
    // A touch counts where it began, and the callback may replace the words under it.
    script.drag(first.center().x, first.center().y, 900, 20);
    EXPECT_EQ(told, "0");
    EXPECT_EQ(label.text(), "换了一行");
    // The new text has no id, so a tap on it adds nothing to what was told.
    script.tap("换");
    EXPECT_EQ(told, "0");
}

TEST_F(RichLabelTest, RevealsOneAfterAnother) {
    RichLabel& label = show("一二三四五六七八九十甲乙");
    const auto shown = [&label] {
        // An item counts as soon as its fade has begun, even while its opacity is still 0.
        return std::ranges::count_if(label.children(),
                                     [](const auto& item) { return item->opacity() > 0 || item->hasActions(); });
    };
    // The argument is items per second: of twelve characters six have begun after one second and
    // all after two.
    label.reveal(6);
    EXPECT_EQ(shown(), 0);
    script.step(Seconds(1));
    EXPECT_EQ(shown(), 6);
    EXPECT_TRUE(label.revealing());
    script.step(Seconds(1));
    EXPECT_EQ(shown(), 12);
    EXPECT_FALSE(label.revealing());

    label.reveal(6);
    script.step(Seconds(0.5));
    label.revealAll();
    EXPECT_FALSE(label.revealing());
    // The extra half second would bring out a leftover fade that still changes the opacity.
    script.step(Seconds(0.5));
    for (const auto& item : label.children()) EXPECT_EQ(item->opacity(), 1);
}

}  // namespace
}  // namespace shanhe
