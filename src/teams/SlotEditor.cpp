/*
 * Shows three slots and, below them, the owned pieces for the chosen slot, using what a Kind
 * supplies: the pieces, their icons and the words. The choice lives in each slot's `cid`; put()
 * changes it and redraws the slot, reloadHeroList() redraws the row, and result() gives the three
 * cids. When the player's force changes, reloadOwned() fetches the pieces again and empties the
 * slots whose piece is gone.
 */
#include "teams/SlotEditor.h"

#include "core/Events.h"
#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kCells = 4;
constexpr float kCellStep = 206, kSlotStep = 230;
constexpr Size kCell{192, 226}, kSlot{136, 136};

}  // namespace

// `kind` is kept by reference and must outlive the editor. `owned_` is filled before the body
// runs, as put() looks pieces up in it.
SlotEditor::SlotEditor(Game& game, const Kind& kind, const std::vector<int>& worn, OnClosed closed)
    : TeamEditor(game, std::move(closed)), kind_(kind), owned_(kind.owned(game)), list_(add<Group>()), news_(game.bus) {
    named("slotEditor");
    const Vec2 middle = center();
    add<NineSlice>("panel_plate.png", Size{size().width + 20, 206}).at(middle.x, middle.y + 118).above(-1);
    if (*kind.hint) add<Label>(text(kind.hint), 18).tinted(kFontColor).outlined(1, kBlack).at(middle - Vec2{0, 2});
    list_.setPosition(middle - Vec2{0, 130});
    addSaveButton(middle - Vec2{0, 278});
    for (int pos = 1; pos <= 3; ++pos) {
        addSlot(pos);
        const auto place = static_cast<std::size_t>(pos - 1);
        put(pos, place < worn.size() ? worn[place] : 0, kind.wornTellMore);
    }
    // Touches the rings of all three slots, so it comes after they are built.
    reloadHeroList(chosen_);
    news_.on(event::kForceChanged, [this](const Value&) { reloadOwned(); });
}

void SlotEditor::addSlot(int pos) {
    const Vec2 place = center() + Vec2{kSlotStep * static_cast<float>(pos - 2), 128};
    auto& button = add<Button>(game, ButtonLook{"force_add.png", {}, {}, true, kSlot}).at(place);
    button.named(join("slot", pos)).onTap([this, pos] { reloadHeroList(pos); });
    const Vec2 inside = button.box().center();
    auto& ring = button.add<NineSlice>("touxiangbiankuang1.png", Size{148, 148}).at(inside);
    slot(pos).ring = &ring;
    slot(pos).content = &button.add<Group>().at(inside);
}

const SlotEditor::Piece* SlotEditor::find(int cid) const {
    const auto piece = std::ranges::find(owned_, cid, &Piece::cid);
    return piece == owned_.end() ? nullptr : &*piece;
}

// A cid that isn't owned counts as 0, so the slot becomes empty and shows its own name in the
// middle; with a piece, the name stands 86 below the icon.
void SlotEditor::put(int pos, int cid, bool tellsMore) {
    Slot& slot = this->slot(pos);
    const Piece* piece = find(cid);
    slot.cid = piece ? cid : 0;
    slot.content->removeChildren();
    if (piece) kind_.addIcon(game, *slot.content, cid, tellsMore);
    const std::string words =
        text(piece ? join(kind_.names, piece->id) : kind_.slots.at(static_cast<std::size_t>(pos - 1)));
    slot.content->add<Label>(words, 20).tinted(kFontColor).outlined(1, kBlack).at(0, piece ? -86.0f : 0.0f);
}

void SlotEditor::reloadOwned() {
    owned_ = kind_.owned(game);
    for (int pos = 1; pos <= 3; ++pos) {
        if (slot(pos).cid && !find(slot(pos).cid)) put(pos, 0, false);
    }
    reloadHeroList(chosen_);
}

void SlotEditor::reloadHeroList(int pos) {
    chosen_ = pos;
    for (int other = 1; other <= 3; ++other) slot(other).ring->setVisible(other == pos);
    list_.removeChildren();
    int count = 0;
    const auto addCell = [&]() -> NineSlice& {
        // Centres the row of four: the cells come to -309, -103, 103 and 309.
        const float x = kCellStep * (static_cast<float>(count++) - (kCells - 1) / 2.0f);
        return list_.add<NineSlice>("fb_bordDi2.png", kCell).at(x, 0);
    };
    for (const Piece& piece : owned_) {
        // At most four pieces are shown; cells left over are drawn locked below.
        if (piece.pos == pos && count < kCells) fillCell(addCell(), piece);
    }
    while (count < kCells) {
        auto& cell = addCell();
        cell.setOpacity(0.6f);
        cell.add<Sprite>("icon_lock.png").at(cell.box().center() + Vec2{0, 14}).scaled(1.4f);
        cell.add<Label>(text("weijiesuo"), 20).tinted(kFontColor).at(cell.box().center() - Vec2{0, 34});
    }
}

void SlotEditor::fillCell(Node& cell, const Piece& piece) {
    const Vec2 middle = cell.box().center();
    const bool worn = piece.cid == slot(piece.pos).cid;
    cell.add<Label>(text(join(kind_.names, piece.id)), 20).tinted(kFontColor).at(middle.x, kCell.height - 30);
    kind_.addIcon(game, cell, piece.cid, true).setPosition(middle + Vec2{0, 14});
    if (worn) {
        auto& mark = cell.add<NineSlice>("ghxz_1.png", Size{84, 30}).at(middle.x, middle.y - 36);
        mark.add<Label>(text("yipeidai"), 16).tinted(kFontColor).at(mark.box().center());
    }
    auto& button = cell.add<Button>(game, worn ? Plate::other : Plate::main, "");
    button.setSize({130, 44});
    button.titled(text(worn ? "xiexia" : "zhuangbei"))
        .at(middle.x, 36)
        .named(join(worn ? "takeOff" : "putOn", piece.id));
    // Cid 0 takes a worn piece off. Position and cid are captured by value, since reloadOwned()
    // replaces the vector that `piece` lies in. Putting on replaces whatever the slot held, and as
    // a piece has one position, it can't be put into two slots.
    button.onTap([this, pos = piece.pos, cid = worn ? 0 : piece.cid] {
        put(pos, cid, false);
        reloadHeroList(pos);
    });
}

Value SlotEditor::result() {
    auto cids = Value::list();
    for (const Slot& slot : slots_) cids.add(slot.cid);
    return cids;
}

}  // namespace shanhe
