/*
 * Lets the player fill six token slots by dragging levels from a shelf, and empties a slot when it
 * is touched. A change shows at once and goes to callback_ as the complete list of levels, before
 * it is confirmed; reloadSlots can set the slots back to the player's state. A drag runs from
 * pickUp through drag to drop, tied together by dragged_, the level on the finger or 0. While that
 * is set, no second drag starts, no slot can be emptied and the shelf isn't rebuilt.
 */
#include "teams/LingpaiEditLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr float kSlotStep = 139, kSlotsAbove = 128, kShelfBelow = 158;
constexpr Size kSlot{80, 100}, kCell{97, 132};
/// The finger hides neither what it carries nor where that would land.
constexpr Vec2 kLoad{0, 50}, kLanding{0, 100};
constexpr float kAtRest = 0.8f;

}  // namespace

LingpaiEditLayer::LingpaiEditLayer(Game& game, int teamno, OnChanged callback)
    : Page(game, {.background = "jade_page.png"},
           [this] {
               // The copy is needed because remove() may end the page's life and callback_ with
               // it. The page goes first, since the scene's callback holds back a re-entry as long
               // as its editor is there.
               const OnChanged closed = callback_;
               remove();
               closed({});
           }),
      teamno_(teamno),
      callback_(std::move(callback)),
      shelf_(add<Group>()) {
    named("tokenEditor");
    add<NineSlice>("jade_panel.png", Size{6 * kSlotStep + 40, 190}).at(center() + Vec2{0, kSlotsAbove - 6});
    for (int number = 1; number <= kSlots; ++number) addSlot(number);
    add<Sprite>("jade_heading.png").at(center() - Vec2{0, 4}).scaled(1.7f, 1.1f);
    add<Label>(text("tuozhuailingpai"), 20).tinted(kFontColor).outlined(1, kBlack).at(center() - Vec2{0, 4});
    shelf_.at(center() - Vec2{0, kShelfBelow}).above(1);
    reloadSlots();
    reloadLingpaiList();
}

void LingpaiEditLayer::addSlot(int number) {
    Slot& slot = slots_[static_cast<std::size_t>(number - 1)];
    // Subtracting 3.5 centres the six slots: number 1 stands 2.5 steps, or 347.5, left of the
    // centre and number 6 as far to the right.
    const Vec2 place = center() + Vec2{kSlotStep * (static_cast<float>(number) - 3.5f), kSlotsAbove + 8};
    auto& frame = add<NineSlice>("jade_field.png", kSlot).at(place).named(join("tokenSlot", number));
    slot.frame = &frame;
    slot.content = &add<Group>().at(place);
    slot.ring = &add<NineSlice>("token_chosen.png", Size{120, 130}).at(place).scaled(kAtRest).hidden();
    TouchListener touch;
    touch.began = [this, &slot](const Touch&) {
        // An empty slot has nothing to give back, and during a drag the slots must stay as they
        // are for the drop.
        if (slot.lvl == 0 || dragged_) return false;
        show(slot, 0);
        tell();
        return true;
    };
    frame.setTouch(std::move(touch));
}

void LingpaiEditLayer::reloadSlots() {
    // The player's state names tokens by cid, while the slots hold levels. A list shorter than
    // six, or a cid without a record, leaves the slot empty.
    const std::vector<int>& cids = game.force.getTeamToken(teamno_);
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        const TokenRecord* token = i < cids.size() ? game.force.get_my_token_by_cid(cids[i]) : nullptr;
        show(slots_[i], token ? token->lvl : 0);
    }
}

void LingpaiEditLayer::show(Slot& slot, int lvl) {
    slot.lvl = lvl;
    slot.content->removeChildren();
    if (lvl == 0) return;
    slot.content->add<Sprite>(tokenPicture(game, lvl)).scaled(0.72f).named(join("worn", lvl));
    slot.content->add<Label>(nameOf(lvl), 17).tinted(kFontColor).outlined(1, kBlack).shrunkTo(132).at(0, -68);
}

std::string LingpaiEditLayer::nameOf(int lvl) const {
    return join(lvl, text("lingpaijiwenzi"), text(game.rules.token.conf(lvl).name));
}

void LingpaiEditLayer::reloadLingpaiList() {
    // Removing the children would also take the cell whose listener follows the finger, so during
    // a drag the rebuild is only noted, and drop makes up for it.
    isStale_ = dragged_ != 0;
    if (isStale_) return;
    shelf_.removeChildren();
    for (const TokenLevelGroup& group : TokenRules::getArrayByLvl(game.force.getalltokens())) addShelfCell(group);
}

