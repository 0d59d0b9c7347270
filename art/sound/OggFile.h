#pragma once

#include <filesystem>

#include "Note.h"

namespace sound {

/// Writes one channel each as Ogg Vorbis; throws when the file can't be written.
void writeOgg(const std::filesystem::path&, const std::vector<Samples>& channels);

}  // namespace sound
