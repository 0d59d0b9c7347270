#include "files/Files.h"

#include <fcntl.h>
#include <physfs.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <fstream>
#include <functional>
#include <iterator>
#include <mutex>

#include "base/Log.h"

namespace ink {
namespace fs = std::filesystem;
namespace {

const char* lastError() {
    return PHYSFS_getErrorByCode(PHYSFS_getLastErrorCode());
}

/// The library is one for the process; it lives as long as the last tree.
std::shared_ptr<void> holdLibrary() {
    static std::mutex mutex;
    static std::weak_ptr<void> held;
    const std::scoped_lock lock(mutex);
    if (auto library = held.lock()) return library;
    if (!PHYSFS_isInit() && !PHYSFS_init(nullptr)) throw std::runtime_error(join("no file system: ", lastError()));
    std::shared_ptr<void> library(&held, [](void*) { PHYSFS_deinit(); });
    held = library;
    return library;
}

/// Returns when the bytes are on the disk: renamed before that, a file may be empty after a power cut.
std::error_code writeThrough(const fs::path& path, std::string_view bytes) {
    const auto last = [](bool isDone) {
        return isDone ? std::error_code() : std::error_code(errno, std::generic_category());
    };
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return last(false);
    auto failed = last(std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size() && std::fflush(file) == 0 &&
                       fsync(fileno(file)) == 0);
    if (const auto closed = last(std::fclose(file) == 0); !failed) failed = closed;
    // Half a file only takes room, and on a full disk others need it.
    if (failed) std::remove(path.c_str());
    return failed;
}

/// Hands out the names of what lies in a folder of the library's tree, one after the other.
void eachFile(const std::string& folder, const std::function<void(const char*)>& take) {
    char** files = PHYSFS_enumerateFiles(folder.c_str());
    for (char** file = files; file && *file; ++file) take(*file);
    PHYSFS_freeList(files);
}

}  // namespace

std::optional<std::string> contentOf(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    // A folder can be opened, and fails only when it is read.
    in.peek();
    if (in.fail()) return {};
    return std::string(std::istreambuf_iterator<char>(in), {});
}

void writeThrough(const fs::path& fileOrFolder) {
    const int opened = open(fileOrFolder.c_str(), O_RDONLY);
    if (opened < 0) return;
    fsync(opened);
    close(opened);
}

bool staysInside(std::string_view name) {
    if (name.empty() || name.find('\\') != name.npos || name.find('\0') != name.npos) return false;
    for (std::size_t at = 0; at <= name.size();) {
        const std::size_t end = std::min(name.find('/', at), name.size());
        const std::string_view piece = name.substr(at, end - at);
        if (piece.empty() || piece == "." || piece == ".." || piece.find(':') != piece.npos) return false;
        at = end + 1;
    }
    return true;
}

std::string sharpName(std::string_view picture) {
    const std::size_t dot = std::min(picture.rfind('.'), picture.size());
    return join(picture.substr(0, dot), "@2x", picture.substr(dot));
}

std::string packedName(std::string_view picture) {
    return join(picture.substr(0, picture.rfind('.')), ".pic");
}

Files::Files(fs::path writable) : library_(holdLibrary()), writable_(std::move(writable)) {
    // Several games may run in one process; each tree hangs at a root of its own.
    static std::atomic<std::size_t> counter = 0;
    number_ = ++counter;
    std::error_code error;
    fs::create_directories(writable_, error);
    if (error) log::warning("can't make the folder ", writable_.string(), ": ", error.message());
}

Files::~Files() {
    unmountAll();
}

bool Files::mount(const fs::path& folderOrPack) {
    const std::string at = join("tree", number_, '/', mounts_.size());
    std::error_code error;
    const fs::path real = fs::canonical(folderOrPack, error);
    if (error) return log::warning("can't open ", folderOrPack.string(), ": ", error.message()), false;
    // Each tree reaches the folder through a name of its own: the library would keep only the first mount of a name.
    std::string spelled = real.string();
    spelled.insert(0, number_, '/');
    if (!PHYSFS_mount(spelled.c_str(), at.c_str(), 1)) {
        return log::warning("can't open ", folderOrPack.string(), ": ", lastError()), false;
    }
    mounts_.emplace_back(std::move(spelled), at);
    found_.clear();
    return true;
}

void Files::unmountAll() {
    for (const auto& [name, at] : mounts_) PHYSFS_unmount(name.c_str());
    mounts_.clear();
    found_.clear();
}

void Files::setSearchFolders(std::vector<std::string> folders) {
    folders_ = std::move(folders);
    found_.clear();
}

std::optional<Files::Place> Files::find(std::string_view name) const {
    if (!staysInside(name)) return {};
    // To look for each name in every folder asks the disk hundreds of times, most of all for one that lies nowhere.
    const bool isNew = found_.empty();
    for (std::size_t tree = 0; isNew && tree < mounts_.size(); ++tree) {
        const std::string& at = mounts_[tree].second;
        const auto learn = [&](const std::string& folder) {
            eachFile(folder, [&](const char* file) { found_.emplace(file, Place{tree, join(folder, '/', file)}); });
        };
        for (const std::string& folder : folders_) learn(join(at, '/', folder));
        learn(at);
    }
    std::string key(name);
    if (auto known = found_.find(key); known != found_.end()) return known->second;
    const bool listed = key.find('/') == key.npos;
    std::optional<Place> place;
    for (std::size_t tree = 0; tree < mounts_.size() && !place; ++tree) {
        const std::string& at = mounts_[tree].second;
        const auto tryAt = [&](const std::string& path) {
            if (!place && PHYSFS_exists(path.c_str())) place = {tree, path};
        };
        for (const std::string& folder : folders_) {
            if (!listed) tryAt(join(at, '/', folder, '/', name));
        }
        tryAt(join(at, '/', name));
    }
    found_.emplace(std::move(key), place);
    return place;
}

std::optional<std::string> Files::read(std::string_view name) const {
    const auto place = find(name);
    return place ? readAt(*place) : std::nullopt;
}

std::optional<Files::Found> Files::findAny(std::span<const std::string> names) const {
    std::optional<Found> first;
    for (std::size_t i = 0; i < names.size() && !(first && first->place.tree == 0); ++i) {
        auto place = find(names[i]);
        if (place && (!first || place->tree < first->place.tree)) first = Found{i, std::move(*place)};
    }
    return first;
}

std::optional<std::string> Files::readAt(const Place& place, std::size_t most) {
    PHYSFS_File* file = PHYSFS_openRead(place.path.c_str());
    if (!file) return {};
    const auto length = static_cast<std::size_t>(std::max<PHYSFS_sint64>(0, PHYSFS_fileLength(file)));
    std::string bytes(std::min(length, most), '\0');
    const auto count = PHYSFS_readBytes(file, bytes.data(), bytes.size());
    PHYSFS_close(file);
    if (count != static_cast<PHYSFS_sint64>(bytes.size())) {
        return log::warning("can't read ", place.path, ": ", lastError()), std::nullopt;
    }
    return bytes;
}

std::vector<std::string> Files::list(std::string_view folder) const {
    std::vector<std::string> names;
    for (const auto& [archive, at] : mounts_) {
        eachFile(join(at, '/', folder), [&](const char* file) { names.emplace_back(file); });
    }
    std::ranges::sort(names);
    names.erase(std::ranges::unique(names).begin(), names.end());
    return names;
}

std::optional<fs::path> Files::inWritable(std::string_view name) const {
    return staysInside(name) ? std::optional(writable_ / name) : std::nullopt;
}

bool Files::write(std::string_view name, std::string_view bytes) const {
    const auto place = inWritable(name);
    if (!place) return log::warning("refused to write ", name), false;
    std::error_code error;
    fs::create_directories(place->parent_path(), error);
    const fs::path fresh = place->string() + ".new";
    error = writeThrough(fresh, bytes);
    if (!error) fs::rename(fresh, *place, error);
    if (error) return log::warning("can't write ", place->string(), ": ", error.message()), false;
    // Until then the renamed file may be gone after a power cut.
    writeThrough(place->parent_path());
    return true;
}

}  // namespace ink
