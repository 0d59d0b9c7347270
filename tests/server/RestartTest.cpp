/*
 * Checks that a world loaded anew from its files behaves just like one that never stopped. Two
 * lives, each with a folder of its own, go through the same events under one shared clock and one
 * seed. After an event the answers and both players' values are compared, and only then is the
 * second world restarted. An event runs twice, so whatever it needs from chance or the clock has
 * to be settled before happen is called.
 */
#include <array>
#include <map>
#include <memory>

#include "ClearedChapters.h"
#include "TestWorld.h"
#include "base/Log.h"
#include "server/goods/Products.h"
#include "server/goods/TokenPurse.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

constexpr const char* kAccounts[] = {"liubei", "sunquan"};

/// The same happens in two worlds. One goes on, the other is loaded anew from its files each time.
struct RestartTest : testing::Test {
    // Time moves only when the test changes it, so both worlds read the same moment however long
    // the work takes.
    struct StandingClock : TestControl {
        std::int64_t now() const override { return time; }
        std::int64_t time = kWednesday;
    } clock;

    struct Life {
        explicit Life(ServerControl& clock) : clock(clock) { restart(); }
        void restart() {
            // The old world goes first; make_unique alone would load the new one while the old one
            // still had the same files.
            world.reset();
            world = std::make_unique<World>(files, testRules(), allFeatures(), clock, false, false);
        }
        // Looked up afresh on each call, because a restart destroys the world that an earlier
        // reference came from.
        Player& player(const std::string& account) const { return world->players.at("3", account); }

        ServerControl& clock;
        ink::TemporaryFolder folder;
        ink::Files files{folder.path()};
        std::unique_ptr<World> world;
    } going{clock}, restarted{clock};

    /// Everybody has the same luck in both worlds, so what comes of it must be the same.
    void happen(const std::string& account, const std::function<std::vector<Value>(World&, Player&)>& event) {
        // One draw serves both worlds. Each generator is set to it just before the event, so luck
        // used up earlier, or lost in a restart, makes no difference.
        const auto seed = static_cast<std::uint64_t>(random.between(0, 1 << 30));
        const auto in = [&](Life& life) {
            life.world->random = ink::Random(seed);
            return Value(event(*life.world, life.player(account)));
        };
        const Value answers = in(going), others = in(restarted);
        EXPECT_EQ(answers, others) << ink::toJson(answers) << '\n' << ink::toJson(others);
        for (const char* each : kAccounts)
            EXPECT_EQ(going.player(each).value(testRules()), restarted.player(each).value(testRules())) << each;
        // The next event starts from what the files held, so a change that stayed in memory alone
        // can show up there as a difference.
        restarted.restart();
    }

    /// Mostly small ones.
    int number() { return random.between(1, random.oneOf(std::array{3, 3, 12, 80})); }
    /// What a client might ask with.
    Value data() {
        auto data = Value::map({{"itemid", ink::join(number(), '_', number())},
                                {"key", random.oneOf(std::array{"fuben", "pvp", "cardshengji"})},
                                {"mypref", Value::list({true, false, true, false})},
                                {"name", ink::join("桃园", number())},
                                {"text", "久仰"},
                                {"type", random.oneOf(std::array{"common", "luck"})}});
        for (const char* field : {"buycid", "ch", "cid", "count", "dg", "id", "idx", "index", "mid", "num", "page",
                                  "price", "role", "teamno", "warehouseid", "xg", "zu"})
            data.set(field, number());
        for (const char* field : {"cards", "cids", "equps", "heroskills", "lvls", "medals"})
            data.set(field, Value::list({number(), number(), number()}));
        // One draw for all three: if it is 7, then lvl, lvl1 and lvl2 are all 7, while the fields
        // above get separate numbers.
        const int lvl = number();
        for (const char* field : {"lvl", "lvl1", "lvl2"}) data.set(field, lvl);
        for (const char* field : {"uid", "buyuid", "recvuid"}) data.set(field, random.between(100001, 100002));
        return data;
    }

    // Qualified, because the member called number hides the function. This generator chooses the
    // events; the worlds have their own.
    ink::Random random{static_cast<std::uint64_t>(shanhe::number("SEED", 1))};
};

