/*
 * Animates the word of a result, and for a win adds turning rays behind it and a burst in front.
 * The parts are separate children of the layer, put in order by their heights.
 */
#include "ui/Celebration.h"

#include "nodes/Particles.h"
#include "ui/Ui.h"

namespace shanhe {

Sprite& addTitle(Node& layer, const std::string& picture, Vec2 place) {
    auto& title = layer.add<Sprite>(picture).at(place).scaled(2).faded(0).above(2).named("title");
    // It shrinks from 2 to 0.9 and settles at 1, 0.37 seconds in all.
    title.run(parallel({fadeIn(0.15s), sequence({scaleTo(0.3s, 0.9f).ease(sineIn), scaleTo(0.07s, 1)})}));
    return title;
}

Sprite& celebrate(Node& layer, const std::string& picture, Vec2 place) {
    auto& rays = layer.add<Sprite>("result_rays.png").glowing().at(place).scaled(0.1f).faded(0.95f);
    rays.run(scaleTo(0.7s, 1.3f).ease(backOut));
    rays.run(forever(rotateBy(40s, 360)));
    auto& title = addTitle(layer, picture, place);
    // When the word has landed.
    layer.after(0.3s, [&layer, place] {
        auto& flash = layer.add<Sprite>("glow.png").glowing().at(place).scaled(3, 1.5f).above(3);
        // The flash removes itself once it has grown and faded.
        flash.run(sequence({parallel({scaleTo(0.35s, 7, 2.5f), fadeOut(0.35s)}), ink::removeSelf()}));
        layer.add<Particles>("result_sparks.plist").at(place).above(3).removedWhenDone();
    });
    return title;
}

}  // namespace shanhe
