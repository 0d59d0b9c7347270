/*
 * Builds three side views about a card: its transformed numbers, its description with the
 * ascension talent, and a list of recommended skills. Each makes a CardView, fills its content and
 * then names the area whose outside closes it. CardView does the sliding in and out behind a
 * clipping edge and removes itself at the end. The content's origin is the middle of the board's
 * left edge, which the placing of the parts relies on.
 */
#include "cards/CardViews.h"

#include "cards/CardPanel.h"
#include "core/Game.h"
#include "nodes/Clip.h"
#include "nodes/TableView.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"

namespace shanhe {
namespace {

constexpr Size kBox{330, 494};

/// Slides its content in behind an edge that stands beside the card's numbers.
class CardView : public Layer {
 public:
    // The content starts at -340, so a board 330 wide ends at -10 and is wholly clipped. It comes
    // to rest 50 from the edge in a view 400 wide, and 40 from it in one 384 wide.
    CardView(Game& game, const char* name, float width) : Layer(game) {
        constexpr float kLeft = 334, kHeight = 530;
        dim({0, 0, 0, 150}).named(name);
        content_ = &add<Clip>(Size{width, kHeight}).anchored(0, 0).at(kLeft, center().y - kHeight / 2).add<Group>();
        content_->at(-340, kHeight / 2).run(moveTo(0.4s, {width > 390 ? 50.0f : 40.0f, kHeight / 2}).ease(backOut));
    }

    Node& content() { return *content_; }
    /// The usual board, with its title.
    Node& addBox(const std::string& title, float height = kBox.height) {
        // Anchored at the middle of its left edge, so the board grows up and down evenly around
        // the content's origin, whatever its height.
        auto& box = content_->add<NineSlice>("main_pop.png", Size{kBox.width, height}).anchored(0, 0.5f);
        const Vec2 top{kBox.width / 2, height - 34};
        box.add<Sprite>("main_pop_light.png").scaled(0.6f, 0.8f).at(top);
        box.add<Label>(title, 24).tinted(kFontColor).outlined(1, kBlack).at(top);
        return box;
    }
    /// Whatever is touched outside takes the view away.
    void closeBeside(Node& area) {
        // A touch may come while the view is still sliding in. That move is stopped first, or it
        // would pull against the one that leads out. At -400 even a board 330 wide is behind the
        // edge, and only then is the layer removed.
        onTapOutside(area, [this] {
            endTouches();
            content_->stopActions();
            content_->run(
                sequence({moveTo(0.4s, {-400, content_->position().y}).ease(backIn), call([this] { remove(); })}));
        });
    }

 private:
    Group* content_ = nullptr;
};

void addRoundSkill(Game& game, Node& parent, int id, const char* frame, Vec2 place) {
    parent.add<SkillItem>(game, SKILL_LIU, game.rules.skill.info(game.rules.skill.base(id))).scaled(0.76f).at(place);
    parent.add<Sprite>(frame).at(place);
}

}  // namespace

// The panel itself serves as the area to touch beside, so no board is added.
void showTransLayer(Layer& parent, const CardInfo& card) {
    auto& view = parent.add<CardView>(parent.game, "transformedView", 384.0f);
    view.closeBeside(view.content().add<CardPanel>(parent.game, card, true));
}

void showCardMsgLayer(Layer& parent, const CardInfo& card) {
    constexpr float kTitle = 70, kGap = 20, kMargin = 22, kTextLeft = 20;
    Game& game = parent.game;
    auto& view = parent.add<CardView>(game, "attributesView", 400.0f);
    const bool ascended = card.star >= kFeiShengStar;
    auto& how = view.content().add<Label>(view.text(join("card_how_", card.id, ascended ? "_fs" : "")), 19);
    // The text is made before the board because its wrapped height decides the board's; above(1)
    // lifts it over the board that is added later.
    how.tinted(kFontColor).wrapped(294).spaced(4).anchored(0, 1).above(1);

    // The talent is read from a base record raised to kFeiShengStar, not from the player's card,
    // so it can be previewed before the card has ascended.
    CardRecord record = game.rules.card.base(card.id);
    record.star = kFeiShengStar;
    const auto talent = game.rules.card.info(record, &game.force).s1;
    SkillRow* row = nullptr;
    float plate = 0;
    // Without a talent, row stays null and plate 0, and the board ends below the text.
    if (talent && talent->id) {
        row = &view.content().add<SkillRow>(game, SkillRow::Kind::talent, *talent, false, 280.0f).above(1);
        markAscended(*row);
        // 130 for the round icon and the heading, plus whatever the row's own text takes.
        plate = 130 + row->depth();
    }

    // The board is as high as its words, and its middle is the content's origin.
    const float height = kTitle + how.size().height + kGap + plate + kMargin;
    // Text 200 high without a talent gives 70 + 200 + 20 + 0 + 22 = 312. A talent row 60 deep
    // makes plate 190 and the board 502.
    Node& box = view.addBox(view.text("kapaishuxing"), height);
    view.closeBeside(box);
    // The text is a child of the content, so the board's top lies at height / 2: for a board of
    // 312 the text starts at 156 - 70 = 86.
    how.at(kTextLeft, height / 2 - kTitle);
    if (!row) return;
    // Measured from the board's bottom, as its children are. The row belongs to the content
    // instead, so height / 2 is taken off its place at the end.
    const float top = kMargin + plate;
    box.add<NineSlice>("panel_plate.png", Size{304, plate}).at(kBox.width / 2, kMargin + plate / 2);
    addRoundSkill(game, box, talent->id, "jnsj_1.png", {66, top - 50});
    box.add<Label>(view.text("feishengyulan"), 22).tinted(kFontColor).anchored(0, 0.5f).at(128, top - 50);
    row->at(kTextLeft + 6, top - 116 - height / 2);
}

void showCardFitLayer(Layer& parent, const CardInfo& card) {
    // The rows describe the skills at this level, whereas the round icons use the base record.
    constexpr int kLvl = 10;
    static constexpr Size kRow{310, 130};
    Game& game = parent.game;
    auto& view = parent.add<CardView>(game, "recommendedView", 400.0f);
    Node& box = view.addBox(view.text("fumotuijian"));
    const CardConfRow& conf = game.rules.card.conf(card.id);
    // An ascended card without a list of its own falls back to the usual one.
    const bool ascended = card.star >= kFeiShengStar && !conf.feishengpeidai.empty();
    const std::vector<int>& skills = ascended ? conf.feishengpeidai : conf.peidai;

    auto& list = box.add<TableView>(Size{kRow.width, 414}).at(kBox.width / 2, 226).named("skills");
    list.cellSize(kRow).cellCount([count = static_cast<int>(skills.size())] { return count; });
    // Cells are filled after this function may have returned, so the skills must be a list that
    // the rules keep, not a local copy.
    list.onCell([&game, &skills](Group& cell, int index) {
        // The table counts cells from 1: cell 1 shows skills[0]. The cell is emptied first because
        // it may have been filled before.
        const int id = skills[static_cast<std::size_t>(index - 1)];
        cell.removeChildren();
        auto& row = cell.add<NineSlice>("tx_di1.png", Size{kRow.width, kRow.height - 6}).at(cell.box().center());
        addRoundSkill(game, row, id, "xq_fumohui.png", {50, 66});
        const SkillInfo skill = game.rules.skill.info(game.rules.skill.baselvl(id, kLvl));
        row.add<SkillRow>(game, SkillRow::Kind::enchanted, skill, false, 210.0f).scaled(0.9f).at(100, 88);
    });
    list.reloadData();
    view.closeBeside(box);
}

}  // namespace shanhe
