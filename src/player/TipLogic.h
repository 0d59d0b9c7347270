#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace shanhe {

/// The red dots, "new" badges and locks of the signed-in player: texts such as "H:CARD:SHENGJI:05", parts joined by
/// ":". The server sends the whole set; TipRules adds what the client can tell by itself.
///
/// Questions take the parts of a key and compare plain beginnings: ("H", "FUBEN", 1) also finds H:FUBEN:12:1. Whoever
/// means one whole part ends it with ":". An absent part ends the key before it.
class TipLogic {
 public:
    class Part {
     public:
        Part(const char* word) : text_(word) {}
        Part(std::string word) : text_(std::move(word)) {}
        Part(std::string_view word) : text_(word) {}
        Part(int number) : text_(std::to_string(number)) {}
        Part(std::int64_t number) : text_(std::to_string(number)) {}
        Part(std::nullopt_t) {}

        const std::optional<std::string>& text() const { return text_; }

     private:
        std::optional<std::string> text_;
    };

    template <typename... Parts>
    bool hasflag(const Parts&... parts) const {
        return !beginningWith(joined({Part(parts)...})).empty();
    }
    /// The key that is exactly these parts, or nothing.
    template <typename... Parts>
    std::vector<std::string> getkeys(const Parts&... parts) const {
        const auto key = joined({Part(parts)...});
        return haskey(key) ? std::vector{key} : std::vector<std::string>();
    }
    template <typename... Parts>
    void insertPersis(const Parts&... parts) {
        insert(joined({Part(parts)...}), true);
    }
    /// A key that getdata() leaves out.
    template <typename... Parts>
    void insertTemp(const Parts&... parts) {
        insert(joined({Part(parts)...}), false);
    }
    /// Removes every key that begins so.
    template <typename... Parts>
    void easyremovePattern(const Parts&... parts) {
        for (const auto& key : beginningWith(joined({Part(parts)...}))) keys_.erase(key);
    }
    /// Removes the key that is exactly these parts; gives how many that were.
    template <typename... Parts>
    int removePattern(const Parts&... parts) {
        return static_cast<int>(keys_.erase(joined({Part(parts)...})));
    }

    void clear() { keys_.clear(); }
    /// Stores a key as the server sent it.
    void setval(const std::string& key, bool persistent = true) { keys_[key] = persistent; }
    void remove(const std::string& key);
    bool haskey(const std::string& key) const { return keys_.contains(key); }
    std::vector<std::string> allkeys() const { return beginningWith(""); }

    /// The lasting keys in one text, joined by "-", and the way back.
    std::string getdata() const;
    void init(std::string text);

    /// Whether a key was inserted or removed one by one since the flag was cleared.
    bool ischanged() const { return changed_; }
    void clearchangeflag() { changed_ = false; }

 private:
    static std::string joined(const std::vector<Part>& parts);
    std::vector<std::string> beginningWith(const std::string& text) const;
    void insert(const std::string& key, bool persistent);

    std::map<std::string, bool> keys_;  // whether each lasts
    bool changed_ = false;
};

}  // namespace shanhe
