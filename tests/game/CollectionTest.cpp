/*
 * Raises cards, skills and equipment through the collection screens and checks both what the
 * player sees and what the server was asked. A test changes the player on the server, waits until
 * the client has the news, opens a screen and then taps. Answers are refused, held and released in
 * between to show that a failure can be repeated, that a late answer still counts and that a
 * second tap does not pay twice. The lesson tests at the end do the same under the pointer of the
 * tutorial.
 */
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "widgets/Syschat.h"

namespace shanhe {
namespace {

using server::Player;

constexpr int kLacked = 37;  // no new player has this card

// Shares the way into a screen and the counting of requests. Requests are counted from the start
// of a test, so refused and held ones belong to the expected numbers.
class CollectionTest : public GameTest {
 protected:
    using GameTest::GameTest;

    /// Enters a screen as a player whom `prepare` has changed on the server.
    void open(const char* scene, const std::function<void(Player&)>& prepare) {
        // A test may open a screen several times; only the first time has to log in.
        if (game.runningName().empty() || game.runningName() == "LoginScene") enterHub();
        // A sum that no other news brings tells that these have arrived.
        ++news_;
        ASSERT_TRUE(server.change(kUser, [&](Player& player) {
            prepare(player);
            player.userinfo.set("ttbi", news_);
        }));
        // The scene is entered only after the news has arrived, so that it is built from the
        // changed player and not from the old one.
        ASSERT_TRUE(script.until([&] { return game.world().user.ttbi == news_; }));
        game.enterScene(scene, {});
        ASSERT_TRUE(script.until([&] { return script.find("back"); }));
        script.step(0.5s);
    }
    std::string words(const char* key) { return game.game().texts.getLanguage(key); }
    Force& force() { return game.world().force; }
    std::size_t asked(const char* name) { return server.requests(name).size(); }
    // Waits for exactly this number: with two requests already there, waiting for one fails.
    bool untilAsked(const char* name, std::size_t times = 1) {
        return script.until([&] { return asked(name) == times; });
    }
    /// Scrolls to a card first, as far as needed.
    void tapCard(int id) {
        const std::string name = ink::join("card", id);
        for (int tries = 0; tries < 20; ++tries) {
            // A card counts as reachable once its middle lies above y = 20. Otherwise a drag from
            // y = 100 to y = 300 moves the list by up to 200, and the card is looked up again,
            // since its place has changed.
            const ink::Node* card = script.find(name);
            if (card && card->boxOnScreen().center().y > 20) return tap(name);
            script.drag(480, 100, 480, 300);
            script.step(1s);
        }
        FAIL() << "no " << name;
    }
    // The map is keyed by cid, which belongs to the player's own copy, so the id of the kind of
    // card is read from the record.
    int firstCard() { return force().getallcards().begin()->second.id; }

