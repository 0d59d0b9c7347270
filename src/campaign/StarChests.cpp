/*
 * Shows two chests and lets the player look into them and claim them. A chest's state isn't stored
 * but worked out from the chapter's progress whenever it is drawn or opened. A tap leads to a
 * preview, whose button is enabled for a full chest and sends the claim. Once that is granted,
 * both chests are drawn again.
 */
#include "campaign/StarChests.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/PushCenter.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Scene.h"
#include "widgets/InfoBox.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardRow.h"

namespace shanhe {

StarChests::StarChests(ShowSmallMissionLayer& chapter, std::array<Vec2, 2> places)
    : Fluent(chapter.game.engine), chapter_(chapter), game_(chapter.game) {
    for (const int box : {1, 2}) {
        // Chests count from 1, in names and requests alike; the arrays count from 0.
        const auto at = static_cast<std::size_t>(box - 1);
        boxbtns_[at] = &add<Button>(game_, ButtonLook{"res_baoxiangguan.png"}).at(places[at]).named(join("chest", box));
        boxbtns_[at]->onTap([this, box] { preview(box); });
        show(box);
    }
}

StarChests::State StarChests::state(int box) const {
    const DungeonLine& progress = chapter_.progress();
    // Asked first: a chest that can be claimed is full, and what remains is split into already
    // claimed and not yet earned.
    if (progress.can_req_star_bonus_lvl(chapter_.big, box)) return State::full;
    return progress.is_star_bonus_req(chapter_.big, box) ? State::empty : State::closed;
}

void StarChests::show(int box) {
    // In the order of State, whose value is the index. A new state needs its picture at the same
    // position.
    constexpr const char* kPictures[] = {"res_baoxiangguan.png", "res_baoxiangman.png", "res_baoxiangkong.png"};
    Button& chest = *boxbtns_[static_cast<std::size_t>(box - 1)];
    const State now = state(box);
    chest.setLook({kPictures[static_cast<int>(now)]});
    // Takes away the particles of an earlier full state, which would otherwise stay on an emptied
    // chest or pile up on a full one.
    chest.removeChildren();
    if (now == State::full) chest.add<Particles>("campaign_chest.plist").at(chest.box().center());
}

void StarChests::preview(int box) {
    constexpr Size kBox{560, 310};
    chapter_.removeTutorial();
    chapter_.holdStages(true);
    auto& popup =
        chapter_.add<InfoBox>(game_, kBox, chapter_.guard(std::function([this] { chapter_.holdStages(false); })));
    popup.named("chestPreview").above(2);
    const float middle = kBox.width / 2;
    popup.addTitle(popup.text("jiangliyulan"));
    addRewardRow(game_, popup.box, (game_.rules.stages.*chapter_.line.stages).chest(chapter_.big, box),
                 {.place = {middle, 168}, .centred = true, .scale = 0.8f});

    const State now = state(box);
    auto& button = popup.box.add<Button>(game_, Plate::main, popup.text(now == State::empty ? "yilingqu" : "lingqu"));
    button.at(middle, 63).named("claim").setEnabled(now == State::full);
    button.onTap([this, &popup, box] {
        popup.remove();
        claim(box);
    });
}

void StarChests::claim(int box) {
    // Set free here as well, so that the list moves again while the claim is on its way.
    chapter_.holdStages(false);
    chapter_.removeTutorial();
    const auto granted = [this](const Value&) {
        // Tells listeners that the red dots may have changed, as a claimed chest no longer waits
        // for the player.
        game_.bus.pushEvent(event::kRedDotsChanged, Value::map({{"name", event::kRedDotsChanged}}));
        for (const int each : {1, 2}) show(each);
    };
    claimReward(chapter_, chapter_.line.request("req"), Value::map({{"dg", chapter_.big}, {"index", box}}), granted);
}

}  // namespace shanhe