void LingpaiEditLayer::addShelfCell(const TokenLevelGroup& group) {
    constexpr int kPerRow = 9;
    // Levels start at 1 and fill rows of nine about the shelf's middle. Level 1 lands in column 0,
    // row 0, at (-388, 66); level 14 in column 4, row 1, at (0, -66).
    const int lvl = group.lvl, column = (lvl - 1) % kPerRow, row = (lvl - 1) / kPerRow;
    const Vec2 place{(static_cast<float>(column) - 4) * kCell.width, (0.5f - static_cast<float>(row)) * kCell.height};
    const bool has = group.cntCanUse > 0;
    auto& cell =
        shelf_.add<NineSlice>(has ? "jade_row.png" : "jade_field.png", Size{kCell.width - 3, kCell.height - 3});
    cell.at(place).named(join("shelf", lvl));
    const Vec2 middle = cell.box().center();
    auto& item = cell.add<LingpaiItem>(game, LingpaiItem::MEDAL_BIG, lvl, OnIcon(), group.cntCanUse);
    item.scaled(0.78f).at(middle + Vec2{0, 14});
    cell.add<Label>(nameOf(lvl), 15).tinted(kFontColor).outlined(1, kBlack).shrunkTo(kCell.width - 12).at(middle.x, 15);
    // A level with no token to spare stays on the shelf for show, but gets no count and no touch
    // listener.
    if (!has) return;
    cell.add<Label>(join('x', group.cntCanUse), 17)
        .tinted({255, 226, 150})
        .outlined(1.5f, kBlack)
        .anchored(1, 0)
        .at(kCell.width - 12, 28);
    TouchListener touch;
    touch.began = [this, lvl](const Touch&) {
        if (dragged_) return false;
        pickUp(lvl);
        return true;
    };
    touch.moved = [this](const Touch& at) { drag(at); };
    touch.cancelled = [this](const Touch& at) { drop(at, false); };
    touch.ended = [this, lvl](const Touch& at) {
        drop(at, true);
        LingpaiItem::showMedal(game, *this, lvl).above(zorder::kPopup);
    };
    cell.setTouch(std::move(touch));
}

void LingpaiEditLayer::pickUp(int lvl) {
    dragged_ = lvl;
    // Hidden until the first move gives it a place, so a mere tap shows no token.
    load_ = Ref<Node>(add<Sprite>(tokenPicture(game, lvl)).scaled(0.6f).above(zorder::kPopup - 1).hidden());
}

LingpaiEditLayer::Slot* LingpaiEditLayer::slotAt(const Touch& touch) {
    const auto found = std::ranges::find_if(slots_, [&](const Slot& slot) {
        // The tested point lies 100 above the finger. The zone is 120 wide, 20 more than the frame
        // on either side, and takes the finger from 70 below the frame's lower edge to 50 above
        // it. Slots stand 139 apart, so their zones don't overlap.
        const Rect frame = slot.frame->boxOnScreen();
        return Rect{frame.x - 20, frame.y + 30, 120, 120}.contains(touch.place + kLanding);
    });
    return found == slots_.end() ? nullptr : &*found;
}

void LingpaiEditLayer::drag(const Touch& touch) {
    if (!load_) return;
    load_->setPosition(touch.place + kLoad);
    load_->setVisible(true);
    const Slot* under = slotAt(touch);
    for (Slot& slot : slots_) {
        const bool isLit = &slot == under;
        // Only a ring whose state changes is touched; otherwise each small move would start its
        // pulse again.
        if (isLit == slot.ring->visible()) continue;
        slot.ring->setVisible(isLit);
        slot.ring->stopActions();
        slot.ring->setScale(kAtRest);
        if (isLit) slot.ring->run(forever(sequence({scaleTo(0.3s, 1), scaleTo(0.3s, kAtRest)})));
    }
}

void LingpaiEditLayer::drop(const Touch& touch, bool lands) {
    // Cleared before anything else, because reloadLingpaiList would put the rebuild off again
    // while dragged_ is set.
    const int lvl = std::exchange(dragged_, 0);
    if (!lvl) return;
    if (load_) load_->remove();
    for (Slot& slot : slots_) slot.ring->setVisible(false);
    if (isStale_) reloadLingpaiList();
    Slot* slot = lands ? slotAt(touch) : nullptr;
    if (!slot) return;
    // A token already in the slot is simply replaced.
    show(*slot, lvl);
    tell();
}

void LingpaiEditLayer::tell() {
    // All six levels go out in slot order, with 0 for the empty ones, so the place in the list
    // tells the slot: 3, 0, 0, 0, 0, 12 fills the first and the last.
    auto lvls = Value::list();
    for (const Slot& slot : slots_) lvls.add(slot.lvl);
    callback_(lvls);
}

}  // namespace shanhe
