/*
 * Builds the two touchable figures of the hall, the numbered beauty and the envoy. Both
 * constructors stack the same parts: a room picture, a clipped opening with a swaying figure in
 * it, a front picture at order 2 and a plate with words at order 3. The callback moves into the
 * touch listener, which is the only way a panel reports back.
 */
#include "forge/Beauty.h"

#include "nodes/Clip.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// Breathes, and leans a little from side to side, each in a time of her own.
void sway(Node& figure, int number) {
    // The number spreads the tempo so that neighbours drift apart: number 1 takes 1.93 s for half
    // a breath, number 4 takes 2.62 s. Leaning takes 1.4 times as long, so the two movements
    // rarely turn together.
    const Seconds time{1.7 + 0.23 * number};
    // Both steps are relative and the second undoes the first, so the figure keeps whatever scale
    // its constructor gave it.
    figure.run(forever(sequence(
        {scaleBy(time, 1.012f, 1.02f).ease(sineInOut), scaleBy(time, 1 / 1.012f, 1 / 1.02f).ease(sineInOut)})));
    figure.run(
        forever(sequence({rotateBy(time * 1.4, 2.4f).ease(sineInOut), rotateBy(time * 1.4, -2.4f).ease(sineInOut)})));
}

TouchListener press(std::function<void()> pressed) {
    TouchListener touch;
    // The callback runs when the finger comes down, not when it lifts.
    touch.began = [pressed = std::move(pressed)](const Touch&) {
        pressed();
        return true;
    };
    return touch;
}

void addPlate(Node& parent, const std::string& words, Vec2 place, float width) {
    parent.add<NineSlice>("beauty_plate.png", Size{width, 34}).at(place).above(3);
    parent.add<Label>(words, 20).tinted(kFontColor).outlined(1, kBlack).at(place).above(3).shrunkTo(width - 16);
}

}  // namespace

Beauty::Beauty(Game& game, int number, std::function<void()> pressed) : Panel(game) {
    sized(100, 100).named(join("beauty", number));
    // Her plate can be touched, too.
    const Vec2 middle = box().center() + Vec2{0, 15};
    // It hangs from the beam.
    for (const float side : {-34.0f, 34.0f})
        add<ColorLayer>(Color{196, 150, 64}).sized(2.5f, 150).anchored(0.5f, 0).at(middle + Vec2{side, 70});
    add<Sprite>("beauty_room.png").at(middle);
    auto& window = add<Clip>("beauty_hole.png").at(middle + Vec2{0, 2});
    auto& figure = window.add<Sprite>(join("beauty_", number, ".png")).anchored(0.5f, 0);
    figure.scaled(0.54f).at(window.size().width / 2, -40);
    sway(figure, number);
    add<Sprite>("beauty_window.png").at(middle).above(2);
    addPlate(*this, text(join("meiren", number)), middle - Vec2{0, 48}, 84);
    touched(press(std::move(pressed)));
}

Envoy::Envoy(Game& game, std::function<void()> pressed) : Panel(game) {
    sized(100, 170).named("envoy");
    const Vec2 middle = box().center() + Vec2{0, 20};
    add<Sprite>("beauty_lodge_room.png").at(middle);
    auto& door = add<Clip>(Size{138, 120}).at(middle + Vec2{0, 6});
    auto& figure = door.add<Sprite>("beauty_envoy.png").anchored(0.5f, 0).scaled(0.44f).at(69, -28);
    sway(figure, 1);
    add<Sprite>("beauty_lodge.png").at(middle).above(2);
    addPlate(*this, text("meirendianrukou"), middle - Vec2{0, 88}, 100);
    touched(press(std::move(pressed)));
}

}  // namespace shanhe
