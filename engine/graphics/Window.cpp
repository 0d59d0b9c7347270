#include "graphics/Window.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>

#include <string_view>
#include <utility>

#include "base/Log.h"
#include "graphics/NoDisplay.h"

namespace ink {
namespace {

/// Once for the process and till its end: drivers leak each time they are loaded anew, and that takes its time.
void startVideo(bool offscreen) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (offscreen) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        // Its handlers turn Ctrl+C into an event, which nobody reads here in the middle of a script.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    }
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    // A game that stays open for days leaves the desktop its lock.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    // The click that brings the window to the front is meant for what it shows.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) throw NoDisplay(join("no display: ", SDL_GetError()));
    // Where there is no display, the library would play on unseen.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!offscreen && !SDL_GetHint(SDL_HINT_VIDEODRIVER) && (driver == "offscreen" || driver == "dummy")) {
        SDL_Quit();
        throw NoDisplay("no display to open a window on; --headless plays without one");
    }
    SDL_GL_LoadLibrary(nullptr);
}

}  // namespace

Window::Window(const Options& options) : offscreen_(options.offscreen) {
    startVideo(offscreen_);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    window_ = open(options.title, options.width, options.height);
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) {
        SDL_DestroyWindow(window_);
        throw std::runtime_error(join("can't draw with OpenGL ES: ", SDL_GetError()));
    }
    SDL_GL_SetSwapInterval(offscreen_ ? 0 : 1);
}

SDL_Window* Window::open(const std::string& title, int width, int height) const {
    Uint32 flags = SDL_WINDOW_OPENGL;
    if (!offscreen_) flags |= SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    auto* window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!window) throw std::runtime_error(join("can't open a window: ", SDL_GetError()));
    return window;
}

Window::~Window() {
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
}

Size Window::pixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

bool Window::isMinimized() const {
    return SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED;
}

void Window::makeCurrent() const {
    if (SDL_GL_GetCurrentContext() != context_) SDL_GL_MakeCurrent(window_, context_);
}

void Window::present() const {
    // Without a display nothing waits for a frame, and undrawn ones would pile up in memory.
    if (offscreen_) return glFinish();
    SDL_GL_SwapWindow(window_);
}

void Window::resize(int width, int height) {
    if (!offscreen_) return SDL_SetWindowSize(window_, width, height);
    // What is drawn off screen keeps the size it was made with, so the context moves to a new one.
    SDL_Window* old = std::exchange(window_, open(SDL_GetWindowTitle(window_), width, height));
    SDL_GL_MakeCurrent(window_, context_);
    SDL_DestroyWindow(old);
}

void Window::beginTyping(const Rect& field) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    const auto part = [](float fraction, int whole) { return static_cast<int>(fraction * static_cast<float>(whole)); };
    const SDL_Rect place{part(field.x, width), part(1 - field.top(), height), part(field.width, width),
                         part(field.height, height)};
    SDL_StartTextInput();
    SDL_SetTextInputRect(&place);
}

void Window::endTyping() const {
    SDL_StopTextInput();
}

std::string Window::clipboard() const {
    char* held = SDL_GetClipboardText();
    std::string text = held ? held : "";
    SDL_free(held);
    return text;
}

void Window::setClipboard(const std::string& text) const {
    SDL_SetClipboardText(text.c_str());
}

}  // namespace ink
