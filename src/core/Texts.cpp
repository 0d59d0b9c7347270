/*
 * Loads the texts of one language into a single table and hands them out with their placeholders
 * filled. load() reads the simplified files first and lays the traditional ones over them, so a
 * key that lacks a traditional text keeps the simplified one. getLanguage and getMarkup share the
 * lookup and the filling; getMarkup also replaces the square brackets in what it fills in.
 */
#include "core/Texts.h"

#include <algorithm>
#include <stdexcept>

#include "base/Log.h"
#include "files/Files.h"
#include "files/UserSettings.h"

namespace shanhe {
namespace {

constexpr char kLanguageSetting[] = "global_language";

// The codes also name the folder "text_tw" and end the names of pictures, so a new one needs both.
bool isLanguage(std::string_view code) {
    return code == "cn" || code == "tw";
}

bool isNamePart(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

std::string withoutTags(std::string_view text) {
    std::string safe;
    for (const char c : text) {
        if (c == '[') {
            safe += Texts::kLiteralOpen;
        } else if (c == ']') {
            safe += Texts::kLiteralClose;
        } else {
            safe += c;
        }
    }
    return safe;
}

}  // namespace

std::string fillPlaceholders(std::string_view text, const std::function<std::string(std::string_view)>& fill) {
    std::string filled;
    for (std::size_t at = 0; at < text.size();) {
        // Without another brace this is the text's end: the rest is copied and the loop stops.
        const std::size_t brace = std::min(text.find('{', at), text.size());
        filled += text.substr(at, brace - at);
        if (brace == text.size()) break;
        const std::size_t name = brace + 1;
        const auto* end = std::find_if_not(text.begin() + name, text.end(), isNamePart);
        const std::size_t length = static_cast<std::size_t>(end - text.begin()) - name;
        if (length > 0 && end != text.end() && *end == '}') {
            filled += fill(text.substr(name, length));
            // Goes on behind the closing brace in the source text, so the filled-in value isn't
            // scanned.
            at = name + length + 1;
        } else {
            filled += '{';
            // A brace that opens no valid name stays as it is, and a second one right after it is
            // swallowed: "{{name}}" gives "{name}}". At the text's end substr gives an empty view
            // and doesn't throw.
            at = name + (text.substr(name, 1) == "{" ? 1 : 0);
        }
    }
    return filled;
}

Texts::Texts(const ink::Files& files, ink::UserSettings& settings, std::string_view channelLanguage)
    : files_(files), settings_(settings), language_(settings.text(kLanguageSetting)) {
    // The fallback isn't saved, so the channel's language still counts at the next start.
    if (!isLanguage(language_)) language_ = isLanguage(channelLanguage) ? channelLanguage : "cn";
    load();
}

void Texts::setLanguage(std::string_view language) {
    if (!isLanguage(language)) return;
    // Saved even when the language already runs, since it may have come from the channel and not
    // from a choice.
    settings_.set(kLanguageSetting, language);
    if (language_ == language) return;
    language_ = language;
    load();
}

void Texts::load() {
    texts_.clear();
    // After a reload a missing key is worth one warning again.
    missing_.clear();
    const auto read = [this](std::string_view folder, std::string_view feature, bool first) {
        const std::string name = ink::join(folder, '/', feature);
        const auto bytes = files_.read(name);
        if (!bytes) {
            if (!first) ink::log::warning("no traditional texts in ", name);
            return;
        }
        const ink::Value table = ink::parseJsonOr(*bytes);
        if (!table.isMap()) return ink::log::error(name, " is not a JSON object; its texts are missing");
        table.each([&](const ink::Value::Key& key, const ink::Value& text) {
            // The last file read wins. A key met twice is reported in the first pass only, as
            // replacing is the purpose of the second.
            const bool fresh = texts_.insert_or_assign(key.text(), text.text()).second;
            if (first && !fresh) ink::log::warning("the text ", key.text(), " stands in two files, lastly in ", name);
        });
    };
    // This list serves both passes: a file that exists only in the traditional folder isn't read.
    const std::vector<std::string> features = files_.list("text");
    for (const std::string& feature : features) read("text", feature, true);
    if (language_ == "cn") return;
    for (const std::string& feature : features) read("text_" + language_, feature, false);
}

const std::string* Texts::find(std::string_view key) const {
    if (const auto found = texts_.find(std::string(key)); found != texts_.end()) return &found->second;
    // emplace succeeds only for a key not yet in the set, which keeps a text asked for in every
    // frame from flooding the log.
    if (missing_.emplace(key).second) ink::log::warning("no text for ", key);
    return nullptr;
}

std::string Texts::valueOf(std::string_view name, const TextArgs& args) const {
    // A value given in `args` hides the global of that name even when it is empty.
    const std::string* value = args.find(name);
    if (!value) value = globals_.find(name);
    return value ? *value : std::string();
}

std::string Texts::getLanguage(std::string_view key, const TextArgs& args) const {
    const std::string* text = find(key);
    return text ? fillPlaceholders(*text, [&](std::string_view name) { return valueOf(name, args); }) : "?";
}

std::string Texts::getMarkup(std::string_view key, const TextArgs& args) const {
    const std::string* text = find(key);
    return text ? fillPlaceholders(*text, [&](std::string_view name) { return withoutTags(valueOf(name, args)); })
                : "?";
}

std::string Texts::getPicNameByLang(std::string_view name) const {
    std::string file = language_ == "cn" ? ink::join(name, ".png") : ink::join(name, '_', language_, ".png");
    // Either the plain file or its sharp variant is enough, but the plain name is returned in both
    // cases.
    if (!files_.exists(file) && !files_.exists(ink::sharpName(file)))
        throw std::runtime_error("getPicNameByLang: " + file);
    return file;
}

}  // namespace shanhe
