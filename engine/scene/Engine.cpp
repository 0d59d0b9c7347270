#include "scene/Engine.h"

#include "base/Extract.h"
#include "base/Log.h"
#include "scene/Scene.h"

namespace ink {
namespace {

/// Not rounded: the picture would miss the window's sides by a hair. The widest is a 21:9 display's with its bars.
Size pointsOf(Size pixels) {
    constexpr float kHeight = 640, kWidth = 1024, kSquarest = 1.25f, kWidest = 2.5f;
    const float shape = pixels.width / pixels.height;
    if (shape > kWidest) return {kHeight * kWidest, kHeight};
    if (shape < kSquarest) return {kWidth, kWidth / kSquarest};
    // Squarer screens get more room in place of a narrower one, which would cut what the screens place at their sides.
    if (shape < 1.4f) return {kWidth, kWidth * pixels.height / pixels.width};
    return {kHeight * pixels.width / pixels.height, kHeight};
}

}  // namespace

Scene::Scene(Engine& engine) : Node(engine) {
    setSize(screen());
    setAnchor({0, 0});
}

Engine::Engine(const Options& options, const Files& tree)
    : files(tree),
      clock(options.virtualTime ? Clock::Kind::virtualTime : Clock::Kind::real),
      random(options.virtualTime ? Random(1) : Random()),
      window(options.window),
      pages(window),
      renderer(window, pages),
      textures(files, pages, 24u << 20),
      sheets(files, textures),
      fonts(files, window),
      sound(files, options.silent),
      screen_(pointsOf(window.pixels())) {
    // On a virtual clock nothing may depend on another thread's pace.
    if (!clock.isVirtual()) textures.readAhead();
}

// Nodes let go of their pictures before the caches do.
Engine::~Engine() {
    closeScene();
}

void Engine::closeScene() {
    touches.cancelAll();
    next_.reset();
    if (scene_) {
        scene_->exit();
        scene_->retire();
    }
    scene_.reset();
    uncover();
    discarded_.clear();
}

void Engine::frame(Seconds passed) {
    passed_ = passed;
    if (clock.isVirtual()) clock.advance(passed);
    timers.advance(passed);
    // Requests of nodes that a touch or timer took away are cancelled before their answers are read.
    destroyDiscarded();
    for (std::size_t i = 0; i < polls_.size(); ++i) guarded("poll", polls_[i]);
    prepareScene();
    switchScene();
    // What moves in it begins when it is seen.
    if (!cover_) advanceActions(passed);
    // Off screen nobody sees a frame but the one that is captured.
    if (!window.offscreen() && !window.isMinimized()) draw();
    destroyDiscarded();
}

void Engine::destroyDiscarded() {
    // A destructor may discard more.
    while (!discarded_.empty()) {
        const auto gone = std::exchange(discarded_, {});
    }
}

void Engine::show(std::unique_ptr<Scene> scene) {
    if (next_) discard(std::move(next_));
    next_ = std::move(scene);
}

void Engine::show(const std::function<std::unique_ptr<Scene>()>& build) {
    const Size before = std::exchange(screen_, pointsOf(window.pixels()));
    try {
        show(build());
    } catch (...) {
        screen_ = before;
        throw;
    }
}

void Engine::animate(Node& node) {
    animated_.emplace_back(node);
}

void Engine::discard(std::unique_ptr<Node> node) {
    discarded_.push_back(std::move(node));
}

void Engine::switchScene() {
    if (!next_) return;
    touches.cancelAll();
    auto old = std::exchange(scene_, std::exchange(next_, nullptr));
    const bool entered = guarded("entering a scene", [&] { scene_->enter(); });
    if (!old) return;
    if (!entered) {
        // Half a scene may have no way on; the one before has.
        std::swap(old, scene_);
        screen_ = scene_->size();
    }
    guarded("leaving a scene", [&] { old->exit(); });
    old->retire();
    if (clock.isVirtual() || !entered || cover_ || old->size() != scene_->size()) return discard(std::move(old));
    cover_ = std::move(old);
    covered_ = Seconds(0);
    touches.setEnabled(false);
}

void Engine::prepareScene() {
    if (clock.isVirtual()) return;
    constexpr Seconds kShare(0.006), kMost(2);
    // What only the last scene showed would else stay until the next one needs its room.
    if (!cover_ && std::exchange(covered_, Seconds(0)) > Seconds(0)) textures.releaseUnused();
    const bool allIn = textures.bringIn(kShare);
    if (!cover_ || next_) return;
    covered_ += passed_;
    const auto rehearsed = [&] {
        return renderer.rehearse(scene_->size(), kShare, [this] { scene_->visit(renderer, {}); });
    };
    if (covered_ > kMost || (allIn && rehearsed())) uncover();
}

void Engine::uncover() {
    if (cover_) discard(std::move(cover_));
    touches.setEnabled(true);
}

void Engine::advanceActions(Seconds passed) {
    const std::size_t count = animated_.size();
    for (std::size_t i = 0; i < count; ++i) {
        Node* node = animated_[i].get();
        if (!node || !node->running()) continue;
        for (const auto& run : std::vector(node->runs_)) {
            if (run->stopped) continue;
            double left = 0;
            // A step that throws ends its action alone.
            const bool sound = guarded("action", [&] { left = run->play->advance(*run, passed.count()); });
            if (!sound || left >= 0) run->stopped = true;
        }
        extractIf(node->runs_, [](const auto& run) { return run->stopped; });
    }
    std::erase_if(animated_, [](const Ref<Node>& node) {
        if (node) node->animated_ = !node->runs_.empty();
        return !node || !node->animated_;
    });
}

void Engine::draw() {
    renderer.begin(scene_ ? scene_->size() : screen_);
    fonts.beginFrame(renderer.density());
    Scene* seen = cover_ ? cover_.get() : scene_.get();
    if (seen) guarded("drawing", [&] { seen->visit(renderer, {}); });
    if (cover_) {
        constexpr Seconds kDarkening(0.4);
        const double dark = std::min(1.0, covered_ / kDarkening);
        renderer.fill(cover_->box(), {{}, {0, 0, 0, static_cast<std::uint8_t>(255 * dark)}});
    }
    renderer.end();
    window.present();
}

Image Engine::capture() {
    draw();
    return renderer.capture();
}

TextInput* Engine::input() const {
    return inputNode_ && inputNode_->running() ? input_ : nullptr;
}

void Engine::setInput(TextInput* next) {
    // Also one that is just leaving the screen.
    TextInput* last = inputNode_ ? input_ : nullptr;
    if (last == next) return;
    inputNode_ = next ? Ref<Node>(next->inputNode()) : Ref<Node>();
    input_ = next;
    if (next) {
        const Rect field = inputNode_->boxOnScreen();
        const Vec2 corner = renderer.pointAt({}), all = renderer.pointAt(window.pixels().vec()) - corner;
        window.beginTyping(
            {(field.x - corner.x) / all.x, (field.y - corner.y) / all.y, field.width / all.x, field.height / all.y});
    } else {
        window.endTyping();
    }
    if (last) last->onInputLost();
}

}  // namespace ink
