#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "ui/Layer.h"

namespace shanhe {

/// What a popup or panel gets from the screen that opens it.
struct LayerArgs {
    /// As a rule the `data` of the reply that it shows.
    ink::Value data{};
    /// The page to begin with, if it has several.
    int index = 0;
    /// Hears "delete" when the player has closed the layer, "deleteall" when what it offers is used up, and what else
    /// the layer reports.
    std::function<void(std::string_view event)> callback{};

    void report(std::string_view event) const {
        if (callback) callback(event);
    }
};

/// Popups and panels by name, so that a screen can open another feature's. src/game/LayerList.cpp names them all.
class SubLayers {
 public:
    using Make = std::unique_ptr<Layer> (*)(Game&, const LayerArgs&);

    void add(std::string name, Make make) { makers_[std::move(name)] = make; }
    template <typename T>
    void add(std::string name) {
        add(std::move(name), [](Game& game, const LayerArgs& args) -> std::unique_ptr<Layer> {
            return std::make_unique<T>(game, args);
        });
    }
    bool has(std::string_view name) const { return makers_.contains(name); }

    /// Hangs a new layer on `parent`, until the player closes it. Nothing for one that isn't there yet.
    Layer* open(Game& game, std::string_view name, ink::Node& parent, const LayerArgs& args = {});

 private:
    std::map<std::string, Make, std::less<>> makers_;
};

}  // namespace shanhe
