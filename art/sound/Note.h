#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace sound {

constexpr double kRate = 44100;

/// One channel at kRate.
using Samples = std::vector<float>;

/// What an instrument is asked to play.
struct Note {
    double hz = 440;
    double seconds = 0.5;  ///< How long it is held; strings and metal ring on.
    double loud = 0.8;     ///< 0 to 1. Louder is brighter, too.
    double fromHz = 0;     ///< Where a slide starts; 0 for none.
    double slideSeconds = 0;
    std::uint32_t seed = 1;

    double hzAt(double second) const;
};

/// Reads "A4", "C#5" or "Bb3".
double pitch(std::string_view name);

double semitones(double count);
double decibels(double db);

constexpr std::size_t samplesIn(double seconds) {
    return static_cast<std::size_t>(seconds * kRate + 0.5);
}

/// Fades the end out, so that cutting a ringing sound doesn't click.
void fadeEnd(Samples&, double seconds);

}  // namespace sound
