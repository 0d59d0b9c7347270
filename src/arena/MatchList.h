/*
 * Declares a popup that keeps its own copy of the matches it is given, one table row for each, and
 * fetches a recording on demand.
 */
#pragma once

#include <vector>

#include "base/Value.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// Ranked matches of late, to watch again.
class MatchList : public StonePopup {
 public:
    MatchList(Game& game, const ink::Value& matches);

 private:
    void show(ink::Group& cell, const ink::Value& match);
    void addPlayer(ink::Group& cell, const ink::Value& match, int side);
    void watch(const ink::Value& match, const std::string& date);

    std::vector<ink::Value> matches_;
};

}  // namespace shanhe
