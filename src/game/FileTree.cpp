#include "game/FileTree.h"

#include <fstream>
#include <sstream>

#include "base/Value.h"

namespace shanhe {
namespace fs = std::filesystem;

FileTree::FileTree(const fs::path& writable, std::vector<fs::path> installed) : Files(writable), installed_(std::move(installed)) {
    remount();
}

void FileTree::remount() {
    unmountAll();
    if (const fs::path updates = writable() / "URes"; fs::exists(updates)) {
        mount(updates);
        mountPacks(updates);
    }
    for (const fs::path& folder : installed_) mount(folder);

    std::vector<std::string> folders;
    for (const std::string& folder : list("ui")) folders.push_back("ui/" + folder);
    folders.insert(folders.end(), {"heroes", "fonts", "music"});
    setSearchFolders(std::move(folders));
}

/// What an update brought packed: tables, texts and art, never anything that runs.
void FileTree::mountPacks(const fs::path& updates) {
    const ink::Value manifest = ink::parseJsonOr(read("version.json").value_or(""));
    manifest["packages"].each([&](const auto&, const ink::Value& stem) {
        // One of the two is for this processor; the other was never fetched.
        for (const char* end : {"64.zip", "32.zip"}) {
            const std::string pack = stem.text() + end;
            if (ink::staysInside(pack) && fs::exists(updates / pack)) mount(updates / pack);
        }
    });
}

std::string FileTree::installedManifest() const {
    for (const fs::path& folder : installed_) {
        std::stringstream text;
        if (std::ifstream file(folder / "version.json"); file) return text << file.rdbuf(), text.str();
    }
    return {};
}

}  // namespace shanhe
