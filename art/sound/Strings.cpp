#include <array>
#include <cmath>

#include "Filter.h"
#include "Instruments.h"
#include "Random.h"

namespace sound {
namespace {

struct Resonance {
    double hz;
    double sharpness;
    double loud;
};

struct StringKind {
    double ring;        ///< Seconds until A3 has died away; higher strings are shorter.
    double damping;     ///< How much faster the overtones go.
    double pluckPoint;  ///< Part of the string between bridge and finger.
    double scratch;     ///< Noise of the nail in the pluck.
    bool ringsOn;       ///< Whether it sounds on after the note's length.
    std::array<Resonance, 3> body;
};

constexpr StringKind kGuzheng{5.5, 0.035, 0.17, 0.35, true, {{{165, 3, 0.5}, {390, 4, 0.45}, {1150, 3, 0.3}}}};
constexpr StringKind kPipa{2.2, 0.03, 0.09, 0.6, false, {{{430, 4, 0.6}, {880, 5, 0.6}, {2300, 3, 0.5}}}};

/// The shape of the string as the nail lets go, over one period, with an average of zero.
Samples pluckedShape(const Note& note, const StringKind& kind, std::size_t period) {
    Random random(note.seed);
    Filter nail(900 + 6000 * note.loud * note.loud);
    Samples shape(period);
    double sum = 0;
    for (std::size_t i = 0; i < period; ++i) {
        const double x = static_cast<double>(i) / static_cast<double>(period);
        const double triangle = x < kind.pluckPoint ? x / kind.pluckPoint : (1 - x) / (1 - kind.pluckPoint);
        nail.feed(random.next());
        shape[i] = static_cast<float>(triangle - 0.5 + kind.scratch * nail.low);
        sum += shape[i];
    }
    for (float& value : shape) value -= static_cast<float>(sum / static_cast<double>(period));
    return shape;
}

/// Reads between samples by a cubic curve: linear reading would dull the string with each round.
double readBack(const Samples& line, std::size_t now, double delay) {
    const auto whole = static_cast<std::size_t>(delay);
    const double f = delay - static_cast<double>(whole);
    const auto at = [&](std::size_t back) { return line[(now - back) & (line.size() - 1)]; };
    const double a = at(whole - 1), b = at(whole), c = at(whole + 1), d = at(whole + 2);
    return b * (1 + f) * (1 - f) * (2 - f) / 2 + c * f * (1 + f) * (2 - f) / 2 - a * f * (1 - f) * (2 - f) / 6 -
           d * f * (1 + f) * (1 - f) / 6;
}

/// A wave runs around a delay line as long as the string's period and loses a little brightness each time.
Samples pluck(const Note& note, const StringKind& kind) {
    const double ring = kind.ring * std::sqrt(220 / note.hz);
    const double seconds = kind.ringsOn ? std::max(ring * 0.8, note.seconds) : note.seconds + 0.12;
    const double damping = std::min(0.2, kind.damping * 300 / note.hz);

    Samples line(8192);
    const auto period = static_cast<std::size_t>(kRate / note.hzAt(0));
    const Samples shape = pluckedShape(note, kind, period);
    for (std::size_t i = 0; i < line.size(); ++i) line[i] = shape[i % period];

    std::array<Filter, 3> body{Filter(kind.body[0].hz, kind.body[0].sharpness),
                               Filter(kind.body[1].hz, kind.body[1].sharpness),
                               Filter(kind.body[2].hz, kind.body[2].sharpness)};
    Samples out(samplesIn(seconds));
    double last = 0, beforeLast = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double hz = note.hzAt(static_cast<double>(i) / kRate);
        // The smoothing below takes one sample of the period itself.
        const double wave = readBack(line, i, kRate / hz - 1);
        const double smooth = damping * (wave + beforeLast) + (1 - 2 * damping) * last;
        beforeLast = last;
        last = wave;
        line[i & (line.size() - 1)] = static_cast<float>(smooth * std::pow(10, -3 / (hz * ring)));

        double heard = 0.6 * smooth;
        for (std::size_t r = 0; r < body.size(); ++r) {
            body[r].feed(smooth);
            heard += kind.body[r].loud * body[r].band;
        }
        const double attack = std::min(1.0, static_cast<double>(i) / 40);
        out[i] = static_cast<float>(heard * attack * note.loud);
    }
    fadeEnd(out, kind.ringsOn ? seconds * 0.3 : 0.1);
    return out;
}

}  // namespace

Samples guzheng(const Note& note) {
    return pluck(note, kGuzheng);
}

Samples pipa(const Note& note) {
    return pluck(note, kPipa);
}

}  // namespace sound
