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
///         }
///     };
class Popup : public Layer {
 public:
    /// `closed` runs once, when the player closes the popup.
    Popup(Game& game, ink::Size size, std::function<void()> closed = {}, const std::string& picture = "main_pop.png");
    /// For one that others open by name: they hear "delete". `material` is its feature's, such as "bamboo"; lacquer
    /// unless given.
    Popup(Game& game, ink::Size size, const LayerArgs& args, const std::string& material = {});

    /// Shrinks the box away without a word to anybody.
    void removeSelf() override;

    ink::NineSlice& box;

 protected:
    void addTitle(const std::string& words);
    /// A tap on the box closes it too, where nothing else takes it.
    void closeOnAnyTap() { closesOnAnyTap_ = true; }
    /// The box is as good as a page, and sounds like one as it opens.
    void opensAsPage() { sound_ = "QieHuan"; }
    void opensSilently() { sound_.clear(); }
    /// The player wants to leave.
    virtual void leave();

 private:
    std::string heading_ = "main_pop_light.png";
    std::string sound_ = "TanChuang";
    const std::function<void()> closed_;
    bool closesOnAnyTap_ = false;
    bool leaving_ = false;
};

}  // namespace shanhe
