/*
 * Builds a note sample by sample from seven sine waves and filtered noise for the breath. Pitch,
 * vibrato and a slow random wander set the frequency, while attack and vibrato set the pressure,
 * which governs both loudness and overtones. The note sounds on for kRelease seconds, over which
 * fadeEnd takes it out.
 */
#include <cmath>
#include <numbers>

#include "Filter.h"
#include "Instruments.h"
#include "Random.h"

namespace sound {

/// A bamboo flute: few overtones when blown softly, the reedy buzz of its paper membrane when blown hard.
Samples flute(const Note& note) {
    constexpr double kOvertones[] = {1, 0.42, 0.3, 0.16, 0.12, 0.07, 0.04};
    constexpr double kRelease = 0.14;
    const double attack = std::min(0.07, note.seconds * 0.4);

    Random random(note.seed);
    Filter breath(note.hz * 2, 1.5);
    Filter wander(3);
    Samples out(samplesIn(note.seconds + kRelease));
    double phase = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        // The player settles on a long note before the vibrato starts.
        const double settled = std::clamp((t - 0.25) / 0.5, 0.0, 1.0);
        const double vibrato = settled * std::sin(2 * std::numbers::pi * 5.1 * t);
        wander.feed(random.next());
        const double hz = note.hzAt(t) * (1 + 0.005 * vibrato + 0.05 * wander.low);
        // Counts cycles in small steps; hz * t would make the wave jump whenever the pitch moves.
        phase += hz / kRate;

        const double pressure = std::min(1.0, t / attack) * (1 + 0.12 * vibrato);
        const double bright = 0.35 + 0.65 * note.loud * pressure;
        double tone = 0, level = 1;
        for (int n = 1; const double overtone : kOvertones) {
            // Overtones near half the sample rate are left out, as beyond it they would fold back
            // as false tones.
            if (n * hz < 0.4 * kRate) tone += overtone * level * std::sin(2 * std::numbers::pi * n * phase);
            level *= bright;
            ++n;
        }
        breath.feed(random.next());
        const double chiff = 0.05 + 0.25 * std::exp(-t / 0.03);
        out[i] = static_cast<float>(0.5 * note.loud * pressure * (tone + chiff * breath.band));
    }
    fadeEnd(out, kRelease);
    return out;
}

}  // namespace sound
