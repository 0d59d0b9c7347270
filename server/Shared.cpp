/*
 * Reads the JSON files of the writable "shared" folder once, at construction, and hands out each
 * value by its file's stem, or as the name and text of a file for others to write.
 */
#include "server/Shared.h"

#include <filesystem>
#include <fstream>
#include <iterator>

#include "base/Log.h"
#include "files/Files.h"

namespace shanhe::server {
namespace fs = std::filesystem;

Shared::Shared(const ink::Files& files) {
    std::error_code none;
    // With the error code a folder that can't be opened gives an empty range, so no values are
    // kept instead of the start failing.
    for (const auto& entry : fs::directory_iterator(files.writable() / "shared", none)) {
        const auto& path = entry.path();
        if (path.extension() != ".json") continue;
        const bool isSound = ink::guarded(path.string(), [&] {
            std::ifstream file(path, std::ios::binary);
            values_[path.stem().string()] = ink::parseJson(std::string(std::istreambuf_iterator(file), {}));
        });
        // Set aside, or the next change would write over what can still be mended.
        if (!isSound) fs::rename(path, path.string() + ".damaged", none);
    }
}

const Value& Shared::operator[](const std::string& feature) const {
    // The caller gets a reference, so one nil value that outlives the call serves all unknown
    // features.
    static const Value kNothing;
    const auto found = values_.find(feature);
    return found == values_.end() ? kNothing : found->second;
}

std::pair<std::string, std::string> Shared::file(const std::string& feature) const {
    return {ink::join("shared/", feature, ".json"), ink::toJson((*this)[feature], 1)};
}

}  // namespace shanhe::server
