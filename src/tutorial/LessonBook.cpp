/*
 * Holds the table of guided lessons and the builders for their steps. A step either leads along
 * pointers or runs an act on the scene; an act that opens a layer tags it with addTutorial(), so
 * that the next step waits for it to go. BaseScene looks up a lesson by scene and flag, or goes
 * through the book for rows bound to a popup's button. One flag may have rows in several scenes,
 * which together make up one longer lesson.
 */
#include "tutorial/LessonBook.h"

#include <algorithm>

#include "base/Log.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "tutorial/ArenaLessons.h"
#include "tutorial/BaseScene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/Targets.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"
#include "ways/FeaturePopup.h"
#include "widgets/RewardPopup.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace lesson {

// Each call is a step of its own. Taps that the player must be led through again after closing
// something belong together in one lead().
LessonStep pointAt(std::string target, const char* line, const char* voice) {
    return lead({{std::move(target), line, voice}});
}

LessonStep lead(std::vector<Pointer> way) {
    return {.way = std::move(way)};
}

// The act runs long after this call and keeps only the pointers, so `line` and `voice` must be
// literals or live as long as the book. Speaker 0 is the player himself and stands on the right;
// others stand on the left.
LessonStep say(const char* line, const char* voice, int speaker) {
    return {.act = [=](BaseScene& scene) {
        Game& game = scene.game;
        scene.addTutorial(dialogueBeginner(
            game,
            {.text = scene.text(line), .roleID = speaker, .rit = speaker == 0, .sound = game.sounds.teach(voice)}));
    }};
}

LessonStep openDrawer() {
    return {.act = [](BaseScene& scene) {
        // Without a side bar on the screen the step does nothing. It tags no layer, so the lesson
        // goes straight on.
        if (auto* bar = dynamic_cast<SideBar*>(findShown(scene, "sideBar"))) bar->pullOut();
    }};
}

LessonStep enter(const char* name) {
    return {.act = [=](BaseScene& scene) { scene.game.scenes.enterScene(name); }};
}

// Its place in a row matters: the steps after it belong to a lesson already reported. In the
// arena's lvlup_4 it stands before the pointer at ranked/start, so the lesson counts even if the
// player doesn't start a match.
LessonStep pass(std::string flag) {
    return {.act = [flag = std::move(flag)](BaseScene& scene) { scene.passLesson(flag); }};
}

}  // namespace lesson

