#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;

namespace shanhe {

/// Texts under text keys in one file on this device. What is committed survives the program's death at any moment.
///
/// Opening never fails: a damaged file is set aside and a new one begun; where nothing can be written, the entries that
/// can be read are kept in memory until the program ends. The log tells either.
class Database {
 public:
    explicit Database(const std::filesystem::path& file);
    ~Database();

    std::optional<std::string> getValue(std::string_view key) const;
    /// Those that begin so.
    std::vector<std::string> keys(std::string_view beginning) const;
    /// Seen by getValue at once, on disk with the next commit. False, with a log line, when it can't be stored.
    bool setValue(std::string_view key, std::string_view value);
    bool delValue(std::string_view key);
    bool commit();
    /// setValue and commit.
    bool store(std::string_view key, std::string_view value) { return setValue(key, value) && commit(); }

    /// Whether entries outlive the program.
    bool isLasting() const { return lasting_; }

 private:
    bool change(std::string_view statement, std::string_view key, std::optional<std::string_view> value);

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> handle_;
    bool lasting_ = true;
};

}  // namespace shanhe
