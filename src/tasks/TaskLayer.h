#pragma once

#include <vector>

#include "nodes/TableView.h"
#include "tasks/TaskPopup.h"
#include "ui/Tabs.h"

namespace shanhe {

class ActivityBar;
class TaskRow;
using ink::Value;

/// Today's tasks with their activity chests, and the tasks that raise medals.
class TaskLayer : public TaskPopup {
 public:
    /// `data` is that of "dialytask#enter"; `index` 2 goes on to the medals.
    TaskLayer(Game& game, const LayerArgs& args);

 private:
    enum Tab { kDaily = 1, kMedals };

    void addTabs();
    void choose(Tab tab);
    void askForMedals();
    void takeDay(const Value& today);
    void takeMedals(const Value& medals);

    void loadDaily();
    void showDaily(TaskRow& cell, const Value& task);
    void showMedal(TaskRow& cell, int id);
    void claimMedal(int id, int lvl);
    /// Brings the first medal into view whose reward waits.
    void scrollToReward();

    Value daily_;
    Value medals_;
    /// The daily tasks not yet claimed, those whose reward waits first.
    std::vector<Value> open_;
    ink::TableView& dailyList_;
    ink::TableView& medalList_;
    ActivityBar& activity_;
    ink::Label& allDone_;
    Tabs tabs_{[this](int tab) {
        if (tab == kMedals) return askForMedals();
        choose(kDaily);
        loadDaily();
    }};
    /// The tab tapped last. The medals are shown once they are there.
    Tab wanted_ = kDaily;
    /// Takes the touches until the list has scrolled.
    ink::Ref<ink::Node> waiting_;
};

}  // namespace shanhe
