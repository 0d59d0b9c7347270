/*
 * Runs the campaign's map: it picks one of three lines, lists its chapters over a land that
 * scrolls with them, and opens a chapter as a layer on top. The constructor chooses the line,
 * layOut() builds the parts, and reloadMissionData() fills them, again on each change of tab and
 * whenever a chapter closes. It sets idxMission_ and curDg_, from which chapter() and the cells
 * take their state. What a battle came back with waits in paramfightback_, moves once to
 * lvlupdata_ when its chapter opens, and endReturn() reads the levels from there.
 */
#include "campaign/MissionScene.h"

#include "campaign/CampaignLine.h"
#include "campaign/ShowSmallMissionLayer.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "rules/OpenStages.h"
#include "rules/Rules.h"
#include "ui/Life.h"
#include "ui/Ui.h"
#include "ways/LevelUp.h"
#include "widgets/AboutGameLayer.h"
#include "widgets/MainHotNode.h"

namespace shanhe {
namespace {

struct Tab {
    const char* caption;
    const char* chosen;
    /// Opens with this chapter of the normal line.
    int after;
    const char* closed;
    const char* help;
    const char* badge;
};
/// Among the hub's features.
constexpr int kMainTasks = 13;

// Entry 0 belongs to tab 1: lookups by tab number take idx - 1, so the order here has to follow
// the numbers held in idxMission_. An `after` of 0 leaves the first tab open from the start, which
// is why it has no `closed` text.
constexpr Tab kTabs[] = {{"fb_wenzi4", "fb_wenzi1", 0, "", "gl_fuben", "fuben"},
                         {"fb_wenzi5", "fb_wenzi2", kOpensElite, "dengjidadaoxjijiesuo1", "gl_jyfuben", "jyfuben_xin"},
                         {"fb_wenzi6", "fb_wenzi3", kOpensStrategy, "dengjidadaoxjijiesuo2", "gl_clfuben", "clfuben"}};

/// Over the bar and the buttons of the map: a chapter has its own.
constexpr int kChapterOrder = 1;

/// The strategy line's first stage is fought in the prologue's room, as long as it has no star.
bool isFirstStrategy(const Value& battle) {
    // Big 1 with small 5 is what ShowSmallMissionLayer::fight() sends in place of strategy stage
    // 1-1, so the 5 must stay equal to kFirstStrategy there.
    return battle["fightheader"].str() == "tutfubenroom" && battle["big"].toInt() == 1 && battle["small"].toInt() == 5;
}

/// The line on which a battle was fought; 0 when its room doesn't tell.
int lineFought(const Value& battle) {
    const std::string& room = battle["fightheader"].str();
    if (room == "jyfubenroom") return CampaignLine::kElite;
    if (room == "zwfubenroom" || isFirstStrategy(battle)) return CampaignLine::kStrategy;
    // A lesson may have begun on any tab, but its chapter stands on the first.
    return room == "fubenroom" || room == "tutfubenroom" ? CampaignLine::kNormal : 0;
}

}  // namespace

// What openChapter() hands to the chapter's layer: the chapter, the stage to point at, and the
// battle the player comes from, if there was one.
struct MissionScene::Visit {
    int dg;
    int xg;
    Value battle{};
    bool showsShortcuts = false;
};

// param_ stays whole for endReturn() and fightAgain(), while paramfightback_ is used up.
// chooseTab() reads param_, so param_ must be declared before idxMission_.
MissionScene::MissionScene(Game& game, const Value& params)
    : FeatureScene(game, "MissionScene", {.background = "fb_country.png"}),
      param_(params),
      paramfightback_(params),
      idxMission_(chooseTab()) {}

// The room of a battle outranks the idxMission parameter, which outranks the data of the last
// scene. Without parameters the tab is 0, which the clamp lifts to 1; anything above 3 becomes 3.
int MissionScene::chooseTab() const {
    if (const int fought = lineFought(param_)) return fought;
    int tab = param_["idxMission"].toInt();
    // A replay doesn't tell its line: the player left for it from here.
    if (tab == 0 && !param_.isNil()) tab = game.backStack.getLastSceneData()["idxMission"].toInt();
    return std::clamp(tab, 1, 3);
}

// chooseTab() looks for the key idxMission in the last scene data, so the name must stay the same
// in both places.
Value MissionScene::getSceneData() const {
    return Value::map({{"scene", name()}, {"idxMission", idxMission_}, {"time", engine().clock.unixSeconds()}});
}

void MissionScene::onEnter() {
    FeatureScene::onEnter();
    // Goes on only while stage 1-1 has no star, an absent count being taken as -1, and lvlup_4
    // reads 1.
    if (game.campaign.fuben.get_star(1, 1).value_or(-1) > 0 || game.tutorial.get("lvlup_4") != 1) return;
    game.server.send("user#opentut",
                     Value::list({"fuben_1_1", "maintaskreqfuben", "cardshengxing", "maintask1", "fuben_1_2"}));
}

void MissionScene::layOut() {
    constexpr float kBelowMiddle = 6, kMapMargin = 160;
    const float width = size().width;
    nodeBig_ = &add<Group>().sized(size()).anchored(0, 0);
    map_ = &nodeBig_->add<Group>();
    for (const int part : {1, 2, 3, 4}) {
        // The sheets lie end to end, which takes four of equal width. If each were 1000 wide, they
        // would start at -160, 840, 1840 and 2840.
        auto& sheet = map_->add<Sprite>(join("fb_map", part, ".png"));
        sheet.anchored(0, 0.5f).at(sheet.size().width * static_cast<float>(part - 1) - kMapMargin, 0);
    }
    enliven(nodeBig_->add<Group>(), "fb_map1.png");
    tvBig_ = &nodeBig_->add<ChapterList>(Size{width, kChapterCell.height})
                  .at(center() - Vec2{0, kBelowMiddle})
                  .named("chapters");
    raiseBanners();
    // Set before the first reloadMissionData(), so that the land follows the list from the first
    // scroll on. With the list at x = -500 the normal line's land is at -500 too; on the other
    // lines it lies one cell width further left.
    tvBig_->onMoved([this](float x) {
        // The other lines have no prologue: their first city lies where chapter 1 always does.
        const float first = idxMission_ == CampaignLine::kNormal ? 0 : kChapterCell.width;
        map_->setPosition({x - first, center().y - kBelowMiddle});
    });

    addTabs();
    help_ = &add<Group>();
    reloadMissionData(idxMission_);
    // Has to come last: reloadMissionData() fills lvlupdata_ and opens the chapter in which
    // fightAgain() fights.
    endReturn();
}

/// Over the lands of each kingdom.
void MissionScene::raiseBanners() {
    struct Realm {
        /// Between this chapter and the next.
        int dg;
        const char* banner;
    };
    // On the normal line the prologue takes the first cell, so chapter dg ends at dg + 1 cell
    // widths. A dg of 2 puts the banner at three widths, on the border between chapters 2 and 3.
    constexpr Realm kRealms[] = {{2, "banner_qun"}, {4, "banner_qun"},  {6, "banner_wu"},   {8, "banner_wei"},
                                 {10, "banner_wu"}, {12, "banner_shu"}, {14, "banner_shu"}, {16, "banner_wei"}};
    constexpr float kAbove = 112;
    for (const Realm& realm : kRealms)
        map_->add<Sprite>(wordPicture(realm.banner))
            .scaled(0.5f)
            .at(kChapterCell.width * static_cast<float>(realm.dg + 1), kAbove);
}

void MissionScene::addTabs() {
    constexpr float kStep = 170, kBelow = 261;
    for (const int idx : {1, 2, 3}) {
        TabButton& tab = tabs_[static_cast<std::size_t>(idx - 1)];
        tab.button = &add<Button>(game, ButtonLook{"tab.png", {}, "tab_on.png"})
                          .at(center() + Vec2{kStep * static_cast<float>(idx - 2), -kBelow})
                          .named(join("tab", idx));
        tab.button->onTap([this, idx] { tapTab(idx); });
        tab.caption = &tab.button->add<Sprite>(wordPicture(kTabs[idx - 1].caption)).at(tab.button->box().center());
        if (!isOpen(idx)) tab.button->add<Sprite>("suo_tou.png").at(16, tab.button->size().height - 8).scaled(0.8f);
    }
    const auto badge = [this](std::size_t tab) {
        return HotPointEntry{kTabs[tab].badge, BadgePlace::tab, Ref<Node>(*tabs_[tab].button)};
    };
    add<MainHotNode>(game, std::vector{badge(0), badge(2)}, std::vector{badge(1)});
}

bool MissionScene::isOpen(int idx) const {
    const int after = kTabs[idx - 1].after;
    return after == 0 || game.campaign.fuben.istongguan(after) || game.switches.skipCheckFunc;
}

void MissionScene::tapTab(int idx) {
    // A closed tab only answers with its text; the shown line and the lesson's pointer stay as
    // they are.
    if (!isOpen(idx)) return toast(text(kTabs[idx - 1].closed));
    reloadMissionData(idx);
    // The lesson pointed here.
    removeTutorial();
}

// Also serves as a refresh with idx unchanged, after a chapter was closed. curDg_ must be set
// before showChapters(), because the cells compare their chapter with it.
void MissionScene::reloadMissionData(int idx) {
    idxMission_ = idx;
    for (int other = 1; other <= 3; ++other) {
        const TabButton& tab = tabs_[static_cast<std::size_t>(other - 1)];
        const Tab& look = kTabs[other - 1];
        tab.button->setEnabled(other != idx);
        tab.caption->show(wordPicture(other == idx ? look.chosen : look.caption));
    }

    help_->removeChildren();
    addHelpButton(game, *help_, kTabs[idx - 1].help);

    const DungeonLine& normal = game.campaign.fuben;
    const DungeonLine& line = game.campaign.*CampaignLine::of(idx).progress;
    const Stage atNormal = getMissionNumber(normal), at = getMissionNumber(line);
    int cells = line.get_dg_count();
    // The normal line needs one more cell for the prologue, chapter 0. The other lines stay one
    // chapter behind the normal one until istongguan() holds there for their last chapter: with
    // both at chapter 7, curDg_ is 6. Their own progress limits it as well.
    if (idx == CampaignLine::kNormal) {
        curDg_ = atNormal.dg;
        ++cells;
    } else {
        // These follow the normal line, chapter by chapter.
        curDg_ = std::min(normal.istongguan(cells) ? atNormal.dg : atNormal.dg - 1, at.dg);
    }

    // Gives back at.dg unless the parameters ask for a chapter. They do so once, so later reloads
    // scroll to the line's own progress.
    const int shown = openAskedChapter(at.dg, at.xg);
    showChapters(cells);
    // The open chapter stays in sight.
    const float offset = static_cast<float>(std::max(std::min(shown, curDg_), 1) - 1) * kChapterCell.width;
    // Chapter 5 gives an offset of four cell widths; chapters 0 and 1 both give 0.
    tvBig_->scrollToPercentHorizontal(
        getListPercentByOffset(tvBig_->size().width, tvBig_->content().size().width, offset, true), 1s);
}

void MissionScene::showChapters(int cells) {
    const int first = idxMission_ == CampaignLine::kNormal ? 0 : 1;
    // The last city keeps clear of the drawer.
    tvBig_->cellSize([cells](int index) {
        return Size{kChapterCell.width + (index == cells ? kDrawer : 0), kChapterCell.height};
    });
    // Cells count from 1. Cell 1 is chapter 0 on the normal line and chapter 1 on the others, and
    // the cell whose index equals `cells` is the last.
    tvBig_->cellCount([cells] { return cells; }).onCell([this, first](Group& cell, int index) {
        const int dg = index - 1 + first;
        const Chapter shown = chapter(dg);
        fillChapterCell(game, cell, shown, [this, dg] {
            const DungeonLine& line = game.campaign.*CampaignLine::of(idxMission_).progress;
            // The stage is looked up at the tap, not when the cell is filled, so it matches the
            // progress of that moment.
            openChapter({.dg = dg, .xg = dg ? getMissionNumber(line, dg).xg : prologueStage()});
            removeTutorial();
        });
        if (dg == curDg_ && shown.fromLevel) bridgeLevels(cell, dg);
    });
    tvBig_->reloadData();
}

/// The rewards of the main tasks lift the player to the next chapter.
void MissionScene::bridgeLevels(Group& cell, int dg) {
    if (!game.tips.hasflag("H", "MAINTASK")) return;
    auto& button = cell.add<Button>(game, plateLook(Plate::other, {156, 46})).named("tasks");
    button.titled(text("lingzhuxianjiangli"), 19).at(cityPlace(dg) + Vec2{0, 104}).onTap([this] {
        game.scenes.enterScene("MainScene", Value::map({{"popid", kMainTasks}}));
    });
    hover(button, 8, 0.5s);
}

Chapter MissionScene::chapter(int dg) const {
    const CampaignLine& line = CampaignLine::of(idxMission_);
    const DungeonLine& progress = game.campaign.*line.progress;
    const bool isNormal = idxMission_ == CampaignLine::kNormal;
    Chapter chapter{.line = &line, .dg = dg};
    // The prologue shows neither progress nor a chest and can only glow. Returning here keeps
    // chapter 0 away from the lookups by chapter below.
    if (dg == 0) {
        chapter.glows = isTaughtPrologue();
        return chapter;
    }

    const int stages = progress.get_dg_xg_count(dg);
    // The elite line tells the highest stage with a star, the others count stars out of three for
    // each stage. Stars on stages 1 and 2 of 5 read "2/5" there; 17 stars in a chapter of 10
    // stages read "17/30" here.
    if (idxMission_ == CampaignLine::kElite) {
        int highest = 0;
        for (int xg = 1; xg <= stages; ++xg) {
            if (progress.get_xg_star_count(dg, xg) > 0) highest = xg;
        }
        chapter.progress = join(highest, "/", stages);
    } else {
        chapter.progress = join(progress.get_dg_star_count(dg), "/", stages * 3);
        chapter.hasChest = game.tips.hasflag("H", isNormal ? "FUBEN" : "CLFUBEN", dg, "");
    }

    using State = Chapter::State;
    const bool waitsForPrologue = isTaughtPrologue() && !game.switches.skipCheckFunc;
    // The prologue holds back only the chapter at curDg_. With curDg_ at 3, chapter 2 is open and
    // 4 is closed in any case, while 3 is closed until the prologue is passed and current
    // afterwards.
    chapter.state = dg < curDg_ ? State::open : dg > curDg_ || waitsForPrologue ? State::closed : State::current;
    chapter.glows = chapter.state == State::current;
    // Comes after the state was found because it overrules it: on the normal line even a chapter
    // before curDg_ is closed below its level. fromLevel also lets showChapters() add the button
    // to the tasks.
    if (const int level = game.rules.constant.fubenLvlLock(dg); isNormal && game.user.lvl < level) {
        chapter.state = State::closed;
        chapter.glows = false;
        chapter.fromLevel = level;
    }
    return chapter;
}

bool MissionScene::isTaughtPrologue() const {
    return game.switches.newTeach && game.tutorial.hastut("tut_1_3") && !game.tutorial.ispass("tut_1_3");
}

// The first of stages 1 and 2 that isn't passed, otherwise 3, even when that one is passed too.
int MissionScene::prologueStage() const {
    for (const int stage : {1, 2}) {
        if (!game.tutorial.ispass(join("tut_1_", stage))) return stage;
    }
    return 3;
}

int MissionScene::openAskedChapter(int currentDg, int currentXg) {
    // Empties paramfightback_ while handing it on, so the reload after the chapter closes finds
    // nothing more to open.
    const auto take = [this] { return lvlupdata_ = std::exchange(paramfightback_, {}); };
    if (const int dg = paramfightback_["source"]["index"].toInt()) {
        openChapter({.dg = dg, .xg = currentXg, .battle = take()});
        return dg;
    }
    // Asks whether the keys are there, not whether they are nonzero, because big is 0 for the
    // prologue.
    if (!paramfightback_.has("big") || !paramfightback_.has("small")) return currentDg;

    const Value battle = take();
    const int dg = battle["big"].toInt();
    const bool stays = battle["winner"].toInt() == 2 || battle["fightheader"].str() == "replay";
    const int fought = isFirstStrategy(battle) ? 1 : battle["small"].toInt();
    // A win on stage 5 points at 6; winner 2 or a replay stays at 5. The chapter's number of
    // stages is the limit, so its last stage points at itself. The strategy line's first, fought
    // as 5, counts as 1 and leads to 2.
    const int next = std::min(stays ? fought : fought + 1, game.campaign.fuben.get_dg_xg_count(dg));
    // The arrow never points at a closed stage.
    const DungeonLine& progress = game.campaign.*CampaignLine::of(idxMission_).progress;
    const bool isClosed = idxMission_ == CampaignLine::kNormal && dg != 0 && !progress.can_fight(dg, next);
    const int xg = isClosed ? fought : next;
    if (dg == 0) after(0s, [this] { rewardPrologue(); });
    openChapter({.dg = dg,
                 .xg = dg ? xg : prologueStage(),
                 .battle = battle,
                 .showsShortcuts = battle["eventFrom"].str() == "strength"});
    return dg;
}

void MissionScene::openChapter(const Visit& visit) {
    // Only one chapter is open at a time; a further request is dropped until the callback below
    // clears the reference.
    if (layerSmallMission_) return;
    nodeBig_->setVisible(false);
    layerSmallMission_ = &add<ShowSmallMissionLayer>(game,
                                                     ChapterVisit{.missiontype = idxMission_,
                                                                  .big = visit.dg,
                                                                  .cursmall = visit.xg,
                                                                  .fightdata = visit.battle,
                                                                  .bsrtong = visit.showsShortcuts},
                                                     [this] {
                                                         nodeBig_->setVisible(true);
                                                         // Cleared before the reload, since openChapter()
                                                         // does nothing while it is set.
                                                         layerSmallMission_ = nullptr;
                                                         reloadMissionData(idxMission_);
                                                     });
    layerSmallMission_->setOrder(kChapterOrder);
}

// The level-up layer goes first and starts the repeated battle from its callback. Without lvl0, or
// without a rise such as from 14 to 15, the battle starts at once.
void MissionScene::endReturn() {
    const bool again = param_["eventFrom"].str() == "refight";
    const int before = lvlupdata_["lvl0"].toInt(), now = lvlupdata_["lvl1"].toInt();
    if (before && before < now) {
        globalLvlUpLayer(game, *this, before, now, [this, again] {
            if (again) fightAgain();
        });
    } else if (again) {
        fightAgain();
    }
}

void MissionScene::fightAgain() {
    if (!layerSmallMission_) return;
    Value stage = param_["fightOriData"]["data"];
    // fight() itself turns strategy stage 1-1 into the prologue's stage 5 while it has no star.
    // Given the 5, it would ask the strategy room for stage 1-5.
    if (isFirstStrategy(param_)) stage.set("big", 1).set("small", 1);
    layerSmallMission_->fight(stage, std::max(1, lineFought(param_)), param_["strConditionWin"]);
}

}  // namespace shanhe
