#pragma once

#include <vector>

#include "nodes/Sprite.h"
#include "store/reveal/DrawResult.h"

namespace shanhe {

struct Game;

/// What the results lie on in the end, in the light of the best of them.
class ResultPlate : public ink::Fluent<ResultPlate> {
 public:
    ResultPlate(Game& game, const std::vector<DrawResult>& results);

    void appear(ink::Seconds time);
    void showTitle(ink::Seconds time);

 private:
    ink::Group& ground_;
    ink::Sprite& title_;
    const float titleScale_;
};

}  // namespace shanhe
