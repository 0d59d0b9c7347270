/*
 * Puts a Database through killed writers, damaged files and places that can't be written, then
 * looks at what the next one opened on the same file still finds. start() forks a child and end()
 * waits for it, so a process can die in the middle of its work while the test goes on. What
 * store() wrote has to survive a kill at once, whereas setValue() counts for the file only after
 * commit().
 */
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <functional>
#include <thread>

#include "Player.h"
#include "base/Log.h"
#include "player/Database.h"

namespace shanhe {
namespace {

// The child leaves through _exit, so it neither runs on into the remaining tests nor flushes
// stream buffers copied from the parent. A failed expectation inside a child wouldn't reach the
// parent, which is why children report through their exit status.
pid_t start(const std::function<void()>& child) {
    const pid_t id = fork();
    if (id == 0) {
        child();
        _exit(0);
    }
    return id;
}

// Returns the raw wait status, to be read with WIFSIGNALED or WEXITSTATUS.
int end(pid_t child) {
    int status = 0;
    waitpid(child, &status, 0);
    return status;
}

class DatabaseTest : public testing::Test {
 protected:
    ink::TemporaryFolder folder;
    // Uses folder in its initialiser, so it has to stay below it.
    std::filesystem::path file = folder / "Quillmar.unq";
};

TEST_F(DatabaseTest, KeepsEveryText) {
    // The length 3 is given because a plain literal would end at the zero byte. Each text is part
    // of its key too, so keys are tried with the same bytes and lengths.
    const std::string texts[] = {"", "0", "{\"名\":\"关羽\"}", std::string("a\0b", 3), std::string(100'000, 'x')};
    {
        // The inner scope closes this database, so the values below come from the file and not
        // from its memory.
        Database database(file);
        for (const auto& text : texts) EXPECT_TRUE(database.store("key" + text, text));
        EXPECT_TRUE(database.store("gone", "1") && database.delValue("gone") && database.commit());
    }
    const Database database(file);
    EXPECT_TRUE(database.isLasting());
    for (const auto& text : texts) EXPECT_EQ(database.getValue("key" + text), text);
    EXPECT_EQ(database.getValue("gone"), std::nullopt);
}

TEST_F(DatabaseTest, KilledBetweenStoreAndCommitKeepsTheLastCommit) {
    const int status = end(start([this] {
        Database database(file);
        database.store("account", "old");
        database.setValue("account", "new");
        // The child dies only if it could read back its own uncommitted value. Otherwise it exits
        // normally and the check for a signal fails.
        if (database.getValue("account") == "new") raise(SIGKILL);
    }));
    ASSERT_TRUE(WIFSIGNALED(status));
    Database database(file);
    EXPECT_EQ(database.getValue("account"), "old");
    // A writer that was killed must not leave the file locked for the next one.
    EXPECT_TRUE(database.store("account", "newer"));
}

TEST_F(DatabaseTest, KilledAtAnyMomentHoldsWholeCommits) {
    for (int round = 0; round < 10; ++round) {
        const pid_t writer = start([this] {
            Database database(file);
            for (int number = 1;; ++number) {
                // The length changes with every commit, so a commit written by half would leave
                // the two values unequal.
                const std::string text(static_cast<std::size_t>(number % 9000), 'x');
                database.setValue("first", text);
                database.setValue("second", text);
                database.commit();
            }
        });
        // Waits from 20 up to 83 milliseconds, so that the kills hit different moments of the
        // writing.
        std::this_thread::sleep_for(std::chrono::milliseconds(20 + 7 * round));
        kill(writer, SIGKILL);
        // kill() only sends the signal. The file may be opened once the writer is really gone.
        end(writer);
        const Database database(file);
        ASSERT_TRUE(database.isLasting());
        // Two absent values are equal as well, so a kill before the first commit passes.
        ASSERT_EQ(database.getValue("first"), database.getValue("second")) << "round " << round;
    }
    EXPECT_FALSE(std::filesystem::exists(file.string() + ".damaged"));
}

TEST_F(DatabaseTest, SetsADamagedFileAsideAndGoesOn) {
    std::string told;
    const ink::log::Capture capture([&](ink::log::Level, std::string_view line) { told += line; });
    const std::string rubbish(20'000, '?');
    // The unnamed stream closes at the end of the statement, which puts the bytes on disk before
    // the database opens the file.
    std::ofstream(file) << rubbish;
    {
        Database database(file);
        EXPECT_TRUE(database.isLasting());
        EXPECT_TRUE(database.store("key", "value"));
    }
    EXPECT_NE(told.find("is damaged"), std::string::npos) << told;
    // The full size shows that the damaged file was kept whole, not cut or overwritten.
    EXPECT_EQ(std::filesystem::file_size(file.string() + ".damaged"), rubbish.size());
    EXPECT_EQ(Database(file).getValue("key"), "value");
}

TEST_F(DatabaseTest, SetsAFileDamagedInTheMiddleAside) {
    {
        Database database(file);
        for (int number = 0; number < 500; ++number)
            database.setValue("key" + std::to_string(number), std::string(100, 'x'));
        database.commit();
    }
    // Overwrites bytes 4096 to 12287 and leaves the beginning intact, so the damage lies further
    // in. Opening with in as well as out keeps the content, which out alone would truncate.
    std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(4096) << std::string(8192, '\xff');
    const ink::log::Capture quiet([](ink::log::Level, std::string_view) {});
    Database database(file);
    EXPECT_TRUE(database.isLasting());
    EXPECT_TRUE(database.store("key", "value"));
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged"));
}

TEST_F(DatabaseTest, WorksInMemoryWhereNothingCanBeWritten) {
    ASSERT_TRUE(Database(file).store("old", "entry"));
    chmod(file.c_str(), 0444);
    // With the folder closed too, no new file can be made beside the old one.
    chmod(folder.path().c_str(), 0555);
    // Permissions mean nothing to root, so another user tries.
    const int status = end(start([this] {
        // Exit code 2 tells a failed change of user apart from a database that misbehaves, which
        // gives 1.
        if (geteuid() == 0 && setuid(65534) != 0) _exit(2);
        const ink::log::Capture quiet([](ink::log::Level, std::string_view) {});
        Database database(file);
        // The old entry has to stay readable, and new ones have to work for this process though
        // nothing lasts.
        const bool reads = database.getValue("old") == "entry";
        const bool writes = database.store("new", "entry") && database.getValue("new") == "entry";
        _exit(reads && writes && !database.isLasting() ? 0 : 1);
    }));
    // Without write permission on the folder, nothing in it could be created or removed.
    chmod(folder.path().c_str(), 0755);
    EXPECT_EQ(WEXITSTATUS(status), 0);
    EXPECT_EQ(Database(file).getValue("new"), std::nullopt);
}

TEST_F(DatabaseTest, WorksInMemoryWithoutAFolder) {
    const ink::log::Capture quiet([](ink::log::Level, std::string_view) {});
    Database database(folder / "missing" / "Quillmar.unq");
    EXPECT_TRUE(database.store("key", "value"));
    EXPECT_EQ(database.getValue("key"), "value");
    EXPECT_FALSE(database.isLasting());
}

}  // namespace
}  // namespace shanhe
