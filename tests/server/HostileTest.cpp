/*
 * Sends malformed, extreme or undue requests and checks what they leave behind: balances, error
 * codes, the size of answers and the order in which clients are served. All tests but one use the
 * Hostile fixture, which asks the features through TestWorld on behalf of one enlisted player and
 * then looks at that player's state directly. The exception drives a running server with two
 * connected clients, one of whom floods it.
 */
#include <algorithm>
#include <future>
#include <limits>

#include "SeveralClients.h"
#include "TestWorld.h"
#include "base/Log.h"
#include "server/company/Guilds.h"
#include "server/features/FeatureList.h"
#include "server/goods/Purse.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

/// A changed client that asks for whatever it likes, whenever it likes.
struct Hostile : testing::Test, TestWorld {
    // The chances are tried one after another: half of the values are small integers, a sixth are
    // lists of three, an eighteenth are lists with one cid and ccid pair, and the remaining five
    // eighteenths come from the table of extremes.
    Value nonsense() {
        const Value whole[] = {{},
                               true,
                               -1,
                               std::numeric_limits<std::int64_t>::min(),
                               std::numeric_limits<std::int64_t>::max(),
                               2147483647,
                               1e300,
                               "",
                               "../../x",
                               std::string(5000, 'x'),
                               Value::list(),
                               Value::map({{"cid", -1}, {"ccid", 999}}),
                               Value::list({1, 1, 1}),
                               Value::list({-1, 0, 999})};
        if (chance(2)) return random.between(-1, 12);
        if (chance(3)) return Value::list({random.between(0, 5), random.between(0, 5), random.between(0, 5)});
        if (chance(6))
            return Value::list({Value::map({{"cid", random.between(0, 9)}, {"ccid", random.between(0, 9)}})});
        return whole[static_cast<std::size_t>(random.between(0, static_cast<int>(std::size(whole)) - 1))];
    }
    // One request in 30 isn't even sure to be a map. The others go through 23 field names and
    // leave each out with a chance of one in five, so about 18 are filled, whether or not the
    // feature asked knows them.
    Value request() {
        if (chance(30)) return nonsense();
        auto data = Value::map();
        for (const char* field :
             {"id",   "index",  "cid", "seqs", "k",   "dg",         "cids", "zu",   "xg",    "to",     "teamno", "seq",
              "name", "medals", "lvl", "key",  "idx", "heroskills", "fumo", "from", "equps", "chatid", "cards"}) {
            if (!chance(5)) data.set(field, nonsense());
        }
        return data;
    }
    /// The first answer's error.
    int ask(const std::string& name, const Value& data) { return TestWorld::ask(player, name, data)["err"].toInt(); }
    bool chance(int in) { return random.between(1, in) == 1; }

    Player& player = enlist("caocao");
    // The same seed brings the same requests again, so a failure can be repeated.
    ink::Random random{static_cast<std::uint64_t>(number("SEED", 1))};
};

TEST_F(Hostile, NobodyEverOwes) {
    const ink::log::Capture quiet([](auto, auto) {});
    std::vector<std::string> names;
    for (const auto& [name, feature] : allFeatures().requests) names.push_back(name);
    for (int i = 0; i < number("MOVES", 1000); ++i) {
        const std::string& name =
            names[static_cast<std::size_t>(random.between(0, static_cast<int>(names.size()) - 1))];
        const Value data = request();
        // Refusals and successes are equally welcome here; what counts is that no field of
        // userinfo falls below zero, the nickname aside.
        ask(name, data);
        player.userinfo.each([&](const Value::Key& field, const Value& amount) {
            ASSERT_TRUE(field.text() == "nickname" || amount.integer() >= 0)
                << field.text() << " after " << name << ' ' << ink::toJson(data).substr(0, 600);
        });
        // ASSERT_TRUE leaves only the lambda it stands in, so the loop has to look for the failure
        // itself or it would go on with a broken player.
        if (HasFatalFailure()) break;
        if (chance(300)) control.advance(std::chrono::hours(random.between(0, 30)));
    }
}

