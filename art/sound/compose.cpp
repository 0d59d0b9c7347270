/*
 * Gathers effects and pieces of music by name, each with its JSON as text and a function that
 * plays it, and hands them all to writeAlbum.
 */
#include <iostream>

#include "Album.h"
#include "Effect.h"
#include "JsonFile.h"
#include "Music.h"

/// Plays the effects and every piece of music into a folder of Ogg Vorbis files.
int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "usage: compose FOLDER EFFECTS.json [MUSIC.json...]\n";
        return 2;
    }
    try {
        sound::Album album;
        const auto effects = sound::readJson(arguments[2]);
        // The functions run after the loop's variables are gone, so each captures a copy.
        for (const auto& [name, effect] : effects.items())
            album[name] = {effect.dump(), [effect] { return sound::playEffect(effect); }};
        // A piece is named after its file without the ending, so equal names replace one another.
        for (int i = 3; i < count; ++i) {
            const std::filesystem::path file = arguments[i];
            const auto music = sound::readJson(file);
            album[file.stem()] = {music.dump(), [music] { return sound::playMusic(music); }};
        }
        sound::writeAlbum(arguments[1], "composed", album);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
