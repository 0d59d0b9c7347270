/*
 * Lets the player drag skills onto cards in copies of his cards and skills, taken when the editor
 * opens. A link is kept on both sides, as the card's `s2` and the skill's `ccid`, and attach() and
 * detach() keep the two in step. A drag goes from a cell's callback through lift() to the hand;
 * drop() then changes the copies and redraws both rows. The filters rebuild `scroll_`, the cids
 * behind the lower row. result() reads the links from the skills' side.
 */
#include "teams/SkillEditLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "rules/Rules.h"
#include "ui/FitText.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/ShowCardInfoLayer.h"
#include "widgets/ShowFuMoInfoLayer.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Size kCardCell{130, 140}, kSkillCell{174, 240};
/// The finger doesn't hide what it carries.
constexpr Vec2 kRaised{0, 50};

}  // namespace

class SkillEditLayer::CardCell : public Group {
 public:
    using Group::Group;

    // A cell can be shown again for another card, so the old children go first and both pointers
    // are set anew. isUnder() and highlight() need a show() before them.
    void show(Game& game, const CardInfo& card, CardItem::Callback callback) {
        removeChildren();
        const Vec2 middle{kCardCell.width / 2, kCardCell.height / 2};
        card_ = &add<CardItem>(game, CARD_FORCE_LITTLE, shared(card), std::move(callback), true).at(middle);
        frame_ = &add<Sprite>("touxiangbiankuang1.png").at(middle).hidden();
    }
    bool isUnder(Vec2 place) const { return card_->block->hit(place); }
    void highlight(bool on) { frame_->setVisible(on); }

 private:
    CardItem* card_ = nullptr;
    Sprite* frame_ = nullptr;
};

SkillEditLayer::SkillEditLayer(Game& game, int, OnClosed closed)
    : TeamEditor(game, std::move(closed)),
      cards_(add<TableView>(Size{size().width, kCardCell.height}, Way::horizontal)),
      skills_(add<TableView>(Size{size().width, kSkillCell.height}, Way::horizontal)),
      filters_(add<FilterBar>(game,
                              std::vector<FilterBar::Filter>{{"xiyoudu", FilterMenu::Set::rarity},
                                                             {"dengji", FilterMenu::Set::skillLevel},
                                                             {"zhonglei", FilterMenu::Set::skillClass},
                                                             {"shijizi", FilterMenu::Set::trigger}},
                              [this] { reloadRankS(); })),
      empty_(add<Label>(text("zanwukexuanjineng"), 30)),
      hand_(add<DragHand>()) {
    named("skillEditor");
    const Vec2 middle = center();
    add<NineSlice>("panel_plate.png", Size{size().width + 20, kCardCell.height + 6})
        .at(middle.x, middle.y + 142)
        .above(-1);
    cards_.at(middle.x, middle.y + 142).named("cardRow");
    skills_.at(middle.x, middle.y - 150).named("skillRow");
    filters_.at(middle.x - 330, middle.y + 28);
    addSaveButton({middle.x + 330, middle.y + 28});
    empty_.tinted(kFontColor).outlined(1, kBlack).at(middle - Vec2{0, 140});

    add<Label>(text("tuodongjineng"), 18).tinted(kFontColor).outlined(1, kBlack).at(middle.x, middle.y - 18);

    for (const auto& [cid, record] : game.force.getallcards()) allcards_.push_back(game.force.getCardInfoByCID(cid));
    allcards_ = globalRankCardsForce(std::move(allcards_));
    for (const auto& [cid, record] : game.force.getallskills()) {
        // Skills that isheroskill() picks out stay out of this copy, so they are neither listed
        // nor saved here; UpdateHeroSkillLayer offers them.
        if (!game.rules.skill.isheroskill(record.id)) allskills_.push_back(game.force.getSkillInfoByCID(cid));
    }
    allskills_ = globalRankSkillsForce(std::move(allskills_));

    for (TableView* list : {&cards_, &skills_}) list->letLift();
    cards_.cellSize(kCardCell).cellCount([this] { return static_cast<int>(allcards_.size()); });
    cards_.onCell<CardCell>([this](CardCell& cell, int index) { showCard(cell, index); });
    cards_.reloadData();
    skills_.cellSize(kSkillCell).cellCount([this] { return static_cast<int>(scroll_.size()); });
    skills_.onCell(
        [this](Group& cell, int index) { showSkill(cell, skill(scroll_[static_cast<std::size_t>(index - 1)])); });
    // Fills `scroll_` and draws the lower row for the first time, so it has to come after that
    // row's cell functions are set.
    reloadRankS();
    every(0s, [this] { scrollAtEdges(); });
}

