#pragma once

#include <string>
#include <vector>

#include "nodes/TableView.h"
#include "tasks/TaskPopup.h"
#include "ui/Button.h"

namespace shanhe {

class ActivityBar;
class TaskRow;
using ink::Value;

/// Today's tasks with their activity chests, and the tasks that raise medals.
class TaskLayer : public TaskPopup {
 public:
    /// `data` is that of "dialytask#enter"; `index` 2 goes on to the medals.
    TaskLayer(Game& game, const LayerArgs& args);

    void onSubMsgRsv(const Value& message) override;

 private:
    enum Tab { kDaily = 1, kMedals };

    void addTabs();
    void choose(Tab tab);
    void ask(const char* request, Value data = {});

    /// At midnight other tasks are offered, and what was done counts no more.
    void followDay();
    void loadDaily();
    void showActivity();
    void showDaily(TaskRow& cell, const Value& task);
    void loadMedals();
    void showMedal(TaskRow& cell, int id);
    /// Brings the first medal into view whose reward waits.
    void scrollToReward();

    Value daily_;
    int day_;
    Value medals_;
    /// The daily tasks not yet claimed, those whose reward waits first.
    std::vector<Value> open_;
    ink::TableView& dailyList_;
    ink::TableView& medalList_;
    ActivityBar* activity_ = nullptr;
    ink::Label* allDone_ = nullptr;
    std::vector<Button*> tabs_;
    /// The medal's step that the player claimed last, for the channel's statistics.
    std::string achievement_;
    /// Takes the touches until the list has scrolled.
    ink::Ref<ink::Node> waiting_;
};

}  // namespace shanhe
