/*
 * Plays the end of a battle from the room's closing messages and gathers what the next scene
 * needs. onGameOver keeps who won; battles that closesAtOnce picks out end right there, the others
 * wait for onGameResult. Both go through end, which lets the loser's lord fall and then goes on,
 * either straight to finish or through tellStory and showResult to a popup whose closing calls
 * finish. paramSkip_ collects fields along the way, and leave hands them to the scene named in
 * start.from.
 */
#include "battle/FightEnd.h"

#include "battle/FightingScene.h"
#include "battle/PvpResultLayer.h"
#include "battle/playback/Marks.h"
#include "battle/playback/SetPieces.h"
#include "channels/ChannelServices.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "player/User.h"
#include "tutorial/StoryChat.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {

using namespace zorder::fight;

namespace {

// Values of wincond. With any other value, end lets no lord fall.
constexpr int kLordFell = 1, kNoCardsLeft = 2;
/// Of the army group's scene.
constexpr int kDungeonTab = 3;

/// What is left where a lord stood, by landscape.
struct Crater {
    const char* picture;
    // Added to the lord's place on the board.
    Vec2 offset;
};
// Both tables are read with the landscape less one: 1 takes the yellow picture, 2 the blue. A
// further landscape would need a row in each.
constexpr Crater kOtherCraters[] = {{"fight_up_yellow.png", {-10, 14}}, {"fight_up_blue.png", {8, 4}}};
constexpr Crater kOwnCraters[] = {{"fight_down_yellow.png", {-10, -10}}, {"fight_down_blue.png", {-4, -10}}};

}  // namespace

void FightEnd::onGameOver(const Value& message, Done done) {
    outcome_ = message["data"];
    // Unlike below, done isn't kept here, so this message can be over and the result can follow.
    if (!closesAtOnce()) return fight_.tellLesson(event::kFightTeachOver);
    last_ = std::move(done);
    fight_.stopPlaying();
    end([this] { finish("close"); });
}

// Lessons 1 to 4, watched battles and aitestroom end without a result on show. A replay doesn't
// count as watched even when bObserver is set, so it goes on to its result.
bool FightEnd::closesAtOnce() const {
    const std::string& header = fight_.start.msgheader;
    const bool isLesson = header == "tutfubenroom" && fight_.start.small >= 1 && fight_.start.small <= 4;
    const bool isWatched = fight_.start.bObserver && header != "pvpreplay" && header != "pvpfinalreplay";
    return isLesson || isWatched || header == "aitestroom";
}

void FightEnd::onGameResult(const Value& message, Done done) {
    last_ = std::move(done);
    result_ = message["data"];
    const std::string& header = fight_.start.msgheader;
    const bool isGuildDungeon = header == "bpfubenroom";
    // The outcome of onGameOver normally stands. The result replaces it when none came, and in
    // these two rooms even when one did.
    if (outcome_.isNil() || isGuildDungeon || header == "pvptraining") outcome_ = result_;
    fight_.stopPlaying();
    end([this, isGuildDungeon] {
        if (!isGuildDungeon) return tellStory();
        paramSkip_.set("popid", kDungeonTab);
        paramSkip_.set("bonus", result_["mybonus"]);
        finish("close");
    });
}

void FightEnd::end(std::function<void()> next) {
    // Carries `next` to the end of the fall: whichever branch below is taken hands it on instead
    // of calling it.
    const Done over{fight_, std::move(next)};
    // Every winner other than 1 makes chair 1 the loser.
    const int loser = winner() == 1 ? 2 : 1;
    const int wincond = outcome_["wincond"].toInt();
    // Whoever gives up falls in spite of them.
    mark::removeGuards(fight_);
    if (wincond == kNoCardsLeft) {
        // A lord in full health would seem to fall for no reason.
        fight_.announce(fight_.text(fight_.board.isPlayer(loser) ? "wofangbingjin" : "duifangbingjin"), 1.8s);
        fall(loser, over);
    }
    // What onHeroDead plays comes first; the fall is its Done and starts when that is over.
    if (wincond == kLordFell)
        onHeroDead(fight_.playerSkill, loser, {fight_, [this, loser, over] { fall(loser, over); }});
}

void FightEnd::fall(int loser, Done done) {
    Board& board = fight_.board;
    if (!board.controls[loser].hero) return;
    // A lord falls at the same pace in every battle.
    board.speedSkill = 1;
    const Vec2 place = board.getFightPos(Place::lord(loser));
    const bool own = board.isPlayer(loser);
    const Crater& crater = (own ? kOwnCraters : kOtherCraters)[fight_.table.landscape() - 1];
    SkillPlayer& player = fight_.playerSkill;
    // Cracks and blast start together. At 0.5 s the sound comes, the crater is put down and the
    // board rocks; at 1 s the lord is hidden, while the blast still covers his place; at 1.7 s the
    // player hears Lose if the fallen lord was his own, otherwise Win.
    player.runTimeline(
        {Track{FrameAnimation("liewen", 8, 0.5s, 1.5f).at(place + Vec2{0, 12}).above(kSelectedCard),
               FrameAnimation("herobao", 16, 1.7s, 3).at(place - Vec2{0, 20}).above(kSelectedCard)},
         Track{delay(0.5s), FightSound{"HeroDead"}, call([this, &player, &crater, place] {
                   fight_.add<Sprite>(crater.picture).at(place + crater.offset).scaled(0.75f).above(kHero);
                   player.rock(rockOnHeroDead);
               })},
         Track{delay(1s), call([this, loser] { fight_.lords.hide(loser); })},
         Track{delay(1.7s),
               call([this, own] { fight_.engine().sound.play(fight_.game.sounds.sfx(own ? "Lose" : "Win")); })}});
    // The end hangs on a delay of its own and not on the timeline: 2.2 s, half a second after the
    // last sound has begun.
    player.runSeqs({delay(2.2s)}, std::move(done));
}

