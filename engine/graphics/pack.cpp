/*
 * Walks a folder tree and packs each PNG whose packed file is missing, older or has no readable
 * outline. The walk only lists the work; then files left without their PNG are deleted, and
 * several threads draw jobs from a shared counter. The exit code is 2 for a wrong call, 1 if a job
 * failed, else 0.
 */
#include <atomic>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <thread>

#include "base/Log.h"
#include "files/Files.h"
#include "graphics/Image.h"

// Packs every PNG of a folder that has changed, beside it: the game reads that in a fraction of the time.

namespace {

namespace fs = std::filesystem;

bool isFresh(const fs::path& packed, const fs::path& picture) {
    // Equal times count as fresh.
    if (!fs::exists(packed) || fs::last_write_time(packed) < fs::last_write_time(picture)) return false;
    std::string first(ink::Image::kFirstBytes, '\0');
    std::ifstream(packed, std::ios::binary).read(first.data(), static_cast<std::streamsize>(first.size()));
    return ink::Image::outlineOfPacked(first).has_value();
}

void pack(const fs::path& picture, const fs::path& packed) {
    const ink::Image image = ink::Image::decode(ink::contentOf(picture).value_or(""));
    if (!image) throw std::runtime_error("no picture: " + picture.string());
    // Whole or not at all, should the build be stopped.
    const fs::path fresh = packed.string() + ".new";
    std::ofstream out(fresh, std::ios::binary);
    out << image.packed();
    // Closed before the check, because the last buffered bytes are written here and may fail.
    out.close();
    if (!out) throw std::runtime_error("can't write " + fresh.string());
    fs::rename(fresh, packed);
}

}  // namespace

int main(int count, char** words) {
    if (count != 2) return 2;
    std::vector<std::pair<fs::path, fs::path>> jobs;
    std::vector<fs::path> orphans;
    for (const fs::path& file : fs::recursive_directory_iterator(words[1])) {
        if (file.extension() == ".pic" && !fs::exists(fs::path(file).replace_extension(".png")))
            orphans.push_back(file);
        if (file.extension() != ".png") continue;
        const fs::path packed = ink::packedName(file.string());
        if (!isFresh(packed, file)) jobs.emplace_back(file, packed);
    }
    // Deleted after the walk, as the iterator needn't cope with entries that vanish under it.
    for (const fs::path& orphan : orphans) fs::remove(orphan);

    std::atomic<std::size_t> next = 0;
    std::atomic<bool> sound = true;
    std::vector<std::jthread> packers;
    // hardware_concurrency() may return 0, hence at least one thread.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        packers.emplace_back([&] {
            // next++ gives each index to one thread only, so jobs needs no lock while nobody
            // changes it.
            for (std::size_t job; (job = next++) < jobs.size();) {
                if (!ink::guarded("pack", [&] { pack(jobs[job].first, jobs[job].second); })) sound = false;
            }
        });
    }
    // Destroying a jthread joins it, so sound is final when it is read below.
    packers.clear();
    return sound ? 0 : 1;
}
