#pragma once

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

namespace sound {

inline nlohmann::json readJson(const std::filesystem::path& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error("can't open the file");
    return nlohmann::json::parse(file);
}

}  // namespace sound
