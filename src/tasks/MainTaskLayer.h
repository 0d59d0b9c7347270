#pragma once

#include <functional>
#include <map>

#include "nodes/TableView.h"
#include "rules/Records.h"
#include "tasks/TaskPopup.h"

namespace shanhe {

struct TaskFamily;
class TaskRow;
using ink::Value;

/// The long goals of the main line, one step of each family at a time.
class MainTaskLayer : public TaskPopup {
 public:
    /// `data` is that of "maintask#enter".
    MainTaskLayer(Game& game, const LayerArgs& args);

 private:
    struct Row {
        const TaskFamily* family;
        Value task;
    };

    void load(const Value& tasks);
    void showRow(TaskRow& cell, const Row& row);
    void claim(const Row& row);
    void go(const TaskFamily& family);
    /// Where a lesson waits, a reward ends the popup, and leads on to the hero whose shards it was unless the player
    /// has him.
    void leadOn(const RewardList& bonus);

    /// By their weight: the highest stands first.
    std::map<int, Row, std::greater<>> rows_;
    ink::TableView& list_;
};

}  // namespace shanhe
