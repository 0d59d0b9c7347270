#pragma once

#include <gtest/gtest.h>

#include "app/Script.h"
#include "base/Log.h"
#include "game/Application.h"
#include "scene/Scene.h"
#include "server/Player.h"
#include "server/Server.h"
#include "support/CapturedLog.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

namespace shanhe {

using namespace std::chrono_literals;

inline constexpr char kUser[] = "zhuge01";
inline constexpr char kPassword[] = "wolong1";

inline const Rules& testRules() {
    static const auto rules = [] {
        const ink::TemporaryFolder unused;
        ink::Files data(unused.path());
        data.mount(folders::kData);
        return std::make_unique<Rules>(data);
    }();
    return *rules;
}

/// The whole game on its title screen, played through the real sockets against a server of its own.
class GameTest : public testing::Test {
 protected:
    /// As many points as ever, but few pixels to draw unless somebody looks. The server leads new players through the
    /// guided tutorial when it `teaches`, and gives them everything when it makes them `rich`.
    explicit GameTest(int width = 240, int height = 160, bool teaches = false, bool rich = false)
        : width_(width), height_(height), teaches_(teaches), rich_(rich) {
        // A quiet Wednesday, whatever day the test runs on: what a weekend brings would lie over the hub.
        constexpr std::int64_t kWednesday = 1767780000;
        server.advance(std::chrono::seconds(kWednesday - server.now()));
        server.addAccount(kUser, kPassword);
    }

    // What a player does and sees. Each waits for what it needs.

    void tap(const std::string& what) {
        ASSERT_TRUE(script.until([&] { return script.find(what); }, kPatience)) << what << " to tap\n" << script.tree();
        // What grows or slides in is there now, and the last tap is long enough ago.
        script.step(0.3s);
        ASSERT_TRUE(script.tap(what)) << what;
    }
    void type(const std::string& field, const std::string& words) {
        ASSERT_TRUE(script.until([&] { return script.find(field); }, kPatience)) << field;
        // A popup has grown by now.
        script.step(0.3s);
        ASSERT_TRUE(script.type(field, words)) << field;
    }
    bool shows(const std::string& words) {
        return script.until([&] { return script.shows(words); }, kPatience);
    }
    bool untilScene(const std::string& name) {
        return script.until([&] { return game.runningName() == name; }, kPatience);
    }

    /// Opens the title screen for a player who has been here before.
    void returnToTitle() {
        game.world().accounts.setLastUser({.id = kUser, .password = kPassword, .platform = LoginType::official});
        game.world().accounts.checkTerms(true);
        game.start();
    }
    void enterHub() {
        game.world().switches.publicityShown = true;
        returnToTitle();
        tap("start");
        ASSERT_TRUE(untilScene("MainScene")) << script.tree();
        if (!teaches_) closeGreeting();
    }
    /// The first day's gift lies over the hub until it is taken.
    void closeGreeting() {
        if (!game.world().tips.hasflag("H:KAIFULIBAO")) return;
        tapAway("openingGifts");
        server.change(kUser, [](server::Player& player) { player.claimed["kaifulibao:1"] = 1; });
        EXPECT_TRUE(script.until([this] { return !game.world().tips.hasflag("H:KAIFULIBAO"); }, kPatience));
    }
    void tapAway(const std::string& popup) {
        EXPECT_TRUE(script.until([&] { return script.find(popup); }, kPatience)) << popup;
        script.step(0.5s);
        script.tapAt(4, 4);
        EXPECT_TRUE(script.until([&] { return !script.find(popup); }, kPatience)) << popup;
        script.step(0.3s);
    }

    const int width_, height_;
    const bool teaches_, rich_;
    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    server::Server server{
        testRules(),
        {.folder = folder / "server", .ports = server::Server::kAnyPorts, .rich = rich_, .teaches = teaches_}};
    Application game{options()};
    ink::Script script{game.world().engine};

 private:
    static constexpr ink::Seconds kPatience{20};

    /// The backdrops take longer to read than all the rest, and no test looks at them.
    std::filesystem::path smallPictures() {
        const ink::Image dot{8, 8, std::vector<std::uint8_t>(8 * 8 * 4)};
        std::filesystem::create_directory(folder / "pictures");
        for (const char* name : {"title_sky.png", "title_far.png", "title_ships.png", "title_mist.png",
                                 "title_near.png", "renwu.png", "logo_chs.png", "dl-beijing-harrowfen.png"}) {
            dot.save(folder / "pictures" / ink::sharpName(name));
        }
        return folder / "pictures";
    }

    StartOptions options() {
        const auto& ports = server.ports();
        const std::string web = ink::join("http://127.0.0.1:", ports.web);
        return {.writable = folder / "player",
                .installed = {smallPictures(), folders::kPictures, folders::kTraditional, folders::kData},
                .engine = {{"test", width_, height_, true}, true, true},
                .settings = {ink::join("ports.web=", ports.web), ink::join("ports.accounts=", ports.accounts),
                             ink::join("channels.all.storage=", web), ink::join("channels.all.testStorage=", web),
                             ink::join("services.nicknames.url=", web, "/services/nickname"),
                             ink::join("services.moderation.tokenUrl=", web, "/services/token"),
                             ink::join("services.moderation.url=", web, "/services/moderation")}};
    }
};

}  // namespace shanhe
