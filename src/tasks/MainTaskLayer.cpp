/*
 * Lists the current step of each task family, with a button that claims its reward or leads to
 * where it is worked on. load() turns the server's tasks into weighted rows and reloads the table,
 * which fills its cells through showRow(). claim() plays the reward, then a level-up if there was
 * one, then calls leadOn(), while the new tasks are already loaded beneath. go() puts an open
 * lesson before the family's own scene.
 */
#include "tasks/MainTaskLayer.h"

#include <algorithm>
#include <iterator>

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "player/FeatureLock.h"
#include "player/Force.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"
#include "player/User.h"
#include "rules/Campaign.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "tasks/TaskRow.h"
#include "tutorial/BaseScene.h"
#include "tutorial/Dialogue.h"
#include "ui/Features.h"
#include "ui/Ui.h"
#include "ways/LevelUp.h"
#include "widgets/RewardPopup.h"

namespace shanhe {

struct TaskFamily {
    // Used for the server's tasks, for `maintaskconf`, as the ending of the text names and in the
    // claim request, so it has to agree with all of them.
    const char* key;
    /// Where its goal is worked on, and the feature that has to be open for it.
    const char* scene;
    // Empty means that nothing locks the family: showRow() takes it as open and go() skips the
    // check.
    const char* feature = "";
    int idxPvp = 0;
};

namespace {

/// The first stands highest among tasks of the same state.
constexpr TaskFamily kFamilies[] = {{"fuben", "MissionScene"},
                                    {"pvp", "ArenaScene", "pvp_rank", 1},
                                    {"cardshengji", "CardScene", "card_shengji"},
                                    {"cardshengxing", "CardScene"},
                                    {"skillshengji", "SkillScene", "store_skill"}};
// The place in kFamilies of the family whose goal is a stage and not a count. Rows are compared
// with that entry by address, so this has to follow it when the table is reordered.
constexpr int kStage = 0;

// 3 is the stage task of index 2 while it cannot be claimed, 2 a reward that waits, 1 a task under
// way, 0 a claimed one.
int stateRank(const Value& task, bool isStage) {
    if (task["canreq"] && !task["isreq"]) return 2;
    if (isStage && task["index"].toInt() == 2 && !task["canreq"]) return 3;
    return task["isreq"] ? 0 : 1;
}

std::string stageOf(const Stage& stage) {
    return join(stage.dg, "-", stage.xg);
}

/// A hero's level as the heroes' own screen names it.
std::string qualityOf(const Game& game, int lvl) {
    // showRow() asks this for every family, whatever its goal, so a level below 1 gives an empty
    // text and is not looked up.
    if (lvl < 1) return {};
    return game.texts.getLanguage(quality(CardRules::color(lvl)).name) + (CardRules::colorlvl(lvl) ? "+1" : "");
}

}  // namespace

MainTaskLayer::MainTaskLayer(Game& game, const LayerArgs& args)
    : TaskPopup(game, args), list_(box.add<TableView>(Size{TaskRow::kSize.width, 428})) {
    named("mainTasks");
    box.add<Sprite>(wordPicture("zxrw_wenzi1")).at(kBoard.width / 2, kBoard.height - 38);
    list_.at(kBoard.width / 2, 248);
    list_.cellSize(TaskRow::kSize).cellCount([this] { return static_cast<int>(rows_.size()); });
    // The table counts its cells from 1, the map's iterator from 0.
    list_.onCell<TaskRow>(
        [this](TaskRow& cell, int index) { showRow(cell, std::next(rows_.begin(), index - 1)->second); }, game);
    load(args.data["task"]);
}

void MainTaskLayer::load(const Value& tasks) {
    rows_.clear();
    int familyRank = static_cast<int>(std::size(kFamilies));
    for (const TaskFamily& family : kFamilies) {
        const Value& task = tasks[family.key];
        // The family's part runs from 5 down to 1, so the state decides first and no two weights
        // are equal: a "pvp" reward that waits weighs 2 * 100 + 4 = 204, a "fuben" under way 1 *
        // 100 + 5 = 105. It counts down for absent families too, which keeps the others' places.
        const int weight = stateRank(task, &family == &kFamilies[kStage]) * 100 + familyRank--;
        if (!task.isNil()) rows_.emplace(weight, Row{&family, task});
    }
    list_.reloadData();
}

void MainTaskLayer::showRow(TaskRow& cell, const Row& row) {
    const std::string key = row.family->key;
    const bool isStage = row.family == &kFamilies[kStage];
    const Value& step = game.rules.table("maintaskconf")[key][row.task["index"].toInt()];
    const std::string goal = isStage ? stageOf({step["dg"].toInt(), step["xg"].toInt()}) : step["count"].text();
    const std::string progress = isStage ? stageOf(getMissionNumber(game.campaign.fuben))
                                         : join(row.task["count"].toInt(), "/", step["count"].toInt());
    const char* feature = row.family->feature;
    const auto lock = *feature ? lockOf(feature, game.user, game.rules, game.switches) : FeatureLock{true, {}};
    // The limits below can only raise this level, as the player has to meet the highest of them.
    int fromLevel = lock.open ? 0 : lock.level.value_or(0);
    // A hero's level is bound to his lord's.
    if (key == "cardshengji") fromLevel = std::max(fromLevel, game.rules.card.userLvlBeyond(step["lvl"].toInt() - 1));
    // And the way to the next chapter.
    if (isStage)
        fromLevel = std::max(fromLevel, game.rules.constant.fubenLvlLock(getMissionNumber(game.campaign.fuben).dg));
    cell.named(key);
    // The level is passed on only while the player is below it: with a limit of 15, level 12 gives
    // 15 and level 15 gives 0, which keeps the usual button. The handler holds its own copy of the
    // row, because load() clears `rows_`.
    cell.show({.state = TaskView::stateOf(row.task),
               .fromLevel = game.user.lvl < fromLevel ? fromLevel : 0,
               .title = text("main_task_tt_" + key),
               .description = text("main_task_desc_" + key, {{"count", goal},
                                                             {"lvl", step["lvl"]},
                                                             {"star", step["star"]},
                                                             {"quality", qualityOf(game, step["lvl"].toInt())}}),
               .progress = text(isStage ? "dangqianjindu" : "renwujindu") + "：" + progress,
               .bonus = rewardsFrom(step["bonus"])},
              [this, row] { row.task["canreq"] ? claim(row) : go(*row.family); });
}

void MainTaskLayer::claim(const Row& row) {
    askOnce("maintask#req", Value::map({{"index", row.task["index"]}, {"key", row.family->key}}),
            [this, before = game.user.lvl](const Reply& reply) {
                if (!reply) return;
                const RewardList bonus = rewardsFrom(reply.data()["bonus"]);
                // `before` was read when the request went out and `now` when the reply came: 9 and
                // 10 show the level-up first, 10 and 10 go straight on to leadOn().
                getRewardBigEffect(*this, bonus, [this, bonus, before, now = game.user.lvl] {
                    const std::function<void()> next = [this, bonus] { leadOn(bonus); };
                    if (now <= before) return next();
                    globalLvlUpLayer(game, *this, before, now, guard(next));
                });
                // A reply without a task table leaves the rows as they are.
                if (reply.data()["task"].isTable()) load(reply.data()["task"]);
            });
}

void MainTaskLayer::go(const TaskFamily& family) {
    // The first open lesson of the two wins. The mission scene is entered only once the server has
    // accepted it, and the family's own scene is not tried then.
    for (const char* lesson : {"maintask", "maintask1"}) {
        if (!game.tutorial.isopen(lesson)) continue;
        return askOnce("user#settut", Value::map({{"k", lesson}}), [this](const Reply& reply) {
            if (reply) game.scenes.enterScene("MissionScene");
        });
    }
    if (*family.feature && !checkOpenFunc(*this, family.feature)) return;
    game.scenes.enterScene(family.scene, family.idxPvp ? Value::map({{"idxPvp", family.idxPvp}}) : Value());
}

void MainTaskLayer::leadOn(const RewardList& bonus) {
    auto* scene = dynamic_cast<BaseScene*>(Scene::running(game));
    if (!scene || !game.switches.newTeach || !game.tutorialconf.next()) return;
    // Shards count as a new hero's only if the player has no card of that id.
    const bool isNewHero = std::ranges::any_of(
        bonus, [this](const RewardItem& item) { return item.kind == "hun" && !game.force.get_my_card_by_id(item.id); });
    // The rest hangs on the scene, not on this popup, since report("delete") may take the popup
    // away. `popup` is tested because it may be gone before the call runs, and `this` is not
    // touched after the report.
    scene->after(0s, [this, popup = Ref<Node>(*this), scene, isNewHero] {
        if (popup) report("delete");
        if (!isNewHero) return;
        Game& game = scene->game;
        scene->addTutorial(dialogueBeginner(
            game, {.text = scene->text("huodezhangfeizi"), .sound = game.sounds.teach("XS_Zfsuipian")}));
    });
}

}  // namespace shanhe
