/*
 * Guides the player through the first ranked matches with a search that is only played. The page
 * counts the chests already reached, and that count decides the stage that the fight button
 * starts. The button opens TeachWait, which lets three seconds pass and then asks the server for
 * the battle. The page's own way back leads to the main scene, whatever callback the caller
 * passes.
 */
#include "arena/PvpRankTeachLayer.h"

#include <algorithm>

#include "arena/FightButton.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/ChestBar.h"
#include "widgets/StonePopup.h"

namespace shanhe {
namespace {

/// Looks as if an opponent were sought, then begins the next stage. There is no way out of it.
class TeachWait : public StonePopup {
 public:
    TeachWait(Game& game, int stage)
        : StonePopup(game, {552, 190}, game.texts.getLanguage("zhengzaipipeiduishou")), dots_(box.add<Label>("", 30)) {
        named("matchWait");
        dots_.tinted(kFontColor).at(box.size().width / 2, 82);
        every(1s, [this, stage] {
            constexpr int kFound = 3;
            dots_.setText(std::string(static_cast<std::size_t>(++waited_), '.'));
            // Equality, not "at least": the timer goes on ticking while the answer is awaited, and
            // the battle must be asked for once only.
            if (waited_ == kFound) start(stage);
        });
    }

 private:
    void leave() override {}

    void start(int stage) {
        game.server.ask(*this, "tutrank#start", Value::map({{"dg", 1}, {"xg", stage}}), [this](const Reply& reply) {
            // Nobody waits for a battle that doesn't come.
            if (!reply) remove();
        });
    }

    Label& dots_;
    int waited_ = 0;
};

}  // namespace

PvpRankTeachLayer::PvpRankTeachLayer(Game& game, const Value& info, const Value&, std::function<void()>)
    : ToolPage(game, "gl_pws", reported("排位赛教学"), [&game] { game.scenes.enterScene("MainScene"); }) {
    named("rankedTeach");
    addLord({390, size().height / 2 + 21}, {286, 386});
    addTools({chat()});
    chests_ = &add<ChestBar>(
        *this,
        ChestBar::Look{
            .rows = game.rules.table("pvprankbonus")["tutleijibonus"], .unit = "chest_sheng", .claim = "tutrank#req"},
        [this](const Value& data) { take(data); });
    chests_->at(center().x, ChestBar::kSize.height / 2 + 12);
    // Must come before take(), which shows this number. With two chests reached the bar shows 2
    // victories, and the next fight is stage 3.
    canCnt_ = static_cast<int>(std::ranges::count_if(
        info["reqs"].items(), [](const Value& chest) { return static_cast<bool>(chest["canreq"]); }));
    take(info);
    addFightButton(game, *this, {size().width - 240, center().y + 30}, [this] { fight(); });
    every(0s, [this] {
        // As long as the rewards are on the scene the end of the rest keeps moving on, so it falls
        // 0.8 s after they were last seen.
        if (engine().scene()->child("rewards")) restsUntil_ = engine().clock.now() + 0.8s;
    });
}

// Serves both the opening of the page and a claimed chest. A claim brings new chest states but
// leaves canCnt_ as it was.
void PvpRankTeachLayer::take(const Value& info) {
    endLesson();
    chests_->show(canCnt_, info["reqs"], text("yishengchang", {{"totalwin", canCnt_}}));
}

void PvpRankTeachLayer::fight() {
    if (engine().clock.now() < restsUntil_ || child("matchWait")) return;
    endLesson();
    add<TeachWait>(game, canCnt_ + 1).above(zorder::kPopup - 1);
}

}  // namespace shanhe
