#pragma once

#include <functional>

#include "nodes/Fluent.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// The picture of a stage: its number, name and stars. `chosen` makes it a button, which a stage that can't be fought
/// yet doesn't answer.
class StageNode : public ink::Fluent<StageNode> {
 public:
    StageNode(const ShowSmallMissionLayer& chapter, int xg, std::function<void()> chosen = {});
};

/// Three stars in a row, the first of them lit; their middle is to be placed.
ink::Node& addStars(ink::Node& parent, int lit, float size = 24);

}  // namespace shanhe
