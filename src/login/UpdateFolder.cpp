/*
 * Keeps an update in three neighbouring folders: the one in use, the one being gathered and the
 * old one set aside during the change. Files enter the gathered folder by carryOver, or by draft
 * and then accept once size and digest agree; swap then renames whole folders. The object holds
 * nothing but paths, so the disk alone tells a later start how far things got. sweep has to come
 * before stageManifest, because it deletes a gathered manifest that the served list doesn't name.
 */
#include "login/UpdateFolder.h"

#include <openssl/evp.h>
#include <unistd.h>

#include <array>
#include <fstream>
#include <memory>
#include <vector>

#include "base/Log.h"
#include "core/Numbers.h"
#include "core/Words.h"
#include "files/Files.h"

namespace shanhe {
namespace fs = std::filesystem;
namespace {

constexpr char kManifest[] = "version.json";

// MD5 as lower-case hex digits, since matches compares the text exactly. Empty when the file can't
// be read.
std::string digestOf(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    if (!file || !EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr)) return {};
    std::array<char, 1 << 16> piece;
    // The last read usually falls short and fails, yet its bytes count: 100000 bytes come as 65536
    // and then 34464. The read after that brings none and ends the loop.
    while (file.read(piece.data(), piece.size()) || file.gcount() > 0) {
        EVP_DigestUpdate(context.get(), piece.data(), static_cast<std::size_t>(file.gcount()));
    }
    std::string digest(EVP_MAX_MD_SIZE, '\0');
    unsigned length = 0;
    if (file.bad() || !EVP_DigestFinal_ex(context.get(), reinterpret_cast<unsigned char*>(digest.data()), &length))
        return {};
    digest.resize(length);
    return lower(HexDumpString(digest));
}

/// A newly installed game replaces what older updates brought. A newer engine alone does too, unless the update is for
/// a game that is newer still: it would be fetched again at every start.
bool replaces(const VersionManifest& installed, const VersionManifest& update) {
    // With game 1.3 and engine 3 installed, an update for game 1.2 goes, and so does one for game
    // 1.3 with engine 2. One for game 1.4 with engine 2 stays.
    return olderVersion(update.gameVersion, installed.gameVersion) ||
           (olderVersion(update.engineVersion, installed.engineVersion) &&
            !olderVersion(installed.gameVersion, update.gameVersion));
}

bool matches(const fs::path& path, const VersionManifest::File& served) {
    std::error_code error;
    // The size is compared first, so that a file of the wrong length is never read through. A
    // missing file doesn't match.
    return fs::is_regular_file(path, error) && fs::file_size(path, error) == served.size &&
           digestOf(path) == served.digest;
}

bool makeFolderOf(const fs::path& path) {
    std::error_code error;
    fs::create_directories(path.parent_path(), error);
    if (error) ink::log::warning("can't make ", path.parent_path().string(), ": ", error.message());
    // The error decides, not the result of create_directories, which is also false when the folder
    // was there already.
    return !error;
}

bool move(const fs::path& from, const fs::path& to) {
    std::error_code error;
    fs::rename(from, to, error);
    if (error) ink::log::warning("can't move ", from.string(), ": ", error.message());
    return !error;
}

// A folder that doesn't exist counts as deleted.
bool removeAll(const fs::path& folder) {
    std::error_code error;
    fs::remove_all(folder, error);
    if (error) ink::log::warning("can't delete ", folder.string(), ": ", error.message());
    return !error;
}

}  // namespace

UpdateFolder::UpdateFolder(const fs::path& writable)
    : inUse_(writable / "URes"), staged_(writable / "UTmp"), aside_(writable / "UOld") {}

std::set<std::string> UpdateFolder::sweep(const VersionManifest& served) const {
    std::error_code error;
    // Listed in full before the first deletion, so that the folder doesn't change under the
    // iterator. Without a gathered folder the list is empty.
    std::vector<fs::path> present;
    for (fs::recursive_directory_iterator entry(staged_, error), end; !error && entry != end; entry.increment(error)) {
        if (!entry->is_directory()) present.push_back(entry->path());
    }
    std::set<std::string> kept;
    for (const fs::path& path : present) {
        // Relative and with forward slashes, to be looked up among the manifest's names. A
        // leftover draft isn't found there under its ".part" name and goes.
        const std::string file = path.lexically_relative(staged_).generic_string();
        const auto wanted = served.files.find(file);
        if (wanted != served.files.end() && matches(path, wanted->second)) {
            kept.insert(file);
        } else {
            fs::remove(path, error);
        }
    }
    return kept;
}

bool UpdateFolder::stageManifest(std::string_view json) const {
    const fs::path place = staged_ / kManifest;
    // This also makes the gathered folder when no file has to be fetched, so that swap has
    // something to move.
    if (!makeFolderOf(place)) return false;
    std::ofstream file(place, std::ios::binary | std::ios::trunc);
    file.write(json.data(), static_cast<std::streamsize>(json.size()));
    // Closing writes out what is still buffered, so a full disk shows only after it.
    file.close();
    return file.good();
}

bool UpdateFolder::isFrom(std::string_view manifest) const {
    // Byte for byte: the same versions in another layout count as a different manifest. Without a
    // manifest in use it is false.
    return ink::contentOf(inUse_ / kManifest) == manifest;
}

bool UpdateFolder::carryOver(const std::string& file, const VersionManifest::File& served) const {
    if (!matches(inUse_ / file, served) || !makeFolderOf(staged_ / file)) return false;
    std::error_code error;
    // Copied, not moved: the update in use has to stay whole until swap.
    return fs::copy_file(inUse_ / file, staged_ / file, fs::copy_options::overwrite_existing, error);
}

fs::path UpdateFolder::draft(const std::string& file) const {
    fs::path place = staged_ / (file + ".part");
    return makeFolderOf(place) ? place : fs::path();
}

bool UpdateFolder::accept(const std::string& file, const VersionManifest::File& served) const {
    const fs::path fresh = draft(file);
    // The final name is given only after the check, so a half-written file never bears it. If
    // draft gave an empty path, nothing matches and the file is refused.
    if (matches(fresh, served)) return move(fresh, staged_ / file);
    ink::log::warning("not what the manifest says: ", file);
    std::error_code error;
    fs::remove(fresh, error);
    return false;
}

bool UpdateFolder::swap() const {
    std::error_code error;
    // Left by a program that ended between the moves below.
    if (!removeAll(aside_)) return false;
    // Otherwise a power cut leaves empty files, and a manifest by which they are up to date. Thousands of them reach
    // the disk sooner together than one by one.
    sync();
    const bool replaces = fs::exists(inUse_, error);
    // The folder aside must be gone by now, as a folder can't be renamed onto one that has files
    // in it. On the first update there is nothing to set aside.
    if (replaces && !move(inUse_, aside_)) return false;
    if (!move(staged_, inUse_)) {
        if (replaces) move(aside_, inUse_);
        return false;
    }
    // The new files are in use already, so a failure here doesn't count; the next swap deletes the
    // folder first.
    removeAll(aside_);
    return true;
}

bool UpdateFolder::keepIfCurrent(std::string_view installedManifest) const {
    std::error_code error;
    if (!fs::exists(inUse_, error)) return false;
    const auto installed = VersionManifest::parse(installedManifest);
    const auto update = VersionManifest::parse(ink::contentOf(inUse_ / kManifest).value_or(""));
    // An update without a readable manifest is deleted. If only the installed manifest is
    // unreadable there is nothing to compare with, and the update stays.
    if (update && (!installed || !replaces(*installed, *update))) return true;
    removeAll(inUse_);
    return false;
}

}  // namespace shanhe
