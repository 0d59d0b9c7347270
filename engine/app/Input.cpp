/*
 * Lets the keyboard and the wheel act through the same touches as a finger. Turning the input
 * gathers the fields and buttons that a tap would reach, steps round them, and gives the input to
 * a field or to a Mark laid on a button; enter then sends a touch to the button's middle. The tap
 * beside and the wheel likewise start from the node that would keep a touch at a place. The three
 * entry functions do nothing while the engine shows no scene.
 */
#include "app/Input.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "nodes/Button.h"
#include "nodes/EditBox.h"
#include "nodes/PageView.h"
#include "scene/Scene.h"

namespace ink {
namespace {

constexpr int kFinger = -2;

/// Who would keep a touch there; null when nobody.
Node* under(Vec2 place, Scene& scene) {
    std::vector<Node*> asked;
    return Touches::wouldAsk(scene, place, asked) ? asked.back() : nullptr;
}

/// What waits beyond the screen's edge is reached by nobody, though nothing lies over it there.
bool canBeTapped(const Node& node, Scene& scene) {
    // The middle stands for the whole node: one whose middle is covered, even by a child that
    // keeps touches, doesn't count.
    const Vec2 place = node.boxOnScreen().center();
    return scene.box().contains(place) && under(place, scene) == &node;
}

/// A frame around the button that the enter key taps. It goes with a touch elsewhere.
class Mark : public Node, public TextInput {
 public:
    explicit Mark(Engine& engine) : Node(engine) {
        setAnchor({0, 0});
        TouchListener elsewhere;
        elsewhere.began = [this](const Touch& touch) {
            if (!parent()->hit(touch.place)) this->engine().setInput(nullptr);
            return false;
        };
        engine.touches.addFirst(*this, 0, std::move(elsewhere));
    }

    Node& inputNode() override { return *this; }
    void type(std::string_view) override {}
    void compose(std::string_view) override {}
    void press(Key key) override {
        if (key == Key::escape) return engine().setInput(nullptr);
        Scene* scene = engine().scene();
        if (key != Key::enter || !scene || !canBeTapped(*parent(), *scene)) return;
        const Vec2 place = parent()->boxOnScreen().center();
        engine().touches.began(*scene, kFinger, place);
        engine().touches.ended(kFinger, place);
    }
    void onInputLost() override {
        // Losing the input and leaving the tree can bring each other about; whichever comes first
        // sets left_, and the other then does nothing. Without it, a mark removed because the
        // input moved on would clear the new input in onExit.
        if (!std::exchange(left_, true)) remove();
    }

 protected:
    void onExit() override {
        if (!std::exchange(left_, true)) engine().setInput(nullptr);
    }
    void draw(Renderer& renderer, const Paint& paint) override {
        const Size size = parent()->size();
        // As thick on a button that is shown smaller.
        const float scale = std::max(0.1f, std::hypot(paint.transform.a, paint.transform.b));
        // Sizes are divided by the scale to come out the same on the screen: at scale 0.5, 3
        // outside becomes 6 here. Black reaches from 3 outside to 2 inside and white from 2
        // outside to 1 inside, which leaves a black line of 1 on both sides of the white.
        const auto frame = [&](float outside, float thickness, Color color) {
            const float out = outside / scale, line = thickness / scale;
            const float width = size.width + 2 * out, height = size.height + 2 * out;
            Paint look = paint;
            look.color = {color.r, color.g, color.b, paint.color.a};
            for (const float y : {-out, size.height + out - line}) renderer.fill({-out, y, width, line}, look);
            for (const float x : {-out, size.width + out - line}) renderer.fill({x, -out, line, height}, look);
        };
        frame(3, 5, kBlack);
        frame(2, 3, kWhite);
    }

