/*
 * Checks the order in which Files looks for a name, that no name leads out of its folders, and
 * that settings survive a damaged file. The fixture mounts two folders, res before patch, and
 * writes to a third named saved. A file beside them must never be reached. Names in several
 * folders hold different contents, so the text that is read tells which file was found.
 */
#include "files/UserSettings.h"
#include "support/CapturedLog.h"
#include "support/TemporaryFolder.h"

namespace ink {
namespace {

struct FilesTest : testing::Test {
    FilesTest() {
        folder.write("outside.txt", "secret");
        folder.write("res/top.txt", "top");
        folder.write("res/ui/top.txt", "ui");
        folder.write("res/fonts/a.txt", "a");
        folder.write("patch/ui/a.txt", "patched");
        folder.write("patch/new.txt", "new");
        files.mount(folder / "res");
        files.mount(folder / "patch");
    }

    // Declared first, so it listens before files is built and until after it is destroyed.
    CapturedLog log;
    TemporaryFolder folder;
    Files files{folder / "saved"};
};

TEST_F(FilesTest, LooksThroughFoldersInOrderAndTheTopLast) {
    EXPECT_EQ(files.read("top.txt"), "top");
    files.setSearchFolders({"ui", "fonts"});
    // With search folders set, ui/top.txt hides the top.txt that was found a moment ago; the
    // folder's own top is tried last.
    EXPECT_EQ(files.read("top.txt"), "ui");
    // What was mounted first wins, whatever folder of it holds the file.
    EXPECT_EQ(files.read("a.txt"), "a");
    // No search folder has this one and res lacks it, so it comes from the top of patch, the
    // second mount.
    EXPECT_EQ(files.read("new.txt"), "new");
    EXPECT_EQ(files.read("nowhere.txt"), std::nullopt);
}

TEST_F(FilesTest, NoNameLeadsOut) {
    // The last name is given its length of 9 to keep the zero byte: seven characters, the zero and
    // an x. A system call would stop at the zero and open top.txt.
    const std::string names[] = {"../outside.txt",
                                 "ui/../../outside.txt",
                                 "/etc/passwd",
                                 "..",
                                 ".",
                                 "",
                                 "ui//top.txt",
                                 "..\\outside.txt",
                                 (folder / "outside.txt").string(),
                                 std::string("top.txt\0x", 9)};
    for (const std::string& name : names) {
        EXPECT_FALSE(staysInside(name)) << name;
        EXPECT_EQ(files.read(name), std::nullopt) << name;
        EXPECT_FALSE(files.write(name, "x")) << name;
    }
    EXPECT_FALSE(std::filesystem::exists(folder.path().parent_path() / "outside.txt"));
    // Two dots within a name are no step upwards.
    EXPECT_TRUE(staysInside("a..b/c.txt"));
}

TEST_F(FilesTest, SettingsAreOnDiskAtOnceAndOutliveDamage) {
    UserSettings(files).set("music", false);
    // The fallback is true, so false can only have come from the file.
    EXPECT_FALSE(UserSettings(files).flag("music", true));
    folder.write("saved/settings.json", "{\"music\": fal");
    UserSettings damaged(files);
    EXPECT_TRUE(damaged.flag("music", true));
    EXPECT_TRUE(log.has("settings.json"));
    // After damage the settings start from their fallbacks, and the next set must write a file
    // that can be read again.
    damaged.set("name", "刘备");
    EXPECT_EQ(UserSettings(files).text("name"), "刘备");
}

}  // namespace
}  // namespace ink
