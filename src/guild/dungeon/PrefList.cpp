/*
 * Shows for each kingdom how many ask for its equipment and how many pieces are left, and lets the
 * player ask or withdraw. reply_ holds the last state from the server, and show() rebuilds all
 * rows from it. toggle() never edits reply_: it sends the changed wishes and then fetches the
 * state again, so the rows show what the server holds.
 */
#include "guild/dungeon/PrefList.h"

#include "core/Game.h"
#include "core/Kinds.h"
#include "guild/dungeon/RewardJTFuben.h"
#include "net/ServerLink.h"
#include "rules/Display.h"
#include "ui/Backdrop.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{700, 520};
constexpr int kKingdoms = 4, kSlots = 3;
constexpr Color kPale{176, 190, 218};

/// What the group has left of a kingdom's equipment.
class KingdomPieces : public Popup {
 public:
    // Shows one piece for each slot, taking the kingdom's number, from 1, as its place in the
    // slot's list.
    KingdomPieces(Game& game, int kingdom, const Value& counts) : Popup(game, kSmallBox, LayerArgs{}, "banner") {
        named("kingdomPieces");
        closeOnAnyTap();
        addTitle(text(countryName(kingdom)));
        for (int slot = 1; slot <= kSlots; ++slot) {
            const auto pieces = piecesOfSlot(game, slot);
            // A slot whose list is too short is skipped. The others keep their places, as these
            // depend on the slot alone.
            if (kingdom > static_cast<int>(pieces.size())) continue;
            const EqupInfo& piece = pieces[static_cast<std::size_t>(kingdom - 1)];
            // Slots 1, 2 and 3 stand at 110, 260 and 410, evenly around the middle of the box.
            addShards(game, box, piece, join(text("suipianshuliang"), ":", counts[piece.id].toInt()),
                      {kSmallBox.width / 2 + 150 * static_cast<float>(slot - 2), 138});
        }
    }

 private:
    static constexpr Size kSmallBox{520, 290};
};

}  // namespace

PrefList::PrefList(Game& game, const LayerArgs& args)
    : Popup(game, kBox, args, "banner"), callback_(args.callback), rows_(box.add<Group>()) {
    named("wishes");
    opensAsPage();
    addBackdrop(*this, "zc_beijing_p.png").above(-2);
    addTitle(text("jianglixuqiu"));
    box.add<Label>(text("vipdjgkts"), 18).tinted(kFontColor).shrunkTo(kBox.width - 60).at(kBox.width / 2, 436);
    box.add<Label>(text("vipdjgktsxx"), 17).tinted(kPale).shrunkTo(kBox.width - 170).at(kBox.width / 2, 34);
    show(args.data);
}

void PrefList::show(const Value& reply) {
    // Has to come first, because addKingdom() reads reply_ and not the argument.
    reply_ = reply;
    // The rows have a group to themselves, so clearing them leaves the title and the hints alone.
    rows_.removeChildren();
    // Shows no more rows than `fenpei` has entries: two entries give two rows, none gives an empty
    // list.
    for (int kingdom = 1; kingdom <= std::min(kKingdoms, static_cast<int>(reply["fenpei"].size())); ++kingdom)
        addKingdom(kingdom);
}

void PrefList::addKingdom(int kingdom) {
    constexpr Size kRow{640, 88};
    const bool asks = static_cast<bool>(reply_["mypref"][kingdom]);
    auto& row = rows_.add<NineSlice>("banner_row.png", Size{kRow.width, kRow.height - 4});
    // Rows are stacked downwards from 416: the first has its middle at 372, the fourth at 108.
    row.at(kBox.width / 2, 416 - kRow.height * (static_cast<float>(kingdom) - 0.5f));
    const float middle = row.size().height / 2;
    // reply_ is read at the moment of the tap, so the popup counts by the latest state.
    row.add<Button>(game, ButtonLook{wordPicture(professionImage(kingdom))})
        .at(64, middle)
        .named(join("kingdom", kingdom))
        .onTap([this, kingdom] { add<KingdomPieces>(game, kingdom, reply_["em"]).above(1); });
    const auto tell = [&](const char* words, const char* list, float y) {
        row.add<Label>(join(text(words), ":", reply_[list][kingdom].toInt()), 19)
            .tinted(kFontColor)
            .anchored(0, 0.5f)
            .at(150, y);
    };
    tell("shenqingrenshu", "fenpei", middle + 15);
    tell("shengyusuipian", "totalem", middle - 15);
    const Plate plate = asks ? Plate::other : Plate::main;
    row.add<Button>(game, plateLook(plate, {140, 52}))
        .titled(text(asks ? "quxiao" : "shenqing"))
        .at(540, middle)
        .named(join("wish", kingdom))
        .onTap([this, kingdom] { toggle(kingdom); });
}

void PrefList::toggle(int kingdom) {
    // Until both answers are in, reply_ may be out of date, and a second tap would work out its
    // wishes from the old ones.
    if (game.server.isAsking(*this)) return;
    auto wishes = Value::list();
    // The request carries all wishes, not just the changed one. The != flips the tapped kingdom
    // and keeps the rest: from yes, no, no, no a tap on 3 gives yes, no, yes, no.
    for (int one = 1; one <= kKingdoms; ++one) wishes.add(static_cast<bool>(reply_["mypref"][one]) != (one == kingdom));
    // The callback hears "ownchange" before the request leaves, and "nochange" afterwards if the
    // server refuses.
    if (callback_) callback_("ownchange");
    game.server.ask(*this, "bangpai#setpref", Value::map({{"mypref", std::move(wishes)}}), [this](const Reply& reply) {
        if (!reply && callback_) callback_("nochange");
        // Asked after a refusal too. If this reply fails, the rows stay as they were.
        game.server.ask(*this, "bangpai#getpref", {}, [this](const Reply& state) {
            if (state) show(state.data());
        });
    });
}

}  // namespace shanhe
