/*
 * Leaves a page open over midnight and checks that it asks the server again and shows the new
 * day's numbers. Each row of pages() names a scene, the request that fills it and the words that
 * prove the second answer was used; the one test body runs once per row. Rows with taps put a box,
 * a stage or a search in front of the page, and a row with a last tap expects the new day to wait
 * for it.
 */
#include "core/Game.h"
#include "files/UserSettings.h"
#include "player/User.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::parseJson;
using ink::Value;

/// A page that is still open at midnight.
struct OpenPage {
    const char* name;
    const char* scene;
    Value params;
    /// What fills it, and what the server says from then on.
    const char* request;
    const char* today;
    /// How the player sees that the day is new.
    const char* words;
    /// What he taps before midnight. If that keeps the new day waiting, it begins after one more tap.
    std::vector<const char*> taps{};
    const char* last = "";
};

// GoogleTest finds this by its name and uses it to print a parameter; otherwise it would print the
// raw bytes of the struct.
void PrintTo(const OpenPage& page, std::ostream* out) {
    *out << page.name;
}

std::vector<OpenPage> pages() {
    const auto arena = [](int mode) { return Value::map({{"idxPvp", mode}}); };
    // Without an index, idx is set to a null Value; the row behind the store passes 1.
    const auto hall = [](int door, Value index = {}) {
        return Value::map({{"fightheader", door}}).set("idx", std::move(index));
    };
    const auto elite = Value::map({{"idxMission", 2}, {"source", Value::map({{"index", 1}})}});
    // The second defender has an empty hero, so the page must cope with one that lacks id and
    // nickname.
    static constexpr char kWay[] = R"({"enemydata": [{"hero": {"id": 1, "nickname": "新守将"}}, {"hero": {}}]})";
    return {
        {"Ladder", "AdventureScene", hall(4), "tt#enter", R"({"remaincount": 14})", "14/15"},
        {"Expedition", "AdventureScene", hall(5), "yuanzheng#enterroom", kWay, "新守将"},
        {"ExpeditionBehindItsStore",
         "AdventureScene",
         hall(5, 1),
         "yuanzheng#enterroom",
         kWay,
         "新守将",
         {"balance", "back"}},
        {"ExpeditionBelowRevivals",
         "AdventureScene",
         hall(5),
         "yuanzheng#enterroom",
         kWay,
         "新守将",
         {"defender", "kapaifuhuo"},
         "store"},
        {"ExpeditionBehindADefender", "AdventureScene", hall(5), "yuanzheng#enterroom", kWay, "新守将", {"defender"}},
        {"Ranked", "ArenaScene", arena(1), "pvprank#enter", R"({"todaywin": 7})", "今日胜场：7"},
        {"RankedSearch",
         "ArenaScene",
         arena(1),
         "pvprank#enter",
         R"({"todaywin": 7})",
         "今日胜场：7",
         {"start"},
         "cancel"},
        {"Score", "ArenaScene", arena(2), "pvpscore#enter", R"({"totalwin": 7})", "今日胜场：7"},
        {"ScoreSearch",
         "ArenaScene",
         arena(2),
         "pvpscore#enter",
         R"({"totalwin": 7})",
         "今日胜场：7",
         {"fight"},
         "cancel"},
        {"Sparring", "ArenaScene", arena(3), "pvptrainingroom#enter", R"({"todaywin": 7})", "今日胜场：7"},
        {"SparringSearch",
         "ArenaScene",
         arena(3),
         "pvptrainingroom#enter",
         R"({"todaywin": 7})",
         "今日胜场：7",
         {"fight"},
         "cancel"},
        {"Elite", "MissionScene", elite, "jyfubenroom#enterroom", R"({"count": 29})", "29/30"},
        {"EliteStage", "MissionScene", elite, "jyfubenroom#enterroom", R"({"count": 29})", "29/30", {"enter1"}, "back"},
    };
}

class NewDayTest : public GameTest, public testing::WithParamInterface<OpenPage> {
 protected:
    NewDayTest() : GameTest(240, 160, false, true) {}

    std::size_t asked() { return server.requests(GetParam().request).size(); }
};

TEST_P(NewDayTest, ThePageBeginsItAsSoonAsItMay) {
    const OpenPage& page = GetParam();
    server.answer("pvphall#query", Value::map({{"style", "pvpscore"}}));
    for (const char* mode : {"pvprank", "pvpscore", "pvptrainingroom"})
        server.answer(ink::join(mode, "#readyfight"), Value::map());
    // The championship looks for rivals on any day.
    game.world().switches.publish = false;
    enterHub();
    // The key begins with the user's id, which is known only after the login, so this has to
    // follow enterHub().
    game.world().settings.set(ink::join(game.world().user.userid, "teach_huarongdao"), true);
    game.enterScene(page.scene, page.params);
    // The old answer must have been requested before the new one is set, or the page would show
    // the new words from the start.
    ASSERT_TRUE(script.until([&] { return asked() == 1; }));
    script.step(1s);
    for (const char* what : page.taps) tap(what);
    script.step(1s);

    server.answer(page.request, parseJson(page.today));
    server.advance(24h);
    // The client's clock follows the server's with a delay, so the test waits until they are less
    // than 60 seconds apart.
    ASSERT_TRUE(script.until([&] { return game.world().user.ostime() > server.now() - 60; }));
    if (*page.last) {
        // For a whole second no further request may come: the new day waits while the player is
        // busy.
        EXPECT_FALSE(script.until([&] { return asked() > 1; }, 1s));
        tap(page.last);
    }
    EXPECT_TRUE(shows(page.words)) << script.tree();
    // Whatever lay over the page has to be closed as well, not just refreshed beneath.
    for (const char* box : {"exchangeStore", "defenderBox"}) EXPECT_FALSE(script.find(box));
}

// Uses the row's name as the test's suffix, so names must be unique and made of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(Pages, NewDayTest, testing::ValuesIn(pages()),
                         [](const auto& page) { return std::string(page.param.name); });

}  // namespace
}  // namespace shanhe
