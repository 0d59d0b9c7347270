/*
 * Finds nodes by a path of names among those that are visible, and tells whether a tap would land
 * on one. The lookup walks the tree depth first, and the tap test goes through the scene's
 * children from the last to the first and then compares whoever would be asked with the target.
 */
#include "tutorial/Targets.h"

#include <ranges>

#include "nodes/Button.h"
#include "scene/Engine.h"

namespace shanhe {

void eachShown(ink::Node& from, std::string_view path, const std::function<void(ink::Node&)>& visit) {
    const std::string_view name = path.substr(0, path.find('/'));
    for (const auto& child : from.children()) {
        if (!child->visible()) continue;
        if (child->name() != name) {
            // A node of another name is looked through with the path unshortened, so levels
            // between two names may be left out of it.
            eachShown(*child, path, visit);
        } else if (name == path) {
            visit(*child);
        } else {
            eachShown(*child, path.substr(name.size() + 1), visit);
        }
    }
}

ink::Node* findShown(ink::Node& from, std::string_view path) {
    ink::Node* found = nullptr;
    // Every hit overwrites the one before, so the last one visited wins.
    eachShown(from, path, [&](ink::Node& node) { found = &node; });
    return found;
}

bool isPartOf(const ink::Node* node, const ink::Node& whole) {
    while (node && node != &whole) node = node->parent();
    return node != nullptr;
}

bool isEnabled(const ink::Node& target) {
    const auto* button = dynamic_cast<const ink::Button*>(&target);
    const ink::Vec2 middle = target.boxOnScreen().center();
    const ink::Size screen = target.screen();
    return (!button || button->enabled()) && ink::Rect{0, 0, screen.width, screen.height}.contains(middle);
}

bool canBeTapped(const ink::Node& scene, const ink::Node& target, const ink::Node* layer) {
    if (!isEnabled(target)) return false;
    std::vector<ink::Node*> asked;
    for (const auto& child : std::views::reverse(scene.children())) {
        if (!layer && ink::Touches::wouldAsk(*child, target.boxOnScreen().center(), asked)) break;
        // The layer is compared after the touch test, so it and what lies above it are skipped. If
        // it isn't among the children, nobody is asked and the answer is false.
        if (child.get() == layer) layer = nullptr;
    }
    return std::ranges::any_of(asked, [&](const ink::Node* node) { return isPartOf(node, target); });
}

}  // namespace shanhe
