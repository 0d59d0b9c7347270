#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "ui/Scene.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// The popups and panels that the hub opens, at most one of each kind, and the way of every reply to the one that it is
/// for. A new one is a row of the table in HubLayers.cpp.
class HubLayers {
 public:
    /// `reported` hears what a layer says besides that it was closed.
    HubLayers(Scene& hub, std::function<void(std::string_view layer, std::string_view event)> reported);

    /// Opens a layer unless it is open. One that isn't there yet says so.
    void open(std::string_view name, const LayerArgs& args = {});
    /// Null while it isn't open.
    Layer* find(std::string_view name) const;
    void close(std::string_view name);

    /// The layer that a reply opens; empty when it opens none.
    static std::string_view openedBy(std::string_view message);
    /// Hands a reply to the open layer that takes it; false when there is none.
    bool forward(const ink::Value& message) const;

 private:
    Scene& hub_;
    std::function<void(std::string_view, std::string_view)> reported_;
    std::map<std::string, ink::Ref<Layer>, std::less<>> open_;
};

}  // namespace shanhe
