/*
 * Tests the teams' screen and its editors for cards, equipment, skills, medals and the lord's
 * skills. `open` prepares the player on the server, waits until the client knows him and enters
 * the scene; a test then drags or taps in an editor, saves, and compares the request as JSON text
 * or the state in `force()`. An editor works on a copy until it is saved, and the screen is built
 * anew afterwards. Several tests therefore keep a `Ref` to an old node and wait until it is empty,
 * so as not to mistake the old screen for the new one.
 */
#include "core/Game.h"
#include "core/Texts.h"
#include "player/Force.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using server::Player;

class TeamsTest : public GameTest {
 protected:
    using GameTest::GameTest;

    /// Enters the teams' screen as a player whom `prepare` has changed on the server.
    void open(const std::function<void(Player&)>& prepare = [](Player&) {}) {
        enterHub();
        ASSERT_TRUE(server.change(kUser, [&](Player& player) {
            // Everything that belongs to a team is open.
            player.userinfo.set("lvl", 30);
            // Runs after the level is set and must leave it at 30, since the wait below looks for
            // exactly that value. The level and the test's own edits are made in one change, so
            // the level's arrival stands for the rest.
            prepare(player);
        }));
        ASSERT_TRUE(script.until([&] { return game.world().user.lvl == 30; }));
        game.enterScene("ForcesScene", {});
        ASSERT_TRUE(script.until([&] { return script.find("editCards"); }));
    }
    // Drags from the middle of a node to a point on the screen. The pauses before and after let
    // earlier movements end and the drop take effect before the caller looks.
    void dragTo(const std::string& what, Vec2 place) {
        script.step(0.3s);
        const Node* node = script.find(what);
        ASSERT_TRUE(node) << what << '\n' << script.tree();
        const Vec2 from = node->boxOnScreen().center();
        script.drag(from.x, from.y, place.x, place.y);
        script.step(0.3s);
    }
    void dragOnto(const std::string& what, const std::string& target) {
        script.step(0.3s);
        const Node* node = script.find(target);
        ASSERT_TRUE(node) << target << '\n' << script.tree();
        // What is carried floats above the finger.
        dragTo(what, node->boxOnScreen().center() - Vec2{0, 50});
    }
    // Waits until a request of this name has gone out and returns the data of the last one as
    // JSON, so comparisons depend on the order of the keys. Some tests call it for the wait alone,
    // to be sure that a request is under way before they go on. An earlier request of the same
    // name ends the wait at once.
    std::string asked(const char* name) {
        EXPECT_TRUE(script.until([&] { return !server.requests(name).empty(); })) << name;
        const auto requests = server.requests(name);
        return requests.empty() ? "" : ink::toJson(requests.back().content["data"]);
    }
    std::string words(const char* key) { return game.game().texts.getLanguage(key); }
    Force& force() { return game.world().force; }
    /// The second card is also the lord's face in the bar.
    std::string card(int cid) { return ink::join("card", force().get_my_card_by_cid(cid)->id); }
    // The node must exist and be a button; the cast to a reference throws std::bad_cast for
    // another kind of node.
    bool isOpen(const char* button) { return dynamic_cast<ink::Button&>(*script.find(button)).enabled(); }
};

// Finger positions in the two rows of the card editor: the cards that fight stand in the upper
// one, the rest wait in the lower one.
constexpr Vec2 kLineup{900, 438}, kReserve{100, 160};

