/*
 * Keeps at most one open layer of each name over the hub. open puts its own callback in place of
 * the caller's: "delete" clears the entry, and other events go to reported_ with the layer's name.
 */
#include "hub/HubLayers.h"

#include "core/Game.h"
#include "ui/Toast.h"

namespace shanhe {
namespace {

constexpr int kPopupOrder = 9;

}  // namespace

HubLayers::HubLayers(Scene& hub, std::function<void(std::string_view, std::string_view)> reported)
    : hub_(hub), reported_(std::move(reported)) {}

void HubLayers::open(std::string_view name, const LayerArgs& args) {
    if (find(name)) return;
    LayerArgs heard = args;
    // The name is copied into a string, because the view may not outlive this call.
    heard.callback = hub_.guard(std::function([this, name = std::string(name)](std::string_view event) {
        // The layer may still shrink away when the next one of its kind opens.
        if (event == "delete") {
            open_.erase(name);
        } else {
            reported_(name, event);
        }
    }));
    Layer* layer = hub_.game.layers.open(hub_.game, name, hub_, heard);
    if (!layer) return showErrorWindow(hub_, hub_.text("zanweikaiqi"));
    layer->setOrder(kPopupOrder);
    open_[std::string(name)] = ink::Ref<Layer>(*layer);
}

Layer* HubLayers::find(std::string_view name) const {
    const auto layer = open_.find(name);
    return layer == open_.end() ? nullptr : layer->second.get();
}

void HubLayers::close(std::string_view name) {
    Layer* layer = find(name);
    if (!layer) return;
    // The entry goes first, so that find no longer returns the layer while it is being removed.
    open_.erase(open_.find(name));
    layer->removeSelf();
}

}  // namespace shanhe
