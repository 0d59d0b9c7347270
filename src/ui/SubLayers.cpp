#include "ui/SubLayers.h"

namespace shanhe {

Layer* SubLayers::open(Game& game, std::string_view name, ink::Node& parent, const LayerArgs& args) {
    const auto make = makers_.find(name);
    return make == makers_.end() ? nullptr : &parent.adopt(make->second(game, args));
}

}  // namespace shanhe