TEST_F(TeamsTest, ATeamIsBuiltFromNothingAndAttacks) {
    open();
    // The `Ref` doesn't keep the node alive: it turns false when the old screen goes. Without it
    // the wait below would be met at once by the old button of the same name.
    const Ref<Node> first(script.find("editCards"));
    tap("team");
    tap("choice2");
    ASSERT_TRUE(script.until([&] { return !first && script.find("editCards"); })) << "the empty team is opened";
    // Choosing an empty team opens it for editing but doesn't make it the attacking team, so
    // nothing is sent. Once it has a card, the same choice below sends the request.
    EXPECT_TRUE(server.requests("force#setattack").empty());
    EXPECT_TRUE(isOpen("defend"));

    tap("editCards");
    // An empty team can't be saved. The pause after the message keeps it out of the way of the
    // drag that follows.
    tap("save");
    EXPECT_TRUE(shows(words("qingxuanzezhishaoyiz")));
    script.step(1.5s);
    EXPECT_FALSE(script.find("change"));
    // Taken before the drag and compared after it: the editor shows a gain, while the player's own
    // team keeps its strength until the save.
    const int power = force().get_team_zhanli(30, 2);
    dragTo("reserve", kLineup);
    ASSERT_TRUE(script.find("change"));
    EXPECT_EQ(script.find("change")->text().front(), '+');
    EXPECT_TRUE(script.shows("1/12"));
    EXPECT_EQ(force().get_team_zhanli(30, 2), power) << "only a copy changes";
    tap("save");
    ASSERT_TRUE(script.until([&] { return force().getTeamCard(2).size() == 1; }));

    tap("team");
    tap("choice2");
    EXPECT_EQ(asked("force#setattack"), R"({"teamno":2})");
    EXPECT_TRUE(script.until([&] { return force().getAttackTeamNO() == 2; }));
    tap("defend");
    EXPECT_TRUE(shows(words("shezhifangyucg")));
    EXPECT_FALSE(isOpen("defend"));
}

TEST_F(TeamsTest, ALateReplyDoesNotSendTheListToAnotherTeam) {
    open([](Player& player) { player.force.setteamcards(2, {1}); });
    server.hold("force#setattack");
    tap("team");
    tap("choice2");
    // Makes sure that the request is on its way before the editor opens. Otherwise the reply could
    // not arrive late.
    asked("force#setattack");
    tap("editEquipment");
    server.release("force#setattack");
    ASSERT_TRUE(script.until([&] { return force().getAttackTeamNO() == 2; }));
    tap("save");
    // The editor was opened for team 1 and saves for team 1, although the attacking team has
    // become the second in the meantime.
    EXPECT_NE(asked("force#setteamequp").find(R"("teamno":1)"), std::string::npos);
}

TEST_F(TeamsTest, ALateReplyDoesNotCloseTheNextEditor) {
    open();
    server.hold("force#setteamequp");
    tap("editEquipment");
    tap("save");
    asked("force#setteamequp");
    tap("editCards");
    // If the late reply closed or replaced the editor, this `Ref` would turn false.
    const Ref<Node> editor(script.find("cardEditor"));
    server.release("force#setteamequp");
    script.step(1s);
    ASSERT_TRUE(editor);
    // The reply had to leave the open editor alone, so the screen is rebuilt only when the editor
    // is closed. The old scene's end and the new button together prove that.
    const Ref<Node> scene(game.world().engine.scene());
    tap("back");
    EXPECT_TRUE(script.until([&] { return !scene && script.find("editCards"); })) << "what was saved is shown now";
}

TEST_F(TeamsTest, OnlyTheOtherRowTakesACard) {
    open([](Player& player) { player.force.setteamcards(1, {1, 2, 3}); });
    tap("editCards");
    // The card already stands in the upper row, so a drop at height 368 is still within its own
    // row and changes nothing.
    dragTo(card(3), kLineup + Vec2{0, -70});
    EXPECT_FALSE(script.find("change")) << "its own row";
    EXPECT_TRUE(script.shows("3/12"));
    dragTo(card(3), kReserve);
    ASSERT_TRUE(script.find("change"));
    EXPECT_EQ(script.find("change")->text().front(), '-');
    // Leaving without a save drops the edited copy: the screen comes back and no request has been
    // sent.
    tap("back");
    script.step(0.3s);
    EXPECT_TRUE(script.find("force")->visible());
    EXPECT_TRUE(server.requests("force#setteamcard").empty());
}

TEST_F(TeamsTest, AFullTeamTakesNoMore) {
    open([](Player& player) {
        auto card = *player.force.get_my_card_by_cid(1);
        // The new cid keeps the copy apart from the card it was made from, and the new id gives
        // its node a name of its own, card37.
        card.cid = 100;
        card.id = 37;
        player.force.addcard(card);
    });
    tap("editCards");
    dragTo("card37", Vec2{300, kLineup.y});
    EXPECT_TRUE(shows(words("szkapaixiedai")));
    EXPECT_TRUE(script.shows("12/12"));
}

