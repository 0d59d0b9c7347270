/*
 * Plays whole battles and shows their messages to a simple viewer, whose board, hands and graves
 * must then equal those of the real battle. Messages flow from the room to Viewer::see, which
 * passes the records of a fight to play and from there to copy; expectSame compares both sides. A
 * viewer is also replaced at times and filled from the room's resume messages, or fed from a
 * finished recording. Two fixed battles check the order of skills and the exchange of hands.
 */
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "base/Log.h"
#include "server/battle/RandomTeam.h"
#include "server/battle/Room.h"
#include "server/kept/ReplayFiles.h"

namespace shanhe::server {
namespace {

/// What a client knows of the board: it copies the records' numbers and moves its widgets, and decides nothing.
class Viewer {
 public:
    struct Widget {
        int hp = 0, hpMax = 0, attack = 0;
        bool operator==(const Widget&) const = default;
    };

    // Goes by the part after the header, since rooms of different kinds put their own name in
    // front. Messages must come in the order sent: a card is dealt to a hand before it can enter
    // the board.
    void see(const Value& message) {
        const auto name = message["name"].text();
        const auto& data = message["data"];
        if (name.ends_with("#deal")) {
            data["cards"].each([&](const Value::Key&, const Value& card) {
                hands[card["chairid"].toInt()][card["cardinfo"]["seq"].toInt()] = from(card["cardinfo"]);
            });
        } else if (name.ends_with("#loadcontext")) {
            // Adds to what is there and clears nothing, so it expects a viewer that knows nothing
            // yet.
            data["cardinfo"].each(
                [&](const Value::Key&, const Value& entry) { board[entry["pos"].toInt()] = from(entry["baseinfo"]); });
            for (const int chair : {1, 2}) {
                graves[static_cast<std::size_t>(chair - 1)] = data["sceneinfo"]["grave"][chair].toInt();
                data["waitingcards"][chair].each(
                    [&](const Value::Key&, const Value& card) { hands[chair][card["seq"].toInt()] = from(card); });
            }
        } else if (name.ends_with("#reset")) {
            // A confirmed hand stays as it is. Otherwise the cards are dropped, and the deal that
            // follows brings the whole hand again.
            if (!data["confirm"]) hands[message["chairid"].toInt()].clear();
        } else if (name.ends_with("#enter")) {
            auto& hand = hands[message["chairid"].toInt()];
            const int seq = data["seq"].toInt();
            // An ASSERT leaves the function here. Without it, extract would return an empty node,
            // and mapped() on that is undefined.
            ASSERT_TRUE(hand.contains(seq)) << "an entry of a card that nobody holds";
            ASSERT_FALSE(board.contains(data["to"].toInt())) << "an entry onto a lane that is taken";
            board[data["to"].toInt()] = hand.extract(seq).mapped();
        } else if (name.ends_with("#fight")) {
            // Steps are numbered from 1 without gaps, and the first missing number ends the fight.
            for (int step = 1; data.has(step); ++step) {
                EXPECT_FALSE(data[step].empty());
                data[step].each([&](const Value::Key&, const Value& record) { play(record); });
            }
        }
    }

    std::map<int, Widget> board;                 // by place
    std::map<int, std::map<int, Widget>> hands;  // by chair and seq
    std::array<int, 2> graves{};
    std::set<int> casts;

 private:
    static Widget from(const Value& info) {
        return {info["hp"].toInt(), info["hpMax"].toInt(), info["attack"].toInt()};
    }

