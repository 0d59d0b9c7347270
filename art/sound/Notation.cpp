/*
 * Turns a line of numbered notation into notes with a time, a pitch and a loudness. readLine takes
 * the text word by word, lets readStep parse those that hold notes, and counts steps to check each
 * bar. The notes wait in a list of their own until the text ends, because a later "-" can still
 * lengthen the last one; only then does tremble cut the ornamented ones into strokes.
 */
#include "Notation.h"

#include <cmath>
#include <sstream>
#include <stdexcept>
#include <string>
#include <utility>

namespace sound {
namespace {

struct Written {
    double hz;
    double loud;
    bool trembles = false;
    bool slides = false;
};

[[noreturn]] void fail(int bar, const std::string& what) {
    throw std::runtime_error("bar " + std::to_string(bar) + ": " + what);
}

/// One word is one step; its notes share the step's time.
std::vector<Written> readStep(const std::string& word, double keyHz, int bar) {
    // Semitones of the major scale above the key: 5 has index 4 and lies 7 semitones up.
    constexpr int kScale[] = {0, 2, 4, 5, 7, 9, 11};
    std::vector<Written> notes;
    bool trembles = false, slides = false;
    // Ornaments stand before their note and octave marks after it, as in "~5'". An ornament waits
    // in its flag until the next note takes and clears it.
    for (const char c : word) {
        if (c == '~')
            trembles = true;
        else if (c == '/')
            slides = true;
        else if ((c == '\'' || c == ',') && !notes.empty())
            notes.back().hz *= c == ',' ? 0.5 : 2;
        else if (c == 'x' || c == 'X' || (c >= '1' && c <= '7')) {
            const bool hit = c == 'x' || c == 'X';
            notes.push_back({hit ? keyHz : keyHz * semitones(kScale[c - '1']),
                             c == 'X' ? 1.0
                             : hit    ? 0.55
                                      : 0.78,
                             std::exchange(trembles, false), std::exchange(slides, false)});
        } else
            fail(bar, "can't read \"" + word + "\"");
    }
    // Together with the failure above, this means that a word never yields an empty list, by whose
    // size readLine divides.
    if (trembles || slides) fail(bar, "\"" + word + "\" ornaments nothing");
    return notes;
}

/// Fingers rolling over the string, swelling towards the middle.
void tremble(const TimedNote& held, std::vector<TimedNote>& out) {
    constexpr double kStroke = 0.068;
    // Rounding makes whole strokes fill the note exactly: 0.5 seconds give 7 strokes of about
    // 0.071 seconds.
    const int strokes = std::max(2, static_cast<int>(std::lround(held.note.seconds / kStroke)));
    for (int i = 0; i < strokes; ++i) {
        TimedNote stroke = held;
        stroke.note.seconds = held.note.seconds / strokes;
        stroke.at += i * stroke.note.seconds;
        // Only the first stroke slides; with a slide of no length hzAt gives the plain pitch.
        if (i > 0) stroke.note.slideSeconds = 0;
        const double part = static_cast<double>(i) / strokes;
        // The first stroke keeps the full loudness. The others go from about 0.6 of it to 0.8 in
        // the middle and back, and the even ones are 0.06 stronger.
        stroke.note.loud *= i == 0 ? 1 : 0.6 + 0.8 * part * (1 - part) + (i % 2 ? 0.0 : 0.06);
        out.push_back(stroke);
    }
}

}  // namespace

Line readLine(std::string_view text, const Beat& beat) {
    struct Held {
        TimedNote timed;
        bool trembles;
    };
    std::vector<Held> held;
    Line line;
    int step = 0;
    bool sounding = false;
    // Steps are counted from the start of the line, so with 8 to a bar the second bar has to end
    // at step 16; at 15 the message says that bar 2 has 7.
    const auto endBar = [&] {
        ++line.bars;
        if (step != line.bars * beat.stepsPerBar)
            fail(line.bars, "has " + std::to_string(step - (line.bars - 1) * beat.stepsPerBar) + " steps, not " +
                                std::to_string(beat.stepsPerBar));
    };

    std::istringstream words{std::string(text)};
    for (std::string word; words >> word;) {
        if (word == "|") {
            endBar();
            continue;
        }
        if (word == "-") {
            if (!sounding) fail(line.bars + 1, "holds a note where none sounds");
            // Only the last note of a step is held on; those before it in the same word keep their
            // share.
            held.back().timed.note.seconds += beat.stepSeconds;
        } else if (word == ".") {
            sounding = false;
        } else {
            const auto notes = readStep(word, beat.keyHz, line.bars + 1);
            const double share = beat.stepSeconds / static_cast<double>(notes.size());
            double at = step * beat.stepSeconds;
            for (const Written& written : notes) {
                Note note{.hz = written.hz, .seconds = share, .loud = written.loud};
                // The first step of a bar is accented, but never beyond full loudness.
                if (step % beat.stepsPerBar == 0) note.loud = std::min(1.0, note.loud * 1.12);
                if (written.slides) {
                    note.fromHz = note.hz * semitones(-2);
                    note.slideSeconds = 0.16;
                }
                held.push_back({{at, note}, written.trembles});
                at += share;
            }
            sounding = true;
        }
        ++step;
    }
    // The last bar is closed by the end of the text. A "|" after it would open one more bar
    // without steps, which fails.
    endBar();

    for (const Held& one : held) {
        if (one.trembles)
            tremble(one.timed, line.notes);
        else
            line.notes.push_back(one.timed);
    }
    return line;
}

}  // namespace sound
