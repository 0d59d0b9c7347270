/*
 * Checks which files the game reads when an update folder lies over the installed ones. An update
 * counts only if it is newer and the game can start with it, otherwise the installed files serve.
 * The installed manifest is then held against the files themselves, by name and by size.
 */
#include "game/FileTree.h"

#include <gtest/gtest.h>

#include "login/VersionManifest.h"
#include "rules/Rules.h"
#include "support/CapturedLog.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

namespace shanhe {
namespace {

/// What lies in the update folder when the program starts.
struct FileTreeTest : testing::Test {
    // Lays an update in the folder, spoiled by one file if a name is given, and returns the
    // version the tree settled on. Rules must load either way, whichever side won.
    std::string versionWith(const char* version, const std::string& file = "", const std::string& bytes = "") {
        folder.write("URes/version.json",
                     ink::join(R"({"EngineVersion": "1.0.0", "GameVersion": ")", version, R"("})"));
        folder.write("URes/text/brought.json", "{}");
        if (!file.empty()) folder.write("URes/" + file, bytes);
        const FileTree files(folder.path(), {folders::kPictures, folders::kTraditional, folders::kData});
        EXPECT_NO_THROW(Rules{files});
        // Takes the spoiled file out again, so that the next call starts from a sound update.
        // Nothing happens if the tree has already removed it.
        if (!file.empty()) std::filesystem::remove(folder / ("URes/" + file));
        return ink::parseJson(files.read("version.json").value())["GameVersion"].text();
    }

    ink::CapturedLog log;
    ink::TemporaryFolder folder;
};

TEST_F(FileTreeTest, AnUpdateThatTheGameCantStartWithIsLeftOut) {
    EXPECT_EQ(versionWith("9.9.9"), "9.9.9");
    // An update this old loses, so the answer is the installed version, against which the later
    // cases are compared.
    const std::string installed = versionWith("0.0.1");
    EXPECT_NE(installed, "0.0.1");
    EXPECT_FALSE(std::filesystem::exists(folder / "URes")) << "older than the installed game";

    // Three kinds of damage: valid JSON of the wrong shape, JSON that breaks off, and a font that
    // is none.
    EXPECT_EQ(versionWith("9.9.9", "tables/cardconf.json", R"({"data": 5})"), installed);
    EXPECT_TRUE(log.has("cardconf"));
    EXPECT_EQ(versionWith("9.9.9", "config.json", "{"), installed);
    EXPECT_EQ(versionWith("9.9.9", "fonts/game.ttf", "no letters"), installed);
    EXPECT_EQ(versionWith("9.9.9"), "9.9.9") << "once it is repaired";
}

TEST_F(FileTreeTest, TheInstalledManifestListsWhatTheGameReads) {
    // The folder is still empty, so only installed files can answer.
    const FileTree files(folder.path(), {folders::kPictures, folders::kTraditional, folders::kData});
    const auto manifest = VersionManifest::parse(files.installedManifest());
    ASSERT_TRUE(manifest);
    for (const char* name : {"config.json", "tables/cardconf.json", "text/login_forms.json", "text_tw/login_forms.json",
                             "fonts/game.ttf", "music/sfxClick.ogg"}) {
        EXPECT_TRUE(manifest->files.contains(name)) << name;
    }
    for (const std::string& portrait : files.list("heroes")) {
        // What is packed comes from a picture of the same name.
        EXPECT_TRUE(portrait.starts_with('.') || portrait.ends_with(".pic") ||
                    manifest->files.contains("heroes/" + portrait))
            << portrait;
    }
    // Each listed name must be readable, with as many bytes as the manifest states.
    for (const auto& [name, file] : manifest->files) {
        const auto bytes = files.read(name);
        ASSERT_TRUE(bytes) << name;
        EXPECT_EQ(bytes->size(), file.size) << name;
    }
}

}  // namespace
}  // namespace shanhe
