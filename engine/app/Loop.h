#pragma once

#include <functional>

#include "base/Clock.h"

struct SDL_Keysym;

namespace ink {

class Engine;

/// Brings the window's events to the engine and draws frame after frame until somebody stops it.
class Loop {
 public:
    explicit Loop(Engine& engine) : engine_(engine) {}

    void run();
    void stop() { running_ = false; }
    /// Asked before the window closes; the default is to stop.
    std::function<void()> onClose;

 private:
    void handleEvents();
    void press(const SDL_Keysym& symbol);

    Engine& engine_;
    /// An input method has letters that aren't typed yet: the keys are its own.
    bool composing_ = false;
    bool running_ = true;
};

}  // namespace ink
