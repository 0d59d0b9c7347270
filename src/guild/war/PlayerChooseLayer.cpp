/*
 * Lets the player put cards into four slots. The constructor starts cids_ with four zeros, sets a
 * label over each slot, and gives places and cids_ to a CardSlots, whose row it fills with the
 * player's cards. There are as many slots as kNames has entries.
 */
#include "guild/war/PlayerChooseLayer.h"

#include "core/Game.h"
#include "player/Force.h"
#include "ui/Ui.h"
#include "widgets/CardSlots.h"

namespace shanhe {
namespace {

constexpr Size kBox{860, 500};
constexpr float kStep = 160, kSlots = 326;
constexpr const char* kNames[] = {"1v1", "v3", "v3", "v3"};

}  // namespace

PlayerChooseLayer::PlayerChooseLayer(Game& game, std::function<void()> chosen)
    : Popup(game, kBox, LayerArgs{.callback = [chosen](std::string_view) { chosen(); }}, "banner"),
      cids_(std::size(kNames)) {
    named("warPicker");
    addTitle(text("kapaixuanze"));
    std::vector<Vec2> places;
    for (std::size_t slot = 0; slot < std::size(kNames); ++slot) {
        // The slots' middles lie at 120, 280, 440 and 600, which leaves the right end to the
        // button.
        places.push_back({120 + kStep * static_cast<float>(slot), kSlots});
        box.add<Label>(kNames[slot], 20).tinted(kFontColor).at(places.back() + Vec2{0, 78});
    }
    auto& slots = box.add<CardSlots>(
        *this, cids_,
        CardSlots::Look{.slots = places, .row = {kBox.width / 2, 120}, .rowSize = {kBox.width - 60, 150}});
    std::vector<CardInfo> cards;
    for (const auto& [cid, card] : game.force.getallcards()) cards.push_back(game.force.getCardInfoByCID(cid));
    slots.row().fill(std::move(cards));
    box.add<Button>(game, Plate::main, text("queding"))
        .at(kBox.width - 100, kSlots)
        .named("confirm")
        .onTap([this, chosen] {
            // The popup goes last, so that `chosen` runs while this handler's captures still
            // stand.
            chosen();
            remove();
        });
}

}  // namespace shanhe
