#include <map>
#include <vector>

#include "campaign/CampaignLine.h"
#include "campaign/MissionScene.h"
#include "campaign/ShowSmallMissionLayer.h"
#include "campaign/StagePanel.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/TeachListener.h"
#include "player/Tutorial.h"
#include "rules/Rules.h"
#include "tutorial/Dialogue.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"
#include "widgets/RewardPopup.h"

// The guided tutorial on the campaign's map. A step is a list of things to do; most of them point at a control, and the
// next one waits until the player has used it.

namespace shanhe {
namespace {

constexpr char kNewStep[] = "newtut";
constexpr Size kCity{160, 160}, kStage{150, 150}, kTab{150, 52}, kEnter{112, 52}, kChest{84, 84};

constexpr int kOtherLine = -1;

struct Step {
    /// Of the normal line. The player is led there first, unless he is there.
    int dg;
    std::vector<const char*> then;
};
const std::map<std::string, Step, std::less<>> kSteps = {
    {"tut_1_1", {0, {"stage1", "fight"}}},
    {"tut_1_2", {0, {"stage2 spoken", "fight"}}},
    {"tut_1_3", {0, {"stage3 spoken", "fight"}}},
    {"fuben_1_1", {1, {"stage1", "fight"}}},
    {"fuben_1_2", {1, {"stage2", "fight"}}},
    {"fight_2_1", {2, {"stage1", "fight"}}},
    {"fuben_1_baoxiang_1", {1, {"chest1", "claim"}}},
    {"fuben_1_baoxiang_2", {1, {"chest2", "claim"}}},
    {"fuben_2_2", {kOtherLine, {"elite", "first city", "elite told", "elite stage"}}},
    {"fuben_3_2", {kOtherLine, {"strategy", "first city", "strategy stage", "fight"}}},
};

/// What a new level opens elsewhere, and the adviser's words on it.
constexpr std::pair<std::string_view, const char*> kLevelSteps[] = {
    {"lvlup_4", "tut_out_23"},   {"lvlup_5", "tut_out_40"}, {"lvlup_6", "tut_out_36"},
    {"lvlup_7", "tut_out_28_2"}, {"lvlup_8", "tut_out_25"}, {"lvlup_9", "tut_out_23_2"}};

}  // namespace

void MissionScene::push(const std::string& step, const char* what) {
    pushMsg(Value::map({{"name", kNewStep}, {"tutname", step}, {"sub_name", what}}));
}

void MissionScene::onTutEventHandler(const Value& event) {
    // A step that isn't begun now is offered again.
    if (!sameName(event["name"].str(), kNewStep) || !tvBig_ || child("rewards")) return;
    const std::string step = event["tut"]["name"].text();
    if (event["tut"]["scene_name"].str() != name()) return teachOtherScene(step);
    const auto found = kSteps.find(step);
    if (found == kSteps.end()) return;

    const int dg = found->second.dg;
    if (dg == kOtherLine && !beginOtherLine(step)) return;
    if (child("levelUp")) push(step, "wait");
    const auto& open = layerSmallMission_;
    const bool isThere = open && open->visit().missiontype == CampaignLine::kNormal && open->big == dg;
    if (open && !isThere) push(step, "back");
    if (dg != kOtherLine && !isThere) {
        if (idxMission_ != CampaignLine::kNormal) push(step, "normal");
        push(step, "chapter");
    }
    for (const char* what : found->second.then) push(step, what);
}

bool MissionScene::beginOtherLine(const std::string& step) {
    const int before = lvlupdata_["lvl0"].toInt(), now = lvlupdata_["lvl1"].toInt();
    // What the new level opened is shown first; the player finds the other lines by himself.
    const Value& locks = game.rules.constant["fun_lock"];
    bool opens = false;
    locks.each([&](const Value::Key&, const Value& level) { opens = opens || level.toInt() == now; });
    if (before >= now || !opens) return true;
    pass(step);
    return false;
}

void MissionScene::teachOtherScene(const std::string& step) {
    const auto* level = std::ranges::find(kLevelSteps, step, [](const auto& row) { return row.first; });
    if (step == "cardshengxing" && layerSmallMission_) {
        showCardsInDrawer();
    } else if (step == "lvlup_3" && layerSmallMission_ && !child("levelUp")) {
        engine().sound.stopEffects();
        say("jiesuokpqh", "XS_Jinjie", [this] { showCardsInDrawer(); });
    } else if (step == "maintaskreqfuben") {
        say("tut_out_49", "XS_Wanchengzx", [this] { game.scenes.enterScene("MainScene"); });
    } else if (level != std::end(kLevelSteps) && child("levelUp")) {
        push(step, "wait");
        if (step == "lvlup_5") push(step, "gift");
        push(step, "go");
    }
}

void MissionScene::onTutMsgHandler(const Value& message) {
    const std::string step = message["tutname"].text();
    const std::string& what = message["sub_name"].str();
    const Vec2 middle = center();
    const auto city = [&](int dg, int inView) {
        return Vec2{kChapterCell.width * (static_cast<float>(inView) - 0.5f),
                    middle.y - 6 - kChapterCell.height / 2 + cityPlace(dg).y};
    };
    const auto stage = [&](int xg) { return layerSmallMission_ ? layerSmallMission_->stagePlace(xg) : middle; };

    const std::map<std::string_view, std::function<void()>> lessons = {
        {"wait", [&] { clickEmpty(*this); }},
        {"back",
         [&] {
             if (step == "fuben_2_2") return tutBack(*this, "tut_out_28");
             if (step == "fuben_3_2") return tutBack(*this, "tut_out_23_1");
             point(backPos(size()), {70, 70});
         }},
        {"normal",
         [&] {
             point(middle + Vec2{-170, -261}, kTab);
         }},
        {"chapter",
         [&] {
             const int dg = kSteps.find(step)->second.dg;
             if (step == "fight_2_1") pass(step);
             tvBig_->scrollToPercentHorizontal(0);
             setMusicBehindVoice(game, false);
             point(city(dg, dg + 1), kCity);
         }},
        {"stage1", [&] { point(stage(1), kStage); }},
        {"stage2", [&] { point(stage(2), kStage); }},
        {"stage2 spoken", [&] { point(stage(2), kStage, "tut_out_3", "XS_Jinyibu"); }},
        {"stage3 spoken", [&] { point(stage(3), kStage, "tut_out_4", "XS_Zhijizhibi"); }},
        {"fight",
         [&] {
             const StagePanel* panel = layerSmallMission_ ? layerSmallMission_->panel() : nullptr;
             if (!panel) return;
             setMusicBehindVoice(game, false);
             point(panel->fightPlace(), {126, 52});
         }},
        {"chest1",
         [&] {
             game.server.send("user#opentut", Value::list({"fuben_1_baoxiang_2", "lvlup_3", "fight_2_1"}));
             if (layerSmallMission_) point(layerSmallMission_->chestPlace(1), kChest);
         }},
        {"chest2",
         [&] {
             if (game.campaign.fuben.is_star_bonus_req(1, 2)) return pass(step);
             if (layerSmallMission_) point(layerSmallMission_->chestPlace(2), kChest);
         }},
        {"claim",
         [&] {
             // Nothing is left to claim.
             if (step == "fuben_1_baoxiang_2" && game.campaign.fuben.is_star_bonus_req(1, 2)) return;
             game.teach.waitForComplete(step);
             point(middle + Vec2{0, -92}, {156, 58}, step == "fuben_1_baoxiang_1" ? "tut_out_17" : nullptr,
                   "XS_Guankaxj");
         }},
        {"elite",
         [&] {
             point(middle + Vec2{0, -261}, kTab);
         }},
        {"strategy",
         [&] {
             pass(step);
             point(middle + Vec2{170, -261}, kTab);
         }},
        {"first city",
         [&] {
             tvBig_->scrollToPercentHorizontal(0);
             point(city(1, 1), kCity);
         }},
        {"elite told", [&] { say("tut_out_29", "XS_JIngyingjl", {}); }},
        {"elite stage",
         [&] {
             pass(step);
             point(middle + Vec2{332, 69}, kEnter);
         }},
        {"strategy stage",
         [&] {
             point(middle + Vec2{206, 84}, kEnter);
         }},
        {"gift",
         [&] {
             constexpr int kSkill = 20;
             if (auto* gift = getRewardBigEffect(game, {{.kind = "skill", .id = kSkill, .count = 1}}))
                 addTutorial(*gift);
         }},
        {"go",
         [&] {
             if (!child("featurePopup")) return;
             const auto* line = std::ranges::find(kLevelSteps, step, [](const auto& row) { return row.first; });
             lvlup_gofor(*this, line->second);
         }},
    };
    if (const auto lesson = lessons.find(what); lesson != lessons.end()) lesson->second();
}

void MissionScene::pass(const std::string& step) {
    game.server.send("user#settut", Value::map({{"k", step}}));
    game.teach.waitForComplete(step);
}

void MissionScene::point(Vec2 place, Size hole, const char* line, const char* voice) {
    auto look = NpcTeachLayer::Look::at(place, hole);
    if (line) {
        look.adviser = NpcTeachLayer::Adviser::right;
        look.chat = text(line);
    }
    pointAt(*this, std::move(look));
    if (voice) engine().sound.play(game.sounds.teach(voice));
    holdLists(true);
}

void MissionScene::say(const char* line, const char* voice, std::function<void()> next) {
    addTutorial(
        dialogueBeginner(game, {.text = text(line), .sound = game.sounds.teach(voice), .callback = std::move(next)}));
}

void MissionScene::showCardsInDrawer() {
    layerSmallMission_->openShortcuts();
    go2fun_card(*this);
}

void MissionScene::rewardPrologue() {
    if (prologueStage() != 3 || !sameName(game.tutorial.ischanged().value_or(""), "tut_1_3")) return;
    auto* reward = getRewardBigEffect(*this, {{.kind = "kaquan", .count = 5}}, [this] {
        say("tut_out_03", "XS_KapaiZhaomu", [this] { game.scenes.enterScene("MainScene"); });
    });
    if (reward) addTutorial(*reward);
}

void MissionScene::holdLists(bool still) {
    if (tvBig_) tvBig_->setTouchEnabled(!still);
    if (layerSmallMission_) layerSmallMission_->holdStages(still);
}

bool MissionScene::removeTutorial() {
    holdLists(false);
    return FeatureScene::removeTutorial();
}

}  // namespace shanhe
