/*
 * Builds a popup that shows what one dungeon chapter pays, with a coin amount from the constants
 * above and the shards of one equipment slot below. The chapter's row in "bangpaiconf" gives the
 * slot and the count. piecesOfSlot turns the slot into pieces, and addShards draws each of them
 * with its words. These helpers are free functions that keep no state.
 */
#include "guild/dungeon/RewardJTFuben.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/EquipmentItem.h"
#include "widgets/KingResItem.h"
#include "widgets/Opens.h"
#include "widgets/ShowEquipInfoLayer.h"

namespace shanhe {
namespace {

constexpr Size kBox{560, 430};
constexpr float kMiddle = kBox.width / 2;

}  // namespace

RewardJTFuben::RewardJTFuben(Game& game, int chapter) : Popup(game, kBox, LayerArgs{}, "banner") {
    named("dungeonReward");
    opensAsPage();
    addTitle(text("jiangliyulan"));
    const auto heading = [this](const char* words, float y) {
        box.add<Sprite>("banner_heading.png").at(kMiddle, y);
        box.add<Label>(text(words), 20).tinted(kFontColor).at(kMiddle, y);
    };
    heading("tiaozhanjiangli", 342);
    box.add<KingResItem>(game, RewardItem{.kind = "coin", .count = game.rules.constant.integer("BPFUBEN_COIN_BONUS")})
        .scaled(0.8f)
        .at(kMiddle, 278);
    heading("tongguanjiangli", 212);
    const Value& bonus = game.rules.table("bangpaiconf")["fubenbonus"][chapter];
    // Four pieces stand evenly about the middle of the box: 280 - 165 = 115, then 225, 335 and
    // 445. With another number of pieces the start must change too.
    float x = kMiddle - 165;
    for (const EqupInfo& piece : piecesOfSlot(game, bonus["layoutPos"].toInt())) {
        addShards(game, box, piece, join("x", bonus["count"].toInt()), {x, 140});
        x += 110;
    }
    box.add<Label>(text("tongguanhoutgjl"), 17).tinted({176, 190, 218}).shrunkTo(kBox.width - 60).at(kMiddle, 42);
}

std::string chapterNumber(const Game& game, int chapter) {
    return game.texts.getLanguage("di") + std::to_string(chapter) + game.texts.getLanguage("zhang");
}

std::string chapterName(const Game& game, int chapter) {
    // The texts' numbers run two ahead of the chapters: chapter 1 reads "fuben3".
    constexpr int kNamesBefore = 2;
    return game.texts.getLanguage(join("fuben", chapter + kNamesBefore));
}

std::vector<EqupInfo> piecesOfSlot(const Game& game, int slot) {
    auto pieces = game.force.get_collec_equp_info();
    // The list is this function's own, so erasing from it leaves the player's gallery whole.
    std::erase_if(pieces, [&](const EqupInfo& piece) { return game.rules.equp.conf(piece.id).layoutPos != slot; });
    return pieces;
}

void addShards(Game& game, Node& parent, const EqupInfo& piece, const std::string& words, Vec2 place) {
    parent.add<EquipmentItem>(game, EQUP_LITTLE, piece, opens<ShowEquipInfoLayer>(game, zorder::kPopup, piece))
        .setHun()
        .scaled(0.9f)
        .at(place);
    parent.add<Label>(words, 18).tinted(kFontColor).outlined(1, kBlack).shrunkTo(130).at(place - Vec2{0, 56});
}

}  // namespace shanhe
