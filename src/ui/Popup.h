#pragma once

#include <functional>
#include <string>

#include "nodes/NineSlice.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// A box that grows in over the dimmed screen. A tap beside it shrinks it away:
///
///     class LanternPopup : public Popup {
///      public:
///         LanternPopup(Game& game, const LayerArgs& args) : Popup(game, {600, 400}, args) {
///             addTitle(text("denglong"));
///             box.add<Sprite>("lantern.png").at(box.box().center());
class Popup : public Layer {
 public:
    /// `closed` runs once the player has closed the popup and it has gone.
    Popup(Game& game, ink::Size size, std::function<void()> closed = {}, const std::string& picture = "main_pop.png");
    /// For one that others open by name: they hear "delete".
    Popup(Game& game, ink::Size size, const LayerArgs& args);

    /// Shrinks the box away without a word to anybody.
    void removeSelf() override { shrink({}); }

    ink::NineSlice& box;

 protected:
    /// The player wants to leave.
    virtual void leave() { shrink(closed_); }
    void addTitle(const std::string& words);

 private:
    void shrink(std::function<void()> then);

    const std::function<void()> closed_;
    bool leaving_ = false;
};

}  // namespace shanhe
