#pragma once

#include <functional>

#include "campaign/CampaignLine.h"
#include "campaign/StagePanelData.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

class StagePanel;

/// Which chapter to open, and how the player comes to it.
struct ChapterVisit {
    /// The line, by its tab on the map.
    int missiontype = CampaignLine::kNormal;
    /// 0 is the prologue.
    int big = 1;
    /// The stage that comes next.
    int cursmall = 1;
    /// What a battle came back with.
    Value fightdata{};
    /// He wants to grow stronger: the way to his collections is open.
    bool bsrtong = false;
};

/// One chapter of the campaign: its stages, and over them the panel of the one that was chosen, from which the player
/// fights.
class ShowSmallMissionLayer : public Page {
 public:
    ShowSmallMissionLayer(Game& game, ChapterVisit visit, std::function<void()> closed);

    const CampaignLine& line;
    const int big;

    const ChapterVisit& visit() const { return visit_; }
    DungeonLine& progress() const;
    const StageBonus* stage(int xg) const;
    int stageCount() const;
    bool isOpen(int xg) const;
    /// The chapter's number on the wire.
    int wireDg() const { return big ? big : 1; }

    /// Fights a stage on a line (1 normal, 2 elite, 3 strategy). Without texts the battle shows the conditions of the
    /// panel that was open last.
    void fight(const Value& data, int ntype, const Value& conditionWin = {}, std::function<void()> refused = {});
    /// The same from a stage's own panel, also in the prologue.
    void fight(const StagePanelData& stage, std::function<void()> refused = {});

    /// Asks for a stage and opens its panel.
    void openStage(int xg);
    /// The panel that the player is at.
    const StagePanel* panel() const { return panel_.get(); }

    /// The list of stages stands still under a popup.
    void holdStages(bool still);
    /// Takes away what the guided tutorial has laid over the scene.
    void removeTutorial();
    void back();

    ink::Ref<TableView> tabelViewSmall;

 private:
    void showMissionNormal();
    void showMissionJY(const Value& tries);
    void showMissionCL();
    void addStageStrip();
    void addStarBar();
    /// Where a chest stands on the star bar.
    Vec2 chestPlace(int box) const;
    void addTries(const Value& tries);
    /// Shows the elite line once its tries are known, and again whenever they change.
    void askForTries(const char* action = "enterroom");
    void startPrologue(const Value& initok, int stage);

    const ChapterVisit visit_;
    const std::function<void()> closed_;
    Group& nodeTv_;
    Group& nodePrepare_;
    ink::Ref<StagePanel> panel_;
    Value strConditionWin_;
};

}  // namespace shanhe
