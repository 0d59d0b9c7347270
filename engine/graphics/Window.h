#pragma once

#include <string>

#include "base/Geometry.h"

struct SDL_Window;

namespace ink {

/// The window and its drawing context. Without a display it is drawn off screen, in the same way.
class Window {
 public:
    struct Options {
        std::string title;
        int width = 960;
        int height = 640;
        bool offscreen = false;
    };

    explicit Window(const Options& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    Size pixels() const;
    /// Several windows may live in one process; whoever draws or loads a picture makes its own the current one.
    void makeCurrent() const;
    void present() const;
    void resize(int width, int height);

    /// Lets the player write, with whatever input method or screen keyboard he uses, near this field (in fractions of
    /// the window, from its bottom left corner).
    void beginTyping(const Rect& field) const;
    void endTyping() const;
    std::string clipboard() const;
    void setClipboard(const std::string& text) const;

    SDL_Window* handle() const { return window_; }
    bool offscreen() const { return offscreen_; }
    bool isMinimized() const;

 private:
    SDL_Window* open(const std::string& title, int width, int height) const;

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    bool offscreen_ = false;
};

}  // namespace ink
