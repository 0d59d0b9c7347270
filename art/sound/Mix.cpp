#include "Mix.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Room.h"

namespace sound {
namespace {

constexpr double kUsualLoudness = 0.085;
constexpr double kCeiling = 0.74;  // Compression to Ogg Vorbis overshoots a little.

/// The loudest stretch of that length, as the ear weighs it: bass counts for less.
double loudness(const std::vector<Samples>& channels, std::size_t window) {
    double loudest = 0;
    for (const Samples& channel : channels) {
        Filter ear(250, 0.5);
        double sum = 0;
        std::vector<double> squares;
        squares.reserve(channel.size());
        for (std::size_t i = 0; i < channel.size(); ++i) {
            ear.feed(channel[i]);
            const double heard = ear.high + 0.5 * (channel[i] - ear.high);
            squares.push_back(heard * heard);
            sum += squares[i];
            if (i >= window) sum -= squares[i - window];
            loudest = std::max(loudest, sum / static_cast<double>(window));
        }
    }
    return std::sqrt(loudest);
}

double roundOff(double value) {
    constexpr double kKnee = 0.5;
    const double size = std::abs(value);
    if (size <= kKnee) return value;
    return std::copysign(kKnee + (kCeiling - kKnee) * std::tanh((size - kKnee) / (kCeiling - kKnee)), value);
}

void level(std::vector<Samples>& channels, std::size_t window, double db) {
    double peak = 0;
    for (const Samples& channel : channels)
        for (const float value : channel) peak = std::max(peak, std::abs(static_cast<double>(value)));
    if (peak == 0) return;
    // A dry click may be short of the loudness asked for: more gain would only crush it.
    const double gain = std::min(kUsualLoudness * decibels(db) / loudness(channels, window), 1.0 / peak);
    for (Samples& channel : channels)
        for (float& value : channel) value = static_cast<float>(roundOff(gain * value));
}

}  // namespace

Mix::Mix(double seconds, End end) : end_(end), left_(samplesIn(seconds)), right_(left_.size()), room_(left_.size()) {}

void Mix::add(const Samples& samples, double at, const Place& place) {
    const double angle = (place.side + 1) * std::numbers::pi / 4;
    const auto left = static_cast<float>(place.loud * std::cos(angle) * std::numbers::sqrt2);
    const auto right = static_cast<float>(place.loud * std::sin(angle) * std::numbers::sqrt2);
    const auto room = static_cast<float>(place.loud * place.room);
    std::size_t to = samplesIn(std::max(0.0, at));
    for (const float sample : samples) {
        if (to >= left_.size()) {
            if (end_ == End::Fades) break;
            to %= left_.size();
        }
        left_[to] += left * sample;
        right_[to] += right * sample;
        room_[to] += room * sample;
        ++to;
    }
}

std::vector<Samples> Mix::finish(int channels, double db) const {
    Room room(end_ == End::Loops ? 2.2 : 0.9);
    Filter rumbleLeft(30), rumbleRight(30);
    std::vector<Samples> out(static_cast<std::size_t>(channels), Samples(left_.size()));
    // A loop runs twice and keeps the second round, which starts amid the echoes of its own end.
    for (int round = end_ == End::Loops ? 2 : 1; round > 0; --round) {
        for (std::size_t i = 0; i < left_.size(); ++i) {
            const Stereo echo = room.echo(room_[i]);
            rumbleLeft.feed(left_[i] + echo.left);
            out[0][i] = static_cast<float>(rumbleLeft.high);
            if (channels == 1) continue;
            rumbleRight.feed(right_[i] + echo.right);
            out[1][i] = static_cast<float>(rumbleRight.high);
        }
    }
    if (end_ == End::Fades)
        for (Samples& channel : out) fadeEnd(channel, 0.3 * static_cast<double>(channel.size()) / kRate);
    // The ear takes in 0.4 s at once; music is as loud as it is on the whole.
    level(out, end_ == End::Loops ? left_.size() : samplesIn(0.4), db);
    return out;
}

}  // namespace sound
