#pragma once

#include <functional>
#include <optional>
#include <string>

#include "nodes/Fluent.h"
#include "rules/Records.h"

namespace shanhe {

struct Game;

/// A task as its row shows it.
struct TaskView {
    enum class State { open, done, claimed };

    State state = State::open;
    /// The player level that opens the place where it is done; 0 when that is open.
    int fromLevel = 0;
    std::string title{};
    /// The activity points that it is worth, if any.
    int points = 0;
    std::string description{};
    std::string progress{};
    RewardList bonus{};
    std::optional<MedalRecord> medal{};

    /// From an entry of a server's list.
    static State stateOf(const Value& task);
};

/// One task, with what it gives and a button that claims that or leads to where the task is done.
class TaskRow : public ink::Fluent<TaskRow, ink::Group> {
 public:
    explicit TaskRow(Game& game);

    void show(const TaskView& task, std::function<void()> tapped);

    static constexpr ink::Size kSize{712, 110};

 private:
    void addWords(const TaskView& task, float left, float width);

    Game& game_;
};

}  // namespace shanhe
