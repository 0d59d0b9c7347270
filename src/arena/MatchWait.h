#pragma once

#include <functional>
#include <string>

#include "base/Value.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// Looks for an opponent, until the server has opened a room for the two or the player has had enough.
class MatchWait : public StonePopup {
 public:
    enum class Faces { none, passing };

    /// `mode` is the panel that asks, such as "pvprank". `ended` runs when nobody is looked for any more.
    MatchWait(Game& game, std::string mode, Faces faces, std::function<void()> ended = {});

 private:
    /// Only its button ends the search.
    void leave() override {}
    void end();
    void addFaces();

    const std::string mode_;
    const std::function<void()> ended_;
    int dots_ = 0;
    int face_ = 0;
};

/// At midnight a mode's page begins the new day with what its "#enter" brings.
void renewDaily(Layer& page, const std::string& mode, std::function<void(const ink::Value& info)> take);

}  // namespace shanhe
