/*
 * Makes sounds out of random numbers: two functions shape noise with filters that are retuned on
 * every sample, and the third scatters short, dying sine sparks. Each draws all its chance from
 * one generator seeded by the note, so an equal note gives equal samples, and the order of the
 * draws is part of the sound.
 */
#include <cmath>
#include <numbers>

#include "Filter.h"
#include "Instruments.h"
#include "Random.h"

namespace sound {

Samples whoosh(const Note& note) {
    Random random(note.seed);
    Filter air(note.hz), body(note.hz);
    Samples out(samplesIn(note.seconds));
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double part = static_cast<double>(i) / static_cast<double>(out.size());
        const double hz = note.hzAt(static_cast<double>(i) / kRate);
        air.tune(hz, 2.2);
        body.tune(hz * 0.5, 1);
        const double noise = random.next();
        air.feed(noise);
        body.feed(noise);
        // Comes slowly and goes fast, like a thing that passes close by.
        const double swell = std::sin(std::numbers::pi * std::pow(part, 1.4));
        out[i] = static_cast<float>(note.loud * swell * swell * (air.band + 0.4 * body.band));
    }
    return out;
}

Samples blast(const Note& note) {
    Random random(note.seed);
    Filter fire(note.hz);
    Samples out(samplesIn(note.seconds));
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        const double left = std::exp(-4.5 * t / note.seconds);
        // As `left` falls from 1 to about 0.011, the tuning sinks from 3 times the pitch to about
        // 0.53 times, so the blast darkens while it dies.
        fire.tune(note.hzAt(t) * (0.5 + 2.5 * left), 0.9);
        fire.feed(random.next());
        out[i] = static_cast<float>(1.6 * note.loud * left * std::min(1.0, t / 0.004) * fire.low);
    }
    fadeEnd(out, note.seconds * 0.2);
    return out;
}

Samples crackle(const Note& note) {
    Random random(note.seed);
    Samples out(samplesIn(note.seconds));
    // Even the shortest note gets three sparks; one of 2 seconds gets 93.
    const int sparks = static_cast<int>(note.seconds * 45) + 3;
    for (int spark = 0; spark < sparks; ++spark) {
        // The power crowds the sparks towards the start: a draw of 0 lands at 0.26 of the length,
        // not at 0.45.
        const double start = std::pow(0.5 + 0.5 * random.next(), 1.8) * note.seconds * 0.9;
        const double hz = note.hzAt(start) * semitones(14 * random.next());
        const double loud = note.loud * (0.55 + 0.45 * random.next()) * (1 - 0.7 * start / note.seconds);
        const double seconds = 0.012 + 0.01 * random.next();
        // After four times `seconds` a spark is down to 2 percent and can be cut.
        for (std::size_t i = samplesIn(start), n = 0; i < out.size() && n < samplesIn(seconds * 4); ++i, ++n) {
            const double t = static_cast<double>(n) / kRate;
            out[i] += static_cast<float>(loud * std::exp(-t / seconds) * std::sin(2 * std::numbers::pi * hz * t));
        }
    }
    fadeEnd(out, note.seconds * 0.1);
    return out;
}

}  // namespace sound
