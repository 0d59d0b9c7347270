#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Note.h"

namespace sound {

/// Sounds by their names, each played when its turn comes.
using Album = std::map<std::string, std::function<std::vector<Samples>()>>;

/// Writes NAME.ogg for each into a folder, where others may write too. What the album of this title had there before
/// and has no more goes: the game would still find it. Throws, with the name, when one can't be played or written.
void writeAlbum(const std::filesystem::path& folder, const std::string& title, const Album& album);

}  // namespace sound
