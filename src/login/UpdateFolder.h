#pragma once

#include <filesystem>
#include <string>

#include "login/VersionManifest.h"

namespace shanhe {

/// Where an update is gathered, file by file, and how it takes the place of the one in use.
class UpdateFolder {
 public:
    /// Both folders lie in `writable`.
    explicit UpdateFolder(const std::filesystem::path& writable) : inUse_(writable / "URes"), staged_(writable / "UTmp") {}

    /// Deletes everything staged that isn't part of the new files as they are served: it would come into use with them.
    void sweep(const VersionManifest& served) const;
    bool stageManifest(std::string_view json) const;

    bool isStaged(const std::string& file, const VersionManifest::File& served) const;
    bool uses(const std::string& file) const;
    /// Copies a file from the folder in use. False when it isn't what is served, so that it must be fetched.
    bool carryOver(const std::string& file, const VersionManifest::File& served) const;

    /// A place to write a file to until it is known to be whole. Its folder exists; empty when it can't.
    std::filesystem::path draft(const std::string& file) const;
    /// Takes the draft in when it is what is served, else deletes it.
    bool accept(const std::string& file, const VersionManifest::File& served) const;

    /// The staged files become the ones in use. When that fails, the old ones stay and so do the staged.
    bool swap() const;
    void discardInUse() const;

 private:
    std::filesystem::path inUse_;
    std::filesystem::path staged_;
};

}  // namespace shanhe