TEST_F(TeamsTest, FiltersHideButNeverSave) {
    open([](Player& player) { player.force.setteamcards(1, {1}); });
    tap("editCards");
    // The filter applies to the cards in reserve. What the team holds stays visible, and the save
    // sends the team as it was, not what the filter leaves.
    tap("xingji");
    tap("choice9");
    script.step(1s);
    EXPECT_FALSE(script.find(card(3))) << "nobody has ascended";
    EXPECT_TRUE(script.find(card(1))) << "the team stays";
    tap("save");
    EXPECT_EQ(asked("force#setteamcard"), R"({"cards":[1],"teamno":1})");
}

TEST_F(TeamsTest, ASkillAndItsCardBelongToEachOther) {
    open();
    constexpr Vec2 kSkill{87, 200}, kFirst{66, 412}, kSecond{196, 412}, kFar{716, 470}, kFirstCard{66, 462},
        kBelowSecond{196, 372};
    // Maps the cid of each skill that is in use to the cid of the card that carries it. Skills
    // with a ccid of 0 are free and are left out.
    const auto links = [&] {
        std::map<int, int> links;
        for (const auto& [cid, skill] : force().getallskills()) {
            if (skill.ccid) links[cid] = skill.ccid;
        }
        return links;
    };
    const auto dragAndSave = [&](Vec2 from, Vec2 to) {
        // The state before the drag is what the wait compares with, so each call has to change
        // something. A drag that came to nothing would fail here.
        const auto before = links();
        tap("editSkills");
        script.step(0.3s);
        script.drag(from.x, from.y, to.x, to.y);
        tap("save");
        EXPECT_TRUE(script.until([&] { return links() != before; }));
        for (const auto& [cid, card] : force().getallcards()) {
            // A card's scid must name a skill whose ccid names the card again. If that skill has
            // no carrier, operator[] yields 0, which differs from the card's cid, and the check
            // fails.
            EXPECT_TRUE(!card.scid || links()[card.scid] == cid) << "both sides tell the same";
        }
        return links();
    };
    const auto first = dragAndSave(kSkill, kFirst);
    ASSERT_EQ(first.size(), 1u);
    const auto second = dragAndSave(kSkill, kSecond);
    // Still one link: the skill has moved from the first card to the second and isn't carried by
    // both.
    ASSERT_EQ(second.size(), 1u);
    EXPECT_EQ(second.begin()->first, first.begin()->first);
    EXPECT_NE(second.begin()->second, first.begin()->second);
    // Most of this way leads along the list, and its end is aimed at with the finger, not with what floats above it.
    const auto third = dragAndSave(kSkill, kFar);
    ASSERT_EQ(third.size(), 1u);
    EXPECT_NE(third.begin()->second, second.begin()->second);
    EXPECT_TRUE(dragAndSave(kFirstCard, kBelowSecond).empty()) << "taken off, it is free wherever it falls";
}

TEST_F(TeamsTest, SlotsTakeOneTapAndTheScreenReturnsToTheAttackingTeam) {
    open();
    const Ref<Node> before(script.find("editCards"));
    // Slots are named from 1, but the list counts from 0, so `slot2` is index 1. The test needs
    // something worn there.
    const int armour = force().getTeamEqup(1).at(1);
    ASSERT_GT(armour, 0);
    tap("editEquipment");
    tap("slot2");
    tap(ink::join("takeOff", force().get_my_equp_by_cid(armour)->id));
    tap("save");
    // Only the places 0 and 2 are read, which the save leaves alone, so it doesn't matter whether
    // the reply has come yet. A team that wore 11, 12 and 13 sends [11,0,13].
    const auto& worn = force().getTeamEqup(1);
    EXPECT_EQ(asked("force#setteamequp"),
              ink::join(R"({"equps":[)", worn.at(0), ",0,", worn.at(2), R"(],"teamno":1})"));
    EXPECT_TRUE(script.until([&] { return !before && script.find("editCards"); }));
}

