/*
 * Unfolds a board of choices from a point, upwards or downwards, and reports the one tapped. The
 * buttons start together at the first row, and each glides to its own. A tap on one goes through
 * fold, which sends them back, removes the menu and only then calls `picked_`. From half a second
 * on, a touch that ends on the layer itself removes the menu without a report.
 */
#include "widgets/FilterMenu.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using Set = FilterMenu::Set;

struct Entries {
    std::vector<const char*> keys;
    /// The value of the first entry; the others count on.
    int first = 1;
    bool hasAll = true;
};

// Except for the trigger set, an entry's value follows from its position, so moving or inserting a
// key changes what callers receive.
Entries entriesOf(Set set) {
    switch (set) {
        case Set::kingdom: return {{"wieguo", "shuguo", "wuguo", "qunxiong"}};
        case Set::star:
            // Counts from 0, so that "lingxing" is 0 and "feisheng" 8.
            return {{"lingxing", "yixing", "erxing", "sanxing", "sixing", "wuxing", "liuxing", "qixing", "feisheng"},
                    0};
        case Set::quality: return {{"baise", "lvse", "lanse", "zise", "chengse", "hongse", "jinse"}};
        case Set::rarity: return {{"putong", "xiyou", "chuanqi", "jueshi"}};
        case Set::skillLevel:
            return {{"yiji", "erji", "sanji", "siji", "wuji", "liuji", "qiji", "baji", "jiuji", "shiji"}};
        case Set::skillClass: return {{"wuli", "fashu", "xianzhi", "fuzhu"}};
        case Set::trigger: return {{"jinchang", "beidong", "huihe", "wangyu"}};
        case Set::team: return {{"diyiduiwu", "dierduiwu", "disanduiwu", "disiduiwu"}, 1, false};
        // Empty keys, since pictures replace the words. Their number has to match the six captions
        // in captionsOf.
        case Set::oneClick: return {std::vector<const char*>(6, ""), 1, false};
    }
    return {};
}

/// Entries that are written with a brush.
std::vector<const char*> captionsOf(Set set) {
    // addEntries reads these by the index of the choice, so they need the number and order of the
    // set's keys. An empty list means that the buttons are titled with text.
    if (set == Set::team) return {"duiwu_wenzi16", "duiwu_wenzi17", "duiwu_wenzi18", "duiwu_wenzi19"};
    if (set != Set::oneClick) return {};
    return {"duiwu_wenzi10", "duiwu_wenzi15", "duiwu_wenzi14", "duiwu_wenzi13", "duiwu_wenzi12", "duiwu_wenzi11"};
}

bool hasTwoColumns(Set set) {
    return set == Set::star || set == Set::quality || set == Set::skillLevel;
}

constexpr Size kEntry{112, 44};
constexpr float kFirstRow = 60, kColumn = 60;
/// Of the board behind one or two columns.
constexpr float kNarrow = 132, kWide = 250;
constexpr Seconds kRowTime = 0.02s;

}  // namespace

// onScreen reads `set_`, so `set_` has to be declared ahead of `from_`.
FilterMenu::FilterMenu(Game& game, Set set, Vec2 from, Unfolds way, OnChoice picked)
    : Layer(game),
      set_(set),
      from_(onScreen(from)),
      sign_(way == Unfolds::up ? 1.0f : -1.0f),
      picked_(std::move(picked)) {
    above(zorder::kPopup).named("filterMenu");
    blocking();
    addEntries();
    // The touch that opened the menu may still be under way, and a double tap isn't a change of mind.
    after(0.5s, [this] {
        TouchListener touch;
        touch.ended = [this](const Touch&) { removeSelf(); };
        setTouch(std::move(touch));
    });
}

// Holds only x, so that the board doesn't stick out at the sides: with one column it is 132 wide,
// and a point at x 30 moves to 66.
Vec2 FilterMenu::onScreen(Vec2 from) const {
    const float half = (hasTwoColumns(set_) ? kWide : kNarrow) / 2;
    return {std::clamp(from.x, half, size().width - half), from.y};
}

Vec2 FilterMenu::firstRow(std::size_t entry) const {
    // With two columns, even entries go left and odd ones right.
    const float side = !hasTwoColumns(set_) ? 0.0f : entry % 2 == 0 ? -kColumn : kColumn;
    return from_ + Vec2{side, sign_ * kFirstRow};
}

void FilterMenu::addEntries() {
    const Entries entries = entriesOf(set_);
    const auto captions = captionsOf(set_);
    std::vector<Choice> choices;
    for (const char* key : entries.keys) {
        // `choices` hasn't grown yet, so the first key gets `first` itself.
        const int number = entries.first + static_cast<int>(choices.size());
        choices.push_back({*key ? text(key) : "", set_ == Set::trigger ? Value(key) : Value(number)});
    }
    // Comes after the keys, so that it shifts none of their numbers.
    if (entries.hasAll) choices.push_back({text("quanbu"), {}});

    const std::size_t columns = hasTwoColumns(set_) ? 2 : 1;
    // Rounds up: the ten skill levels and "quanbu" make 11 choices, which need 6 rows in two
    // columns.
    const std::size_t rows = (choices.size() + columns - 1) / columns;
    const float step = sign_ > 0 ? 64 : 50;
    // Leaves 10 above and below the entries. Five rows downwards make 50 * 4 + 44 + 20 = 264, so
    // the board spans 28 to 292 from the point and the entries 38 to 282.
    const Size board{columns == 2 ? kWide : kNarrow, step * static_cast<float>(rows - 1) + kEntry.height + 20};
    add<NineSlice>("menu_board.png", board)
        .at(from_ + Vec2{0, sign_ * (kFirstRow - kEntry.height / 2 - 10 + board.height / 2)});

    for (std::size_t i = 0; i < choices.size(); ++i) {
        const std::size_t row = i / columns;
        const bool shines = set_ == Set::oneClick && i == 0;
        auto& button = add<Button>(game, plateLook(shines ? Plate::main : Plate::other, kEntry));
        if (captions.empty()) {
            button.titled(choices[i].text);
        } else {
            button.captioned(wordPicture(captions[i]));
        }
        button.at(firstRow(i)).named(join("choice", i + 1)).onTap([this, choice = choices[i]] {
            fold([this, choice] {
                if (picked_) picked_(choice);
            });
        });
        // Farther rows take longer. With two columns both buttons of a row arrive together; with
        // one, the third button takes 0.06 s.
        const float time = static_cast<float>(columns == 2 ? row : i + 1);
        button.run(moveTo(kRowTime * time, firstRow(i) + Vec2{0, sign_ * step * static_cast<float>(row)}));
        buttons_.push_back(&button);
    }
}

void FilterMenu::fold(std::function<void()> done) {
    // Only the first call folds; a further tap while the buttons glide back does nothing.
    if (std::exchange(folding_, true)) return;
    blocking();
    for (std::size_t i = 0; i < buttons_.size(); ++i) {
        buttons_[i]->stopActions();
        buttons_[i]->run(moveTo(kRowTime * static_cast<float>(i + 1), firstRow(i)));
    }
    // Lasts as long as the slowest button, 0.2 s for ten, so that the menu goes once all are back.
    run(sequence({delay(kRowTime * static_cast<float>(buttons_.size())), call([this, done = std::move(done)] {
                      remove();
                      if (done) done();
                  })}));
}

}  // namespace shanhe