TEST_F(Hostile, WhatIsntDueIsRefused) {
    const ink::log::Capture quiet([](auto, auto) {});
    // Taken at level 1, before a case changes the level; the comparison at the end depends on
    // that.
    const Value before = player.value(testRules());
    // The cases share one player and run in order: the exchange of index 1 succeeds the first time
    // and finds no currency the second, so moving rows changes what later ones meet. The levels
    // separate reasons: yunyou#start is closed at 19, while at 20 the cid 999 gets as far as
    // kBroken.
    const struct {
        const char *request, *data;
        int err, lvl = 1;
    } cases[]{{"viplibao#req", R"({"index": 1})", kClosed},
              {"viplibao#req", R"({"index": -1})", kClosed},
              {"hunxia#rnd", "{}", kAlreadyTaken},
              {"hunxia#req", "{}", kClosed},
              {"tt#duihuanshangdianduihuan", R"({"index": 1})", 0},
              {"tt#duihuanshangdianduihuan", R"({"index": 1})", kNoCurrency},
              {"tt#duihuanshangdianduihuan", R"({"index": 0})", kBroken},
              {"tt#duihuanshangdianduihuan", R"({"index": 99999999999})", kBroken},
              {"tt#duihuanshangdianrefresh", "{}", kNoCurrency},
              {"store#rndskillByYuanBao10", "{}", kClosed},
              {"store#rndcardByYuanBao10", R"({"count": -5})", kNoYuanbao},
              {"dialytask#req", "{}", kClosed},
              {"dialytask#boxreq", R"({"index": 1})", kClosed},
              {"maintask#req", R"({"key": "nothing"})", kClosed},
              {"medaltask#req", R"({"index": 1, "lvl": 9})", kClosed},
              {"yunyou#req", R"({"index": 1})", kClosed},
              {"yunyou#start", R"({"index": 1, "cids": [1]})", kClosed, 19},
              {"yunyou#start", R"({"index": 1, "cids": [1, 1, 1]})", kClosed, 20},
              {"yunyou#start", R"({"index": 1, "cids": [999]})", kBroken, 20},
              {"yuanzheng#start", R"({"id": 1})", kClosed, 16},
              {"yuanzheng#start", R"({"id": 2})", kClosed, 17},
              {"yuanzheng#fuhuo", R"({"cids": [1]})", kClosed},
              {"fubenroom#sao10", R"({"dg": 1, "xg": 1})", kClosed},
              {"fubenroom#sao1ad", R"({"dg": 1, "xg": 1})", kClosed},
              {"fubenroom#req", R"({"dg": 1, "index": 1})", kClosed},
              {"fubenroom#start", R"({"dg": 2, "xg": 1})", kClosed},
              {"force#setteamheroskill", R"({"teamno": 1, "heroskills": [0, 1, 0]})", kBroken},
              {"force#setteamequp", R"({"teamno": 1, "equps": [0, 0, 1]})", kBroken}};
    for (const auto& [request, data, err, lvl] : cases) {
        player.userinfo.set("lvl", lvl);
        EXPECT_EQ(ask(request, ink::parseJson(data)), err) << request << data;
    }
    player.userinfo.set("lvl", 1);
    // Only these four parts are compared. The one exchange that succeeds must leave them alone as
    // well.
    for (const char* what : {"userinfo", "force", "claimed", "soulBox"})
        EXPECT_EQ(player.value(testRules())[what], before[what]) << what;
}

TEST_F(Hostile, NobodyElseReadsWhatLeavesItsPlace) {
    const ink::log::Capture quiet([](auto, auto) {});
    player.userinfo.set("lvl", 20);
    const auto repeated = [](const std::string& text, int times) {
        std::string all;
        for (int i = 0; i < times; ++i) all += text;
        return all;
    };
    const struct {
        const char *request, *field;
        // Counted in characters, not bytes: ten times 玄 is 30 bytes and passes as a name, and 36
        // emoji of four bytes each pass as chat.
        int longest;
    } fields[]{{"user#changname", "name", 10},
               {"msg#chat", "text", 36},
               {"bangpai#create", "name", 10},
               {"bangpai#create", "notice", 25}};
    for (const auto& [request, field, longest] : fields) {
        // In turn: stray continuation bytes, a character cut off after two of its three bytes, a
        // line break, a delete character, a right-to-left override, one character too many, and an
        // insult.
        const std::string spoilt[] = {repeated("\x80", 60000),     "刘\xe5\xa4", "刘\n备", "刘\x7f", "刘\xe2\x80\xae备",
                                      repeated("刘", longest + 1), "混蛋"};
        for (const std::string& text : spoilt) {
            auto data = Value::map({{"ch", 1}, {"name", "桃园"}, {"notice", "暂无"}});
            EXPECT_NE(ask(request, data.set(field, text)), 0) << request << ' ' << ink::toJson(text).substr(0, 40);
        }
    }
    // Broken text is refused even as the key of a map inside a list, in a request as plain as a
    // heartbeat.
    EXPECT_EQ(ask("heartbeat", Value::map({{"a", Value::list({Value::map({{"\xff", 1}})})}})), kBroken);
    for (const char* name : {"系统", "系统消息", "我", "官方客服", "-", "刘 备"})
        EXPECT_EQ(ask("user#changname", Value::map({{"name", name}})), kRudeWords) << name;
    EXPECT_EQ(ask("user#changname", Value::map({{"name", repeated("玄", 10)}})), 0);
    EXPECT_EQ(ask("msg#chat", Value::map({{"ch", 1}, {"text", repeated("😀", 36)}})), 0);
}

