/*
 * Builds struck instruments from tables of modes. `strike` adds up one dying sine wave per mode
 * and a short burst of filtered noise for the blow itself; the instruments differ in the tables
 * and numbers they hand to it, and the cymbal lays further noise on top. How long a sound lasts
 * comes from its longest mode, not from the note's length.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "Filter.h"
#include "Instruments.h"
#include "Random.h"

namespace sound {
namespace {

/// One way in which a struck thing swings.
struct Mode {
    double ratio;  ///< To the note's pitch.
    // Amplitude when the note is at full loudness.
    double loud;
    double seconds;    ///< Until it has died away.
    double bloom = 0;  ///< Seconds until it is at its loudest: metal passes its energy upwards.
};

// A burst of noise. Its pitch is in Hz, not relative to the note as a mode's is.
struct Blow {
    double hz;
    double loud;
    // In `strike` the time after which the noise is gone; in the cymbal's hiss the time in which
    // it falls to about 37 percent.
    double seconds;
};

/// `tension` is by how many semitones a hard blow raises the pitch at first.
Samples strike(const Note& note, std::span<const Mode> modes, double tension, Blow blow) {
    // The table mustn't be empty, since the result is dereferenced at once.
    const auto longest = std::ranges::max_element(modes, {}, &Mode::seconds);
    Samples out(samplesIn(longest->seconds));
    Random random(note.seed);

    // Cycles of the fundamental per sample, worked out once because all modes follow the same
    // bend. With a tension of 4, a full blow starts 4 semitones high and is still 1.5 high after
    // 0.05 seconds.
    Samples bend(out.size());
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        bend[i] = static_cast<float>(note.hzAt(t) * semitones(tension * note.loud * std::exp(-t / 0.05)) / kRate);
    }
    // At loudness 0.5, a mode of ratio 1 sounds at 0.5 of its strength, but one of ratio 4 at 0.5
    // to the power of 1.6, about 0.33.
    for (const Mode& mode : modes) {
        // Soft blows leave the high modes asleep.
        const double loud = mode.loud * std::pow(note.loud, 1 + 0.3 * std::log2(std::max(1.0, mode.ratio)));
        // Each mode is off by up to 0.2 percent, so that blows with different seeds aren't exact
        // copies.
        const double ratio = mode.ratio * (1 + 0.002 * random.next());
        // Multiplied in once per sample, this leaves a thousandth, or -60 dB, after the mode's
        // seconds.
        const double fall = std::exp(-6.9 / (mode.seconds * kRate));
        double phase = 0, level = loud;
        const std::size_t length = std::min(out.size(), samplesIn(mode.seconds));
        for (std::size_t i = 0; i < length; ++i) {
            // Adding up the phase keeps the wave unbroken while the pitch moves; multiplying time
            // by the current pitch would bend it wrongly.
            phase += bend[i] * ratio;
            level *= fall;
            const double rise = mode.bloom > 0 ? 1 - std::exp(-static_cast<double>(i) / (mode.bloom * kRate)) : 1;
            out[i] += static_cast<float>(level * rise * std::sin(2 * std::numbers::pi * phase));
        }
    }
    Filter skin(blow.hz, 0.8);
    const std::size_t length = std::min(out.size(), samplesIn(blow.seconds));
    for (std::size_t i = 0; i < length; ++i) {
        skin.feed(random.next());
        const double left = 1 - static_cast<double>(i) / static_cast<double>(length);
        // Loudness counts twice here, so a blow at 0.5 has a quarter of the noise: soft blows lose
        // their knock before their tone.
        out[i] += static_cast<float>(blow.loud * note.loud * note.loud * left * left * left * skin.band);
    }
    fadeEnd(out, 0.02);
    return out;
}

}  // namespace

Samples drum(const Note& note) {
    // Small loudspeakers swallow the lowest mode, so that the upper ones have to carry the blow.
    constexpr Mode kSkin[] = {{1, 0.8, 1},       {1.59, 0.6, 0.65},  {2.14, 0.5, 0.5},
                              {2.3, 0.35, 0.42}, {2.92, 0.32, 0.35}, {3.6, 0.26, 0.28},
                              {4.15, 0.2, 0.22}, {4.9, 0.17, 0.18},  {6.2, 0.12, 0.12}};
    return strike(note, kSkin, 4, {note.hz * 10, 2, 0.09});
}

Samples woodblock(const Note& note) {
    constexpr Mode kWood[] = {{1, 1, 0.12}, {1.47, 0.5, 0.08}, {2.71, 0.3, 0.05}, {4.2, 0.12, 0.03}};
    return strike(note, kWood, 0, {note.hz * 2, 0.5, 0.012});
}

Samples gong(const Note& note) {
    constexpr Mode kBronze[] = {{1, 0.55, 6},
                                {1.02, 0.3, 5.5},
                                {1.51, 0.5, 5},
                                {1.98, 0.7, 4.5, 0.02},
                                {2.43, 0.6, 4, 0.04},
                                {2.91, 0.65, 3.6, 0.06},
                                {3.37, 0.55, 3.2, 0.09},
                                {4.13, 0.5, 2.8, 0.12},
                                {4.78, 0.45, 2.5, 0.14},
                                {5.61, 0.4, 2.2, 0.16},
                                {6.83, 0.35, 1.9, 0.18},
                                {8.37, 0.28, 1.6, 0.2},
                                {10.1, 0.2, 1.3, 0.2},
                                {12.7, 0.15, 1.1, 0.22}};
    return strike(note, kBronze, 0.8, {note.hz * 5, 0.5, 0.05});
}

// The lowest mode hums an octave below the note, and the close pair at 1 and 1.003 makes the tone
// waver slowly.
Samples bell(const Note& note) {
    constexpr Mode kBell[] = {{0.5, 0.25, 2.2}, {1, 1, 2.4},      {1.003, 0.3, 2.2}, {1.19, 0.2, 1.4},
                              {2, 0.45, 1.4},   {2.74, 0.2, 0.9}, {3.76, 0.12, 0.6}, {5.4, 0.08, 0.35}};
    return strike(note, kBell, 0, {note.hz * 4, 0.15, 0.008});
}

/// Too many modes to count: hiss in three bands, the lowest lasting longest, over a few that can be told apart.
Samples cymbal(const Note& note) {
    constexpr Mode kPlate[] = {{1, 0.12, 1.2},    {1.37, 0.12, 1.1}, {1.83, 0.1, 1},   {2.41, 0.1, 0.9},
                               {3.17, 0.08, 0.8}, {4.23, 0.08, 0.7}, {5.69, 0.07, 0.6}};
    // The noise keeps its place at 7000 Hz, as the hiss below keeps its own, whatever the note's
    // pitch; only the modes follow that.
    Samples out = strike(note, kPlate, 0, {7000, 0.6, 0.03});
    // Another seed, so that the hiss doesn't repeat the noise within the blow.
    Random random(note.seed + 1);
    constexpr Blow kHiss[] = {{3200, 0.35, 0.32}, {6300, 0.5, 0.22}, {10500, 0.5, 0.13}};
    // The bands draw from one generator in turn, so reordering the table changes the sound.
    for (const Blow& hiss : kHiss) {
        Filter band(hiss.hz, 1.2);
        for (std::size_t i = 0; i < out.size(); ++i) {
            band.feed(random.next());
            out[i] += static_cast<float>(hiss.loud * note.loud *
                                         std::exp(-static_cast<double>(i) / (hiss.seconds * kRate)) * band.band);
        }
    }
    // The fade within `strike` came before the hiss was added, which would otherwise be cut off at
    // the end.
    fadeEnd(out, 0.3);
    return out;
}

}  // namespace sound
