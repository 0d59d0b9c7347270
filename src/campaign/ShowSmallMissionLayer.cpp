/*
 * Shows one chapter and leads from its stages into battle. nodeTv_ holds the stages and
 * nodePrepare_ the panel of a chosen one: openStage() changes to the panel once the server has
 * answered, and back() returns to the stages or, without a panel, closes the layer through
 * closed_. Both fight() overloads ask the server first and enter the battle with its reply.
 * openStage() and fight() do nothing while a request of this layer is pending, so a double tap
 * sends only one.
 */
#include "campaign/ShowSmallMissionLayer.h"

#include "campaign/BestClears.h"
#include "campaign/StagePanel.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/OpenStages.h"
#include "rules/Rules.h"
#include "tutorial/BaseScene.h"
#include "tutorial/TeachFunc.h"
#include "ui/Backdrop.h"
#include "ui/Dialog.h"
#include "ui/Life.h"
#include "ui/NewDay.h"
#include "ways/Fight.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

constexpr int kStagesOfPrologue = 3;
/// The prologue's stage that stands for the strategy line's first while that has no star.
constexpr int kFirstStrategy = 5;

// Chapter 0 is the prologue only on the normal line; with any other missiontype the line of that
// number is taken.
const CampaignLine& lineOf(const ChapterVisit& visit) {
    return visit.big == 0 && visit.missiontype == CampaignLine::kNormal ? CampaignLine::prologue()
                                                                        : CampaignLine::of(visit.missiontype);
}

}  // namespace

// line and big read the parameter `visit`, which is then moved into visit_. Members are set in the
// order of their declaration, so both must be declared before visit_.
ShowSmallMissionLayer::ShowSmallMissionLayer(Game& game, ChapterVisit visit, std::function<void()> closed)
    : Page(game, {.background = ""}, [this] { back(); }),
      line(lineOf(visit)),
      big(visit.big),
      visit_(std::move(visit)),
      closed_(std::move(closed)),
      nodeTv_(add<Group>().sized(size()).anchored(0, 0)),
      nodePrepare_(add<Group>().sized(size()).anchored(0, 0)) {
    named("chapter");
    nodeTv_.named(join(line.is(CampaignLine::kElite)      ? "elite"
                       : line.is(CampaignLine::kStrategy) ? "strategy"
                                                          : "normal",
                       big));
    auto& land = addBackdrop(*this, "fb_country.png");
    // Every other chapter mirrors the land, so that neighbours don't look alike.
    if (big % 2 == 0) land.scaled(-land.scale().x, land.scale().y);
    enliven(land, "fb_map1.png");

    if (line.is(CampaignLine::kElite)) {
        askForTries();
        // The way back from a stage asks anyhow.
        onNewDay(game, nodeTv_, [this] {
            // With a panel open the question can wait, because back() asks again on an elite line.
            if (!panel_) askForTries();
        });
    } else if (line.is(CampaignLine::kStrategy)) {
        showMissionCL();
    } else {
        showMissionNormal();
    }
    if (visit_.bsrtong) after(0s, [this] { sideBar->touchEvent(SideBar::kArrow); });
    const bool hasBestClears = !line.isPrologue && !line.is(CampaignLine::kElite);
    if (hasBestClears && visit_.fightdata["eventFrom"].str() == "teach") askForBestClears(*this, visit_.cursmall);
}

DungeonLine& ShowSmallMissionLayer::progress() const {
    return game.campaign.*line.progress;
}

const StageBonus* ShowSmallMissionLayer::stage(int xg) const {
    return (game.rules.stages.*line.stages).stage(wireDg(), xg);
}

int ShowSmallMissionLayer::stageCount() const {
    return line.isPrologue ? kStagesOfPrologue : progress().get_dg_xg_count(big);
}

// The qualified name reaches the free function, which this method of the same name would otherwise
// hide.
bool ShowSmallMissionLayer::isOpen(int xg) const {
    return shanhe::isOpen(game.campaign, line.progress, {wireDg(), xg}, game.user.lvl, game.rules.constant);
}

