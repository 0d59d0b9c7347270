/*
 * Reads the game's sources and data tables as text, gathers the names of pictures, sounds and
 * animations in them, and looks for the files and frames that these names need. Files are compared
 * by name alone, wherever in the pictures folder they lie. The animation test goes further: it
 * collects the longest length at which each one is played, then opens its sheet and looks for the
 * first and last frame.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>
#include <vector>

#include "base/Value.h"
#include "support/Folders.h"

namespace {

namespace fs = std::filesystem;

// The stream lives until the end of the statement, long enough to be copied out. A file that can't
// be opened gives an empty text rather than an error.
std::string contentOf(const fs::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    return std::move(text).str();
}

std::set<std::string> madeFiles() {
    std::set<std::string> names;
    for (const auto& entry : fs::recursive_directory_iterator(folders::kPictures)) {
        const std::string name = entry.path().filename();
        names.insert(std::regex_replace(name, std::regex("@2x"), ""));
    }
    return names;
}

TEST(Names, EveryPictureThatTheCodeNamesIsMade) {
    // The gallery shows what becomes of a missing one.
    const std::set<std::string> missingOnPurpose{"no_such_picture.png"};
    const std::set<std::string> made = madeFiles();
    // The name has to follow the opening quote, after a # at most, so a path with a slash in it
    // isn't matched.
    const std::regex name(R"re("#?(\w[\w.-]*\.(?:png|plist|fnt))")re");
    for (const auto& entry : fs::recursive_directory_iterator(folders::kSources)) {
        if (entry.path().extension() != ".cpp") continue;
        const std::string code = contentOf(entry.path());
        for (std::sregex_iterator found(code.begin(), code.end(), name), end; found != end; ++found) {
            const std::string picture = (*found)[1];
            // A literal such as "_on.png" is the end of a name put together at run time, and by
            // itself can't be looked up.
            const bool ending = picture.starts_with("_");
            EXPECT_TRUE(ending || made.contains(picture) || missingOnPurpose.contains(picture))
                << entry.path().filename() << " names " << picture;
        }
    }
}

TEST(Names, EverySoundInTheTablesIsMade) {
    const std::set<std::string> made = madeFiles();
    const ink::Value tables = ink::parseJson(contentOf(fs::path(folders::kData) / "sounds.json"));
    tables.each([&](const ink::Value::Key& table, const ink::Value& sounds) {
        sounds.each([&](const ink::Value::Key& key, const ink::Value& file) {
            // A line without a voice.
            if (file.text().empty()) return;
            EXPECT_TRUE(made.contains(file.text() + ".ogg")) << table.text() << ", " << key.text();
        });
    });
}

/// Every text that an expression finds, with its groups.
std::vector<std::smatch> all(const std::string& text, const std::regex& what) {
    // The matches point into the text, so the caller has to keep that string for as long as it
    // uses them. The expression is needed only in here.
    return {std::sregex_iterator(text.begin(), text.end(), what), std::sregex_iterator()};
}

TEST(Names, EveryAnimationOfABattleIsPainted) {
    std::map<std::string, int> lengths;
    std::map<std::string, std::string> marks;
    const fs::path battle = fs::path(folders::kSources) / "battle";
    const std::string markNames = contentOf(battle / "playback/Marks.h");
    // Maps a mark's constant to the name in its quotes, since the code may play an animation by
    // either.
    for (const auto& mark : all(markNames, std::regex(R"re((\w+) = "(\w+)")re"))) marks[mark[1]] = mark[2];
    for (const auto& entry : fs::recursive_directory_iterator(battle)) {
        const std::string code = contentOf(entry.path());
        // "name", length, time
        for (const auto& played : all(code, std::regex(R"re((?:"(\w+)"|mark::(\w+)), (\d+), (?:[\d.]+s|time))re"))) {
            const std::string name = played[1].matched ? played[1].str() : marks[played[2]];
            // A new name starts at 0 and the longest use wins: played with 8 and with 12 frames,
            // it needs 12.
            lengths[name] = std::max(lengths[name], std::stoi(played[3]));
        }
    }
    // If the expression no longer fitted the way the code is written, nothing would be found and
    // the loop below would pass without checking anything.
    EXPECT_GT(lengths.size(), 80u);
    const ink::Value skills = ink::parseJson(contentOf(fs::path(folders::kData) / "tables/skillconf.json"));
    skills["data"].each([&](const ink::Value::Key&, const ink::Value& skill) {
        // These sheets are named without a length, so one frame is asked for. try_emplace leaves a
        // longer length from the code as it is.
        skill["plists"].each(
            [&](const ink::Value::Key&, const ink::Value& sheet) { lengths.try_emplace(sheet.text(), 1); });
    });

    std::map<std::string, fs::path> sheets;
    for (const auto& entry : fs::recursive_directory_iterator(folders::kPictures))
        sheets[entry.path().filename()] = entry.path();
    for (const auto& [name, length] : lengths) {
        const auto sheet = sheets.find(name + ".plist");
        if (sheet == sheets.end()) {
            ADD_FAILURE() << "no sheet " << name;
            // A failure added this way doesn't end the test, and there is no sheet to open, so the
            // loop goes on to the next name.
            continue;
        }
        // The sheets are read as JSON in spite of their ending.
        const ink::Value frames = ink::parseJson(contentOf(sheet->second))["frames"];
        // Sheets may count from 0 or from 1. Twelve frames then end at 11 or at 12, and with a
        // length of 1 the first is also the last.
        const int first = frames.has(name + "0.png") ? 0 : 1;
        for (const int number : {first, first + length - 1}) {
            EXPECT_TRUE(frames.has(name + std::to_string(number) + ".png")) << name << " has no frame " << number;
        }
    }
}

}  // namespace
