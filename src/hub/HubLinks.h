#pragma once

namespace shanhe {

class Scene;

/// What some channels want in the hub besides the game: the players' meeting place, or the notices for parents and
/// about privacy.
void addHubLinks(Scene& hub);

}  // namespace shanhe
