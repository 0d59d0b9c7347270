/*
 * Shows a dimmed box in which a number is set by minus, plus and most, then confirmed or
 * cancelled. The number buttons go through pick(), which keeps count and label in step; the two
 * others go through answer(), which closes the picker and reports.
 */
#include "ui/CountPicker.h"

#include "ui/Ui.h"

namespace shanhe {
namespace {

class CountPicker : public Layer {
 public:
    // The bound is clamped first, 0 to 1 and 150 to 99, so that pick() always has a valid range.
    CountPicker(Game& game, OnCount callback, Vec2 at, int largest)
        : Layer(game), callback_(std::move(callback)), largest_(std::clamp(largest, 1, 99)) {
        constexpr Size kBox{480, 240};
        constexpr float kRow = 132;
        dim();
        named("countPicker");
        auto& box = add<NineSlice>("lf_new_background.png", kBox).at(at);
        const float middle = kBox.width / 2;
        box.add<Label>(text("xuanzelingpai"), 24).tinted(kFontColor).at(middle, kBox.height - 44);
        box.add<NineSlice>("DL-heidi.png", Size{120, 52}).at(middle - 40, kRow);
        number_ = Ref<Label>(box.add<Label>("1", 28).tinted(kFontColor).at(middle - 40, kRow));
        box.add<Button>(game, ButtonLook{"btn_minus.png", "btn_minus_pressed.png"})
            .at(middle - 134, kRow)
            .named("-")
            .onTap([this] { pick(count_ - 1); });
        box.add<Button>(game, ButtonLook{"btn_plus.png", "btn_plus_pressed.png"})
            .at(middle + 54, kRow)
            .named("+")
            .onTap([this] { pick(count_ + 1); });
        auto& most = box.add<Button>(game, plateLook(Plate::other, {100, 48}));
        // This sets the largest number but doesn't confirm it.
        most.titled(text("zuida")).at(middle + 146, kRow).onTap([this] { pick(largest_); });
        // An empty optional means cancelled, which no number could say, as the count is never
        // below 1.
        box.add<Button>(game, Plate::out, text("quxiao")).at(kBox.width * 0.28f, 54).onTap([this] { answer({}); });
        box.add<Button>(game, Plate::main, text("queding")).at(kBox.width * 0.72f, 54).onTap([this] {
            answer(count_);
        });
    }

 private:
    void pick(int count) {
        // Minus at 1 and plus at the largest leave the number as it was.
        count_ = std::clamp(count, 1, largest_);
        number_->setText(std::to_string(count_));
    }

    void answer(std::optional<int> count) {
        remove();
        if (callback_) callback_(count);
    }

    OnCount callback_;
    int largest_;
    int count_ = 1;
    Ref<Label> number_;
};

}  // namespace

void createMaxLayer(Screen& asker, OnCount callback, Vec2 at, int largest) {
    asker.ownScene().add<CountPicker>(asker.game, asker.guard(std::move(callback)), at, largest).above(zorder::kPopup);
}

}  // namespace shanhe