    void play(const Value& record) {
        const int id = record["id"].toInt();
        const int caster = record["caster"].toInt();
        // Places 1 to 6 belong to chair 1 and 7 to 12 to chair 2, lords first. Place 7 gives (7 -
        // 1) / 6 + 1 = 2 and 7 % 6 = 1, the second lord; place 12 gives chair 2 and remainder 0, a
        // lane.
        const int chair = (caster - 1) / 6 + 1;
        const bool isLord = caster % 6 == 1;
        switch (id) {
            // The lunge changes no numbers, but both sides of it must be standing.
            case 2001: EXPECT_TRUE(board.contains(caster) && board.contains(record["target"].toInt())); return;
            case 2003:
            // A blow brings new health for its target; the attack in the record is left unread.
            case 2004: return copy(record, record["target"].toInt(), false);
            case 3001: return copy(record, record["target"].toInt(), true);
            case 3002: return copy(record, caster, true);
            case 3003:
            case 3004:
            case 3005:
            case 6000: return;
            case 4001: {
                // One who is worse off after the last round falls without a blow.
                if (isLord) return copy(record, caster, false);
                // A death with one of these sids leaves the widget standing. Any other must remove
                // exactly one, so a second death at an empty place fails.
                static const std::set<int> kStays{4004, 10, 68, 69, 85, 67};
                if (!kStays.contains(record["sid"].toInt())) {
                    EXPECT_EQ(board.erase(caster), 1u) << ink::toJson(record);
                }
                return;
            }
            // Needs no card in a hand and replaces whatever stood there; the lords come onto the
            // board this way too.
            case 4002: board[caster] = from(record["info"]); return;
            case 4006:
                // The card goes back to its owner's hand, with the seq and numbers that the record
                // gives it.
                EXPECT_EQ(board.erase(caster), 1u);
                hands[chair][record["info"]["seq"].toInt()] = from(record["info"]);
                return;
            case 5000: graves = {record["count"][1].toInt(), record["count"][2].toInt()}; return;
            default: break;
        }
        // What is left must be a skill's own id. They are collected to find out at the end which
        // skills were never seen.
        ASSERT_LT(id, 100) << "a record that no client knows";
        casts.insert(id);
        // This one clears its targets' places itself, and a place may already be empty.
        if (id == 10) record["target"].each([&](const Value::Key&, const Value& place) { board.erase(place.toInt()); });
        if (id == 17 && record.has("info")) hands[chair][record["info"]["seq"].toInt()] = from(record["info"]);
    }

