/*
 * Checks on a real texture store and a real database file that Platform frees pictures on ios
 * alone among the two systems tried, and that leaving the game keeps what was stored.
 */
#include "channels/Platform.h"

#include "core/Config.h"
#include "core/Host.h"
#include "player/Database.h"
#include "support/EngineTest.h"

namespace shanhe {
namespace {

struct PlatformTest : ink::EngineTest {
    Host host{Config(files)};
    Database database{folder / "local.db"};
    bool ended = false;
    Platform platform{host, engine.textures, database, [this] { ended = true; }};
};

TEST_F(PlatformTest, OnlyIosGivesUpUnusedPictures) {
    paint("used.png", 8, 8);
    paint("unused.png", 8, 8);
    // Holding this handle is what makes the picture count as used; the other handle is dropped at
    // once. Both pictures have the same size, so giving up one leaves exactly half the bytes.
    const auto used = engine.textures.get("used.png");
    engine.textures.get("unused.png");
    const auto all = engine.textures.bytes();

    host.platform = "android";
    platform.releaseCaches();
    EXPECT_EQ(engine.textures.bytes(), all);
    host.platform = "ios";
    platform.releaseCaches();
    EXPECT_EQ(engine.textures.bytes(), all / 2);
}

TEST_F(PlatformTest, NothingIsLostAtTheExit) {
    database.setValue("key", "value");
    platform.exitGame();
    EXPECT_TRUE(ended);
    // Reads through a second Database while the first is still open, so the value must already be
    // in the file.
    EXPECT_EQ(Database(folder / "local.db").getValue("key"), "value");
}

}  // namespace
}  // namespace shanhe
