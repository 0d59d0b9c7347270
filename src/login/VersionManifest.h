#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace shanhe {

/// Compares the first three numbers of two version texts: 1.10.0 is newer than 1.9.9.
bool olderVersion(std::string_view one, std::string_view other);

/// What "version.json" says of a set of game files.
struct VersionManifest {
    struct File {
        /// MD5, in lower-case hexadecimal digits.
        std::string digest;
        std::uint64_t size = 0;
    };

    /// Nothing for a text that isn't a manifest, or that names a file outside the folder it speaks of.
    static std::optional<VersionManifest> parse(std::string_view json);

    std::string engineVersion;
    std::string gameVersion;
    /// By path, relative and with forward slashes.
    std::map<std::string, File> files;
};

}  // namespace shanhe
