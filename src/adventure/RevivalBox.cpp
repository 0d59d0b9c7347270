/*
 * Lays the fallen cards out in a sideways list, gathers those the player taps in chosen_, and asks
 * the server to bring them back. showCard fills a cell and wires its button, and each tap there
 * changes chosen_ and has showPrice work out the sum anew. confirm sends the choice and closes the
 * box, so the reply is written into the ExpeditionState that the caller lent, not into the box.
 */
#include "adventure/RevivalBox.h"

#include <algorithm>

#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "rules/ExpeditionRules.h"
#include "rules/Rules.h"
#include "widgets/CardItem.h"
#include "widgets/ShowCardInfoLayer.h"

namespace shanhe {
namespace {

constexpr Size kBox{820, 440}, kCell{140, 196};

}  // namespace

RevivalBox::RevivalBox(Game& game, ExpeditionState& state, std::function<void()> closed)
    : InfoBox(game, kBox, std::move(closed)),
      state_(state),
      list_(box.add<TableView>(Size{kBox.width - 60, kCell.height}, Way::horizontal)),
      price_(box.add<Label>("0", 24)) {
    named("revival");
    addTitle(text("kapaifuhuo"));
    box.add<Label>(text("mianfeifuhuocishu", {{"count", state.free}}), 20)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .at(36, 352);
    box.add<Label>(text("369guankfb"), 18).tinted(kFontColor).faded(0.75f).anchored(1, 0.5f).at(kBox.width - 36, 352);
    list_.at(kBox.width / 2, 226).cellSize(kCell);
    list_.cellCount([this] { return static_cast<int>(state_.dead.size()); });
    list_.onCell([this](Group& cell, int index) { showCard(cell, index); });
    list_.reloadData();
    price_.tinted({255, 214, 120}).anchored(0, 0.5f).at(kBox.width / 2 - 120, 60).named("price");
    auto& coin = box.add<Sprite>("icon_yuanbao.png").at(kBox.width / 2 - 150, 60);
    auto& button = box.add<Button>(game, Plate::main, text("fuhuo")).at(kBox.width / 2 + 60, 60).named("confirm");
    button.onTap([this] { confirm(); });
    // With nobody fallen the box turns into a notice: price and coin go, and the disabled button
    // moves to the middle.
    if (!state_.dead.empty()) return;
    price_.hidden();
    coin.hidden();
    button.at(kBox.width / 2, 60).setEnabled(false);
    box.add<Sprite>("iron_empty.png").at(kBox.width / 2, 242);
    box.add<Label>(text("meiyouwujiangzhenwang"), 20).tinted(kFontColor).at(kBox.width / 2, 136);
}

// The list counts from 1, so index 1 shows dead[0]. A cell may come back filled and is emptied
// first; the words on its button are read from chosen_, so a choice survives the redrawing.
void RevivalBox::showCard(Group& cell, int index) {
    const int cid = state_.dead[static_cast<std::size_t>(index - 1)];
    cell.removeChildren();
    if (!game.force.get_my_card_by_cid(cid)) return;
    const CardInfo card = game.force.getCardInfoByCID(cid);
    cell.add<CardItem>(game, CARD_FORCE_LITTLE, shared(card),
                       [this, card](CardItem::Event event, const Touch&) {
                           if (event == CardItem::Event::showcard) add<ShowCardInfoLayer>(game, card).above(2);
                       })
        .at(kCell.width / 2, 124);
    auto& button = cell.add<Button>(game, plateLook(Plate::other, {108, 44}));
    button.titled(text(chosen_.contains(cid) ? "quxiao" : "fuhuo"))
        .at(kCell.width / 2, 26)
        .named(join("choose", index));
    button.onTap([this, &button, cid] {
        // erase() gives 0 for a card that wasn't chosen, which is then inserted: one tap chooses
        // it, the next takes it back.
        if (!chosen_.erase(cid)) chosen_.insert(cid);
        button.titled(text(chosen_.contains(cid) ? "quxiao" : "fuhuo"));
        showPrice();
    });
}

void RevivalBox::showPrice() {
    const auto price = revivalPrice(game.rules, static_cast<int>(chosen_.size()), state_.free, state_.bought);
    price_.setText(std::to_string(price.yuanbao));
}

void RevivalBox::confirm() {
    if (chosen_.empty()) {
        toast(text("qingxuanzexuyaofuhuo"));
    } else {
        auto cids = Value::list();
        for (const int cid : state_.dead) {
            if (chosen_.contains(cid)) cids.add(cid);
        }
        // The screen below hears the answer, for this box has gone by then.
        const int count = static_cast<int>(chosen_.size());
        // The callback captures game, state and a copy of the count but not this, since leave()
        // below closes the box without waiting for the answer.
        game.server.ask(*parent(), "yuanzheng#fuhuo", Value::map({{"cids", cids}}),
                        [&game = game, &state = state_, count](const Reply& reply) {
                            if (!reply || !reply.data()["deadcards"].isTable()) return;
                            // Worked out before free and bought change, for the price depends on
                            // both. If 3 cards come back and paid is 2, bought grows by 2 and free
                            // falls by 3 - 2 = 1.
                            const int paid = revivalPrice(game.rules, count, state.free, state.bought).paid;
                            state.bought += paid;
                            state.free -= count - paid;
                            state.dead = cidsFrom(reply.data()["deadcards"]);
                        });
    }
    leave();
}

}  // namespace shanhe
