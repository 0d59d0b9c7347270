/*
 * Checks that a device id is made once and then read back, and that links reach the system's
 * opener only when they are web addresses. The link test puts its own script named xdg-open first
 * in PATH. The script records the number of its arguments and the first one, which shows whether a
 * shell has split or expanded the address.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "GameData.h"
#include "core/Device.h"

using namespace shanhe;

namespace {

TEST(DeviceId, IsMadeOnce) {
    GameData data;
    const std::string id = getdeviceid(data.settings);
    EXPECT_EQ(id.size(), 32u);
    // Settings built anew over the same files can only know the id from disk.
    ink::UserSettings later(data.files);
    EXPECT_EQ(getdeviceid(later), id);
}

TEST(Links, OnlyWebAddressesReachTheOpenerAndAsOneArgument) {
    GameData data;
    // Writing to .new and renaming keeps the waiting loop below from reading a half-written
    // record.
    data.folder.write("xdg-open",
                      "#!/bin/sh\nprintf '%s|%s' \"$#\" \"$1\" > \"$0.new\" && mv \"$0.new\" \"$0.called\"\n");
    std::filesystem::permissions(data.folder / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (data.folder.path().string() + ":" + path).c_str(), 1);

    const auto called = data.folder / "xdg-open.called";
    for (const char* bad :
         {"", "http://", "file:///etc/passwd", "javascript://x", "--help", "https://a b", "www.a.cn"}) {
        EXPECT_FALSE(openLink(bad)) << bad;
    }
    EXPECT_TRUE(openLink("https://a.cn/?x=$(id);y&z"));
    // The script may finish after openLink has returned, so this waits up to 500 times 10 ms, five
    // seconds.
    for (int i = 0; i < 500 && !std::filesystem::exists(called); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    setenv("PATH", path.c_str(), 1);

    std::string text;
    std::getline(std::ifstream(called), text);
    EXPECT_EQ(text, "1|https://a.cn/?x=$(id);y&z");
}

}  // namespace
