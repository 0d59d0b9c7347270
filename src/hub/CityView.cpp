/*
 * Composes the hub's backdrop out of pictures, particles and endless actions, all begun in the
 * constructor. Sky and river go into one group that is scaled to the screen, while town, birds and
 * flags are added to the view itself at their own size. The order of the calls matters, as later
 * pictures lie over earlier ones.
 */
#include "hub/CityView.h"

#include "nodes/Particles.h"
#include "ui/Flock.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// The far group's origin lies this far below the middle. It grows from there, so the horizon stays
// in place on a wide screen.
constexpr float kHorizon = -23;

/// There and back for ever.
Action swaying(Seconds time, Vec2 way) {
    // `time` is for one way, so a full round takes twice as long. The way back ends exactly at the
    // start, and the loop doesn't jump.
    const Tween away = moveBy(time, way).ease(sineInOut);
    return forever(sequence({away, away.reversed()}));
}

}  // namespace

CityView::CityView(Engine& engine) : Fluent(engine) {
    constexpr float kWidth = 1136;
    // Up to a width of 1136 the scale stays 1; at 1420 it is 1.25.
    auto& far = add<Group>().anchored(0, 0).at(0, kHorizon).scaled(std::max(1.0f, screen().width / kWidth));
    paintSky(far);
    paintRiver(far);
    paintTown();
    letBirdsFly();
    raiseFlags();
}

void CityView::paintSky(Node& far) {
    // Takes back the group's shift, so that at scale 1 this picture is centered on the view.
    far.add<Sprite>("zc_beijing_p1.png").at(0, -kHorizon);
    far.add<Sprite>("hub_far.png").at(0, 132).scaled(1.03f).run(swaying(23s, {9, 0}));
    far.add<Sprite>("hub_mist.png").at(-20, 0).scaled(1.1f).run(swaying(17s, {40, 0}));
    far.add<Particles>("skylanterns.plist").at(-190, 83);
}

void CityView::paintRiver(Node& far) {
    // The sign of `way` is the direction: the second boat goes from 470 to 340.
    struct Boat {
        Vec2 from;
        float size, way;
        Seconds time;
    };
    constexpr Boat kBoats[] = {{{190, 7}, 0.4f, 150, 90s}, {{470, -17}, 0.85f, -130, 70s}};
    for (const Boat& boat : kBoats) {
        auto& sprite =
            far.add<Sprite>("hub_boat.png").at(boat.from).scaled(boat.way < 0 ? -boat.size : boat.size, boat.size);
        // At the end of its way it turns about.
        const Tween away = moveBy(boat.time, {boat.way, 0}).ease(sineInOut);
        // Multiplies the width by -1 and so mirrors the boat. Two turns in each round bring it
        // back to its first heading.
        const Tween about = scaleBy(1.2s, -1, 1);
        sprite.run(forever(sequence({away, about, away.reversed(), about})));
    }
    // The water moves because two sets of sparks take turns.
    for (const int set : {1, 2}) {
        // Each set must start at the value its first fade leaves from, or the water would flash at
        // the beginning.
        auto& glints =
            far.add<Sprite>(join("hub_glints", set, ".png")).at(187, -130).faded(set == 1 ? 0.0f : 1.0f).glowing();
        const Tween in = fadeIn(1.6s).ease(sineInOut), out = fadeOut(1.6s).ease(sineInOut);
        glints.run(forever(set == 1 ? sequence({in, out}) : sequence({out, in})));
    }
}

void CityView::paintTown() {
    add<Sprite>("hub_quarter.png").at(-300, -24);
    for (const Vec2 chimney : {Vec2{-402, 40}, {-60, -2}, {-330, -14}})
        add<Particles>("chimneysmoke.plist").at(chimney);
    add<Sprite>("hub_quay.png").at(-278, -219);
}

void CityView::letBirdsFly() {
    add<Flock>(7).flies({-700, 150}, {760, 230}, 46s);
}

void CityView::raiseFlags() {
    std::vector<Frame> wave;
    // Ten frames of 0.09 s make a wave of 0.9 s, and the four flags share them.
    for (int i = 1; i <= 10; ++i) wave.push_back(findFrame(engine(), join("hub_flag", i, ".png")));
    struct Flag {
        Vec2 foot;
        float size;
    };
    // On the roofs of the old wall's towers.
    constexpr Flag kFlags[] = {{{-508, 78}, 0.36f}, {{-292, 58}, 0.36f}, {{-52, 36}, 0.36f}, {{184, 15}, 0.36f}};
    for (const Flag& flag : kFlags)
        add<Sprite>(wave.front())
            .anchored(0.08f, 0)
            .at(flag.foot)
            .scaled(flag.size)
            .faded(0.85f)
            .run(forever(animate(wave, 0.09s)));
}

}  // namespace shanhe
