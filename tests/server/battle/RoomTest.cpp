/*
 * Drives rooms by commands and checks the messages they send. The first tests compare whole
 * messages with JSON for one player against the computer; later ones look at single fields where
 * the exchange of hands, coming back, talk or two players are concerned. Time is a number passed
 * in by the tests, so deadlines are reached by waking a room with a later one. Taking messages
 * empties the room's queue, which is why many tests take and drop what they don't want to see.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "server/battle/Room.h"
#include "support/TestRules.h"

namespace shanhe::server {
namespace {

// A card at full health whose cid equals its id, so that a message shows at once which one it is
// about.
Fighter card(int id, int hp, int attack) {
    return {.cid = id, .id = id, .hp = hp, .hpBase = hp, .hpMax = hp, .attack = attack, .attackOrigin = attack};
}

// The lord's one skill is locked, which the opening message reports under initskillid.
Team team(int lordHp, std::vector<Fighter> cards) {
    return {.lord = {.id = 45, .lvl = 1, .hp = lordHp, .hpBase = lordHp, .hpMax = lordHp},
            .skills = {{.id = 76, .lvl = 1, .lock = true}},
            .cards = std::move(cards)};
}

/// A room whose messages can be compared with JSON.
class RoomTest : public ::testing::Test {
 protected:
    // Replaces the room of an earlier call and starts the new one at time 0. Giving playerheros
    // makes it live, and a live room begins with the exchange of hands. The random source is
    // fixed, so the messages are the same in each run.
    void open(int chair, Team first, Team second, Value playerheros = {}) {
        room =
            std::make_unique<Room>(Room::Setup{.header = "fubenroom",
                                               .chair = chair,
                                               .teams = {std::move(first), std::move(second)},
                                               .forces = {Value::map({{"attackno", 1}}), Value::map({{"attackno", 1}})},
                                               .stage = {1, 1},
                                               .playerheros = playerheros,
                                               .isLive = !playerheros.isNil()},
                                   testRules().skill, ink::Random(1));
        room->start(0);
    }
    /// The messages that the room has sent since the last call.
    void expect(std::initializer_list<const char*> messages) {
        // Taking also clears, so messages that a test hasn't looked at would turn up in its next
        // expectation.
        const auto sent = room->take();
        // Runs to the longer of the two lists: a message too many is compared with nil, and so is
        // one that never came.
        for (std::size_t i = 0; i < std::max(sent.size(), messages.size()); ++i) {
            const auto expected = i < messages.size() ? ink::parseJson(messages.begin()[i]) : Value();
            const auto message = i < sent.size() ? sent[i] : Value();
            // Both go through the same writer, so the layout of the expected text doesn't matter.
            EXPECT_EQ(ink::toJson(message), ink::toJson(expected)) << "message " << i;
        }
    }
    // All commands come at time 0; a test that needs another time talks to the room itself.
    void send(std::string_view command, const char* data = "{}") { room->hear(command, ink::parseJson(data), 0); }

    std::unique_ptr<Room> room;
};

/// The protocol by example. Positions 1 to 6 are chair 1's lord and lanes, 7 to 12 those of chair 2.
TEST_F(RoomTest, TellsABattleFromItsStartToItsEnd) {
    // One card a side keeps the battle short: nothing is left to draw after the first deal, and
    // the first death ends it.
    open(1, team(100, {card(1, 50, 30)}), team(200, {card(2, 40, 20)}));
    expect({
        R"({"name": "fubenroom#initok", "data": {"mychairid": 1, "game_state": 1, "initskillid": [76], "cost": [0, 0],
            "round": 1, "curturn": 1, "isauto": false, "waitsforwake": true, "meta": [{"force": {"attackno": 1}}, {"force": {"attackno": 1}}]}})",
        // Fights are numbered steps; the records of a step start together.
        R"({"name": "fubenroom#fight", "data": {"game_state": 1,
            "1": [{"id": 4002, "caster": 1, "target": 1, "sid": 0, "lock": [0], "attack": 0, "attackOrigin": 0,
                   "hp": 100, "hpBase": 100, "hpMax": 100,
                   "info": {"id": 45, "lvl": 1, "hp": 100, "hpBase": 100, "hpMax": 100, "skills": [{"id": 76, "lvl": 1}]}}],
            "2": [{"id": 4002, "caster": 7, "target": 7, "sid": 0, "lock": [0], "attack": 0, "attackOrigin": 0,
                   "hp": 200, "hpBase": 200, "hpMax": 200,
                   "info": {"id": 45, "lvl": 1, "hp": 200, "hpBase": 200, "hpMax": 200, "skills": [{"id": 76, "lvl": 1}]}}]}})",
        R"({"name": "fubenroom#deal", "data": {"curturn": 1, "start": 1, "cardleft": [0, 0], "game_state": 2, "cost": [2, 2],
            "cards": [{"chairid": 1, "cardinfo": {"seq": 1, "cid": 1, "id": 1, "lvl": 1, "star": 0, "zhanli": 0, "skills": [],
                                                  "hp": 50, "hpBase": 50, "hpMax": 50, "attack": 30, "attackOrigin": 30}},
                      {"chairid": 2, "cardinfo": {"seq": 2, "cid": 2, "id": 2, "lvl": 1, "star": 0, "zhanli": 0, "skills": [],
                                                  "hp": 40, "hpBase": 40, "hpMax": 40, "attack": 20, "attackOrigin": 20}}]}})",
    });

    // Lane 6 + 1 is none; lane 3 is place 4.
    send("enter", R"({"seq": 1, "to": 7})");
    expect({R"({"name": "fubenroom#enter", "chairid": 1, "data": {"err": 2015}})"});
    // Entering costs one point, so chair 1 goes from 2 to 1 while chair 2 keeps its 2.
    send("enter", R"({"seq": 1, "to": 4})");
    expect({R"({"name": "fubenroom#enter", "chairid": 1,
                "data": {"recvchairid": 1, "seq": 1, "to": 4, "game_state": 2, "cost": [1, 2]}})"});

    // An attack is a step with the lunge and one with the damage. Then the computer answers, and it's round 2.
    send("begin");
    // The lane opposite is still empty, so the blow hits the lord: 200 - 30 = 170. Chair 2 then
    // enters at place 10, which is its third lane and faces place 4, and takes 20 of 50. With the
    // new round chair 1 gains a point and has 2 again.
    expect({
        R"({"name": "fubenroom#fight", "data": {"game_state": 3, "who": 1,
            "1": [{"id": 2001, "sid": 0, "caster": 4, "target": 7, "hp": 200, "hpBase": 200, "hpMax": 200, "attack": 0, "attackOrigin": 0}],
            "2": [{"id": 2003, "caster": 4, "target": 7, "hp": 170, "hpBase": 200, "hpMax": 200, "attack": 0, "attackOrigin": 0,
                   "sid": 0, "damage": 30, "block": 0}]}})",
        R"({"name": "fubenroom#deal", "data": {"curturn": 2, "start": 1, "cardleft": [0, 0], "game_state": 2, "cost": [1, 2],
            "cards": []}})",
        R"({"name": "fubenroom#enter", "chairid": 2,
            "data": {"recvchairid": 1, "seq": 2, "to": 10, "game_state": 2, "cost": [1, 1]}})",
        R"({"name": "fubenroom#fight", "data": {"game_state": 3, "who": 2,
            "1": [{"id": 2001, "sid": 0, "caster": 10, "target": 4, "hp": 50, "hpBase": 50, "hpMax": 50, "attack": 30, "attackOrigin": 30}],
            "2": [{"id": 2003, "caster": 10, "target": 4, "hp": 30, "hpBase": 50, "hpMax": 50, "attack": 30, "attackOrigin": 30,
                   "sid": 0, "damage": 20, "block": 0}]}})",
        R"({"name": "fubenroom#roundend", "data": {"round": 2}})",
        R"({"name": "fubenroom#deal", "data": {"curturn": 1, "start": 1, "cardleft": [0, 0], "game_state": 2, "cost": [2, 1],
            "cards": []}})",
    });

    // A death is a fight of its own: who leaves, and the two graves' counts. Here it is the last card.
    send("begin");
    // In this round the two cards hit each other and both are left with 10: 40 - 30 and 30 - 20.
    room->take();
    send("begin");
    // Health stops at 0 although the damage is told in full: 10 - 30 gives hp 0 and damage 30.
    expect({
        R"({"name": "fubenroom#fight", "data": {"game_state": 3, "who": 1,
            "1": [{"id": 2001, "sid": 0, "caster": 4, "target": 10, "hp": 10, "hpBase": 40, "hpMax": 40, "attack": 20, "attackOrigin": 20}],
            "2": [{"id": 2003, "caster": 4, "target": 10, "hp": 0, "hpBase": 40, "hpMax": 40, "attack": 20, "attackOrigin": 20,
                   "sid": 0, "damage": 30, "block": 0}]}})",
        R"({"name": "fubenroom#fight", "data": {"game_state": 3, "who": 1,
            "1": [{"id": 4001, "caster": 10, "target": 10, "sid": 0,
                   "hp": 0, "hpBase": 40, "hpMax": 40, "attack": 20, "attackOrigin": 20}],
            "2": [{"id": 5000, "count": [0, 1]}]}})",
        R"({"name": "fubenroom#gameover", "data": {"winner": 1, "wincond": 2, "e": "over"}})",
    });
}

TEST_F(RoomTest, PlaysForAPlayerOfEitherChair) {
    for (const int chair : {1, 2}) {
        open(chair, team(300, {card(1, 50, 30), card(2, 60, 20)}), team(300, {card(3, 40, 20), card(4, 80, 10)}));
        // With chair 2, the computer must already have played chair 1's turn while the room
        // started.
        EXPECT_EQ(room->battle().turn(), chair) << "who isn't asked has moved";
        // Waking moves nothing as long as he plays for himself.
        send("wake");
        EXPECT_EQ(room->battle().round(), 1) << "he plays himself";
        send("auto");
        // Time alone doesn't hurry the automatic play here; the client's own wake tells that the
        // last turn has been shown.
        room->wake(1000);
        EXPECT_EQ(room->battle().round(), 1) << "nothing is played before he has seen the last turn";
        // The limit keeps a battle that never ends from hanging the test.
        for (int turn = 0; !room->isOver() && turn < 100; ++turn) send("wake");
        EXPECT_TRUE(room->isOver());
        // Nothing may follow the end of the game.
        EXPECT_EQ(room->take().back()["name"], Value("fubenroom#gameover"));
    }
    open(2, team(100, {card(1, 50, 30)}), team(100, {card(2, 40, 20)}));
    room->take();
    send("lose");
    // Giving up makes the other chair the winner, with a wincond of its own.
    expect({R"({"name": "fubenroom#gameover", "data": {"winner": 1, "wincond": 1, "e": "lose"}})"});
}

// Both ends are included: 1 to 6 makes six cards, all alike but for their ids.
std::vector<Fighter> cards(int first, int last) {
    std::vector<Fighter> cards;
    for (int id = first; id <= last; ++id) cards.push_back(card(id, 100, 10));
    return cards;
}

TEST_F(RoomTest, OpeningHandsMayBeExchanged) {
    // Not nil, so the room is live and offers the exchange.
    const auto heros = Value::list({Value::map({{"nickname", "a"}}), Value::map({{"nickname", "b"}})});
    // Reduces messages to their commands and the data of the last one. The prefix "fubenroom#" has
    // ten characters, and a plus marks a confirmed hand.
    const auto read = [](const std::vector<Value>& messages) {
        std::string commands;
        Value last;
        for (const auto& message : messages) {
            commands += message["name"].text().substr(10) + (message["data"]["confirm"] ? "+ " : " ");
            last = message["data"];
        }
        return std::pair(commands, last);
    };
    const auto commands = [&] { return read(room->take()); };
    const auto held = [this] { return room->battle().side(1).hand; };

    open(1, team(500, cards(1, 6)), team(500, cards(7, 12)), heros);
    auto [opening, offer] = commands();
    EXPECT_EQ(opening, "initok fight heroenterok deal ");
    // Two cards for each side.
    EXPECT_EQ(offer["cards"].size(), 4u);
    EXPECT_TRUE(offer["isfirst"] && !offer.has("start")) << "so the cards stay in the middle";
    EXPECT_EQ(offer["timers"][1].toInt(), offer["timers"][2].toInt());
    send("begin");
    EXPECT_TRUE(room->take().empty()) << "nobody moves before the hands are settled";

    // One card is kept: the hand is dealt anew, and both sides get their third.
    const int kept = held().front()->seq;
    // The listed seqs are those he keeps, not those he gives back.
    room->hear("reset", Value::map({{"confirm", false}, {"seqs", Value::list({kept})}}), 0);
    const auto [changed, deal] = commands();
    EXPECT_EQ(changed, "reset reset+ deal ");
    EXPECT_TRUE(deal["confirmok"] && deal["start"].toInt() == 1);
    // His hand was cleared by the reset, so all three of his cards are dealt, the kept one among
    // them. The other side confirmed its hand and gets just its third: 3 + 1 = 4.
    EXPECT_EQ(deal["cards"].size(), 4u);
    EXPECT_EQ(held().front()->seq, kept);
    EXPECT_EQ(held().size(), 3u);
    // Who doesn't move in time has moved.
    room->wake(deal["timers"][1].integer());
    // His turn ended at the deadline and the computer has answered, so a whole round is over.
    EXPECT_EQ(room->battle().round(), 2);

    // What he gave back comes later.
    for (int seed = 1; seed <= 20; ++seed) {
        Battle battle({team(500, cards(1, 6)), team(500, cards(7, 12))}, testRules().skill, ink::Random(seed), false);
        std::set<int> first;
        for (const auto* card : battle.deal(1, 2)) first.insert(card->seq);
        // Keeps nothing. Six cards less the two given back leave four, enough for the hand of
        // three without touching the old ones, whatever the seed.
        battle.exchange(1, {});
        battle.deal(1, 1);
        for (const auto* card : battle.side(1).hand) EXPECT_FALSE(first.contains(card->seq)) << seed;
    }

    // Who comes back during the exchange sees the cards again; then both hands are dealt anew.
    open(1, team(500, cards(1, 6)), team(500, cards(7, 12)), heros);
    // Read to empty the queue, so that the next call returns what the settling sends.
    commands();
    const auto [resumed, context] = read(room->resume(0));
    EXPECT_EQ(resumed, "initok heroenterok loadcontext ");
    // The unsettled hands are part of the context, since no deal is repeated while the choice is
    // open.
    EXPECT_EQ(context["init_cards"][1].size(), 2u);
    room->wake(1000);
    const auto [settled, hands] = commands();
    // No plus this time: when the time runs out both hands are cleared, and 3 + 3 = 6 cards are
    // dealt.
    EXPECT_EQ(settled, "reset reset deal ");
    EXPECT_EQ(hands["cards"].size(), 6u);
}

TEST_F(RoomTest, WhoComesBackHasUsedHisLordsSkillOfTheTurn) {
    Team own = team(500, {card(1, 50, 30), card(2, 50, 30)});
    own.skills = {{.times = 2, .id = 76, .lvl = 1}, {.times = 1, .id = 78, .lvl = 1}};
    open(1, std::move(own), team(500, {card(3, 40, 20)}));
    send("enter", R"({"seq": 1, "to": 4})");
    // Before a skill is used, the deal is the last thing that someone who comes back is told.
    EXPECT_EQ(room->resume(0).back()["name"].text(), "fubenroom#deal");
    send("heroskill", R"({"idx": 1})");
    // Resuming doesn't use anything up, so the same room can be asked again after the skill.
    const Value last = room->resume(0).back();
    EXPECT_EQ(last["name"].text(), "fubenroom#heroskill") << "after the deal, which makes them ready";
    EXPECT_EQ(ink::toJson(last["data"]["herocd"][1]), "[1,1]");
}

TEST_F(RoomTest, TalkIsHeardButNotRecorded) {
    open(1, team(100, {}), team(100, {}));
    room->take();
    // Counted after the start, so that the opening messages don't enter the comparison.
    const auto before = room->record().size();
    room->hear("chat", Value::map({{"chatid", 2}}), 0);
    expect({R"({"name": "fubenroom#chat", "data": {"chatid": 2, "sender": 1}})"});
    EXPECT_EQ(room->record().size(), before);
}

// With two people, neither chair is played by the computer, and commands have to name the chair
// they come from.
Room::Setup betweenPlayers(Team first, Team second) {
    return {.header = "pvprankroom",
            .people = 2,
            .teams = {std::move(first), std::move(second)},
            .playerheros = Value::list({Value::map(), Value::map()}),
            .isLive = true};
}

TEST_F(RoomTest, NobodyTakesAnothersTimeByTalkAndVainSkills) {
    Team first = team(500, cards(1, 6));
    constexpr int kForAllies = 77;
    // The skill wants allies, and nobody has entered yet, so using it has no effect.
    first.skills = {{.times = 1, .id = kForAllies, .lvl = 1}};
    Room duel(betweenPlayers(std::move(first), team(500, cards(7, 12))), testRules().skill, ink::Random(1));
    duel.start(0);
    // Both hands must be settled first, because no turn runs before that.
    for (const int chair : {1, 2}) duel.hear("reset", {}, 0, chair);
    duel.takeAll();
    const auto recorded = duel.record().size();
    // All 200 pairs come at the same moment from the same chair.
    for (int i = 0; i < 200; ++i) {
        duel.hear("chat", Value::map({{"chatid", 1}}), 1, 1);
        duel.hear("heroskill", Value::map({{"idx", 1}}), 1, 1);
    }
    const auto news = duel.takeAll();
    // The lists are kept by viewer: 0 for the onlooker, 1 and 2 for the chairs. The vain skill is
    // answered to the one who tried it.
    EXPECT_EQ(news[1].back()["data"][1][1]["id"].toInt(), 6000) << "he is told that nobody is there";
    // One message each is the first chat; the other 199 were dropped, and the skill told them
    // nothing.
    for (const auto viewer : {0u, 2u}) EXPECT_EQ(news[viewer].size(), 1u);
    // Neither talk nor vain skills may make the recording grow.
    EXPECT_EQ(duel.record().size(), recorded);
    duel.hear("chat", {}, 1, 2);
    duel.hear("chat", {}, 3, 1);
    // Chair 2 speaks at the very moment chair 1 did, and chair 1 again two units later. Both get
    // through, so the limit counts by chair and wears off.
    EXPECT_EQ(duel.takeAll()[2].size(), 2u) << "each has his own say, and soon again";
}

TEST_F(RoomTest, TwoPeopleAndAnOnlookerSeeTheSameBattle) {
    Room duel(betweenPlayers(team(500, cards(1, 6)), team(500, cards(7, 12))), testRules().skill, ink::Random(1));
    // Finds the first message of a command and gives its data. Without one the result is nil, and
    // the field checks below fail instead of crashing.
    const auto to = [](std::vector<Value>& messages, const char* command) {
        const auto found = std::ranges::find_if(
            messages, [&](const Value& message) { return message["name"].text().ends_with(command); });
        return found == messages.end() ? Value() : (*found)["data"];
    };
    duel.start(0);
    auto news = duel.takeAll();
    EXPECT_EQ(to(news[1], "#initok")["mychairid"].toInt(), 1);
    EXPECT_EQ(to(news[2], "#initok")["mychairid"].toInt(), 2);
    EXPECT_TRUE(to(news[0], "#initok")["islookon"]);

    // Names the seqs of all twelve cards, so the same request keeps the whole hand of either
    // chair.
    const auto keepAll = Value::map({{"seqs", Value::list({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12})}});
    duel.hear("reset", keepAll, 1, 2);
    EXPECT_TRUE(duel.takeAll()[1].empty()) << "the other still chooses";
    duel.hear("reset", keepAll, 1, 1);
    news = duel.takeAll();
    // The moment at which chair 1's turn runs out; it is a point in time, not a duration.
    const auto until = to(news[2], "#deal")["timers"][1].integer();

    // Takes the front card of the hand as it is now, so it has to be called anew for each attempt.
    const auto enter = [&](int chair) {
        return Value::map({{"seq", duel.battle().side(chair).hand.front()->seq}, {"to", 2}});
    };
    duel.hear("enter", enter(2), 2, 2);
    news = duel.takeAll();
    EXPECT_TRUE(to(news[2], "#enter").has("err")) << "it isn't his turn";
    // A refusal concerns the one who asked; his opponent hears nothing of it.
    EXPECT_TRUE(news[1].empty());
    duel.hear("enter", enter(1), 2, 1);
    news = duel.takeAll();
    // The onlooker sees the battle from chair 1, so viewers 0 and 1 share a chair.
    for (const auto& [viewer, chair] : {std::pair(0u, 1), {1u, 1}, {2u, 2}})
        EXPECT_EQ(to(news[viewer], "#enter")["recvchairid"].toInt(), chair);

    // Who comes back has no more time than was left; whose time is up has moved, and is waited for less long.
    auto context = duel.resume(until - 5, 1);
    // Coming back five units before the end changes nothing about the deadline.
    EXPECT_EQ(to(context, "#loadcontext")["timers"][1].integer(), until);
    // Waking at the deadline itself is enough to pass the turn on.
    duel.wake(until);
    EXPECT_EQ(duel.battle().turn(), 2);
    duel.hear("begin", {}, until, 2);
    news = duel.takeAll();
    // Chair 1 let his time run out, so his next turn ends less than 60 after this moment.
    EXPECT_LT(news[1].back()["data"]["timers"][1].integer(), until + 60);
    duel.hear("lose", {}, until, 2);
    EXPECT_EQ(duel.battle().winner(), 1);
}

}  // namespace
}  // namespace shanhe::server
