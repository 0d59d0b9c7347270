#pragma once

#include "game/World.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

namespace shanhe {

/// The whole game without a server. A small one has few pixels to draw.
inline StartOptions offScreen(const ink::TemporaryFolder& folder, int width = 960, int height = 640) {
    return {.writable = folder.path(),
            .installed = {folders::kPictures, folders::kData},
            .engine = {{"test", width, height, true}, true, true},
            .settings = {}};
}

}  // namespace shanhe
