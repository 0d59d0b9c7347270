#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Note.h"

namespace sound {

struct Piece {
    /// All that it is played from.
    std::string score;
    std::function<std::vector<Samples>()> play;
};

/// Sounds by their names.
using Album = std::map<std::string, Piece>;

/// Keeps NAME.ogg for each in a folder, where others may write too. It plays those whose score has changed or whose
/// file has, and all when the program is another. What the album of this title had there before and has no more goes.
/// Throws, with the name, when one can't be played or written.
void writeAlbum(const std::filesystem::path& folder, const std::string& title, const Album& album);

}  // namespace sound
