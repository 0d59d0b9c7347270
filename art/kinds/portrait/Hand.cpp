/*
 * Builds hands as clay meshes from a gesture's joint angles and works out the stances that put
 * them on an arm or round a shaft. A hand is always modelled as a right one in its own space and
 * mirrored as it goes into the clay, so painters that depend on a side must undo the mirroring.
 * following() and holding() only compute a stance, which the caller then gives to addHand().
 */
#include "Hand.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace art::inked {
namespace {

// The place within a closed hand, in its own space, that holding() brings to the wanted point.
constexpr Space kHollow{2, -53, 15};

// Thumbs.
constexpr std::array<Space, 3> kAway{{{31, -26, 6}, {41, -42, 8}, {47, -55, 9}}},
    kBeside{{{27, -30, 10}, {30, -47, 14}, {28, -60, 16}}}, kAcross{{{27, -30, 17}, {21, -45, 31}, {8, -53, 37}}};

Mesh mirrored(Mesh mesh, bool left) {
    if (left)
        for (Space& p : mesh.points) p.x = -p.x;
    return mesh;
}

}  // namespace

const Gesture Gesture::open{{{6, 8, 6, 11}, {2, 6, 5, 2}, {6, 8, 6, -7}, {10, 12, 8, -17}}, kAway};
const Gesture Gesture::relaxed{{{18, 26, 16, 4}, {26, 32, 20, 1}, {34, 38, 22, -2}, {40, 42, 24, -6}}, kBeside};
// The little finger's first angle of 50 is the least at which addHand() counts a hand as closed
// and marks the seams on its back; a smaller value here would lose them.
const Gesture Gesture::fist{{{44, 84, 46}, {46, 86, 46}, {48, 86, 46}, {50, 84, 46}}, kAcross};
const Gesture Gesture::point{{{2, 4, 3, 2}, {76, 94, 50}, {78, 94, 50}, {80, 92, 50}}, kAcross};
const Gesture Gesture::two{{{4, 6, 4, 5}, {2, 6, 4, -3}, {76, 94, 50}, {80, 92, 50}}, kAcross};
const Gesture Gesture::pinch{{{42, 58, 22, -2}, {34, 44, 24}, {26, 34, 20, -4}, {16, 26, 16, -10}},
                             {{{29, -30, 16}, {27, -46, 28}, {20, -58, 37}}}};
const Gesture Gesture::pluck{{{30, 52, 28, 6}, {34, 44, 24, 1}, {28, 40, 24, -4}, {18, 30, 18, -12}},
                             {{{30, -26, 14}, {36, -42, 22}, {36, -55, 28}}}};
const Gesture Gesture::bear{{{14, 30, 24, 12}, {10, 26, 22, 3}, {14, 30, 24, -8}, {20, 34, 26, -19}}, kAway};
const Gesture Gesture::offer{{{4, 6, 5, 3}, {4, 6, 5, 1}, {4, 6, 5, -2}, {4, 8, 6, -6}},
                             {{{27, -30, 15}, {23, -47, 23}, {14, -61, 23}}}};

