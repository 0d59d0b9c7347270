#pragma once

#include <functional>
#include <string_view>

namespace ink {
class Node;
}

namespace shanhe {

/// Every node of that name that is seen, in the order in which they are drawn. "popup/button" is a button inside a
/// popup.
void eachShown(ink::Node& from, std::string_view path, const std::function<void(ink::Node&)>& visit);
/// The uppermost of them; null when there is none.
ink::Node* findShown(ink::Node& from, std::string_view path);

/// Whether a node is another one, or hangs somewhere on it.
bool isPartOf(const ink::Node* node, const ink::Node& whole);
/// False for a disabled button, and for what lies beside the screen.
bool isEnabled(const ink::Node& target);
/// Whether a tap on its middle would reach it. With a layer of the scene, only what lies below that can keep it off.
bool canBeTapped(const ink::Node& scene, const ink::Node& target, const ink::Node* layer = nullptr);

}  // namespace shanhe
