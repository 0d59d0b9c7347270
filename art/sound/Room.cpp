/*
 * Adds reverberation with eight delay lines that are mixed into one another. Each call to echo
 * takes one sample and moves every line on by one, so it has to be called once per sample, in
 * order.
 */
#include "Room.h"

#include <cmath>

namespace sound {

Room::Room(double seconds) {
    constexpr std::size_t kLengths[] = {1123, 1327, 1523, 1733, 1949, 2179, 2411, 2663};
    for (std::size_t i = 0; i < walls_.size(); ++i) {
        walls_[i].line.resize(kLengths[i]);
        // Sound falls by 60 dB in `seconds`: for 2 seconds, the shortest line keeps about 0.916
        // per round.
        walls_[i].keeps = std::pow(10, -3.0 * static_cast<double>(kLengths[i]) / (seconds * kRate));
    }
}

Stereo Room::echo(double in) {
    std::array<double, 8> back;
    double sum = 0;
    for (std::size_t i = 0; i < walls_.size(); ++i) {
        Wall& wall = walls_[i];
        // Smoothing inside the loop makes high tones die sooner.
        wall.dull += 0.55 * (wall.line[wall.now] * wall.keeps - wall.dull);
        back[i] = wall.dull;
        sum += back[i];
    }
    for (std::size_t i = 0; i < walls_.size(); ++i) {
        Wall& wall = walls_[i];
        // Taking a quarter of the sum from each mixes the delays without adding energy.
        wall.line[wall.now] = static_cast<float>(in + back[i] - sum / 4);
        wall.now = (wall.now + 1) % wall.line.size();
    }
    return {0.35 * (back[0] - back[2] + back[4] - back[6]), 0.35 * (back[1] - back[3] + back[5] - back[7])};
}

}  // namespace sound
