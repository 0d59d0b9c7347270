/*
 * Edits the medals of a team by drag and drop. `slots_` holds the choice and is what result()
 * saves; `allmedals_` feeds the list and is fetched again when the player's force changes, which
 * leaves the slots alone. lift() gives a medal to the hand, highlight() marks the slot it would go
 * to, and drop() makes its checks and then calls put(), which changes a slot and redraws it. A
 * slot must have gone through addSlot() before put() can fill it.
 */
#include "teams/UpdateMedalLayer.h"

#include "core/Events.h"
#include "core/Game.h"
#include "nodes/TableView.h"
#include "player/Force.h"
#include "ui/Ui.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

constexpr Size kCell{166, 216};
constexpr float kSlotStep = 230, kSlotsY = 128, kListY = -134;
constexpr Color kName{255, 214, 120};
constexpr Vec2 kRaised{0, 50};
// Counted from 0, so this is the first slot. The constructor fills it with put(), but neither a
// drop nor a tap changes it later.
constexpr std::size_t kLocked = 0;

}  // namespace

UpdateMedalLayer::UpdateMedalLayer(Game& game, int teamno, OnClosed closed)
    : TeamEditor(game, std::move(closed)),
      list_(add<TableView>(Size{size().width, kCell.height}, Way::horizontal)),
      hint_(add<Label>("", 18)),
      hand_(add<DragHand>()),
      news_(game.bus) {
    named("medalEditor");
    const Vec2 middle = center();
    add<NineSlice>("main_pop.png", Size{800, 224}).at(middle.x, middle.y + 118).above(-1);
    add<NineSlice>("panel_plate.png", Size{size().width + 20, kCell.height}).at(middle.x, middle.y + kListY).above(-1);
    addSaveButton(middle - Vec2{0, 278});

    const auto& owned = game.force.getallmedals();
    for (const int cid : game.force.getTeamMedal(teamno)) {
        // Cids that the player doesn't own are left out, as at() below would throw on them; no
        // more are taken than there are slots.
        if (owned.contains(cid) && inteammedals_.size() < slots_.size()) inteammedals_.push_back(cid);
    }
    for (std::size_t place = 0; place < slots_.size(); ++place) {
        addSlot(place);
        put(place, place < inteammedals_.size() ? &owned.at(inteammedals_[place]) : nullptr);
    }
    addList();
}

void UpdateMedalLayer::addSlot(std::size_t place) {
    // Places 0, 1 and 2 come to -230, 0 and 230 from the middle.
    const Vec2 at = center() + Vec2{kSlotStep * (static_cast<float>(place) - 1), kSlotsY};
    add<Sprite>("medal_slot.png").at(at);
    if (place == kLocked) add<Sprite>("icon_lock.png").scaled(1.3f).at(at);
    slots_[place].content = &add<Group>().at(at).named(join("slot", place + 1));
    slots_[place].ring = &add<Sprite>("medal_ring.png").at(at).scaled(0.8f).hidden();
}

void UpdateMedalLayer::put(std::size_t place, const MedalRecord* medal) {
    Slot& slot = slots_[place];
    slot.cid = medal ? medal->cid : 0;
    slot.content->removeChildren();
    if (!medal) {
        const char* words = place == kLocked ? "paiweisaizhuanyong" : "weipeidai";
        slot.content->add<Label>(text(words), 20).tinted(kFontColor).faded(0.7f).at(0, -83);
        return;
    }
    // The callback holds its own copy of the medal, because the caller's record may be gone by the
    // time of a tap. Events other than `show` take the medal out, but not from the locked slot.
    slot.content->add<MedalItem>(game, *medal, [this, place, medal = *medal](IconEvent event) {
        if (event == IconEvent::show) {
            tell(medal);
        } else if (place != kLocked) {
            put(place, nullptr);
        }
    });
    slot.content->add<Label>(MedalItem::getName(game, *medal), 22).tinted(kName).shrunkTo(190).at(0, -83);
}

