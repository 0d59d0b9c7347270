/*
 * Lays scenery that covers the whole shape under a card's art. The art starts as the small picture
 * at twice the crop's scale, and sharpen swaps in the full picture at the plain scale.
 */
#include "widgets/CardPicture.h"

#include "ui/Life.h"
#include "ui/Ui.h"

namespace shanhe {

CardPicture::CardPicture(ink::Engine& engine, std::string_view shape, std::string_view scenery, int cardId,
                         const Crop& crop)
    : Fluent(engine, shape), cardId_(cardId), scale_(crop.scale) {
    const ink::Vec2 middle = box().center();
    auto& land = add<ink::Sprite>(scenery).at(middle);
    // The larger ratio covers the shape: a 200x300 shape and 400x400 scenery give max(0.5, 0.75),
    // so the scenery becomes 300 wide and overhangs by 50 on each side.
    land.scaled(std::max(size().width / land.size().width, size().height / land.size().height));
    art_ = &add<ink::Sprite>(ink::join("card_", cardId, "_small.png"))
                .at(middle + ink::Vec2{crop.x, crop.y})
                .scaled(2 * crop.scale)
                .rotated(crop.rotate);
}

void CardPicture::turnTo(const Crop& crop) {
    constexpr ink::Seconds kGlide = 0.2s;
    // A glide still under way would pull against the new one.
    art_->stopActions();
    art_->run(ink::parallel(
        {ink::moveTo(kGlide, box().center() + ink::Vec2{crop.x, crop.y}), ink::scaleTo(kGlide, 2 * crop.scale)}));
}

void CardPicture::sharpen() {
    art_->show(ink::join("card_", cardId_, ".png"));
    art_->setScale(scale_);
    breathe(*art_);
}

}  // namespace shanhe
