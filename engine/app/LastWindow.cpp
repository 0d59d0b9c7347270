#include "app/LastWindow.h"

#include <SDL2/SDL.h>

#include "files/UserSettings.h"
#include "graphics/Window.h"

namespace ink {
namespace {

constexpr char kWidth[] = "windowWidth", kHeight[] = "windowHeight", kMaximized[] = "windowMaximized";

bool isMaximized(SDL_Window* window) {
    return SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
}

}  // namespace

void recallWindow(const Window& window, const UserSettings& settings) {
    SDL_Window* handle = window.handle();
    if (settings.has(kWidth)) {
        SDL_SetWindowSize(handle, settings.integer(kWidth), settings.integer(kHeight));
        SDL_SetWindowPosition(handle, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
    }
    if (!settings.flag(kMaximized)) return;
    SDL_MaximizeWindow(handle);
    // The desktop does it when it likes.
    const Size before = window.pixels();
    for (int i = 0; i < 50 && window.pixels() == before; ++i) {
        SDL_Delay(10);
        SDL_PumpEvents();
    }
}

void rememberWindow(const Window& window, UserSettings& settings) {
    const bool maximized = isMaximized(window.handle());
    settings.set(kMaximized, maximized);
    // It shrinks again to what it was before.
    if (maximized) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window.handle(), &width, &height);
    settings.set(kWidth, width);
    settings.set(kHeight, height);
}

}  // namespace ink
