/*
 * Sets up a server and a game that talk through local ports, and gives tests the moves of a
 * player. The members are built in order: the server gets its ports, options() writes them into
 * the game's settings, and the script drives that game's engine. Waiting is done by stepping the
 * script until something is there or kPatience is over. enterHub chains the other helpers from the
 * title screen to the hub.
 */
#include "support/GameTest.h"

#include "base/Log.h"
#include "support/Wednesday.h"

namespace shanhe {
namespace {

constexpr ink::Seconds kPatience{20};

/// The backdrops take longer to read than all the rest, and no test looks at them.
std::filesystem::path smallPictures(const std::filesystem::path& folder) {
    const ink::Image dot{8, 8, std::vector<std::uint8_t>(8 * 8 * 4)};
    std::filesystem::create_directory(folder / "pictures");
    for (const char* name : {"title_sky.png", "title_far.png", "title_ships.png", "title_mist.png", "title_near.png",
                             "renwu.png", "logo_chs.png", "dl-beijing-harrowfen.png"}) {
        dot.save(folder / "pictures" / ink::sharpName(name));
    }
    return folder / "pictures";
}

}  // namespace

GameTest::GameTest(int width, int height, bool teaches, bool rich)
    : width_(width),
      height_(height),
      teaches_(teaches),
      rich_(rich),
      server(testRules(),
             {.folder = folder / "server", .ports = server::Server::kAnyPorts, .rich = rich_, .teaches = teaches_}),
      game(options()),
      script(game.world().engine) {
    server.noteRequests();
    // The step is worked out from the server's own time: at kWednesday - 100 it moves on by 100
    // seconds and lands on kWednesday.
    server.advance(std::chrono::seconds(kWednesday - server.now()));
    server.addAccount(kUser, kPassword);
}

GameTest::~GameTest() = default;

void GameTest::tap(const std::string& what) {
    // A failed ASSERT_TRUE returns from this function alone, so a caller such as enterHub goes on
    // to its own next check.
    ASSERT_TRUE(script.until([&] { return script.find(what); }, kPatience)) << what << " to tap\n" << script.tree();
    // What grows or slides in is there now, and the last tap is long enough ago.
    script.step(0.3s);
    ASSERT_TRUE(script.tap(what)) << what;
}

void GameTest::type(const std::string& field, const std::string& words) {
    ASSERT_TRUE(script.until([&] { return script.find(field); }, kPatience)) << field;
    // A popup has grown by now.
    script.step(0.3s);
    ASSERT_TRUE(script.type(field, words)) << field;
}

bool GameTest::shows(const std::string& words) {
    return script.until([&] { return script.shows(words); }, kPatience);
}

bool GameTest::untilScene(const std::string& name) {
    return script.until([&] { return game.runningName() == name; }, kPatience);
}

void GameTest::returnToTitle() {
    // This is the account that the constructor adds to the server. It has to be remembered, and
    // the terms accepted, before the game starts.
    game.world().accounts.setLastUser({.id = kUser, .password = kPassword, .platform = LoginType::official});
    game.world().accounts.checkTerms(true);
    game.start();
}

void GameTest::enterHub() {
    game.world().switches.publicityShown = true;
    returnToTitle();
    tap("start");
    ASSERT_TRUE(untilScene("MainScene")) << script.tree();
    if (!teaches_) closeGreeting();
}

void GameTest::closeGreeting() {
    if (!game.world().tips.hasflag("H:KAIFULIBAO")) return;
    tapAway("openingGifts");
    // Tapping the popup away claims nothing. The claim is written straight into the server's
    // player, and the wait lasts until the game's own flag has gone too.
    server.change(kUser, [](server::Player& player) { player.claimed["kaifulibao:1"] = 1; });
    EXPECT_TRUE(script.until([this] { return !game.world().tips.hasflag("H:KAIFULIBAO"); }, kPatience));
}

void GameTest::tapAway(const std::string& popup) {
    EXPECT_TRUE(script.until([&] { return script.find(popup); }, kPatience)) << popup;
    script.step(0.5s);
    // The corner has to lie outside the popup for this to close it.
    script.tapAt(4, 4);
    EXPECT_TRUE(script.until([&] { return !script.find(popup); }, kPatience)) << popup;
    script.step(0.3s);
}

// Runs while game is being initialised, so it may read just the members declared before it: the
// sizes, folder and server.
StartOptions GameTest::options() {
    const auto& ports = server.ports();
    const std::string web = ink::join("http://127.0.0.1:", ports.web);
    return {.writable = folder / "player",
            .installed = {smallPictures(folder.path()), folders::kPictures, folders::kTraditional, folders::kData},
            .engine = {{"test", width_, height_, true}, true, true},
            .settings = {ink::join("ports.web=", ports.web), ink::join("ports.accounts=", ports.accounts),
                         ink::join("channels.all.storage=", web), ink::join("channels.all.testStorage=", web),
                         ink::join("services.nicknames.url=", web, "/services/nickname"),
                         ink::join("services.moderation.tokenUrl=", web, "/services/token"),
                         ink::join("services.moderation.url=", web, "/services/moderation")}};
}

}  // namespace shanhe
