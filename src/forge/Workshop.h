#pragma once

#include <functional>
#include <string>

#include "forge/Outcome.h"
#include "forge/WalkingAvatar.h"
#include "forge/WallBoard.h"
#include "tutorial/FeatureScene.h"

namespace shanhe {

/// What the rooms share in which tokens are worked on: a figure that walks about, the way to the warehouse and to the
/// token shop, the chat, and music of their own.
class Workshop : public FeatureScene {
 public:
    Workshop(Game& game, std::string name, Look look, const char* music);

 protected:
    /// What covers the room but neither the resource bar nor the way back hangs here.
    ink::Node& cover() { return *cover_; }
    /// What stands in the room; a higher one is nearer to the player.
    ink::Node& room() { return *room_; }

    void onEnter() override;
    void onExit() override;
    void layOut() override;
    /// Puts up what is particular to this one.
    virtual void furnish() = 0;

    /// How high the floor reaches in the backdrops' pictures.
    static constexpr float kSmithyFloor = 292, kHallFloor = 258;
    void createHero(ink::Vec2 start, float floor);
    /// After the figure's step.
    virtual void onStep(WalkingAvatar&) {}

    int usable(int lvl) const;
    /// Leads him to the token shop if he likes; `opened` and `closed` tell when.
    void askToBuy(const std::string& question, std::function<void()> closed = {}, std::function<void()> opened = {});
    void sayInBag();
    void report(const char* event, const ink::Value& data);
    void playSfx(const char* key);
    /// Tells the server something; `done` hears a reply, `refused` that there is none to be had.
    void tell(const std::string& request, ink::Value data, std::function<void(const ink::Value&)> done = {},
              std::function<void()> refused = {});

 private:
    void openShop(std::function<void()> closed);

    const char* music_;
    ink::Node* room_ = nullptr;
    ink::Node* cover_ = nullptr;
    ink::Ref<Layer> shop_;
};

}  // namespace shanhe
