#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Clock.h"
#include "base/Random.h"
#include "graphics/Fonts.h"
#include "graphics/Pages.h"
#include "graphics/Renderer.h"
#include "graphics/Sheets.h"
#include "graphics/Textures.h"
#include "graphics/Window.h"
#include "scene/Timers.h"
#include "scene/Touch.h"
#include "sound/Sound.h"

namespace ink {

class Files;
class Node;
class Scene;
class TextInput;

/// What every node stands on, and the frame that moves it all.
class Engine {
 public:
    struct Options {
        Window::Options window;
        bool silent = false;
        bool virtualTime = false;
    };

    Engine(const Options& options, const Files& files);
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    const Files& files;
    Clock clock;
    Random random;
    Window window;
    Pages pages;
    Renderer renderer;
    Textures textures;
    Sheets sheets;
    Fonts fonts;
    Sound sound;
    Timers timers;
    Touches touches;

    /// The screen in points: 640 high and as wide as the window's shape asks for, or 1024 × 768 on a 4:3 one.
    /// A scene keeps the shape that it was built for, whatever becomes of the window.
    Size screen() const { return screen_; }

    /// One frame: timers, polls, the scene change asked for earlier, actions, drawing.
    void frame(Seconds passed);
    /// Draws the scene as it is now. A frame does so by itself where there is a display.
    void draw();
    /// What the scene looks like now.
    Image capture();
    /// How much time this frame stands for.
    Seconds passed() const { return passed_; }
    /// Called once a frame after the timers: sockets, HTTP.
    void onPoll(std::function<void()> poll) { polls_.push_back(std::move(poll)); }

    /// Replaces the running scene at the next frame; of several in one frame the last wins. On a real clock the old one
    /// is seen, and sinks into the dark, until the new one can be drawn whole; nothing can be touched meanwhile.
    void show(std::unique_ptr<Scene> scene);
    /// The same for one that is built now, in the window's shape. When that throws, the running scene stays as it was.
    void show(const std::function<std::unique_ptr<Scene>()>& build);
    /// Takes the running scene and the one asked for off at once, with all that is left of them. Not for callbacks of
    /// nodes.
    void closeScene();
    /// The running scene; null before the first.
    Scene* scene() const { return scene_.get(); }
    /// Whether that is seen, and not the one before.
    bool showsScene() const { return scene_ && !cover_; }

    /// The node that typed text goes to, if any.
    TextInput* input() const;
    void setInput(TextInput* input);

 private:
    friend class Node;

    void animate(Node& node);
    void discard(std::unique_ptr<Node> node);
    void destroyDiscarded();
    void switchScene();
    /// Does a frame's share of what drawing the running scene needs.
    void prepareScene();
    void uncover();
    void advanceActions(Seconds passed);

    Size screen_;
    Seconds passed_{0};
    std::vector<std::function<void()>> polls_;
    std::vector<Ref<Node>> animated_;
    std::vector<std::unique_ptr<Node>> discarded_;
    std::unique_ptr<Scene> scene_;
    std::unique_ptr<Scene> next_;
    /// The last scene, as long as it is seen in place of the running one.
    std::unique_ptr<Scene> cover_;
    Seconds covered_{0};
    Ref<Node> inputNode_;
    TextInput* input_ = nullptr;
};

/// A node that takes typed text.
class TextInput {
 public:
    virtual ~TextInput() = default;
    virtual Node& inputNode() = 0;
    virtual void type(std::string_view text) = 0;
    /// What an input method is composing; shown, but not yet typed.
    virtual void compose(std::string_view text) = 0;
    enum class Key { backspace, erase, left, right, home, end, enter, escape, selectAll, paste, copy };
    virtual void press(Key key) = 0;
    virtual void onInputLost() = 0;
};

}  // namespace ink
