#include "app/LastWindow.h"

#include <SDL2/SDL.h>

#include <algorithm>

#include "files/UserSettings.h"
#include "graphics/Window.h"

namespace ink {
namespace {

constexpr char kWidth[] = "windowWidth", kHeight[] = "windowHeight", kMaximized[] = "windowMaximized",
               kFullScreen[] = "windowFullScreen";

bool isMaximized(SDL_Window* window) {
    return SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
}

/// Desktops make it so without the library's flag.
bool isFullScreen(SDL_Window* window) {
    SDL_Rect screen{};
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    return SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &screen) == 0 && width == screen.w &&
           height == screen.h;
}

/// In the middle of its screen, and no larger than that has room for, title bar and all.
void resize(SDL_Window* window, int width, int height) {
    SDL_Rect room{};
    int top = 0, left = 0, bottom = 0, right = 0;
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    width = std::min(width, room.w - left - right);
    height = std::min(height, room.h - top - bottom);
    SDL_SetWindowSize(window, width, height);
    SDL_SetWindowPosition(window, room.x + left + (room.w - left - right - width) / 2,
                          room.y + top + (room.h - top - bottom - height) / 2);
}

}  // namespace

void recallWindow(const Window& window, const UserSettings& settings) {
    SDL_Window* handle = window.handle();
    // The frame's size is among the news.
    SDL_PumpEvents();
    if (settings.has(kWidth)) resize(handle, settings.integer(kWidth), settings.integer(kHeight));
    const bool fullScreen = settings.flag(kFullScreen);
    if (!fullScreen && !settings.flag(kMaximized)) return;
    if (fullScreen) {
        SDL_SetWindowFullscreen(handle, SDL_WINDOW_FULLSCREEN_DESKTOP);
    } else {
        SDL_MaximizeWindow(handle);
    }
    // The desktop does it when it likes.
    const Size before = window.pixels();
    for (int i = 0; i < 50 && window.pixels() == before; ++i) {
        SDL_Delay(10);
        SDL_PumpEvents();
    }
}

void rememberWindow(const Window& window, UserSettings& settings) {
    const bool maximized = isMaximized(window.handle()), fullScreen = isFullScreen(window.handle());
    settings.set(kMaximized, maximized);
    settings.set(kFullScreen, fullScreen);
    // It shrinks again to what it was before.
    if (maximized || fullScreen) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window.handle(), &width, &height);
    settings.set(kWidth, width);
    settings.set(kHeight, height);
}

}  // namespace ink
