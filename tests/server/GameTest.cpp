/*
 * Asks a server, over a client's connection, for a player's data and for changes to cards, skills
 * and names, and checks both the answers and the state left behind. play() brings the player into
 * the game, and ask() returns the data of an answer, in which a missing err reads as 0. Several
 * tests load the state before and after refused requests and expect the two to be equal. The last
 * test needs no server: it hands two copies of a player to sync() and compares the difference it
 * writes.
 */
#include "TestClient.h"
#include "base/Log.h"
#include "player/Force.h"
#include "server/kept/Sync.h"

namespace shanhe::server {
namespace {

// Both a new player and a rich one ask for all of these, so a name added here is tried with little
// data and with much.
constexpr const char* kLoading[] = {
    "loading#loadequp",    "loading#loadplayerinfo", "loading#loadforce",   "loading#loadtoken",    "loading#loadskill",
    "loading#loadmedal",   "loading#loadcard",       "loading#loadhun",     "loading#loadsm",       "loading#loadfuben",
    "loading#loadzwfuben", "loading#loadtutfuben",   "loading#loadjyfuben", "loading#loadactivity", "loading#loadtut",
    "bangpai#enter",       "loading#loadhotpoint"};

TEST_F(ServerTest, LoadsANewPlayerAndKeepsHim) {
    server->addAccount(kUser, kPassword);
    ASSERT_EQ(login(), 200);
    ASSERT_EQ(enter(), 200);
    // Entering the game does not create a role. Until login#reg has been answered, loading is
    // refused too, so the order of these requests matters.
    EXPECT_NE(ask("login#login")["err"].toInt(), 0) << "nobody has a role from the start";
    EXPECT_NE(ask("loading#loadforce")["err"].toInt(), 0);
    EXPECT_EQ(ask("login#reg")["err"].toInt(), 0);
    for (const char* name : kLoading) EXPECT_EQ(ask(name)["err"].toInt(), 0) << name;

    const auto userinfo = ask("loading#loadplayerinfo")["userinfo"];
    EXPECT_GT(userinfo["userid"].toInt(), 0);
    EXPECT_EQ(userinfo["nickname"], Value("-")) << "the player names himself";
    // Reading the answer through Force checks more than its fields: what the server writes must be
    // something this class can take in.
    Force force(testRules());
    force.init(ask("loading#loadforce")["force"]);
    EXPECT_GT(force.get_team_zhanli(1, force.getAttackTeamNO()), 0);
    EXPECT_FALSE(force.getallequps().empty());
    EXPECT_EQ(ask("loading#loadfuben")["fubeninfo"]["1-1"].toInt(), -1);

    // The server is started anew here, and the name, the cards and the first team must equal those
    // read before.
    start();
    play();
    EXPECT_EQ(ask("loading#loadplayerinfo")["userinfo"]["nickname"], userinfo["nickname"]);
    Force later(testRules());
    later.init(ask("loading#loadforce")["force"]);
    EXPECT_EQ(later.getallcards(), force.getallcards());
    EXPECT_EQ(later.getTeamCard(1), force.getTeamCard(1));
}

TEST_F(ServerTest, ARichPlayerFitsIntoTheMessages) {
    start(true);
    play();
    for (const char* name : kLoading) EXPECT_EQ(ask(name)["err"].toInt(), 0) << name;
    Force force(testRules());
    force.init(ask("loading#loadforce")["force"]);
    // start(true) makes him own as many cards as the rules have, so his loading answers are much
    // longer than a new player's.
    EXPECT_EQ(force.getallcards().size(), testRules().card.ids().size());
    EXPECT_TRUE(ask("loading#loadtoken")["sendok"]);
}

TEST_F(ServerTest, TellsWhatARequestChanged) {
    play();
    const auto renamed = ask("user#changname", Value::map({{"name", "卧龙"}}));
    // The whole of sync is compared, so any further change the request reported would fail here.
    EXPECT_EQ(renamed["sync"],
              Value::map({{"userinfo", Value::map({{"nickname", "卧龙"}})}, {"tutinfo", Value::map({{"rename", 1}})}}));
    // The same name again is refused, and as nothing has changed there is no sync at all, not even
    // an empty one.
    const auto refusal = ask("user#changname", Value::map({{"name", "卧龙"}}));
    EXPECT_EQ(refusal["err"].toInt(), 1005);
    EXPECT_FALSE(refusal.has("sync"));
}

TEST_F(ServerTest, RaisesACardForItsPrice) {
    play();
    Force force(testRules());
    force.init(ask("loading#loadforce")["force"]);
    const auto userinfo = ask("loading#loadplayerinfo")["userinfo"];
    const auto card = force.getallcards().begin()->second;
    // A card has two numbers: id is its kind, by which the rules know the price, and cid is this
    // player's own copy, which the requests name. The price is that of the step from no star to
    // the first.
    const auto price = testRules().card.calstar(card.id, 0);
    const auto cid = Value::map({{"cid", card.cid}});

    const auto reply = ask("force#cardshengxing", cid);
    EXPECT_EQ(reply["updatecard"]["star"].toInt(), 1);
    // sync tells the coins that are left, not the difference. Lists in a Value count from 1, so
    // [1] below is the first entry.
    EXPECT_EQ(reply["sync"]["userinfo"]["coin"].integer(), userinfo["coin"].integer() - price.at(0).count);
    EXPECT_EQ(reply["sync"]["force"][1]["card"], reply["updatecard"]);

    // At the lord's first level a card stays at its own.
    EXPECT_EQ(ask("force#cardshengji", cid)["err"].toInt(), 2014);
    // Universal shards help until they are gone; then nothing at all is taken.
    Value refusal;
    // A success carries no err, hence the test for nil. The loop ends because each star uses up
    // part of a limited stock.
    while ((refusal = ask("force#cardshengxing", cid))["err"].isNil()) {
    }
    EXPECT_EQ(refusal["err"].toInt(), 2004);
    const auto before = ask("loading#loadplayerinfo");
    ask("force#cardshengxing", cid);
    EXPECT_EQ(ask("loading#loadplayerinfo"), before);
}

TEST_F(ServerTest, AttachesASkillOnBothSides) {
    play();
    const auto link = [](int skill, int card) { return Value::map({{"cid", skill}, {"ccid", card}}); };
    // Skill 1 goes to card 2, and skill 2 to card 0, which means none. The link is then found from
    // either end: scid on the card, ccid on the skill.
    ask("force#setcardfumo", Value::map({{"fumo", Value::list({link(1, 2), link(2, 0)})}}));
    const auto force = ask("loading#loadforce")["force"];
    EXPECT_EQ(force["_cards"][2]["scid"].toInt(), 1);
    EXPECT_EQ(force["_skills"][1]["ccid"].toInt(), 2);

    const ink::log::Capture quiet([](auto, auto) {});
    // Card 2 still carries skill 1, and this request does not take it off, so skill 2 finds no
    // room there.
    EXPECT_NE(ask("force#setcardfumo", Value::map({{"fumo", Value::list({link(2, 2)})}}))["err"].toInt(), 0)
        << "a card carries one";
    EXPECT_NE(ask("force#setteamcard", Value::map({{"teamno", 1}, {"cards", Value::list({99})}}))["err"].toInt(), 0);
    EXPECT_EQ(ask("loading#loadforce")["force"], force);
}

TEST_F(ServerTest, TrustsNoClientWithWhatScreensNeverOffer) {
    play();
    // A high level and large amounts keep the refusals below from coming merely from having too
    // little.
    server->change(kUser, [](Player& player) {
        player.userinfo.set("kawanneng", 100000);
        player.userinfo.set("jiwanneng", 100000);
        player.userinfo.set("lvl", 60);
    });
    // Takes the news of that change out of the way before the requests begin.
    receive();
    const auto state = ask("loading#loadforce");
    const ink::log::Capture quiet([](auto, auto) {});
    // Any code other than 0 will do; which one it is does not matter here.
    const auto refuses = [&](const char* request, Value data) {
        return ask(request, std::move(data))["err"].toInt() != 0;
    };
    constexpr int kLordSkill = 80, kMonster = 101;
    EXPECT_TRUE(refuses("force#skillhecheng", Value::map({{"id", kLordSkill}}))) << "levels open these";
    EXPECT_TRUE(refuses("force#hecheng", Value::map({{"id", kMonster}})));
    // The places in the list count: 2, 1, 3 puts the first two pieces into each other's place.
    EXPECT_TRUE(refuses("force#setteamequp", Value::map({{"teamno", 1}, {"equps", Value::list({2, 1, 3})}})))
        << "a weapon is no armour";
    EXPECT_TRUE(refuses("force#setteamheroskill", Value::map({{"teamno", 1}, {"heroskills", Value::list({1, 0, 0})}})))
        << "a card's skill is no lord's";
    // One comparison at the end covers all four requests: none of them left a trace in his force.
    EXPECT_EQ(ask("loading#loadforce"), state);
}

TEST_F(ServerTest, ADamagedPlayerCostsNobodyElseTheServer) {
    play();
    const auto file = folder / "players/3" / (std::string(kUser) + ".json");
    // The server has to be gone before the file is replaced, since a running one could write its
    // own copy over it.
    server.reset();
    // This is proper JSON of the wrong shape: _cards is a number where a collection belongs, so
    // the damage shows only when the player is built from it.
    folder.write(ink::join("players/3/", kUser, ".json"), R"({"server": "3", "userinfo": {}, "force": {"_cards": 5}})");
    {
        const ink::log::Capture quiet([](auto, auto) {});
        start();
    }
    EXPECT_EQ(login(), 200);
    EXPECT_EQ(enter(), 200);
    // He can register again, so he begins anew under the old account while the old file stays
    // beside it under another name.
    EXPECT_EQ(ask("login#reg")["err"].toInt(), 0);
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged")) << "what he had may still be mended";
}

TEST_F(ServerTest, ANameFitsIntoEverybodysLists) {
    play();
    EXPECT_NE(ask("user#changname", Value::map({{"name", std::string(8000, 'x')}}))["err"].toInt(), 0);
    // Eight characters, 24 bytes in UTF-8, are still accepted.
    EXPECT_TRUE(ask("user#changname", Value::map({{"name", "卧龙先生诸葛孔明"}}))["err"].isNil());
}

TEST_F(ServerTest, SaysWhatItCannotDo) {
    play();
    std::string log;
    // Each line replaces the one before, so the unknown name has to stand in the last line logged.
    const ink::log::Capture capture([&](auto, std::string_view line) { log = line; });
    EXPECT_EQ(ask("no#such")["err"].toInt(), 2007);
    EXPECT_NE(log.find("no#such"), log.npos);
}

TEST(Sync, WritesTheCollectionAsTheClientReadsIt) {
    Player before(testRules());
    before.force.addtoken({.cid = 4, .lvl = 2, .canuse = true});
    // The token is added before the copy is made. Only so does its removal below show up as a
    // difference.
    auto after = before;
    after.force.deltoken(4);
    after.force.addmedal({.cid = 1, .id = 1, .lvl = 2, .count = 30});
    after.force.sethun(3, 7);
    after.force.setdef(2);
    after.force.setteamcards(5, {1, 2});
    after.campaign.jyfuben.set_star(2, 3, 7);
    after.campaign.zwfuben.set("s1-2", 1);
    // The force list has an order of its own: the token was removed first but comes after the
    // medal. An entry with "u" carries the new state, while the one with "d" needs no more than
    // the number.
    const auto expected = ink::parseJson(R"({
        "zwfubeninfo": {"s1-2": 1},
        "jyfuben": [{"t": "star", "dg": 2, "xg": 3, "star": 7}],
        "force": [{"op": "u", "t": "medal", "medal": {"cid": 1, "id": 1, "lvl": 2, "count": 30}},
                  {"op": "d", "t": "token", "cid": 4},
                  {"op": "u", "t": "hun", "hun": {"id": 3, "count": 7}},
                  {"op": "u", "t": "teamset", "def": 2},
                  {"op": "u", "t": "teamedit", "teamno": 5, "teamcard": [1, 2]}]})");
    EXPECT_EQ(sync(before, after, testRules()), expected);
    // Two equal players give nil rather than an empty map, which is how a caller can tell that
    // there is nothing to send.
    EXPECT_TRUE(sync(after, after, testRules()).isNil());

    before.tips = {"H:CARD"};
    after = before;
    after.tips.clear();
    EXPECT_EQ(sync(before, after, testRules()), Value::map({{"tip", Value::list()}})) << "an empty set is news too";
}

}  // namespace
}  // namespace shanhe::server
