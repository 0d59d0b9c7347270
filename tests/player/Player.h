/*
 * Builds a complete player for each test on top of game data and rules that are loaded once and
 * shared by the whole test program. Members are built in the order written, and later ones take
 * earlier ones: the server clock needs the clock, and the accounts come last because they take the
 * database, credentials, user and switches.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "base/Clock.h"
#include "core/Config.h"
#include "core/PushCenter.h"
#include "core/ServerClock.h"
#include "core/Switches.h"
#include "files/Files.h"
#include "player/Accounts.h"
#include "player/Credentials.h"
#include "player/Database.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

namespace shanhe {

/// The game's own data, opened once.
inline const ink::Files& gameFiles() {
    static const ink::TemporaryFolder folder;
    // folder is declared first, so it is there before the files that use its path and is destroyed
    // after them.
    static ink::Files files(folder.path());
    // Being static, this mounts on the first call alone. The check below runs on every call, so a
    // failed mount shows up again wherever the data is asked for.
    static const bool mounted = files.mount(folders::kData) && files.mount(folders::kTraditional);
    EXPECT_TRUE(mounted);
    return files;
}

inline const Rules& gameRules() {
    static const Rules rules(gameFiles());
    return rules;
}

/// A player on a fresh device.
class Player : public testing::Test {
 protected:
    static constexpr std::int64_t kNow = 1'700'000'000;

    Player() {
        switches.publish = true;
        switches.newTeach = true;
        // Server time starts at kNow in every test, whatever the real date.
        serverClock.heartbeat(kNow);
        user.userid = 7;
    }

    /// What a new start of the program finds.
    Accounts restarted() { return {database, credentials, user, switches, clock, "android"}; }

    const Rules& rules = gameRules();
    ink::TemporaryFolder folder;
    ink::Clock clock{ink::Clock::Kind::virtualTime};
    ServerClock serverClock{clock};
    Switches switches{Config(gameFiles())};
    PushCenter bus;
    Database database{folder / "Quillmar.unq"};
    Credentials credentials{folder / "Quillmar.key"};
    User user{serverClock, rules};
    Force force{rules};
    Accounts accounts = restarted();
};

}  // namespace shanhe