 private:
    bool left_ = false;
};

/// The one where the keys are now keeps its place, also when its tap was its last.
void collectStops(Node& node, Scene& scene, const Node* now, std::vector<Node*>& stops) {
    if (!node.visible()) return;
    const auto* button = dynamic_cast<Button*>(&node);
    const bool isStop = dynamic_cast<EditBox*>(&node) || (button && (button->enabled() || button == now));
    if (isStop && canBeTapped(node, scene)) stops.push_back(&node);
    for (const auto& child : node.children()) collectStops(*child, scene, now, stops);
}

/// False when it can't move that way.
bool scroll(ScrollView& view, float notches) {
    constexpr float kNotch = 90;
    if (auto* pages = dynamic_cast<PageView*>(&view)) {
        // Pages count from 1, and a turn down, which is negative, goes forward by one page however
        // many notches it has.
        const int next = pages->page() + (notches < 0 ? 1 : -1);
        if (next < 1 || next > pages->pages()) return false;
        return pages->scrollToPage(next), true;
    }
    const bool sideways = view.direction() == Way::horizontal;
    const Size all = view.content().size(), seen = view.size();
    const float room = sideways ? all.width - seen.width : all.height - seen.height;
    if (room <= 0) return false;
    const float now = sideways ? view.percent().x : view.percent().y;
    // Percent of the way that is out of sight: with 1000 of content in a view of 400, room is 600,
    // and one notch up takes 90 / 600 * 100 = 15 off, so 50 becomes 35.
    const float next = std::clamp(now - notches * kNotch / room * 100, 0.0f, 100.0f);
    if (next == now) return false;
    sideways ? view.scrollToPercentHorizontal(next) : view.scrollToPercentVertical(next);
    return true;
}

}  // namespace

void turnInput(Engine& engine, int step) {
    if (!engine.showsScene()) return;
    Node* now = engine.input() ? &engine.input()->inputNode() : nullptr;
    if (dynamic_cast<Mark*>(now)) now = now->parent();
    std::vector<Node*> stops;
    collectStops(*engine.scene(), *engine.scene(), now, stops);
    std::ranges::stable_partition(stops, [](Node* stop) { return dynamic_cast<EditBox*>(stop) != nullptr; });
    const int count = static_cast<int>(stops.size());
    const auto here = std::ranges::find(stops, now);
    // The loop steps before it looks, so this is one step short of the stop that is wanted. When
    // the input is at no stop, step 1 goes from -1 to 0, and step -1 goes from 0 round to the
    // last: with 3 stops, (0 - 1 + 3) % 3 = 2.
    int next = here != stops.end() ? static_cast<int>(here - stops.begin()) : step > 0 ? -1 : 0;
    // A field that takes nothing now is passed over.
    for (int tries = 0; tries < count; ++tries) {
        next = (next + step + count) % count;
        Node* stop = stops[static_cast<std::size_t>(next)];
        if (auto* field = dynamic_cast<EditBox*>(stop)) {
            field->focus();
            if (engine.input() == field) return;
        } else {
            engine.setInput(&stop->add<Mark>());
            // Nobody writes on a button.
            return engine.window.endTyping();
        }
    }
}

void tapBeside(Engine& engine) {
    if (!engine.showsScene()) return;
    constexpr float kMargin = 4, kStep = 40;
    Scene& scene = *engine.scene();
    const Size all = scene.size();
    // Smaller by 1 on each side, so that a box that misses the edge by a fraction still counts as
    // large as the screen.
    const Rect inside{1, 1, all.width - 2, all.height - 2};
    for (float x = kMargin; x < all.width; x += kStep) {
        for (const float y : {all.height - kMargin, all.height / 2, kMargin}) {
            const Node* node = under({x, y}, scene);
            if (!node || !node->boxOnScreen().contains(inside)) continue;
            engine.touches.began(scene, kFinger, {x, y});
            return engine.touches.ended(kFinger, {x, y});
        }
    }
}

void turnWheel(Engine& engine, Vec2 place, float notches) {
    // No notches must end here: a PageView would take 0 for a turn up and go back a page.
    if (!engine.showsScene() || notches == 0) return;
    // At its end a list leaves the wheel to the one that it lies in.
    for (Node* node = under(place, *engine.scene()); node; node = node->parent()) {
        auto* view = dynamic_cast<ScrollView*>(node);
        if (view && view->touchable() && scroll(*view, notches)) return;
    }
}

}  // namespace ink
