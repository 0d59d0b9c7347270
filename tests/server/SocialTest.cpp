/*
 * Exercises what players do with each other: letters, chat, invitations, and what remains after an
 * account is deleted. Requests go straight to a TestWorld, for two players enlisted before each
 * test, and levels, purses and ids are set directly on the Player objects. The last two tests call
 * deleteAccount with a signed proof, then check what must be gone from memory and files and what
 * of other players must stay.
 */
#include <gtest/gtest.h>

#include <boost/asio/io_context.hpp>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "TestWorld.h"
#include "base/Log.h"
#include "net/protocol/GameGreeting.h"
#include "server/sessions/Deletion.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/Peer.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

struct SocialTest : testing::Test, TestWorld {
    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
};

TEST_F(SocialTest, ALetterGivesOnce) {
    // Lists in a Value count from 1, so this is the first letter.
    const Value letter = ask(liu, "mail#load")["box"][1];
    const auto coin = liu.amount("coin");
    const Value opened = ask(liu, "mail#req", Value::map({{"id", letter["_id"]}}));
    EXPECT_TRUE(opened["box"].empty());
    EXPECT_GT(liu.amount("coin"), coin);
    const auto after = liu.amount("coin");
    EXPECT_NE(ask(liu, "mail#req", Value::map({{"id", letter["_id"]}}))["err"].toInt(), 0);
    EXPECT_EQ(liu.amount("coin"), after);
    EXPECT_FALSE(liu.tips.contains("H:MAIL"));
}

TEST_F(SocialTest, AFullBoxShowsMoreAsItIsRead) {
    for (int letter = 1; letter <= 300; ++letter) sendMail(liu, control.now(), Value::map({{"title", letter}}));
    const Value box = ask(liu, "mail#load")["box"];
    EXPECT_EQ(box[1]["title"].toInt(), 300);
    const auto shown = static_cast<int>(box.size());
    const Value rest = ask(liu, "mail#req", Value::map({{"id", box[1]["_id"]}}))["box"];
    EXPECT_EQ(rest.size(), box.size());
    // The newest come first. If 50 were shown, the titles ran from 300 to 251; with 300 read they
    // run from 299 to 250, so the last one is 300 - 50.
    EXPECT_EQ(rest[shown]["title"].toInt(), 300 - shown);
}

TEST_F(SocialTest, TheWorldHearsWhoPaysAndIsOldEnough) {
    const auto say = [&](const char* text) {
        return ask(liu, "msg#chat", Value::map({{"text", text}, {"ch", 1}, {"wordcost", 5}}))["err"].toInt();
    };
    EXPECT_EQ(say("天下"), 1016);
    liu.userinfo.set("lvl", 15);
    const auto yuanbao = liu.amount("yuanbao");
    EXPECT_EQ(say("天下"), 0);
    EXPECT_EQ(liu.amount("yuanbao"), yuanbao - 5);
    // An insult, an empty text and one of 37 letters are all refused, and the purse after them
    // shows that none was paid for.
    EXPECT_NE(say("混蛋"), 0);
    EXPECT_NE(say(""), 0);
    EXPECT_NE(say(std::string(37, 'a').c_str()), 0);
    EXPECT_EQ(liu.amount("yuanbao"), yuanbao - 5);
}

TEST_F(SocialTest, WhoHidesHisVipLevelTellsNobody) {
    sun.userinfo.set("vip", 7);
    const auto seen = [this] {
        const Value uid = sun.userinfo["userid"];
        const Value hero = ask(liu, "user#uinfo", Value::map({{"uid", uid}}))["uinfo"]["force"]["hero"];
        EXPECT_EQ(lineOf(sun, "")["vip"].toInt(), hero["vip"].toInt());
        return std::pair(hero["vip"].toInt(), static_cast<bool>(hero["hidevip"]));
    };
    EXPECT_EQ(seen(), std::pair(7, false));
    ask(sun, "user#hidevip");
    EXPECT_EQ(seen(), std::pair(0, true));
}