 private:
    // Grows with each open: the first one sends 1001, the next 1002, so an older state cannot pass
    // for the new one.
    int news_ = 1000;
};

TEST_F(CollectionTest, ATapMakesACardOutOfItsShards) {
    open("CardScene", [](Player& player) { player.force.sethun(kLacked, 500); });
    // The same icon is tapped three times: the first tap is refused, the second makes the card,
    // and the third opens the finished card.
    server.refuse("force#hecheng", 2004);
    const std::string card = ink::join("card", kLacked);
    tap(card);
    ASSERT_TRUE(untilAsked("force#hecheng"));
    script.step(0.3s);
    EXPECT_FALSE(script.shows(words("hechengcg"))) << "the refusal has its own words";
    EXPECT_FALSE(force().get_my_card_by_id(kLacked));

    server.heal("force#hecheng");
    tap(card);
    EXPECT_TRUE(shows(words("hechengcg")));
    EXPECT_TRUE(force().get_my_card_by_id(kLacked));
    // Making the card must not open it as well; the lock is asked for only by the next tap.
    EXPECT_EQ(asked("user#lockcard"), 0u);

    tap(card);
    EXPECT_TRUE(shows(words("sheweitouxiang"))) << "now it is managed";
    EXPECT_TRUE(untilAsked("user#lockcard"));
    EXPECT_EQ(asked("user#killx"), 1u) << "it was new, though the red dot hid that";
}

TEST_F(CollectionTest, ACardThatAnythingBringsIsOwnedAtOnce) {
    open("CardScene", [](Player&) {});
    tapCard(kLacked);
    ASSERT_TRUE(script.until([&] { return script.find("sources"); }));
    EXPECT_FALSE(script.find("jinjie"));
    // Nothing is tapped after this change, so the open popup has to turn from sources to the owned
    // card by the news alone.
    server.change(kUser, [](Player& player) {
        CardRecord card = testRules().card.base(kLacked);
        card.cid = 900;
        player.force.addcard(card);
    });
    EXPECT_TRUE(script.until([&] { return script.find("jinjie"); }));
    EXPECT_FALSE(script.find("sources"));
}

TEST_F(CollectionTest, ALateLevelShowsWithItsNewPrice) {
    open("CardScene", [](Player& player) {
        player.userinfo.set("lvl", 30);
        for (const char* pot : {"jinjiedan", "jianghun", "coin"}) player.userinfo.set(pot, 10000000);
    });
    const int card = firstCard();
    tapCard(card);
    tap("jinjie");
    // With the answer held back the player first reads the network warning. The release then
    // brings the same answer late, and it must still raise the card.
    server.hold("force#cardshengji");
    tap("grow");
    ASSERT_TRUE(untilAsked("force#cardshengji"));
    ASSERT_TRUE(shows("网络异常，请检查网络后重试。"));
    EXPECT_FALSE(script.shows(words("kapaijjcg")));
    server.release("force#cardshengji");
    EXPECT_TRUE(shows(words("kapaijjcg")));
    // The card has gone from level 1 to 2, so the price on show must be the one for leaving level
    // 2.
    const auto price = testRules().card.calshengji(card, 2).front().count;
    EXPECT_TRUE(script.until([&] { return script.shows("/" + resetNumber(price, game.game().texts)); }));
}

TEST_F(CollectionTest, ASkillIsMadeAtItsOwnPrice) {
    open("SkillScene", [](Player& player) { player.userinfo.set("coin", 100000000); });
    int skill = 0;
    // Looks for a skill that is not owned, which has no positive cid, and whose icon is on the
    // screen. The last match wins; without one the id stays 0 and the tap below finds nothing.
    for (const SkillInfo& info : force().get_collec_skill_info()) {
        if (info.cid <= 0 && script.find(ink::join("skill", info.id))) skill = info.id;
    }
    tap(ink::join("skill", skill));
    ASSERT_TRUE(script.until([&] { return script.find("sources"); }));
    script.step(0.5s);
    // The skill's own popup has to survive this touch at the edge, because compose is tapped later
    // without opening it again.
    script.tapAt(20, 300);
    EXPECT_FALSE(script.find("levelUp"));
    // The shards arrive while the popup is open, and compose must work with them at once.
    server.change(kUser, [&](Player& player) { player.force.setsm(skill, 500); });
    ASSERT_TRUE(script.until([&] { return force().getsm(skill) == 500; }));
    tap("compose");
    EXPECT_TRUE(script.until([&] { return script.find("levelUp"); })) << "now it can be raised";
    EXPECT_FALSE(script.find("compose"));
}

TEST_F(CollectionTest, UniversalShardsAreSpentOnlyWhenThePlayerAgrees) {
    int card = 0;
    open("CardScene", [&](Player& player) {
        // Filled in while open runs, so the lambda and the taps further down may use it only after
        // that.
        card = player.force.getallcards().begin()->second.id;
        player.force.sethun(card, 1);
        player.userinfo.set("kawanneng", 100000);
        player.userinfo.set("coin", 100000000);
    });
    const auto star = [&] { return force().get_my_card_by_id(card)->star; };
    tapCard(card);
    tap("shengxing");
    tap("grow");
    // Declining must send nothing; the same button then asks again, and agreeing pays.
    tap("quxiao");
    script.step(0.3s);
    EXPECT_EQ(asked("force#cardshengxing"), 0u);
    tap("grow");
    tap("queding");
    EXPECT_TRUE(script.until([&] { return star() == 1; }));
    // The single shard of the card's own is used up, and the universal ones pay the rest.
    EXPECT_EQ(force().gethun(card), 0);
    EXPECT_LT(game.world().user.kawanneng, 100000);
}

TEST_F(CollectionTest, ARefusedLevelCanBeAskedForAgain) {
    open("CardScene", [](Player& player) {
        player.userinfo.set("lvl", 7);
        for (const char* pot : {"jinjiedan", "jianghun", "coin"}) player.userinfo.set(pot, 10000000);
    });
    const int card = firstCard();
    tapCard(card);
    tap("jinjie");
    server.refuse("force#cardshengji", 2004);
    tap("grow");
    ASSERT_TRUE(untilAsked("force#cardshengji"));
    // The refusal has to free the button again, otherwise the next tap would send nothing.
    server.heal("force#cardshengji");
    script.step(1s);
    tap("grow");
    EXPECT_TRUE(shows(words("kapaijjcg")));
    EXPECT_EQ(force().get_my_card_by_id(card)->lvl, 2);
    script.step(2s);
    tap("grow");
    EXPECT_TRUE(script.until([&] { return script.shows(words("tishengzhugongdj") + "10级"); }))
        << "the player's own level is the cap";
    // One request was refused and one raised the card to level 2. The third tap stops in the
    // client: a player of level 7 is told to reach level 10 first.
    EXPECT_EQ(asked("force#cardshengji"), 2u);
}

TEST_F(CollectionTest, ALateStarFindsThePlayerElsewhere) {
    int card = 0;
    open("CardScene", [&](Player& player) {
        card = player.force.getallcards().begin()->second.id;
        player.force.sethun(card, 1000);
        player.userinfo.set("coin", 1000000);
    });
    tapCard(card);
    tap("shengxing");
    server.hold("force#cardshengxing");
    tap("grow");
    // The answer to the first tap is still held, so this one must not become a request.
    tap("grow");
    ASSERT_TRUE(untilAsked("force#cardshengxing"));
    script.tapAt(20, 300);
    script.step(1s);
    tap("closeCard");
    script.step(1s);
    // By now the card is closed. The star must still be counted, but its success message has no
    // place here any more.
    server.release("force#cardshengxing");
    EXPECT_TRUE(script.until([&] { return force().get_my_card_by_id(card)->star == 1; }));
    // Leaves time for a message or a second request that should not come.
    script.step(0.5s);
    EXPECT_EQ(asked("force#cardshengxing"), 1u) << "the second tap asked again";
    EXPECT_FALSE(script.shows(words("kapaisxcg")));
}

TEST_F(CollectionTest, AnEventsPageRaisesThePlayersOwnOnceAtItsPrice) {
    int card = 0, skill = 0;
    open("CardScene", [&](Player& player) {
        CardRecord hero = player.force.getallcards().begin()->second;
        card = hero.id;
        // The record is a copy, so the new level reaches the player only through addcard, which
        // gets it with its old cid.
        hero.lvl = 3;
        player.force.addcard(hero);
        SkillRecord own = player.force.getallskills().begin()->second;
        skill = own.id;
        own.lvl = 2;
        player.force.addskill(own);
        player.force.setsm(skill, 10000);
        player.userinfo.set("lvl", 60);
        for (const char* pot : {"jinjiedan", "jianghun", "coin"}) player.userinfo.set(pot, 100000000);
    });
    // Builds the chat line of a system event and follows its link, as a player would from the
    // chat. The running scene is looked up at each call, since the line opens its page there.
    const auto link = [&](const char* kind, Value event) {
        auto& scene = *Scene::running(game.game());
        const int number = testRules().constant.sysEvent(kind);
        systemLine(scene, Value::map({{"m_id", number}, {"data", Value::list({std::move(event)})}})).onLink("2");
    };
    // Hides the fixture's function of the same name within this test and takes a price instead of
    // words. It looks once and does not wait.
    const auto shows = [&](std::int64_t price) { return script.shows("/" + resetNumber(price, game.game().texts)); };

    link("CARD_FEISHENG", Value::map({{"cardid", card}, {"lvl", 13}}));
    tap("jinjie");
    // The event speaks of level 13, but the player's own card has level 3, so the price for level
    // 3 must show and the tap must lead to 4.
    EXPECT_TRUE(shows(testRules().card.calshengji(card, 3).front().count));
    tap("grow");
    ASSERT_TRUE(script.until([&] { return force().get_my_card_by_id(card)->lvl == 4; }));
    script.step(1s);
    // Goes through the script directly, because the button may be gone by now and that is no
    // failure.
    script.tap("jinjie");
    script.step(1s);
    EXPECT_FALSE(script.find("grow"));
    tap("closeCard");
    script.step(1s);

    link("SKILL_LVL_MAX", Value::map({{"skillid", skill}}));
    EXPECT_TRUE(shows(testRules().skill.calshengji(skill, 2).front().count));
    tap("levelUp");
    ASSERT_TRUE(script.until([&] { return force().get_my_skill_by_id(skill)->lvl == 3; }));
    // The page raises only once, so this tap must add no request to the one already counted.
    tap("levelUp");
    script.step(0.5s);
    EXPECT_EQ(asked("force#skillshengji"), 1u);
}

TEST_F(CollectionTest, EquipmentIsMadeAndThenRaised) {
    constexpr int kPiece = 12;
    open("EquipmentScene", [](Player& player) {
        // Enough to make the piece and give it one star, but not the second star.
        player.force.setem(kPiece, 110);
        player.userinfo.set("coin", 1000);
    });
    tap("equp12");
    tap("grow");
    ASSERT_TRUE(script.until([&] { return force().get_my_equp_by_id(kPiece); }));
    script.step(1s);
    tap("grow");
    ASSERT_TRUE(script.until([&] { return force().get_my_equp_by_id(kPiece)->star == 1; }));
    tap("grow");
    // Two requests in all: the first gave the star, and the second went out although it could not
    // be paid, so the star stays at 1.
    EXPECT_TRUE(untilAsked("force#equpshengxing", 2)) << "whether a star can be paid is up to the server";
    script.step(0.5s);
    EXPECT_EQ(force().get_my_equp_by_id(kPiece)->star, 1);
}

TEST_F(CollectionTest, SkillsAreMadeAndRaisedAsOftenAsTheServerAgrees) {
    int skill = 0;
    open("SkillScene", [&](Player& player) {
        // Takes the last skill of this rarity that belongs neither to a hero nor to an NPC,
        // instead of a fixed id that a change of the rules could break.
        for (const auto& [id, conf] : testRules().skill.data()) {
            if (conf.xiyoudu == 4 && !testRules().skill.isheroskill(id) && conf.profession != kProfessionNpc)
                skill = id;
        }
        player.force.setsm(skill, 500);
        player.userinfo.set("lvl", 10);
        player.userinfo.set("coin", 100000000);
    });
    // A skill that is not owned yet counts as level 0, so this can be asked before it is made.
    const auto lvl = [&] { return force().get_my_skill_by_id(skill) ? force().get_my_skill_by_id(skill)->lvl : 0; };
    const std::string icon = ink::join("skill", skill);
    server.refuse("force#skillhecheng", 2004);
    tap(icon);
    ASSERT_TRUE(untilAsked("force#skillhecheng"));
    script.step(0.5s);
    EXPECT_FALSE(script.shows(words("hechengcg")));
    server.heal("force#skillhecheng");
    tap(icon);
    EXPECT_TRUE(shows(words("hechengcg")));
    ASSERT_EQ(lvl(), 1);

    tap(icon);
    server.refuse("force#skillshengji", 2004);
    tap("levelUp");
    ASSERT_TRUE(untilAsked("force#skillshengji"));
    server.heal("force#skillshengji");
    script.step(0.5s);
    server.hold("force#skillshengji");
    tap("levelUp");
    tap("levelUp");
    // The refused request is the first and the two taps on the held one add only the second.
    ASSERT_TRUE(untilAsked("force#skillshengji", 2)) << "the second tap asked again";
    // Closed before the answer comes, so the level has to arrive without the popup that asked for
    // it.
    tap("closeSkill");
    server.release("force#skillshengji");
    EXPECT_TRUE(script.until([&] { return lvl() == 2; }));
    tap(icon);
    EXPECT_TRUE(shows(words(ink::join("skill_name_", skill).c_str()) + "2"));
}

// Plays with the lessons of the tutorial, each test leaving just one step open.
class CardLessonTest : public CollectionTest {
 protected:
    CardLessonTest() : CollectionTest(240, 160, true) {}

