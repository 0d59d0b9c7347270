/*
 * Builds the hub scene from the tables below and leads each tap to a scene, a popup or a request.
 * onEnter sets up halls, feature buttons and lower bar first, because locks and badges are
 * attached to them, and ends with arrive, which may open a popup that `params_` names. Feature
 * taps meet in onClickBtn, cell taps in tapCell. Popups that need data go through openAnswered,
 * where `awaited_` makes sure that an answer opens its popup only while the player hasn't asked
 * for something else.
 */
#include "hub/MainScene.h"

#include <array>
#include <utility>

#include "channels/ChannelServices.h"
#include "channels/Platform.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "hub/CityView.h"
#include "hub/HubEntry.h"
#include "hub/HubLinks.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "nodes/Particles.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "ui/ClickEffect.h"
#include "ui/Features.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "ways/Fight.h"
#include "widgets/MainHotNode.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

// One building of the city: its picture, its caption and the scene behind it.
struct Hall {
    const char* name;
    const char* caption;
    /// From the screen's middle.
    Vec2 place;
    /// How far below the hall's middle the caption stands, in the hall's own points.
    float captionBelow;
    const char* scene;
    /// What must be open for it; empty for one that always has something.
    const char* feature = "";
    // Handed to the scene as a parameter unless it is 0; then the scene is entered without any.
    int idxPvp = 0;
};

// The order counts: addLocks pairs these rows with `halls_` by index, and addBadges names them by
// the numbers 0 to 3.
constexpr Hall kHalls[] = {
    {"zhuchangjing_jjdz", "zhuchangjing_wenzi1", {-207, -5}, 345, "ArenaScene", "pvp_rank"},
    {"zhuchangjing_pws", "zhuchangjing_wenzi2", {80, -25}, 305, "ArenaScene", "pvp_rank", 1},
    {"zhuchangjing_qy", "zhuchangjing_wenzi3", {295, 52}, 155, "AdventureScene"},
    {"zhuchangjing_fb", "zhuchangjing_wenzi4", {292, -132}, 95, "MissionScene"},
};

/// The buttons along the left edge and, packed from the right, along the upper one.
struct FeatureButton {
    MainScene::Feature feature;
    const char* name;
    // Distance from the screen's upper edge down to the button.
    float fromTop;
    // Such a button gets its x from resetButtonPosition, not from the left edge's fixed one.
    bool atRight = false;
    bool sparkles = false;
};

// Rows at the right are packed in this order, so kWelfare stands outermost and kFirstRecharge
// innermost.
constexpr FeatureButton kFeatureButtons[] = {
    {MainScene::kDailyTasks, "zhuchangjing_rw", 340},
    {MainScene::kMail, "zhuchangjing_yj", 415},
    {MainScene::kExchange, "zhuchangjing_dhsc", 190},
    {MainScene::kMainTasks, "zhuchangjing_zxrw", 265, false, true},
    {MainScene::kWelfare, "zhuchangjing_fl", 120, true, true},
    {MainScene::kLimitedEvents, "zhuchangjing_xshd", 120, true, true},
    {MainScene::kChampionship, "zhuchangjing_qxzl", 120, true, true},
    {MainScene::kOpeningGift, "zhuchangjing_kflb", 120, true, true},
    {MainScene::kFirstRecharge, "zhuchangjing_sclb", 120, true, true},
};

/// Where the cells of the lower bar lead, in their order.
struct Way {
    const char* scene;
    // Empty for a scene that needs no unlocking: it gets no lock, and a tap enters it unchecked.
    const char* feature;
};
// Indexed by HubBar::Cell, so the rows must follow that enum. kRanks has no row, and tapCell deals
// with it before it looks here.
constexpr Way kWays[] = {{"ForcesScene", ""},
                         {"CardScene", ""},
                         {"SkillScene", "store_skill"},
                         {"HeroSkillScene", "skill_hero"},
                         {"EquipmentScene", "equp_open"},
                         {"TokenScene", ""},
                         {"ArmyGroupScene", "bangpai_open"}};