TEST_F(SocialTest, NobodyRepeatsWhatWasJustSaid) {
    constexpr std::size_t kWhile = 10;
    Action action(world);
    std::vector<std::string> heard;
    for (int i = 0; i < 100; ++i) {
        const std::string words = freshWords(action, "answers");
        // The last ten sayings at most: none at first, and for i = 25 the entries 15 to 24.
        // Without min the start would fall before the beginning.
        const auto lately = heard.end() - static_cast<std::ptrdiff_t>(std::min(heard.size(), kWhile));
        EXPECT_EQ(std::count(lately, heard.end(), words), 0) << words;
        heard.push_back(words);
    }
}

TEST_F(SocialTest, AnInvitationBindsOnceAndCountsTheFriend) {
    sun.userinfo.set("lvl", 20);
    const std::string code = ask(sun, "friendtask#enter")["code"].text();
    // Fatal, because substr(3) below throws on a code shorter than three; the nine characters
    // after those serve as the uid.
    ASSERT_EQ(code.size(), 12u);
    const Value found = ask(liu, "user#friendinfo", Value::map({{"uid", code.substr(3)}}));
    EXPECT_EQ(found["uinfo"]["force"]["hero"]["lvl"].toInt(), 20);
    const Value invite = Value::map({{"uid", code}});
    EXPECT_FALSE(ask(liu, "friendtask#invite", invite)["bonus"].empty());
    EXPECT_EQ(ask(liu, "friendtask#invite", invite)["err"].toInt(), kAlreadyTaken);
    EXPECT_EQ(ask(sun, "friendtask#invite", invite)["err"].toInt(), 15003) << "nobody invites himself";
    liu.userinfo.set("lvl", 20);
    const Value claim = Value::map({{"index", 1}, {"idx", 1}});
    EXPECT_FALSE(ask(sun, "friendtask#req", claim)["bonus"].empty());
    EXPECT_EQ(ask(sun, "friendtask#req", claim)["err"].toInt(), kAlreadyTaken);
    // With another id sun no longer fits the code that liu used, but liu must still count as
    // invited.
    sun.userinfo.set("userid", 99);
    EXPECT_TRUE(ask(liu, "friendtask#enter").has("friendinfo")) << "nobody is promised the gift twice";
}

TEST_F(SocialTest, OnlyHisOwnLoginDeletesAPlayer) {
    const std::string secret = "secret01";
    world.accounts.add("liubei", "passwd1");
    world.logins["7"] = {{"3", "liubei", "", "", ""}, secret};
    const auto told = [&](const std::string& proof) {
        return deleteAccount(world, {.query = {{"uid", liu.userinfo["userid"].text()}}, .proof = proof})["msg"].text();
    };
    // A deletion is signed as a greeting with delete_account in the place where one for the game
    // has its qudao. The same secret therefore gives two different proofs, and one can't stand in
    // for the other.
    GameGreeting claim{"liubei", "3", "delete_account", "7"};
    GameGreeting game = claim;
    game.qudao = "12";
    EXPECT_NE(told(""), "success");
    EXPECT_NE(told(claim.signedWith("guess001")), "success");
    EXPECT_NE(told(game.signedWith(secret)), "success") << "what opened the game connection may have been overheard";
    EXPECT_TRUE(liu.hasRole());

    // His file, liubei.json.json, begins with the whole name of liubei's own file, so a deletion
    // by prefix would take it along.
    enlist("liubei.json");
    const ink::log::Capture quiet([](auto, auto) {});
    // One directory bears these names in turn. Under the first the deletion fails and must leave
    // role and account as they were; under the second it goes through.
    const auto full = folder / "unfinished.new", occupied = folder / "accounts.json.new";
    std::filesystem::create_directories(full);
    EXPECT_NE(told(claim.signedWith(secret)), "success");
    EXPECT_TRUE(liu.hasRole());
    EXPECT_TRUE(world.accounts.has("liubei"));
    std::filesystem::rename(full, occupied);
    EXPECT_EQ(told(claim.signedWith(secret)), "success") << "one file that has to wait keeps nothing back";
    // The Player object outlives the deletion and loses its role, so liu can still be asked.
    EXPECT_FALSE(liu.hasRole());
    EXPECT_FALSE(world.accounts.has("liubei"));
    EXPECT_TRUE(sun.hasRole());
    EXPECT_TRUE(std::filesystem::exists(folder / "players/3/liubei.json.json")) << "another player's";
}