// The cid must be one from `allskills_`. The reference leads into the vector, so a change made
// through it reaches result().
SkillInfo& SkillEditLayer::skill(int cid) {
    return *std::ranges::find(allskills_, cid, &SkillInfo::cid);
}

void SkillEditLayer::reloadRankS() {
    scroll_.clear();
    // The numbers follow the order of the filters in the constructor: 0 rarity, 1 level, 2 class,
    // 3 trigger. A skill has to pass all four.
    for (const SkillInfo& skill : allskills_) {
        if (filters_.lets(0, skill.xiyoudu) && filters_.lets(1, skill.lvl) && filters_.lets(2, skill.klass) &&
            filters_.lets(3, skill.t))
            scroll_.push_back(skill.cid);
    }
    skills_.reloadData();
    empty_.setVisible(scroll_.empty());
}

void SkillEditLayer::showCard(CardCell& cell, int index) {
    const CardInfo& card = allcards_[static_cast<std::size_t>(index - 1)];
    cell.show(game, card, [this, card](CardItem::Event event, const Touch&) {
        if (event == CardItem::Event::drag && card.s2 && !hand_.hasCarried()) {
            lift(skill(card.s2->cid), From::card);
        } else if (event == CardItem::Event::showcard && !hand_.hasCarried()) {
            engine().scene()->add<ShowCardInfoLayer>(game, card).above(zorder::kPopup);
        }
    });
}

void SkillEditLayer::showSkill(Group& cell, const SkillInfo& skill) {
    cell.removeChildren();
    const Vec2 middle{kSkillCell.width / 2, kSkillCell.height / 2};
    cell.add<NineSlice>("ghzgj_3.png", Size{kSkillCell.width - 8, kSkillCell.height}).at(middle);
    cell.add<Label>(text(join("skill_name_", skill.id)), 20).tinted(kFontColor).shrunkTo(150).at(middle.x, 214);
    const auto tell = [this, skill](IconEvent event) {
        if (hand_.hasCarried()) return;
        if (event == IconEvent::drag) return lift(skill, From::list);
        engine().scene()->add<ShowFuMoInfoLayer>(game, skill).above(zorder::kPopup);
    };
    cell.add<SkillItem>(game, SKILL_BIG, skill, tell, true).scaled(0.53f).at(middle.x, 142);
    if (skill.ccid > 0 && game.force.get_my_card_by_cid(skill.ccid)) {
        cell.add<CardItem>(game, FRIEND_LITTLE, shared(game.force.getCardInfoByCID(skill.ccid)))
            .scaled(0.6f)
            .at(middle.x, 42);
        return;
    }
    auto& effect = cell.add<Label>(game.rules.skill.skillDesc(skill.lvl, skill.id, game.texts), 14);
    fitText(effect.tinted({214, 190, 156}), {138, 78}).at(middle.x, 49);
}

// The rows stand still while a skill is carried, until drop() frees them. The skill is captured by
// value, as the cell it came from may be refilled before the drop.
void SkillEditLayer::lift(const SkillInfo& skill, From from) {
    holdLists(true);
    hand_.lift(
        hand_.add<SkillItem>(game, SKILL_LITTLE, skill).scaled(0.6f), kRaised,
        [this](Vec2 finger) { highlight(aimedAt(finger)); },
        [this, skill, from](Vec2 finger) { drop(skill, from, aimedAt(finger)); });
}

