#pragma once

#include "nodes/Fluent.h"

namespace ink {

/// A picture: a file, or a frame of a loaded sheet. A name that begins with "#" means a sheet's frame only.
class Sprite : public Fluent<Sprite> {
 public:
    Sprite(Engine& engine, std::string_view picture);
    Sprite(Engine& engine, Frame frame);

    /// Shows another picture; the node takes its size.
    void show(std::string_view picture);
    void show(Frame frame);
    const Frame& frame() const { return frame_; }
    const std::string& picture() const { return picture_; }

    /// Brightens what lies below.
    Sprite& glowing(bool glows = true) { return glows_ = glows, *this; }

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    Frame frame_;
    std::string picture_;
    bool glows_ = false;
};

/// Finds a picture as a sprite does.
Frame findFrame(Engine& engine, std::string_view picture);

/// Shows one picture after another on a sprite, each for the same time.
Tween animate(std::vector<Frame> frames, Seconds perFrame);

}  // namespace ink
