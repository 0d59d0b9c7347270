#include <iostream>

#include "Effect.h"
#include "JsonFile.h"
#include "Music.h"
#include "OggFile.h"

/// Plays the effects and every piece of music into a folder of Ogg Vorbis files.
int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "usage: compose FOLDER EFFECTS.json [MUSIC.json...]\n";
        return 2;
    }
    std::string at;
    try {
        const std::filesystem::path folder = arguments[1];
        std::filesystem::create_directories(folder);

        at = arguments[2];
        const auto effects = sound::readJson(at);
        for (const auto& [name, effect] : effects.items()) {
            at = name;
            sound::writeOgg(folder / (name + ".ogg"), sound::playEffect(effect));
        }
        for (int i = 3; i < count; ++i) {
            at = arguments[i];
            sound::writeOgg(folder / std::filesystem::path(at).stem().concat(".ogg"),
                            sound::playMusic(sound::readJson(at)));
        }
    } catch (const std::exception& error) {
        std::cerr << at << ": " << error.what() << '\n';
        return 1;
    }
}