/// On this channel the army group's cell leads to the tokens.
constexpr int kWithTokens = 1659;
// Used for the lock on the button and for the check at the tap, so that both speak of the same
// feature.
constexpr char kChampionshipLock[] = "pvp_final";

/// Features whose popup shows what the server answers. The popup then asks and hears for itself.
struct AnsweredPopup {
    MainScene::Feature feature;
    const char* request;
    const char* layer;
};

// onClickBtn searches this table before its switch, so a feature listed here needs no case there.
constexpr AnsweredPopup kAnswered[] = {
    {MainScene::kDailyTasks, "dialytask#enter", "TaskLayer"},
    {MainScene::kLimitedEvents, "activityhome#enter", "ActivityLimitLayer"},
    {MainScene::kFirstRecharge, "shouchong#enter", "FirstRecLayer"},
    {MainScene::kMail, "mail#load", "MailLayer"},
    {MainScene::kOpeningGift, "kaifulibao#enter", "ActKaiFuGiftLayer"},
    {MainScene::kMainTasks, "maintask#enter", "MainTaskLayer"},
};

/// The gifts end for good.
bool isUsedUp(const Game& game, int feature) {
    return (feature == MainScene::kOpeningGift && game.tips.hasflag("L:KAIFULIBAO")) ||
           (feature == MainScene::kFirstRecharge && game.tips.hasflag("L:SHOUCHONG"));
}

}  // namespace

// `features_` is declared after `layers_` and filled in onEnter, so the callback mustn't run
// before then: `at` would throw for a missing button. "deleteall" hides the button of a gift that
// is finished and closes the gap; "activity" swaps the layer for the limited events.
MainScene::MainScene(Game& game, const Value& params)
    : BaseScene(game, "MainScene"),
      params_(params),
      layers_(*this, [this](std::string_view layer, std::string_view event) {
          if (event == "deleteall") {
              if (layer == "FirstRecLayer") features_.at(kFirstRecharge)->hidden();
              if (layer == "ActKaiFuGiftLayer") features_.at(kOpeningGift)->hidden();
              resetButtonPosition();
          } else if (event == "activity") {
              layers_.close(layer);
              onClickBtn(kLimitedEvents, 1);
          }
      }) {}

void MainScene::onEnter() {
    // Locks and badges hold on to halls, feature buttons and bar, so they come after these three.
    // arrive comes last, since it may open a popup over the finished hub.
    BaseScene::onEnter();
    // The hub is where every way back ends, so nothing remains to return to.
    game.backStack.clear();
    game.server.hear(*this, "tutfubenroom#initok", [this](const Value& room) { startTutorialBattle(room); });
    game.server.hear(*this, "bangpai#shenqing", [this](const Value&) { toast(text("yourenshenqingj")); });
    add<CityView>().at(center());
    raiseCurtain();
    createClickEffect(game);
    game.services.reportPage(name(), true);
    game.engine.sound.playMusic(game.sounds.music("MainLoop"));

    add<SideBar>(game);
    addHalls();
    addFeatures();
    bar_ = &add<HubBar>(
        game, [this](HubBar::Cell cell) { tapCell(cell); }, [this] { game.scenes.enterScene("StoreScene"); });
    addLocks();
    addHubLinks(*this);
    // The preview may fail to open; it is placed only if it is there.
    if (Layer* chat = game.layers.open(game, "ChatPreviewNode", *this)) chat->at(250, 81);
    addBadges();
    game.services.reportRole();
    arrive();
}

void MainScene::onExit() {
    game.services.reportPage(name(), false);
    BaseScene::onExit();
    game.platform.releaseCaches();
}

