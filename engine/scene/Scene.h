#pragma once

#include "scene/Node.h"

namespace ink {

/// The top of a tree: as large as the screen, one at a time. Its constructor runs while the old scene still does.
class Scene : public Node {
 public:
    explicit Scene(Engine& engine);
};

}  // namespace ink
