/*
 * Stacks the city's pictures about the middle of the layer, the nearer over the farther, and sets
 * embers at the middle of its lower edge.
 */
#include "hub/HubCity.h"

#include "core/Game.h"
#include "nodes/Particles.h"
#include "ui/Ui.h"

namespace shanhe {

HubCity::HubCity(Game& game) : Layer(game) {
    add<Sprite>("zc_beijing_p1.png").at(center());
    // Far things drift, so that the picture has depth.
    const Tween away = moveBy(11s, {8, 0}).ease(sineInOut);
    // Eight points over and back take 22 seconds.
    add<Sprite>("hub_far.png").scaled(1.05f).at(center()).run(forever(sequence({away, away.reversed()})));
    add<Sprite>("hub_quarter.png").at(center() + Vec2{-168, -60});
    add<Sprite>("hub_quay.png").at(center() + Vec2{-158, -262});
    add<Particles>("embers.plist").at(center().x, 0);
}

}  // namespace shanhe
