#include "game/FileTree.h"

#include <fstream>
#include <sstream>

namespace shanhe {
namespace fs = std::filesystem;

FileTree::FileTree(const fs::path& writable, std::vector<fs::path> installed) : Files(writable), installed_(std::move(installed)) {
    remount();
}

void FileTree::remount() {
    unmountAll();
    // An update's packs hold tables, texts and art, never anything that runs.
    const fs::path updates = writable() / "URes";
    for (const char* part : {"", "game64.zip", "game32.zip"}) {
        if (fs::exists(updates / part)) mount(*part ? updates / part : updates);
    }
    for (const fs::path& folder : installed_) mount(folder);

    std::vector<std::string> folders;
    for (const std::string& folder : list("ui")) folders.push_back("ui/" + folder);
    folders.insert(folders.end(), {"heroes", "fonts", "music"});
    setSearchFolders(std::move(folders));
}

std::string FileTree::installedManifest() const {
    for (const fs::path& folder : installed_) {
        std::stringstream text;
        if (std::ifstream file(folder / "version.json"); file) return text << file.rdbuf(), text.str();
    }
    return {};
}

}  // namespace shanhe
