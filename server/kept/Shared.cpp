/*
 * Keeps one value per feature in memory, loaded from the JSON files of the folder "shared", and
 * turns it back into a file's name and text for storing.
 */
#include "server/kept/Shared.h"

#include <filesystem>

#include "base/Log.h"
#include "server/kept/Storage.h"

namespace shanhe::server {

Shared::Shared(const Storage& storage) {
    for (const auto& name : storage.list("shared")) {
        // The key is the bare name: "shared/x.json" becomes "x", which file() turns back.
        const auto take = [&](const Value& stored) { values_[std::filesystem::path(name).stem().string()] = stored; };
        if (!storage.read(name, take)) storage.setAside(name);
    }
}

const Value& Shared::operator[](const std::string& feature) const {
    static const Value kNothing;
    const auto found = values_.find(feature);
    return found == values_.end() ? kNothing : found->second;
}

std::pair<std::string, std::string> Shared::file(const std::string& feature) const {
    return {ink::join("shared/", feature, ".json"), ink::toJson((*this)[feature], 1)};
}

}  // namespace shanhe::server
