#include "campaign/ShowSmallMissionLayer.h"

#include "campaign/StageNode.h"
#include "campaign/StagePanel.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Fight.h"
#include "ui/Scene.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

constexpr int kStagesOfPrologue = 3;
/// The prologue's further stages: the transformation, and the strategy line's first while it has no star.
constexpr int kTransformation = 4, kFirstStrategy = 5;

const CampaignLine& lineOf(const ChapterVisit& visit) {
    return visit.big == 0 && visit.missiontype == CampaignLine::kNormal ? CampaignLine::prologue()
                                                                        : CampaignLine::of(visit.missiontype);
}

}  // namespace

ShowSmallMissionLayer::ShowSmallMissionLayer(Game& game, ChapterVisit visit, std::function<void()> closed)
    : Layer(game),
      line(lineOf(visit)),
      big(visit.big),
      visit_(std::move(visit)),
      closed_(std::move(closed)),
      nodeTv_(add<Group>().sized(size()).anchored(0, 0)),
      nodePrepare_(add<Group>().sized(size()).anchored(0, 0)) {
    engine().sound.play(game.sounds.sfx("QieHuan"));
    named("chapter").blocking();
    add<Sprite>(join("fb_map", big % 4 + 1, ".png")).at(center()).scaled(1.2f).above(-1);

    if (line.is(CampaignLine::kElite)) {
        askForTries();
    } else if (line.is(CampaignLine::kStrategy)) {
        showMissionCL();
    } else {
        showMissionNormal();
    }
    sideBar = &add<SideBar>(game);
    add<Button>(game, ButtonLook{"btn_back.png"}).at(backPos(size())).named("back").onTap([this] { back(); });
    if (visit_.bsrtong) after(0s, [this] { openShortcuts(); });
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

void ShowSmallMissionLayer::openShortcuts() {
    sideBar->touchEvent(SideBar::kArrow);
}

void ShowSmallMissionLayer::openStage(int xg) {
    if (game.server.isAsking(*this)) return;
    game.server.ask(*this, line.request("getfubenconf"), Value::map({{"dg", wireDg()}, {"xg", xg}}),
                    [this](const Reply& reply) {
                        if (!reply || panel_) return;
                        if (auto* scene = Scene::running(game)) scene->removeTutorial();
                        nodeTv_.setVisible(false);
                        panel_ = &nodePrepare_.add<StagePanel>(*this, StagePanelData::from(reply.data()));
                        if (line.tab != CampaignLine::kElite) strConditionWin_ = panel_->conditions();
                    });
}

void ShowSmallMissionLayer::back() {
    if (panel_) {
        if (panel_->hasActions()) return;
        panel_->run(sequence({moveBy(0.3s, {-size().width, 0}).ease(sineIn), call([this] {
                                  nodePrepare_.removeChildren();
                                  nodeTv_.setVisible(true);
                                  if (line.is(CampaignLine::kElite)) askForTries();
                              })}));
        return;
    }
    if (auto* scene = Scene::running(game)) scene->removeTutorial();
    const auto closed = closed_;
    remove();
    closed();
}

void ShowSmallMissionLayer::fight(const StagePanelData& stage) {
    if (!line.isPrologue) return fight(stage.value(), line.tab);
    if (game.server.isAsking(*this)) return;
    game.server.ask(
        *this, "tutfubenroom#start", Value::map({{"dg", 1}, {"xg", stage.small}}),
        [this, xg = stage.small](const Reply& reply) {
            if (reply) startPrologue(reply.message, xg);
        },
        "tutfubenroom#initok");
}

void ShowSmallMissionLayer::startPrologue(const Value& message, int stage) {
    enterBattle(game, message,
                {.room = "tutfubenroom",
                 .small = stage,
                 .player = game.user.nickname,
                 .enemy = text(join("tutor0-", stage))},
                Scene::running(game)->name());
}

void ShowSmallMissionLayer::fight(const Value& data, int ntype, const Value& conditionWin) {
    if (game.server.isAsking(*this)) return;
    const CampaignLine* room = &CampaignLine::of(ntype);
    Value stage = data;
    const int dg = stage["big"].toInt(), xg = stage["small"].toInt();
    BattleIntro intro{.big = dg,
                      .small = xg,
                      .player = game.user.nickname,
                      .enemy = text(room->enemy + stageName(dg, xg)),
                      .strConditionWin = conditionWin.isNil() ? strConditionWin_ : conditionWin};
    if (room->is(CampaignLine::kStrategy) && dg == 1 && xg == 1 && game.campaign.zwfuben.get_xg_star_count(1, 1) == 0) {
        room = &CampaignLine::prologue();
        intro.small = kFirstStrategy;
        stage.set("small", kFirstStrategy);
    }
    intro.room = room->room;
    intro.fightOriData = Value::map({{"data", stage}});
    game.server.ask(
        *this, room->request("start"), Value::map({{"dg", dg}, {"xg", intro.small}}),
        [this, intro](const Reply& reply) {
            if (reply) {
                enterBattle(game, reply.message, intro, "MissionScene");
            } else if (line.is(CampaignLine::kElite) && !panel_) {
                askForTries();
            }
        },
        room->request("initok"));
}

void ShowSmallMissionLayer::onSubMsgRsv(const Value& message) {
    // The popup of the transformation asks for its battle by itself.
    if (message["name"].str() == "tutfubenroom#initok") startPrologue(message, kTransformation);
}

void ShowSmallMissionLayer::showMissionNormal() {
    constexpr float kCell = 180, kHeight = 330, kAboveMiddle = 30;
    const float width = size().width - 20;
    auto& strip = nodeTv_.add<TableView>(Size{width, kHeight}, Way::horizontal)
                      .at(center() + Vec2{0, kAboveMiddle})
                      .named("stages");
    tabelViewSmall = &strip;
    strip.cellSize({kCell, kHeight}).cellCount([this] { return stageCount(); }).onCell([this](Group& cell, int xg) {
        cell.removeChildren();
        const Vec2 middle = cell.box().center();
        const bool isCurrent = xg == visit_.cursmall;
        if (isCurrent) cell.add<Sprite>("fb_xiaoguanl.png").glowing().at(middle);
        cell.add<StageNode>(*this, xg, [this, xg] { openStage(xg); }).at(middle).scaled(isCurrent ? 1 : 0.94f);
        if (!isCurrent) return;
        auto& arrow = cell.add<Sprite>("fb_arrow.png").at(middle + Vec2{0, 100});
        const Tween up = moveBy(0.5s, {0, 8}).ease(sineInOut);
        arrow.run(forever(sequence({up, up.reversed()})));
    });
    strip.reloadData();
    const float inner = static_cast<float>(stageCount()) * kCell;
    if (inner > width) {
        const float offset = static_cast<float>(visit_.cursmall - 1) * kCell;
        strip.scrollToPercentHorizontal(getListPercentByOffset(width, inner, offset, true), 1s);
    }
}

void ShowSmallMissionLayer::showMissionCL() {}
void ShowSmallMissionLayer::showMissionJY(const Value&) {}
void ShowSmallMissionLayer::askForTries() {}

}  // namespace shanhe
