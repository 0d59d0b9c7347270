#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

#include "core/TextArgs.h"

namespace ink {
class Files;
class UserSettings;
}  // namespace ink

namespace shanhe {

/// Every word that the player reads, in the language that the player chose.
class Texts {
 public:
    /// `channelLanguage` holds until the player chooses one.
    Texts(const ink::Files& files, ink::UserSettings& settings, std::string_view channelLanguage = "cn");

    /// "cn" (simplified) or "tw" (traditional Chinese).
    const std::string& language() const { return language_; }
    /// Keeps the choice for later runs. An unknown language changes nothing.
    void setLanguage(std::string_view language);

    /// The text with each {placeholder} filled from `args`, else from the globals, else with nothing; "{{" is a brace.
    /// What fills a placeholder is never read for placeholders itself. "?" for a key that no text has.
    std::string getLanguage(std::string_view key, const TextArgs& args = {}) const;
    /// For texts that hold rich-text markup: what fills a placeholder can't begin or end a tag. The rich-text label
    /// shows kLiteralOpen and kLiteralClose as "[" and "]".
    std::string getMarkup(std::string_view key, const TextArgs& args = {}) const;
    static constexpr std::string_view kLiteralOpen = "\uE05B";
    static constexpr std::string_view kLiteralClose = "\uE05D";

    std::string getErrDes(int code) const { return getLanguage("E" + std::to_string(code)); }
    bool has(std::string_view key) const { return texts_.contains(std::string(key)); }

    /// A value that any text may name, such as GAMENAME or QQQUN.
    void setGlobal(std::string_view name, std::string text) { globals_.set(name, std::move(text)); }

    /// The file of a picture that carries words. Throws, naming the file, when there is none.
    std::string getPicNameByLang(std::string_view name) const;
    /// The font file; it has the characters of both languages.
    static constexpr char kFont[] = "game.ttf";
    /// The longest nickname, in characters.
    int longestNickname() const { return 10; }

 private:
    void load();
    const std::string* find(std::string_view key) const;
    std::string valueOf(std::string_view name, const TextArgs& args) const;

    const ink::Files& files_;
    ink::UserSettings& settings_;
    std::string language_;
    std::unordered_map<std::string, std::string> texts_;
    TextArgs globals_;
    mutable std::set<std::string, std::less<>> missing_;
};

/// Fills a text's placeholders in one pass; `fill` gives what stands for a name.
std::string fillPlaceholders(std::string_view text, const std::function<std::string(std::string_view)>& fill);

}  // namespace shanhe
