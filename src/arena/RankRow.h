#pragma once

#include <functional>
#include <string>

#include "base/Value.h"
#include "nodes/Fluent.h"

namespace shanhe {

struct Game;

/// What a list of the best tells of one of them.
struct RankLine {
    /// {avatar, uid, serverid}; nil for an army group.
    ink::Value player{};
    /// Of an army group: a skill's picture, and what a tap on it does.
    int emblem = 0;
    std::function<void()> tapped{};
    std::string name{};
    std::string detail{};
    std::string figure{};
};

class RankRow : public ink::Fluent<RankRow, ink::Group> {
 public:
    explicit RankRow(Game& game);
    void show(int place, const RankLine& line);

    static constexpr float kHeight = 84;

 private:
    Game& game_;
};

}  // namespace shanhe