TEST_F(TeamsTest, ATapOnALordSkillChoosesItsSlotAndTellsOfIt) {
    constexpr int kRally = 79;
    open([](Player& player) {
        // The team refers to the skill by its cid 903, while the button is named after its id 79.
        player.force.addskill({.cid = 903, .id = kRally});
        player.force.setteamheroskill(1, {0, 903, 0});
    });
    tap("editLordSkills");
    tap("slot2");
    EXPECT_TRUE(script.until([&] { return script.find("skillInfo"); }));
    EXPECT_TRUE(script.find("takeOff79"));
}

TEST_F(TeamsTest, TheFirstMedalStaysAndNoneHangsTwice) {
    open([](Player& player) {
        for (const int id : {1, 2, 15}) player.force.addmedal({.cid = id, .id = id, .lvl = 1, .count = 1});
        player.force.setteammedal(1, {15, 0, 2});
    });
    constexpr Vec2 kFirst{250, 398}, kThird{710, 398};
    tap("editMedals");
    script.step(0.3s);
    // Moves the touch by hand, with a step after each place: first upwards out of the list, then
    // over to the slot. The heights 216, 240 and 290 make that first stretch.
    const auto carry = [&](float fromX, Vec2 to) {
        auto& touches = game.world().engine.touches;
        touches.began(*game.world().engine.scene(), 1, {fromX, 216});
        for (const Vec2 place : {Vec2{fromX, 240}, Vec2{fromX, 290}, to}) {
            touches.moved(1, place);
            script.step();
        }
        touches.ended(1, to);
        script.step(0.3s);
    };
    // The saved order follows from three attempts. The stored 15, 0, 2 close up to 15, 2. The
    // first slot refuses a medal, the medal from 249 is turned away as well, and the one from 83
    // fills the third place, which gives 15, 2, 1.
    carry(83, kFirst);
    EXPECT_TRUE(shows(words("paiweisaixzbngh")));
    carry(249, kThird);
    EXPECT_TRUE(shows(words("yijingzhuangzaigjn"))) << "it closed up to the second slot";
    carry(83, kThird);
    tap("save");
    EXPECT_EQ(asked("force#setteammedal"), R"({"medals":[15,2,1],"teamno":1})");
}

TEST_F(TeamsTest, OneClickFormsATeamAndARefusalLeavesIt) {
    open([](Player& player) { player.force.setteamcards(1, {1}); });
    server.refuse("force#yijian", 2018);
    tap("oneClick");
    tap("choice1");
    // Waits for the request, then gives the refusal half a second to do harm: the team must still
    // hold its single card.
    asked("force#yijian");
    script.step(0.5s);
    EXPECT_EQ(force().getTeamCard(1).size(), 1u);
    server.heal();
    const Ref<Node> before(script.find("editCards"));
    game.enterScene("ForcesScene", {});
    // The scene is replaced by one of the same name, so the old button has to vanish before
    // `oneClick` is touched again.
    ASSERT_TRUE(script.until([&] { return !before && script.find("editCards"); }));
    tap("oneClick");
    tap("choice1");
    EXPECT_TRUE(script.until([&] { return force().getTeamCard(1).size() == 12; }));
}

class TeamsLessonTest : public TeamsTest {
 protected:
    TeamsLessonTest() : TeamsTest(240, 160, true) {}
};

TEST_F(TeamsLessonTest, OneClickLeadsToTheStrongestTeamAndOn) {
    open([](Player& player) {
        player.force.setteamcards(1, {1});
        for (auto& [step, passed] : player.tutinfo) passed = 1;
        // Two lessons stay open. The pointer leads through the first, and the dialogue that
        // follows ends with the report of the second.
        player.tutinfo["yijianshangzhen"] = 0;
        player.tutinfo["bianshen"] = 0;
    });
    ASSERT_TRUE(script.until([&] { return script.find("pointer"); }));
    tap("oneClick");
    ASSERT_TRUE(script.until([&] { return script.find("choice1") && script.find("pointer"); }));
    tap("choice1");
    ASSERT_TRUE(script.until([&] { return script.find("dialogue"); })) << script.tree();
    EXPECT_EQ(force().getTeamCard(1).size(), 12u);
    script.step(1s);
    script.tapAt(480, 320);
    EXPECT_EQ(asked("user#settut"), R"({"k":"bianshen"})");
}

