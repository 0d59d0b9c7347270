#pragma once

#include <filesystem>
#include <vector>

#include "files/Files.h"

namespace shanhe {

/// The game's files: what an update brought first, then what came with the game.
class FileTree : public ink::Files {
 public:
    /// `installed` are the folders of the game's art and data.
    FileTree(const std::filesystem::path& writable, std::vector<std::filesystem::path> installed);

    /// Looks anew at what lies there, after an update. One that the game can't start with is left out.
    void remount();
    /// The version.json of the installed game.
    std::string installedManifest() const;

 private:
    void mountAll(bool updated);
    void mountPacks(const std::filesystem::path& updates);

    std::vector<std::filesystem::path> installed_;
};

}  // namespace shanhe
