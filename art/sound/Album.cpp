/*
 * Turns an album into Ogg files by way of a Record: the seeds go in, the record tells which files
 * are lacking, and those are played and written. An error leaves before the record is closed and
 * ninja is told.
 */
#include "Album.h"

#include <fstream>
#include <iterator>
#include <stdexcept>

#include "../Record.h"
#include "OggFile.h"

namespace sound {
namespace {

/// The instruments are part of the program.
std::string thisProgram() {
    std::ifstream file("/proc/self/exe", std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

}  // namespace

void writeAlbum(const std::filesystem::path& folder, const std::string& title, const Album& album) {
    const std::hash<std::string> hash;
    const std::size_t player = hash(thisProgram());
    art::Record::Seeds seeds;
    // A new score changes the seed of one file, a new program those of all.
    for (const auto& [name, piece] : album) seeds[name + ".ogg"] = std::to_string(hash(piece.score) ^ player);
    const art::Record record(folder / ("." + title), std::move(seeds));
    for (const auto& [name, piece] : album) {
        const std::string file = name + ".ogg";
        if (!record.lacks(file)) continue;
        try {
            writeOgg(folder / file, piece.play());
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }
    }
    record.close();
    art::Record::tellNinja(folder / ("." + title + ".done"), {record});
}

}  // namespace sound
