/*
 * Shows what cards and lords can do: skill boards beside a lifted hand card, a popup for a card
 * and another for a lord. A card's popup isn't opened over one that is already there, while a
 * lord's replaces the one before. Opening and closing a card's popup is also told to the lesson.
 * After close, showCard and showHero do nothing.
 */
#include "battle/CardDetails.h"

#include "battle/FightingScene.h"
#include "battle/HeroDetail.h"
#include "battle/playback/Marks.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/ShowCardInfoLayer.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"

namespace shanhe {

using namespace zorder::fight;

namespace {

constexpr char kSkills[] = "skills";

/// What a card may suffer from, in the order in which it is told.
constexpr std::pair<std::string_view, const char*> kSuffering[] = {
    {mark::StateFreezed, "bingdongjs"}, {mark::StateHuo, "zhuoshaojs"}, {mark::StatePoison, "zhongdujs"},
    {mark::StateSilence, "chenmojs"},   {mark::StateCharm, "meihuojs"}, {mark::StateAimed, "jihuojs"},
    {mark::StateConfused, "hunluanjs"}, {mark::StateSeal, "fengyinjs"},
};

// Gives nothing when the card has no skill of that number or the rules don't know its id, so
// callers needn't check either. Number 0 is shown as the talent and 1 as the enchanted skill.
std::optional<SkillInfo> skillOf(const CardData& card, std::size_t number, const SkillRules& rules) {
    if (number >= card.skills.size() || !rules.data().contains(card.skills[number].id)) return {};
    return rules.info(rules.baselvl(card.skills[number].id, card.skills[number].lvl));
}

/// One skill of a card, on a board of its own.
void addSkill(Node& parent, Game& game, SkillRow::Kind kind, const std::optional<SkillInfo>& skill, bool ranked,
              Vec2 place) {
    // A missing skill gets no board, and the other one keeps its place.
    if (!skill) return;
    auto& panel = parent.add<NineSlice>("fb_bordDi2.png", Size{330, 170}).at(place);
    panel.add<SkillItem>(game, SKILL_LIU, *skill).at(62, 104);
    panel.add<SkillRow>(game, kind, *skill, ranked, 200).at(112, 122);
}

}  // namespace

void CardDetails::liftFromHand(CardItem& card) {
    fight_.engine().sound.play(fight_.game.sounds.sfx("Click"));
    // The card keeps its x, so it rises straight out of the hand. Its old place isn't kept here:
    // CardDrag notes it before this call.
    card.at(card.position().x, fight_.box().center().y - 46).scaled(0.6f).rotated(0).above(kSelectedCard);
    card.shadow->setVisible(true);

    constexpr float kAside = 300, kRoom = 500;
    // The boards go to the right unless less than 500 is left there. In a battle 1136 wide, a card
    // at 600 has them on the right and one at 700 on the left.
    const float x = card.position().x + kRoom > fight_.size().width ? -kAside : kAside;
    // The group is a child of the card and moves with it, and hideSkills finds it by this name.
    auto& skills = card.add<Group>().scaled(1.4f).named(kSkills);
    const SkillRules& rules = fight_.game.rules.skill;
    const CardData& data = card.getCardData();
    addSkill(skills, fight_.game, SkillRow::Kind::talent, skillOf(data, 0, rules), data.isPaiweisai, {x, 96});
    addSkill(skills, fight_.game, SkillRow::Kind::enchanted, skillOf(data, 1, rules), data.isPaiweisai, {x, -94});
}

void CardDetails::hideSkills(CardItem& card) {
    mark::remove(card, kSkills);
}

void CardDetails::close() {
    // Set before the popups go, so that nothing their removal sets off can open a new one.
    isClosed_ = true;
    for (const auto& popup : {m_carddetails_, layerBg_}) {
        if (popup) popup->remove();
    }
}

void CardDetails::showCard(CardData card, Node* over) {
    if (isClosed_) return;
    fight_.engine().sound.play(fight_.game.sounds.sfx("Click"));
    // A token of a battle has no worth and no details.
    if (card.zhanli == 0 || m_carddetails_) return;
    // The skills are looked up on this method's own copy, so the caller's card stays unchanged.
    card.s1 = skillOf(card, 0, fight_.game.rules.skill);
    card.s2 = skillOf(card, 1, fight_.game.rules.skill);
    m_carddetails_ = (over ? *over : fight_).add<ShowCardInfoLayer>(fight_.game, card, [this] {
        fight_.tellLesson(event::kFightTeachCloseCard);
    });
    m_carddetails_->setOrder(kHeroInfo);
    fight_.tellLesson(event::kFightTeachOpenCard);
}

void CardDetails::show(const CardItem& card) {
    // Only a card at war has its health and attack swapped for the original values; elsewhere the
    // data is shown as it is.
    if (card.typeCard != CARD_ATWAR) return showCard(card.getCardData());
    CardData printed = card.getCardData();
    printed.hp = printed.hpOrigin;
    printed.attack = printed.attackOrigin;
    showCard(std::move(printed));
    // For a token, or after the battle has closed, showCard opens nothing and there is no popup to
    // write on.
    if (!m_carddetails_) return;
    Vec2 place = fight_.box().center() + Vec2{400, 220};
    for (const auto& [name, words] : kSuffering) {
        if (!mark::has(card, name)) continue;
        // Moves down only for marks the card bears, so the lines follow each other without holes:
        // 64 a step for boards 56 high leaves 8 between them.
        place.y -= 64;
        auto& line = m_carddetails_->add<NineSlice>("xinxikuang.png", Size{150, 56}).at(place);
        line.add<Label>(fight_.text(words), 16)
            .tinted(kFontColor)
            .boxed({136, 50}, Align::center)
            .aligned(Align::center)
            .at(line.box().center());
    }
}

void CardDetails::showHero(int chair) {
    if (isClosed_) return;
    fight_.engine().sound.play(fight_.game.sounds.sfx("Click"));
    // A touch on the second lord swaps the popup instead of laying one over the other.
    if (layerBg_) layerBg_->remove();
    layerBg_ = fight_.add<HeroDetail>(fight_, chair);
}

}  // namespace shanhe
