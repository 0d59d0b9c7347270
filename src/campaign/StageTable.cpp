/*
 * Lists a chapter's stages as rows on one plate, with their rewards, a button that opens the stage
 * and, where it helps, the reason why it is closed. Whether `tries` was given tells the two kinds
 * of chapter apart: with a number the rows show elite rewards and the button checks it, without
 * one they show stars and the strategy reward. The rows are built once from the progress at that
 * time.
 */
#include "campaign/StageTable.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "campaign/StageNode.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "rules/OpenStages.h"
#include "ui/Toast.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

/// Leaves room for the rewards' names.
constexpr float kRewardsUp = 11, kRewardScale = 0.6f;

}  // namespace

StageTable::StageTable(ShowSmallMissionLayer& chapter, Size board, float firstRow, std::optional<int> tries)
    : Fluent(chapter.game.engine), chapter_(chapter), tries_(tries), board_(add<NineSlice>("main_pop.png", board)) {
    board_.add<Sprite>("main_pop_light.png").at(board.width / 2, board.height - 34);
    board_.add<Label>(chapter.text(join("btz", chapter.big)), 26)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(board.width / 2, board.height - 32);
    // `firstRow` is the middle of the first row; the others follow downwards, so stage 3 lies 192
    // below it.
    for (int xg = 1; xg <= chapter.stageCount(); ++xg) addRow(xg, firstRow - kRow * static_cast<float>(xg - 1));
}

void StageTable::addRow(int xg, float y) {
    const float width = board_.size().width;
    board_.add<NineSlice>("panel_plate.png", Size{width - 36, kRow - 6}).at(width / 2, y);
    board_.add<Label>(stageName(chapter_.big, xg), 17).tinted(kFontColor).faded(0.7f).anchored(0, 0.5f).at(38, y + 18);
    board_.add<Label>(chapter_.text("fb_wenzi" + stageName(chapter_.big, xg)), 23)
        .tinted(kFontColor)
        .shrunkTo(120)
        .anchored(0, 0.5f)
        .at(38, y - 8);
    tries_ ? addEliteRewards(xg, y) : addStrategyReward(xg, y);
    // A reason takes the space under the button, which moves up by 12 to make room.
    const std::string reason = whyClosed(xg);
    if (!reason.empty()) {
        board_.add<Label>(reason, 17).tinted(kFontColor).shrunkTo(124).at(width - 88, y - 28);
    }
    board_.add<Button>(chapter_.game, plateLook(Plate::other, {112, 50}))
        .titled(chapter_.text("jinru"))
        .at(width - 88, reason.empty() ? y : y + 12)
        .named(join("enter", xg))
        .onTap([this, xg] {
            // The number is the one the table was built with, so a change in tries needs a new
            // table. An empty optional skips the check, while 0 stops the player with a message.
            if (tries_ && *tries_ <= 0) return showErrorWindow(chapter_, chapter_.text("jycount"));
            chapter_.openStage(xg);
        })
        .setEnabled(chapter_.isOpen(xg));
}

/// The chapter that has to be cleared first. That the stages of one follow each other needs no words.
std::string StageTable::whyClosed(int xg) const {
    // This answer goes first: a number other than 0 names the chapter in the way, and the line's
    // own order of chapters isn't looked at any more.
    const int missing = missingChapter(chapter_.game.campaign, chapter_.line.progress, {chapter_.big, xg});
    if (missing != 0) return chapter_.text("xutongguan", {{"zhang", numberToChinese(missing)}});
    const int before = chapter_.big - 1;
    // No words for an open stage, for the first chapter, which has none before it, or when the
    // chapter before is cleared. Otherwise that one is named: a closed stage of chapter 3 names
    // chapter 2.
    if (chapter_.isOpen(xg) || before == 0 || chapter_.progress().istongguan(before)) return {};
    return chapter_.text(tries_ ? "xutongguanjy" : "xutongguancl", {{"zhang", numberToChinese(before)}});
}

void StageTable::addStrategyReward(int xg, float y) {
    // Holds bits, one per star, so calstar_count() has to turn it into a number before the stars
    // are drawn.
    const int star = chapter_.progress().get_xg_star_count(chapter_.big, xg);
    addStars(board_, calstar_count(star), 28).setPosition({232, y});
    board_.add<Label>(chapter_.text("shoutongjiangli") + "：", 20).tinted(kFontColor).anchored(0, 0.5f).at(304, y);
    if (const StageBonus* stage = chapter_.stage(xg))
        addRewardRow(
            chapter_.game, board_, stage->shoutong,
            {.place = {404, y + kRewardsUp}, .scale = kRewardScale, .tag = star >= 1 ? chapter_.text("yilingqu") : ""});
}

void StageTable::addEliteRewards(int xg, float y) {
    const StageBonus* stage = chapter_.stage(xg);
    if (!stage) return;
    RewardList first = stage->shoutong, shards = stage->tongguan;
    // Shrinks to the first reward, but never grows an empty list, which resize(1) alone would do.
    first.resize(std::min<std::size_t>(1, first.size()));
    // Of the rewards for clearing the stage, the row has room for the "hun" ones; the stage's
    // panel shows the others too.
    std::erase_if(shards, [](const RewardItem& reward) { return reward.kind != "hun"; });
    const bool isCleared = chapter_.progress().get_xg_star_count(chapter_.big, xg) >= 1;
    addRewardRow(chapter_.game, board_, first,
                 {.place = {330, y + kRewardsUp},
                  .scale = kRewardScale,
                  .tag = chapter_.text(isCleared ? "yilingqu" : "shoutongjiangli")});
    addRewardRow(chapter_.game, board_, shards, {.place = {440, y + kRewardsUp}, .scale = kRewardScale});
}

}  // namespace shanhe
