/*
 * Runs whole updates between folders on disk and a local storage server. A test lays out the
 * installed game, the update in use in URes or a staged one in UTmp, serves another version and
 * calls check(), which builds the updater afresh as a restart would and polls until it ends. The
 * outcome, the files in use and the number of times each was fetched then show what was
 * downloaded, reused or refused. Manifests with the MD5 and size of each file tie the three places
 * together.
 */
#include "login/Updater.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "files/Files.h"
#include "net/NetLoop.h"
#include "server/Server.h"
#include "support/CapturedLog.h"
#include "support/TemporaryFolder.h"
#include "support/TestRules.h"

namespace shanhe {
namespace {

namespace fs = std::filesystem;
using Outcome = Updater::Outcome;

// Gives upper-case hex with two digits for each byte, so a byte of 10 becomes "0A" and the 16
// bytes of an MD5 make 32 characters.
std::string md5(const std::string& bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &length, EVP_md5(), nullptr);
    std::string text;
    for (unsigned i = 0; i < length; ++i) {
        // Two digits and the closing zero.
        char two[3];
        std::snprintf(two, sizeof two, "%02X", digest[i]);
        text += two;
    }
    return text;
}

using Contents = std::map<std::string, std::string>;

// Lists each file as its path with [MD5, size], so "old" is listed with size 3. Hash and size come
// from the contents given here; a test that wants a damaged file overwrites it afterwards.
std::string manifest(const std::string& game, const Contents& contents = {}, const std::string& engine = "1.0.0") {
    auto files = ink::Value::map();
    for (const auto& [path, bytes] : contents)
        files.set(path, ink::Value::list({md5(bytes), static_cast<int>(bytes.size())}));
    return ink::toJson(ink::Value::map({{"EngineVersion", engine}, {"GameVersion", game}, {"asserts", files}}));
}

/// An installed game, what updates brought to it, and a storage that serves another version.
class UpdaterTest : public testing::Test {
 protected:
    UpdaterTest() {
        install("1.0.0");
        storage.write("keep", "");
        server =
            std::make_unique<server::Server>(testRules(), server::Server::Options{.folder = folder / "server",
                                                                                  .ports = server::Server::kAnyPorts,
                                                                                  .updates = storage.path()});
        server->noteRequests();
    }

    // Writes over an earlier installation without clearing it, and keeps the manifest's text for
    // the device that check() describes.
    void install(const std::string& version, const Contents& contents = {}) {
        installed = manifest(version, contents);
        folder.write("installed/version.json", installed);
        for (const auto& [path, bytes] : contents) folder.write("installed/" + path, bytes);
    }
    // The place is URes for the update in use or UTmp for one being staged.
    void put(const std::string& where, const std::string& version, const Contents& contents) {
        folder.write("player/" + where + "/version.json", manifest(version, contents));
        for (const auto& [path, bytes] : contents) folder.write("player/" + where + "/" + path, bytes);
    }
    // Files served earlier stay in the storage unless they are written over; only the manifest
    // says what belongs to the version.
    void serve(const std::string& version, const Contents& contents, const std::string& engine = "1.0.0") {
        storage.write("version.json", manifest(version, contents, engine));
        for (const auto& [path, bytes] : contents) storage.write(path, bytes);
    }

    /// How a check ends, whatever progress it tells on the way.
    Outcome check() {
        files = std::make_unique<ink::Files>(folder / "player");
        // keepIfCurrent is asked on every check, even when leftOut then keeps the update from
        // being mounted. An update is mounted ahead of the installed files.
        if (UpdateFolder(folder / "player").keepIfCurrent(installed) && !leftOut) files->mount(folder / "player/URes");
        files->mount(folder / "installed");
        // The network is read when the updater asks for it, so a test can change it between
        // checks.
        updater = std::make_unique<Updater>(http, *files, clock, Updater::Device{installed, [this] { return network; }},
                                            [this](Outcome outcome, const Updater::Progress& now) {
                                                progress = now;
                                                // Progress is kept for the test to read, but only
                                                // another outcome ends the wait.
                                                if (outcome != Outcome::progress) end = outcome;
                                            });
        updater->check(ink::join("http://127.0.0.1:", server->ports().web, "/updateFiles/res"));
        return finish();
    }
    // Also serves after download(), which goes on with the same updater. Taking the outcome clears
    // it, so the next wait can't end on an old one. After 60 seconds of real time it gives up and
    // returns progress, which no test expects.
    Outcome finish() {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!end && std::chrono::steady_clock::now() < deadline) {
            loop.poll();
            updater->poll();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(end) << "the check never ended";
        return std::exchange(end, std::nullopt).value_or(Outcome::progress);
    }

