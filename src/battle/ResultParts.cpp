/*
 * Adds two animated pieces to a layer that the caller owns: the title between its two wings, and
 * the list of star conditions with a burst for each one met.
 */
#include "battle/ResultParts.h"

#include "ui/Ui.h"

namespace shanhe {

void addResultTitle(Layer& layer, const std::string& picture, bool won) {
    const Vec2 place = layer.box().center() + Vec2{0, 218};
    for (const float side : {-1.0f, 1.0f}) {
        // The side serves both as direction and as horizontal scale, so -1 mirrors the left wing.
        // Each wing starts 500 from the middle and slides in to 250.
        auto& ornament = layer.add<Sprite>("result_wing.png").at(place + Vec2{side * 500, -6}).scaled(side, 1).faded(0);
        ornament.setGrey(!won);
        ornament.run(parallel({fadeIn(0.5s), moveTo(0.5s, place + Vec2{side * 250, -6}).ease(exponentialOut)}));
    }
    layer.add<Sprite>(picture).at(place).scaled(2).run(sequence({scaleTo(0.3s, 0.9f), scaleTo(0.07s, 1)}));
}

void addConditions(Layer& layer, const Value& conditions, const std::function<bool(int)>& lit, Vec2 top) {
    constexpr float kRow = 60;
    constexpr Seconds kBetween = 0.4s;
    // Counts only the conditions that have words. An empty one takes no row, and lit() is asked
    // with the row's number, not with the place in the list. A single value is treated as a list
    // of one.
    int number = 0;
    (conditions.isTable() ? conditions : Value::list({conditions})).each([&](const Value::Key&, const Value& words) {
        if (words.text().empty()) return;
        const Vec2 place = top - Vec2{0, kRow * static_cast<float>(number)};
        const bool met = lit(number);
        auto& star = layer.add<Sprite>(met ? "fight-winStarMeet.png" : "fight-winStarNotMeet.png").at(place);
        layer.add<Label>(words.text(), 26)
            .tinted(met ? kFontColor : Color{168, 160, 150})
            .outlined(1, kBlack)
            .shrunkTo(360)
            .anchored(0, 0.5f)
            .at(place + Vec2{40, 0});
        ++number;
        if (!met) return;
        // The number is already raised here, so the first row waits 0.4s and the third 1.2s, even
        // if the second was not met and stands still.
        const Seconds wait = kBetween * number;
        star.scaled(2.4f).faded(0).run(
            sequence({delay(wait), parallel({fadeIn(0.15s), scaleTo(0.3s, 1).ease(backOut)})}));
        auto& burst = layer.add<Sprite>("glow.png").glowing().at(place).scaled(0.1f).faded(0);
        burst.run(sequence({delay(wait + 0.2s), fadeIn(0.05s), parallel({scaleTo(0.5s, 1.6f).ease(exponentialOut), fadeOut(0.6s)}),
                            removeSelf()}));
    });
}

}  // namespace shanhe