TEST_F(SocialTest, NobodyInheritsFromADeletedPlayer) {
    const ink::log::Capture quiet([](auto, auto) {});
    const auto secretly = [](const Value& uid) {
        return Value::map({{"ch", 4}, {"recvuid", uid}, {"text", "今夜子时"}});
    };
    for (Player* player : {&liu, &sun}) player->userinfo.set("lvl", 20).set("yuanbao", 2000);
    ask(liu, "bangpai#create", Value::map({{"name", "桃园"}}));
    const Value uid = sun.userinfo["userid"];
    ask(sun, "bangpai#shenqing", Value::map({{"id", liu.userinfo["bpid"]}}));
    // Sun isn't online, so the message waits for him in the shared data, where the end of this
    // test looks for it.
    ASSERT_EQ(ask(liu, "msg#chat", secretly(uid))["err"].toInt(), 0);
    for (const char* file : {"players/3/sunquan.json.damaged", "accounts.json.damaged-2"})
        folder.write(file, "sunquan");
    boost::asio::io_context network;
    using boost::asio::ip::tcp;
    // The same account on server 2, while the login that proves the deletion is for server 3.
    const auto second = std::make_shared<Peer>(tcp::socket(network, tcp::v4()), control);
    world.online[&world.players.at("2", "sunquan")] = second;
    world.places.searches[&sun] = {};
    world.vouched.insert("sunquan");

    world.accounts.add("sunquan", "passwd1");
    world.logins["7"] = {{"3", "sunquan", "", "", ""}, "secret01"};
    const std::string proof = GameGreeting{"sunquan", "3", "delete_account", "7"}.signedWith("secret01");
    ASSERT_EQ(deleteAccount(world, {.query = {{"uid", uid.text()}}, .proof = proof})["msg"].text(), "success");

    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path())) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path());
        const std::string bytes(std::istreambuf_iterator<char>(file), {});
        // Path and content are searched together, so a file may show his name in neither. This has
        // to come before the account is added again below.
        EXPECT_EQ((entry.path().string() + bytes).find("sunquan"), std::string::npos) << entry.path();
    }
    EXPECT_FALSE(second->isOpen()) << "he had no role there yet, and could take one";
    EXPECT_TRUE(world.places.searches.empty());
    world.accounts.add("sunquan", "passwd2");
    // The account is new and so is its password; neither the old password nor the earlier vouched
    // entry may let him in.
    EXPECT_EQ(world.judge({"3", "sunquan", "passwd1", "", ""}), 401);
    EXPECT_EQ(ask(liu, "msg#chat", secretly(uid))["err"].toInt(), kPlayerGone);
    EXPECT_EQ(ask(liu, "user#uinfo", Value::map({{"uid", uid}}))["err"].toInt(), kPlayerGone);
    EXPECT_TRUE(ask(liu, "bangpai#shenqingliebiao")["shenqinglist"].empty());

    // Loaded from the same files, so it knows only what was saved. A new player must get a higher
    // id here, or he could receive what was meant for the deleted one.
    World later(files, testRules(), allFeatures(), control, false, false);
    Player& cao = later.players.at("3", "caocao");
    later.handle(cao, Value::map({{"name", "login#reg"}}));
    EXPECT_GT(cao.amount("userid"), uid.integer());
    EXPECT_FALSE(later.shared["chat"]["waiting"].has(uid.text()));
}

}  // namespace
}  // namespace shanhe::server