    // Tells a missing file from an empty one, and reads bytes unchanged.
    std::string inUse(const std::string& file) const {
        std::ifstream stream(folder / ("player/URes/" + file), std::ios::binary);
        return stream ? std::string(std::istreambuf_iterator(stream), {}) : "(absent)";
    }
    // Adds up over all checks of a test until forgetRequests() is called.
    std::size_t fetched(const std::string& file) const { return server->requests("updateFiles/res/" + file).size(); }

    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    ink::TemporaryFolder storage;
    std::string installed;
    std::unique_ptr<server::Server> server;
    ink::Clock clock;
    ink::NetLoop loop{clock};
    ink::HttpClient http{loop};
    Network network = Network::free;
    /// The game can't start with the update in use.
    bool leftOut = false;
    std::unique_ptr<ink::Files> files;
    // Declared after the HTTP client and the files it is given, so it is destroyed before them.
    std::unique_ptr<Updater> updater;
    std::optional<Outcome> end;
    Updater::Progress progress;
};

TEST_F(UpdaterTest, FetchesWhatChangedAndKeepsTheRest) {
    install("1.0.0", {{"packaged.json", "packaged"}});
    put("URes", "1.9.9",
        {{"packaged.json", "packaged"},
         {"same.png", "same"},
         {"old.png", "old"},
         {"gone.png", "gone"},
         {"hurt.png", "whole"}});
    // The manifest in URes still describes "whole", so only a look at the file itself shows the
    // harm.
    folder.write("player/URes/hurt.png", "harmed");
    // Now only the installed game has this file, though the update's manifest lists it. It must be
    // found there instead of being fetched.
    fs::remove(folder / "player/URes/packaged.json");
    const std::string big(300'000, 'x');
    serve("1.10.0", {{"packaged.json", "packaged"},
                     {"same.png", "same"},
                     {"old.png", "new"},
                     {"hurt.png", "whole"},
                     {"ui/deep/big one.png", big},
                     {"game64.zip", "64"},
                     {"game32.zip", "32"}});

    EXPECT_EQ(check(), Outcome::filesChanged);
    EXPECT_EQ(inUse("old.png"), "new");
    EXPECT_EQ(inUse("same.png"), "same");
    EXPECT_EQ(inUse("hurt.png"), "whole");
    EXPECT_EQ(inUse("ui/deep/big one.png"), big);
    // The new version no longer lists it, so it doesn't stay behind.
    EXPECT_EQ(inUse("gone.png"), "(absent)");
    EXPECT_EQ(fetched("same.png") + fetched("packaged.json"), 0u);
    EXPECT_EQ(fetched("game64.zip") + fetched("game32.zip"), 1u) << "only the pack for this processor";
    // old.png, hurt.png, the big file and one of the two packs.
    EXPECT_EQ(progress.files, 4);
    EXPECT_EQ(progress.bytes, progress.allBytes);
    EXPECT_EQ(progress.percent(), 100);

    EXPECT_EQ(check(), Outcome::upToDate) << "after the restart";
}

TEST_F(UpdaterTest, VersionsDecide) {
    const struct {
        const char* game;
        const char* engine;
        Outcome outcome;
    } cases[] = {
        {"1.0.0", "1.0.0", Outcome::upToDate},     {"0.9.9", "1.0.0", Outcome::upToDate},
        {"1.0.0.7", "1.0.0", Outcome::upToDate},   {"1.0.1", "1.0.1", Outcome::engineTooOld},
        {"1.0.1", "1.0.0", Outcome::filesChanged},
    };
    for (const auto& [game, engine, outcome] : cases) {
        serve(game, {}, engine);
        EXPECT_EQ(check(), outcome) << game << ' ' << engine;
    }
    // The parts are compared as numbers: 9 is below 10, while a comparison as text would put 1.9.9
    // last.
    EXPECT_TRUE(olderVersion("1.9.9", "1.10.0"));
    EXPECT_FALSE(olderVersion("1.10.0", "1.9.9"));
}

TEST_F(UpdaterTest, RefusesAManifestThatLeadsOutside) {
    // An empty path, an absolute one, two that climb out, a backslash, a drive letter and an empty
    // part.
    for (const char* path : {"", "/etc/passwd", "../escaped", "ui/../../escaped", "ui\\\\evil", "C:/evil", "ui//x"}) {
        // A good entry stands before the bad one, so this also shows that a single bad path fails
        // the whole manifest.
        storage.write("version.json",
                      ink::join(R"({"EngineVersion":"1.0.0","GameVersion":"2.0.0","asserts":{"good":[")", md5("x"),
                                R"(",1],")", path, R"(":[")", md5("x"), R"(",1]}})"));
        EXPECT_EQ(check(), Outcome::failed) << path;
    }
    // Nothing at all, a list instead of an object, text that breaks off, and an object without its
    // other fields.
    for (const char* broken : {"", "[]", "{\"GameVersion\":", "{\"GameVersion\":\"2.0.0\"}"}) {
        storage.write("version.json", broken);
        EXPECT_EQ(check(), Outcome::failed) << broken;
    }
    // The manifest is refused before anything is staged.
    EXPECT_FALSE(fs::exists(folder / "player/UTmp"));
    EXPECT_FALSE(fs::exists(folder / "escaped"));
}

