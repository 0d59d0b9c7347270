/*
 * Runs a room with two furnaces whose rounds the server decides. furnish() builds the nodes first,
 * then listens for results and restarts, and only then asks to enter, because the handlers use the
 * boards and the countdown through plain pointers. A tap leads through stake() and the picker to a
 * melting request. A result leads through show() to the winning furnace's animation, the result
 * box and a report. In between, count() shows the seconds left from endtime_, which the answers
 * and restarts of the server set.
 */
#include "forge/MelterScene.h"

#include <ctime>

#include "core/Game.h"
#include "forge/MelterResultLayer.h"
#include "forge/SelectTokenLayer.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "player/User.h"
#include "ui/Frames.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// What sets one furnace apart: a text key, the sound of a stake, the flames that burn all the
// time, the frames for a win and the tint of the glow.
struct Fire {
    const char* name;
    const char* sound;
    const char* flames;
    Frames win;
    Color light;
};
// Indexed by furnace number minus 1; the server names the winner by the same 1 or 2. Both winning
// animations last one second, 18 frames of 1/18 s and 20 of 1/20 s.
const Fire kFires[] = {{"huoyanglu",
                        "FireForge",
                        "melt_fire_",
                        {.name = "melt_red_", .count = 18, .each = Seconds(1.0 / 18)},
                        {255, 110, 50}},
                       {"shuiyinlu",
                        "IceForge",
                        "melt_water_",
                        {.name = "melt_blue_", .count = 20, .each = Seconds(1.0 / 20)},
                        {80, 170, 255}}};

constexpr Vec2 kMouth{0, 34};
constexpr float kBoardScale = 0.47f;
// Lies over the token picker at 40 and the shop at 50, either of which may be open when a round
// ends.
constexpr int kResultOrder = 98;

}  // namespace

MelterScene::MelterScene(Game& game, const Value&)
    : Workshop(game, "MelterScene", {.background = "melt_hall.png", .sheets = {"melt_node"}}, "MeltLoop") {}

Value MelterScene::getSceneData() const {
    return Value::map({{"scene", name()}, {"time", std::time(nullptr)}});
}

void MelterScene::furnish() {
    createHero(center() - Vec2{0, 100}, kSmithyFloor);
    addFurnace(1);
    addFurnace(2);
    addBoards();
    countdown_ =
        &room().add<Label>("", 54).tinted({255, 226, 150}).outlined(3, kBlack).at(center().x, size().height - 100);
    countdown_->above(20).named("countdown");
    every(1s, [this] { count(); });

    // Both listeners are set before the room is entered, so that a message sent right after entry
    // finds them.
    game.server.hear(*this, "melterroom#result", [this](const Value& message) { show(message); });
    game.server.hear(*this, "melterroom#restart", [this](const Value& message) {
        // Cleared first: a restart that brings no end time stops the countdown instead of leaving
        // it on the former round.
        endtime_.reset();
        if (message["data"].has("endtime")) endtime_ = message["data"]["endtime"].integer();
    });
    // End time and lists depend on a successful answer; if entering fails, neither list is
    // requested.
    tell("melterroom#enterroom", {}, [this](const Value& message) {
        if (message["data"].has("endtime")) endtime_ = message["data"]["endtime"].integer();
        getRecord();
        getRank();
    });
}

void MelterScene::addFurnace(int number) {
    const Fire& fire = kFires[number - 1];
    auto& furnace = room().add<Group>().sized(200, 220).above(8).named(join("furnace", number));
    furnace.at(center() + Vec2{number == 1 ? -120.0f : 120.0f, 0});
    const Vec2 middle = furnace.box().center();
    auto& light =
        furnace.add<Sprite>("glow.png").glowing().at(middle + kMouth).tinted(fire.light).scaled(2.6f).faded(0.55f);
    light.run(forever(sequence({scaleTo(0.8s, 3).ease(sineInOut), scaleTo(0.7s, 2.5f).ease(sineInOut)})));
    furnace.add<Sprite>(join("melt_furnace_", number, ".png")).at(middle).above(1);
    playForever(furnace, Frames{.name = fire.flames, .count = 10}, middle + kMouth - Vec2{0, 8}).anchored(0.5f, 0.1f);
    furnace.add<NineSlice>("forge_plate.png", Size{108, 34}).at(middle.x, 2).above(6);
    furnace.add<Label>(text(fire.name), 20).tinted(kFontColor).outlined(1, kBlack).at(middle.x, 2).above(6);
    TouchListener touch;
    touch.began = [this, number](const Touch&) {
        stake(number);
        return true;
    };
    furnace.touched(std::move(touch));
    // stake() and show() look the furnace up here to play their animations in it, furnace 1 at
    // index 0.
    furnaces_[static_cast<std::size_t>(number - 1)] = &furnace;
}

