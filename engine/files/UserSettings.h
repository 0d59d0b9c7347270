#pragma once

#include "base/Value.h"
#include "files/Files.h"

namespace ink {

/// Small values that this machine's user keeps between runs. Every change is on disk when set() returns.
class UserSettings {
 public:
    explicit UserSettings(const Files& files, std::string file = "settings.json");

    std::string text(std::string_view key, std::string_view otherwise = {}) const {
        return values_[key].text(otherwise);
    }
    int integer(std::string_view key, int otherwise = 0) const { return values_[key].toInt(otherwise); }
    bool flag(std::string_view key, bool otherwise = false) const;
    bool has(std::string_view key) const { return values_.has(key); }
    void set(std::string_view key, Value value);
    void remove(std::string_view key) { set(key, {}); }

 private:
    const Files& files_;
    std::string file_;
    Value values_;
};

}  // namespace ink
