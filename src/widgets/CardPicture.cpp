#include "widgets/CardPicture.h"

#include "base/Log.h"
#include "nodes/Sprite.h"

namespace shanhe {

CardPicture::CardPicture(ink::Engine& engine, std::string_view shape, std::string_view scenery, int cardId,
                         const Crop& crop)
    : Fluent(engine, shape) {
    const ink::Vec2 middle = box().center();
    auto& land = add<ink::Sprite>(scenery).at(middle);
    land.scaled(std::max(size().width / land.size().width, size().height / land.size().height));
    add<ink::Sprite>(ink::join("card_", cardId, ".png"))
        .at(middle + ink::Vec2{crop.x, crop.y})
        .scaled(crop.scale)
        .rotated(crop.rotate);
}

}  // namespace shanhe