    /// Follows the pointer, which lets no other touch pass.
    void follow(const std::string& button) {
        // The touch would be lost before the pointer is there, so it is waited for, and the
        // button's name tells in a failure which step of the lesson is missing.
        ASSERT_TRUE(script.until([&] { return script.find("pointer"); })) << button;
        script.step(1s);
        ASSERT_TRUE(script.tap(button)) << button;
        script.step(0.3s);
    }
};

TEST_F(CardLessonTest, TheFirstStarAndTheFirstLevelAreTaught) {
    for (const auto& [step, button, request, outcome] :
         {std::tuple("cardshengxing", "shengxing", "force#cardshengxing", "kapaisxcg"),
          std::tuple("lvlup_3", "jinjie", "force#cardshengji", "kapaijjcg")}) {
        int first = 0;
        // Both lessons run in one game. The second round opens the screen anew and marks the first
        // lesson as passed.
        open("CardScene", [&](Player& player) {
            // With every other step passed, no other lesson can put its pointer in the way.
            for (auto& [name, passed] : player.tutinfo) passed = 1;
            player.tutinfo[step] = 0;
            player.userinfo.set("lvl", 7);
            for (const char* pot : {"jinjiedan", "jianghun", "coin"}) player.userinfo.set(pot, 10000000);
            // The steps are C strings, so one side becomes a std::string; otherwise the addresses
            // would be compared.
            first = std::string(step) == "lvlup_3" ? 22 : player.force.getallcards().begin()->second.id;
            if (!player.force.get_my_card_by_id(first)) {
                CardRecord card = testRules().card.base(first);
                card.cid = 900;
                player.force.addcard(card);
            }
            // Only the taught card keeps shards, so no other card can be given a star.
            for (const auto& [cid, card] : player.force.getallcards()) player.force.sethun(card.id, 0);
            player.force.sethun(first, 500);
        });
        follow(ink::join("card", first));
        follow(button);
        follow("grow");
        EXPECT_TRUE(shows(words(outcome)));
        // Taps until the button no longer takes a touch. However many taps that makes, the server
        // must have been asked once.
        while (script.tap("grow")) {
        }
        follow("closeCard");
        EXPECT_TRUE(script.until([&] { return script.find("pointer"); })) << "and back to the campaign";
        EXPECT_TRUE(script.until([&] { return game.world().tutorial.ispass(step); }));
        EXPECT_EQ(asked(request), 1u) << "a hasty finger pays once";
        follow("back");
    }
}

TEST_F(CardLessonTest, TheFourthStarLeadsToABattle) {
    int card = 0;
    open("CardScene", [&](Player& player) {
        for (auto& [name, passed] : player.tutinfo) passed = 1;
        // The card starts with three stars, so a single tap on grow brings the fourth, which opens
        // this lesson.
        player.tutinfo["bianshen"] = 0;
        CardRecord record = player.force.getallcards().begin()->second;
        record.star = 3;
        card = record.id;
        player.force.addcard(record);
        player.force.sethun(card, 5000);
        player.userinfo.set("coin", 100000000);
    });
    tapCard(card);
    tap("shengxing");
    tap("grow");
    ASSERT_TRUE(script.until([&] { return script.find("pointer"); }));
    script.step(1s);
    // The first start is refused to show that the button stays usable; the second tap must lead
    // into the battle.
    server.refuse("tutfubenroom#start", 2004);
    tap("go");
    ASSERT_TRUE(untilAsked("tutfubenroom#start"));
    script.step(1s);
    server.heal("tutfubenroom#start");
    tap("go");
    EXPECT_TRUE(untilScene("FightingScene")) << "a taught battle has no way out before its end";
}

TEST_F(CardLessonTest, NewSkillsLeadToTheTeam) {
    for (const auto& [scene, step, lvl, editor, line] :
         {std::tuple("SkillScene", "lvlup_5", 5, "editSkills", "tut_out_50"),
          std::tuple("HeroSkillScene", "lvlup_6", 6, "editLordSkills", "tut_out_39")}) {
        open(scene, [&](Player& player) {
            for (auto& [name, passed] : player.tutinfo) passed = 1;
            player.tutinfo[step] = 0;
            player.userinfo.set("lvl", lvl);
        });
        // This lesson begins with a line of its own, which a touch has to put away before the
        // pointer can be followed.
        if (lvl == 6) {
            EXPECT_TRUE(shows(words("tut_out_37")));
            script.tapAt(480, 320);
        }
        follow("ForcesScene");
        ASSERT_TRUE(untilScene("ForcesScene")) << step;
        ASSERT_TRUE(script.until([&] { return script.find("pointer"); }));
        script.step(1s);
        follow(editor);
        EXPECT_TRUE(shows(words(line)));
        script.step(1s);
        // The step counts as passed only after the line in the editor has been touched away.
        script.tapAt(480, 320);
        EXPECT_TRUE(script.until([&] { return game.world().tutorial.ispass(step); }));
    }
}

}  // namespace
}  // namespace shanhe