void MelterScene::addBoards() {
    record_ = &room().add<WallBoard>(
        game, WallBoard::Look{.title = text("ronglianjilu"), .subtitle = text("zuijin20ci")},
        std::vector<WallColumn>{
            {text("shijian"), 200,
             [](const Value& row) {
                 // A row without a time shows the present one.
                 return hourOf(row.has("time") ? row["time"] : Value(static_cast<std::int64_t>(std::time(nullptr))),
                               "%H:%M:%S");
             }},
            {text("ronglianjieguo"), 200, [this](const Value& row) {
                 // Any other number gives an empty cell, as kFires has no entry for it.
                 const int winner = row["result"].toInt();
                 return winner == 1 || winner == 2 ? text(kFires[winner - 1].name) : "";
             }}});
    lucky_ = &room().add<WallBoard>(
        game, WallBoard::Look{.title = text("jinrixingyunbang"), .subtitle = text("meirishuaxin")},
        luckyColumns(*this));
    for (WallBoard* board : {record_, lucky_}) {
        // The drawer of the resource bar has its place at the edge.
        const float half = board->size().width * kBoardScale / 2 + 32;
        // The record board is 2 * 200 + 2 * 20 = 440 wide, which gives 440 * 0.47 / 2 + 32, about
        // 135 from the left edge. The lucky board is 460 wide and stands about 140 from the right
        // one.
        board->scaled(kBoardScale).above(20).at(board == record_ ? half : size().width - half, center().y + 18);
    }
}

void MelterScene::stake(int furnace) {
    if (picker_) return;
    // Uses the same bounds as the picker's grid, so that a player without a fitting token is
    // offered the shop instead of an empty choice.
    if (TokenRules::getListCanUse(game.force.getalltokens(), SelectTokenLayer::kLowest, SelectTokenLayer::kHighest)
            .empty())
        return askToBuy(text("meiyourenhelingpai"));
    playSfx(kFires[furnace - 1].sound);
    picker_ = Ref<Layer>(add<SelectTokenLayer>(game, [this, furnace](int lvl) {
                             // The picker was left without a choice: nothing is sent or thrown.
                             if (lvl == 0) return;
                             // Sent without a callback; the throw is played at once and doesn't
                             // wait for the server's answer.
                             tell("melterroom#melter", Value::map({{"lvl", lvl}, {"mid", furnace}}));
                             Node& place = *furnaces_[static_cast<std::size_t>(furnace - 1)];
                             playOnce(place, Frames{.name = "melt_throw_", .count = 15, .each = 0.05s},
                                      place.box().center() + kMouth);
                         }).above(40));
}

// With 31 seconds left nothing changes; from 30 to 6 only the number does; from 5 to 1 it also
// swells and ticks, with another sound at 1; 0 is shown silently. Outside 0 to 30 the label keeps
// its last text.
void MelterScene::count() {
    if (!endtime_) return;
    const auto left = *endtime_ - game.user.ostime();
    if (left < 0 || left > 30) return;
    countdown_->setText(std::to_string(left));
    if (left < 1 || left > 5) return;
    // Takes 0.8 s in all, so the label is back at its size before the next second's beat.
    countdown_->run(sequence({scaleTo(0.3s, 2), scaleTo(0.5s, 1)}));
    playSfx(left == 1 ? "MelterTack" : "MelterTick");
}

void MelterScene::show(const Value& message) {
    const Value& result = message["data"];
    const int winner = result["win"].toInt();
    // Without a boolean result or a winner of 1 or 2 there is no animation, box or report; the
    // lists are refreshed all the same. The check also keeps the indexes below in range.
    if (result["result"].isBool() && (winner == 1 || winner == 2)) {
        Node& place = *furnaces_[static_cast<std::size_t>(winner - 1)];
        // Message and result are captured by value, because the callback runs after the animation,
        // when the handler's references may be gone.
        playOnce(place, kFires[winner - 1].win, place.box().center() + kMouth, [this, message, result, winner] {
            playSfx(result["result"] ? "TokenSuccess" : "TokenFail");
            add<MelterResultLayer>(game, result).above(kResultOrder);
            report("令牌熔炼", Value::map({{"result", MelterResultLayer::nameOf(result)},
                                           {"oldlvl", result["oldlvl"]},
                                           {"lvl", result["info"]["t"]["lvl"]},
                                           {"currentcnt", message["currentcnt"]},
                                           {"pos", winner}}));
        });
    }
    // Stands outside the animation's callback, so both lists are asked for at once, even while the
    // furnace still flares.
    getRecord();
    getRank();
}

void MelterScene::getRecord() {
    tell("melterroom#getrecord", {}, [this](const Value& data) {
        std::vector<Value> rows;
        data["record"].each([&](auto&, const Value& row) { rows.push_back(row); });
        record_->show(std::move(rows));
    });
}

void MelterScene::getRank() {
    // The order is made here and not taken from the server's list.
    tell("melterroom#getrank", {}, [this](const Value& data) { lucky_->show(luckiestFirst(data["listdata"])); });
}

void MelterScene::goBack() {
    // Goes first, while the scene on whose behalf the request is made is still there.
    tell("melterroom#backroom", {});
    Workshop::goBack();
}

}  // namespace shanhe
