#pragma once

namespace shanhe {

class SubLayers;

/// Names every popup and panel that a screen of another feature opens.
void addLayers(SubLayers& layers);

}  // namespace shanhe