void UpdateMedalLayer::addList() {
    list_.at(center() + Vec2{0, kListY}).named("medals");
    list_.letLift();
    list_.cellSize(kCell).cellCount([this] { return static_cast<int>(allmedals_.size()); });
    list_.onCell([this](Group& cell, int index) { showMedal(cell, allmedals_[static_cast<std::size_t>(index - 1)]); });
    hint_.tinted(kFontColor).outlined(1, kBlack);
    loadMedals();
    news_.on(event::kForceChanged, [this](const Value&) { loadMedals(); });
}

void UpdateMedalLayer::loadMedals() {
    allmedals_.clear();
    for (const auto& [cid, medal] : game.force.getallmedals()) {
        if (medal.lvl > 0 && medal.id != MedalItem::kCup) allmedals_.push_back(medal);
    }
    list_.reloadDataInPos();
    const bool none = allmedals_.empty();
    // Without medals the hint stands where the list would be, otherwise above it.
    hint_.setText(text(none ? "haimeiyouxunzhang" : "tuodongxunzhang"));
    hint_.at(center() + Vec2{0, none ? kListY : -10.0f});
}

void UpdateMedalLayer::showMedal(Node& cell, const MedalRecord& medal) {
    cell.removeChildren();
    const Vec2 middle{kCell.width / 2, kCell.height / 2};
    cell.add<MedalItem>(game, medal,
                        [this, medal](IconEvent event) {
                            if (hand_.hasCarried()) return;
                            event == IconEvent::drag ? lift(medal) : tell(medal);
                        })
        .at(middle + Vec2{0, 22});
    cell.add<Label>(MedalItem::getName(game, medal), 20).tinted(kName).shrunkTo(150).at(middle.x, 52);
    if (std::ranges::find(inteammedals_, medal.cid) != inteammedals_.end()) {
        cell.add<Label>(text("yipeidai"), 18).tinted({76, 218, 55}).outlined(1, kBlack).at(middle.x, 26);
    }
}

void UpdateMedalLayer::tell(const MedalRecord& medal) {
    MedalItem::showMedal(game, *this, medal).above(zorder::kPopup);
}

void UpdateMedalLayer::lift(const MedalRecord& medal) {
    // Keeps the list from scrolling along with the finger; drop() gives it touches again.
    list_.setTouchEnabled(false);
    hand_.lift(
        hand_.add<MedalItem>(game, medal), kRaised, [this](Vec2 finger) { highlight(slotAt(finger + kRaised)); },
        [this, medal](Vec2 finger) { drop(medal, finger + kRaised); });
}

std::optional<std::size_t> UpdateMedalLayer::slotAt(Vec2 place) const {
    constexpr float kReach = 80;
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        // Each slot takes a square reaching 80 to each side. With centres 230 apart the squares
        // don't touch, so at most one slot fits: 70 beside a centre hits, 90 misses.
        const Vec2 away = place - slots_[i].content->position();
        if (std::abs(away.x) <= kReach && std::abs(away.y) <= kReach) return i;
    }
    return {};
}

void UpdateMedalLayer::highlight(std::optional<std::size_t> slot) {
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        Sprite& ring = *slots_[i].ring;
        const bool shines = slot == i && i != kLocked;
        // A ring already in the right state is left alone, or its pulse would start over with each
        // call while the finger moves.
        if (ring.visible() == shines) continue;
        ring.stopActions();
        ring.scaled(0.8f).setVisible(shines);
        if (shines) ring.run(forever(sequence({scaleTo(0.3s, 1), scaleTo(0.3s, 0.8f)})));
    }
}

void UpdateMedalLayer::drop(const MedalRecord& medal, Vec2 place) {
    // Comes first, as the returns below would otherwise leave the list without touches.
    list_.setTouchEnabled(true);
    highlight({});
    const auto slot = slotAt(place);
    if (!slot) return;
    if (*slot == kLocked) return toast(text("paiweisaixzbngh"));
    // Keeps a medal from being dropped into a second slot; dropping it on the slot it is in is
    // refused as well. A different medal in the target slot is replaced.
    if (std::ranges::find(slots_, medal.cid, &Slot::cid) != slots_.end()) return toast(text("yijingzhuangzaigjn"));
    put(*slot, &medal);
}

Value UpdateMedalLayer::result() {
    auto cids = Value::list();
    for (const Slot& slot : slots_) cids.add(slot.cid);
    return cids;
}

}  // namespace shanhe
