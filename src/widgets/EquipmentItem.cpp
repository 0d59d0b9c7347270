/*
 * Draws a piece of equipment in one of three forms, chosen by `type`. Each form sets `block_`, the
 * sprite that carries the name and gives the item its bounds. Only the little form sets `stars_`,
 * and setHun changes that form alone.
 */
#include "widgets/EquipmentItem.h"

#include "core/Game.h"
#include "core/Kinds.h"
#include "core/Texts.h"
#include "rules/Display.h"
#include "ui/Ui.h"
#include "widgets/RoundIcon.h"

namespace shanhe {

EquipmentItem::EquipmentItem(Game& game, EqupType type, const EqupInfo& equp, OnIcon callback) : Fluent(game.engine) {
    const std::string art = join("equp_", equp.id, ".png");
    // A case for a new form has to set `block_` too: the lines after the switch and the getters
    // for the bounds dereference it.
    switch (type) {
        case EQUP_BIG: buildBig(game, art, equp); break;
        case EQUP_LITTLE: buildLittle(art, equp.star); break;
        case EQUP_LIU: block_ = &addRoundIcon(*this, art, 1); break;
    }
    block_->setName(join("equp", equp.id));
    answerPresses(game, *this, *block_, std::move(callback));
}

void EquipmentItem::buildBig(Game& game, const std::string& art, const EqupInfo& equp) {
    constexpr std::array kFrames{"zb-baisey.png", "zb-lvsey.png", "zb-lansey.png", "zb-zisey.png", "zb-chengsey.png"};
    // The labels and the badge hang on this frame and count from its corner, while the art hangs
    // on the item and counts from the item's origin.
    block_ = &add<Sprite>(ranked(kFrames, equp.jie));
    add<Sprite>(art).scaled(2).at(0, 60);
    block_->add<Label>(game.texts.getLanguage(join("equp_name_", equp.id)), 34)
        .tinted({34, 20, 20})
        .at(block_->size().width / 2, 137);
    block_->add<Label>(std::to_string(equp.lvl), 26).tinted({255, 192, 0}).at(318, 36);
    if (const auto badge = professionImage(equp.profession); !badge.empty())
        block_->add<Sprite>(game.texts.getPicNameByLang(badge)).at(47, block_->size().height - 62);
}

void EquipmentItem::buildLittle(const std::string& art, int star) {
    block_ = &add<Sprite>("jnSX_2.png");
    add<Sprite>(art).scaled(0.8f);
    add<Sprite>("ghzb_3.png").at(0, -26);
    stars_ = &add<Group>();
    stars_->add<Label>(std::to_string(star), 20).at(-28, -27);
    stars_->add<Sprite>("fb_star.png").scaled(0.4f).at(-12, -26);
}

EquipmentItem& EquipmentItem::setHun() {
    // The other forms have no stars and stay as they are.
    if (!stars_) return *this;
    auto& shards = block_->add<Sprite>("hj_5.png").at(block_->box().center());
    // Fits the overlay to the block's width: a block of 100 and a picture of 125 give 0.8.
    shards.scaled(block_->size().width / shards.size().width);
    stars_->setVisible(false);
    return *this;
}

}  // namespace shanhe