void addHand(Clay& clay, const Hand& hand, const Stance& stance, int part) {
    const double thick = hand.slim ? 0.82 : 1.06, broad = hand.slim ? 0.88 : 1.05;
    // Thin fingers would drown in a thick line.
    const Clay::Look look{
        .fold = 2.2, .line = std::min(1.0, thick * stance.size * 0.88), .shadeAt = 0.2, .flesh = true};
    const auto put = [&](Mesh mesh) { clay.add(mirrored(std::move(mesh), hand.left), stance, hand.skin, part, look); };

    const auto slice = [&](double y, double rx, double rz, double z) { return Slice{y, rx * broad, rz * thick, z}; };
    // From behind, a closed strong hand shows where one finger ends and the next begins.
    const bool closed = !hand.slim && hand.gesture.fingers[3].knuckle >= 50;
    const Glaze back = [=, skin = hand.skin](const Spot& spot) {
        if (!closed || spot.at.z > 0 || spot.at.y > -32) return skin;
        // The fingers spring near 16.5, 5.5, -5.5 and -16, so the seams lie between them at 0 and
        // 11 to each side. Absolute values make this hold for a mirrored hand too.
        const double x = std::abs(std::abs(spot.at.x) - 11 * broad), gap = std::min(x, std::abs(spot.at.x));
        return mix(darker(blush(skin), 0.2), skin, step(gap - (-32 - spot.at.y) * 0.09, 0.7));
    };
    clay.add(mirrored(turned({slice(16, 0.1, 0.1, 0), slice(15, 12, 8, 0), slice(0, 13.5, 9, 0),
                              slice(-10, 18, 10.5, 0.5), slice(-24, 22, 10.5, 1), slice(-40, 23.5, 9.5, 0),
                              slice(-49, 22.5, 8, -0.5), slice(-54, 17, 5.5, -1), slice(-56, 0.1, 0.1, -1)},
                             2.5, 36),
                      hand.left),
             stance, back, part,
             {.fold = look.fold, .line = look.line, .shadeAt = look.shadeAt, .flesh = true, .root = kAnySkin});
    // The ball of the thumb.
    put(tube({{{8, -6, 2}, 8.5 * thick},
              {{17 * broad, -17, 4}, 10.5 * thick},
              {hand.gesture.thumb[0], 8.2 * thick},
              {hand.gesture.thumb[1], 6.8 * thick},
              {hand.gesture.thumb[2], 5.2 * thick}}));

    constexpr double along[] = {44, 49, 45, 35}, root[] = {16.5, 5.5, -5.5, -16}, height[] = {-47, -50, -48, -43},
                     round[] = {6.4, 6.7, 6.3, 5.4};
    constexpr double degree = std::numbers::pi / 180;
    for (int i = 0; i < 4; ++i) {
        const Finger& finger = hand.gesture.fingers[i];
        Space at{root[i] * broad, height[i], 0};
        // The first knot lies 14 back inside the palm, so that the finger grows out of it without
        // a gap.
        std::vector<Knot> knots{{{at.x * 0.94, at.y + 14, -0.5}, round[i] * thick * 0.9}, {at, round[i] * thick}};
        double bend = 0;
        const double aside = finger.aside * degree, lengths[] = {0.46, 0.31, 0.23},
                     bends[] = {finger.knuckle, finger.middle, finger.tip};
        for (int joint = 0; joint < 3; ++joint) {
            // Angles add up along the finger. The fist's first finger stands at 44, then 128, then
            // 174 degrees; past 90 the cosine is negative and the bone runs back to the wrist.
            bend += bends[joint] * degree;
            const double length = along[i] * lengths[joint] * (hand.slim ? 1.06 : 1);
            // Bending turns the bone from the hand's upward direction towards the palm, while
            // aside leans it sideways. The three shares add up to the whole length.
            const Space next{at.x + std::sin(aside) * std::cos(bend) * length,
                             at.y - std::cos(aside) * std::cos(bend) * length, at.z + std::sin(bend) * length};
            const double narrow = round[i] * thick * (1 - 0.1 * (joint + 1));
            // A joint is a corner with a little thickness, not an arc.
            knots.push_back({{(at.x + next.x) / 2, (at.y + next.y) / 2, (at.z + next.z) / 2}, narrow * 1.0});
            knots.push_back({next, joint == 2 ? narrow * 0.86 : narrow * 1.04});
            // After the last joint this holds the fingertip, from which the nail is measured
            // below.
            at = next;
        }
        // A nail lies on its back, and blood shows in the tip.
        const Space way{std::sin(aside) * std::cos(bend), -std::cos(aside) * std::cos(bend), std::sin(bend)},
            palm{-std::sin(aside) * std::sin(bend), std::cos(aside) * std::sin(bend), std::cos(bend)};
        const double r = round[i] * thick * 0.66;
        const Color skin = hand.skin, red = mix(skin, rgb(0xd0604c), 0.3),
                    nail = mix(lighter(skin, 0.42), rgb(0xf0b0a4), 0.3);
        clay.add(
            mirrored(tube(knots), hand.left), stance,
            [=, flip = hand.left ? -1.0 : 1.0](const Spot& spot) {
                // The mesh was mirrored for a left hand but the tip and directions were not, so x
                // is turned back before they are compared.
                const Space off{spot.at.x * flip - at.x, spot.at.y - at.y, spot.at.z - at.z};
                const double on = (off.x * way.x + off.y * way.y + off.z * way.z) / r,
                             above = -(off.x * palm.x + off.y * palm.y + off.z * palm.z) / r;
                // The nail ends where this falls to 0. On the very back of the finger that is
                // about 1.54 radii before and behind the tip; further round the sides it ends
                // sooner. The 0.22 below leaves a dark rim inside this edge.
                const double edge = 1 - on * on * 0.42 - (1 - std::min(1.0, above)) * 2.6;
                const Color flesh = mix(skin, red, std::clamp((on + 3) * 0.3, 0.0, 1.0));
                if (above < 0.3) return flesh;
                return mix(flesh, mix(darker(skin, 0.45), nail, step(edge - 0.22, 0.14)), step(edge, 0.14));
            },
            part, look);
    }
}

// A forearm that points straight up the picture gives no lean, and one that points to the right
// leans by 90 degrees. The difference in depth becomes the tilt, and the wrist's own depth is kept
// so that the hand meets the sleeve.
Stance following(const Space& elbow, const Space& wrist, double size, double roll) {
    const double dx = wrist.x - elbow.x, dy = wrist.y - elbow.y, dz = wrist.z - elbow.z;
    constexpr double degree = 180 / std::numbers::pi;
    return {{wrist.x, wrist.y},           size,   roll, -std::atan2(dz, std::hypot(dx, dy)) * degree,
            std::atan2(dx, -dy) * degree, wrist.z};
}

// Poses the hollow with the hand at the origin to learn its offset, then moves the fist back by
// that much. The offset depends on size and angles, so these must be final before the call. For a
// left hand x changes sign, as the mesh does.
Stance holding(Stance fist, bool left) {
    const Point hollow =
        Stance{{0, 0}, fist.size, fist.turn, fist.up, fist.lean}(left ? -kHollow.x : kHollow.x, kHollow.y, kHollow.z);
    fist.at = {fist.at.x - hollow.x, fist.at.y - hollow.y};
    return fist;
}

}  // namespace art::inked