void MainScene::addHalls() {
    for (const Hall& hall : kHalls) {
        auto& button = add<Button>(game, ButtonLook{join(hall.name, ".png")})
                           .scaled(0.5f)
                           .at(center() + hall.place)
                           .named(hall.name);
        // `hall` is captured by reference, which holds because `kHalls` is static and outlives
        // every button.
        button.captioned(wordPicture(hall.caption), 1, {0, -hall.captionBelow}).onTap([this, &hall] {
            removeTutorial();
            // The first arena hall has 0 and passes nothing, the second passes 1; the
            // championship's button enters the same scene with 2.
            game.scenes.enterScene(hall.scene, hall.idxPvp ? Value::map({{"idxPvp", hall.idxPvp}}) : Value());
        });
        // Keeps the index equal to the row in `kHalls`.
        halls_.push_back(&button);
    }
}

void MainScene::addFeatures() {
    constexpr float kLeft = 60, kCaptionBelow = 40;
    for (const FeatureButton& row : kFeatureButtons) {
        auto& button = add<Button>(game, ButtonLook{join(row.name, ".png")}).scaled(0.6f).named(row.name);
        const bool steam = row.feature == kFirstRecharge && game.channel.is("steam");
        // The x is provisional for buttons at the right: resetButtonPosition moves them and keeps
        // the y given here.
        button.captioned(wordPicture(steam ? "steam1yuan" : join(row.name, "_wenzi")), 1, {0, -kCaptionBelow})
            .at(kLeft, size().height - row.fromTop)
            .onTap([this, feature = row.feature] { onClickBtn(feature); });
        if (row.sparkles)
            button.add<Particles>("zhucheng_lizi.plist").removedWhenDone().scaled(1.2f).at(button.box().center());
        // Only features with a row have an entry. kChat, kFriends, kTeachPicker and
        // kComputerBattle have none, so `at` would throw for them.
        features_[row.feature] = &button;
    }
    // The packing still counts this button, as it goes by isUsedUp and not by visibility. Being
    // the last row at the right, it leaves no gap.
    if (game.channel.sellsThroughStore()) features_[kFirstRecharge]->hidden();
    resetButtonPosition();
}

// Packs the right-hand buttons leftwards in steps of 80 and passes over the gifts that are used
// up. On a screen 1280 wide the places are 1156, 1076, 996, 916 and 836; once the opening gift is
// gone, the first recharge moves from 836 to 916. It can be called again whenever a gift ends.
void MainScene::resetButtonPosition() {
    constexpr float kFirst = 124, kStep = 80;
    float x = size().width - kFirst;
    for (const FeatureButton& row : kFeatureButtons) {
        if (!row.atRight) continue;
        Button& button = *features_.at(row.feature);
        if (isUsedUp(game, row.feature)) {
            button.hidden();
            continue;
        }
        button.at(x, button.position().y);
        x -= kStep;
    }
}

void MainScene::addLocks() {
    for (std::size_t i = 0; i < halls_.size(); ++i) {
        const Hall& hall = kHalls[i];
        // The caption's middle, in the hall's own points; the lock goes 126 to the left of it.
        const Vec2 sign = halls_[i]->box().center() - Vec2{0, hall.captionBelow};
        if (*hall.feature) addLock(*this, *halls_[i], sign - Vec2{126, 0}, hall.feature, 1.4f);
    }
    Button& championship = *features_.at(kChampionship);
    addLock(*this, championship, championship.box().center() + Vec2{36, 34}, kChampionshipLock);
    for (int cell = 0; cell < static_cast<int>(std::size(kWays)); ++cell) {
        // Where the army group's cell leads to the tokens, which need no unlocking, a lock would
        // be misleading.
        if (!*kWays[cell].feature || (cell == HubBar::kArmyGroup && game.channel.is(kWithTokens))) continue;
        Node& door = bar_->cell(static_cast<HubBar::Cell>(cell));
        addLock(*this, door, door.box().center() - Vec2{26, 20}, kWays[cell].feature);
    }
}

