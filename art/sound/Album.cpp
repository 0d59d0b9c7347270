#include "Album.h"

#include <fstream>
#include <stdexcept>

#include "OggFile.h"

namespace sound {

void writeAlbum(const std::filesystem::path& folder, const std::string& title, const Album& album) {
    std::filesystem::create_directories(folder);
    const std::filesystem::path list = folder / ("." + title);
    std::ifstream before(list);
    for (std::string name; std::getline(before, name);) {
        if (!album.contains(name)) std::filesystem::remove(folder / (name + ".ogg"));
    }
    before.close();
    // Before the sounds themselves: whoever is stopped meanwhile leaves none that isn't listed.
    std::ofstream now(list);
    for (const auto& [name, play] : album) now << name << '\n';
    now.close();
    if (!now) throw std::runtime_error("can't write " + list.string());

    for (const auto& [name, play] : album) {
        try {
            writeOgg(folder / (name + ".ogg"), play());
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }
    }
}

}  // namespace sound
