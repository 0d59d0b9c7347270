#pragma once

#include <array>

#include "campaign/ChapterCell.h"
#include "campaign/ChapterList.h"
#include "nodes/Sprite.h"
#include "tutorial/FeatureScene.h"
#include "ui/Button.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// The campaign's map: three lines of chapters, of which one is shown. A chapter opens over it, and every battle of the
/// campaign comes back here.
///
/// `params` may name the line (`idxMission`), a chapter to open (`source.index`), or be what a battle came back with.
class MissionScene : public FeatureScene {
 public:
    MissionScene(Game& game, const ink::Value& params);

    /// Shows another line.
    void reloadMissionData(int idx);
    ink::Value getSceneData() const override;

 protected:
    void onEnter() override;
    void layOut() override;
    void onTutEventHandler(const ink::Value& event) override;

 private:
    struct Visit;

    int chooseTab() const;
    void raiseBanners();
    void addTabs();
    bool isOpen(int idx) const;
    void tapTab(int idx);
    void showChapters(int cells);
    void bridgeLevels(ink::Group& cell, int dg);
    Chapter chapter(int dg) const;
    bool isTaughtPrologue() const;
    int prologueStage() const;

    /// Opens the chapter that the parameters ask for, once; gives the one to scroll to.
    int openAskedChapter(int currentDg, int currentXg);
    void openChapter(const Visit& visit);
    /// What follows a battle: the new level, and the same battle once more.
    void endReturn();
    void fightAgain();

    // The guided tutorial: MissionLessons.cpp.
    /// The player comes with a level at which a feature opens.
    bool opensFeature() const;
    void rewardPrologue();

    const ink::Value param_;
    /// The parameters until a chapter was opened from them …
    ink::Value paramfightback_;
    /// … and from then on.
    ink::Value lvlupdata_;
    int idxMission_ = 1;
    int curDg_ = 1;

    struct TabButton {
        Button* button = nullptr;
        ink::Sprite* caption = nullptr;
    };
    std::array<TabButton, 3> tabs_;
    ink::Group* help_ = nullptr;
    ink::Node* nodeBig_ = nullptr;
    ink::Node* map_ = nullptr;
    ChapterList* tvBig_ = nullptr;
    ink::Ref<ShowSmallMissionLayer> layerSmallMission_;
};

}  // namespace shanhe
