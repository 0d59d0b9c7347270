#include "game/LayerList.h"

#include "ui/SubLayers.h"

namespace shanhe {

// `layers.add<MailLayer>("MailLayer");`, a line for each.
void addLayers(SubLayers&) {}

}  // namespace shanhe
