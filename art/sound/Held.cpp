#include <cmath>
#include <numbers>
#include <span>

#include "Filter.h"
#include "Instruments.h"
#include "Random.h"

namespace sound {
namespace {

/// What sounds for as long as breath or bow last.
struct HeldKind {
    std::span<const double> overtones;  ///< Of a hard note; soft ones have less.
    double attack;                      ///< Seconds until a note stands.
    double settles;                     ///< Seconds until the vibrato starts.
    double vibrato;                     ///< Part of the pitch by which it swings.
    double breath;                      ///< Noise that goes along; most of it at the start.
};

constexpr double kBamboo[] = {1, 0.42, 0.3, 0.16, 0.12, 0.07, 0.04};
constexpr double kSnakeskin[] = {1, 0.85, 0.9, 0.55, 0.6, 0.4, 0.25, 0.22, 0.14, 0.1, 0.06};
constexpr double kReed[] = {0.6, 0.9, 1, 0.95, 0.7, 0.6, 0.45, 0.3, 0.22, 0.15, 0.1, 0.06};

constexpr HeldKind kFlute{kBamboo, 0.07, 0.25, 0.005, 0.05};
constexpr HeldKind kErhu{kSnakeskin, 0.05, 0.1, 0.009, 0.03};
constexpr HeldKind kSuona{kReed, 0.025, 0.2, 0.006, 0.02};

Samples hold(const Note& note, const HeldKind& kind) {
    constexpr double kRelease = 0.14;
    const double attack = std::min(kind.attack, note.seconds * 0.4);

    Random random(note.seed);
    Filter breath(note.hz * 2, 1.5);
    Filter wander(3);
    Samples out(samplesIn(note.seconds + kRelease));
    double phase = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        // The player settles on a long note before the vibrato starts.
        const double settled = std::clamp((t - kind.settles) / 0.5, 0.0, 1.0);
        const double vibrato = settled * std::sin(2 * std::numbers::pi * 5.1 * t);
        wander.feed(random.next());
        const double hz = note.hzAt(t) * (1 + kind.vibrato * vibrato + 0.05 * wander.low);
        phase += hz / kRate;

        const double pressure = std::min(1.0, t / attack) * (1 + 0.12 * vibrato);
        const double bright = 0.35 + 0.65 * note.loud * pressure;
        double tone = 0, level = 1;
        for (int n = 1; const double overtone : kind.overtones) {
            if (n * hz < 0.4 * kRate) tone += overtone * level * std::sin(2 * std::numbers::pi * n * phase);
            level *= bright;
            ++n;
        }
        breath.feed(random.next());
        const double chiff = kind.breath * (1 + 5 * std::exp(-t / 0.03));
        out[i] = static_cast<float>(0.5 * note.loud * pressure * (tone + chiff * breath.band));
    }
    fadeEnd(out, kRelease);
    return out;
}

}  // namespace

Samples flute(const Note& note) {
    return hold(note, kFlute);
}

Samples erhu(const Note& note) {
    return hold(note, kErhu);
}

Samples suona(const Note& note) {
    return hold(note, kSuona);
}

}  // namespace sound
