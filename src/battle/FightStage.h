#pragma once

#include "battle/FightingScene.h"

namespace shanhe {

/// A battle without a server, to look at effects: both lords, five cards a side, and a field for records.
///
/// ```
/// client --scene FightStage --headless --script -
/// type record {"id": 2003, "caster": 2, "target": 8, "damage": 7, "hp": 13}
/// tap play
/// step 0.3
/// shot /tmp/hit.png
/// ```
///
/// The field takes a record, a timeline of them or a list of timelines; `{"speed": 0.5}` sets the battle's speed.
class FightStage : public FightingScene {
 public:
    FightStage(Game& game, const ink::Value& params);

 protected:
    void onEnter() override;

 private:
    void addSide(int chair);
    void play(const std::string& records);
};

}  // namespace shanhe
