#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace shanhe {

class Accounts;
class Database;

/// Which story dialogues and first lessons the signed-in account has yet to see on its server: on until seen.
class StoryFlags {
 public:
    StoryFlags(Database& database, const Accounts& accounts) : database_(database), accounts_(accounts) {}

    /// Stored at once.
    void setNewTeach(const std::string& name, bool on);
    /// Nothing for a flag neither set nor read since the program started.
    std::optional<bool> getNewTeach(const std::string& name) const;

    /// Reads every known flag; those never stored are on.
    void initData();
    /// Everything is new again, and the reverse.
    void clear() { setAll(true); }
    void forbid() { setAll(false); }

 private:
    static const std::vector<std::string>& names();
    std::string getKey(const std::string& name) const;
    void setAll(bool on);

    Database& database_;
    const Accounts& accounts_;
    std::map<std::string, bool> flags_;  // by key, so that another account doesn't see them
};

}  // namespace shanhe
