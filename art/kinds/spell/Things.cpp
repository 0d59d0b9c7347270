/*
 * Draws motifs made of separate things: sparks, small objects, streams, spikes and emblems. Each
 * is called between Frame::begin and Frame::end and works in the motif's own measure, with y
 * running down. What is solid goes to frame.ink() and hides the light of earlier layers; what
 * shines goes through Frame::glow, which takes just the cover of what is drawn and colours it with
 * the tint. Chance comes from the seeds of the layer or the speck, never from the frame, so things
 * keep their shape while they move.
 */
#include "../Pictograms.h"
#include "../emblem/Emblem.h"
#include "Spell.h"

#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

namespace art::spell {
namespace {

constexpr double kTurn = 2 * std::numbers::pi;

/// Sparks with tails. Reads: count, tail, and how specks fly.
void sparks(Frame& frame, const Layer& layer) {
    const float tail = layer.number("tail", 1.5f);
    const std::vector<Speck> flying = layer.specks(static_cast<int>(layer.number("count", 16)));
    frame.glow(layer.tint(),
               [&](cairo_t* cr) {
                   cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
                   for (const Speck& speck : flying) {
                       // Four strokes leave the same head, each longer and thinner than the one
                       // before, so together they taper. With size 0.1 and tail 1.5 they are
                       // 0.0375 to 0.15 long, at 1 down to 0.34 of the width. Light sets the
                       // width, so a spark shrinks as it goes.
                       for (int part = 0; part < 4; ++part) {
                           const float back = speck.size * tail * static_cast<float>(part + 1) / 4;
                           cairo_set_line_width(
                               cr, speck.size * 0.55f * speck.light * (1 - 0.22f * static_cast<float>(part)));
                           cairo_move_to(cr, speck.x, speck.y);
                           cairo_line_to(cr, speck.x - speck.dx * back, speck.y - speck.dy * back);
                           cairo_stroke(cr);
                       }
                   }
               },
               {.core = 3.2f, .halo = 1.8f, .spread = 0.06f});
}

// Small things, each within a distance of 1.

void petal(cairo_t* cr) {
    // Like most of these functions it leaves a path and paints nothing, so that flock can fill it
    // and then draw its contour. The tip points down, with a shallow notch on top.
    cairo_move_to(cr, 0, 1);
    cairo_curve_to(cr, -0.9, 0.2, -0.6, -0.9, 0, -0.75);
    cairo_curve_to(cr, 0.6, -0.9, 0.9, 0.2, 0, 1);
}
void leaf(cairo_t* cr) {
    cairo_move_to(cr, 0, 1);
    cairo_curve_to(cr, -0.75, 0.3, -0.45, -0.6, 0, -1);
    cairo_curve_to(cr, 0.45, -0.6, 0.75, 0.3, 0, 1);
}
void splinter(cairo_t* cr) {
    cairo_move_to(cr, -0.2, -1);
    cairo_line_to(cr, 0.45, -0.2);
    cairo_line_to(cr, 0.15, 1);
    cairo_line_to(cr, -0.5, 0.25);
    cairo_close_path(cr);
}
void stone(cairo_t* cr) {
    cairo_move_to(cr, -0.9, 0.1);
    for (const auto& [x, y] :
         {std::pair{-0.5, -0.75}, {0.25, -0.9}, {0.9, -0.25}, {0.7, 0.6}, {-0.1, 0.9}, {-0.7, 0.65}})
        cairo_line_to(cr, x, y);
    cairo_close_path(cr);
}
void drop(cairo_t* cr) {
    cairo_move_to(cr, 0, -1);
    cairo_curve_to(cr, 0.2, -0.3, 0.65, 0, 0.65, 0.4);
    cairo_curve_to(cr, 0.65, 1.2, -0.65, 1.2, -0.65, 0.4);
    cairo_curve_to(cr, -0.65, 0, -0.2, -0.3, 0, -1);
}
void heart(cairo_t* cr) {
    cairo_move_to(cr, 0, 0.9);
    cairo_curve_to(cr, -1.5, -0.15, -0.75, -1.2, 0, -0.4);
    cairo_curve_to(cr, 0.75, -1.2, 1.5, -0.15, 0, 0.9);
}
void plus(cairo_t* cr) {
    // Both bars run the same way round, so the winding rule fills the crossing too.
    cairo_rectangle(cr, -0.28, -0.95, 0.56, 1.9);
    cairo_rectangle(cr, -0.95, -0.28, 1.9, 0.56);
}
void plate(cairo_t* cr) {
    cairo_move_to(cr, -0.7, -0.9);
    cairo_line_to(cr, 0.7, -0.9);
    cairo_line_to(cr, 0.7, 0.2);
    cairo_curve_to(cr, 0.6, 1.1, -0.6, 1.1, -0.7, 0.2);
    cairo_close_path(cr);
}
void snow(cairo_t* cr) {
    // Unlike the others it strokes its own lines and leaves no path behind. In the first arm,
    // along x, the barbs run from (0.55, -0.3) through (0.35, 0) to (0.55, 0.3).
    cairo_set_line_width(cr, 0.22);
    for (int arm = 0; arm < 6; ++arm) {
        const double way = arm * kTurn / 6, x = std::cos(way), y = std::sin(way);
        cairo_move_to(cr, 0, 0);
        cairo_line_to(cr, x, y);
        cairo_move_to(cr, x * 0.55 + y * 0.3, y * 0.55 - x * 0.3);
        cairo_line_to(cr, x * 0.35, y * 0.35);
        cairo_line_to(cr, x * 0.55 - y * 0.3, y * 0.55 + x * 0.3);
    }
    cairo_stroke(cr);
}
void coin(cairo_t* cr) {
    cairo_arc(cr, 0, 0, 0.95, 0, kTurn);
    cairo_new_sub_path(cr);
    // The negative height makes the square run against the circle, so the winding rule cuts it out
    // as a hole. With a positive height the coin would be filled.
    cairo_rectangle(cr, -0.28, 0.28, 0.56, -0.56);
}

using Outline = void (*)(cairo_t*);
// The names that "of" may take. A new entry must leave a path to fill; one that strokes itself
// needs the same exception in flock as snow.
const std::map<std::string, Outline> kThings = {
    {"petal", petal}, {"leaf", leaf}, {"splinter", splinter}, {"stone", stone}, {"drop", drop},
    {"heart", heart}, {"plus", plus}, {"plate", plate},       {"snow", snow},   {"coin", coin}};

/// Many small things that fly as specks do, solid or made of light. Reads: of, count, lit.
void flock(Frame& frame, const Layer& layer) {
    const auto found = kThings.find(layer.params.at("of"));
    if (found == kThings.end()) throw std::runtime_error("nothing small is called " + layer.params.at("of").dump());
    const std::vector<Speck> flying = layer.specks(static_cast<int>(layer.number("count", 10)));
    const auto placed = [&](cairo_t* cr, const Speck& speck, const std::function<void()>& draw) {
        cairo_save(cr);
        cairo_translate(cr, speck.x, speck.y);
        cairo_rotate(cr, layer.params.value("upright", false) ? 0 : speck.turn);
        // It tumbles.
        const double flat =
            layer.params.value("upright", false) ? 1 : 0.45 + 0.55 * std::abs(std::cos(speck.turn * 1.7f));
        // The thing narrows along its own x, before it is turned. The factor swings between 1
        // (turn 0) and 0.45 (turn 0.92, where the cosine is 0), so it never collapses to a line.
        cairo_scale(cr, speck.size * flat, speck.size);
        draw();
        cairo_restore(cr);
    };
    const Tint tint = layer.tint();
    // Snow is made of light even when "lit" is not set, as the solid way below needs a path to
    // fill.
    if (layer.params.value("lit", false) || found->second == snow)
        return frame.glow(tint,
                          [&](cairo_t* cr) {
                              for (const Speck& speck : flying)
                                  placed(cr, speck, [&] {
                                      // The group lets one alpha fade the whole thing, whether it
                                      // was filled here or stroked itself.
                                      cairo_push_group(cr);
                                      found->second(cr);
                                      cairo_fill(cr);
                                      cairo_pop_group_to_source(cr);
                                      cairo_paint_with_alpha(cr, speck.light);
                                  });
                          },
                          {.core = 2.2f, .halo = 1.6f, .spread = 0.07f});
    for (const Speck& speck : flying)
        placed(frame.ink(), speck, [&] {
            cairo_t* cr = frame.ink();
            // The speck's own seed gives it the same tones in each frame.
            Dice dice(speck.seed);
            found->second(cr);
            cairo_pattern_t* shaded = cairo_pattern_create_linear(-0.7, -0.8, 0.7, 0.8);
            const Color light = mix(solid(tint), {1, 1, 0.95f, 1}, dice.roll(0.3f, 0.6f)),
                        dark = solid(tint, dice.roll(0.35f, 0.6f));
            cairo_pattern_add_color_stop_rgba(shaded, 0, light.r, light.g, light.b, speck.light);
            cairo_pattern_add_color_stop_rgba(shaded, 0.5, tint.r, tint.g, tint.b, speck.light);
            cairo_pattern_add_color_stop_rgba(shaded, 1, dark.r, dark.g, dark.b, speck.light);
            cairo_set_source(cr, shaded);
            // The path is kept for the contour below, whose width is scaled with the speck.
            cairo_fill_preserve(cr);
            cairo_pattern_destroy(shaded);
            inked::setColor(cr, rgb(0x160c10, 0.8 * speck.light));
            cairo_set_line_width(cr, 0.16);
            cairo_stroke(cr);
        });
}

/// Souls, or streams of strength, that fly from one place to another in bows. Reads: count, start, goal, bend, width.
void wisps(Frame& frame, const Layer& layer) {
    const int count = static_cast<int>(layer.number("count", 5));
    const auto start = layer.params.value("start", std::array<float, 2>{0, 0.8f});
    const auto goal = layer.params.value("goal", std::array<float, 2>{0, -0.9f});
    const float bend = layer.number("bend", 0.5f), width = layer.number("width", 0.09f),
                spread = layer.number("spread", 0.4f);
    frame.glow(
        layer.tint(),
        [&](cairo_t* cr) {
            cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
            for (int i = 0; i < count; ++i) {
                Dice dice(layer.seed + static_cast<uint32_t>(i) * 101u);
                const float aside = dice.roll(-1, 1), bow = bend * (i % 2 ? 1.0f : -1.0f) * dice.roll(0.5f, 1),
                            late = dice.roll(0, 0.35f);
                // Outside a loop each wisp starts up to 0.35 late and flies for 0.65 of the time,
                // so even the latest head arrives by t = 1. After that head grows past 1 and the
                // tail runs into the goal piece by piece.
                const float head = layer.loops ? layer.t + late - std::floor(layer.t + late) : (layer.t - late) / 0.65f;
                // A point at s on the straight way, pushed out at right angles to it. The bow is 0
                // at both ends and the stray from aside fades towards the goal, so the wisps start
                // apart and meet there. With the default start and goal the way is upright, so out
                // moves x alone.
                const auto at = [&](float s) {
                    const float x = start[0] + (goal[0] - start[0]) * s, y = start[1] + (goal[1] - start[1]) * s;
                    const float out = bow * std::sin(s * 3.1416f) + aside * spread * (1 - s);
                    const float length = std::max(0.01f, std::hypot(goal[0] - start[0], goal[1] - start[1]));
                    return std::pair(x - (goal[1] - start[1]) / length * out, y + (goal[0] - start[0]) / length * out);
                };
                for (int part = 0; part < 14; ++part) {
                    // Each piece is 0.038 long but the next begins 0.035 further back, so they
                    // overlap without gaps. Pieces that reach behind the start or beyond the goal
                    // are left out.
                    const float s = head - static_cast<float>(part) * 0.035f, next = s - 0.038f;
                    if (next < 0 || s > 1) continue;
                    const auto [x, y] = at(s);
                    const auto [px, py] = at(next);
                    cairo_set_line_width(cr, width * (1 - static_cast<float>(part) / 14) * smooth(1, 0.85f, s));
                    cairo_move_to(cr, x, y);
                    cairo_line_to(cr, px, py);
                    cairo_stroke(cr);
                }
            }
        },
        {.core = 2.4f, .halo = 2, .spread = 0.08f});
}

/// Spikes of ice that grow out of the middle, or out of the ground. Reads: count, upwards.
void frost(Frame& frame, const Layer& layer) {
    const int count = static_cast<int>(layer.number("count", 9));
    // Fast at first and full grown at t = 0.4; at t = 0.2 it is already 0.875.
    const float grown = 1 - std::pow(1 - std::min(1.0f, layer.t * 2.5f), 3.0f);
    const bool upwards = layer.params.value("upwards", false);
    const Tint tint = layer.tint();
    cairo_t* cr = frame.ink();
    const auto spikes = [&](cairo_t* c, bool facets) {
        for (int i = 0; i < count; ++i) {
            // Seeded anew for each spike, so the solid pass and the glow pass get the same spikes.
            Dice dice(layer.seed + static_cast<uint32_t>(i) * 17u);
            // Each spike strays by 0.3 of its slot at most, so neighbours keep their order.
            // Upwards, the angles lie between about 194 and 346 degrees, which is the upper half
            // as y runs down.
            const double part = (i + 0.5 + dice.roll(-0.3f, 0.3f)) / count,
                         way = upwards ? kTurn * (0.54 + 0.42 * part) : kTurn * part;
            const double long_ = dice.roll(0.55f, 1) * grown, thick = dice.roll(0.09f, 0.16f) * grown;
            cairo_save(c);
            cairo_rotate(c, way);
            for (const double side : {-1.0, 1.0}) {
                cairo_move_to(c, 0.05, 0);
                cairo_line_to(c, long_ * 0.6, side * thick);
                cairo_line_to(c, long_, 0);
                cairo_close_path(c);
                const Color facet =
                    side < 0 ? mix(solid(tint), {1, 1, 1, 1}, 0.75f) : mix(solid(tint), {0.1f, 0.2f, 0.5f, 1}, 0.3f);
                if (facets) inked::setColor(c, facet.alpha(0.92));
                cairo_fill(c);
            }
            cairo_restore(c);
        }
    };
    spikes(cr, true);
    frame.glow(tint, [&](cairo_t* c) { spikes(c, false); },
               {.core = 0.1f, .halo = 1.5f, .spread = 0.1f, .behind = true});
}

/// A sign that says what happens: one of the skills' emblems, as a vision or solid, or a pictogram made of light.
/// Reads: sign or icon, solid, mirrored, tone (the emblem's own colour).
void sign(Frame& frame, const Layer& layer) {
    const nlohmann::json& params = layer.params;
    // An icon wins over a sign, which is then not read.
    if (params.contains("icon")) {
        const std::string name = params["icon"];
        return frame.glow(layer.tint(), [&](cairo_t* cr) { pictogram(cr, name, 0, 0, 1.8); },
                          {.core = 1.4f, .halo = 1.5f});
    }
    const emblem::Sign& emblem = emblem::signNamed(params.at("sign"));
    const auto draw = [&](cairo_t* cr) {
        cairo_scale(cr, 0.02, 0.02);
        if (params.value("mirrored", false)) cairo_scale(cr, -1, 1);
        emblem.draw(cr, inked::parseColor(params.value("tone", ""), emblem.color));
    };
    // draw leaves its scale on the context it is given. In ink that lasts until Frame::end pops
    // the group, so more ink drawn after it here would come out 50 times smaller.
    if (params.value("solid", false))
        draw(frame.ink());
    else
        frame.conjure(layer.tint(), draw);
    frame.glow(layer.tint(), draw, {.halo = 2, .spread = 0.13f, .behind = true});
}

constexpr Motif kMotifs[] = {{"sparks", sparks}, {"flock", flock}, {"wisps", wisps}, {"frost", frost}, {"sign", sign}};

}  // namespace

// The table is static, so the span and the references motifNamed takes from it stay valid.
std::span<const Motif> thingMotifs() {
    return kMotifs;
}

}  // namespace art::spell
