#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

#include "files/Files.h"
#include "files/UserSettings.h"

/// The game's own data, and a folder to write to that is gone afterwards.
struct GameData {
    GameData() {
        files.mount(DATA_FOLDER);
        files.mount(TRADITIONAL_FOLDER);
    }
    ~GameData() { std::filesystem::remove_all(folder); }
    GameData(const GameData&) = delete;
    GameData& operator=(const GameData&) = delete;

    void put(const std::string& name, const std::string& text) const {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }

    static std::filesystem::path freshFolder() {
        std::string name = std::filesystem::temp_directory_path() / "shanhe-core-XXXXXX";
        return mkdtemp(name.data());
    }

    std::filesystem::path folder = freshFolder();
    ink::Files files{folder};
    ink::UserSettings settings{files};
};
