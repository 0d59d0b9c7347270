/*
 * Keeps one line of text with a caret and shows it through a clipped window of labels and colour
 * layers. Input arrives through type, compose and press; what is typed, pasted or erased goes
 * through change, which stores it, refreshes the picture and then tells the listener. refresh
 * derives everything shown from value_, composing_, caret_ and the flags, so it has to run after
 * one of them changes. focus takes the engine's input, blur gives it back, and onInputLost does
 * the closing work. Positions count characters, not bytes.
 */
#include "nodes/EditBox.h"

#include "base/Log.h"
#include "base/Utf8.h"
#include "nodes/NineSlice.h"
#include "nodes/Sprite.h"

namespace ink {
namespace {

constexpr Color kMark{90, 130, 200, 140};

/// Colours or joins the picture before it, which has one look here: left alone it would be a box, or nothing that one
/// could see oneself erase.
bool dressesThePicture(char32_t letter) {
    return letter == 0x200d || (letter >= 0xfe00 && letter <= 0xfe0f) || (letter >= 0x1f3fb && letter <= 0x1f3ff);
}

void tell(const std::function<void()>& callback) {
    // A copy: the callback may replace itself.
    if (const auto copy = callback) copy();
}

}  // namespace

// window_ has to be initialised before the five parts after it, because they are hung on it.
EditBox::EditBox(Engine& engine, Size size, const std::string& picture)
    : Fluent(engine),
      frame_(picture.empty() ? Frame() : findFrame(engine, picture)),
      focusFrame_(frame_),
      window_(add<Clip>()),
      marked_(window_.add<ColorLayer>(kMark).hidden()),
      written_(window_.add<Label>().anchored(0, 0.5f)),
      holder_(window_.add<Label>().anchored(0, 0.5f)),
      caretLine_(window_.add<ColorLayer>(kWhite).hidden()),
      underline_(window_.add<ColorLayer>(kWhite).hidden()) {
    setSize(size);
    TouchListener touch;
    touch.ended = [this](const Touch& t) {
        if (enabled_ && hit(t.place)) focus();
    };
    setTouch(std::move(touch));
    // Sees every touch first, but claims none.
    TouchListener elsewhere;
    elsewhere.began = [this](const Touch& t) {
        if (focused_ && !hit(t.place)) blur();
        return false;
    };
    engine.touches.addFirst(*this, 0, std::move(elsewhere));
}

EditBox::~EditBox() = default;

EditBox& EditBox::mode(Mode mode) {
    return mode_ = mode, refresh(), *this;
}

EditBox& EditBox::placeholder(std::string text, Color color) {
    holder_.tinted(color).setText(std::move(text));
    return refresh(), *this;
}

EditBox& EditBox::fontSize(float size) {
    for (Label* label : {&written_, &holder_}) label->fontSize(size);
    return refresh(), *this;
}

EditBox& EditBox::font(const std::string& file) {
    for (Label* label : {&written_, &holder_}) label->font(file);
    return refresh(), *this;
}

EditBox& EditBox::focusPicture(const std::string& picture) {
    return focusFrame_ = findFrame(engine(), picture), *this;
}

EditBox& EditBox::padded(float sides) {
    return padding_ = sides, setSize(size()), *this;
}

// The node's own size is set first, since box() is read for the window's place. Padding wider than
// the box leaves a window of width 0, not a negative one.
void EditBox::setSize(Size size) {
    Node::setSize(size);
    window_.sized(std::max(0.0f, size.width - 2 * padding_), size.height).at(box().center());
    refresh();
}

void EditBox::setColor(Color color) {
    Node::setColor(color);
    written_.setColor(color);
    caretLine_.setColor(color);
    underline_.setColor(color);
}

void EditBox::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) blur();
}

int EditBox::length() const {
    return static_cast<int>(utf8::length(value_));
}

// refresh shows exactly one of the two labels, so the placeholder's visibility tells which text is
// on the screen.
std::string EditBox::text() const {
    return holder_.visible() ? holder_.text() : written_.text();
}

// Replaces the text from code: it is cut to the limit, the caret goes to the end, a running
// composition is dropped, and changed_ isn't called.
void EditBox::setValue(const std::string& value) {
    value_ = limit_ > 0 ? utf8::substring(value, 1, limit_) : value;
    caret_ = length();
    composing_.clear();
    allMarked_ = false;
    refresh();
}

void EditBox::focus() {
    if (focused_ || !enabled_) return;
    focused_ = true;
    caret_ = length();
    engine().setInput(this);
    caretLine_.run(forever(sequence({show(), delay(Seconds(0.5)), hide(), delay(Seconds(0.5))})));
    refresh();
    tell(began_);
}

// Only gives the input back; focused_ is cleared and ended_ called in onInputLost.
void EditBox::blur() {
    if (focused_) engine().setInput(nullptr);
}

void EditBox::onInputLost() {
    if (!focused_) return;
    focused_ = false;
    composing_.clear();
    allMarked_ = false;
    caretLine_.stopActions();
    refresh();
    tell(ended_);
}

// focused_ is cleared before the input is given back, so that onInputLost would return at once
// without calling ended_.
void EditBox::onExit() {
    // A box that leaves the screen isn't finished by the player: nobody is told.
    if (!std::exchange(focused_, false)) return;
    engine().setInput(nullptr);
}

