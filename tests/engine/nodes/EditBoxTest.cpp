/*
 * Drives an EditBox as a player would, through scripted taps and typing, and also directly through
 * its key and text methods. Its callbacks write their names into one string, so a test can compare
 * which events came and in what order. The engine holds the box that has the input, which taps,
 * the enter key, turnInput() and removal change.
 */
#include "nodes/EditBox.h"

#include "app/Input.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

struct EditBoxTest : EngineTest {
    EditBoxTest() {
        // Makes a callback that adds the given word. It keeps the bare pointer, which suits string
        // literals.
        const auto note = [this](const char* what) { return [this, what] { told += what; }; };
        box.onBegan(note("began ")).onChanged(note("changed ")).onEnded(note("ended ")).onReturn(note("return "));
    }
    std::string told;
    EditBox& box = scene().add<EditBox>(Size{200, 40}).at(300, 300).named("box");
};

TEST_F(EditBoxTest, TellsWhatThePlayerDoes) {
    EXPECT_TRUE(script.type("box", "刘备"));
    engine.input()->press(TextInput::Key::backspace);
    engine.input()->press(TextInput::Key::backspace);
    // Two characters were typed, so this third backspace finds the box empty and reports nothing:
    // one change for the typing and two for the deletions.
    engine.input()->press(TextInput::Key::backspace);
    engine.input()->press(TextInput::Key::enter);
    EXPECT_EQ(told, "began changed changed changed ended return ");
    EXPECT_EQ(engine.input(), nullptr);
    told.clear();
    script.tap("box");
    script.tapAt(700, 100);
    EXPECT_EQ(told, "began ended ");
    // A value set by code raises no event, so a handler may set it without calling itself.
    box.setValue("set by the game");
    EXPECT_EQ(told, "began ended ");
}

TEST_F(EditBoxTest, EditsAtTheCaretWithinItsLimit) {
    box.limit(5);
    script.type("box", "山一局");
    // Puts the caret after "山". Three of five places are taken, so "河😀" goes in and the rest is
    // dropped. The emoji counts as one character, though it has four bytes.
    for (const auto key : {TextInput::Key::home, TextInput::Key::right}) box.press(key);
    box.type("河😀太多\n");
    EXPECT_EQ(box.value(), "山河😀一局");
    box.press(TextInput::Key::erase);
    EXPECT_EQ(box.value(), "山河😀局");
    box.press(TextInput::Key::selectAll);
    // Typing replaces the selection. The skin tone and the variation selector are left out, so
    // each emoji ends as a single code point.
    box.type("👍🏽❤️");
    EXPECT_EQ(box.value(), "👍❤");
}

TEST_F(EditBoxTest, ComposedTextIsShownButNotYetWritten) {
    script.tap("box");
    box.compose("shan");
    EXPECT_EQ(box.text(), "shan");
    EXPECT_EQ(box.value(), "");
    box.press(TextInput::Key::backspace);
    // The finished character takes the place of the composed text and isn't added to it.
    box.type("山");
    EXPECT_EQ(box.text(), "山");
}

TEST_F(EditBoxTest, NumbersAndPasswords) {
    box.mode(EditBox::Mode::number);
    script.type("box", "1,2三3");
    EXPECT_EQ(box.value(), "123");
    box.mode(EditBox::Mode::password);
    // The scene's printed tree must not give a password away, while value() still returns it.
    EXPECT_EQ(script.tree().find("123"), std::string::npos);
    EXPECT_EQ(box.value(), "123");
}

TEST_F(EditBoxTest, ATurnLeadsToTheNextThatTakesText) {
    auto& locked = scene().add<EditBox>(Size{200, 40}).at(300, 250);
    auto& last = scene().add<EditBox>(Size{200, 40}).at(300, 200);
    auto& below = scene().add<EditBox>(Size{200, 40}).at(300, 150);
    locked.setEnabled(false);
    // Boxes are placed by their centre, so the left edge lies one unit beyond the scene and this
    // one is skipped.
    scene().add<EditBox>(Size{200, 40}).at(scene().size().width + 101, 200);
    auto& popup = scene().add<Group>().sized(200, 40).at(300, 150);
    // Even an empty listener takes touches, so the popup covers `below`, which lies in the same
    // place.
    popup.touched({});
    // The disabled, outside and covered boxes are passed over. That leaves `box` and `last`, and
    // the turn wraps around.
    for (EditBox* next : {&box, &last, &box}) {
        turnInput(engine);
        EXPECT_EQ(engine.input(), next);
    }
    turnInput(engine, -1);
    EXPECT_EQ(engine.input(), &last);
    popup.remove();
    turnInput(engine);
    EXPECT_EQ(engine.input(), &below);
}

TEST_F(EditBoxTest, LeavesTheScreenQuietly) {
    script.tap("box");
    box.remove();
    EXPECT_EQ(engine.input(), nullptr);
    script.step();
    // Removal gives up the input without "ended", so no handler runs for a box that is gone.
    EXPECT_EQ(told, "began ");
}

}  // namespace
}  // namespace ink
