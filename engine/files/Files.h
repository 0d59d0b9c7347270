#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace ink {

/// The game's files as one tree: folders and zip packs mounted read-only, and one folder to write to. No name leads out
/// of what is mounted, whatever dots or slashes it holds.
class Files {
 public:
    explicit Files(std::filesystem::path writable);
    ~Files();
    Files(const Files&) = delete;
    Files& operator=(const Files&) = delete;

    /// Adds a folder or zip pack behind those mounted before. False, with a log line, when it can't be opened.
    bool mount(const std::filesystem::path& folderOrPack);
    void unmountAll();
    /// The folders in which a name is looked for, in this order, in each mounted tree; the tree's top comes last.
    void setSearchFolders(std::vector<std::string> folders);

    bool exists(std::string_view name) const { return find(name).has_value(); }
    std::optional<std::string> read(std::string_view name) const;
    /// Where a file lies; it can be read from any thread until its tree is unmounted.
    struct Place {
        std::size_t tree;
        std::string path;
    };
    struct Found {
        std::size_t name;
        Place place;
    };
    /// One file that may go by several names: of those in the foremost tree that holds any, the first.
    std::optional<Found> findAny(std::span<const std::string> names) const;
    /// At most so many bytes from its beginning on.
    static std::optional<std::string> readAt(const Place& place, std::size_t most = std::string::npos);
    /// File names below a folder of the tree (not deeper), each once, sorted.
    std::vector<std::string> list(std::string_view folder) const;

    const std::filesystem::path& writable() const { return writable_; }
    /// The place of a relative name below the writable folder; nothing for a name that would leave it.
    std::optional<std::filesystem::path> inWritable(std::string_view name) const;
    /// Replaces a file whole or not at all, also when the program dies meanwhile.
    bool write(std::string_view name, std::string_view bytes) const;

 private:
    std::optional<Place> find(std::string_view name) const;

    std::shared_ptr<void> library_;
    std::size_t number_ = 0;
    std::vector<std::pair<std::string, std::string>> mounts_;
    std::vector<std::string> folders_;
    std::filesystem::path writable_;
    mutable std::unordered_map<std::string, std::optional<Place>> found_;
};

/// All of a file outside the trees; nothing when it can't be read.
std::optional<std::string> contentOf(const std::filesystem::path& file);

/// Returns when a file, or the list of what lies in a folder, is on the disk: a power cut takes what isn't.
void writeThrough(const std::filesystem::path& fileOrFolder);

/// Whether a name stays below the folder it is joined to: relative, forward slashes, no empty, "." or ".." piece.
bool staysInside(std::string_view name);

/// The name under which a picture may lie at twice its size: `moon@2x.png` for `moon.png`.
std::string sharpName(std::string_view picture);

/// The name of the same picture as the build packs it, to be read fast: `moon.pic` for `moon.png`.
std::string packedName(std::string_view picture);

}  // namespace ink
