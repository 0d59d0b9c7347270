#include <iostream>

#include "JsonFile.h"
#include "OggFile.h"
#include "Speech.h"

using nlohmann::json;

/// Says the lines of the story and of the lessons into a folder of Ogg Vorbis files.
int main(int count, char** arguments) {
    if (count < 5) {
        std::cerr << "usage: recite FOLDER VOICES.json STORY.json TEXT.json...\n";
        return 2;
    }
    std::string at;
    try {
        const std::filesystem::path folder = arguments[1];
        std::filesystem::create_directories(folder);
        json texts;
        for (int i = 4; i < count; ++i) texts.update(sound::readJson(at = arguments[i]));
        const json story = sound::readJson(at = arguments[3]), voices = sound::readJson(at = arguments[2]);

        const auto say = [&](const std::string& file, const std::string& speaker, const std::string& text) {
            at = file + ", said by " + speaker;
            sound::writeOgg(folder / (file + ".ogg"),
                            sound::speak(voices.at(speaker), texts.at(text).get<std::string>()));
        };
        for (const auto& [speaker, voice] : voices.items()) {
            const json lessons = voice.value("says", json::object());
            for (const auto& [file, text] : lessons.items()) say(file, speaker, text);
        }
        for (const json& dialogue : story) {
            for (const json& line : dialogue) {
                const std::string file = line.at("sound"), speaker = line.at("nameId").dump(), text = line.at("msg");
                // The player is a lord or a lady.
                if (speaker != "0")
                    say(file, speaker, text);
                else
                    for (const std::string who : {"_m", "_w"}) say(file + who, speaker + who, text);
            }
        }
    } catch (const std::exception& error) {
        std::cerr << at << ": " << error.what() << '\n';
        return 1;
    }
}
