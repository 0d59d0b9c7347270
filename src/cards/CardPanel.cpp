/*
 * Draws a card's head, skill icons, values and skill rows, and then the frame, whose depth is
 * known only once the rows stand. With a transformed card, head, attack, life and skill rows come
 * from the mixed card, while rarity, stars, quality and skill icons come from the card as given.
 * The celebrations play on a finished panel that already holds the grown card, so the caller must
 * replace the panel before starting one.
 */
#include "cards/CardPanel.h"

#include "cards/Shine.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Frames.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"

namespace shanhe {
namespace {

constexpr Color kCyan{0, 205, 236}, kGreen{76, 219, 56}, kRed{255, 84, 64};
constexpr Vec2 kHead{66, 404};
constexpr float kFirstRow = 326, kRowStep = 32, kBelowSkills = 34;
// The areas that shine follow the places in addValue() and must move with them. Row 1 stands at
// 326 - 32 = 294, the middle of kQualityRow, which reaches from 278 to 310; row 2 at 262 is the
// middle of kNumbersRow.
constexpr Rect kHeadArea{11, 349, 110, 110}, kStarRow{160, 310, 146, 32}, kQualityRow{10, 278, 296, 32},
    kNumbersRow{10, 246, 296, 32}, kTalentArea{8, 126, 300, 114};

}  // namespace

// StarUpDrawer uses this too, so its preview and the panel colour an ascended talent alike.
void markAscended(SkillRow& row) {
    constexpr Color kAscended{255, 168, 60};
    row.tt.setColor(kAscended);
    row.name.setColor(kAscended);
}

CardPanel::CardPanel(Game& game, const CardInfo& card, bool transformed)
    : Fluent(game.engine), game_(game), card_(transformed ? CardRules::mix(card) : card) {
    anchored(0, 0.5f).sized(kSize);
    addHead(card_);
    const bool ascended = card.star >= kFeiShengStar;
    addSkillIcon(card.s1, ascended ? "jnsj_1.png" : "xq_fumohui.png", 170);
    addSkillIcon(card.s2, "xq_fumohui.png", 258);

    const Texts& texts = game.texts;
    const NamedColor rare = rarity(card.xiyoudu), grade = quality(CardRules::color(card.lvl));
    addValue("xiyoudu", texts.getLanguage(rare.name), rare.color, 0, 0);
    addValue("xingji", ascended ? texts.getLanguage("feisheng") : std::to_string(card.star) + texts.getLanguage("xing"),
             ascended ? kGreen : kCyan, 1, 0);
    addValue("pinzhi", texts.getLanguage(grade.name) + (CardRules::colorlvl(card.lvl) ? "+1" : ""), grade.color, 0, 1);
    const Color numbers = transformed ? kRed : kCyan;
    addValue("xueliang", std::to_string(card_.hp), numbers, 0, 2);
    addValue("gongji", std::to_string(card_.attack), numbers, 1, 2);
    const float bottom = addSkills() - kBelowSkills;
    // Added last but laid beneath the rest by its order of -1. Without skills the bottom is 214 -
    // 34 = 180, and deeper rows pull the frame further down.
    add<NineSlice>("main_pop.png", Size{kSize.width, kSize.height - bottom}).anchored(0, 0).at(0, bottom).above(-1);
}

void CardPanel::addHead(const CardInfo& card) {
    // celebrateStar() swaps heads through here, so the one before must go first.
    if (head_) head_->remove();
    head_ = &add<CardItem>(game_, CARD_FORCE_LITTLE, shared(card)).at(kHead);
    head_->block->setTouchEnabled(false);
}

void CardPanel::addSkillIcon(const std::optional<SkillInfo>& skill, const char* frame, float x) {
    // Without a skill, or with id 0, the frame is drawn empty.
    if (skill && skill->id) {
        const SkillInfo base = game_.rules.skill.info(game_.rules.skill.base(skill->id));
        add<SkillItem>(game_, SKILL_LIU, base).scaled(0.76f).at(x, kHead.y);
    }
    add<Sprite>(frame).at(x, kHead.y);
}

void CardPanel::addValue(const char* caption, const std::string& value, Color color, int column, int row) {
    // Column 1, row 2 comes to x 18 + 148 = 166 and y 326 - 64 = 262.
    const Vec2 at{18 + 148 * static_cast<float>(column), kFirstRow - kRowStep * static_cast<float>(row)};
    auto& name = add<Label>(game_.texts.getLanguage(caption) + ":", 19).tinted(kFontColor).anchored(0, 0.5f).at(at);
    add<Label>(value, 19)
        .tinted(color)
        .anchored(0, 0.5f)
        .shrunkTo(140 - name.size().width)
        .at(at + Vec2{name.size().width + 6, 0});
}

float CardPanel::addSkills() {
    constexpr float kWidth = 280, kGap = 32;
    // Each row begins 32 below the end of the one before. A talent 60 deep ends at 154 and the
    // next row starts at 122; a missing talent leaves its place to the enchanted skill. The result
    // is the lowest edge, or 214 without rows.
    float top = 214, bottom = top;
    const auto addRow = [&](SkillRow::Kind kind, const std::optional<SkillInfo>& skill) -> SkillRow* {
        if (!skill || !skill->id) return nullptr;
        auto& row = add<SkillRow>(game_, kind, *skill, false, kWidth).at(18, top);
        bottom = top - row.depth();
        top = bottom - kGap;
        return &row;
    };
    if (SkillRow* talent = addRow(SkillRow::Kind::talent, card_.s1); talent && card_.star >= kFeiShengStar)
        markAscended(*talent);
    addRow(SkillRow::Kind::enchanted, card_.s2);
    return bottom;
}

void CardPanel::celebrateLevel() {
    shineInTurn(*this, {{kHeadArea, 0.8s, "shengxing_kuang.png"}, {kQualityRow}, {kNumbersRow, 1s}});
}

void CardPanel::celebrateStar(const CardInfo& before) {
    addHead(before);
    // Reads card_ when it runs, so the old card passed in is needed only during this call.
    const auto showNew = [this] { addHead(card_); };
    // card_ has its new star already, so a card that has just reached kFeiShengStar goes on to the
    // ascension's effects.
    if (card_.star < kFeiShengStar) {
        playOnce(*this, {"kapai_shengxing", 20, 0.075s}, kHead, showNew);
        shineInTurn(*this, {{kStarRow}, {kTalentArea, 1s, "shengji_kuang2.png"}}, 1s);
        return;
    }
    playOnce(*this, {"feisheng_xiao", 18, Seconds(1.0 / 12)}, kHead, showNew);
    // The three effects start after 0, 1 and 1.8 seconds and lead the eye from the head over the
    // stars to the talent.
    after(1s, [this] { playOnce(*this, {"feisheng_chang", 12, Seconds(1.0 / 8)}, kStarRow.center()); });
    after(1.8s, [this] { playOnce(*this, {"feisheng_da", 14, Seconds(3.0 / 28)}, kTalentArea.center()); });
}

}  // namespace shanhe
