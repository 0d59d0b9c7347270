/*
 * Sets up a whole game off screen and puts it into a battle, with the test speaking for the room.
 * begin opens a battle with default data, tell hands the scene a message, and put lays a card or a
 * lord on the board directly. fight plays a single record and marks its end with a round number
 * that over looks for. Time passes only when the script steps, so a message is followed by steps
 * before its effect is checked.
 */
#pragma once

#include <gtest/gtest.h>

#include "app/Script.h"
#include "battle/FightingScene.h"
#include "game/Application.h"
#include "scene/Engine.h"
#include "support/CapturedLog.h"
#include "support/OffScreen.h"

namespace shanhe {

using ink::Value;
using namespace std::chrono_literals;

/// A battle whose room is the test: it says what the server would.
class BattleTest : public testing::Test {
 protected:
    BattleTest() { begin(); }

    // What is in more replaces the defaults key by key. A test may call this again for a fresh
    // battle; references into the former scene are then no longer valid.
    void begin(const Value& more = {}, const std::string& room = "fubenroom") {
        Value data = Value::map({{"mychairid", 1},
                                 {"game_state", 1},
                                 {"curturn", 1},
                                 {"round", 1},
                                 {"cost", Value::list({0, 0})},
                                 {"meta", Value::list({Value::map(), Value::map()})}});
        more.each([&](const Value::Key& key, const Value& value) { data.set(key, value); });
        goFight(application.game(), Value::map({{"msgheader", room}, {"data", data}}), "MainScene");
        script.step();
        script.until([this] { return scene().buttons.button(FightButtons::kBegin); });
        scene().board.speedSkill = 1;
    }
    // Looked up at each call, because begin replaces the scene. If another scene is running, the
    // cast throws std::bad_cast.
    FightingScene& scene() { return dynamic_cast<FightingScene&>(*application.game().engine.scene()); }
    void tell(const std::string& command, Value data) {
        scene().onContent(Value::map({{"name", scene().board.msgheader + "#" + command}, {"data", std::move(data)}}));
    }
    CardItem& put(Place place) {
        Board& board = scene().board;
        const auto card =
            board.cardOf(place.chair, Value::map({{"id", 5}, {"star", 4}, {"hp", 10}, {"hpMax", 20}, {"attack", 4}}));
        if (place.isLane()) return board.addCardAtWar(place, card);
        auto& lord = scene().add<CardItem>(application.game(), CARD_HERO, card);
        board.controls[place.chair].hero = ink::Ref<CardItem>(lord);
        return lord;
    }
    /// One message with one record; over() when it has been seen.
    void fight(Value record) {
        // Set back first, or the 7 left by an earlier fight would make over() true at once.
        scene().nRounds = 0;
        tell("fight", Value::list({Value::list({std::move(record)})}));
        tell("roundend", Value::map({{"round", 7}}));
    }
    bool over() { return scene().nRounds == 7; }

    // The order matters: the application is built on the folder and the script on the
    // application's engine, and they are torn down the other way round.
    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    Application application{offScreen(folder, 96, 64)};
    ink::Script script{application.game().engine, ink::Seconds(0.0625)};
};

}  // namespace shanhe
