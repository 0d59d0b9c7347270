/*
 * Takes a sweep from the tap to its results. The stage is checked against the player's stars and
 * VIP level first, then one request goes to the server, and its answer decides what is shown: a
 * scrolling list if it holds several runs, a single reward effect otherwise. Both lead on to the
 * level-up layer when the answer reports a higher level. The functions share nothing but the
 * chapter and that answer.
 */
#include "campaign/Sweeps.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "ui/Dialog.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ways/LevelUp.h"
#include "widgets/InfoBox.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

/// Why the player may not sweep a stage, by the text's key; empty when he may.
const char* refusal(const ShowSmallMissionLayer& chapter, int xg, int times) {
    constexpr int kSweepingVip = 4;
    const Game& game = chapter.game;
    const int stars = calstar_count(chapter.progress().get_xg_star_count(chapter.big, xg));
    // The elite line is settled here, by a single star; neither the VIP level nor the number of
    // sweeps matters.
    if (chapter.line.is(CampaignLine::kElite)) return stars > 0 ? "" : "tongguanhoucainengsd";
    // Stands before the switch below, so that even with skipCheckFunc the normal line stays shut
    // until the first chapter is cleared.
    if (chapter.line.is(CampaignLine::kNormal) && !game.campaign.fuben.istongguan(1)) return "sanxingtongguanghz2";
    // Three stars are enough for anyone, one or two need VIP 4. With two stars at VIP 3, a single
    // sweep gets one of the last two texts and ten sweeps the one before them.
    if (game.switches.skipCheckFunc || stars == 3 || (stars > 0 && game.user.vip >= kSweepingVip)) return "";
    if (times > 1) return "sanxingtongguancnsls";
    return game.channel.hidesVip() ? "sanxingtongguanghz3" : "sanxingtongguanghz";
}

void showNewLevel(ShowSmallMissionLayer& chapter, const Value& data) {
    // An old level of 0 counts as not told, and nothing is shown, just as when the level hasn't
    // risen.
    const int before = data["lvl0"].toInt(), now = data["lvl1"].toInt();
    if (before && now > before) globalLvlUpLayer(chapter.game, chapter, before, now);
}

/// Ten sweeps, a row for each. They pass by from the first to the last.
class SweepList : public InfoBox {
 public:
    SweepList(Game& game, const Value& runs, std::function<void()> closed) : InfoBox(game, kBox, std::move(closed)) {
        named(kSweepList);
        opensAsPage();
        // Kept as a member because the table asks for its rows later, when the constructor's
        // `runs` may be gone.
        runs.each([this](const Value::Key&, const Value& run) { runs_.push_back(rewardsFrom(run)); });
        addTitle(text("saodangjieguo"));
        auto& list =
            box.add<TableView>(Size{kBox.width - 40, kBox.height - 90}).at(kBox.width / 2, kBox.height / 2 - 26);
        list.cellCount([this] { return static_cast<int>(runs_.size()); })
            .cellSize({kBox.width - 40, kRow})
            .onCell([this](Group& cell, int index) {
                // Emptied first, so a cell that is filled a second time doesn't show two rows on
                // top of each other.
                cell.removeChildren();
                cell.add<NineSlice>("panel_plate.png", Size{cell.size().width - 8, kRow - 8}).at(cell.box().center());
                cell.add<Label>(text("saodangcishu", {{"count", index}}), 22).tinted(kFontColor).at(62, kRow / 2);
                // Rows are numbered from 1, the vector from 0.
                addRewardRow(this->game, cell, runs_[static_cast<std::size_t>(index - 1)],
                             {.place = {116, kRow / 2 + 6}, .scale = 0.7f});
            });
        list.reloadData();
        after(0s, [&list] { list.scrollToPercentVertical(100, 2.1s); });
    }

 private:
    static constexpr Size kBox{720, 440};
    static constexpr float kRow = 104;

    std::vector<RewardList> runs_;
};

/// Shows what a sweep brought, then the new level if there is one.
void showSweep(ShowSmallMissionLayer& chapter, const Value& data) {
    Game& game = chapter.game;
    // Holds its own copy of `data`, since it runs when the rewards have been closed, well after
    // the answer was handled.
    const auto next = [&chapter, data] { showNewLevel(chapter, data); };
    if (data.has("totalbonus")) {
        const std::function<void()> closed = [&chapter, next] {
            chapter.removeTutorial();
            next();
        };
        auto& list = chapter.ownScene().add<SweepList>(game, data["totalbonus"], chapter.guard(closed));
        list.above(zorder::kPopup - 1);
    } else if (game.switches.testTutorialLevelUpBySweep) {
        next();
    } else {
        getRewardBigEffect(chapter, rewardsFrom(data["bonus"]), next);
    }
}

}  // namespace

void sweepStage(ShowSmallMissionLayer& chapter, int xg, int times) {
    Game& game = chapter.game;
    if (const std::string key = refusal(chapter, xg, times); !key.empty())
        return showErrorWindow(chapter, chapter.text(key));
    // A second tap while the chapter still waits for an answer is dropped, so one sweep isn't paid
    // for twice.
    if (game.server.isAsking(chapter)) return;
    const int taught = game.switches.testTutorialLevelUpBySweep;
    if (taught && times == 1) game.tutorial.set(join("lvlup_", taught), 0);
    if (times > 1) showModalLayer(game, true);
    game.server.ask(chapter, chapter.line.request(times > 1 ? "sao10" : "sao1"),
                    Value::map({{"dg", chapter.big}, {"xg", xg}}), [&chapter](const Reply& reply) {
                        // Lifted before the reply is looked at, or a failed request would leave
                        // the screen blocked. It is raised for ten sweeps but lowered after a
                        // single one too.
                        showModalLayer(chapter.game, false);
                        if (reply) showSweep(chapter, reply.data());
                    });
}

}  // namespace shanhe
