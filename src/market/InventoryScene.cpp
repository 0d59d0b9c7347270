/*
 * Shows the bag and one room of the warehouse side by side and moves tokens between them. A drag
 * from the bag goes through pickUp, drag and drop to store, and a tap on a filled slot goes to
 * takeBack; both ask for a count and end in carry, which sends the request and then draws both
 * boards anew. A drag is under way as long as replica_ is set, and marked_ names the slot below
 * it. The room is read from the lit tab, so a tab must be lit before load is called.
 */
#include "market/InventoryScene.h"

#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "ui/CountPicker.h"
#include "ui/Dialog.h"
#include "widgets/LingpaiItem.h"
#include "widgets/TokenTile.h"

namespace shanhe {
namespace {

constexpr int COL_BAG = 5, kRooms = 5;
constexpr Size kCell{80, 98}, kTile{76, 92};
constexpr Size kBoard{COL_BAG * kCell.width + 24, 462};

/// Where a tile lies on its board, counted from 1: five in a row, from the upper left corner.
Vec2 placeOf(int number) {
    const int column = (number - 1) % COL_BAG, row = (number - 1) / COL_BAG;
    return {12 + kCell.width * (static_cast<float>(column) + 0.5f),
            kBoard.height - 54 - kCell.height * (static_cast<float>(row) + 0.5f)};
}

// Asks for a single level, so there is one group at the front or none; an empty group then stands
// for no tokens.
TokenLevelGroup usableOf(const Game& game, int lvl) {
    const auto groups = TokenRules::getArrayCanUseByLvl(game.force.getalltokens(), lvl, lvl);
    return groups.empty() ? TokenLevelGroup{} : groups.front();
}

}  // namespace

InventoryScene::InventoryScene(Game& game, const Value&)
    : FeatureScene(game, "InventoryScene", {.background = "jade_page.png", .lessons = Lessons::none}) {}

void InventoryScene::layOut() {
    constexpr float kTabColumn = 70, kGap = 8;
    // The two boards and the column of tabs between them, 2 * 424 + 70 + 8 = 926 wide, are centred
    // as one.
    const float left = center().x - (2 * kBoard.width + kTabColumn + kGap) / 2;
    bag_ = &addBoard(left + kBoard.width / 2, "wodebeibao").add<Group>();
    const float right = left + kBoard.width * 1.5f + kTabColumn + kGap;
    warehouse_ = &addBoard(right, "cangku").add<Group>();
    for (int room = 1; room <= kRooms; ++room) {
        constexpr Size kTab{64, 64};
        auto& tab = add<Button>(game, tabLook(kTab));
        tab.add<Sprite>(wordPicture(join("warehouse_room", room))).at(tab.box().center());
        tabs_.add(tab)
            .at(right - kBoard.width / 2 - kTabColumn / 2, center().y + 140 - 74 * static_cast<float>(room - 1))
            .named(join("room", room));
    }
    add<Label>(text("cangkutishi"), 19).tinted(kFontColor).outlined(1, kBlack).at(center().x, 34);
    refreshMyPackage();
    tabs_.light(1);
    load();
}

NineSlice& InventoryScene::addBoard(float x, const char* title) {
    auto& board = add<NineSlice>("jade_panel.png", kBoard).at(x, center().y - 34);
    board.add<Sprite>("jade_heading.png").at(kBoard.width / 2, kBoard.height - 30);
    board.add<Label>(text(title), 22).tinted(kFontColor).outlined(1, kBlack).at(kBoard.width / 2, kBoard.height - 30);
    return board;
}

void InventoryScene::onTab(int) {
    // The load and its mark belong to the room that is being left.
    letGo();
    load();
}

void InventoryScene::load() {
    const int room = tabs_.lit();
    game.server.ask(*this, "force#getwarehouse", Value::map({{"warehouseid", room}}), [this, room](const Reply& reply) {
        // The player may have changed tabs since asking: an answer for room 1 is dropped once room
        // 2 is lit.
        if (room != tabs_.lit()) return;
        // Without an answer another room's slots would stand under this one's tab.
        if (reply || shown_ != room) refreshMyWarehouse(reply ? reply.data() : Value());
        if (reply) shown_ = room;
    });
}

void InventoryScene::carry(const char* request, Value data) {
    data.set("warehouseid", tabs_.lit());
    // The reply isn't looked at: after a refusal, too, both sides are shown as they now stand.
    askOnce(request, std::move(data), [this](const Reply&) {
        refreshMyPackage();
        load();
    });
}

void InventoryScene::refreshMyPackage() {
    // The tile that the drag began on is about to be removed, so the drag ends first.
    letGo();
    bag_->removeChildren();
    int number = 0;
    for (const TokenLevelGroup& group : TokenRules::getArrayCanUseByLvl(game.force.getalltokens())) {
        auto& tile = bag_->add<TokenTile>(game, group.lvl, kTile).count(group.cntCanUse).at(placeOf(++number));
        tile.named(join("bag", group.lvl));
        TouchListener touch;
        touch.began = [this, lvl = group.lvl](const Touch& touch) {
            // While the slots are on their way nobody knows what they hold; a second finger steals no load.
            if (replica_ || game.server.isAsking(*this)) return false;
            pickUp(lvl, touch);
            return true;
        };
        touch.moved = [this](const Touch& touch) { drag(touch); };
        touch.ended = touch.cancelled = [this, &tile, lvl = group.lvl](const Touch& touch) { drop(tile, lvl, touch); };
        tile.setTouch(std::move(touch));
    }
}

void InventoryScene::refreshMyWarehouse(const Value& data) {
    // The mark is a child of the group emptied below, and marked_ would go on naming a slot of the
    // old list.
    showZoom(0);
    warehouse_->removeChildren();
    slots_.clear();
    data["warehousedata"].each([&](const Value::Key&, const Value& slot) {
        const int number = static_cast<int>(slots_.size()) + 1, lvl = slot["lvl"].toInt(),
                  count = slot["count"].toInt();
        const bool isFilled = count > 0 && lvl >= 1 && lvl <= TokenRules::kMaxLvl;
        // The branches make different types of node; the cast gives both the common type Node&.
        Node& tile = isFilled ? static_cast<Node&>(warehouse_->add<TokenTile>(game, lvl, kTile).count(count))
                              : warehouse_->add<NineSlice>("jade_field.png", kTile);
        tile.setPosition(placeOf(number));
        tile.setName(join("slot", number));
        // Empty slots are entered too, which keeps the position in slots_ equal to the slot's
        // number less one and lets a load be dragged onto them.
        slots_.push_back(&tile);
        if (!isFilled) return;
        TouchListener touch;
        touch.began = [this, number, lvl, count](const Touch&) {
            if (!replica_ && !game.server.isAsking(*this)) takeBack(number, lvl, count);
            // The touch is taken even when it has no effect.
            return true;
        };
        tile.setTouch(std::move(touch));
    });
}

void InventoryScene::pickUp(int lvl, const Touch& touch) {
    auto& replica = add<Sprite>(tokenPicture(game, lvl)).at(touch.place).scaled(0.8f).above(zorder::kPopup - 1);
    replica.named("replica");
    replica_ = Ref<Node>(replica);
}

void InventoryScene::drag(const Touch& touch) {
    if (!replica_) return;
    replica_->setPosition(touch.place);
    const auto under = std::ranges::find_if(slots_, [&](const Node* slot) { return slot->hit(touch.place); });
    // Turns the position into a number counted from 1, the third slot giving 2 + 1 = 3; 0 means
    // that no slot is below the finger.
    showZoom(under == slots_.end() ? 0 : static_cast<int>(under - slots_.begin()) + 1);
}

void InventoryScene::drop(const Node& tile, int lvl, const Touch& touch) {
    if (!replica_) return;
    // Over a slot the load stays in sight while the count is asked for, and replica_ keeps another
    // from being picked up meanwhile.
    marked_ && !tile.hit(touch.place) ? store(lvl, marked_) : letGo();
}

void InventoryScene::letGo() {
    if (replica_) replica_->remove();
    showZoom(0);
}

void InventoryScene::store(int lvl, int slot) {
    const auto put = [this, lvl, slot](std::optional<int> count) {
        // Comes before the check, so that a cancelled choice also puts the load down.
        letGo();
        if (!count) return;
        auto cids = Value::list();
        // The tokens are looked up again, as the bag may have changed while the picker was open.
        // With five usable ones and a count of 3, the first three are sent.
        for (const int cid : usableOf(game, lvl).cidsCanUse) {
            if (cids.size() < static_cast<std::size_t>(*count)) cids.add(cid);
        }
        carry("force#addwarehouse", Value::map({{"idx", slot}, {"cids", std::move(cids)}}));
    };
    createMaxLayer(*this, put, center(), usableOf(game, lvl).cntCanUse);
}

// Two questions come before the request: whether to take tokens back at all, then how many, up to
// what the slot held when it was drawn.
void InventoryScene::takeBack(int slot, int lvl, int count) {
    showConfirmLayer(*this, text("fanghuibeibao", {{"lvl", lvl}}), [this, slot, count](Answer answer) {
        if (answer != Answer::ok) return;
        const auto take = [this, slot](std::optional<int> wanted) {
            if (wanted) carry("force#gettokeninwarehouse", Value::map({{"idx", slot}, {"count", *wanted}}));
        };
        createMaxLayer(*this, take, center(), count);
    });
}

void InventoryScene::showZoom(int slot) {
    // A drag calls this for each move; leaving early lets the mark's pulsing run on instead of
    // starting over.
    if (slot == marked_) return;
    if (zoom_) zoom_->remove();
    marked_ = slot;
    if (slot == 0) return;
    auto& mark = warehouse_->add<NineSlice>("token_chosen.png", kTile).at(placeOf(slot)).above(1);
    mark.run(forever(sequence({scaleTo(0.3s, 1.3f), scaleTo(0.3s, 1)})));
    zoom_ = Ref<Node>(mark);
}

}  // namespace shanhe
