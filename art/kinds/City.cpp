#include <cmath>
#include <map>
#include <stdexcept>

#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"

namespace art {
namespace {

using namespace inked;

const Colour kHaze = inked::rgb(0x9a5148);
const Colour kPaving = inked::rgb(0x6d5560);

/// Lets what stands on the sheet so far sink into the evening air.
void haze(cairo_t* cr, Colour colour, double strength) {
    cairo_save(cr);
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    setColour(cr, colour.alpha(strength));
    cairo_paint(cr);
    cairo_restore(cr);
}

/// A town house, drawn large and made small, so that its lines stay fine.
void house(cairo_t* cr, double x, double foot, double size, Dice& dice) {
    static const Tiles roofs[] = {{inked::rgb(0x4b5468), inked::rgb(0xb99a70)}, {inked::rgb(0x5a4a58), inked::rgb(0xb99a70)}, {inked::rgb(0x3f5a5c), inked::rgb(0xb99a70)}, {inked::rgb(0x7a4a34), inked::rgb(0xd0a060)}};
    const Tiles tiles = roofs[static_cast<int>(dice.roll(0, 3.99f))];
    const double wide = dice.roll(88, 132);
    cairo_save(cr);
    cairo_translate(cr, x, foot);
    cairo_scale(cr, size / 200, size / 200);
    storey(cr, {0, 60, wide, 130, 5, false, inked::rgb(0x8c4030)});
    roof(cr, {0, -62, wide * 1.42, wide * 0.95, dice.roll(64, 84), 24, tiles});
    if (dice.roll() < 0.35f) {
        storey(cr, {0, -126, wide * 0.62, 56, 3, false, inked::rgb(0x8c4030)});
        roof(cr, {0, -178, wide * 1.02, wide * 0.58, 62, 24, tiles});
    }
    cairo_restore(cr);
}

void watchtower(cairo_t* cr, double x, double foot, double size) {
    cairo_save(cr);
    cairo_translate(cr, x, foot);
    cairo_scale(cr, size / 300, size / 300);
    bricks(cr, {{-62, -150}, {62, -150}, {76, 40}, {-76, 40}}, 20, inked::rgb(0x8d736c));
    battlement(cr, -70, 70, -148, 20, inked::rgb(0xa98c82));
    storey(cr, {0, -160, 50, 56, 3, false, inked::rgb(0xa03a28)});
    roof(cr, {0, -216, 92, 44, 56, 24, {inked::rgb(0x3d5a70), kGold}});
    cairo_restore(cr);
}

/// The quarters behind the great halls: rows of roofs that climb to the left and fade with distance.
void quarter(cairo_t* cr, const Picture& picture) {
    Dice dice(seedOf(picture.name));
    const double w = picture.width, h = picture.height;
    constexpr struct {
        double foot, rise, size, air;
    } rows[] = {{0.60, 0.26, 34, 0.62}, {0.74, 0.22, 46, 0.42}, {0.90, 0.16, 62, 0.30}};
    for (const auto& row : rows) {
        for (double x = w * 0.02; x < w * 0.97; x += row.size * dice.roll(0.82f, 1.1f)) {
            const double foot = h * (row.foot - row.rise * (1 - x / w)) + dice.roll(-4, 4);
            if (dice.roll() < 0.09f) watchtower(cr, x, foot, row.size * 2.1);
            else house(cr, x, foot, row.size, dice);
        }
        haze(cr, kHaze, row.air);
    }
}

/// Paving in the light of the evening: joints run towards the far end of the street.
void paving(cairo_t* cr, const Line& ground, double top, double low, double vanishing) {
    fill(cr, ground, kPaving);
    within(cr, ground, [&] {
        cairo_pattern_t* light = cairo_pattern_create_linear(0, top, 0, low);
        cairo_pattern_add_color_stop_rgba(light, 0, 1, 0.62, 0.36, 0.55);
        cairo_pattern_add_color_stop_rgba(light, 1, 0.3, 0.1, 0.2, 0.15);
        cairo_set_source(cr, light);
        cairo_paint(cr);
        cairo_pattern_destroy(light);
        for (double x = -1200; x < 2400; x += 44) wire(cr, {{vanishing + (x - vanishing) * 0.55, top}, {x, low}}, 1.3, darker(kPaving, 0.5).alpha(0.7));
        for (double t = 0.12; t < 1; t += 0.2) wire(cr, {{0, top + (low - top) * t * t}, {2000, top + (low - top) * t * t}}, 1.2, darker(kPaving, 0.5).alpha(0.7));
    });
}

/// The embankment on which the halls stand: a street, a balustrade with lanterns and the wall above the river.
void quay(cairo_t* cr, const Picture& picture) {
    const double w = picture.width, h = picture.height, end = w * 0.93;
    const double street = 24, edge = h * 0.42;
    paving(cr, {{0, street}, {end - 40, street}, {end, edge}, {0, edge}}, street, edge, w * 0.5);
    const Line wall{{0, edge}, {end, edge}, {end + 18, h}, {0, h}};
    bricks(cr, wall, 15, inked::rgb(0x7a6068));
    railing(cr, end / 2, edge + 3, end / 2, 20, inked::rgb(0xa28a86));
    for (double x = 60; x < end; x += 150) {
        wire(cr, {{x, edge}, {x, edge - 46}}, 4.4);
        wire(cr, {{x, edge}, {x, edge - 46}}, 2, inked::rgb(0x8a4a34));
        lantern(cr, x, edge - 48, 15);
    }
}

/// A part of the city that the hub's scene is built from. Reads: part (quarter or quay).
void paintCity(cairo_t* cr, const Picture& picture) {
    static const std::map<std::string, void (*)(cairo_t*, const Picture&)> parts = {{"quarter", quarter}, {"quay", quay}};
    const auto found = parts.find(picture.params.at("part"));
    if (found == parts.end()) throw std::runtime_error("no part of the city of that name");
    cairo_push_group(cr);
    found->second(cr, picture);
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

constexpr Kind kKinds[] = {{"city", paintCity}};

}  // namespace

std::span<const Kind> cityKinds() { return kKinds; }

}  // namespace art
