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
    CardView(Game& game, const char* name, float width) : Layer(game) {
        constexpr float kLeft = 334, kHeight = 530;
        dim({0, 0, 0, 150}).named(name);
        content_ = &add<Clip>(Size{width, kHeight}).anchored(0, 0).at(kLeft, center().y - kHeight / 2).add<Group>();
        content_->at(-340, kHeight / 2).run(moveTo(0.4s, {width > 390 ? 50.0f : 40.0f, kHeight / 2}).ease(backOut));
    }

    Node& content() { return *content_; }
    /// The usual board, with its title.
    Node& addBox(const std::string& title) {
        auto& box = content_->add<NineSlice>("main_pop.png", kBox).anchored(0, 0.5f);
        box.add<Sprite>("main_pop_light.png").scaled(0.6f, 0.8f).at(kBox.width / 2, 460);
        box.add<Label>(title, 24).tinted(kFontColor).outlined(1, kBlack).at(kBox.width / 2, 460);
        return box;
    }
    /// Whatever is touched outside takes the view away.
    void closeBeside(Node& area) {
        onTapOutside(area, [this] {
            blocking();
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

void showTransLayer(Layer& parent, const CardInfo& card) {
    auto& view = parent.add<CardView>(parent.game, "transformedView", 384.0f);
    view.closeBeside(view.content().add<CardPanel>(parent.game, card, true));
}

void showCardMsgLayer(Layer& parent, const CardInfo& card) {
    Game& game = parent.game;
    auto& view = parent.add<CardView>(game, "attributesView", 400.0f);
    Node& box = view.addBox(view.text("kapaishuxing"));
    view.closeBeside(box);
    const bool ascended = card.star >= kFeiShengStar;
    box.add<Label>(view.text(join("card_how_", card.id, ascended ? "_fs" : "")), 19)
        .tinted(kFontColor)
        .boxed({294, 160})
        .spaced(4)
        .anchored(0, 1)
        .at(20, 424);

    CardRecord record = game.rules.card.base(card.id);
    record.star = kFeiShengStar;
    const auto talent = game.rules.card.info(record, &game.force).s1;
    if (!talent || !talent->id) return;
    box.add<NineSlice>("panel_plate.png", Size{304, 238}).at(kBox.width / 2, 138);
    addRoundSkill(game, box, talent->id, "jnsj_1.png", {66, 204});
    box.add<Label>(view.text("feishengyulan"), 22).tinted(kFontColor).anchored(0, 0.5f).at(128, 204);
    markAscended(box.add<SkillRow>(game, SkillRow::Kind::talent, *talent, false, 280.0f).at(26, 122));
}

void showCardFitLayer(Layer& parent, const CardInfo& card) {
    constexpr int kLvl = 10;
    static constexpr Size kRow{310, 130};
    Game& game = parent.game;
    auto& view = parent.add<CardView>(game, "recommendedView", 400.0f);
    Node& box = view.addBox(view.text("fumotuijian"));
    const CardConfRow& conf = game.rules.card.conf(card.id);
    const bool ascended = card.star >= kFeiShengStar && !conf.feishengpeidai.empty();
    const std::vector<int>& skills = ascended ? conf.feishengpeidai : conf.peidai;

    auto& list = box.add<TableView>(Size{kRow.width, 414}).at(kBox.width / 2, 226).named("skills");
    list.cellSize(kRow).cellCount([count = static_cast<int>(skills.size())] { return count; });
    list.onCell([&game, &skills](Group& cell, int index) {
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
