/*
 * Checks how texts are looked up, filled and kept per language. The fixture swaps the game's data
 * for a tiny pack of its own, so lookups, fallbacks and log lines can be counted exactly, while
 * the language tests read the real tables. The last tests compare the simplified and traditional
 * tables with each other, so a translation that loses a key or a placeholder is noticed.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "GameData.h"
#include "base/Log.h"
#include "core/Texts.h"

using namespace shanhe;

namespace {

TEST(TextFormat, FillsInOnePass) {
    // The answer for "who" itself holds a placeholder and a printf sign. Both must come out
    // unchanged, which shows that filled text isn't read a second time.
    const auto fill = [](std::string_view name) {
        return name == "who" ? std::string("{lvl}%s") : "<" + std::string(name) + ">";
    };
    // Two opening braces stand for one literal brace, so "{{{who}" is a brace followed by the
    // filled name. A brace that is never closed, an empty name and a name starting with a space
    // are left as they stand.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"{who}到{lvl}级", "{lvl}%s到<lvl>级"},
        {"{{who}", "{who}"},
        {"{{{who}", "{{lvl}%s"},
        {"{", "{"},
        {"{who", "{who"},
        {"{}{ who}", "{}{ who}"},
        {"100%}", "100%}"},
    };
    for (const auto& [text, filled] : cases) EXPECT_EQ(fillPlaceholders(text, fill), filled) << text;
}

// GameData is a base, so its folder and files exist before this constructor writes the pack and
// replaces the mounts.
struct TextsFixture : testing::Test, GameData {
    TextsFixture() {
        folder.write("pack/text/a.json",
                     R"({"hi": "{name}，{GAMENAME}，{none}。", "tag": "[id={id}]{name}[/id]", "E7": "七"})");
        folder.write("pack/word.png", "");
        files.unmountAll();
        files.mount(folder / "pack");
    }
};

TEST_F(TextsFixture, PlaceholdersFallBackToGlobalsThenToNothing) {
    Texts texts(files, settings);
    texts.setGlobal("GAMENAME", "山河一局");
    // The given name wins and isn't filled again, GAMENAME comes from the globals, and the unknown
    // "none" becomes empty.
    EXPECT_EQ(texts.getLanguage("hi", {{"name", "{GAMENAME}"}}), "{GAMENAME}，山河一局，。");
    // The number is looked up under "E" and its digits, here "E7".
    EXPECT_EQ(texts.getErrDes(7), "七");
    EXPECT_EQ(texts.getPicNameByLang("word"), "word.png");
    EXPECT_THROW(texts.getPicNameByLang("absent"), std::runtime_error);
}

TEST_F(TextsFixture, AnUnknownKeyIsLoggedOnce) {
    const Texts texts(files, settings);
    int lines = 0;
    // Capturing starts after Texts is built, so only the lookups below are counted.
    const ink::log::Capture capture([&](auto, std::string_view) { ++lines; });
    EXPECT_EQ(texts.getLanguage("nobody"), "?");
    EXPECT_EQ(texts.getLanguage("nobody"), "?");
    EXPECT_EQ(lines, 1);
}

TEST_F(TextsFixture, WhatPlayersWriteNeverBecomesMarkup) {
    const Texts texts(files, settings);
    const std::string text = texts.getMarkup("tag", {{"id", 5}, {"name", "[/id][image=x]"}});
    EXPECT_TRUE(text.starts_with("[id=5]"));
    EXPECT_TRUE(text.ends_with("[/id]"));
    // The two brackets are those of the text's own opening and closing tags; none from the
    // player's name may survive as a bracket.
    EXPECT_EQ(std::ranges::count(text, '['), 2);
}

TEST(Language, TheChoiceOutlivesTheRun) {
    GameData data;
    Texts texts(data.files, data.settings, "cn");
    EXPECT_EQ(texts.getLanguage("wangluoyichang"), "网络异常，请检查网络后重试。");
    texts.setLanguage("tw");
    EXPECT_EQ(texts.getLanguage("wangluoyichang"), "網路異常，請檢查網路後重試。");
    // An unknown language must neither be taken nor saved, or the check below would not find "tw".
    texts.setLanguage("xx");

    const ink::UserSettings kept(data.files);
    ink::UserSettings later = kept;
    // "cn" is only the default here; the choice read back from disk goes first.
    EXPECT_EQ(Texts(data.files, later, "cn").language(), "tw");
}

TEST(TraditionalTexts, HaveTheirOwnExceptions) {
    GameData data;
    // Simplified 须 stands for both 須 and 鬚. The beard in this title needs 鬚, which changing
    // character by character can't decide.
    EXPECT_EQ(ink::parseJson(data.files.read("text_tw/stages.json").value())["fb_wenzi12-1"].str(), "潼關割鬚");
}

TEST(TraditionalTexts, KeepKeysAndPlaceholders) {
    // Uses fillPlaceholders as a scanner: the callback collects each name and fills in nothing.
    // The names are compared in order, so swapped placeholders count as a difference too.
    const auto placeholders = [](const std::string& text) {
        std::string names;
        fillPlaceholders(text, [&](std::string_view name) { return names += ink::join(name, ' '), std::string(); });
        return names;
    };
    GameData data;
    const auto features = data.files.list("text");
    ASSERT_FALSE(features.empty());
    for (const std::string& feature : features) {
        const ink::Value simplified = ink::parseJson(data.files.read("text/" + feature).value());
        // A traditional table that doesn't exist is read as an empty one, so the size check names
        // the feature instead of the test ending in an exception.
        const ink::Value traditional = ink::parseJson(data.files.read("text_tw/" + feature).value_or("{}"));
        EXPECT_EQ(simplified.size(), traditional.size()) << feature;
        simplified.each([&](const ink::Value::Key& key, const ink::Value& text) {
            EXPECT_EQ(placeholders(text.str()), placeholders(traditional[key].str())) << feature << ' ' << key.text();
        });
    }
}

}  // namespace
