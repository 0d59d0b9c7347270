/*
 * Turns the painter's sources into numbers. The constructor does all the reading: sources directly
 * in the art folder fold into one shared seed, and those below kinds/ into one seed for each
 * family, along with the families they include. A query then gathers the kinds an entry names,
 * follows the includes from their families and folds the seeds found into the shared one. Changes
 * made to a source after construction go unseen.
 */
#include "Brushes.h"

#include "Noise.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <regex>
#include <stdexcept>

namespace art {
namespace {

namespace fs = std::filesystem;

std::string contentOf(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(in), {});
}

/// These only join the others.
bool joins(const std::string& stem) {
    // A change in a file with one of these stems alters no seed, since sourcesAmong passes it
    // over.
    return stem == "main" || stem == "Kinds" || stem == "Families" || stem == "Brushes" || stem == "Record";
}

/// A file in kinds/ is a family of its own, a folder one of many files. What stands above them is none.
std::string familyOf(const fs::path& file, const fs::path& kinds) {
    // "kinds/Panel.cpp" gives "Panel" and "kinds/emblem/Emblem.h" gives "emblem". A path above
    // kinds/ gives "..", which reachedFrom finds in no family and drops.
    return file.lexically_relative(kinds).begin()->stem();
}

/// In the same order on every machine.
template <class Entries>
std::set<fs::path> sourcesAmong(const Entries& entries) {
    // Directory iterators promise no order, yet the seeds depend on it, as each step multiplies by
    // 31 before adding.
    std::set<fs::path> sources;
    for (const fs::path& file : entries) {
        if ((file.extension() == ".cpp" || file.extension() == ".h") && !joins(file.stem())) sources.insert(file);
    }
    return sources;
}

// Goes down to any depth, so a picture made of others depends on their brushes too.
void collectKinds(const nlohmann::json& value, std::set<std::string>& kinds) {
    if (value.is_object() && value.contains("kind") && value["kind"].is_string()) kinds.insert(value["kind"]);
    if (value.is_structured()) {
        for (const auto& part : value) collectKinds(part, kinds);
    }
}

}  // namespace

Brushes::Brushes(const fs::path& folder) {
    for (const fs::path& file : sourcesAmong(fs::directory_iterator(folder)))
        shared_ = shared_ * 31 + art::seedOf(contentOf(file));
    static const std::regex include(R"re(#include "([\w./]+)")re");
    // Both this and the include paths are normalised, so that "kinds/emblem/../Panel.h" counts as
    // Panel.
    const fs::path kinds = (folder / "kinds").lexically_normal();
    for (const fs::path& file : sourcesAmong(fs::recursive_directory_iterator(kinds))) {
        const std::string code = contentOf(file);
        Source& family = families_[familyOf(file, kinds)];
        family.seed = family.seed * 31 + art::seedOf(code);
        for (std::sregex_iterator found(code.begin(), code.end(), include), end; found != end; ++found) {
            const fs::path other = (file.parent_path() / (*found)[1].str()).lexically_normal();
            if (!joins(other.stem())) family.families.insert(familyOf(other, kinds));
        }
    }
}

std::set<std::string> Brushes::reachedFrom(const std::string& family) const {
    std::set<std::string> reached;
    std::vector<std::string> open{family};
    while (!open.empty()) {
        const std::string name = open.back();
        open.pop_back();
        const auto found = families_.find(name);
        // A name already reached is dropped here, so families that include each other don't loop
        // forever.
        if (found == families_.end() || !reached.insert(name).second) continue;
        open.insert(open.end(), found->second.families.begin(), found->second.families.end());
    }
    return reached;
}

std::uint32_t Brushes::seedOf(const Entry& entry) const {
    std::set<std::string> names{entry.kind}, used;
    collectKinds(entry.picture.params, names);
    for (const Kind& kind : kinds()) {
        if (!names.contains(kind.name)) continue;
        // Its pictures would never be painted anew.
        if (!families_.contains(kind.family))
            throw std::runtime_error(std::string("kinds/ has no ") + kind.family + ", which Kinds.cpp names");
        used.merge(reachedFrom(kind.family));
    }
    // The set holds each family once and sorted by name, so the seed doesn't hang on the order of
    // discovery. An entry that names no known kind gets the shared seed alone.
    std::uint32_t seed = shared_;
    for (const std::string& family : used) seed = seed * 31 + families_.at(family).seed;
    return seed;
}

}  // namespace art
