/*
 * Feeds real SDL events to the loop and checks what reaches the scene. The helpers push events in
 * the order in which a player would cause them, and a single run of the loop then works through
 * the queue. The closing event comes last because its handler is what stops the loop.
 */
#include "app/Loop.h"

#include <SDL2/SDL.h>

#include "nodes/Button.h"
#include "nodes/EditBox.h"
#include "nodes/ScrollView.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

constexpr int kWidth = 960, kHeight = 640;

SDL_Event eventOf(SDL_EventType type) {
    SDL_Event event{};
    event.type = type;
    return event;
}

void click(int x, int y, Uint32 mouse = 0) {
    for (const auto type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
        SDL_Event event = eventOf(type);
        event.button.which = mouse;
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        // SDL counts y from the top of the window and the scene from the bottom, so y is turned
        // over here and in the other helpers.
        event.button.y = kHeight - y;
        SDL_PushEvent(&event);
    }
}

void touch(int x, int y) {
    for (const auto type : {SDL_FINGERDOWN, SDL_FINGERUP}) {
        SDL_Event event = eventOf(type);
        event.tfinger.x = static_cast<float>(x) / kWidth;
        event.tfinger.y = 1 - static_cast<float>(y) / kHeight;
        SDL_PushEvent(&event);
    }
    // SDL can follow a finger with a mouse event of this special id. The loop has to pass it over,
    // or one touch would count as two taps.
    click(x, y, SDL_TOUCH_MOUSEID);
}

void press(SDL_Keycode key, bool isHeld = false) {
    SDL_Event event = eventOf(SDL_KEYDOWN);
    event.key.keysym.sym = key;
    event.key.repeat = isHeld;
    SDL_PushEvent(&event);
}

void write(const char* text) {
    SDL_Event event = eventOf(SDL_TEXTINPUT);
    // The event holds a small fixed array; the copy is cut to fit and always ends in a zero.
    SDL_strlcpy(event.text.text, text, sizeof event.text.text);
    SDL_PushEvent(&event);
}

void compose(const char* letters) {
    SDL_Event event = eventOf(SDL_TEXTEDITING);
    SDL_strlcpy(event.edit.text, letters, sizeof event.edit.text);
    SDL_PushEvent(&event);
}

void turnWheel(const Window& window, int x, int y, float notches) {
    // The event is given only the notches, so the pointer is moved first to say what lies under
    // it.
    SDL_WarpMouseInWindow(window.handle(), x, kHeight - y);
    SDL_Event event = eventOf(SDL_MOUSEWHEEL);
    event.wheel.preciseY = notches;
    SDL_PushEvent(&event);
}

using LoopTest = EngineTest;

TEST_F(LoopTest, ASceneFeelsWhatThePlayerDoesUntilHeClosesTheWindow) {
    paint("button.png", 100, 40);
    int taps = 0, closes = 0;
    scene().add<Button>(ButtonLook{"button.png"}).at(700, 100).onTap([&] { ++taps; });
    auto& name = scene().add<EditBox>(Size{200, 40}).at(200, 500);
    auto& list = scene().add<ScrollView>(Size{200, 300}).at(200, 200);
    list.setContentSize({200, 3000});
    script.step();

    click(700, 100);
    touch(700, 100);
    click(200, 500);
    write("刘备");
    press(SDLK_BACKSPACE);
    // Each press takes away a whole character, though these are several bytes long in UTF-8, and a
    // held key erases too.
    press(SDLK_BACKSPACE, true);
    // The keys are the input method's own until it has written the word.
    compose("cao");
    for (const SDL_Keycode key : {SDLK_RETURN, SDLK_BACKSPACE, SDLK_TAB}) press(key);
    write("曹操");
    // With the word written the keys work again: tab leaves the box for the button, and enter
    // presses it. The held enter must not press a second time.
    press(SDLK_TAB);
    press(SDLK_RETURN);
    press(SDLK_RETURN, true);
    turnWheel(engine.window, 200, 200, -1);
    SDL_Event close = eventOf(SDL_QUIT);
    SDL_PushEvent(&close);

    Loop loop(engine);
    loop.onClose = [&] {
        ++closes;
        loop.stop();
    };
    loop.run();
    EXPECT_EQ(taps, 3) << "by the mouse, a finger and the enter key";
    EXPECT_EQ(name.value(), "曹操");
    EXPECT_EQ(closes, 1);
    // The wheel's scrolling needs frames to show, and the loop has already stopped.
    script.step(Seconds(1));
    EXPECT_GT(list.percent().y, 0);
}

}  // namespace
}  // namespace ink