namespace {

using namespace lesson;

/// The first words after the naming: the new lord answers himself.
LessonStep answer(const char* line) {
    return {.act = [=](BaseScene& scene) {
        // Read when the step runs and not when the book is built, for the book is built once and
        // the avatar may change after that.
        const bool male = scene.game.rules.card.conf(scene.game.user.avatar).gender == "male";
        // Borrows the act of a step made on the spot and runs it at once, so the whole still
        // counts as one step.
        say(line, male ? "LordMale" : "LordFemale", 0).act(scene);
    }};
}

LessonStep open(std::vector<std::string> flags) {
    return {.act = [flags = std::move(flags)](BaseScene& scene) {
        auto list = ink::Value::list();
        for (const std::string& flag : flags) list.add(flag);
        // Sent without a handler for the reply, so the lesson goes on without waiting for one.
        scene.game.server.send("user#opentut", std::move(list));
    }};
}

/// A page that a tap asks the server for may come late, and takes with it what lies over the scene by then. A door that
/// doesn't open is pointed at again.
LessonStep awaitPage(std::vector<std::string> pages) {
    return {.act = [pages = std::move(pages)](BaseScene& scene) {
        // Takes its own copy of the names, because the timer below still asks after this act has
        // returned.
        const auto isOpen = [&scene, pages] {
            return std::ranges::any_of(pages, [&](const std::string& page) { return findShown(scene, page); });
        };
        // A page that is already there needs no waiting: no layer is tagged, and the next step can
        // follow.
        if (isOpen()) return;
        constexpr Seconds kPatience = 15s;
        // The layer shows nothing. It carries the tag that holds the lesson back, and the two
        // timers that end the wait.
        auto& wait = scene.add<Layer>(scene.game).named("awaitPage");
        scene.addTutorial(wait);
        // Looks ten times a second whether one of the pages is shown. Taking the layer away is
        // what lets the next step begin.
        wait.every(0.1s, [&wait, isOpen] {
            if (isOpen()) wait.remove();
        });
        wait.after(kPatience, [&scene, &wait] {
            // The remaining steps go first, or the removal would let them run without their page.
            // In the rows that wait for a page, pass() comes later, so the flag is still open and
            // the lesson can be offered again.
            scene.endLesson();
            wait.remove();
        });
    }};
}

/// Across the map of the normal line to something in a chapter; 0 is the prologue.
LessonStep inChapter(int dg, std::vector<Pointer> then) {
    // For chapter 1 the way is chapter/back, chapter1, tab1 and then the caller's pointers. All of
    // it is one step, so a player who strays can be led back from the map.
    std::vector<Pointer> way{{"chapter/back"}, {ink::join("chapter", dg), "", "", "chapters"}, {"tab1"}};
    for (Pointer& pointer : then) way.push_back(std::move(pointer));
    return lead(std::move(way));
}

LessonStep toStage(int dg, int xg, const char* line = "", const char* voice = "") {
    // toStage(0, 3) ends with normal0/stage3 and panel0-3/fight. The words belong to the stage,
    // and the fight button is pointed at without any.
    return inChapter(
        dg, {{ink::join("normal", dg, "/stage", xg), line, voice}, {ink::join("panel", dg, "-", xg, "/fight")}});
}

LessonStep toChest(int box, const char* line) {
    // The chests are those of chapter 1. The words come at the claim button, once the preview is
    // open.
    return inChapter(1, {{ink::join("normal1/chest", box)}, {"chestPreview/claim", line, "XS_Guankaxj"}});
}

/// The popup that tells of an open feature leads there: `go` is its button. The player sees a gift before.
Lesson announced(std::string_view flag, const char* go, const char* line, const char* voice, RewardList gift = {}) {
    const LessonStep show{.act = [gift = std::move(gift)](BaseScene& scene) {
        // If no layer comes back there is nothing to wait for, and the pointer follows directly.
        if (Layer* layer = getRewardBigEffect(scene.game, gift)) scene.addTutorial(*layer);
    }};
    // `go` serves twice: as the pointer's target and as the node that must be shown for the lesson
    // to begin. The scene stays empty, since the popup may appear in different ones.
    return {"", flag, {show, pointAt(go, line, voice)}, go};
}

/// What cards can become, wherever the player is when he may learn it.
Lesson leadsToCards(std::string_view scene) {
    // The flag isn't passed here. The row of the same flag in CardScene takes over when the player
    // gets there.
    return {scene, "lvlup_3", {say("jiesuokpqh", "XS_Jinjie"), openDrawer(), pointAt("CardScene")}};
}

/// Tells of a feature that has been open since the last level.
LessonStep tellOf(const char* feature, const char* words) {
    return {.act = [=](BaseScene& scene) {
        // The popup isn't tagged, unlike a dialogue: the next step points at a button inside it,
        // and a tag would hold that step back until the popup was closed.
        globalPopOpenFunc(scene.game, scene, {feature, scene.text(words)}).above(zorder::kPopup - 1);
    }};
}

const std::vector<Lesson>& book() {
    // Built at the first call and kept, so its steps are shared and may run more than once; an act
    // must not use up what it captured. Rows of one flag hand over to each other: lvlup_5 has a
    // popup row, then one in SkillScene that points to ForcesScene, and the row there passes it.
    static const std::vector<Lesson> rows{
        {"MainScene",
         "rename",
         {{.act = renameFunc},
          say("tut_out_01", "XS_Jieshao1"),
          say("tut_out_02", "XS_Jieshao2"),
          say("WangYun_1", "WangYun_1", 52),
          say("WangYun_2", "WangYun_2", 52),
          answer("tut_out_1_2")}},
        {"MainScene", "bianshen", {{.act = go2fun_bianshen}}},

        {"MissionScene", "tut_1_1", {toStage(0, 1)}},
        {"MissionScene", "tut_1_2", {toStage(0, 2, "tut_out_3", "XS_Jinyibu")}},
        {"MissionScene", "tut_1_3", {toStage(0, 3, "tut_out_4", "XS_Zhijizhibi")}},
        {"MissionScene", "fuben_1_1", {toStage(1, 1)}},
        {"MissionScene", "fuben_1_2", {toStage(1, 2)}},
        {"MissionScene", "fight_2_1", {toStage(2, 1)}},
        {"MissionScene",
         "fuben_1_baoxiang_1",
         {open({"fuben_1_baoxiang_2", "lvlup_3", "fight_2_1"}), toChest(1, "tut_out_17")}},
        {"MissionScene", "fuben_1_baoxiang_2", {toChest(2, "")}},
        {"MissionScene",
         "fuben_2_2",
         {lead({{"chapter/back", "tut_out_28", "XS_Jingying"}, {"tab2"}}), lead({{"chapter1", "", "", "chapters"}}),
          say("tut_out_29", "XS_JIngyingjl"), pass("fuben_2_2"), pointAt("elite1/enter1")}},
        {"MissionScene",
         "fuben_3_2",
         {lead({{"chapter/back", "tut_out_23_1", "XS_Celve"}, {"tab3"}}), pass("fuben_3_2"),
          lead({{"chapter1", "", "", "chapters"}, {"strategy1/enter1"}, {"panel1-1/teams"}}),
          pointAt("teamView/otherTeam", "tut_out_21"), pointAt("teamView/challenge", "tut_out_22")}},
        {"MissionScene", "maintaskreqfuben", {say("tut_out_49", "XS_Wanchengzx"), enter("MainScene")}},
        {"MissionScene", "maintask1", {say("tut_out_49", "XS_Wanchengzx"), enter("MainScene")}},
        {"MissionScene", "cardshengxing", {openDrawer(), pointAt("CardScene")}},
        leadsToCards("MissionScene"),
        announced("lvlup_4", "featurePopup/pvp_rank/go", "tut_out_23", "XS_Paiweisai"),
        announced("lvlup_5", "featurePopup/store_skill/go", "tut_out_40", "XS_Jineng",
                  {{.kind = "skill", .id = 20, .count = 1}}),
        announced("lvlup_6", "featurePopup/skill_hero/go", "tut_out_36", "XS_Zhugongji"),
        announced("lvlup_7", "featurePopup/pvp_train/go", "tut_out_28_2", "XS_Qiecuo"),
        announced("lvlup_8", "featurePopup/tt_open/go", "tut_out_25", "XS_Tianti"),
        announced("lvlup_9", "featurePopup/pvp_final/go", "tut_out_23_2", "XS_Qunxiongzhulu"),

        leadsToCards("ArenaScene"),
        {"ArenaScene",
         "lvlup_4",
         {pointAt("paiweisai"), awaitPage({"ranked"}), climbTiers(), landCup(), pass("lvlup_4"),
          pointAt("ranked/start")}},
        {"ArenaScene",
         "lvlup_7",
         {pointAt("kapaiqiecuo"), awaitPage({"sparring"}), meetRival(), pass("lvlup_7"),
          pointAt("sparring/fight", "tut_out_9", "XS_Qiecuojl")}},
        {"ArenaScene",
         "lvlup_9",
         {pointAt("guanjunzhengba", "tut_out_23_2"), awaitPage({"pvpscore", "pvpfinal"}), explainStage(),
          pass("lvlup_9")}},

        {"StoreScene",
         "store_kaquan10",
         {lead({{"kapaichouqu"}, {"KaQuan10"}}), pointAt("reveal/back", "tut_out_48", "XS_Gongxizhaomu"),
          pointAt("back"), openDrawer(), pointAt("ForcesScene")}},

        {"ForcesScene", "yijianshangzhen", {lead({{"oneClick", "tut_out_6", "XS_Yijian"}, {"filterMenu/choice1"}})}},
        {"ForcesScene",
         "lvlup_4",
         {tellOf("pvp_rank", "paiweisai"), pointAt("featurePopup/pvp_rank/go", "tut_out_23", "XS_Paiweisai")}},
        {"ForcesScene", "fuben_1_2", {pass("fuben_1_2"), pointAt("editMedals"), say("tut_out_19")}},
        {"ForcesScene", "lvlup_6", {pass("lvlup_6"), pointAt("editLordSkills"), say("tut_out_39", "XS_Zhugongjisf")}},
        {"ForcesScene",
         "lvlup_5",
         {pass("lvlup_5"), pointAt("editSkills", "tut_out_41", "XS_Jinengpd"), say("tut_out_50", "XS_Jinengtz")}},

        {"CardScene",
         "cardshengxing",
         {lead({{"lessonCard"},
                {"cardManager/shengxing"},
                {"starUpDrawer/grow", "tut_out_12", "XS_Shengxing", "", "starUpDrawer/preview"}}),
          pointAt("closeCard", "tut_out_13", "XS_Shengxinghou"), pointAt("back")}},
        {"CardScene",
         "lvlup_3",
         {lead({{"lessonCard"},
                {"cardManager/jinjie"},
                {"levelUpDrawer/grow", "tut_out_26", "XS_Jinjiezg", "", "levelUpDrawer/preview"}}),
          pointAt("closeCard", "tut_out_27", "XS_Jinjiets"), pointAt("back")}},

        {"SkillScene", "lvlup_5", {openDrawer(), pointAt("ForcesScene")}},
        {"HeroSkillScene",
         "lvlup_6",
         {say("tut_out_37", "XS_Zhugongjijs"), openDrawer(), pointAt("ForcesScene", "tut_out_38", "XS_Zhugongjipd")}},
        {"ArmyGroupScene", "lvlup_15", {say("tut_out_30", "XS_EMPTY"), pass("lvlup_15")}},
        {"AdventureScene",
         "lvlup_8",
         {pointAt("tianti"), awaitPage({"ladder"}), say("tut_out_31", "XS_Tiantipm"), pass("lvlup_8")}},
    };
    return rows;
}

}  // namespace

// The span stays valid as long as the program runs, for the book doesn't change once it is built.
std::span<const Lesson> lessonBook() {
    return book();
}

// A row of the scene itself wins over one without a scene, and null means that there is neither.
// In ArenaScene lvlup_4 gives the arena's row; in MainScene it gives the popup's, which the caller
// must not start without its button.
const Lesson* findLesson(std::string_view scene, std::string_view flag) {
    const Lesson* found = nullptr;
    for (const Lesson& row : book()) {
        if (!sameName(row.flag, flag)) continue;
        if (sameName(row.scene, scene)) return &row;
        // Only remembered, because a row of the scene may still follow, as the arena's rows do
        // after the popups'. Of several rows without a scene, the last would count.
        if (row.scene.empty()) found = &row;
    }
    return found;
}

}  // namespace shanhe