// Number mode takes the digits 0 to 9 alone, so a sign or a decimal point is refused.
bool EditBox::takes(std::string_view character) const {
    const char32_t letter = utf8::codePoint(character);
    if (utf8::isControl(letter) || dressesThePicture(letter)) return false;
    return mode_ != Mode::number || (character.size() == 1 && character[0] >= '0' && character[0] <= '9');
}

void EditBox::type(std::string_view text) {
    composing_.clear();
    std::string before = allMarked_ ? std::string() : utf8::substring(value_, 1, caret_);
    const std::string after = allMarked_ ? std::string() : utf8::substring(value_, caret_ + 1, length());
    int caret = allMarked_ ? 0 : caret_;
    // The text behind the caret counts against the limit too. With limit 5, "abcd" and the caret
    // at 2, room is 1: typing "xyz" gives "abxcd" with the caret at 3. Refused characters use up
    // no room.
    int room = limit_ > 0 ? limit_ - caret - static_cast<int>(utf8::length(after)) : std::numeric_limits<int>::max();
    for (const std::string_view character : utf8::characters(text)) {
        if (room <= 0) break;
        if (!takes(character)) continue;
        before += character;
        ++caret;
        --room;
    }
    change(before + after, caret);
}

void EditBox::compose(std::string_view text) {
    composing_ = text;
    refresh();
}

// With "abcd" and the caret at 2, cut(1, 0) keeps "a" and "cd" and puts the caret at 1. At caret 0
// the clamp keeps the start from turning negative.
void EditBox::cut(int before, int after) {
    if (allMarked_) return change({}, 0);
    const int from = std::max(0, caret_ - before);
    change(utf8::substring(value_, 1, from) + utf8::substring(value_, caret_ + after + 1, length()), from);
}

// The callback comes last, when value, caret and picture already agree, because it may read or
// change the box. An edit that leaves the value as it was isn't told.
void EditBox::change(const std::string& value, int caret) {
    const bool differs = value != value_;
    value_ = value;
    caret_ = caret;
    allMarked_ = false;
    refresh();
    if (differs) tell(changed_);
}

void EditBox::press(Key key) {
    // While an input method composes, the keys are its own.
    if (!composing_.empty()) return;
    const auto step = [&](int caret) {
        caret_ = std::clamp(caret, 0, length());
        allMarked_ = false;
        refresh();
    };
    switch (key) {
        case Key::backspace: return cut(1, 0);
        case Key::erase: return cut(0, 1);
        case Key::left: return step(caret_ - 1);
        case Key::right: return step(caret_ + 1);
        case Key::home: return step(0);
        case Key::end: return step(length());
        case Key::selectAll: return allMarked_ = !value_.empty(), refresh();
        case Key::paste: return type(engine().window.clipboard());
        case Key::copy:
            // Copying needs the whole text marked, and a password is not copied at all.
            if (mode_ != Mode::password && allMarked_) engine().window.setClipboard(value_);
            return;
        case Key::escape: return blur();
        case Key::enter: {
            const Ref<EditBox> self(this);
            blur();
            // The end may have closed the form.
            if (self) tell(return_);
            return;
        }
    }
}

void EditBox::refresh() {
    std::string shown = value_;
    if (mode_ == Mode::password) {
        shown.clear();
        for (int i = length(); i > 0; --i) shown += "●";
    }
    const int composed = static_cast<int>(utf8::length(composing_));
    // The unfinished composition is only shown at the caret and isn't part of value_: "abcd" with
    // the caret at 2 and "xy" composing reads "abxycd", the underline running below "xy".
    written_.setText(utf8::substring(shown, 1, caret_) + composing_ + utf8::substring(shown, caret_ + 1, length()));
    written_.setVisible(!written_.text().empty());
    holder_.setVisible(!written_.visible());

    const Size room = window_.size();
    const float middle = room.height / 2, height = written_.fontSize() * 1.15f;
    const float start = written_.widthOf(caret_), pen = written_.widthOf(caret_ + composed);
    // The text moves left as far as the caret needs.
    constexpr float kCaret = 2;
    // In a window 200 wide with the pen at 250, left is -52 and the caret stands at 198, just
    // inside the right edge. Without focus the text shows from its beginning.
    const float left = focused_ ? std::min(0.0f, room.width - kCaret - pen) : 0;
    written_.at(left, middle);
    holder_.at(0, middle);
    // The layers are placed by their lower left corner but the labels by the middle of their left
    // side, so only the layers take off half the height.
    caretLine_.sized(kCaret, height).at(left + pen, middle - height / 2).hidden(!focused_);
    underline_.sized(pen - start, 1).at(left + start, middle - height / 2).hidden(composed == 0);
    marked_.sized(written_.size().width, height).at(left, middle - height / 2).hidden(!allMarked_);
}

void EditBox::draw(Renderer& renderer, const Paint& paint) {
    // The colour is the text's, not the picture's.
    Paint plain = paint;
    plain.color = {255, 255, 255, paint.color.a};
    drawNineSlice(renderer, focused_ ? focusFrame_ : frame_, box(), plain);
}

}  // namespace ink