TEST_F(UpdaterTest, ADamagedFileNeverComesIntoUse) {
    put("URes", "1.0.1", {{"a.png", "old"}});
    // The manifest promises the five bytes of "whole". The first is too short, the second too
    // long, and the third has the right size but another MD5.
    for (const char* damaged : {"sho", "toolong", "wrong"}) {
        serve("1.0.2", {{"a.png", "whole"}, {"b.png", "fine"}});
        storage.write("a.png", damaged);
        EXPECT_EQ(check(), Outcome::failed);
        EXPECT_EQ(inUse("a.png"), "old");
        EXPECT_FALSE(fs::exists(folder / "player/UTmp/a.png"));
        EXPECT_FALSE(fs::exists(folder / "player/UTmp/a.png.part"));
    }
    // Three failed attempts fetched it once, because the whole file stayed staged while a.png was
    // thrown away.
    EXPECT_EQ(fetched("b.png"), 1u) << "what was whole serves the next attempt";

    storage.write("a.png", "whole");
    EXPECT_EQ(check(), Outcome::filesChanged);
    EXPECT_EQ(inUse("a.png"), "whole");
}

TEST_F(UpdaterTest, GoesOnWhereAnInterruptedUpdateEnded) {
    // Staged for 1.0.1 while 1.0.2 is served, so each file is judged by its contents: done.png
    // still fits, stale.png has changed, stray.png is no longer listed and the .part file is only
    // half there.
    put("UTmp", "1.0.1",
        {{"done.png", "done"}, {"stale.png", "older"}, {"stray.png", "stray"}, {"half.png.part", "ha"}});
    serve("1.0.2", {{"done.png", "done"}, {"stale.png", "newer"}, {"half.png", "half"}});
    EXPECT_EQ(check(), Outcome::filesChanged);
    EXPECT_EQ(fetched("done.png"), 0u);
    EXPECT_EQ(inUse("stale.png"), "newer");
    EXPECT_EQ(inUse("half.png"), "half");
    EXPECT_EQ(inUse("stray.png"), "(absent)");
    EXPECT_EQ(inUse("half.png.part"), "(absent)");
}

