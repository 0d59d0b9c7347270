#pragma once

#include <functional>
#include <string>

#include "ui/SubLayers.h"

namespace shanhe {

class SideBar;

/// A page over a scene, as large as the screen, with the resource bar and the way back above all that it holds:
///
///     class LanternLayer : public Page {
///      public:
///         LanternLayer(Game& game, const LayerArgs& args)
///             : Page(game, {.background = "bg_jade.png", .help = "gl_denglong"}, args) {
class Page : public Layer {
 public:
    struct Look {
        /// Empty when the page has another ground.
        std::string background = "bg_lacquer.png";
        /// The text that the help button shows; empty for a page without one.
        std::string help{};
    };

    /// `back` runs when the player wants to leave; whoever opened the page then takes it away.
    Page(Game& game, const Look& look, std::function<void()> back);
    /// For one that others open by name: they hear "delete".
    Page(Game& game, const Look& look, const LayerArgs& args);

 protected:
    void goBack() const { back_(); }

    SideBar* sideBar = nullptr;

 private:
    const std::function<void()> back_;
};

}  // namespace shanhe
