/*
 * Shows the easings as stars running along lines, and the actions as icons that repeat without
 * end. Both halves are made from tables, so a new sample needs only a new entry. Everything runs
 * forever from the moment the page is filled, with nothing to tap.
 */
#include "gallery/Pages.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr struct {
    const char* name;
    Easing easing;
} kEasings[] = {
    {"linear", linear},
    {"sineIn", sineIn},
    {"sineOut", sineOut},
    {"sineInOut", sineInOut},
    {"backIn", backIn},
    {"backOut", backOut},
    {"bounceIn", bounceIn},
    {"bounceOut", bounceOut},
    {"exponentialIn", exponentialIn},
    {"exponentialOut", exponentialOut},
};

}  // namespace

void fillMotion(Game&, Node& page) {
    constexpr float kWay = 280;
    float y = 410;
    // Ten rows, 41 apart, run from 410 down to 41.
    for (const auto& [name, easing] : kEasings) {
        page.add<Label>(name, 16).tinted(kFontColor).anchored(0, 0.5f).at(24, y);
        page.add<ColorLayer>(Color{241, 223, 182, 60}).sized(kWay, 2).at(180, y - 1);
        // Out and back are equal and opposite, so the star does not drift however often it
        // repeats. The way back uses the same easing, not its reverse. One round takes three
        // seconds, pauses included.
        page.add<Sprite>("star.png")
            .at(180, y)
            .run(forever(sequence(
                {moveBy(1s, {kWay, 0}).ease(easing), delay(0.5s), moveBy(1s, {-kWay, 0}).ease(easing), delay(0.5s)})));
        y -= 41;
    }

    // Each action has to end as it began, because it is repeated without a reset: the scale
    // returns to 1, the skew to 0, the tint to white, and the moves add up to nothing. In the
    // last, 14 - 28 + 14 = 0 sideways and 18 - 18 = 0 upward, both within 1.2 seconds, and moves
    // that run side by side add to each other.
    const struct {
        const char* name;
        Action action;
    } actions[] = {
        {"旋转", rotateBy(2s, 360)},
        {"缩放", sequence({scaleTo(0.5s, 1.4f), scaleTo(0.5s, 0.8f), scaleTo(0.5s, 1)})},
        {"倾斜", sequence({skewTo(0.5s, 20, 0), skewTo(0.5s, -20, 0), skewTo(0.5s, 0, 0)})},
        {"淡入淡出", sequence({fadeOut(0.7s), fadeIn(0.7s)})},
        {"变色", sequence({tintTo(0.7s, {80, 160, 255}), tintTo(0.7s, kWhite)})},
        {"闪烁", sequence({blink(1s, 4), delay(0.5s)})},
        {"并行", parallel({rotateBy(1.5s, -360),
                           sequence({moveBy(0.75s, {0, 20}).ease(sineOut), moveBy(0.75s, {0, -20}).ease(sineIn)})})},
        {"重复", sequence({repeat(sequence({moveBy(0.1s, {8, 0}), moveBy(0.1s, {-8, 0})}), 4), delay(0.6s)})},
        {"叠加", parallel({moveBy(1.2s, {0, 0}), sequence({moveBy(0.6s, {0, 18}), moveBy(0.6s, {0, -18})}),
                           sequence({moveBy(0.3s, {14, 0}), moveBy(0.6s, {-28, 0}), moveBy(0.3s, {14, 0})})})},
    };
    int place = 0;
    for (const auto& [name, action] : actions) {
        // Three to a row: place 8 is column 2 of row 2, hence x 810 and y 90, with its name 55
        // lower.
        const float x = 570 + 120 * static_cast<float>(place % 3), top = 370 - 140 * static_cast<float>(place / 3);
        page.add<Sprite>("icon_yuanbao.png").scaled(1).at(x, top).run(forever(action));
        page.add<Label>(name, 16).tinted(kFontColor).at(x, top - 55);
        ++place;
    }
}

}  // namespace shanhe
