/*
 * Reads a JSON file and puts its path before any error, since the parser's own message knows only
 * the place within the text.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

namespace sound {

inline nlohmann::json readJson(const std::filesystem::path& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error(path.string() + ": can't be opened");
    try {
        return nlohmann::json::parse(file);
    } catch (const nlohmann::json::exception& error) {
        throw std::runtime_error(path.string() + ": " + error.what());
    }
}

}  // namespace sound
