/*
 * Plays a piece of music written as JSON into a looping stereo mix. The tracks are read first,
 * because the notes of a phrase are read against the beat of their track; then the form strings
 * the phrases together. A phrase is read once but played anew wherever the form names it, with
 * small changes in loudness and timing.
 */
#include "Music.h"

#include <map>
#include <stdexcept>

#include "Instruments.h"
#include "Mix.h"
#include "Notation.h"
#include "Random.h"

namespace sound {
namespace {

using nlohmann::json;

struct Track {
    Play play;
    Beat beat;
    Place place;
};

std::map<std::string, Track> readTracks(const json& music) {
    const int stepsPerBar = music.at("stepsPerBar");
    // At a tempo of 120 with 4 steps per beat, a step lasts 60 / 120 / 4 = 0.125 seconds.
    const double stepSeconds = 60 / music.at("tempo").get<double>() / music.at("stepsPerBeat").get<double>();
    std::map<std::string, Track> tracks;
    for (const auto& [name, track] : music.at("tracks").items())
        tracks[name] = {instrument(track.at("play").get<std::string>()),
                        {pitch(track.at("one").get<std::string>()), stepSeconds, stepsPerBar},
                        {track.value("loud", 1.0), track.value("side", 0.0), track.value("room", 0.25)}};
    return tracks;
}

struct Phrase {
    // The tracks are pointed to, not owned, so the map from readTracks must outlive the phrases.
    std::vector<std::pair<const Track*, Line>> lines;
    int bars = 0;
};

Phrase readPhrase(const std::string& name, const json& written, const std::map<std::string, Track>& tracks) {
    Phrase phrase;
    for (const auto& [who, text] : written.items()) {
        try {
            // An unknown track throws here, inside the try, so that its error names the phrase
            // too.
            const Track& track = tracks.at(who);
            phrase.lines.emplace_back(&track, readLine(text.get<std::string>(), track.beat));
        } catch (const std::exception& error) {
            throw std::runtime_error("phrase " + name + ", " + who + ": " + error.what());
        }
        const int bars = phrase.lines.back().second.bars;
        // Lines of unequal length would drift apart, as the next phrase starts after one common
        // number of bars. Zero means that no line has set it yet.
        if (phrase.bars != 0 && bars != phrase.bars)
            throw std::runtime_error("phrase " + name + ", " + who + ": " + std::to_string(bars) +
                                     " bars, the others have " + std::to_string(phrase.bars));
        phrase.bars = bars;
    }
    return phrase;
}

}  // namespace

std::vector<Samples> playMusic(const json& music) {
    const auto tracks = readTracks(music);
    std::map<std::string, Phrase> phrases;
    for (const auto& [name, written] : music.at("phrases").items()) phrases[name] = readPhrase(name, written, tracks);

    const auto form = music.at("form").get<std::vector<std::string>>();
    // Any track would do, since readTracks gives all of them the same step length and bar.
    const Beat& beat = tracks.begin()->second.beat;
    const double barSeconds = beat.stepSeconds * beat.stepsPerBar;
    int bars = 0;
    for (const std::string& name : form) bars += phrases.at(name).bars;

    Mix mix(bars * barSeconds, Mix::End::Loops);
    Random hand(7);
    std::uint32_t seed = 0;
    double start = 0;
    for (const std::string& name : form) {
        const Phrase& phrase = phrases.at(name);
        for (const auto& [track, line] : phrase.lines) {
            // Taken as a copy, so that a repeated phrase starts from its written loudness and the
            // changes don't pile up.
            for (TimedNote timed : line.notes) {
                // Nobody plays like a clock.
                timed.note.loud = std::min(1.0, timed.note.loud * (1 + 0.07 * hand.next()));
                timed.note.seed = ++seed;
                mix.add(track->play(timed.note), start + timed.at + 0.006 * (1 + hand.next()), track->place);
            }
        }
        start += phrase.bars * barSeconds;
    }
    return mix.finish(2, music.value("level", 0.0));
}

}  // namespace sound