TEST_F(TeamsLessonTest, MedalsAreExplainedWhereTheyAreHung) {
    open([](Player& player) {
        for (auto& [step, passed] : player.tutinfo) passed = 1;
        player.tutinfo["fuben_1_2"] = 0;
    });
    // The pointer shows up on the teams' screen, but the explanation waits until the medals'
    // editor is open. Closing the dialogue reports the lesson.
    ASSERT_TRUE(script.until([&] { return script.find("pointer"); }));
    tap("editMedals");
    EXPECT_TRUE(shows(words("tut_out_19")));
    script.step(1s);
    script.tapAt(480, 320);
    EXPECT_TRUE(script.until([&] { return !script.find("dialogue"); }));
    EXPECT_EQ(asked("user#settut"), R"({"k":"fuben_1_2"})");
}

TEST_F(TeamsTest, TheMedalWallShowsAllAndForgetsWhatIsNoLongerNew) {
    open([](Player& player) { player.tips.insert("X:MEDAL:UPDATE:04"); });
    // The callback writes into this string, so it must outlive the wall. It holds the last event
    // alone.
    std::string told;
    auto* wall = game.game().layers.open(game.game(), "MedalLayer", *game.world().engine.scene(),
                                         {.callback = [&](std::string_view event) { told = event; }});
    ASSERT_TRUE(wall);
    wall->setOrder(90);
    ASSERT_TRUE(shows(words("xunzhang4")));
    script.step(0.5s);
    const Vec2 plate = script.find(words("xunzhang4"))->boxOnScreen().center();
    // The label is found by its words; the medal's plate is touched 80 above it. That touch sends
    // the key of the mark, so the medal no longer counts as new.
    script.tapAt(plate.x, plate.y + 80);
    EXPECT_EQ(asked("user#killx"), R"({"k":"X:MEDAL:UPDATE:04"})");
    script.step(0.5s);
    script.tapAt(20, 20);
    // The second touch may meet a wall that is already closing, which must do no harm.
    script.tapAt(20, 20);
    script.step(0.5s);
    EXPECT_EQ(told, "delete");
    EXPECT_FALSE(script.find("medalWall"));
}

TEST_F(TeamsTest, WhatAPushGrantsStandsInTheOpenListAtOnce) {
    open();
    tap("editMedals");
    EXPECT_TRUE(shows(words("haimeiyouxunzhang")));
    // The editor is open and empty when the medal is granted. It has to appear without another
    // touch.
    server.change(kUser, [](Player& player) { player.force.addmedal({.cid = 4, .id = 4, .lvl = 1, .count = 1}); });
    EXPECT_TRUE(shows(words("xunzhang4")));
    tap("back");

    constexpr int kLvbu = 43;
    tap("editCards");
    EXPECT_FALSE(script.find("card43"));
    server.change(kUser, [](Player& player) {
        auto card = player.force.getallcards().begin()->second;
        card.cid = 900;
        card.id = kLvbu;
        player.force.addcard(card);
    });
    EXPECT_TRUE(script.until([&] { return script.find("card43"); }));
    tap("back");

    constexpr int kArmour = 5, kRally = 79;
    tap("editEquipment");
    tap("slot2");
    // Takes off what is worn, so that the slot is free for the piece that comes next.
    tap("takeOff2");
    server.change(kUser, [](Player& player) { player.force.addequp({.cid = 901, .id = kArmour}); });
    ASSERT_TRUE(script.until([&] { return script.find("putOn5"); }));
    tap("putOn5");
    // What he has chosen stays, whatever else comes.
    server.change(kUser, [](Player& player) { player.force.addequp({.cid = 902, .id = 8}); });
    ASSERT_TRUE(script.until([&] { return script.find("putOn8"); }));
    // The choice of piece 5 hasn't been saved yet. If the arrival of piece 8 rebuilt the editor
    // from the player's stored team, that choice would be lost.
    EXPECT_TRUE(script.find("takeOff5"));
    tap("back");

    tap("editLordSkills");
    tap("slot2");
    server.change(kUser, [](Player& player) { player.force.addskill({.cid = 903, .id = kRally}); });
    EXPECT_TRUE(script.until([&] { return script.find("putOn79"); }));
}

}  // namespace
}  // namespace shanhe
