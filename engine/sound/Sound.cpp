/*
 * Plays effects and one looping piece of music through SDL_mixer. Effects are decoded on first use
 * and stay in clips_ until room is needed; music has the single slot track_, which is filled anew
 * for each piece. If the audio device can't be opened the object turns silent: it then leaves the
 * mixer alone, but still notes the music's name and tells onPlay.
 */
#include "sound/Sound.h"

#include <SDL2/SDL_mixer.h>

#include <chrono>
#include <cmath>

#include "base/Log.h"
#include "files/Files.h"

namespace ink {
namespace {

using namespace std::chrono_literals;
using RealTime = std::chrono::steady_clock;

/// What strikes many at once sounds once: copies of one wave would only add up to a louder one.
constexpr auto kSameMoment = 50ms;

/// The voices are added up without a limit; what is too loud together is rounded off, not cut.
void roundOff(void*, Uint8* bytes, int length) {
    // Up to 0.7 a sample passes unchanged; above, it bends towards 0.97 without reaching beyond,
    // so 1.0 becomes about 0.92. At the knee tanh starts with slope 1, which joins both parts
    // without a kink.
    constexpr float kKnee = 0.7f, kCeiling = 0.97f;
    // The samples are floats only because the constructor opens the device with AUDIO_F32SYS; the
    // two must change together.
    auto* sample = reinterpret_cast<float*>(bytes);
    for (auto* end = sample + length / static_cast<int>(sizeof(float)); sample != end; ++sample) {
        const float size = std::abs(*sample);
        if (size <= kKnee) continue;
        const float rounded = kKnee + (kCeiling - kKnee) * std::tanh((size - kKnee) / (kCeiling - kKnee));
        *sample = std::copysign(rounded, *sample);
    }
}

}  // namespace

/// An effect or a piece of music; the mixer reads music from its bytes while it plays.
struct Sound::Clip {
    std::string bytes;
    Mix_Chunk* effect = nullptr;
    Mix_Music* music = nullptr;
    RealTime::time_point began;

    // This body runs before the members go, so the music is freed while its bytes still exist.
    ~Clip() {
        if (effect) Mix_FreeChunk(effect);
        if (music) Mix_FreeMusic(music);
    }
};

Sound::Sound(const Files& files, bool silent) : files_(files), silent_(silent) {
    if (silent_) return;
    constexpr int kVoices = 24;
    if (Mix_OpenAudio(44100, AUDIO_F32SYS, 2, 1024) != 0) {
        log::warning("no sound: ", Mix_GetError());
        silent_ = true;
    } else {
        Mix_AllocateChannels(kVoices);
        Mix_SetPostMix(roundOff, nullptr);
    }
}

Sound::~Sound() {
    if (silent_) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    // Emptied by hand: left to the members' own destruction, the clips would be freed only after
    // the mixer had closed.
    clips_.clear();
    track_.reset();
    Mix_CloseAudio();
}

/// Most are heard once, as the lines of a story.
void Sound::makeRoom() {
    // 64 MiB of decoded samples, which is what alen counts, not the size of the files.
    constexpr std::size_t kMost = 64u << 20;
    std::size_t bytes = 0;
    for (const auto& [file, clip] : clips_) bytes += clip && clip->effect ? clip->effect->alen : 0;
    if (bytes < kMost) return;
    const auto isHeard = [](const Mix_Chunk* effect) {
        // A count of -1 asks for the number of voices without changing it. A voice still names its
        // last chunk after falling silent, hence the test for playing as well.
        for (int voice = 0; voice < Mix_AllocateChannels(-1); ++voice)
            if (Mix_Playing(voice) && Mix_GetChunk(voice) == effect) return true;
        return false;
    };
    // Entries without a clip stay: they cost next to nothing and remember that a file is missing.
    std::erase_if(clips_, [&](const auto& entry) { return entry.second && !isHeard(entry.second->effect); });
}

Sound::Clip* Sound::load(const std::string& file) {
    if (auto known = clips_.find(file); known != clips_.end()) return known->second.get();
    makeRoom();
    // The entry is made before the file is read, so a missing one is known as null and isn't read
    // or logged again until forget().
    auto& clip = clips_[file];
    auto bytes = files_.read(file);
    if (!bytes) return log::warning("no sound ", file), nullptr;
    if (silent_) return nullptr;
    clip = std::make_unique<Clip>();
    // The mixer decodes into memory of its own, so the bytes may go at the end of this function.
    // The final 1 lets it close the stream.
    clip->effect = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1);
    if (!clip->effect) log::warning("broken sound ", file);
    return clip.get();
}

void Sound::play(const std::string& file) {
    if (file.empty()) return;
    // Comes before loading, so the listener is also told of missing files and of repeats within
    // the same moment.
    if (onPlay) onPlay(file);
    Clip* clip = load(file);
    if (!clip || !clip->effect) return;
    const auto now = RealTime::now();
    if (now - clip->began < kSameMoment) return;
    clip->began = now;
    Mix_VolumeChunk(clip->effect, static_cast<int>(std::lround(effectVolume_ * MIX_MAX_VOLUME)));
    // Takes a free voice; when all 24 are busy the effect is left out.
    Mix_PlayChannel(-1, clip->effect, 0);
}

void Sound::stopEffects() {
    if (silent_) return;
    Mix_HaltChannel(-1);
    // Forgets the last start too, or an effect asked for right after the halt could be held back
    // as a repeat.
    for (const auto& [file, clip] : clips_)
        if (clip) clip->began = {};
}

void Sound::playMusic(const std::string& file) {
    if (file == music_) return;
    // Noted before loading, so music() names the piece even when nothing can be played, and asking
    // for the same name again changes nothing.
    music_ = file;
    startMusic();
}

void Sound::stopMusic() {
    music_.clear();
    startMusic();
}

void Sound::forget() {
    stopEffects();
    stopMusic();
    clips_.clear();
}

void Sound::startMusic() {
    if (silent_) return;
    Mix_HaltMusic();
    track_.reset();
    if (music_.empty()) return;
    auto bytes = files_.read(music_);
    if (!bytes) return log::warning("no music ", music_);
    track_ = std::make_unique<Clip>();
    // Moved into the clip before loading, because the mixer keeps the pointer and needs it to stay
    // valid as long as the music.
    track_->bytes = std::move(*bytes);
    track_->music = Mix_LoadMUS_RW(SDL_RWFromConstMem(track_->bytes.data(), static_cast<int>(track_->bytes.size())), 1);
    if (!track_->music) return log::warning("broken music ", music_);
    setMusicVolume(musicVolume_);
    Mix_PlayMusic(track_->music, -1);
}

void Sound::setEffectVolume(float volume) {
    effectVolume_ = volume;
}

void Sound::setMusicVolume(float volume) {
    musicVolume_ = volume;
    if (!silent_) Mix_VolumeMusic(static_cast<int>(std::lround(volume * MIX_MAX_VOLUME)));
}

}  // namespace ink
