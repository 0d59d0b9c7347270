#include "widgets/CardPicture.h"

#include "base/Log.h"
#include "ui/Life.h"

namespace shanhe {

CardPicture::CardPicture(ink::Engine& engine, std::string_view shape, std::string_view scenery, int cardId,
                         const Crop& crop)
    : Fluent(engine, shape), cardId_(cardId), scale_(crop.scale) {
    const ink::Vec2 middle = box().center();
    auto& land = add<ink::Sprite>(scenery).at(middle);
    land.scaled(std::max(size().width / land.size().width, size().height / land.size().height));
    art_ = &add<ink::Sprite>(ink::join("card_", cardId, "_small.png"))
                .at(middle + ink::Vec2{crop.x, crop.y})
                .scaled(2 * crop.scale)
                .rotated(crop.rotate);
}

void CardPicture::sharpen() {
    art_->show(ink::join("card_", cardId_, ".png"));
    art_->setScale(scale_);
    breathe(*art_);
}

}  // namespace shanhe
