/*
 * Covers the screen with one card and switches between its plain and its transformed form. The
 * constructor works out both forms once, then build() draws the one that showsTransformed_ picks.
 * The switch button flips that flag and calls build() again, which replaces the whole panel held
 * in content_. A tap beside the buttons removes the layer and runs the given callback, while the
 * sources button merely hides it.
 */
#include "widgets/ShowCardInfoLayer.h"

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"
#include "widgets/Sources.h"

namespace shanhe {
namespace {

constexpr Size kPanel{880, 530};
constexpr Color kCyan{0, 205, 236}, kGreen{76, 218, 55}, kGold{243, 210, 79};

}  // namespace

ShowCardInfoLayer::ShowCardInfoLayer(Game& game, const CardData& card, std::function<void()> closed)
    : Layer(game), plain_(card), transformed_(card) {
    // Overwrites just the CardInfo part with the mixed card; what CardData adds to it stays as
    // copied from the given card.
    static_cast<CardInfo&>(transformed_) = CardRules::mix(card);
    dim(kDim).above(zorder::kToast).named("cardInfo");
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    TouchListener touch;
    touch.ended = [this, closed = std::move(closed)](const Touch&) {
        remove();
        if (closed) closed();
    };
    setTouch(std::move(touch));
    build();
}

void ShowCardInfoLayer::build() {
    // Face, numbers, skills and buttons hang on the one panel, so removing it clears the old form.
    // On the first call there is none yet.
    if (content_) content_->remove();
    auto& panel = add<NineSlice>("main_pop.png", kPanel).at(center());
    content_ = &panel;
    auto& face = panel.add<CardItem>(game, CARD_SHOW_INFO, shared(showsTransformed_ ? transformed_ : plain_));
    face.sharpen();
    face.scaled(0.84f).at(186, kPanel.height / 2 - 10);
    face.block->setTouchEnabled(false);
    if (showsTransformed_) face.setTransColor();
    addNumbers(panel);
    // Both forms show the skills of plain_; the switch doesn't alter them.
    addSkill(panel, plain_.s1, true, 300);
    addSkill(panel, plain_.s2, false, 178);
    addButtons(panel);
}

void ShowCardInfoLayer::addNumbers(Node& panel) const {
    const CardData& card = showsTransformed_ ? transformed_ : plain_;
    // Puts a fixed white text in place of stars and quality; the other four values stay readable.
    const bool hidden = plain_.isPaiweisai;
    const auto pair = [&](const char* caption, const std::string& value, Color color, int column, int row) {
        // Column 1, row 2 gives x 400 + 222 = 622 and y 468 - 80 = 388.
        const Vec2 at{400 + 222 * static_cast<float>(column), 468 - 40 * static_cast<float>(row)};
        panel.add<Label>(text(caption) + ":", 21).tinted(kFontColor).anchored(0, 0.5f).at(at);
        panel.add<Label>(value, 21).tinted(color).anchored(0, 0.5f).shrunkTo(144).at(at + Vec2{76, 0});
    };
    const NamedColor rare = rarity(card.xiyoudu), grade = quality(CardRules::color(card.lvl));
    const bool ascended = card.star >= kFeiShengStar;
    const std::string stars = ascended ? text("feisheng") : std::to_string(card.star) + text("xing");
    const std::string level = text(grade.name) + (CardRules::colorlvl(card.lvl) == 1 ? "+1" : "") + "(" +
                              text("xji", {{"lvl", card.lvl}}) + ")";
    const Color numbers = showsTransformed_ ? kGreen : kCyan;
    pair("xiyoudu", text(rare.name), rare.color, 0, 0);
    pair("xingji", hidden ? text("pwzs") : stars, hidden ? kWhite : ascended ? kGreen : kCyan, 1, 0);
    pair("pinzhi", hidden ? text("pwzs") : level, hidden ? kWhite : grade.color, 0, 1);
    pair("zhanli", std::to_string(card.zhanli), kGold, 1, 1);
    pair("gongji", std::to_string(card.attack), numbers, 0, 2);
    pair("xueliang", std::to_string(card.hp), numbers, 1, 2);
}

void ShowCardInfoLayer::addSkill(Node& panel, const std::optional<SkillInfo>& skill, bool talent, float y) const {
    panel.add<NineSlice>("panel_plate.png", Size{470, 112}).at(612, y).named(talent ? "talent" : "enchanted");
    constexpr float kLeft = 430;
    // A missing skill and one with id 0 both count as an empty slot: a bare ring, plus a caption
    // if it is the second slot.
    if (!skill || skill->id == 0) {
        panel.add<Sprite>("kpxq_3.png").scaled(0.8f).at(kLeft, y);
        if (!talent) panel.add<Label>(text("weifumo"), 20).tinted(kFontColor).faded(0.7f).anchored(0, 0.5f).at(486, y);
        return;
    }
    // The icon is drawn from the base skill, while the row beside it gets the skill itself.
    const SkillInfo base = game.rules.skill.info(game.rules.skill.base(skill->id));
    panel.add<SkillItem>(game, SKILL_LIU, base).scaled(0.8f).at(kLeft, y);
    panel
        .add<SkillRow>(game, talent ? SkillRow::Kind::talent : SkillRow::Kind::enchanted, *skill, plain_.isPaiweisai,
                       350.0f)
        .at(kLeft + 56, y + 22);
}

void ShowCardInfoLayer::addButtons(Node& panel) {
    const bool fighting = game.scenes.runningName() == "FightingScene";
    // During a fight this button stands alone at x 612, halfway between 500 and 724, the places of
    // the two buttons otherwise.
    panel.add<Button>(game, Plate::other, text(showsTransformed_ ? "chakanyuanshi" : "chakanbianshen"))
        .at(fighting ? 612 : 500, 72)
        .onTap([this] {
            showsTransformed_ = !showsTransformed_;
            build();
        });
    if (fighting) return;
    panel.add<Button>(game, Plate::other, text("huoqutujing")).at(724, 72).onTap([this] { showSources(); });
}

void ShowCardInfoLayer::showSources() {
    // Hidden and not removed, so that the callback handed on can show it again.
    setVisible(false);
    generateGetResLayer(game, *game.engine.scene(), {.kind = Wanted::Kind::card, .id = plain_.id},
                        safe([this] { setVisible(true); }))
        .above(zorder::kPopup);
}

}  // namespace shanhe
