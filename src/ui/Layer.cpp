/*
 * Gives a layer the size of the screen and ways to take touches, for itself, around a box or while
 * it closes.
 */
#include "ui/Layer.h"

#include "core/Game.h"
#include "core/ZOrders.h"
#include "nodes/ColorLayer.h"
#include "scene/Engine.h"

namespace shanhe {

Layer::Layer(Game& game) : Fluent(game.engine), Screen(game, *this) {
    setAnchor({0, 0});
    setSize(screen());
}

Layer& Layer::blocking() {
    // An empty listener is enough to hold touches back.
    setTouch({});
    return *this;
}

Layer& Layer::dim(ink::Color color) {
    add<ink::ColorLayer>(color).above(-1).named("dim");
    return blocking();
}

Layer& Layer::onTapOutside(ink::Node& box, std::function<void()> callback) {
    ink::TouchListener touch;
    touch.began = [box = ink::Ref<ink::Node>(box), callback = std::move(callback)](const ink::Touch& touch) {
        // The Ref tells when the box has gone; a tap then does nothing.
        if (box && !box->hit(touch.place)) callback();
        return true;
    };
    setTouch(std::move(touch));
    return *this;
}

void Layer::endTouches() {
    // Another finger may lie on it already.
    engine().touches.cancelInside(*this);
    add<ink::Group>().sized(size()).anchored(0, 0).above(zorder::kToast).touched({});
}

void Layer::shrinkAway(ink::Node& box) {
    // Touches end before the box shrinks, so nothing on it can be pressed during those 0.15
    // seconds.
    endTouches();
    // An action still running could work against the shrinking.
    box.stopActions();
    box.run(
        ink::sequence({ink::scaleTo(ink::Seconds(0.15), 0.01f).ease(ink::backIn), ink::call([this] { remove(); })}));
}

}  // namespace shanhe
