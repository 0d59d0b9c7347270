#include "campaign/MissionScene.h"
#include "core/Game.h"
#include "core/Words.h"
#include "player/Tutorial.h"
#include "rules/Rules.h"
#include "ui/Layer.h"
#include "widgets/RewardPopup.h"

// What the lessons on the campaign's map need beyond their rows.

namespace shanhe {

void MissionScene::onTutEventHandler(const Value& event) {
    if (!tvBig_ || child("rewards")) return;
    const std::string flag = event["tut"]["name"].text();
    const bool isOtherLine = flag == "fuben_2_2" || flag == "fuben_3_2";
    // What a new level opened is shown first; the player finds the other lines by himself.
    if (isOtherLine && opensFeature()) return passLesson(flag);
    FeatureScene::onTutEventHandler(event);
}

bool MissionScene::opensFeature() const {
    const int before = lvlupdata_["lvl0"].toInt(), now = lvlupdata_["lvl1"].toInt();
    bool opens = false;
    game.rules.constant["fun_lock"].each(
        [&](const Value::Key&, const Value& level) { opens = opens || level.toInt() == now; });
    return before < now && opens;
}

void MissionScene::rewardPrologue() {
    if (prologueStage() != 3 || !sameName(game.tutorial.ischanged().value_or(""), "tut_1_3")) return;
    auto* reward = getRewardBigEffect(*this, {{.kind = "kaquan", .count = 5}}, [this] {
        teach({lesson::say("tut_out_03", "XS_KapaiZhaomu"), lesson::enter("MainScene")});
    });
    if (reward) addTutorial(*reward);
}

}  // namespace shanhe
