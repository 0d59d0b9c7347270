#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "core/Words.h"
#include "teams/ForcesScene.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"
#include "ways/FeaturePopup.h"

// What the lessons among the teams need beyond their rows.

namespace shanhe {
namespace {

/// Says something of the team's cards. The adviser's board would hide the button that leads to them: it shines there
/// until the words are over.
LessonStep sayOfCards(const char* line, const char* voice = "") {
    return {.act = [say = lesson::say(line, voice)](BaseScene& scene) {
        say.act(scene);
        Node& dialogue = *scene.isTutorial();
        const Node& cards = *scene.child("editCards");
        dialogue.add<Button>(scene.game, plateLook(Plate::other, cards.size()))
            .captioned(scene.game.texts.getPicNameByLang("duiwu_wenzi7"))
            .at(cards.position())
            .setTouchEnabled(false);
        constexpr float kAround = 12;
        dialogue.add<NineSlice>("shengji_kuang2.png", Size{cards.size().width + kAround, cards.size().height + kAround})
            .at(cards.position())
            .run(forever(sequence({fadeOut(1.5s), fadeIn(1.5s)})));
    }};
}

}  // namespace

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
        teach({sayOfCards("tut_out_5", "XS_Peizhikp"), {.act = go2fun_bianshen}});
    } else if (sameName(flag, "lvlup_5")) {
        teach({sayOfCards("tut_out_42")});
    }
}

}  // namespace shanhe
