#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace art {

/// What a program has made in a folder, and from what, so that it makes again only what it must.
class Record {
 public:
    /// Files by their names, each with a seed: a word that changes with all that the file is made from.
    using Seeds = std::map<std::string, std::string>;

    /// The record is a file in the folder. What it has and the seeds don't goes: the game would still find it.
    Record(std::filesystem::path file, Seeds seeds);

    /// Whether this file has to be made: its seed is new, or somebody has deleted or changed it.
    bool lacks(const std::string& name) const { return lacking_.contains(name); }

    /// Every file has been made.
    void close() const;

    /// Names all files in STAMP.d, by which Ninja makes the stamp anew when one of them has gone or changed.
    static void tellNinja(const std::filesystem::path& stamp, const std::vector<Record>& records);

 private:
    std::filesystem::path pathOf(const std::string& name) const;
    void write(const Seeds& seeds) const;

    std::filesystem::path file_;
    Seeds seeds_;
    std::set<std::string> lacking_;
};

}  // namespace art