TEST_F(UpdaterTest, ANewlyInstalledGameReplacesOlderUpdates) {
    put("URes", "1.0.5", {{"a.png", "old"}});
    // The installed 1.1.0 is newer than the 1.0.5 that the update brought, so the update's folder
    // has to go.
    install("1.1.0");
    EXPECT_EQ(check(), Outcome::upToDate);
    EXPECT_FALSE(fs::exists(folder / "player/URes"));
}

TEST_F(UpdaterTest, AnUpdateThatWasLeftOutIsRepaired) {
    const Contents faulty = {{"a.json", "faulty"}, {"b.png", "fine"}, {"packaged.png", "packaged"}};
    install("1.0.0", {{"a.json", "old"}, {"packaged.png", "packaged"}});
    serve("1.0.5", faulty);
    EXPECT_EQ(check(), Outcome::filesChanged);
    // From here on the game runs on its installed files alone, as after a start that failed with
    // the update.
    leftOut = true;
    server->forgetRequests();
    EXPECT_EQ(check(), Outcome::upToDate) << "the same again would end the same way";

    // An update that the disk has damaged.
    folder.write("player/URes/b.png", "what");
    // A staged copy could otherwise repair the file without the fetch that is counted below. The
    // damaged one is as long as "fine", so its size doesn't give it away.
    fs::remove(folder / "player/UTmp/b.png");
    EXPECT_EQ(check(), Outcome::filesChanged);
    EXPECT_EQ(fetched("b.png"), 1u);

    // The version stays 1.0.5 and only a.json differs, so the contents decide, not the number.
    serve("1.0.5", {{"a.json", "mended"}, {"b.png", "fine"}, {"packaged.png", "packaged"}});
    EXPECT_EQ(check(), Outcome::filesChanged);
    EXPECT_EQ(inUse("a.json"), "mended");
    EXPECT_EQ(fetched("a.json"), 1u);
    // Still the one fetch of the repair before; the mended update takes b.png from what is already
    // there.
    EXPECT_EQ(fetched("b.png"), 1u);
    // The installed game has the same file, so it is never downloaded.
    EXPECT_EQ(fetched("packaged.png"), 0u);
}

TEST_F(UpdaterTest, AnUpdateForAnOlderEngineIsFetchedOnce) {
    // The installed engine 1.2.0 is newer than the 1.1.0 that the update names. That must neither
    // block the update nor bring it again at each start.
    installed = manifest("1.0.0", {}, "1.2.0");
    folder.write("installed/version.json", installed);
    serve("1.0.1", {{"a.png", "a"}}, "1.1.0");
    EXPECT_EQ(check(), Outcome::filesChanged);
    EXPECT_EQ(check(), Outcome::upToDate);
}

TEST_F(UpdaterTest, AsksBeforeItUsesANetworkThatCosts) {
    serve("1.0.1", {{"a.png", "four"}, {"b.png", "bytes"}});
    network = Network::metered;
    EXPECT_EQ(check(), Outcome::asksFirst);
    EXPECT_EQ(progress.allFiles, 2);
    // Four bytes of "four" and five of "bytes"; the total is known before any file is fetched.
    EXPECT_EQ(progress.allBytes, 9u);
    EXPECT_EQ(fetched("a.png"), 0u);
    // Stands for the player's consent. Calling check() here would build a new updater, which would
    // ask again.
    updater->download();
    EXPECT_EQ(finish(), Outcome::filesChanged);

    network = Network::none;
    EXPECT_EQ(check(), Outcome::offline);
}

TEST_F(UpdaterTest, AFailedSwapKeepsTheFilesInUse) {
    put("URes", "1.0.1", {{"a.png", "old"}});
    const UpdateFolder update(folder / "player");
    // There is no UTmp to take over, and the swap has to notice that before it touches URes.
    EXPECT_FALSE(update.swap()) << "nothing is staged";
    EXPECT_EQ(inUse("a.png"), "old");
}

TEST_F(UpdaterTest, AStorageThatRefusesIsAFailure) {
    // The manifest itself is refused, so the updater can't tell whether there is an update; that
    // must not pass for being up to date.
    server->refuse("updateFiles/res/version.json", 503);
    EXPECT_EQ(check(), Outcome::failed);
}

}  // namespace
}  // namespace shanhe
