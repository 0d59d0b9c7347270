#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

namespace ink {

class Files;

/// Effects and one looping piece of music, each with a volume. A missing file is silence and a log line.
class Sound {
 public:
    /// A silent one plays nothing but tells its listener all the same.
    Sound(const Files& files, bool silent);
    ~Sound();
    Sound(const Sound&) = delete;
    Sound& operator=(const Sound&) = delete;

    void play(const std::string& file);
    void stopEffects();
    /// Loops until other music comes; the piece already playing goes on undisturbed.
    void playMusic(const std::string& file);
    void stopMusic();
    /// Falls silent and reads every file anew when it is next asked for.
    void forget();
    const std::string& music() const { return music_; }

    /// 0 to 1.
    void setEffectVolume(float volume);
    void setMusicVolume(float volume);

    /// Told of every effect that is heard.
    std::function<void(const std::string&)> onPlay;

 private:
    struct Clip;

    Clip* load(const std::string& file);
    void makeRoom();
    void startMusic();

    const Files& files_;
    bool silent_;
    float effectVolume_ = 1;
    float musicVolume_ = 1;
    std::string music_;
    std::unordered_map<std::string, std::unique_ptr<Clip>> clips_;
    std::unique_ptr<Clip> track_;
};

}  // namespace ink
