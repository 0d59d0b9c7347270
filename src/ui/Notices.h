#pragma once

#include <functional>

#include "core/ZOrders.h"

namespace shanhe {

struct Game;
class Screen;

/// An adviser says that this isn't open yet, and is gone a moment later. One at a time on a scene.
void createAssertExcept(Game& game, int order = 5);

/// What a campaign stage looks like, before its battle; the first touch anywhere takes it away and calls the asker
/// back. One at a time on a scene.
void createFigitingTips(Screen& asker, int chapter, int stage, int order = 100, std::function<void()> callback = {});

}  // namespace shanhe
