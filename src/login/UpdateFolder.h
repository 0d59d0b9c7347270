#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <string_view>

#include "login/VersionManifest.h"

namespace shanhe {

/// Where an update is gathered, file by file, and how it takes the place of the one in use.
class UpdateFolder {
 public:
    /// Everything lies in `writable`.
    explicit UpdateFolder(const std::filesystem::path& writable);

    /// Deletes whatever an interrupted update left that isn't part of the new files: it would come into use with them.
    /// Gives the files that are.
    std::set<std::string> sweep(const VersionManifest& served) const;
    bool stageManifest(std::string_view json) const;

    /// Whether the update in use came with this manifest.
    bool isFrom(std::string_view manifest) const;
    /// Takes a file of the update in use over into the new ones. False when it isn't there as served, so that it must
    /// be fetched.
    bool carryOver(const std::string& file, const VersionManifest::File& served) const;

    /// Where a file is written until it is known to be whole; its folder exists. Empty when it can't.
    std::filesystem::path draft(const std::string& file) const;
    /// Takes the draft in when it is what is served, else deletes it.
    bool accept(const std::string& file, const VersionManifest::File& served) const;

    /// The new files come into use. When that fails the old ones stay, and the new ones wait for another attempt.
    bool swap() const;
    /// Deletes an update that is older than the installed game. False when there is none to play with.
    bool keepIfCurrent(std::string_view installedManifest) const;

 private:
    std::filesystem::path inUse_;
    std::filesystem::path staged_;
    std::filesystem::path aside_;
};

}  // namespace shanhe
