#pragma once

#include "ui/Scene.h"

namespace shanhe {

/// Shows every kind of node, easing, dialog and toast, page by page, for whoever draws or builds screens. The player
/// never comes here: `client --gallery` opens it.
class GalleryScene : public Scene {
 public:
    GalleryScene(Game& game, const ink::Value& params);
};

}  // namespace shanhe
