#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Words.h"
#include "teams/ForcesScene.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"
#include "ways/FeaturePopup.h"

// What the lessons among the teams need beyond their rows.

namespace shanhe {

void ForcesScene::onTutEventHandler(const Value& event) {
    if (!teamButton_) return;
    const std::string flag = event["tut"]["name"].text();
    if (sameName(flag, "lvlup_5")) kTutorial_ = flag;
    FeatureScene::onTutEventHandler(event);
    // The lesson's battle is over and the next step waits elsewhere.
    if (!teaches() && params_["fightheader"].str() == "tutfubenroom" && event["tut"]["scene_name"].str() != name())
        teach({lesson::pointAt("back")});
}

void ForcesScene::goOnTeaching(const std::string& flag) {
    if (sameName(flag, "yijianshangzhen")) {
        teach({lesson::say("tut_out_5", "XS_Peizhikp"), {.act = go2fun_bianshen}});
    } else if (sameName(flag, "lvlup_5")) {
        teach({lesson::say("tut_out_42")});
    }
}

}  // namespace shanhe
