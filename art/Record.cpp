/*
 * Remembers by a text file which files of a folder are up to date. The constructor compares the
 * old list with the new seeds, deletes what is no longer wanted and notes what is lacking. The
 * caller then makes whatever lacks() names and calls close(), which writes the true seeds. Times
 * count as well as seeds, so the record has to be written after the files.
 */
#include "Record.h"

#include <fstream>
#include <stdexcept>

namespace art {

namespace fs = std::filesystem;

namespace {

Record::Seeds read(const fs::path& file) {
    Record::Seeds seeds;
    std::ifstream in(file);
    // A line is a seed, a space and a name up to the line's end, so names may hold spaces but
    // seeds may not. A missing file gives an empty map.
    for (std::string seed, name; in >> seed && std::getline(in >> std::ws, name);) seeds[name] = seed;
    return seeds;
}

void finish(std::ofstream& out, const fs::path& file) {
    // Closing writes out what is still buffered, so a full disk shows up in the check below.
    out.close();
    if (!out) throw std::runtime_error("can't write " + file.string());
}

}  // namespace

Record::Record(fs::path file, Seeds seeds) : file_(std::move(file)), seeds_(std::move(seeds)) {
    fs::create_directories(file_.parent_path());
    const Seeds before = read(file_);
    for (const auto& [name, seed] : before) {
        if (!seeds_.contains(name)) fs::remove(pathOf(name));
    }
    Seeds standing = seeds_;
    for (auto& [name, seed] : standing) {
        // A file newer than the record was changed after the last close() and is made again, even
        // if its seed is the same.
        const auto old = before.find(name);
        const bool stands = old != before.end() && old->second == seed && fs::exists(pathOf(name)) &&
                            fs::last_write_time(pathOf(name)) <= fs::last_write_time(file_);
        if (stands) continue;
        lacking_.insert(name);
        seed = "unfinished";
    }
    // Whoever is stopped meanwhile leaves nothing that isn't listed, and makes the rest anew.
    write(standing);
}

void Record::close() const {
    for (const std::string& name : lacking_) {
        // Every build would look for it in vain.
        if (!fs::exists(pathOf(name))) throw std::runtime_error("nothing has made " + pathOf(name).string());
    }
    write(seeds_);
}

void Record::tellNinja(const fs::path& stamp, const std::vector<Record>& records) {
    const auto quoted = [](std::string path) {
        for (std::size_t at = 0; (at = path.find(' ', at)) != path.npos; at += 2) path.insert(at, 1, '\\');
        return path;
    };
    const fs::path file = stamp.string() + ".d";
    std::ofstream out(file);
    out << quoted(stamp) << ':';
    for (const Record& record : records) {
        for (const auto& [name, seed] : record.seeds_) out << " \\\n " << quoted(record.pathOf(name));
    }
    out << '\n';
    finish(out, file);
}

fs::path Record::pathOf(const std::string& name) const {
    return file_.parent_path() / name;
}

void Record::write(const Seeds& seeds) const {
    std::ofstream out(file_);
    for (const auto& [name, seed] : seeds) out << seed << ' ' << name << '\n';
    finish(out, file_);
}

}  // namespace art