    void copy(const Value& record, int place, bool attackToo) {
        // Without this check, the operator below would add an empty widget and hide the mistake.
        ASSERT_TRUE(board.contains(place)) << "nobody stands there: " << ink::toJson(record);
        auto& widget = board[place];
        widget.hp = record["hp"].toInt();
        widget.hpMax = record["hpMax"].toInt();
        if (attackToo) widget.attack = record["attack"].toInt();
    }
};

// Rebuilds from the battle what a viewer ought to know. Of the hands only the seqs are compared,
// of the board all numbers.
void expectSame(const Viewer& viewer, const Battle& battle) {
    std::map<int, Viewer::Widget> board;
    std::map<int, std::set<int>> hands, shown;
    for (const int chair : {1, 2}) {
        const auto& side = battle.side(chair);
        auto all = side.field();
        for (const auto* card : all) board[card->place()] = {card->hp, card->hpMax, card->attack};
        // Lords are shown with attack 0, as their records say.
        board[side.lord.place()] = {side.lord.hp, side.lord.hpMax, 0};
        for (const auto* card : side.hand) hands[chair].insert(card->seq);
        for (const auto& [seq, card] :
             viewer.hands.contains(chair) ? viewer.hands.at(chair) : std::map<int, Viewer::Widget>())
            shown[chair].insert(seq);
        EXPECT_EQ(viewer.graves[static_cast<std::size_t>(chair - 1)], static_cast<int>(side.grave.size()));
    }
    // A chair without an entry and one with an empty hand mean the same, but the maps would
    // differ.
    std::erase_if(hands, [](const auto& hand) { return hand.second.empty(); });
    std::erase_if(shown, [](const auto& hand) { return hand.second.empty(); });
    EXPECT_EQ(shown, hands);
    // The map is sorted by place, so equal boards give equal text, and a failure shows both boards
    // readably.
    const auto text = [](const auto& widgets) {
        std::string text;
        for (const auto& [place, widget] : widgets)
            text += ink::join(place, ": ", widget.hp, '/', widget.hpMax, " a", widget.attack, "  ");
        return text;
    };
    EXPECT_EQ(text(viewer.board), text(board));
}

TEST(Playback, ShowsWhatTheRulesDecided) {
    std::set<int> casts;
    // The seed makes a battle repeatable, and the loop ends with the first one that fails so that
    // its trace isn't buried.
    for (int seed = 1; seed <= 300 && !testing::Test::HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        ink::Random random(static_cast<std::uint64_t>(seed));
        Room room({.header = "fubenroom",
                   .chair = 1 + seed % 2,
                   .teams = {randomTeam(random), randomTeam(random)},
                   .forces = {},
                   .stage = {}},
                  testRules().skill, random);
        Viewer viewer;
        room.start(0);
        // From here the player's side is played for him as well, so waking is enough to reach the
        // end.
        room.hear("auto", {}, 0);
        for (int now = 0; !testing::Test::HasFailure(); now += 1000) {
            for (const auto& message : room.take()) {
                viewer.see(message);
                if (testing::Test::HasFailure()) std::puts(ink::toJson(message).c_str());
            }
            expectSame(viewer, room.battle());
            if (room.isOver()) break;
            // Now and then the player comes back from elsewhere and knows nothing.
            if (random.between(1, 4) == 1) {
                // Has to come before the viewer is replaced, or the skills it saw would be lost.
                casts.merge(viewer.casts);
                viewer = {};
                for (const auto& message : room.resume(now)) viewer.see(message);
                expectSame(viewer, room.battle());
            }
            room.hear("wake", {}, now);
        }
        casts.merge(viewer.casts);
    }
    // Passives and those that only answer an attack are told by what they do.
    for (const auto& [id, conf] : testRules().skill.data()) {
        // Holds over all seeds together: a battle may miss a skill, but the whole run may not.
        EXPECT_TRUE(conf.t == "beidong" || casts.contains(id)) << "skill " << id << " was never used";
    }
}

TEST(Playback, WhoFallsByHisFirstSkillUsesNoOther) {
    constexpr int kCommand = 24, kStorm = 28, kHealth = 1000;
    const Fighter lord{.hp = kHealth, .hpBase = kHealth, .hpMax = kHealth};
    // Attack equals health, so a single blow kills.
    Fighter card{.hp = kHealth, .hpBase = kHealth, .hpMax = kHealth, .attack = kHealth, .attackOrigin = kHealth};
    Team own{.lord = lord, .skills = {}, .cards = {card, card}}, foes{.lord = lord, .skills = {}, .cards = {card}};
    // Both sides have a card standing in lane 1 from the outset. That leaves the unmarked card
    // with the two skills as the one to be dealt and entered.
    own.cards[0].stand = foes.cards[0].stand = 1;
    own.cards[0].marks = {{.mark = Mark::Confusion, .amount = 1000}};
    own.cards[1].skills = {{kCommand}, {kStorm}};
    Battle battle({own, foes}, testRules().skill, ink::Random(1), true);
    ASSERT_TRUE(battle.enter(battle.deal(1, 1).front()->seq, 2));
    EXPECT_FALSE(battle.side(1).on(2)) << "his neighbour has turned against him";
    // Untouched health shows that the second skill wasn't used after its owner had fallen to the
    // first one.
    EXPECT_EQ(battle.side(2).on(1)->hp, kHealth);
}

TEST(Playback, ARecordingHasTheHandsThatWereExchanged) {
    ink::Random random(1);
    Room room({.header = "pvprankroom", .teams = {randomTeam(random), randomTeam(random)}, .isLive = true},
              testRules().skill, random);
    room.start(0);
    // Keeps no card, so the recording must contain the new hand and not the one first dealt.
    room.hear("reset", Value::map({{"seqs", Value::list()}}), 0);
    while (!room.isOver()) room.wake(*room.wakesAt());
    Viewer viewer;
    // The viewer gets nothing but the recording, and is compared once, after the last step.
    for (const auto& step : stepsOf(room)) viewer.see(step);
    expectSame(viewer, room.battle());
}

}  // namespace
}  // namespace shanhe::server
