#include "app/Input.h"

#include <algorithm>

#include "nodes/EditBox.h"
#include "nodes/PageView.h"
#include "scene/Scene.h"

namespace ink {
namespace {

/// Who would keep a touch there; null when nobody.
Node* under(Vec2 place, Scene& scene) {
    std::vector<const Node*> asked;
    // What hangs on a scene that may be changed may be changed too.
    return Touches::wouldAsk(scene, place, asked) ? const_cast<Node*>(asked.back()) : nullptr;
}

void collectFields(Node& node, Scene& scene, std::vector<EditBox*>& fields) {
    if (!node.visible()) return;
    auto* field = dynamic_cast<EditBox*>(&node);
    if (field && under(field->boxOnScreen().center(), scene) == field) fields.push_back(field);
    for (const auto& child : node.children()) collectFields(*child, scene, fields);
}

/// False when it can't move that way.
bool scroll(ScrollView& view, float notches) {
    constexpr float kNotch = 90;
    if (auto* pages = dynamic_cast<PageView*>(&view)) {
        const int next = pages->page() + (notches < 0 ? 1 : -1);
        if (next < 1 || next > pages->pages()) return false;
        return pages->scrollToPage(next), true;
    }
    const bool sideways = view.direction() == Way::horizontal;
    const Size all = view.content().size(), seen = view.size();
    const float room = sideways ? all.width - seen.width : all.height - seen.height;
    if (room <= 0) return false;
    const float now = sideways ? view.percent().x : view.percent().y;
    const float next = std::clamp(now - notches * kNotch / room * 100, 0.0f, 100.0f);
    if (next == now) return false;
    sideways ? view.scrollToPercentHorizontal(next) : view.scrollToPercentVertical(next);
    return true;
}

}  // namespace

void turnInput(Engine& engine, int step) {
    if (!engine.showsScene()) return;
    std::vector<EditBox*> fields;
    collectFields(*engine.scene(), *engine.scene(), fields);
    const int count = static_cast<int>(fields.size());
    const auto here = std::ranges::find(fields, engine.input(), [](EditBox* field) -> TextInput* { return field; });
    int next = here != fields.end() ? static_cast<int>(here - fields.begin()) : step > 0 ? -1 : 0;
    // One that takes nothing now is passed over.
    for (int tries = 0; tries < count; ++tries) {
        next = (next + step + count) % count;
        EditBox* field = fields[static_cast<std::size_t>(next)];
        field->focus();
        if (engine.input() == field) return;
    }
}

void tapBeside(Engine& engine) {
    if (!engine.showsScene()) return;
    constexpr int kFinger = -2;
    constexpr float kMargin = 4, kStep = 40;
    Scene& scene = *engine.scene();
    const Size all = scene.size();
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
    if (!engine.showsScene() || notches == 0) return;
    // At its end a list leaves the wheel to the one that it lies in.
    for (Node* node = under(place, *engine.scene()); node; node = node->parent()) {
        auto* view = dynamic_cast<ScrollView*>(node);
        if (view && view->touchable() && scroll(*view, notches)) return;
    }
}

}  // namespace ink
