#pragma once

#include "nodes/Fluent.h"
#include "nodes/Sprite.h"

namespace shanhe {

/// What floats behind a screen: dust, petals, embers, mist, the light on water. Each mote comes, flies its way and
/// fades; where they are follows from the time alone, so nothing is kept, and no chance is taken from the game's own.
class Drift : public ink::Fluent<Drift> {
 public:
    struct Look {
        const char* mote;
        int count;
        ink::Rect from;  ///< where they appear
        ink::Vec2 way;   ///< how far one flies
        float life;      ///< in seconds
        ink::Size size;  ///< of the largest
        ink::Color color;
        float far = 1;   ///< how large they are at the upper edge, which is further off
        float sway = 0;  ///< to both sides of their way
        float turn = 0;  ///< in degrees
        bool glows = true;
    };

    Drift(ink::Engine& engine, const Look& look);

 protected:
    void draw(ink::Renderer& renderer, const ink::Paint& paint) override;

 private:
    const Look look_;
    const ink::Frame frame_;
};

}  // namespace shanhe