TEST_F(Hostile, NoCrowdOutgrowsAMessage) {
    const ink::log::Capture quiet([](auto, auto) {});
    // An encoded answer with 16 bytes added has to stay below 65535, so 65518 bytes is the most
    // that passes.
    constexpr std::size_t kFrame = 65535, kAround = 16;
    constexpr int kFirst = 200000;
    Action action(world);
    Guild own{.id = 1, .name = "桃园", .members = {{player.userinfo["userid"].text(), {.role = Guild::kLeader}}}};
    // Set before the loop, because each of the 1500 others starts as a copy of this userinfo and
    // so gets the level and the guild too.
    player.userinfo.set("lvl", 80).set("bpid", own.id);
    for (int i = 0; i < 1500; ++i) {
        auto& one = world.players.at("3", std::to_string(i));
        one.userinfo = player.userinfo;
        // Adding 1000 keeps the number at four digits, from 1000 to 2499, so each name has ten
        // characters, the longest that user#changname takes.
        one.userinfo.set("userid", kFirst + i).set("nickname", "群雄逐鹿问鼎" + std::to_string(1000 + i));
        one.records.set("inviter", player.userinfo["userid"]);
        own.applicants.push_back(std::to_string(kFirst + i));
    }
    keepGuild(action, own);
    for (int i = 0; i < 50; ++i) {
        Guild other{.id = 100 + i,
                    .name = "群雄逐鹿问鼎中原群雄",
                    .notice = "群雄逐鹿问鼎中原群雄逐鹿问鼎中原群雄逐鹿问鼎中原群"};
        // Twenty members to each guild, without overlap: guild 102 gets 200040 to 200059, and the
        // first of them leads.
        for (int k = 0; k < 20; ++k) other.members[std::to_string(kFirst + 20 * i + k)].role = k ? 0 : Guild::kLeader;
        keepGuild(action, other);
    }
    // Without the guilds the answers would be short and the size check would prove little.
    ASSERT_TRUE(action.keep());
    const RewardList shards(12, {.kind = "em", .id = 12, .count = 100});
    for (int i = 0; i < 300; ++i) sendMail(player, control.now(), words("dungeonSpoils"), shards);
    // Some of the others end the group.
    std::vector<std::string> names{"bangpai#shenqingliebiao"};
    for (const auto& [name, feature] : allFeatures().requests) names.push_back(name);
    for (const std::string& name : names) {
        for (const Value& answer : send(player, name))
            EXPECT_LT(ink::toMessagePack(answer).size() + kAround, kFrame) << name;
    }
}

TEST_F(SeveralClients, OneWhoNeverStopsAskingKeepsNobodyWaiting) {
    Somebody &greedy = join("dongzhuo"), &other = join("liubei01");
    // Declared before the future, so they outlive it: the future's destructor waits for the
    // thread, which still uses both.
    std::promise<void> begun, asked;
    // Nobody is heard until both have asked.
    const auto pause = std::async(std::launch::async, [&] {
        server->change("dongzhuo", [&](Player&) {
            begun.set_value();
            asked.get_future().wait();
        });
    });
    // The server has to be held up before the first heartbeat goes out, or some would be answered
    // early and the order would say nothing.
    begun.get_future().wait();
    server->forgetRequests();
    for (int i = 0; i < 200; ++i) tell(greedy, "heartbeat");
    tell(other, "loading#loadtut");
    for (int i = 0; i < 1000; ++i) loop.poll();
    asked.set_value();
    await(other, "loading#loadtut");
    const auto heard = server->requests();
    // With 200 heartbeats sent first, a plain queue would put this request at about 200; taking
    // turns brings it among the first ten.
    const auto turn = std::ranges::find(heard, "loading#loadtut", &ServerControl::Request::name) - heard.begin();
    EXPECT_LT(turn, 10);
}

TEST_F(Hostile, AGiftIsGivenOnce) {
    player.userinfo.set("vip", 1);
    const Value first = Value::map({{"index", 1}});
    EXPECT_EQ(ask("viplibao#req", first), 0);
    const Value owned = player.userinfo;
    EXPECT_EQ(ask("viplibao#req", first), kAlreadyTaken);
    EXPECT_EQ(player.userinfo, owned);
}

TEST_F(Hostile, GoodsOnShowAreSoldOnce) {
    player.userinfo.set("pvpcoin", 1000);
    const Value first = Value::map({{"index", 1}});
    ask("pvphall#duihuanshangdian", {});
    EXPECT_EQ(ask("pvphall#duihuanshangdianduihuan", first), 0);
    const auto left = player.amount("pvpcoin");
    // The price was really paid, so the equality below shows that the second attempt cost nothing.
    EXPECT_LT(left, 1000);
    EXPECT_EQ(ask("pvphall#duihuanshangdianduihuan", first), kAlreadyTaken);
    EXPECT_EQ(player.amount("pvpcoin"), left);
}

}  // namespace
}  // namespace shanhe::server
