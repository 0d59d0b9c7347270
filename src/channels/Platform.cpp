#include "channels/Platform.h"

#include "core/Host.h"
#include "graphics/Textures.h"
#include "player/Database.h"

namespace shanhe {

void Platform::releaseCaches() {
    if (host_.platform == "ios") textures_.releaseUnused();
}

void Platform::exitGame() {
    // The file closes with the program; what was changed must be in it before.
    database_.commit();
    end_();
}

}  // namespace shanhe
