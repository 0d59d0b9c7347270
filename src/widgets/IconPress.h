#pragma once

#include <functional>

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

/// What an icon tells its owner.
enum class IconEvent { show, drag };
using OnIcon = std::function<void(IconEvent)>;

struct IconPress {
    /// The part of its size that a pressed icon keeps.
    float scale = 0.96f;
    /// A token is picked up at the first touch and shows itself wherever the finger ends; other icons are dragged up or
    /// down, and show themselves only when the finger ends near its start.
    bool dragsAtOnce = false;
};

/// Lets an icon answer fingers on its art: it clicks, gives way, springs back and tells its owner. What lies below gets
/// the touch too, so that an icon doesn't hold up the list that it lies in.
void answerPresses(Game& game, ink::Node& icon, ink::Node& art, OnIcon callback, IconPress press = {});

}  // namespace shanhe
