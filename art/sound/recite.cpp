/*
 * Gathers every spoken line under the name of its sound file, with the text it depends on and a
 * function that speaks it, and hands them all to writeAlbum. The lessons come from the voices' own
 * lists, the dialogues from the story.
 */
#include <iostream>

#include "Album.h"
#include "JsonFile.h"
#include "Speech.h"

using nlohmann::json;

/// Says the lines of the story and of the lessons into a folder of Ogg Vorbis files.
int main(int count, char** arguments) {
    if (count < 5) {
        std::cerr << "usage: recite FOLDER VOICES.json STORY.json TEXT.json...\n";
        return 2;
    }
    try {
        json texts;
        // Where files share a key, the last one wins.
        for (int i = 4; i < count; ++i) texts.update(sound::readJson(arguments[i]));
        const json story = sound::readJson(arguments[3]), voices = sound::readJson(arguments[2]);

        sound::Album album;
        const auto say = [&](const std::string& file, const std::string& speaker, const std::string& text) {
            if (!voices.contains(speaker) || !texts.contains(text))
                throw std::runtime_error(file + ": there is no voice " + speaker + " or no text " + text);
            const auto words = texts.at(text).get<std::string>();
            const json& voice = voices.at(speaker);
            // The voice is captured by reference, so `voices` has to outlive the album; the words
            // are local and are copied.
            album[file] = {voice.dump() + words, [&voice, words] { return sound::speak(voice, words); }};
        };
        for (const auto& [speaker, voice] : voices.items()) {
            // A named copy, because the loop over items() needs the object to stay alive.
            const json lessons = voice.value("says", json::object());
            for (const auto& [file, text] : lessons.items()) say(file, speaker, text);
        }
        for (const json& dialogue : story) {
            for (const json& line : dialogue) {
                // dump() turns the number 12 into "12", as the voices are keyed. For speaker 0,
                // sound "a" becomes "a_m" and "a_w", spoken by "0_m" and "0_w".
                const std::string file = line.at("sound"), speaker = line.at("nameId").dump(), text = line.at("msg");
                // The player is a lord or a lady.
                if (speaker != "0")
                    say(file, speaker, text);
                else
                    for (const std::string who : {"_m", "_w"}) say(file + who, speaker + who, text);
            }
        }
        sound::writeAlbum(arguments[1], "recited", album);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
