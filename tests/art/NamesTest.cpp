#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "base/Value.h"

namespace {

namespace fs = std::filesystem;

std::string contentOf(const fs::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    return std::move(text).str();
}

std::set<std::string> madeFiles() {
    std::set<std::string> names;
    for (const auto& entry : fs::recursive_directory_iterator(RES_FOLDER)) {
        const std::string name = entry.path().filename();
        names.insert(std::regex_replace(name, std::regex("@2x"), ""));
    }
    return names;
}

TEST(Names, EveryPictureThatTheCodeNamesIsMade) {
    // The gallery shows what becomes of a missing one.
    const std::set<std::string> missingOnPurpose{"no_such_picture.png"};
    const std::set<std::string> made = madeFiles();
    const std::regex name(R"re("#?(\w[\w.-]*\.(?:png|plist|fnt))")re");
    for (const auto& entry : fs::recursive_directory_iterator(SOURCE_FOLDER)) {
        if (entry.path().extension() != ".cpp") continue;
        const std::string code = contentOf(entry.path());
        for (std::sregex_iterator found(code.begin(), code.end(), name), end; found != end; ++found) {
            const std::string picture = (*found)[1];
            const bool ending = picture.starts_with("_");
            EXPECT_TRUE(ending || made.contains(picture) || missingOnPurpose.contains(picture))
                << entry.path().filename() << " names " << picture;
        }
    }
}

TEST(Names, EverySoundInTheTablesIsMade) {
    const std::set<std::string> made = madeFiles();
    const ink::Value tables = ink::parseJson(contentOf(fs::path(DATA_FOLDER) / "sounds.json"));
    tables.each([&](const ink::Value::Key& table, const ink::Value& sounds) {
        sounds.each([&](const ink::Value::Key& key, const ink::Value& file) {
            // Voices that nobody has recorded yet are empty.
            if (file.text().empty()) return;
            EXPECT_TRUE(made.contains(file.text() + ".ogg")) << table.text() << ", " << key.text();
        });
    });
}

}  // namespace
