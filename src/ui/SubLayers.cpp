/*
 * Finds a maker by name and hangs what it makes on the parent, with a callback that removes the
 * layer on "delete" before the caller hears of it.
 */
#include "ui/SubLayers.h"

namespace shanhe {

Layer* SubLayers::open(Game& game, std::string_view name, ink::Node& parent, const LayerArgs& args) {
    const auto make = makers_.find(name);
    if (make == makers_.end()) return nullptr;
    // The callback has to exist before the layer does, so both share this reference, which stays
    // empty until the layer is adopted.
    const auto opened = std::make_shared<ink::Ref<Layer>>();
    LayerArgs closing = args;
    closing.callback = [opened, callback = args.callback](std::string_view event) {
        if (event == "delete" && *opened) (*opened)->removeSelf();
        if (callback) callback(event);
    };
    auto& layer = parent.adopt(make->second(game, closing));
    *opened = ink::Ref<Layer>(layer);
    return &layer;
}

}  // namespace shanhe
