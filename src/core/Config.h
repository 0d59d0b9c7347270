#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"
#include "files/Files.h"

namespace shanhe {

/// What differs between installations: hosts, credentials, package names. `config.json` comes with the game; a file
/// `config.override.json` in the writable folder and then the command line's `--set path=value` take precedence.
class Config {
 public:
    explicit Config(const ink::Files& files, const std::vector<std::string>& overrides = {});

    /// A setting by its path, "hosts.game"; nil when there is none.
    const ink::Value& operator[](std::string_view path) const;
    std::string text(std::string_view path, std::string_view otherwise = {}) const {
        return (*this)[path].text(otherwise);
    }
    int integer(std::string_view path, int otherwise = 0) const { return (*this)[path].toInt(otherwise); }
    bool flag(std::string_view path) const { return static_cast<bool>((*this)[path]); }

    /// `path=value`, the value as JSON or else as plain text. False for anything without a path.
    bool set(std::string_view assignment);

 private:
    ink::Value values_ = ink::Value::map();
};

}  // namespace shanhe
