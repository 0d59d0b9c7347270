#pragma once

#include "tutorial/FeatureScene.h"

namespace shanhe {

/// Draws without a server, to look at reveals.
///
/// ```
/// client --scene RevealStage --headless --script -
/// type results [{"t": "card", "card": {"id": 22}}]
/// tap play
/// step 0.8
/// shot /tmp/reveal.png
/// ```
class RevealStage : public FeatureScene {
 public:
    RevealStage(Game& game, const ink::Value& params);

 protected:
    void layOut() override;

 private:
    void play(const std::string& results);
};

}  // namespace shanhe
