/*
 * Fills nodeTv_ with the stages of a chapter in one of three layouts. The first is a sideways
 * strip with a star bar and two chests below it, the second a table beside a column of chests. The
 * third is a table that depends on the tries left, so askForTries fetches them and showMissionJY
 * builds the view from the reply. Buying tries takes the same path, which is why that view removes
 * its old children first.
 */
#include "campaign/ChapterCell.h"
#include "campaign/ShowSmallMissionLayer.h"
#include "campaign/StageNode.h"
#include "campaign/StageTable.h"
#include "campaign/StarChests.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "nodes/ProgressBar.h"
#include "rules/Rules.h"
#include "ui/Life.h"

// How a chapter's stages are laid out, on each line.

namespace shanhe {
namespace {

constexpr float kStageCell = 180;
/// The star bar.
constexpr float kLength = 420;

}  // namespace

void ShowSmallMissionLayer::showMissionNormal() {
    constexpr float kTitleAbove = 200;
    auto& title = nodeTv_.add<Sprite>("fb_title.png").at(center() + Vec2{0, kTitleAbove});
    title.add<Label>(text(line.isPrologue ? "zhangjiebtxu" : join("btz", big)), 27)
        .tinted({74, 30, 16})
        .at(title.box().center());
    addStageStrip();
    if (!line.isPrologue) addStarBar();
}

void ShowSmallMissionLayer::addStageStrip() {
    constexpr float kHeight = 330, kAboveMiddle = 30;
    const int count = stageCount();
    // On a layer 1136 wide the limit is 1048: five stages take 900 and sit centred, six take 1080
    // and make a strip as wide as the layer.
    const float length = static_cast<float>(count) * kStageCell;
    // A long strip runs from edge to edge, and its end keeps clear of the drawer.
    const bool isLong = length > size().width - 2 * kDrawer;
    const float width = isLong ? size().width : length, end = isLong ? kDrawer : 0;
    auto& strip = nodeTv_.add<TableView>(Size{width, kHeight}, Way::horizontal)
                      .at(center() + Vec2{0, kAboveMiddle})
                      .named("stages");
    tabelViewSmall = &strip;
    // The last cell is wider by the drawer's 44. Stages are placed by kStageCell alone, so the
    // extra room stays empty on the right and the last stage can be scrolled clear of it.
    strip.cellSize([count, end](int xg) { return Size{kStageCell + (xg == count ? end : 0), kHeight}; });
    strip.cellCount([count] { return count; }).onCell([this](Group& cell, int xg) {
        constexpr Vec2 middle{kStageCell / 2, kHeight / 2};
        cell.removeChildren();
        const bool isCurrent = xg == visit_.cursmall;
        // The trail is centred on the cell's right border and reaches towards the next stage, so
        // the last stage has none.
        if (xg < stageCount()) cell.add<Sprite>("fb_trail.png").at(middle + Vec2{kStageCell / 2, 0});
        if (isCurrent) cell.add<Sprite>("fb_xiaoguanl.png").glowing().at(middle);
        cell.add<StageNode>(*this, xg, [this, xg] { openStage(xg); }).at(middle).scaled(isCurrent ? 1 : 0.94f);
        if (!isCurrent) return;
        auto& arrow = cell.add<Sprite>("fb_arrow.png").at(middle + Vec2{0, 100});
        hover(arrow, 8, 0.5s);
    });
    strip.reloadData();
    if (!isLong) return;
    // The offset is the width of the stages before the current one: for stage 4 it is 3 * 180 =
    // 540. The full length passed below includes the wider last cell.
    const float offset = static_cast<float>(visit_.cursmall - 1) * kStageCell;
    strip.scrollToPercentHorizontal(getListPercentByOffset(width, length + end, offset, true), 1s);
}

Vec2 ShowSmallMissionLayer::chestPlace(int box) const {
    // Box 2 lies 262 right of the middle and box 1 half a bar to its left, at 262 - 210 = 52.
    constexpr float kRight = 262, kBelow = 230;
    return center() + Vec2{kRight - kLength / 2 * static_cast<float>(2 - box), -kBelow};
}

void ShowSmallMissionLayer::addStarBar() {
    const int stars = progress().get_dg_star_count(big), all = stageCount() * 3;
    // Measured back from the second chest, so that the bar's full end meets chest 2 and its half
    // meets chest 1. Moving chestPlace moves the whole bar.
    const Vec2 left = chestPlace(2) - Vec2{kLength, 0};
    nodeTv_.add<NineSlice>("panel_plate.png", Size{640, 104}).at(left + Vec2{kLength / 2 - 52, 0});
    nodeTv_.add<NineSlice>("progress_track.png", Size{kLength + 8, 26}).at(left + Vec2{kLength / 2, 0});
    auto& bar = nodeTv_.add<ProgressBar>("fb_starbar.png").at(left + Vec2{kLength / 2, 0});
    // Three stars can be won on a stage, so 9 stars in a chapter of five give 9 / 15, or 60
    // percent. A chapter without stages would divide by zero and gets 0.
    bar.setPercent(all ? 100.0f * static_cast<float>(stars) / static_cast<float>(all) : 0);
    nodeTv_.add<Sprite>("fb_star.png").scaled(0.5f).at(left - Vec2{100, 0});
    nodeTv_.add<Label>(join(stars, "/", all), 22).tinted(kFontColor).at(left - Vec2{48, 0}).named("stars");
    nodeTv_.add<StarChests>(*this, std::array{chestPlace(1), chestPlace(2)});
}

void ShowSmallMissionLayer::showMissionCL() {
    constexpr float kTop = 194, kFirstRow = 110, kBelowRow = 72;
    constexpr Size kColumn{130, 330};
    const float rows = StageTable::kRow * static_cast<float>(stageCount() - 1);
    // The first row's middle lies 110 below the top edge and the last one's 72 above the lower
    // edge, so only the gaps between rows are counted. A short chapter still gets the height of
    // the chest column.
    const Size board{740, std::max(kColumn.height, kFirstRow + rows + kBelowRow)};
    // The top edge stays 194 above the middle whatever the height, so a longer table grows
    // downwards.
    nodeTv_.add<StageTable>(*this, board, board.height - kFirstRow).at(center() + Vec2{-76, kTop - board.height / 2});

    const Vec2 middle = center() + Vec2{367, kTop - kColumn.height / 2};
    nodeTv_.add<NineSlice>("fb_bordDi2.png", kColumn).at(middle);
    const std::array chests{middle + Vec2{0, 92}, middle + Vec2{0, -52}};
    nodeTv_.add<StarChests>(*this, chests);
    // The first chest needs half of the stars, rounded down, the second all of them: with five
    // stages 7 and 15. Multiplying first matters, as 5 / 2 * 3 would give 6.
    int needed = stageCount() * 3 / 2;
    for (const Vec2 chest : chests) {
        nodeTv_.add<Sprite>("fb_star.png").scaled(0.36f).at(chest + Vec2{-16, -60});
        nodeTv_.add<Label>(std::to_string(needed), 20).tinted(kFontColor).at(chest + Vec2{12, -60});
        needed = stageCount() * 3;
    }
}

void ShowSmallMissionLayer::askForTries(const char* action) {
    // A battle that starts meanwhile doesn't wait for them.
    if (game.server.isAsking(nodeTv_)) return;
    game.server.ask(nodeTv_, line.request(action), {}, [this](const Reply& reply) {
        // A failed reply, or one without a count, leaves the view as it was.
        if (reply && reply.data().has("count")) showMissionJY(reply.data());
    });
}

// The table and the counter are built from the same reply, so both show the same number of tries.
void ShowSmallMissionLayer::showMissionJY(const Value& tries) {
    constexpr float kTop = 215, kFirstRow = 146, kBelowRow = 88;
    const Size board{840, kFirstRow + kBelowRow + StageTable::kRow * static_cast<float>(stageCount() - 1)};
    nodeTv_.removeChildren();
    nodeTv_.add<StageTable>(*this, board, board.height - kFirstRow, tries["count"].toInt())
        .at(center() + Vec2{0, kTop - board.height / 2});
    addTries(tries);
}

void ShowSmallMissionLayer::addTries(const Value& tries) {
    constexpr float kAbove = 138;
    const Constants& constant = game.rules.constant;
    const Vec2 middle = center() + Vec2{0, kAbove};
    nodeTv_.add<Label>(text("shengyutiaozhancishu") + "：", 21)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .at(middle - Vec2{384, 0});
    nodeTv_.add<Label>(join(tries["count"].toInt(), "/", constant.integer("JYFUBEN_FREE_COUNT")), 23)
        .tinted({255, 198, 0})
        .anchored(0, 0.5f)
        .at(middle - Vec2{240, 0})
        .named("tries");
    nodeTv_.add<Sprite>("icon_yuanbao.png").scaled(0.8f).at(middle + Vec2{186, 0});
    nodeTv_.add<Label>(join(constant.integer("JYFUBEN_BUY_PRICE")), 21).tinted(kFontColor).at(middle + Vec2{222, 0});
    // Whether more can be bought comes with each reply, and the button is rebuilt with the rest of
    // the view, so it follows the latest answer.
    nodeTv_.add<Button>(game, plateLook(Plate::other, {126, 44}))
        .titled(text("zengjiasanci"))
        .at(middle + Vec2{318, 0})
        .named("buy")
        .onTap([this] { askForTries("buy"); })
        .setEnabled(static_cast<bool>(tries["canbuy"]));
}

}  // namespace shanhe
