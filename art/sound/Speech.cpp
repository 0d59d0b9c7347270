/*
 * Turns written words into a melody. It first walks through the text and gives syllables notes
 * from the speaker's tune, which starts over when used up, then plays the collected notes on the
 * speaker's instrument into one mix.
 */
#include "Speech.h"

#include "Instruments.h"
#include "Mix.h"
#include "Notation.h"

namespace sound {
namespace {

/// Chinese characters and their punctuation marks have three bytes each.
constexpr std::size_t kLetter = 3;

bool isPause(std::string_view letter) {
    return std::string_view("，。！？：；、…—").find(letter) != std::string_view::npos;
}

}  // namespace

std::vector<Samples> speak(const nlohmann::json& speaker, std::string_view words) {
    const double pace = speaker.at("pace");
    const Beat beat{pitch(speaker.at("one").get<std::string>()), pace, 8};
    const std::vector<TimedNote> tune = readLine(speaker.at("tune").get<std::string>(), beat).notes;

    std::vector<TimedNote> said;
    // Nobody begins all that he says alike.
    std::size_t next = words.size() / kLetter;
    double now = 0;
    int syllables = 0;
    while (!words.empty()) {
        // ASCII has the top bit clear, so such a byte stands alone; it is skipped and takes no
        // time.
        const bool isPlain = static_cast<signed char>(words.front()) >= 0;
        const std::string_view letter = words.substr(0, isPlain ? 1 : kLetter);
        words.remove_prefix(letter.size());
        if (isPlain) continue;
        if (!isPause(letter)) {
            // Most words have two syllables.
            if (syllables++ % 2 != 0) continue;
            said.push_back({now, tune[next++ % tune.size()].note});
            now += pace;
        } else if (syllables > 0) {
            // Reached only after a syllable, so there is a last note, and a second mark in a row
            // adds no pause.
            Note& last = said.back().note;
            last.seconds *= 2;
            if (letter == "？") {
                // A question glides up a fifth over the whole lengthened note.
                last.fromHz = last.hz;
                last.hz *= semitones(7);
                last.slideSeconds = last.seconds;
            }
            // At a pace of 0.2, five syllables start notes at 0, 0.2 and 0.4, and the pause moves
            // the next to 1.0.
            now += 2 * pace;
            syllables = 0;
        }
    }

    const Play play = instrument(speaker.at("play").get<std::string>());
    Mix mix(now + 0.3, Mix::End::Fades);
    for (const TimedNote& timed : said) mix.add(play(timed.note), timed.at, {.room = 0.15});
    return mix.finish(1, 0);
}

}  // namespace sound
