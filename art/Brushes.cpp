#include "Brushes.h"

#include "Noise.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <regex>

namespace art {
namespace {

namespace fs = std::filesystem;

std::string contentOf(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(in), {});
}

/// These only join the others.
bool joins(const std::string& stem) {
    return stem == "main" || stem == "Kinds" || stem == "Families" || stem == "Brushes";
}

/// Some families are many files with one header between them.
std::string familyOf(const std::string& stem) {
    for (const char* large : {"Portrait", "Emblem", "Spell"}) {
        if (stem.starts_with(large)) return large;
    }
    return stem;
}

void collectKinds(const nlohmann::json& value, std::set<std::string>& kinds) {
    if (value.is_object() && value.contains("kind") && value["kind"].is_string()) kinds.insert(value["kind"]);
    if (value.is_structured()) {
        for (const auto& part : value) collectKinds(part, kinds);
    }
}

}  // namespace

Brushes::Brushes(const fs::path& folder) {
    std::set<fs::path> sources;
    for (const fs::path& place : {folder, folder / "kinds"}) {
        for (const fs::path& file : fs::directory_iterator(place)) {
            if (file.extension() == ".cpp" || file.extension() == ".h") sources.insert(file);
        }
    }
    static const std::regex include(R"re(#include "(\w+)\.h")re");
    for (const fs::path& file : sources) {
        const std::string stem = file.stem(), code = contentOf(file);
        if (joins(stem)) continue;
        if (file.parent_path() == folder) {
            shared_ = shared_ * 31 + art::seedOf(code);
            continue;
        }
        Source& family = families_[familyOf(stem)];
        family.seed = family.seed * 31 + art::seedOf(code);
        for (std::sregex_iterator found(code.begin(), code.end(), include), end; found != end; ++found) {
            const std::string other = (*found)[1];
            if (!joins(other)) family.families.insert(familyOf(other));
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
        if (found == families_.end() || !reached.insert(name).second) continue;
        open.insert(open.end(), found->second.families.begin(), found->second.families.end());
    }
    return reached;
}

std::uint32_t Brushes::seedOf(const Entry& entry) const {
    std::set<std::string> names{entry.kind}, used;
    collectKinds(entry.picture.params, names);
    for (const Kind& kind : kinds()) {
        if (names.contains(kind.name)) used.merge(reachedFrom(kind.family));
    }
    std::uint32_t seed = shared_;
    for (const std::string& family : used) seed = seed * 31 + families_.at(family).seed;
    return seed;
}

}  // namespace art