void SkillEditLayer::holdLists(bool still) {
    cards_.setTouchEnabled(!still);
    skills_.setTouchEnabled(!still);
}

int SkillEditLayer::aimedAt(Vec2 finger) const {
    const int index = cardAt(finger + kRaised);
    return index ? index : cardAt(finger);
}

// The row is tested first, so a cell scrolled out of it can't be hit. Indexes start at 1, which
// leaves 0 for no card.
int SkillEditLayer::cardAt(Vec2 place) const {
    if (!cards_.hit(place)) return 0;
    for (int index = 1; index <= cards_.count(); ++index) {
        const auto* cell = dynamic_cast<CardCell*>(cards_.cellAtIndex(index));
        if (cell && cell->isUnder(place)) return index;
    }
    return 0;
}

void SkillEditLayer::highlight(int index) {
    for (int other = 1; other <= cards_.count(); ++other) {
        if (auto* cell = dynamic_cast<CardCell*>(cards_.cellAtIndex(other))) cell->highlight(other == index);
    }
}

void SkillEditLayer::scrollAtEdges() {
    constexpr float kEdge = 60, kSpeed = 840;
    if (!hand_.carries()) return;
    const Vec2 place = hand_.finger() + kRaised;
    if (!cards_.hit(place)) return;
    // Near the left edge the row moves right, towards its start; near the right edge it moves
    // left. With 0.05 passed, the step below is 840 * 0.05 = 42.
    const float way = place.x < kEdge ? 1.0f : place.x > size().width - kEdge ? -1.0f : 0.0f;
    if (way == 0) return;
    // The lowest offset shows the row's end: a row 960 wide with content 1300 wide gives -340.
    // Shorter content gives 0, so the row doesn't move.
    const float least = std::min(0.0f, cards_.size().width - cards_.content().size().width);
    const float step = way * kSpeed * static_cast<float>(engine().passed().count());
    cards_.setOffset({std::clamp(cards_.offset().x + step, least, 0.0f), cards_.offset().y});
    // The cards moved under a finger that may be still, so the aim is taken again.
    highlight(aimedAt(hand_.finger()));
}

void SkillEditLayer::drop(const SkillInfo& skill, From from, int index) {
    holdLists(false);
    highlight(0);
    // A skill dragged off a card is freed wherever it lands, even over another card; one from the
    // list needs a card under it.
    if (from == From::card) {
        detach(skill.cid);
    } else if (index) {
        if (!attach(skill.cid, allcards_[static_cast<std::size_t>(index - 1)])) return;
    }
    cards_.reloadDataInPos();
    skills_.reloadDataInPos();
}

bool SkillEditLayer::attach(int cid, CardInfo& card) {
    SkillInfo& skill = this->skill(cid);
    // Checked before anything changes, so a refusal leaves the links as they were. An empty answer
    // lets the skill through, otherwise it is the key of the reason. A card without `s1` is tested
    // with 0.
    if (const auto why = checkSkillSuperposition(card.s1 ? card.s1->id : 0, skill.id); !why.empty()) {
        toast(text(why));
        return false;
    }
    // Both old links go before the new one is made, as detach() sets `ccid` to 0. If skill 7 moves
    // from card 1 to card 2, which carries 9, card 1 loses 7, 9 gets `ccid` 0 and 7 gets 2. `ccid`
    // is set before the copy into `s2`, so both agree.
    detach(cid);
    if (card.s2) detach(card.s2->cid);
    skill.ccid = card.cid;
    card.s2 = skill;
    return true;
}

void SkillEditLayer::detach(int cid) {
    skill(cid).ccid = 0;
    for (CardInfo& card : allcards_) {
        if (card.s2 && card.s2->cid == cid) card.s2.reset();
    }
}

Value SkillEditLayer::result() {
    auto links = Value::list();
    // Freed skills are listed too, with `ccid` 0.
    for (const SkillInfo& skill : allskills_) links.add(Value::map({{"cid", skill.cid}, {"ccid", skill.ccid}}));
    return links;
}

}  // namespace shanhe