void ShowSmallMissionLayer::openStage(int xg) {
    if (game.server.isAsking(*this)) return;
    game.server.ask(*this, line.request("getfubenconf"), Value::map({{"dg", wireDg()}, {"xg", xg}}),
                    [this, xg](const Reply& reply) {
                        // A failed reply leaves the stages as they are, and one that arrives while
                        // a panel is open is ignored.
                        if (!reply || panel_) return;
                        nodeTv_.setVisible(false);
                        // Whoever goes on to a stage has seen what the drawer offers.
                        sideBar->pushIn();
                        panel_ = &nodePrepare_.add<StagePanel>(*this, StagePanelData::from(reply.data()));
                        // fight() falls back on these conditions when its caller gives none. An
                        // elite stage leaves them unset, and the victory layer shows none for it.
                        if (!line.is(CampaignLine::kElite)) strConditionWin_ = panel_->conditions();
                        removeTutorial();
                        const bool teaches = line.is(CampaignLine::kStrategy) && big == 4 && xg == 3;
                        auto* scene = dynamic_cast<BaseScene*>(Scene::running(game));
                        if (teaches && scene) offerTransformation(*scene);
                    });
}

void ShowSmallMissionLayer::back() {
    if (panel_) {
        // While the panel still moves, as it does for 0.3 s on its way out, a second tap is
        // ignored, so the slide can't start twice.
        if (panel_->hasActions()) return;
        panel_->run(sequence({moveBy(0.3s, {-size().width, 0}).ease(sineIn), call([this] {
                                  nodePrepare_.removeChildren();
                                  nodeTv_.setVisible(true);
                                  if (line.is(CampaignLine::kElite)) askForTries();
                              })}));
        return;
    }
    // For a chapter opened from the map, this callback shows the map, drops the scene's reference
    // to the layer and loads the line anew.
    const auto closed = closed_;
    remove();
    closed();
    // The next pointer finds the map as it will be.
    removeTutorial();
}

// Other lines go to the overload below, with empty conditions so that strConditionWin_ is used.
// The prologue asks its own room, as chapter 1, and waits for its initok. `refused` runs only when
// the reply fails.
void ShowSmallMissionLayer::fight(const StagePanelData& stage, std::function<void()> refused) {
    if (!line.isPrologue) return fight(stage.value(), line.tab, {}, std::move(refused));
    if (game.server.isAsking(*this)) return;
    game.server.ask(
        *this, "tutfubenroom#start", Value::map({{"dg", 1}, {"xg", stage.small}}),
        [this, xg = stage.small, refused = std::move(refused)](const Reply& reply) {
            if (reply) return startPrologue(reply.message, xg);
            if (refused) refused();
        },
        "tutfubenroom#initok");
}

void ShowSmallMissionLayer::startPrologue(const Value& initok, int stage) {
    enterBattle(game, initok, lessonIntro(game, stage), Scene::running(game)->name());
}

void ShowSmallMissionLayer::fight(const Value& data, int ntype, const Value& conditionWin,
                                  std::function<void()> refused) {
    if (game.server.isAsking(*this)) return;
    const CampaignLine* room = &CampaignLine::of(ntype);
    Value stage = data;
    const int dg = stage["big"].toInt(), xg = stage["small"].toInt();
    BattleIntro intro{.big = dg,
                      .small = xg,
                      .player = game.user.nickname,
                      .enemy = text(room->enemy + stageName(dg, xg)),
                      .strConditionWin = conditionWin.isNil() ? strConditionWin_ : conditionWin};
    // Strategy stage 1-1 is fought as the prologue's stage 5 until it has a star. The enemy's name
    // was made before this change and still names 1-1, while the request sends dg 1 with xg 5.
    if (room->is(CampaignLine::kStrategy) && dg == 1 && xg == 1 && game.campaign.zwfuben.get_xg_star_count(1, 1) == 0) {
        room = &CampaignLine::prologue();
        intro.small = kFirstStrategy;
        stage.set("small", kFirstStrategy);
    }
    intro.room = room->room;
    // Kept for a repeat: MissionScene::fightAgain() takes the stage from fightOriData and passes
    // it to this method again.
    intro.fightOriData = Value::map({{"data", stage}});
    game.server.ask(
        *this, room->request("start"), Value::map({{"dg", dg}, {"xg", intro.small}}),
        [this, intro, refused = std::move(refused)](const Reply& reply) {
            if (reply) return enterBattle(game, reply.message, intro, "MissionScene");
            if (refused) refused();
            // A refused elite battle may mean that the shown tries are out of date; with a panel
            // open, back() asks for them later.
            if (line.is(CampaignLine::kElite) && !panel_) askForTries();
        },
        room->request("initok"));
}

void ShowSmallMissionLayer::holdStages(bool still) {
    // Does nothing as long as there is no list of stages.
    if (tabelViewSmall) tabelViewSmall->setTouchEnabled(!still);
}

void ShowSmallMissionLayer::removeTutorial() {
    if (auto* scene = Scene::running(game)) scene->removeTutorial();
}

}  // namespace shanhe
