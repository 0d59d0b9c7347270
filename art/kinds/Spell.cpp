/*
 * Paints one frame of an animation by summing the coloured light of its layers and turning the sum
 * into pixels at the end. paintSpell works out the moment, builds a Layer for each line whose time
 * covers it, and runs begin, the motif's draw and end on one Frame. Whatever glow adds gathers in
 * light_, which all layers share, while ordinary painting between begin and end goes through a
 * cairo group straight onto the picture. finish has to come last, for only there does the gathered
 * light become visible. Chance comes from seeds alone, so a frame can be painted without those
 * before it.
 */
#include "Spell.h"

#include "Families.h"

#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

namespace art {
namespace spell {

using nlohmann::json;

// Names from the table win. Anything else has to start with "#" and goes to colorNamed, whose
// alpha is dropped, as light has no opacity of its own. Other names throw.
Tint tintNamed(const std::string& name) {
    static const std::map<std::string, Tint> kTints = {
        {"fire", {1, 0.36f, 0.07f}},       {"ember", {1, 0.16f, 0.05f}},      {"gold", {1, 0.62f, 0.16f}},
        {"light", {1, 0.9f, 0.66f}},       {"ice", {0.32f, 0.72f, 1}},        {"thunder", {0.5f, 0.46f, 1}},
        {"poison", {0.42f, 0.85f, 0.1f}},  {"jade", {0.14f, 0.9f, 0.42f}},    {"blood", {0.95f, 0.07f, 0.08f}},
        {"shadow", {0.5f, 0.17f, 0.85f}},  {"water", {0.12f, 0.55f, 0.95f}},  {"silver", {0.66f, 0.78f, 0.95f}},
        {"rose", {1, 0.26f, 0.56f}},       {"earth", {0.85f, 0.56f, 0.28f}},  {"ink", {0.16f, 0.13f, 0.18f}},
        {"paper", {0.95f, 0.88f, 0.72f}},  {"dust", {0.66f, 0.55f, 0.42f}},   {"bone", {0.92f, 0.9f, 0.8f}},
    };
    if (const auto found = kTints.find(name); found != kTints.end()) return found->second;
    if (!name.starts_with('#')) throw std::runtime_error("no tint \"" + name + "\"");
    const Color color = colorNamed(name);
    return {color.r, color.g, color.b};
}

float Layer::sliding(const char* name, float fallback) const {
    const auto found = params.find(name);
    if (found == params.end()) return fallback;
    if (!found->is_array()) return found->get<float>();
    const float passed = params.value("steady", false) ? t : 1 - (1 - t) * (1 - t) * (1 - t);
    const float from = found->at(0), to = found->at(1);
    return from + (to - from) * passed;
}

Tint Layer::tint(const char* name) const {
    return tintNamed(params.value(name, params.value("color", std::string("gold"))));
}

// Samples noise that moves by (dx, dy) over the layer's time. In a loop it blends into the same
// noise one round earlier: at t = 1 only that second sample counts, and its shift is then 0, just
// as at t = 0.
float Layer::drifting(float x, float y, float dx, float dy, int octaves) const {
    const float now = cloud(x - dx * t, y - dy * t, seed, octaves);
    if (!loops) return now;
    // The end runs over into the beginning.
    return now + (cloud(x - dx * (t - 1), y - dy * (t - 1), seed, octaves) - now) * t;
}

// Works out where each speck is at t from its index and the seed, with nothing kept between
// frames. A "way" other than out, in, round or down rises.
std::vector<Speck> Layer::specks(int count) const {
    constexpr float kRound = 2 * std::numbers::pi_v<float>;
    const std::string way = params.value("way", "out");
    const float spread = number("spread", 0.1f), reach = number("reach", 0.9f), fall = number("fall", 0);
    const float life = number("life", loops ? 1 : 0.7f), grain = number("grain", 0.1f), spin = number("spin", 1);
    std::vector<Speck> flying;
    for (int i = 0; i < count; ++i) {
        // Each speck has its own dice, so skipping one leaves the others as they are. The order of
        // the rolls matters: one put in between changes all that follow for that speck.
        Dice dice(seed + static_cast<uint32_t>(i) * 7919u + 13);
        const float start = dice.roll();
        // In a loop the age wraps: t = 0.8 and start = 0.5 give 0.3. Otherwise births are spread
        // so that the last speck still ends by t = 1: with life 0.7 and start 0.5 it is born at
        // 0.15 and is halfway at t = 0.5.
        const float age = loops ? (t + start) - std::floor(t + start) : (t - start * (1 - life)) / life;
        if (age < 0 || age >= 1) continue;
        // Each speck keeps to its own sector, so they don't bunch up: of 8, number 2 lies between
        // 90 and 126 degrees.
        const float angle = (static_cast<float>(i) + dice.roll(0, 0.8f)) / static_cast<float>(count) * kRound;
        const float far = dice.roll(0.55f, 1), swing = dice.roll(-1, 1), fast = 1 - (1 - age) * (1 - age);
        Speck speck{0, 0, std::cos(angle), std::sin(angle), grain * dice.roll(0.6f, 1.3f), dice.roll(0, kRound), 1, 0};
        if (way == "out" || way == "in") {
            // Outward specks start fast and slow down, inward ones start slowly and speed up. Both
            // run between spread and a far end that differs by speck.
            const float out = spread + (reach - spread) * far * (way == "out" ? fast : 1 - age * age);
            speck.x = speck.dx * out;
            speck.y = speck.dy * out + fall * age * age;
            if (way == "in") speck.dx = -speck.dx, speck.dy = -speck.dy;
            speck.dy += fall * age * 1.5f;
        } else if (way == "round") {
            // The place follows t and not age, and one full circle brings it back to its start at
            // t = 1.
            const float turned = angle + kRound * t;
            speck.x = std::cos(turned) * reach * far;
            speck.y = std::sin(turned) * reach * far + spread * swing;
            speck.dx = -std::sin(turned), speck.dy = std::cos(turned);
        } else {
            const float down = way == "down" ? 1 : -1;
            speck.x = swing * spread + 0.08f * std::sin(age * 7 + start * 20);
            speck.y = down * reach * (-1 + 2 * age) * far;
            speck.dx = fall * 0.4f, speck.dy = down;
            speck.x += fall * (age - 0.5f);
        }
        speck.turn += spin * age * 5 * (swing > 0 ? 1.0f : -1.0f);
        // Specks circling in a loop stay lit, since fading by their wrapping age would make them
        // blink.
        speck.light = way == "round" && loops ? 1 : smooth(0, 0.12f, age) * smooth(1, 0.55f, age);
        speck.seed = seed + static_cast<uint32_t>(i);
        // The floor keeps a speck without a heading from dividing by zero.
        const float length = std::max(0.001f, std::hypot(speck.dx, speck.dy));
        speck.dx /= length, speck.dy /= length;
        flying.push_back(speck);
    }
    return flying;
}

// unit_ is half the shorter side, so a motif of size 1 spans -1 to 1 across it. Members are
// initialised in the order of their declaration, so canvas_ must be declared before all_ and
// unit_, and all_ before light_.
Frame::Frame(cairo_t* cr, const Picture& picture)
    : cr_(cr), canvas_(cr, picture), all_(canvas_.all()), unit_(std::min(canvas_.width(), canvas_.height()) / 2),
      light_(static_cast<size_t>(all_.width()) * all_.height()) {}

// Sets the matrices and strength that glow and end rely on, then opens a group that end must
// close. On a 400 by 300 picture unit_ is 150: going from x 0.5 to -0.5 with "speeds", t = 0.5 has
// covered a quarter and stands at 200 + 150 * 0.25 = 237.5.
void Frame::begin(const Layer& layer) {
    const auto place = layer.params.value("at", std::array<float, 2>{0, 0});
    const auto goal = layer.params.value("to", place);
    const float gone = layer.params.value("speeds", false) ? layer.t * layer.t : layer.t;
    // A size of zero would leave a matrix that can't be inverted.
    const double size = std::max(0.01f, layer.sliding("size", 1));
    cairo_matrix_init_translate(&toFrame_, canvas_.width() / 2 + unit_ * (place[0] + (goal[0] - place[0]) * gone),
                                canvas_.height() / 2 + unit_ * (place[1] + (goal[1] - place[1]) * gone));
    // Points are turned first and squashed afterwards, so a turning ring stays flattened along the
    // frame's vertical.
    cairo_matrix_scale(&toFrame_, unit_ * size, unit_ * size * layer.number("squash", 1));
    cairo_matrix_rotate(&toFrame_, layer.sliding("turn", 0) * std::numbers::pi / 180);
    toMotif_ = toFrame_;
    cairo_matrix_invert(&toMotif_);
    strength_ = layer.strength;
    cairo_save(cr_);
    cairo_transform(cr_, &toFrame_);
    cairo_push_group(cr_);
}

// Painted alpha stops at 1, whereas glow uses strength_ in full, so a "power" above 1 only
// brightens the light.
void Frame::end() {
    cairo_pop_group_to_source(cr_);
    cairo_paint_with_alpha(cr_, std::min(1.0f, strength_));
    cairo_restore(cr_);
}

// Draws the shape into a mask, which needs toFrame_ set anew, and adds the sharp and the blurred
// mask to light_. As light is added and not painted over, the order of layers doesn't matter to
// it.
void Frame::glow(const Tint& tint, const Draw& draw, float core, float halo, float spread) {
    const Mask shape = canvas_.shape([&](cairo_t* cr) {
        cairo_transform(cr, &toFrame_);
        draw(cr);
    });
    const Mask around = shape.blurred(spread * unit_ * canvas_.scale());
    for (int y = 0; y < all_.height(); ++y)
        for (int x = 0; x < all_.width(); ++x) {
            const float bright = (shape.at(x, y) * core + around.at(x, y) * halo) * strength_;
            Light& light = light_[static_cast<size_t>(y) * all_.width() + x];
            light.r += tint.r * bright;
            light.g += tint.g * bright;
            light.b += tint.b * bright;
        }
}

void Frame::finish(float shade) {
    // Squeezes unbounded light towards 1: 1 becomes 0.78 and 2 becomes 0.95. Channels draw closer
    // together as they grow, so strong light turns white.
    const auto shown = [](float light) { return 1 - std::exp(-1.5f * light); };
    Mask bright(all_.width(), all_.height());
    for (int y = 0; y < all_.height(); ++y)
        for (int x = 0; x < all_.width(); ++x) {
            const Light& light = light_[static_cast<size_t>(y) * all_.width() + x];
            // Nothing is cut off at the frame's edge.
            const float edge = static_cast<float>(std::min({x, y, all_.width() - 1 - x, all_.height() - 1 - y})) / canvas_.scale();
            // The brightest channel sets the coverage, which fades over the last 0.12 unit_ before
            // the border: 18 on a picture 300 across.
            bright.at(x, y) = shown(std::max({light.r, light.g, light.b})) * smooth(0, unit_ * 0.12f, edge);
        }
    const auto pixel = [&](float x, float y) {
        return std::pair(static_cast<int>(x * canvas_.scale()), static_cast<int>(y * canvas_.scale()));
    };
    if (shade > 0) {
        const Mask around = bright.blurred(unit_ * canvas_.scale() * 0.1f);
        // DEST_OVER puts the dark rim beneath what the layers painted.
        canvas_.fill(around, [=](float, float) { return rgb(0x140810, shade); }, CAIRO_OPERATOR_DEST_OVER);
    }
    canvas_.fill(bright, [&](float px, float py) -> Color {
        const auto [x, y] = pixel(px, py);
        const Light& light = light_[static_cast<size_t>(y) * all_.width() + x];
        // Coverage already holds the brightness, so the colour is divided by its strongest
        // channel. Fire at full light gives 0.78, 0.42 and 0.10, hence 1, 0.54 and 0.13. The floor
        // avoids dividing by zero where no light fell.
        const float most = std::max(0.001f, shown(std::max({light.r, light.g, light.b})));
        return {shown(light.r) / most, shown(light.g) / most, shown(light.b) / most, 1};
    });
}

namespace {

// The first match wins, in the order of the families. The result refers into a family's own list,
// which must outlive the call.
const Motif& motifNamed(const std::string& name) {
    for (const auto family : {lightMotifs, forceMotifs, thingMotifs, dragonMotifs})
        for (const Motif& motif : family())
            if (name == motif.name) return motif;
    throw std::runtime_error("no motif \"" + name + "\"");
}

/// How a motif comes and goes.
float strengthOf(const Layer& layer) {
    // Loops don't fade by default, or they would blink at the seam. The default also holds for
    // animations that stay, so a layer meant to be seen at their end sets its second fade to 0.
    const auto fade = layer.params.value("fade", layer.loops ? std::array<float, 2>{0, 0} : std::array<float, 2>{0.12f, 0.4f});
    const float comes = fade[0] > 0 ? smooth(0, fade[0], layer.t) : 1, goes = fade[1] > 0 ? smooth(1, 1 - fade[1], layer.t) : 1;
    return comes * goes * layer.number("power", 1);
}

/// Reads: layers, and how the animation ends: it vanishes unless it "loops" or "stays". Each layer has its "draw",
/// "time" within the animation, fade, power, at, to, size, squash, turn and color, besides what its motif reads.
void paintSpell(cairo_t* cr, const Picture& picture) {
    const json& params = picture.params;
    const bool loops = params.value("loops", false), stays = params.value("stays", false);
    const int number = params.value("frame", 1);
    const float count = params.value("count", 1.0f);
    // With 8 frames a loop runs from 0 to 0.875, so its end doesn't repeat its start. One that
    // stays runs from 0.125 to exactly 1, and others take the middle of each frame, 0.0625 to
    // 0.9375.
    const float now = (static_cast<float>(number) - (loops ? 1 : stays ? 0 : 0.5f)) / count;
    // Drops the ending and the digits before it, "burst12.png" becoming "burst", so that all
    // frames of an animation share one seed.
    const std::string animation = picture.name.substr(0, picture.name.find_last_not_of("0123456789", picture.name.rfind('.') - 1) + 1);

    Frame frame(cr, picture);
    uint32_t seed = seedOf(animation);
    for (const json& line : params.at("layers")) {
        // Stepped before any layer is skipped, so a layer keeps its seed whichever others are
        // showing.
        seed += 977;
        const auto time = line.value("time", std::array<float, 2>{0, 1});
        // The layer's own time: with "time" [0.2, 0.7], 0.45 becomes 0.5.
        const float t = (now - time[0]) / (time[1] - time[0]);
        if (t < 0 || t > 1) continue;
        // The strength of 1 only holds the place, since strengthOf needs a Layer to read from.
        Layer layer{line, t, loops, 1, seed, number};
        layer.strength = strengthOf(layer);
        if (layer.strength <= 0.004f) continue;
        frame.begin(layer);
        motifNamed(line.at("draw")).draw(frame, layer);
        frame.end();
    }
    frame.finish(params.value("shade", 0.45f));
}

constexpr Kind kKinds[] = {{"spell", paintSpell}};

}  // namespace
}  // namespace spell

std::span<const Kind> spellKinds() { return spell::kKinds; }

}  // namespace art
