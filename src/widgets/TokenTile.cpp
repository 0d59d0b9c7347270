/*
 * Stacks a token's picture, its level badge and a count label on a tile, with a chosen frame that
 * stays hidden until asked for. The constructor builds the parts, and the setters then change them
 * through kept pointers and return the tile for chaining.
 */
#include "widgets/TokenTile.h"

#include <algorithm>

#include "core/Game.h"
#include "ui/Ui.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {

TokenTile::TokenTile(Game& game, int lvl, Size size) : Fluent(game.engine), game_(game), lvl_(lvl) {
    constexpr float kTokenHeight = 112, kBadgeHeight = 80;
    sized(size);
    const Vec2 middle = box().center();
    add<NineSlice>("jade_row.png", size).at(middle);
    frame_ = &add<NineSlice>("token_chosen.png", size).at(middle).hidden().named("chosen");
    token_ = &add<Sprite>(tokenPicture(game, lvl)).at(middle).scaled(size.height * 0.9f / kTokenHeight);
    // Its words stay readable on a small tile.
    const float badge = std::max(size.height * 0.46f, 44.0f) / kBadgeHeight;
    // On a tile 80 high the badge would be 36.8 high, so the least of 44 applies and scales it by
    // 0.55.
    addLevelBadge(game, *this, lvl).anchored(0, 1).at(1, size.height - 1).scaled(badge);
    count_ = &add<Label>("", size.height * 0.21f)
                  .tinted(kFontColor)
                  .outlined(1.5f, kBlack)
                  .anchored(1, 0)
                  .at(size.width - 7, 4)
                  .named("count");
}

TokenTile& TokenTile::count(int count) {
    count_->setText(count < 0 ? "" : join('x', count));
    return *this;
}

TokenTile& TokenTile::coloured(bool coloured) {
    token_->show(tokenPicture(game_, lvl_, coloured));
    return *this;
}

TokenTile& TokenTile::lit(bool lit) {
    frame_->setVisible(lit);
    return *this;
}

}  // namespace shanhe
