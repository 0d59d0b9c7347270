#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "ui/Scene.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// The popups and panels that the hub opens, at most one of each kind. Once open, a layer asks and hears the server
/// itself.
class HubLayers {
 public:
    /// `reported` hears what a layer says besides that it was closed.
    HubLayers(Scene& hub, std::function<void(std::string_view layer, std::string_view event)> reported);

    /// Opens a layer unless it is open. One that isn't there yet says so.
    void open(std::string_view name, const LayerArgs& args = {});
    /// Null while it isn't open.
    Layer* find(std::string_view name) const;
    void close(std::string_view name);

 private:
    Scene& hub_;
    std::function<void(std::string_view, std::string_view)> reported_;
    std::map<std::string, ink::Ref<Layer>, std::less<>> open_;
};

}  // namespace shanhe
