/*
 * Shows the token bag: a grid of 18 levels above a field that describes the chosen one. The grid's
 * counts and the description are refreshed separately: reset reads what the player owns, while
 * select lights a tile and rebuilds the text from the rules. A level can therefore be chosen and
 * read about without owning a token of it, and coming back to the page keeps the choice.
 */
#include "tokens/TokenShowLayer.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "widgets/LingpaiItem.h"
#include "widgets/RichLabel.h"
#include "widgets/TokenTile.h"

namespace shanhe {
namespace {

constexpr int kInRow = 6, kRows = 3;
constexpr Size kCell{120, 104};
constexpr Size kDetail{724, 178};
constexpr float kMargin = 18;
constexpr Color kGold{239, 208, 113};

/// Always with one decimal.
std::string percent(int tenths) {
    // 125 becomes 12.5 and 5 becomes 0.5. The value must not be negative, or a minus would land
    // behind the point as well.
    return join("[fontColor=F1F1F1]", tenths / 10, '.', tenths % 10, "%[/fontColor]");
}

}  // namespace

TokenShowLayer::TokenShowLayer(Game& game)
    : TokenPanel(game), board_(add<NineSlice>("jade_panel.png", kRoom).at(middle())) {
    named("bag");
    addTiles();
    auto& ground = board_.add<NineSlice>("jade_field.png", kDetail).at(kRoom.width / 2, kMargin + kDetail.height / 2);
    detail_ = &ground.add<Group>().sized(kDetail).at(ground.box().center()).named("detail");
    // Needs both the tiles and detail_, so it can't move further up.
    select(1);
    reset();
}

void TokenShowLayer::addTiles() {
    constexpr float kGap = 6;
    // Six cells of 120 leave 40 of the 760, so 20 on each side. Rows are counted downwards from
    // the top margin.
    const Vec2 corner{(kRoom.width - kCell.width * kInRow) / 2, kRoom.height - kMargin};
    for (int lvl = 1; lvl <= kInRow * kRows; ++lvl) {
        // Level 8 falls into column 1 of row 1, so its middle is at x = 20 + 180 = 200 and y = 512
        // - 156 = 356.
        const auto column = static_cast<float>((lvl - 1) % kInRow), row = static_cast<float>((lvl - 1) / kInRow);
        auto& tile = board_.add<TokenTile>(game, lvl, Size{kCell.width - kGap, kCell.height - kGap});
        tile.at(corner + Vec2{kCell.width * (column + 0.5f), -kCell.height * (row + 0.5f)}).named(join("token", lvl));
        TouchListener touch;
        touch.began = [this, lvl](const Touch&) {
            engine().sound.play(this->game.sounds.sfx("Click"));
            select(lvl);
            return true;
        };
        tile.setTouch(std::move(touch));
        tiles_.push_back(&tile);
    }
}

void TokenShowLayer::reset() {
    const auto owned = TokenRules::getArrayByLvl(game.force.getalltokens());
    for (std::size_t i = 0; i < tiles_.size(); ++i) {
        // Tile and entry are matched by place alone, so the array needs an entry for each of the
        // 18 levels, lowest first.
        const int count = owned[i].cntCanUse;
        tiles_[i]->coloured(count > 0).count(count > 0 ? count : -1);
    }
}

void TokenShowLayer::select(int lvl) {
    for (TokenTile* tile : tiles_) tile->lit(tile->lvl() == lvl);
    showSelectedTigerTally(lvl);
}

void TokenShowLayer::showSelectedTigerTally(int lvl) {
    constexpr float kText = 138, kTable = 508;
    const TokenConfRow& conf = game.rules.token.conf(lvl);
    const std::string name = text(conf.name), level = join(lvl, text("lingpaijiwenzi"));
    // The group is emptied and filled again for each level; the field behind it stays.
    detail_->removeChildren();
    detail_->add<Sprite>("main_pop_light.png").scaled(0.27f, 2).at(70, 90);
    detail_->add<Sprite>(tokenPicture(game, lvl)).scaled(1.1f).at(70, 90);
    detail_->add<Label>(name + level, 26).tinted(kGold).outlined(1, kBlack).anchored(0, 0.5f).at(kText, 146);
    detail_->add<Label>(text("xiangxijieshao") + text(conf.intro), 19)
        .tinted(kFontColor)
        .boxed({kTable - kText - 20, 60})
        .anchored(0, 1)
        .at(kText, 122);

    const FightBonusRow bonus = game.rules.token.caladdUpgrade(lvl);
    // The first bonus is written even when it is 0, the other two only when the level has them.
    std::string words = text("zhandoujiacheng_zhugong") + percent(bonus.hh);
    if (bonus.ch) words += text("zhandoujiacheng_kajiaxue") + percent(bonus.ch);
    if (bonus.ca) words += text("zhandoujiacheng_kajiagong") + percent(bonus.ca);
    detail_->add<RichLabel>(words, RichLabel::Look{.fontSize = 19, .color = kFontColor}).at(kText, 44);

    float y = 132;
    // Name and level once more, as a small table: rows at 132 and 86, each from 508 to 704 of the
    // field's 724.
    for (const auto& [title, value] : {std::pair{"lingpaimingcheng", name}, std::pair{"lingpaidengji", level}}) {
        detail_->add<NineSlice>("jade_row.png", Size{196, 42}).at(kTable + 98, y);
        detail_->add<Label>(text(title), 18).tinted(kFontColor).anchored(0, 0.5f).at(kTable + 12, y);
        detail_->add<Label>(value, 19).tinted(kGold).shrunkTo(96).at(kTable + 142, y);
        y -= 46;
    }
}

}  // namespace shanhe
