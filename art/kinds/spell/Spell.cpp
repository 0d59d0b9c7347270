/*
 * Paints one frame of an effect from its list of layers. paintSpell turns the frame's number into
 * a time, then for each layer showing at that time calls Frame::begin, the motif found by name,
 * and Frame::end, in this order; Frame::finish follows once. Ink goes to the cairo context, while
 * light gathers apart: motifs add to fresh_, end merges that into light_, and finish turns light_
 * into colour. Seeds come from the animation's name and the layer's place in the list, so chance
 * falls alike in each frame.
 */
#include "Spell.h"

#include "../../Paper.h"
#include "../Families.h"

#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

namespace art {
namespace spell {

using nlohmann::json;

Tint tintNamed(const std::string& name) {
    static const std::map<std::string, Tint> kTints = {
        {"fire", {1, 0.36f, 0.07f}},      {"ember", {1, 0.16f, 0.05f}},     {"gold", {1, 0.62f, 0.16f}},
        {"light", {1, 0.9f, 0.66f}},      {"ice", {0.32f, 0.72f, 1}},       {"thunder", {0.5f, 0.46f, 1}},
        {"poison", {0.42f, 0.85f, 0.1f}}, {"jade", {0.14f, 0.9f, 0.42f}},   {"blood", {0.95f, 0.07f, 0.08f}},
        {"shadow", {0.5f, 0.17f, 0.85f}}, {"water", {0.12f, 0.55f, 0.95f}}, {"silver", {0.66f, 0.78f, 0.95f}},
        {"rose", {1, 0.26f, 0.56f}},      {"earth", {0.85f, 0.56f, 0.28f}}, {"ink", {0.16f, 0.13f, 0.18f}},
        {"paper", {0.95f, 0.88f, 0.72f}}, {"dust", {0.66f, 0.55f, 0.42f}},  {"bone", {0.92f, 0.9f, 0.8f}},
    };
    if (const auto found = kTints.find(name); found != kTints.end()) return found->second;
    if (!name.starts_with('#')) throw std::runtime_error("no tint \"" + name + "\"");
    const Color color = colorNamed(name);
    return {static_cast<float>(color.r), static_cast<float>(color.g), static_cast<float>(color.b)};
}

// A pair is blended from its first to its second value. Unless "steady" is set, the part passed is
// 1 - (1 - t)^3: [0, 2] at t = 0.5 gives 0.875 of the way, so 1.75.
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

// For a loop, a second noise one whole drift behind is blended in by t. At t = 0 only the first
// counts, at t = 1 only the second, and both are unshifted then, so the ends meet.
float Layer::drifting(float x, float y, float dx, float dy, int octaves) const {
    const float now = cloud(x - dx * t, y - dy * t, seed, octaves);
    if (!loops) return now;
    // The end runs over into the beginning.
    return now + (cloud(x - dx * (t - 1), y - dy * (t - 1), seed, octaves) - now) * t;
}

// Works out each speck from its number, the seed and t alone, so nothing passes between frames.
// Specks unborn or gone are left out: the result may be shorter than count, or empty.
std::vector<Speck> Layer::specks(int count) const {
    constexpr float kRound = 2 * std::numbers::pi_v<float>;
    const std::string way = params.value("way", "out");
    const float spread = number("spread", 0.1f), reach = number("reach", 0.9f), fall = number("fall", 0);
    const float life = number("life", loops ? 1 : 0.7f), grain = number("grain", 0.1f), spin = number("spin", 1);
    std::vector<Speck> flying;
    for (int i = 0; i < count; ++i) {
        Dice dice(seed + static_cast<uint32_t>(i) * 7919u + 13);
        // Evenly mixed, as chance alone would leave heaps and gaps.
        const auto mixed = [&](float step) { return std::modf(static_cast<float>(i + 1) * step, &step); };
        const float start = mixed(0.7548777f);
        // In a loop the age wraps round. Otherwise births spread over the first 1 - life of the
        // time, so that all are gone by t = 1: with life 0.7, start 0.755 lives from about 0.23 to
        // 0.93.
        const float age = loops ? (t + start) - std::floor(t + start) : (t - start * (1 - life)) / life;
        if (age < 0 || age >= 1) continue;
        const float angle = (static_cast<float>(i) + dice.roll(0, 0.8f)) / static_cast<float>(count) * kRound;
        const float far = dice.roll(way == "out" ? 0.3f : 0.55f, 1), swing = 2 * mixed(0.5698403f) - 1;
        const float fast = 1 - (1 - age) * (1 - age);
        Speck speck{0, 0, std::cos(angle), std::sin(angle), grain * dice.roll(0.6f, 1.3f), dice.roll(0, kRound), 1, 0};
        if (way == "out" || way == "in") {
            const float out = spread + (reach - spread) * far * (way == "out" ? fast : 1 - age * age);
            speck.x = speck.dx * out;
            speck.y = speck.dy * out + fall * age * age;
            if (way == "in") speck.dx = -speck.dx, speck.dy = -speck.dy;
            speck.dy += fall * age * 1.5f;
        } else if (way == "round") {
            const float turned = angle + kRound * t;
            speck.x = std::cos(turned) * reach * far;
            speck.y = std::sin(turned) * reach * far + spread * swing;
            speck.dx = -std::sin(turned), speck.dy = std::cos(turned);
        } else {
            // Each way not handled above lands here, and all but "down" rise, from reach * far
            // below the middle to as much above it. Here fall is a side wind that shifts x from
            // -fall / 2 to fall / 2.
            const float down = way == "down" ? 1 : -1;
            speck.x = swing * spread + 0.08f * std::sin(age * 7 + start * 20);
            speck.y = down * reach * (-1 + 2 * age) * far;
            speck.dx = fall * 0.4f, speck.dy = down;
            speck.x += fall * (age - 0.5f);
        }
        speck.turn += spin * age * 5 * (swing > 0 ? 1.0f : -1.0f);
        speck.light = way == "round" && loops ? 1 : smooth(0, 0.12f, age) * smooth(1, 0.55f, age);
        speck.seed = seed + static_cast<uint32_t>(i);
        const float length = std::max(0.001f, std::hypot(speck.dx, speck.dy));
        speck.dx /= length, speck.dy /= length;
        flying.push_back(speck);
    }
    return flying;
}

// Members are initialised in the order the class declares them: all_ must stay before light_,
// which takes its size, and light_ before fresh_. unit_ is in canvas units; times the canvas's
// scale it gives pixels.
Frame::Frame(cairo_t* cr, const Picture& picture)
    : cr_(cr),
      canvas_(cr, picture),
      all_(canvas_.all()),
      unit_(std::min(canvas_.width(), canvas_.height()) / 2),
      light_(static_cast<size_t>(all_.width()) * all_.height()),
      fresh_(light_) {}

// Opens a save and a group that stay open until end, so each begin needs its end before the next
// one.
void Frame::begin(const Layer& layer) {
    const auto place = layer.params.value("at", std::array<float, 2>{0, 0});
    const auto goal = layer.params.value("to", place);
    const float gone = layer.params.value("speeds", false) ? layer.t * layer.t : layer.t;
    const double size = std::max(0.01f, layer.sliding("size", 1));
    cairo_matrix_init_translate(&toFrame_, canvas_.width() / 2 + unit_ * (place[0] + (goal[0] - place[0]) * gone),
                                canvas_.height() / 2 + unit_ * (place[1] + (goal[1] - place[1]) * gone));
    // Cairo applies the last call to a point first: turn, then scale, then move. So squash
    // flattens along the frame's height whatever the turn, and a squashed ring spins within its
    // flat shape.
    cairo_matrix_scale(&toFrame_, unit_ * size, unit_ * size * layer.number("squash", 1));
    cairo_matrix_rotate(&toFrame_, layer.sliding("turn", 0) * std::numbers::pi / 180);
    toMotif_ = toFrame_;
    cairo_matrix_invert(&toMotif_);
    strength_ = layer.strength;
    cairo_save(cr_);
    cairo_transform(cr_, &toFrame_);
    cairo_push_group(cr_);
}

void Frame::end() {
    cairo_pattern_t* drawn = cairo_pop_group(cr_);
    cairo_surface_t* paper = nullptr;
    // The surface belongs to the pattern, so the pattern may be destroyed only after the pixels
    // are read.
    cairo_pattern_get_surface(drawn, &paper);
    cairo_surface_flush(paper);
    const unsigned char* data = cairo_image_surface_get_data(paper);
    const int stride = cairo_image_surface_get_stride(paper);
    for (int y = 0; y < all_.height(); ++y) {
        const auto* row = reinterpret_cast<const uint32_t*>(data + static_cast<ptrdiff_t>(y) * stride);
        for (int x = 0; x < all_.width(); ++x) {
            const size_t place = static_cast<size_t>(y) * all_.width() + x;
            // The top byte is the ink's alpha. Opaque ink at strength 1 wipes out older light;
            // alpha 128 at strength 0.5 leaves about 0.75 of it. "power" can lift strength above
            // 1, hence the cap.
            const float left = 1 - std::min(1.0f, strength_) * static_cast<float>(row[x] >> 24) / 255;
            Light &light = light_[place], &fresh = fresh_[place];
            light = {light.r * left + fresh.r, light.g * left + fresh.g, light.b * left + fresh.b};
            fresh = {};
        }
    }
    cairo_set_source(cr_, drawn);
    cairo_paint_with_alpha(cr_, std::min(1.0f, strength_));
    cairo_pattern_destroy(drawn);
    cairo_restore(cr_);
}

void Frame::glow(const Tint& tint, const Draw& draw, const Glow& how) {
    const Mask shape = canvas_.shape([&](cairo_t* cr) {
        cairo_transform(cr, &toFrame_);
        draw(cr);
    });
    // The spread is measured against the frame, so the halo does not widen with the layer's size.
    const Mask around = shape.blurred(how.spread * unit_ * canvas_.scale());
    for (int y = 0; y < all_.height(); ++y)
        for (int x = 0; x < all_.width(); ++x) {
            const float solid = shape.at(x, y);
            // With behind, a pixel the shape covers fully gets no halo, just its core.
            float bright = (solid * how.core + around.at(x, y) * how.halo * (how.behind ? 1 - solid : 1)) * strength_;
            if (bright <= 0.002f) continue;
            if (how.where) {
                const Spot spot = at(x, y);
                bright *= how.where(spot.x, spot.y);
            }
            Light& light = fresh_[static_cast<size_t>(y) * all_.width() + x];
            light.r += tint.r * bright;
            light.g += tint.g * bright;
            light.b += tint.b * bright;
        }
}

void Frame::conjure(const Tint& tint, const Draw& draw) {
    const Paper paper = newPaper(all_.width(), all_.height());
    cairo_t* cr = cairo_create(paper.get());
    cairo_scale(cr, canvas_.scale(), canvas_.scale());
    cairo_transform(cr, &toFrame_);
    draw(cr);
    cairo_destroy(cr);
    cairo_surface_flush(paper.get());
    const unsigned char* data = cairo_image_surface_get_data(paper.get());
    const int stride = cairo_image_surface_get_stride(paper.get());
    const auto pixel = [&](int x, int y) {
        return reinterpret_cast<const uint32_t*>(data + static_cast<ptrdiff_t>(y) * stride)[x];
    };
    Mask drawn(all_.width(), all_.height());
    for (int y = 0; y < all_.height(); ++y)
        for (int x = 0; x < all_.width(); ++x) drawn.at(x, y) = static_cast<float>(pixel(x, y) >> 24) / 255;
    const Color own = solid(tint), deep = mix(rgb(0x10060e), own, 0.12f), hot = mix(own, {1, 0.99f, 0.93f, 1}, 0.9f);
    cairo_save(cr_);
    // The mask was drawn with the layer's matrix already; left on here, it would apply twice.
    cairo_identity_matrix(cr_);
    cairo_scale(cr_, canvas_.scale(), canvas_.scale());
    canvas_.fill(drawn, [&](float px, float py) {
        const uint32_t argb = pixel(static_cast<int>(px * canvas_.scale()), static_cast<int>(py * canvas_.scale()));
        // The channels are premultiplied, so the weighted sum (3 + 5 + 2 = 10) is divided by
        // alpha: white at half cover, 128 in each byte, still gives 1. The floor of 1 prevents a
        // division by 0.
        const float grey = static_cast<float>((argb >> 16 & 255) * 3 + (argb >> 8 & 255) * 5 + (argb & 255) * 2) /
                           (10 * static_cast<float>(std::max(1u, argb >> 24)));
        return (grey < 0.45f ? mix(deep, own, grey / 0.45f) : mix(own, hot, (grey - 0.45f) / 0.45f)).alpha(0.94f);
    });
    cairo_restore(cr_);
}

void Frame::finish(float shade, float ends) {
    // Squeezes unbounded light below 1, channel by channel, which whitens strong light: (1, 0.62,
    // 0.16) becomes 0.78, 0.61, 0.21, but five times as much becomes 1.00, 0.99, 0.70.
    const auto shown = [](float light) { return 1 - std::exp(-1.5f * light); };
    const auto lightAt = [&](int x, int y) -> const Light& {
        return light_[static_cast<size_t>(y) * all_.width() + x];
    };
    const auto most = [&](const Light& light) { return shown(std::max({light.r, light.g, light.b})); };
    Mask bright(all_.width(), all_.height());
    for (int y = 0; y < all_.height(); ++y)
        for (int x = 0; x < all_.width(); ++x) bright.at(x, y) = most(lightAt(x, y));
    if (shade > 0) {
        const Mask around = bright.blurred(unit_ * canvas_.scale() * 0.1f);
        canvas_.fill(
            around, [=](float, float) { return rgb(0x140810, shade); }, CAIRO_OPERATOR_DEST_OVER);
    }
    canvas_.fill(bright, [&](float px, float py) -> Color {
        const Light& light = lightAt(static_cast<int>(px * canvas_.scale()), static_cast<int>(py * canvas_.scale()));
        // The mask already carries the strongest channel as opacity, so the colour is divided by
        // it, or the light would be dimmed twice. The floor covers unlit pixels.
        const float whole = std::max(0.001f, most(light));
        return {shown(light.r) / whole, shown(light.g) / whole, shown(light.b) / whole, 1};
    });
    // What reaches the frame's edge fades there instead of being cut off.
    canvas_.fill(
        all_,
        [&](float x, float y) -> Color {
            // Mist thins out upwards, what stands on the ground keeps its foot.
            const float sides = smooth(0, unit_ * ends, std::min(x, canvas_.width() - x));
            // With DEST_IN this alpha scales all that was painted before, so the step has to come
            // last. With unit_ 100 and ends 0.5, the sides fade over 50, the top over 30, the
            // bottom over 14.
            return {
                0, 0, 0,
                sides * smooth(0, unit_ * std::min(ends, 0.3f), y) * smooth(0, unit_ * 0.14f, canvas_.height() - y)};
        },
        CAIRO_OPERATOR_DEST_IN);
}

namespace {

// The first match wins, in the order of the families. The reference points into a family's own
// table, so that table must outlive the call.
const Motif& motifNamed(const std::string& name) {
    for (const auto family : {lightMotifs, forceMotifs, thingMotifs, dragonMotifs, rimMotifs})
        for (const Motif& motif : family())
            if (name == motif.name) return motif;
    throw std::runtime_error("no motif \"" + name + "\"");
}

/// How a motif comes and goes.
float strengthOf(const Layer& layer) {
    const auto fade =
        layer.params.value("fade", layer.loops ? std::array<float, 2>{0, 0} : std::array<float, 2>{0.12f, 0.4f});
    // A fade of 0 means full strength from that end on. With 0.12 and 0.4 a layer is halfway in at
    // t = 0.06 and halfway out at 0.8.
    const float comes = fade[0] > 0 ? smooth(0, fade[0], layer.t) : 1,
                goes = fade[1] > 0 ? smooth(1, 1 - fade[1], layer.t) : 1;
    return comes * goes * layer.number("power", 1);
}

/// Reads: layers, ends (how far from the left and right edge it fades), and how the animation ends: it vanishes unless
/// it "loops" or "stays". Each layer has its "draw", "time" within the animation, fade, power, at, to, size, squash,
/// turn and color, besides what its motif reads.
void paintSpell(cairo_t* cr, const Picture& picture) {
    const json& params = picture.params;
    const bool loops = params.value("loops", false), stays = params.value("stays", false);
    const int number = params.value("frame", 1);
    const float count = params.value("count", 1.0f);
    // Frames count from 1. With count 8 a loop runs from 0 to 0.875, as 1 would repeat the first
    // frame; "stays" ends on exactly 1; otherwise each frame takes the middle of its slot, from
    // 0.0625 to 0.9375.
    const float now = (static_cast<float>(number) - (loops ? 1 : stays ? 0 : 0.5f)) / count;
    // Cuts off the extension and the frame number: "fire12.png" gives "fire", the same for the
    // whole animation.
    const size_t lastLetter = picture.name.find_last_not_of("0123456789", picture.name.rfind('.') - 1);
    const std::string animation = picture.name.substr(0, lastLetter + 1);

    Frame frame(cr, picture);
    uint32_t seed = seedOf(animation);
    for (const json& line : params.at("layers")) {
        // Stepped before a layer can be skipped, so its seed does not depend on which others show.
        seed += 977;
        const auto time = line.value("time", std::array<float, 2>{0, 1});
        const float t = (now - time[0]) / (time[1] - time[0]);
        if (t < 0 || t > 1) continue;
        Layer layer{line, t, loops, 1, seed, number};
        layer.strength = strengthOf(layer);
        if (layer.strength <= 0.004f) continue;
        frame.begin(layer);
        motifNamed(line.at("draw")).draw(frame, layer);
        frame.end();
    }
    frame.finish(params.value("shade", 0.45f), params.value("ends", picture.width > 200 ? 0.5f : 0.14f));
}

constexpr Kind kKinds[] = {{"spell", paintSpell}};

}  // namespace
}  // namespace spell

std::span<const Kind> spellKinds() {
    return spell::kKinds;
}

}  // namespace art
