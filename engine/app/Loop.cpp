/*
 * Turns SDL's events into touches, text and keys for the engine and paces its frames. Each round
 * of run empties the event queue first, so that a frame can already show what was pressed before
 * it; then it draws and sleeps off what is left of the time. The text events set composing_, and
 * while it holds, press drops the keys. Stopping only clears a flag, so the round in which it
 * happens is still finished.
 */
#include "app/Loop.h"

#include <SDL2/SDL.h>

#include <optional>
#include <thread>

#include "app/Input.h"
#include "base/Log.h"
#include "scene/Engine.h"
#include "scene/Scene.h"

namespace ink {
namespace {

using Key = TextInput::Key;

// With control or the command key held, nothing but the three shortcuts has a meaning: control and
// left give no key, not left.
std::optional<Key> keyOf(const SDL_Keysym& symbol) {
    if (symbol.mod & (KMOD_CTRL | KMOD_GUI)) {
        switch (symbol.sym) {
            case SDLK_v: return Key::paste;
            case SDLK_c: return Key::copy;
            case SDLK_a: return Key::selectAll;
            default: return {};
        }
    }
    switch (symbol.sym) {
        case SDLK_BACKSPACE: return Key::backspace;
        case SDLK_DELETE: return Key::erase;
        case SDLK_LEFT: return Key::left;
        case SDLK_RIGHT: return Key::right;
        case SDLK_HOME: return Key::home;
        case SDLK_END: return Key::end;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::enter;
        case SDLK_ESCAPE: return Key::escape;
        default: return {};
    }
}

}  // namespace

void Loop::press(const SDL_Keysym& symbol) {
    if (composing_) return;
    if (symbol.sym == SDLK_TAB) return turnInput(engine_, symbol.mod & KMOD_SHIFT ? -1 : 1);
    if (TextInput* input = engine_.input()) {
        if (const auto key = keyOf(symbol)) input->press(*key);
    }
    // Escape comes here after the input had it, so one press can both take the input from a Mark
    // and tap beside.
    if (symbol.sym == SDLK_ESCAPE) tapBeside(engine_);
}

void Loop::handleEvents() {
    Touches& touches = engine_.touches;
    const Size pixels = engine_.window.pixels();
    int width = 1, height = 1;
    SDL_GetWindowSize(engine_.window.handle(), &width, &height);
    // Takes parts of the window from its top left and turns y over, as the renderer counts from
    // below: with 800 by 600 pixels, (0.25, 0.25) becomes (200, 450).
    const auto place = [&](float x, float y) {
        return engine_.renderer.pointAt({x * pixels.width, (1 - y) * pixels.height});
    };
    // The mouse comes in window units, which on dense screens can be fewer than the pixels, so it
    // is divided by the window's size.
    const auto mouse = [&](int x, int y) {
        return place(static_cast<float>(x) / static_cast<float>(width),
                     static_cast<float>(y) / static_cast<float>(height));
    };
    constexpr int kMouse = -1;

    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            // With onClose set nothing stops by itself; the callback has to call stop.
            case SDL_QUIT: onClose ? onClose() : stop(); break;
            case SDL_MOUSEBUTTONDOWN:
                // Whoever taps elsewhere drops an unfinished word, and nothing more is told of it.
                composing_ = false;
                // SDL also makes mouse events out of touches; those come as finger events below,
                // and taking both would count a touch twice.
                if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT &&
                    engine_.scene()) {
                    touches.began(*engine_.scene(), kMouse, mouse(event.button.x, event.button.y));
                }
                break;
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID)
                    touches.moved(kMouse, mouse(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) {
                    touches.ended(kMouse, mouse(event.button.x, event.button.y));
                }
                break;
            case SDL_MOUSEWHEEL: {
                int x = 0, y = 0;
                SDL_GetMouseState(&x, &y);
                turnWheel(engine_, mouse(x, y), event.wheel.preciseY);
                break;
            }
            case SDL_FINGERDOWN:
                if (engine_.scene()) {
                    touches.began(*engine_.scene(), static_cast<int>(event.tfinger.fingerId),
                                  place(event.tfinger.x, event.tfinger.y));
                }
                break;
            case SDL_FINGERMOTION:
                touches.moved(static_cast<int>(event.tfinger.fingerId), place(event.tfinger.x, event.tfinger.y));
                break;
            case SDL_FINGERUP:
                touches.ended(static_cast<int>(event.tfinger.fingerId), place(event.tfinger.x, event.tfinger.y));
                break;
            case SDL_TEXTINPUT:
                composing_ = false;
                if (TextInput* input = engine_.input()) input->type(event.text.text);
                break;
            case SDL_TEXTEDITING:
                // Empty text means that no unfinished word is left, and the keys work again.
                composing_ = engine_.input() && *event.edit.text;
                if (TextInput* input = engine_.input()) input->compose(event.edit.text);
                break;
            case SDL_KEYDOWN:
                // One that is held down writes on, but taps nothing twice.
                if (!event.key.repeat || (engine_.input() && keyOf(event.key.keysym) != Key::enter)) {
                    press(event.key.keysym);
                }
                break;
            default: break;
        }
    }
}

void Loop::run() {
    constexpr Seconds kLongest(0.1);
    // A hair less than a sixtieth, so that a screen that sets the pace itself never waits for us.
    constexpr Seconds kShortest(0.016);
    Seconds last = engine_.clock.now();
    while (running_) {
        guarded("event", [this] { handleEvents(); });
        const Seconds now = engine_.clock.now();
        // After a stall the game goes on from where it stood instead of jumping.
        engine_.frame(std::min(now - last, kLongest));
        last = now;
        const Seconds spent = engine_.clock.now() - now;
        // The time spent is counted from after the events: a frame of 10 ms is followed by a sleep
        // of 6, one of 20 by none.
        if (spent < kShortest) std::this_thread::sleep_for(kShortest - spent);
    }
}

}  // namespace ink
