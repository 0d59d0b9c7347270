/*
 * Paints a dragon from a chain of joints that is worked out anew from the layer's time on each
 * call. The joints run from head to tail, each with a place, a sideways unit vector and a half
 * thickness, and body, belly, mane and scale lines are built from them. The head is drawn in its
 * own units and then moved, turned and scaled onto the first joint. Ink and colour go down first,
 * and the same silhouette then serves as the shape for the glow and the fire.
 */
#include "../Ink.h"
#include "Spell.h"

#include <cmath>
#include <numbers>

namespace art::spell {
namespace {

using inked::Line;
using inked::Point;

// The sideways vector has length 1 and points to the belly: for a dragon heading right it is 0, 1.
// Negative multiples of it therefore lie on the back, where the mane grows.
struct Joint {
    double x, y;
    double nx, ny;  ///< to the side
    double thick;
};

/// The dragon's way: across the frame in waves, or round its middle.
std::vector<Joint> bodyOf(const Frame& frame, const Layer& layer) {
    constexpr int joints = 60;
    const bool round = layer.params.value("way", std::string("across")) == "round";
    const double length = layer.number("length", round ? 4.2f : 3), thick = layer.number("thick", 0.17f);
    const double reach = frame.halfWidth() + 0.3;
    // On the round way this is an angle, so a whole number of turns ends where it began. Across,
    // it is the head's x: with a half width of 1 and length 3 it runs from -1.3 to 3.7, far enough
    // past the edge to draw most of the body out after it.
    const double head = round ? layer.t * layer.number("turns", 1) * 2 * std::numbers::pi
                              : -reach + (2 * reach + length * 0.8) * layer.t;
    const auto at = [&](double back) {
        if (!round) return Point{head - back, 0.38 * std::sin((head - back) * 2.4 + 0.6) + 0.1 * std::sin(head * 3)};
        // The default length of 4.2 covers 4.2 / 0.72 = 5.8 radians, a little less than a full
        // circle, so the tail stops short of the head. The radius sways between 0.665 and 0.735.
        const double way = head - back / 0.72 - std::numbers::pi / 2, out = 0.7 + 0.035 * std::sin(way * 4);
        return Point{std::cos(way) * out, std::sin(way) * out};
    };
    std::vector<Joint> body;
    for (int i = 0; i <= joints; ++i) {
        const double part = static_cast<double>(i) / joints, back = part * length;
        // The direction comes from a second point 0.02 nearer the head. The formula also holds in
        // front of the head, so the first joint needs no special case.
        const Point here = at(back), before = at(back - 0.02);
        const double dx = before.x - here.x, dy = before.y - here.y, step = std::hypot(dx, dy);
        // Thickness starts at 0.62 at the neck, is about 0.75 a third of the way back and falls to
        // 0 at the tail, where the added 0.004 keeps a thin tip.
        const double profile =
            (0.62 + 0.38 * std::sin(std::min(1.0, part * 3) * std::numbers::pi / 2)) * std::pow(1 - part, 0.7);
        body.push_back({here.x, here.y, -dy / step, dx / step, thick * profile + 0.004});
    }
    return body;
}

// Goes down one side from head to tail and back along the other, at the given multiples of the
// thickness. It only builds the path, and the path must be empty before, because the first
// cairo_line_to would otherwise join on to the older shape.
void alongSides(cairo_t* cr, const std::vector<Joint>& body, double from, double to) {
    for (const Joint& j : body) cairo_line_to(cr, j.x + j.nx * j.thick * from, j.y + j.ny * j.thick * from);
    for (auto j = body.rbegin(); j != body.rend(); ++j)
        cairo_line_to(cr, j->x + j->nx * j->thick * to, j->y + j->ny * j->thick * to);
    cairo_close_path(cr);
}

void mane(cairo_t* cr, const std::vector<Joint>& body, double sway) {
    // Each tuft stands on joints i and i + 2 but has its tip over i + 4, so it sweeps towards the
    // tail. Its foot at 0.7 lies inside the body and is hidden once the body is painted over it.
    for (size_t i = 1; i + 4 < body.size(); i += 2) {
        const Joint &a = body[i], &b = body[i + 2], &c = body[i + 4];
        const double high = 1.9 + 0.35 * std::sin(static_cast<double>(i) * 1.3 + sway);
        cairo_move_to(cr, a.x - a.nx * a.thick * 0.7, a.y - a.ny * a.thick * 0.7);
        cairo_line_to(cr, c.x - c.nx * c.thick * high, c.y - c.ny * c.thick * high);
        cairo_line_to(cr, b.x - b.nx * b.thick * 0.7, b.y - b.ny * b.thick * 0.7);
        cairo_close_path(cr);
    }
    cairo_fill(cr);
}

/// Faces right, within a distance of 1 of the neck.
void head(cairo_t* cr, const Color& skin, const Color& gold) {
    using namespace inked;
    for (const double s : {0.0, 0.28}) {
        stroke(cr, curve({{0.1 - s, -0.5}, {-0.5 - s, -0.95}, {-1.2 - s, -1.0}, {-1.7 - s, -1.3}}), 0.3, kInk);
        stroke(cr, curve({{0.1 - s, -0.5}, {-0.5 - s, -0.95}, {-1.2 - s, -1.0}, {-1.7 - s, -1.3}}), 0.18, gold);
    }
    // The five spikes fan out: the tip of the first is at y = -0.75, that of the last at 0.85. The
    // face painted later covers their roots.
    for (int i = 0; i < 5; ++i) {
        const double y = -0.5 + i * 0.28;
        fill(cr,
             closedCurve({{0.2, y - 0.2, sharp},
                          {-0.6, y - 0.1},
                          {-1.3, y - 0.25 + i * 0.12, sharp},
                          {-0.5, y + 0.2},
                          {0.2, y + 0.3, sharp}}),
             i % 2 ? gold : darker(skin, 0.3));
    }
    const Line jaw = closedCurve(
        {{-0.2, 0.25, sharp}, {0.5, 0.42}, {1.35, 0.62, sharp}, {1.2, 0.86}, {0.4, 0.82}, {-0.2, 0.6, sharp}});
    fill(cr, jaw, darker(skin, 0.2));
    fill(cr, {{0.1, 0.2}, {1.3, 0.35}, {1.3, 0.62}, {0.3, 0.5}}, rgb(0x3a0608));
    const Line face = closedCurve({{-0.4, -0.5, sharp},
                                   {0.2, -0.78},
                                   {0.62, -0.5},
                                   {1.1, -0.42},
                                   {1.5, -0.5},
                                   {1.72, -0.1},
                                   {1.5, 0.26, sharp},
                                   {0.8, 0.22},
                                   {0.2, 0.35},
                                   {-0.4, 0.5, sharp}});
    fill(cr, face, skin);
    ring(cr, face, 0.1);
    // The teeth come after the face, since they hang from its lower edge over the dark mouth.
    for (const double x : {0.6, 0.9, 1.2, 1.45}) fill(cr, {{x, 0.2}, {x + 0.16, 0.22}, {x + 0.06, 0.48}}, kPaper);
    disc(cr, 0.42, -0.28, 0.2, rgb(0xfff0a0));
    disc(cr, 0.5, -0.28, 0.09, kInk);
    stroke(cr, {{0.1, -0.62}, {0.75, -0.4}}, 0.18, gold);
    disc(cr, 1.45, -0.22, 0.08, kInk);
    stroke(cr, curve({{1.5, 0}, {1.9, 0.35}, {1.5, 0.9}, {0.8, 1.1}, {0.3, 1.5}}), 0.13, gold);
}

/// A dragon of ink and gold with light about it. Reads: way ("across", "round"), length, thick, turns, skin, fire (how
/// much of it burns round him).
void dragon(Frame& frame, const Layer& layer) {
    const std::vector<Joint> body = bodyOf(frame, layer);
    const Tint tint = layer.tint(), hide = layer.tint("skin");
    const Color gold{0.98, 0.78, 0.32}, skin{hide.r * 0.75, hide.g * 0.75, hide.b * 0.75};
    const double sway = layer.t * 20;
    cairo_t* cr = frame.ink();
    const auto whole = [&](cairo_t* c) {
        mane(c, body, sway);
        alongSides(c, body, -1, 1);
        cairo_fill(c);
    };
    inked::setColor(cr, gold);
    mane(cr, body, sway);
    // The ink silhouette is 1.22 times as thick as the skin laid over it, which leaves a rim as
    // the outline.
    alongSides(cr, body, -1.22, 1.22);
    inked::setColor(cr, inked::kInk);
    cairo_fill(cr);
    alongSides(cr, body, -1, 1);
    inked::setColor(cr, skin);
    cairo_fill(cr);
    alongSides(cr, body, 0.25, 0.95);
    inked::setColor(cr, gold);
    cairo_fill(cr);
    for (size_t i = 2; i + 1 < body.size(); ++i) {
        const Joint& j = body[i];
        inked::setColor(cr, inked::darker(skin, 0.55));
        cairo_set_line_width(cr, 0.018);
        cairo_move_to(cr, j.x + j.nx * j.thick, j.y + j.ny * j.thick);
        cairo_line_to(cr, j.x - j.nx * j.thick, j.y - j.ny * j.thick);
        cairo_stroke(cr);
    }
    const Joint& neck = body.front();
    const auto atNeck = [&](cairo_t* c) {
        cairo_save(c);
        cairo_translate(c, neck.x, neck.y);
        // Turns the sideways vector back into the heading. Heading right, 0, 1 gives an angle of
        // 0; heading down, -1, 0 gives a quarter turn.
        cairo_rotate(c, std::atan2(-neck.nx, neck.ny));
        const double size = layer.number("thick", 0.17f) * 1.45;
        cairo_scale(c, size, size);
        head(c, skin, gold);
        cairo_restore(c);
    };
    atNeck(cr);
    const auto all = [&](cairo_t* c) {
        whole(c);
        atNeck(c);
    };
    frame.glow(tint, all, {.core = 0.05f, .halo = 2, .spread = 0.14f, .behind = true});
    if (const float fire = layer.number("fire", 0); fire > 0) {
        const auto tongues = [&](float x, float y) {
            return fire * smooth(0.42f, 0.72f, layer.drifting(x * 2.2f, y * 2.6f, -3, -4, 4));
        };
        frame.glow(tint, all, {.halo = 7, .spread = 0.32f, .behind = true, .where = tongues});
    }
}

constexpr Motif kMotifs[] = {{"dragon", dragon}};

}  // namespace

// The span points into a constant array of static storage, so it stays valid after the call.
std::span<const Motif> dragonMotifs() {
    return kMotifs;
}

}  // namespace art::spell
