#pragma once

// What nearly every screen is made of.

#include <chrono>

#include "base/Log.h"
#include "core/Colors.h"
#include "core/Layout.h"
#include "core/TextArgs.h"
#include "core/ZOrders.h"
#include "nodes/ColorLayer.h"
#include "nodes/Label.h"
#include "nodes/NineSlice.h"
#include "nodes/Sprite.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Button.h"
#include "ui/Layer.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

}  // namespace shanhe
