#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace shanhe {

/// Seals the credential of the saved account, so that the database file alone doesn't reveal it. The key lies in a file
/// of its own that only this user can read; it is made when first needed.
class Credentials {
 public:
    explicit Credentials(std::filesystem::path keyFile) : keyFile_(std::move(keyFile)) {}

    /// Nothing, with a log line, when no key can be kept.
    std::optional<std::string> seal(std::string_view credential) const;
    /// Nothing for a text that was changed or sealed with another key.
    std::optional<std::string> open(std::string_view sealed) const;

 private:
    std::optional<std::string> key() const;
    std::optional<std::string> newKey() const;

    std::filesystem::path keyFile_;
};

}  // namespace shanhe
