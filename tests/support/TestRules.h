/*
 * Builds the rules from the data folders on the first call and hands the same object to later
 * callers, which saves reading the files again.
 */
#pragma once

#include <filesystem>
#include <memory>

#include "files/Files.h"
#include "rules/Rules.h"
#include "server/world/Words.h"
#include "support/Folders.h"

namespace shanhe {

inline const Rules& testRules() {
    static const auto rules = [] {
        ink::Files data(std::filesystem::temp_directory_path());
        data.mount(folders::kData);
        data.mount(folders::kTraditional);
        server::readWords(data);
        return std::make_unique<Rules>(data);
    }();
    return *rules;
}

}  // namespace shanhe
