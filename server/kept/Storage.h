#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Value.h"

namespace ink {
class Files;
}

namespace shanhe::server {

/// Writes files that changed together: after a crash all of them are new, or none. Each has a copy that is written with
/// it: who falls back on it loses nothing, and gets nothing back that he has given away since.
class Storage {
 public:
    /// Finishes what a crash interrupted. Throws for a folder that can't be written to.
    explicit Storage(const ink::Files& files);

    /// Contents by name. False when they can't be kept; then nothing has changed.
    bool write(const std::map<std::string, std::string>& contents) const;

    /// The JSON files in a folder and below.
    std::vector<std::string> list(const std::string& folder) const;
    bool has(const std::string& name) const;
    /// Hands out what a JSON file holds, or else its copy; `take` throws for what it can't use. False, with a line in
    /// the log, when neither is any good.
    bool read(const std::string& name, const std::function<void(const ink::Value&)>& take) const;
    /// Puts a damaged file where nothing writes over what can still be mended.
    void setAside(const std::string& name) const;
    bool isSetAside(const std::string& name) const;
    /// Removes a file with all that was ever copied or set aside of it.
    void remove(const std::string& name) const;
    /// Removes only what was set aside.
    void removeDamaged(const std::string& name) const;

 private:
    bool finish() const;
    bool keep(const std::string& name, const std::string& content) const;
    void copy(const std::string& name) const;

    const ink::Files& files_;
};

}  // namespace shanhe::server