void MainScene::addBadges() {
    // The numbers are rows of `kHalls`.
    const auto hall = [this](std::size_t number) { return Ref<Node>(*halls_[number]); };
    const auto feature = [this](Feature feature) { return Ref<Node>(*features_.at(feature)); };
    const auto cell = [this](HubBar::Cell cell) { return Ref<Node>(bar_->cell(cell)); };
    const Ref<Node> store(bar_->store());
    // True while the feature is still closed. They are worked out once, so a feature that opens
    // later changes them only when the badges are built again.
    const bool skills = !checkOpenFunc(*this, "store_skill", true),
               lordSkills = !checkOpenFunc(*this, "skill_hero", true),
               equipment = !checkOpenFunc(*this, "equp_open", true);
    using enum BadgePlace;
    // The two lists don't mirror each other: "pvp_rank" has no "_xin" entry and "duihuan_xin" no
    // plain one. A new badge has to be entered in each list that it needs.
    add<MainHotNode>(game,
                     std::vector<HotPointEntry>{
                         {"duizhan", hubArena, hall(0)},
                         {"pvp_rank", hubRanked, hall(1)},
                         {"qiyu", hubAdventure, hall(2)},
                         {"fuben_all", hubCampaign, hall(3)},
                         {"store", hubStore, store},
                         {"task", roundButton, feature(kDailyTasks)},
                         {"huodong", roundButton, feature(kWelfare)},
                         {"xianshihuodong", roundButton, feature(kLimitedEvents)},
                         {"pvp_store", roundButton, feature(kChampionship)},
                         {"shouchong", roundButton, feature(kFirstRecharge)},
                         {"mail", roundButton, feature(kMail)},
                         {"kaifu", roundButton, feature(kOpeningGift)},
                         {"maintask", roundButton, feature(kMainTasks)},
                         {"duiwu", hubBar, cell(HubBar::kTeams)},
                         {"kapai", hubBar, cell(HubBar::kCards)},
                         {"jineng", hubBar, cell(HubBar::kSkills), skills},
                         {"zhugongji", hubBar, cell(HubBar::kLordSkills), lordSkills},
                         {"zhuangbei", hubBar, cell(HubBar::kEquipment), equipment},
                         {"juntuan", hubBar, cell(HubBar::kArmyGroup)},
                         {"paihangbang", hubBar, cell(HubBar::kRanks)},
                     },
                     std::vector<HotPointEntry>{
                         {"duizhan_xin", hubArena, hall(0)},
                         {"qiyu_xin", hubAdventure, hall(2)},
                         {"fuben_xin", hubCampaign, hall(3)},
                         {"store_xin", hubStore, store},
                         {"task_xin", roundButton, feature(kDailyTasks)},
                         {"huodong_xin", roundButton, feature(kWelfare)},
                         {"xianshihuodong_xin", roundButton, feature(kLimitedEvents)},
                         {"duihuan_xin", roundButton, feature(kExchange)},
                         {"maintask_xin", roundButton, feature(kMainTasks)},
                         {"kapai_xin", hubBar, cell(HubBar::kCards)},
                         {"jineng_xin", hubBar, cell(HubBar::kSkills), skills},
                         {"zhugongji_xin", hubBar, cell(HubBar::kLordSkills), lordSkills},
                         {"zhuangbei_xin", hubBar, cell(HubBar::kEquipment), equipment},
                         {"juntuan_xin", hubBar, cell(HubBar::kArmyGroup)},
                     });
}

// Decides what the player meets on arrival. Without parameters he is greeted, a moment later, when
// onEnter has returned. Otherwise `popid` comes first, and `fightheader` counts only if `popid` is
// missing or 0. So a `popid` of 11, kTeachPicker, opens the lesson picker, unless `small` and
// `lvl1` are both 3.
void MainScene::arrive() {
    if (params_.isNil()) {
        after(0.01s, [this] { greetInHub(*this); });
    } else if (const int feature = params_["popid"].toInt()) {
        // The third lesson's battle leads on to other things.
        const bool thirdLesson =
            feature == kTeachPicker && params_["small"].toInt() == 3 && params_["lvl1"].toInt() == 3;
        if (!thirdLesson) onClickBtn(feature, params_["popidx"].toInt());
    } else if (params_["fightheader"].str() == "aitestroom") {
        onClickBtn(kComputerBattle);
    }
}

