/*
 * Checks the sound tools from single tones up to whole albums on disk. Tuning is measured on the
 * samples themselves, while notation and speech are compared with times and pitches worked out by
 * hand. The album tests write several times into one temporary folder, and learn from the scores
 * that were played which files writeAlbum took to be out of date.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <complex>
#include <filesystem>
#include <numbers>

#include "Album.h"
#include "Instruments.h"
#include "Music.h"
#include "Notation.h"
#include "Speech.h"
#include "support/TemporaryFolder.h"

namespace sound {
namespace {

/// How far the tone is from `hz`, in hundredths of a semitone.
double centsOff(const Samples& samples, double hz) {
    // Tries pitches from 60 cents below hz to 60 above, in steps of 2, and keeps the one that
    // answers loudest. A neighbouring semitone is 100 cents away and so out of reach. Silence
    // gives 0.
    double best = 0, loudest = 0;
    for (double cents = -60; cents <= 60; cents += 2) {
        const double step = 2 * std::numbers::pi * hz * semitones(cents / 100) / kRate;
        std::complex<double> sum;
        // The first tenth of a second is left out, as the beginning of a tone is less steady. The
        // samples have to last at least 0.6 seconds.
        const std::size_t from = samplesIn(0.1), length = samplesIn(0.5);
        for (std::size_t i = 0; i < length; ++i) {
            // Squared, this fades the stretch in and out, so that its cut ends and the other
            // partials don't blur the peak.
            const double window = std::sin(std::numbers::pi * static_cast<double>(i) / static_cast<double>(length));
            sum += window * window * samples[from + i] * std::polar(1.0, step * static_cast<double>(i));
        }
        if (std::abs(sum) > loudest) {
            loudest = std::abs(sum);
            best = cents;
        }
    }
    return best;
}

TEST(Synthesizer, PlaysInTune) {
    // The six cents allowed are three steps of the search in centsOff.
    for (const char* name : {"guzheng", "pipa", "flute", "erhu", "suona", "bell"})
        for (const char* key : {"D2", "A2", "F#3", "C4", "B4", "E5", "A5", "D6"})
            EXPECT_NEAR(centsOff(instrument(name)({.hz = pitch(key), .seconds = 0.8}), pitch(key)), 0, 6)
                << name << ' ' << key;
}

TEST(Synthesizer, RingsOnFromTheEndOfALoopToItsStart) {
    // At one step a second the bar lasts four seconds, and its only note begins at the third. It
    // rings past the end, and the loop must carry that over to its start without growing longer.
    const auto loop = playMusic(nlohmann::json::parse(R"({
        "tempo": 60, "stepsPerBeat": 1, "stepsPerBar": 4, "form": ["A"],
        "tracks": {"string": {"play": "guzheng", "one": "A3"}},
        "phrases": {"A": {"string": ". . . 1"}}})"));
    const Samples& left = loop.front();
    ASSERT_EQ(left.size(), samplesIn(4));

    // The loop begins with a rest, so what is heard in the first 20 ms can only be the note
    // ringing on. The jump from the last sample to the first is measured against the steepest step
    // there, as a larger one would click.
    float heard = 0, steepest = 0;
    for (std::size_t i = 1; i < samplesIn(0.02); ++i) {
        heard = std::max(heard, std::abs(left[i]));
        steepest = std::max(steepest, std::abs(left[i] - left[i - 1]));
    }
    EXPECT_GT(heard, 0.01);
    EXPECT_LE(std::abs(left.front() - left.back()), steepest * 1.5);
}

TEST(Speech, TakesAsLongAsTheWords) {
    const auto speaker =
        nlohmann::json::parse(R"({"play": "pipa", "one": "D4", "pace": 0.2, "tune": "1 2 3 5 6 5 3 2"})");
    // Notes are paced 0.2 seconds apart with 0.3 seconds on top, so four characters take 1.1
    // seconds. A single character still counts as three notes, a comma between words adds two, and
    // a line of digits and dots alone has none and takes 0.3.
    const struct {
        const char* words;
        double notes;
    } lines[] = {{"主公留步！", 4}, {"谁？", 3}, {"……主公，留步！", 6}, {"通关4-1、4-2。", 3}, {"4-2……", 0}};
    for (const auto& [words, notes] : lines)
        EXPECT_NEAR(static_cast<double>(speak(speaker, words).front().size()) / kRate, 0.2 * notes + 0.3, 0.01)
            << words;
}

TEST(Notation, GivesEachNoteItsTimeAndPitch) {
    // A step is half a second. The dash holds 1 for a second step, so it lasts from 0 to 1; 3 and
    // 5 share the next step with 0.25 each. The comma lowers 5 from 7 semitones to -5, the
    // apostrophe lifts 6 from 9 to 21. Dots are rests, which puts /6' on the seventh step, at 3
    // seconds.
    const Line line = readLine("1 - 35, . | . . /6' 2", {.keyHz = 100, .stepSeconds = 0.5, .stepsPerBar = 4});
    const struct {
        double at, seconds, semitone;
    } expected[] = {{0, 1, 0}, {1, 0.25, 4}, {1.25, 0.25, -5}, {3, 0.5, 21}, {3.5, 0.5, 2}};
    EXPECT_EQ(line.bars, 2);
    ASSERT_EQ(line.notes.size(), std::size(expected));
    for (std::size_t i = 0; i < line.notes.size(); ++i) {
        EXPECT_DOUBLE_EQ(line.notes[i].at, expected[i].at) << i;
        EXPECT_DOUBLE_EQ(line.notes[i].note.seconds, expected[i].seconds) << i;
        EXPECT_NEAR(line.notes[i].note.hz, 100 * semitones(expected[i].semitone), 1e-6) << i;
    }
}

TEST(Notation, RefusesSlipsOfThePen) {
    // In turn: a bar too short, one too long, an empty bar, a hold with nothing before it, a hold
    // after a rest, a degree beyond 7, an unknown sign and an octave mark without a note. From the
    // fourth on the bars have their four steps, so their length isn't what is refused.
    for (const char* slip : {"1 2 3", "1 2 3 4 5", "1 2 3 4 |", "- 1 2 3", "1 . - 2", "1 2 8 3", "1 2 ~ 3", "' 1 2 3"})
        EXPECT_THROW(readLine(slip, {.keyHz = 100, .stepSeconds = 0.5, .stepsPerBar = 4}), std::runtime_error) << slip;
}

class AlbumTest : public testing::Test {
 protected:
    /// Writes an album with these scores, and says which of them were played for that.
    std::string write(const std::string& title, const std::map<std::string, std::string>& scores) {
        std::string played;
        Album album;
        for (const auto& [name, score] : scores) {
            // The score tells whether a piece has changed, and the function plays it when
            // writeAlbum calls for it. It notes the score only after the check for "torn", so a
            // broken piece isn't listed as played.
            album[name] = {score, [&played, score] {
                               if (score == "torn") throw std::runtime_error("a string has broken");
                               played += score + ' ';
                               return std::vector<Samples>{Samples(samplesIn(0.1), 0.1f)};
                           }};
        }
        writeAlbum(folder.path(), title, album);
        return played;
    }

    ink::TemporaryFolder folder;
};

TEST_F(AlbumTest, PlaysOnlyWhatItMust) {
    namespace fs = std::filesystem;
    write("spoken", {{"farewell", "adieu"}});
    EXPECT_EQ(write("played", {{"drum", "dum"}, {"gong", "gong"}, {"harp", "plim"}}), "dum gong plim ");
    // Bell is new and gong has another score, while harp is as before and stays silent. Drum is no
    // longer in the album, so its file has to go.
    EXPECT_EQ(write("played", {{"bell", "ding"}, {"gong", "bong"}, {"harp", "plim"}}), "ding bong ");
    EXPECT_FALSE(fs::exists(folder / "drum.ogg")) << "the game would still find it";
    EXPECT_TRUE(fs::exists(folder / "farewell.ogg")) << "it is another album's";

    // One file is gone and one is cut in half. The later time makes the change visible even where
    // the file system's clock is coarse. Gong still exists with the right score, so neither of
    // these may be enough to pass it over.
    const auto size = fs::file_size(folder / "gong.ogg");
    fs::remove(folder / "bell.ogg");
    fs::resize_file(folder / "gong.ogg", size / 2);
    fs::last_write_time(folder / "gong.ogg", fs::file_time_type::clock::now() + std::chrono::seconds(1));
    EXPECT_EQ(write("played", {{"bell", "ding"}, {"gong", "bong"}, {"harp", "plim"}}), "ding bong ");
    EXPECT_EQ(fs::file_size(folder / "gong.ogg"), size);
}

TEST_F(AlbumTest, WhatWasStoppedIsPlayedAnew) {
    write("played", {{"bell", "ding"}, {"gong", "gong"}, {"harp", "plim"}});
    // Bell is written with its new score before gong breaks off, and harp isn't reached.
    EXPECT_THROW(write("played", {{"bell", "dong"}, {"gong", "torn"}, {"harp", "plim"}}), std::runtime_error);
    // Bell has to return to its old score, and gong is played again though its score is that of
    // the first album. Harp was left whole and isn't.
    EXPECT_EQ(write("played", {{"bell", "ding"}, {"gong", "gong"}, {"harp", "plim"}}), "ding gong ");
}

}  // namespace
}  // namespace sound
