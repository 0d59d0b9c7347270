/*
 * Checks which sounds are kept in memory by deleting their files and playing them again. A kept
 * sound plays without a complaint, and one that was dropped has to be read again and leaves a line
 * in the log.
 */
#include "sound/Sound.h"

#include <cstdint>

#include "files/Files.h"
#include "support/CapturedLog.h"
#include "support/TemporaryFolder.h"

namespace ink {
namespace {

/// Silence of one voice.
std::string wave(int seconds) {
    constexpr std::uint32_t kRate = 44100;
    const std::uint32_t size = 2 * kRate * static_cast<std::uint32_t>(seconds);
    std::string bytes;
    const auto add = [&](std::uint32_t number, int count) {
        // Writes the lowest byte first, so 44100, or AC44 in hex, becomes 44 AC 00 00.
        for (int i = 0; i < count; ++i) bytes += static_cast<char>(number >> 8 * i);
    };
    bytes += "RIFF";
    // The size leaves out the eight bytes up to its own end: 44 of header less 8, plus the
    // samples.
    add(36 + size, 4);
    bytes += "WAVEfmt ";
    add(16, 4);
    add(1, 2);
    add(1, 2);
    add(kRate, 4);
    add(2 * kRate, 4);
    add(2, 2);
    add(16, 2);
    bytes += "data";
    add(size, 4);
    return bytes + std::string(size, '\0');
}

TEST(Sound, WhatIsOverMakesRoomForOthersButNotWhatIsHeard) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const CapturedLog log;
    const TemporaryFolder folder;
    Files files(folder / "saved");
    files.mount(folder.path());
    Sound sound(files, false);
    folder.write("story.wav", wave(100));
    folder.write("song.wav", wave(100));
    folder.write("blow.wav", wave(1));
    sound.play("story.wav");
    // Makes story the sound that is over, while the 100 seconds of song are still playing when the
    // others load.
    sound.stopEffects();
    sound.play("song.wav");
    sound.play("blow.wav");

    for (const char* file : {"story.wav", "song.wav"}) std::filesystem::remove(folder / file);
    sound.play("song.wav");
    EXPECT_EQ(log.size(), 0u);
    sound.play("story.wav");
    EXPECT_TRUE(log.has("no sound story.wav"));
}

}  // namespace
}  // namespace ink
