#pragma once

#include <functional>

#include "forge/Outcome.h"
#include "ui/Scene.h"

namespace shanhe {

/// Attempts at one token after the other, of which the server keeps the latest. An answer that gets lost is asked for,
/// and told as if it had come in time.
class Attempts {
 public:
    /// What the room does with what it hears.
    struct Heard {
        std::function<void(const ForgeResult&)> answered;
        std::function<void()> refused;
        /// How the server says that things stand, to somebody who comes in.
        std::function<void(const ink::Value&)> found;
        /// The attempt never reached the server: all is as it was after `before`, if there was one.
        std::function<void(const ForgeResult& before)> lost;
    };

    Attempts(Scene& room, const char* attempt, const char* reenter, Heard heard)
        : room_(room), attempt_(attempt), reenter_(reenter), heard_(std::move(heard)) {}

    void make(ink::Value data);
    /// Asks how things stand.
    void reenter();
    /// Whoever is busy makes no other attempt, and doesn't leave.
    bool isBusy() const { return isBusy_; }
    void setBusy(bool busy) { isBusy_ = busy; }
    /// The player has seen this one.
    void know(ForgeResult result) { known_ = std::move(result); }
    /// Nobody waits for an answer any more.
    void forget();

 private:
    void resume(const ink::Value& data);

    Scene& room_;
    const char* attempt_;
    const char* reenter_;
    const Heard heard_;
    ForgeResult known_;
    bool isBusy_ = false;
    int number_ = 0;
};

}  // namespace shanhe
