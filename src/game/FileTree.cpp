#include "game/FileTree.h"

#include "base/Log.h"
#include "base/Value.h"
#include "core/Texts.h"
#include "files/Files.h"
#include "graphics/Fonts.h"
#include "login/UpdateFolder.h"
#include "rules/Rules.h"

namespace shanhe {
namespace fs = std::filesystem;
namespace {

/// Throws when the program would end before its updater could put these files right.
void requireStart(const ink::Files& files) {
    const Rules tables(files);
    if (!ink::parseJsonOr(files.read("config.json").value_or("")).isMap())
        throw std::runtime_error("config.json is damaged");
    if (!ink::Fonts::canRead(files.read(Texts::kFont).value_or(""))) throw std::runtime_error("the font is damaged");
}

}  // namespace

FileTree::FileTree(const fs::path& writable, std::vector<fs::path> installed)
    : Files(writable), installed_(std::move(installed)) {
    remount();
}

void FileTree::remount() {
    const bool updated = UpdateFolder(writable()).keepIfCurrent(installedManifest());
    mountAll(updated);
    if (updated && !ink::guarded("the update is left out", [this] { requireStart(*this); })) mountAll(false);
}

void FileTree::mountAll(bool updated) {
    unmountAll();
    if (const fs::path updates = writable() / "URes"; updated) {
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
        if (auto manifest = ink::contentOf(folder / "version.json")) return *std::move(manifest);
    }
    return {};
}

}  // namespace shanhe
