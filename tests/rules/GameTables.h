#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>

#include "files/Files.h"
#include "files/UserSettings.h"
#include "support/Folders.h"

/// The game's own tables and texts, with a folder of its own to write to.
struct GameTables {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("rules_tests_" + std::to_string(getpid()));
    ink::Files files{folder / "written"};
    ink::UserSettings settings{files};

    explicit GameTables(const std::filesystem::path& data = folders::kData) { files.mount(data); }
    ~GameTables() { std::filesystem::remove_all(folder); }
};
