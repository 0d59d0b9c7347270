/*
 * Turns pitch names, intervals and decibels into plain factors and frequencies, and shapes how a
 * note slides and how it ends.
 */
#include "Note.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

namespace sound {

double Note::hzAt(double second) const {
    if (fromHz <= 0 || second >= slideSeconds) return hz;
    // `left` goes from 1 to 0 along half a cosine, and as an exponent it makes the slide even to
    // the ear: from 220 to 880 Hz the middle is 440.
    const double left = 0.5 + 0.5 * std::cos(std::numbers::pi * second / slideSeconds);
    return hz * std::pow(fromHz / hz, left);
}

double pitch(std::string_view name) {
    // A letter's place is its distance from C in semitones; the spaces are the black keys.
    constexpr std::string_view kLetters = "C D EF G A B";
    const auto letter = name.empty() || name[0] == ' ' ? std::string_view::npos : kLetters.find(name[0]);
    const bool altered = name.size() == 3 && (name[1] == '#' || name[1] == 'b');
    const char octave = name.empty() ? ' ' : name.back();
    if (letter == std::string_view::npos || (name.size() != 2 && !altered) || octave < '0' || octave > '9')
        throw std::runtime_error("no pitch is called \"" + std::string(name) + "\"");
    const int alteration = !altered ? 0 : name[1] == '#' ? 1 : -1;
    // A stands at 9, so "C5" is 0 - 9 + 12 = 3 semitones above A4, about 523 Hz.
    return 440 * semitones(static_cast<int>(letter) - 9 + alteration + 12 * (octave - '4'));
}

double semitones(double count) {
    return std::exp2(count / 12);
}

double decibels(double db) {
    return std::pow(10, db / 20);
}

void fadeEnd(Samples& samples, double seconds) {
    const auto length = std::min(samples.size(), samplesIn(seconds));
    for (std::size_t i = 0; i < length; ++i) {
        const double left = static_cast<double>(i) / static_cast<double>(length);
        // Counts backwards from the last sample, which becomes 0.
        samples[samples.size() - 1 - i] *= static_cast<float>(left * left * (3 - 2 * left));
    }
}

}  // namespace sound
