#pragma once

#include <gtest/gtest.h>

#include "app/Script.h"
#include "game/Application.h"
#include "scene/Scene.h"
#include "server/Server.h"
#include "server/kept/Player.h"
#include "support/CapturedLog.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"
#include "support/TestRules.h"

namespace shanhe {

using namespace std::chrono_literals;

inline constexpr char kUser[] = "zhuge01";
inline constexpr char kPassword[] = "wolong1";

/// A window's size, for tests that are run in several.
struct Shape {
    int width, height;
};
inline void PrintTo(const Shape& shape, std::ostream* out) {
    *out << shape.width << 'x' << shape.height;
}

/// The whole game on its title screen, played through the real sockets against a server of its own.
class GameTest : public testing::Test {
 protected:
    /// As many points as ever, but few pixels to draw unless somebody looks. The server leads new players through the
    /// guided tutorial when it `teaches`, and gives them everything when it makes them `rich`.
    explicit GameTest(int width = 240, int height = 160, bool teaches = false, bool rich = false);
    ~GameTest() override;

    // What a player does and sees. Each waits for what it needs.

    void tap(const std::string& what);
    void type(const std::string& field, const std::string& words);
    bool shows(const std::string& words);
    bool untilScene(const std::string& name);

    /// Opens the title screen for a player who has been here before.
    void returnToTitle();
    void enterHub();
    /// The first day's gift lies over the hub until it is taken.
    void closeGreeting();
    void tapAway(const std::string& popup);

    const int width_, height_;
    const bool teaches_, rich_;
    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    server::Server server;
    Application game;
    ink::Script script;

 private:
    StartOptions options();
};

}  // namespace shanhe
