#pragma once

#include <map>
#include <string>

namespace ink {
class Files;
}

namespace shanhe::server {

/// Writes files that changed together: after a crash all of them are new, or none.
class Storage {
 public:
    /// Finishes what a crash interrupted. Throws for a folder that can't be written to.
    explicit Storage(const ink::Files& files);

    /// Contents by name. False when they can't be kept; then nothing has changed.
    bool write(const std::map<std::string, std::string>& contents) const;

 private:
    bool finish() const;

    const ink::Files& files_;
};

}  // namespace shanhe::server
