/*
 * Holds the fixed list of lessons with their scenes and picks the next one by walking it from the
 * top. A lesson qualifies when its flag is 0, it isn't resting and, for one of them, the player's
 * level fits. Lessons can be inserted at run time; init() takes them out again and ends all rests.
 */
#include "player/TutorialConf.h"

#include <stdexcept>

#include "core/Switches.h"
#include "player/Tutorial.h"
#include "player/User.h"

namespace shanhe {

// The order decides between open steps: with fuben_2_2 and fuben_1_1 both at 0, next() gives
// fuben_2_2.
TutorialConf::TutorialConf(Tutorial& tutorial, const User& user, const Switches& switches)
    : tutorial_(tutorial),
      user_(user),
      switches_(switches),
      steps_{
          {"rename", "MainScene"},
          {"tut_1_1", "MissionScene"},
          {"tut_1_2", "MissionScene"},
          {"tut_1_3", "MissionScene"},
          {"store_kaquan10", "StoreScene"},
          {"yijianshangzhen", "ForcesScene"},
          {"bianshen", "MainScene"},
          {"fuben_2_2", "MissionScene"},
          {"fuben_3_2", "MissionScene"},
          {"lvlup_4", "ArenaScene"},
          {"lvlup_5", "SkillScene"},
          {"lvlup_6", "HeroSkillScene"},
          {"lvlup_7", "ArenaScene"},
          {"lvlup_8", "AdventureScene"},
          {"lvlup_9", "ArenaScene"},
          {"fuben_1_1", "MissionScene"},
          {"maintaskreqfuben", "MainScene"},
          {"cardshengxing", "CardScene"},
          {"maintask1", "MainScene"},
          {"fuben_1_2", "MissionScene"},
          {"fuben_1_baoxiang_1", "MissionScene"},
          {"fuben_1_baoxiang_2", "MissionScene"},
          {"lvlup_3", "CardScene"},
          {"fight_2_1", "MissionScene"},
      } {}

const TutStep* TutorialConf::next() {
    // Set back to 0 on each call, so the named step is open again even after it was passed. An
    // open step further up still goes first.
    if (!switches_.testTutorialByEnterScene.empty()) tutorial_.set(switches_.testTutorialByEnterScene, 0);
    for (const TutStep& step : steps_) {
        // Points into the vector, so the result holds only until insertMsg() or init() changes the
        // list.
        if (offers(step.name)) return &step;
    }
    return nullptr;
}

bool TutorialConf::offers(const std::string& name) const {
    // This lesson is about what its very level unlocks.
    return tutorial_.isopen(name) && !rests(name) && (name != "lvlup_5" || user_.lvl == 5);
}

void TutorialConf::insertMsg(TutStep step, int position) {
    // One past the end is allowed and appends: with the 24 built-in steps, 25 is the last valid
    // position.
    if (position < 1 || position > static_cast<int>(steps_.size()) + 1)
        throw std::out_of_range("tutorialconf:insertMsg");
    // Set here whatever the caller passed, since init() finds the added steps by this mark.
    step.custom = true;
    steps_.insert(steps_.begin() + position - 1, std::move(step));
}

void TutorialConf::init() {
    resting_.clear();
    std::erase_if(steps_, &TutStep::custom);
}

}  // namespace shanhe