// `index` matters to kWelfare alone; the popups from `kAnswered` take their page from `params_`.
void MainScene::onClickBtn(int feature, int index) {
    for (const AnsweredPopup& row : kAnswered) {
        if (row.feature == feature) return openAnswered(row.feature, row.request, row.layer);
    }
    // Drops the popup that an earlier tap still waits for, so that it can't open on top of what
    // this tap brings.
    awaited_ = 0;
    switch (feature) {
        // Pages count from 1, so the default 0 becomes the first page.
        case kWelfare: return layers_.open("ActivityLayer", {.data = {}, .index = index ? index : 1});
        case kChat: return layers_.open("TalkingLayer", {.data = {}, .index = 1});
        case kChampionship:
            if (checkOpenFunc(*this, kChampionshipLock))
                game.scenes.enterScene("ArenaScene", Value::map({{"idxPvp", 2}}));
            return;
        case kExchange: return layers_.open("ExchangeStoreLayer");
        case kTeachPicker:
            // With a `popid` the hub was told to open something on arrival, and the tutorial is
            // left as it is.
            if (!params_.has("popid")) removeTutorial();
            return layers_.open("NewTeachLayer");
        case kFriends: return game.server.send("friendtask#enter");
        case kComputerBattle: return game.server.send("user#aistart");
        default: return;
    }
}

// Asks once per wish and lets the last tap win. If mail (7) is tapped and then daily tasks (1),
// `awaited_` is 1 when the mail arrives, and the mail is dropped. A second tap on mail while the
// request runs does nothing.
void MainScene::openAnswered(Feature feature, const char* request, const char* layer) {
    // Both conditions are needed: after a failed request `awaited_` still names the feature, but
    // nothing is being asked, so a new tap asks again.
    if (std::exchange(awaited_, feature) == feature && game.server.isAsking(*this)) return;
    game.server.ask(*this, request, {}, [this, feature, layer](const Reply& reply) {
        if (!reply || awaited_ != feature) return;
        awaited_ = 0;
        Value data = reply.data();
        // The limit comes with the scene's parameters, so it has to be added to the reply's data
        // for the layer.
        if (feature == kLimitedEvents) data.set("kActLimit", params_["kActLimit"]);
        layers_.open(layer, {.data = std::move(data), .index = params_["popidx"].toInt()});
        // The way to the first main task ends here or goes on inside the layer.
        if (feature == kMainTasks) removeTutorial();
    });
}

void MainScene::startTutorialBattle(const Value& room) {
    constexpr int kStage = 4;
    // enterBattle is given a whole message, as NewTeachLayer::pick gives it, so the room is
    // wrapped under `data` again.
    enterBattle(game, Value::map({{"data", room}}), lessonIntro(game, kStage), name());
}

void MainScene::tapCell(HubBar::Cell cell) {
    // The army group has rules of its own that depend on the channel, so it is taken out before
    // the table is read.
    if (cell == HubBar::kArmyGroup) return enterArmyGroup();
    awaited_ = 0;
    if (cell == HubBar::kRanks) return layers_.open("RankLayer", {.data = {}, .index = 1});
    const Way& way = kWays[cell];
    if (!*way.feature || checkOpenFunc(*this, way.feature)) game.scenes.enterScene(way.scene);
}

// The checks run from the special to the general: first the channel that shows tokens here, then
// the one that only gets a toast. A channel without army groups gives no response, a phone gets
// the toast, and only then does the feature's own lock count.
void MainScene::enterArmyGroup() {
    constexpr int kWithout = 4;
    const Channel& channel = game.channel;
    // No feature is checked, in keeping with addLocks, which puts no lock on this cell here.
    if (channel.is(kWithTokens)) return game.scenes.enterScene(kWays[HubBar::kTokens].scene);
    if (channel.is(kWithout)) return toast(text("zanweikaiqi"));
    if (!channel.hasArmyGroups()) return;
    if (game.host.isPhone()) return toast(text("zanweikaiqi"));
    const Way& way = kWays[HubBar::kArmyGroup];
    if (checkOpenFunc(*this, way.feature)) game.scenes.enterScene(way.scene);
}

}  // namespace shanhe
