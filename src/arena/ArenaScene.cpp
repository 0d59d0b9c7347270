/*
 * Lays out a hall of three doors and puts one page at a time over it. `layOut` asks the server for
 * entry, and `arrive` then shows the doors or, for somebody who came with a mode, first the page
 * of that mode. A door leads through `choose` and `ask` to `open`, which keeps the page in
 * `panel_`; as long as that is set, no other page or store opens. `result_` carries the last match
 * into the pages until `closePanel` empties it, while `mode_` stays and goes into the scene data
 * for the way back.
 */
#include "arena/ArenaScene.h"

#include "arena/BracketPanel.h"
#include "arena/PvpRankTeachLayer.h"
#include "arena/RankedPanel.h"
#include "arena/ScorePanel.h"
#include "arena/SparringPanel.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/SceneStack.h"
#include "core/Switches.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "player/TutorialConf.h"
#include "rules/Rules.h"
#include "tutorial/LessonBook.h"
#include "tutorial/Targets.h"
#include "ui/Dialog.h"
#include "ui/Features.h"
#include "ways/Fight.h"
#include "ways/LevelUp.h"
#include "widgets/MainHotNode.h"

namespace shanhe {
namespace {

// `name` serves as text key, as part of the picture's file name and as the name of the button.
// Rows are found by `Mode`, so their order must follow the enum. `kFirstSteps`, 4, has no row and
// must never be used as an index here.
struct Door {
    const char* name;
    const char* feature;
    const char* dot;
    const char* fresh;
    const char* lesson;
};

/// By their numbers.
constexpr Door kDoors[] = {{},
                           {"paiweisai", "pvp_rank", "pvp_rank", "pvp_rank_xin", "lvlup_4"},
                           {"guanjunzhengba", "pvp_final", "pvp_store", "pvp_store_xin", "lvlup_9"},
                           {"kapaiqiecuo", "pvp_train", "pvp_train", "pvp_train_xin", "lvlup_7"}};
constexpr Size kDoor{264, 418};
constexpr int kPanelOrder = 9;

}  // namespace

// The weekdays come from the first entry of `rangetime`, the hours from `starttime` and `endtime`.
// If the first weekday or the start is missing, the text is empty and the door shows a blank
// strip.
std::string championshipTimes(const Game& game, const Value& championship) {
    // In the order of `tm_wday`, which counts from Sunday as 0.
    constexpr const char* kDays[] = {"ri", "yi", "er", "san", "si", "wu", "liu"};
    const Value& range = championship["rangetime"][1];
    if (!range.has("rangestarttime") || !championship.has("starttime")) return {};
    const auto day = [&](const Value& moment) {
        return game.texts.getLanguage(kDays[localDate(moment.integer()).tm_wday]);
    };
    const std::tm start = localDate(championship["starttime"].integer());
    // An end at 22:00:00 is shown as 22:00, but one at 00:00:00 goes back a second and is shown as
    // 23:59.
    std::tm end = localDate(championship["endtime"].integer());
    // Midnight still belongs to the evening before.
    if (end.tm_hour == 0 && end.tm_min == 0 && end.tm_sec == 0) end = localDate(championship["endtime"].integer() - 1);
    return game.texts.getLanguage("pvpdaytime", {{"wday1", day(range["rangestarttime"])},
                                                 {"wday2", day(range["rangeendtime"])},
                                                 {"time", dateText(start, "%H:%M-") + dateText(end, "%H:%M")}});
}

ArenaScene::ArenaScene(Game& game, const Value& params)
    : FeatureScene(game, "ArenaScene", {.background = "stone_page.png", .sheets = {"duanweitisheng"}}),
      // A battle gives back no mode, but its way here began with one.
      mode_((params.has("idxPvp") ? params : game.backStack.getLastSceneData())["idxPvp"].toInt()),
      result_(params["resultdata"]) {}

// The constructor reads `idxPvp` back from here, so the scene opens with the page that was chosen
// last. Without a choice the key is left out.
Value ArenaScene::getSceneData() const {
    auto data = Value::map({{"scene", name()}, {"time", std::time(nullptr)}});
    return mode_ == kNone ? data : data.set("idxPvp", mode_);
}

void ArenaScene::layOut() {
    hall_ = &add<Group>().at(center());
    game.server.hear(*this, "pvpfinalreload", [this](const Value&) { closeChampionship(); });
    // Only an open championship page is replaced, perhaps by that of another stage. Whoever stands
    // at the doors or in another page isn't disturbed.
    game.server.hear(*this, "pvpfinalupdate", [this](const Value&) {
        if (closeChampionship()) enterChampionship();
    });
    game.server.hear(*this, "pvpfinalreplay#initok", [this](const Value& room) {
        goFight(game, Value::map({{"data", room}, {"msgheader", "pvpfinalreplay"}}), name(), true);
    });
    showModalLayerBlack(game, true);
    // `arrived_` lets the first call alone through, as a second one would build the doors again.
    game.server.ask(*this, "pvphall#enter", {}, [this](const Reply& reply) {
        // Also without an answer the player finds his way from here.
        if (!std::exchange(arrived_, true)) arrive(reply.data()["pvpfinaltime"]);
    });
}

void ArenaScene::arrive(const Value& championship) {
    showModalLayerBlack(game, false);
    // A lesson begins at the doors.
    const TutStep* next = game.tutorialconf.next();
    // Either the chosen door has a lesson on offer, or the next tutorial step is set in this
    // scene.
    const bool waits = isSentToLearn() || (next && next->scene_name == name());
    const bool isTaught = isTutorial() || (game.switches.newTeach && waits);
    // A lesson needs the doors, so it goes before the chosen page. A new level goes before the
    // lesson, because it is told over the ranked page, which only `choose` opens.
    if (mode_ == kNone || (isTaught && !hasRisen())) return addDoors(championship);
    choose(mode_);
    // Its page comes first.
    hall_->after(0.5s, [this, championship] { addDoors(championship); });
}

bool ArenaScene::isSentToLearn() const {
    // The range is checked first, which keeps the index within the rows of `kDoors`.
    return mode_ >= kRanked && mode_ <= kSparring && game.tutorialconf.offers(kDoors[mode_].lesson);
}

void ArenaScene::onTutEventHandler(const Value& event) {
    // Who looks for a rival is about to leave.
    if (findShown(*this, "matchWait")) return;
    // Changed in a copy: the step's name becomes the lesson of the door he was sent to, and the
    // base class then handles it as if it had been offered.
    Value next = event;
    // What he came for comes first.
    if (isSentToLearn() && event.has("tut")) next.child("tut").set("name", kDoors[mode_].lesson);
    // The ranked door stands for all three here. Before `addDoors` has run it is null, and nothing
    // is taught.
    FeatureScene::onTutEventHandler(next);
    // A new lord who strayed here finds every door closed.
    const bool isClosed = doors_[kRanked] && !doors_[kRanked]->enabled();
    if (isClosed && !teaches() && !panel_) teach({lesson::pointAt("back")});
}

void ArenaScene::addDoors(const Value& championship) {
    const std::string always = text("quantiankaisai");
    addDoor(kRanked, always);
    addDoor(kChampionship, championshipTimes(game, championship));
    addDoor(kSparring, always);
    auto& store = hall_->add<Button>(game, ButtonLook{"zhuchangjing_dhsc.png"}).scaled(0.6f).named("store");
    store.captioned(wordPicture("zhuchangjing_dhsc_wenzi"), 1, {0, -40});
    // `hall_` sits in the middle of the screen, so the middle is taken off a position that is
    // counted from the corner.
    store.at(exchangeStorePos(size()) - center() - Vec2{14, 0}).onTap([this] {
        if (panel_) return;
        panel_ = Ref<Layer>(game.layers.open(game, "ExchangeStoreLayer", *this, {.index = 1}));
        if (panel_) panel_->setOrder(kPanelOrder);
    });
    // Comes last, since it hangs the badges on the buttons that `addDoor` has put into `doors_`.
    addBadges();
}

void ArenaScene::addDoor(Mode mode, const std::string& times) {
    constexpr float kStep = 300, kBelow = 34, kMiddle = kDoor.width / 2;
    const Door& look = kDoors[mode];
    const bool isOpen = checkOpenFunc(*this, look.feature, true);
    auto& door = hall_->add<Button>(game, ButtonLook{"stone_panel.png", "", "", true, kDoor});
    // Modes 1, 2 and 3 land at -300, 0 and 300.
    door.at(kStep * static_cast<float>(mode - 2), -kBelow).named(look.name).onTap([this, mode] { choose(mode); });
    door.add<Sprite>(join("datubiao_", look.name, isOpen ? "" : "hui", ".png")).at(kMiddle, 224);
    door.add<Sprite>("stone_heading.png").scaled(0.68f, 1.2f).at(kMiddle, kDoor.height - 38);
    door.add<Label>(text(look.name), 28).tinted(kFontColor).outlined(1, kBlack).at(kMiddle, kDoor.height - 38);
    auto& strip = door.add<NineSlice>("stone_field.png", Size{220, 60}).at(kMiddle, 52);
    // A closed door tells the level that opens it in place of the times, or 0 if the rules name
    // none.
    const std::string words =
        isOpen ? times : text("xjijiesuo", {{"lvl", game.rules.constant.fun_lock(look.feature).value_or(0)}});
    strip.add<Label>(words, 19).tinted(kFontColor).aligned(Align::center).at(strip.box().center());
    door.setEnabled(isOpen);
    doors_[mode] = Ref<Button>(door);
}

void ArenaScene::addBadges() {
    std::vector<HotPointEntry> dots, fresh;
    for (const int mode : {kRanked, kChampionship, kSparring}) {
        // Both kinds of badge share one node in the door's upper right corner.
        auto& corner = doors_[mode]->add<Group>().at(kDoor.width - 46, kDoor.height - 42);
        dots.push_back({kDoors[mode].dot, BadgePlace::roundButton, Ref<Node>(corner)});
        fresh.push_back({kDoors[mode].fresh, BadgePlace::roundButton, Ref<Node>(corner)});
    }
    hall_->add<MainHotNode>(game, std::move(dots), std::move(fresh));
}

void ArenaScene::choose(int mode) {
    // Kept before anything is checked or asked, so the scene data names this mode even if its page
    // is refused.
    mode_ = mode;
    // Must be handled before the next check, which would turn it away as out of range.
    if (mode == kFirstSteps)
        return ask("tutrank#enterroom", [this](const Value& data) { open<PvpRankTeachLayer>(data); });
    if (mode < kRanked || mode > kSparring || !checkOpenFunc(*this, kDoors[mode].feature)) return;
    if (mode == kChampionship) return enterChampionship();
    if (mode == kSparring)
        return ask("pvptrainingroom#enter", [this](const Value& data) { open<SparringPanel>(data); });
    // The level-up layer goes over the page just opened and gets `closePanel` as its callback.
    // That empties `result_`, so both levels read alike afterwards and the ranked door doesn't
    // tell of the same rise twice.
    ask("pvprank#enter", [this](const Value& data) {
        open<RankedPanel>(data);
        if (!hasRisen()) return;
        globalLvlUpLayer(game, *this, result_["lvl0"].toInt(), result_["lvl1"].toInt(),
                         guard(std::function([this] { closePanel(); })));
    });
}

// Takes two requests: the first tells which stage is on, the second enters it. With any other
// `style` no page opens.
void ArenaScene::enterChampionship() {
    ask("pvphall#query", [this](const Value& stage) {
        const std::string& style = stage["style"].str();
        if (style == "pvpscore") ask("pvpscore#enter", [this](const Value& data) { open<ScorePanel>(data); });
        if (style == "pvpfinal") ask("pvpfinal#enter", [this](const Value& data) { open<BracketPanel>(data); });
    });
}

// Without a page the cast gives null too. The answer tells `pvpfinalupdate` whether there was a
// page to open anew.
bool ArenaScene::closeChampionship() {
    if (!dynamic_cast<ChampionshipPanel*>(panel_.get())) return false;
    // What the last match brought is told until the player himself leaves.
    std::exchange(panel_, nullptr)->removeSelf();
    return true;
}

// The modal layer is up from the request to its reply, failed or not. After a failure `done` isn't
// called, and the player stays where he was.
void ArenaScene::ask(const std::string& request, std::function<void(const Value&)> done) {
    showModalLayer(game, true);
    game.server.ask(*this, request, {}, [this, done = std::move(done)](const Reply& reply) {
        showModalLayer(game, false);
        if (reply) done(reply.data());
    });
}

template <typename Panel>
void ArenaScene::open(const Value& data) {
    // Replies come later than the taps, so another page may have opened in the meantime. The first
    // one stays.
    if (panel_) return;
    auto& panel = add<Panel>(game, data, result_, [this] { closePanel(); });
    panel.setOrder(kPanelOrder);
    panel_ = Ref<Layer>(panel);
    // Whoever was led here goes on with the page.
    removeTutorial();
}

void ArenaScene::closePanel() {
    // `panel_` is emptied before the page is told to go, so it never points at one that is
    // leaving.
    if (panel_) std::exchange(panel_, nullptr)->removeSelf();
    result_ = {};
}

}  // namespace shanhe
