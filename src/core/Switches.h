#pragma once

#include <string>

namespace shanhe {

class Config;

/// What the build, the gate or a login turns on and off for the whole game.
class Switches {
 public:
    Switches() = default;
    explicit Switches(const Config& config) { configure(config); }
    /// As the settings have it; a restart of the application comes back to that, but a tester's open locks stay open.
    void configure(const Config& config);

    /// Every hook of the guided tutorial runs only while this is on.
    bool newTeach = true;
    /// Opens every feature lock, for testers.
    bool skipCheckFunc = false;
    /// 2 also logs messages that can't be decoded.
    int debug = 0;
    /// Off in developer builds, where the battle speed is always step 11.
    bool publish = true;
    /// Lets players into the tokens from everywhere, not on one channel alone.
    bool tokens = false;
    /// Game messages as JSON in place of MessagePack.
    bool useJson = false;
    bool testAd = false;
    bool printCustom = false;
    bool dumpVerbose = false;

    /// The hub has shown its page of news: one is enough for a run of the program.
    bool publicityShown = false;

    /// For developers: a tutorial flag that opens on every entering of a scene, and a level whose step opens after a
    /// sweep.
    std::string testTutorialByEnterScene;
    int testTutorialLevelUpBySweep = 0;
};

/// Whether rewarded videos are offered. No channel does so now; every such offer asks here first.
constexpr bool adChecker() {
    return false;
}

}  // namespace shanhe
