#pragma once

#include "scene/Node.h"

namespace ink {

/// Lets a node be described in one sentence where it is hung: `add<Sprite>("moon.png").at(480, 500).scaled(0.5f)`.
/// Every word hands back the node as what it is.
template <typename Self, typename Base = Node>
class Fluent : public Base {
 public:
    using Base::Base;

    Self& at(Vec2 position) { return Base::setPosition(position), self(); }
    Self& at(float x, float y) { return at({x, y}); }
    Self& anchored(float x, float y) { return Base::setAnchor({x, y}), self(); }
    Self& sized(float width, float height) { return Base::setSize({width, height}), self(); }
    Self& sized(Size size) { return Base::setSize(size), self(); }
    Self& scaled(float scale) { return Base::setScale(scale), self(); }
    Self& scaled(float x, float y) { return Base::setScale({x, y}), self(); }
    Self& rotated(float degrees) { return Base::setRotation(degrees), self(); }
    /// Higher is nearer to the player.
    Self& above(int order) { return Base::setOrder(order), self(); }
    Self& faded(float opacity) { return Base::setOpacity(opacity), self(); }
    Self& tinted(Color color) { return Base::setColor(color), self(); }
    Self& hidden(bool hidden = true) { return Base::setVisible(!hidden), self(); }
    Self& named(std::string name) { return Base::setName(std::move(name)), self(); }
    Self& tagged(int tag) { return Base::setTag(tag), self(); }
    Self& touched(TouchListener listener) { return Base::setTouch(std::move(listener)), self(); }

 protected:
    Self& self() { return static_cast<Self&>(*this); }
};

/// A node that only groups others.
class Group : public Fluent<Group> {
 public:
    using Fluent::Fluent;
};

}  // namespace ink
