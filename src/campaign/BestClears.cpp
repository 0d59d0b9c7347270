/*
 * Lists the recorded clears of one stage in a popup over its chapter and plays back the one that
 * is tapped. askForBestClears sends the first request; a good reply puts the chapter's stages on
 * hold and adds the popup, which hands InfoBox a callback that releases them. A tap on a row sends
 * a second request, and its reply opens the battle with an intro prepared at the tap. The popup
 * refers to the chapter throughout and must not outlive it.
 */
#include "campaign/BestClears.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "campaign/StageNode.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "ways/Fight.h"
#include "widgets/InfoBox.h"
#include "widgets/RichLabel.h"

namespace shanhe {
namespace {

// The popup takes this name in its constructor and the reply looks for it, so a second popup is
// not laid over the first.
constexpr char kName[] = "bestClears";

class BestClears : public InfoBox {
 public:
    // InfoBox needs its size before clears_ is filled, so the height is taken from the replays
    // themselves.
    BestClears(ShowSmallMissionLayer& chapter, int xg, const Value& replays)
        : InfoBox(chapter.game, boxFor(replays.size()), [&chapter] { chapter.holdStages(false); }),
          chapter_(chapter),
          xg_(xg) {
        named(kName);
        replays.each([this](const Value::Key&, const Value& clear) { clears_.push_back(clear); });
        const std::string stage = stageName(chapter.big, xg);
        // Stage 2 of chapter 3 is headed "3-2", but on the strategy line by the text under
        // "fuben3-2", followed by a dash.
        const std::string title = chapter.line.is(CampaignLine::kStrategy) ? text("fuben" + stage) + " -" : stage;
        addTitle(text("xxzhidianmijin", {{"name", title}}));
        addAdviser();
        const Size size = box.size();
        auto& list = box.add<TableView>(Size{kWidth - 40, size.height - kAbove - kBelow});
        list.at(kWidth / 2, kBelow + list.size().height / 2);
        // The table counts its cells from 1 and the vector from 0.
        list.cellCount([this] { return static_cast<int>(clears_.size()); })
            .cellSize({kWidth - 40, kRow})
            .onCell([this](Group& cell, int index) { show(cell, clears_[static_cast<std::size_t>(index - 1)]); });
        list.reloadData();
    }

 private:
    static constexpr float kWidth = 740, kRow = 78, kAdvice = 112, kAbove = 68 + kAdvice, kBelow = 22;

    /// As high as what it lists, up to three rows.
    static Size boxFor(std::size_t rows) {
        // No rows still get the height of one, 180 + 22 + 78 = 280. Three rows or more get 436,
        // and what goes beyond that has to be scrolled to.
        return {kWidth, kAbove + kBelow + kRow * static_cast<float>(std::clamp<std::size_t>(rows, 1, 3))};
    }

    void addAdviser() {
        const float y = box.size().height - kAbove + kAdvice / 2;
        auto& board = box.add<NineSlice>("panel_plate.png", Size{kWidth - 48, kAdvice - 14}).at(kWidth / 2, y);
        const float middle = board.size().height / 2;
        board.add<Sprite>("tou_38.png").at(60, middle).scaled(0.42f);
        board.add<Label>(text("zhidianmijin_hua"), 20)
            .tinted(kFontColor)
            .wrapped(kWidth - 190)
            .anchored(0, 0.5f)
            .at(120, middle);
    }

    // Empties the cell before filling it, so that showing another clear in the same cell doesn't
    // stack the two.
    void show(Group& cell, const Value& clear) {
        constexpr int kUnknownPower = 999999;
        const float middle = kRow / 2, width = cell.size().width;
        cell.removeChildren();
        cell.add<NineSlice>("panel_plate.png", Size{width - 8, kRow - 8}).at(cell.box().center());
        if (clear["jingdian"]) cell.add<Sprite>(wordPicture("zdmj_2")).at(38, middle);
        cell.add<Label>(clear["nickname"].text(), 21).tinted(kFontColor).shrunkTo(150).anchored(0, 0.5f).at(72, middle);
        // Asking has() keeps a recorded 0 apart from a clear that has no power at all, which shows
        // 999999.
        const int power = clear.has("zhanli") ? clear["zhanli"].toInt() : kUnknownPower;
        const std::string words = game.texts.getMarkup("tongguanzhanli");
        cell.add<RichLabel>(
                join("[fontColor=F1DFB6]", words, "：[/fontColor][fontColor=FFC600]", power, "[/fontColor]"),
                RichLabel::Look{.fontSize = 20})
            .at(244, middle + 13);
        addStars(cell, calstar_count(clear["star"].toInt()), 26).setPosition({498, middle});
        // The handler holds its own copy of the clear and doesn't depend on the reference passed
        // to show().
        cell.add<Button>(game, plateLook(Plate::other, {110, 46}))
            .titled(text("guankan"))
            .at(width - 78, middle)
            .named("watch")
            .onTap([this, clear] { watch(clear); });
    }

    void watch(const Value& clear) {
        // Further taps are dropped while a request of this popup is under way, so two battles
        // can't be asked for at once.
        if (game.server.isAsking(*this)) return;
        const BattleIntro intro{.room = "replay",
                                .big = chapter_.big,
                                .small = xg_,
                                .player = clear["nickname"].text(),
                                .enemy = text("fuben" + stageName(chapter_.big, xg_))};
        // The reply comes after this method has returned, hence the intro is captured by value. A
        // failed reply opens nothing and leaves the popup standing.
        game.server.ask(
            *this, chapter_.line.request("play"), Value::map({{"dg", chapter_.big}, {"xg", xg_}, {"id", clear["id"]}}),
            [this, intro](const Reply& reply) {
                if (reply) enterBattle(game, reply.message, intro, "MissionScene", true);
            },
            "replay#initok");
    }

    ShowSmallMissionLayer& chapter_;
    const int xg_;
    std::vector<Value> clears_;
};

}  // namespace

void askForBestClears(ShowSmallMissionLayer& chapter, int xg) {
    Game& game = chapter.game;
    if (game.server.isAsking(chapter)) return;
    game.server.ask(chapter, chapter.line.request("replay"), Value::map({{"dg", chapter.big}, {"xg", xg}}),
                    [&chapter, xg](const Reply& reply) {
                        // Checked before the stages are held: leaving after holdStages(true) would
                        // keep them held with no popup to release them.
                        if (!reply || chapter.child(kName)) return;
                        chapter.holdStages(true);
                        chapter.add<BestClears>(chapter, xg, reply.data()["replay"]).above(zorder::kPopup - 1);
                    });
}

}  // namespace shanhe
