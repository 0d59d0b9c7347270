#pragma once

#include "List.h"

#include <filesystem>

namespace art {

/// Sheets, bitmap fonts and particle descriptions: entries that come with a table. Returns false for a plain picture.
bool makeTable(const Entry& entry, const std::filesystem::path& folder);

/// The names of all files that the entry becomes.
std::vector<std::string> filesOf(const Entry& entry);

}  // namespace art
