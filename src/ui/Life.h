#pragma once

#include <string_view>

#include "base/Clock.h"
#include "scene/Node.h"

namespace shanhe {

/// Hangs on a backdrop what moves in it: lanterns, banners and ships, dust and mist, the light on its water. All of it
/// lies behind the screen's own things.
void enliven(ink::Node& backdrop, std::string_view picture);

/// Lets a large portrait breathe: its chest and head rise a little, its lower edge stays. Place and size it before.
void breathe(ink::Node& portrait);

/// Lets a thing float up and down for good, each way in this time.
void hover(ink::Node& thing, float height, ink::Seconds time);

}  // namespace shanhe
