/*
 * Loads the rules from the mounted game data once, on the first call, and hands every later caller
 * in the program the same read-only object.
 */
#pragma once

#include <filesystem>
#include <memory>

#include "files/Files.h"
#include "rules/Rules.h"
#include "support/Folders.h"

namespace shanhe::server {

inline const Rules& testRules() {
    static const auto rules = [] {
        ink::Files data(std::filesystem::temp_directory_path());
        data.mount(folders::kData);
        return std::make_unique<Rules>(data);
    }();
    return *rules;
}

}  // namespace shanhe::server