/// By the page that asks. Battles stay out: they end with the server, and have a luck of their own.
std::map<std::string, std::vector<std::string>> requests() {
    const auto& all = allFeatures().requests;
    std::map<std::string, std::vector<std::string>> pages;
    for (const auto& [name, feature] : all) {
        const auto page = name.substr(0, name.find('#'));
        // A request counts as a battle when it shares its feature with the page's #transform, or
        // by its ending. A page without #transform is judged by the endings alone, and
        // yunyou#start is spared the rule for #start.
        const auto move = all.find(page + "#transform");
        const bool isBattle = (move != all.end() && feature == move->second) || name.ends_with("#replay") ||
                              name.ends_with("#readyfight") || (name.ends_with("#start") && page != "yunyou");
        // A page with nothing but battles gets no entry at all, so no list is empty and a request
        // can be drawn from each.
        if (!isBattle) pages[page].push_back(name);
    }
    return pages;
}

void makeRich(Player& player) {
    for (const char* purse : {"yuanbao", "coin", "jianghun", "kaquan", "jinengquan", "hunling", "ttbi", "pvpcoin",
                              "yuanzhengbi", "gongxian", "fujiatili"})
        player.userinfo.set(purse, 30000);
    player.userinfo.set("lvl", 40).set("vip", 6);
    player.records.set("tt", Value::map({{"rank", 400}, {"best", 400}}));
    for (int id = 1; id <= 12; ++id) {
        player.force.sethun(id, 100);
        player.force.setsm(id, 100);
        player.force.setem(id, 100);
        giveTokens(player, id, 10);
    }
    for (auto* line : {&player.campaign.fuben, &player.campaign.jyfuben, &player.campaign.zwfuben}) {
        clearChapters(*line, 3);
        for (const char* chest : {"s1-1", "s1-2", "s2-1"}) line->set(chest, 1);
    }
}

/// What he has done outside the pages: his purchases and battles.
void live(Player& player, const char* product, std::int64_t now) {
    credit(player, *findProduct(product), now, testRules());
    for (const char* deed :
         {"fuben", "fubenwin", "jyfuben", "paiweisai", "pvprankwin", "pvpscorewin", "pvptrainwin", "qiecuo", "tt"}) {
        ++player.deeds[deed];
        // Each deed counts twice, in the total and in the tally of the day that now falls in.
        ++player.today(now)[deed];
    }
}

/// ACTIONS=5000 SEED=7 lives longer, and another life.
TEST_F(RestartTest, NobodyNoticesIt) {
    const ink::log::Capture quiet([](auto, auto) {});
    for (const char* account : kAccounts) {
        happen(account, [](World& world, Player& player) {
            const auto answers = world.handle(player, Value::map({{"name", "login#reg"}}));
            world.change(player, makeRich);
            return answers;
        });
    }
    const auto pages = requests();
    auto page = pages.begin()->second;
    // The first failure ends the run: once the two worlds differ, later comparisons would mostly
    // repeat it.
    for (int action = 1; action <= shanhe::number("ACTIONS", 300) && !HasFailure(); ++action) {
        // Whoever opens a page stays there for a while.
        if (random.between(1, 4 * static_cast<int>(page.size())) == 1) page = random.oneOf(pages).second;
        const std::string account = random.oneOf(kAccounts);
        const Value request = Value::map({{"name", random.oneOf(page)}, {"data", data()}});
        SCOPED_TRACE(ink::join(action, ": ", account, ' ', ink::toJson(request)));
        // Kind 1 lets time pass and runs the clockworks, 2 is a purchase with some battles, and
        // the rest are requests from a client.
        const int kind = random.between(1, 20);
        if (kind == 1) {
            // Moved outside the event, which runs once in each world; inside it, the second world
            // would see a later time than the first.
            clock.time += random.between(1, 12 * 60 * 60);
            happen(account, [](World& world, Player&) {
                for (const auto& [name, run] : allFeatures().clockworks) {
                    Action action(world);
                    if (name != "championship") run(action);
                    EXPECT_TRUE(action.keep()) << name;
                }
                return std::vector<Value>();
            });
        } else if (kind == 2) {
            // Drawn outside the event too, or the two worlds could be given different products.
            const char* product = random.oneOf(std::array{"card_001", "card_002", "gold_001", "gold_007"});
            happen(account, [&](World& world, Player& player) {
                EXPECT_TRUE(world.change(player, [&](Player& one) { live(one, product, clock.time); }));
                return std::vector<Value>();
            });
        } else {
            happen(account, [&](World& world, Player& player) { return world.handle(player, request); });
        }
    }
}

}  // namespace
}  // namespace shanhe::server