void FightEnd::tellStory() {
    const auto& [big, small] = std::pair{fight_.start.big, fight_.start.small};
    // Big 3 and small 5 ask for mission3_5_end. The result waits for the end of the chat.
    createNewTeachLayerChat(fight_, join("mission", big, "_", small, "_end"), [this] { showResult(); });
}

void FightEnd::showResult() {
    paramSkip_.set("resultdata", result_);
    if (fight_.start.msgheader == "tutfubenroom") paramSkip_.set("popid", 11);
    if (fight_.start.msgheader == "ttroom" && result_.has("err")) {
        paramSkip_.child("resultdata").set("errMsg", fight_.text("E16001"));
    }
    // Nobody has won: there is nothing to show.
    if (winner() != 1 && winner() != 2) return finish("close");

    const bool won = fight_.board.isPlayer(winner());
    const bool isVersus = !fight_.start.playerheros.isNil();
    if (won && !isVersus) {
        // Only a won battle without playerheros passes on levels and experience and is reported.
        for (const char* field : {"lvl0", "lvl1", "exp0", "exp1"}) paramSkip_.set(field, result_[field]);
        // A 0 means that the battle has no such number, and is reported as N.
        const auto known = [](int number) { return number == 0 ? Value("N") : Value(number); };
        fight_.game.services.reportEvent("通过关卡", Value::map({{"mission", fight_.start.msgheader},
                                                                 {"big", known(fight_.start.big)},
                                                                 {"small", known(fight_.start.small)}}));
    }
    const auto close = [this](std::string_view event) {
        // Only the first way counts.
        if (!popup_) return;
        // The words may belong to the popup, so they are copied before it goes.
        const std::string how(event);
        popup_->remove();
        finish(how);
    };
    popup_ = isVersus ? Ref<Node>(fight_.add<PvpResultLayer>(fight_, won, close)) : showMission(won, close);
    // Without a popup nobody could close it, so the battle is finished at once.
    if (!popup_) return finish("close");
    popup_->setOrder(kResult);
}

Ref<Node> FightEnd::showMission(bool won, std::function<void(std::string_view)> close) {
    const FightParams& start = fight_.start;
    auto data = Value::map({{"from", start.from},
                            {"msgheader", start.msgheader},
                            {"big", start.big},
                            {"small", start.small},
                            {"strConditionWin", start.strConditionWin}});
    for (const char* field : {"star", "bonus", "lvl0", "lvl1", "exp0", "exp1"}) data.set(field, result_[field]);
    // Replays and the like have no stars to win.
    if (fight_.room.tips.empty() && start.msgheader != "tutfubenroom") data.set("star", 0);
    auto* popup = fight_.game.layers.open(fight_.game, won ? "MissionSuccessLayer" : "MissionFailLayer", fight_,
                                          {.data = std::move(data), .callback = std::move(close)});
    return popup ? Ref<Node>(*popup) : Ref<Node>();
}

// Called directly for a spectator, it adds only these three fields to paramSkip_. In the other
// cases finish has put in the outcome before.
void FightEnd::leave() {
    paramSkip_.set("big", fight_.start.big);
    paramSkip_.set("small", fight_.start.small);
    paramSkip_.set("fightheader", fight_.start.msgheader);
    fight_.game.scenes.enterScene(fight_.start.from, paramSkip_);
}

// Its fields are set last and win over earlier ones: a popid from fightOriData replaces
// kDungeonTab or the 11 of tutfubenroom, and lvl1 becomes the player's present level.
void FightEnd::finish(std::string_view event) {
    paramSkip_.set("winner", outcome_["winner"]);
    paramSkip_.set("wincond", outcome_["wincond"]);
    paramSkip_.set("eventFrom", event);
    paramSkip_.set("fightOriData", fight_.start.fightOriData);
    // One who chose the battle from a list goes back to it.
    if (const Value& popup = fight_.start.fightOriData["popid"]; !popup.isNil())
        paramSkip_.set("popid", popup).set("lvl1", fight_.game.user.lvl);
    paramSkip_.set("strConditionWin", fight_.start.strConditionWin);
    // An idx of 0 means that the room has none, and the field is left out.
    if (fight_.room.idx != 0) paramSkip_.set("idx", fight_.room.idx);
    leave();
}

}  // namespace shanhe
