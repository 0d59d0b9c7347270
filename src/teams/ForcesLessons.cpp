#include <map>

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/TeachListener.h"
#include "teams/ForcesScene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/TeachFunc.h"
#include "ui/FeaturePopup.h"
#include "ui/Ui.h"

// The guided tutorial among the teams. A step is a list of things to do, one after another.

namespace shanhe {
namespace {

constexpr char kNewStep[] = "newtut";
constexpr int kMedals = 4, kHeroSkills = 2, kSkills = 6, kCards = 5, kOneClick = 7;

struct Step {
    std::string_view name;
    /// Where the rest of the step is taught.
    std::string_view scene;
    std::vector<const char*> then;
};

const std::vector<Step>& steps() {
    static const std::vector<Step> steps{{"yijianshangzhen", "ForcesScene", {"one click", "strongest"}},
                                         {"fuben_1_2", "MissionScene", {"medals", "medals told"}},
                                         {"lvlup_6", "HeroSkillScene", {"lord skills", "lord skills told"}},
                                         {"lvlup_5", "SkillScene", {"skills", "skills told"}}};
    return steps;
}

}  // namespace

void ForcesScene::onTutEventHandler(const Value& event) {
    if (!sameName(event["name"].str(), kNewStep) || !teamButton_) return;
    const std::string step = event["tut"]["name"].text();
    const std::string& scene = event["tut"]["scene_name"].str();
    const auto push = [&](const char* what) {
        pushMsg(Value::map({{"name", kNewStep}, {"tutname", step}, {"sub_name", what}}));
    };
    if (sameName(step, "lvlup_4") && scene != name()) return push("ranked matches");
    for (const Step& known : steps()) {
        if (!sameName(step, known.name) || scene != known.scene) continue;
        for (const char* what : known.then) push(what);
        return;
    }
    // The lesson's battle is over and the next step waits elsewhere.
    if (params_["fightheader"].str() == "tutfubenroom" && scene != name())
        pointAt(*this, NpcTeachLayer::Look::at(backPos(size()), {70, 70}));
}

void ForcesScene::onTutMsgHandler(const Value& message) {
    const std::string step = message["tutname"].text();
    const std::map<std::string_view, std::function<void()>> lessons = {
        {"one click", [&] { pointAtButton(kOneClick, "tut_out_6"); }},
        {"strongest",
         [&] {
             pointAt(*this, NpcTeachLayer::Look::at(buttonPlace(kOneClick) + Vec2{0, 60}, {118, 50}));
         }},
        {"medals",
         [&] {
             pointAtButton(kMedals);
             pass(step);
         }},
        {"medals told", [&] { say("tut_out_19", "XS_EMPTY", false); }},
        {"lord skills",
         [&] {
             pointAtButton(kHeroSkills);
             pass(step);
         }},
        {"lord skills told", [&] { say("tut_out_39", "XS_Zhugongjisf"); }},
        {"skills",
         [&] {
             pointAtButton(kSkills, "tut_out_41");
             pass(step);
             kTutorial_ = step;
         }},
        {"skills told", [&] { say("tut_out_50", "XS_Jinengtz"); }},
        {"ranked matches",
         [&] {
             globalPopOpenFunc(game, *this, {"pvp_rank", text("paiweisai")}).above(zorder::tutorial::kTopLayer - 1);
             lvlup_gofor(*this, "tut_out_23");
         }},
    };
    if (const auto lesson = lessons.find(message["sub_name"].str()); lesson != lessons.end()) lesson->second();
}

void ForcesScene::goOnTeaching(const std::string& step) {
    if (sameName(step, "yijianshangzhen")) {
        say("tut_out_5", "XS_Peizhikp", true, [this] {
            removeTutorial();
            engine().sound.play(game.sounds.teach("XS_QianwangBs"));
            go2fun_bianshen(*this);
        });
    } else if (sameName(step, "lvlup_5")) {
        say("tut_out_42", "XS_EMPTY");
    } else {
        return;
    }
    // What the words are about shines until they are over, on the adviser's board that would hide it.
    auto& dialogue = *childTagged(kTutorialTag);
    auto& cards =
        dialogue.add<Button>(game, ButtonLook{"btn_red.png", {}, {}, true, {110, 50}}).at(buttonPlace(kCards));
    cards.captioned(wordPicture("duiwu_wenzi7")).setTouchEnabled(false);
    auto& frame = dialogue.add<NineSlice>("shengji_kuang2.png", Size{122, 62}).at(buttonPlace(kCards));
    frame.run(forever(sequence({fadeOut(1.5s), fadeIn(1.5s)})));
}

void ForcesScene::pass(const std::string& step) {
    game.server.send("user#settut", Value::map({{"k", step}}));
    game.teach.waitForComplete(step);
}

void ForcesScene::pointAtButton(int column, const char* line) {
    auto look = NpcTeachLayer::Look::at(buttonPlace(column), {118, 58});
    if (line) {
        look.adviser = NpcTeachLayer::Adviser::left;
        look.chat = text(line);
    }
    pointAt(*this, std::move(look));
}

void ForcesScene::say(const char* line, const char* voice, bool right, std::function<void()> next) {
    addTutorial(dialogueBeginner(
        game, {.text = text(line), .rit = right, .sound = game.sounds.teach(voice), .callback = std::move(next)}));
}

}  // namespace shanhe
