#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "base/Clock.h"
#include "base/Geometry.h"
#include "graphics/Image.h"
#include "graphics/Texture.h"

namespace ink {

class Pages;
class Window;

/// How a node is painted: what its ancestors and its own settings add up to.
struct Paint {
    Transform transform;
    Color color = kWhite;
    bool grey = false;
    /// Brightens what lies below instead of covering it.
    bool glow = false;
};

/// Draws textured quads, as many as possible at once.
class Renderer {
 public:
    Renderer(const Window& window, Pages& pages);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// `screen` is the size in points that is drawn as large as the window allows.
    void begin(Size screen);
    void end();
    /// Lets nodes paint the letters that a frame of theirs needs, and draws nothing. True when all was done in the time
    /// given; what is done counts for the next try.
    bool rehearse(Size screen, Seconds most, const std::function<void()>& draw);
    /// The last frame as a picture.
    Image capture() const;
    /// Pixels a point, by which text is drawn sharp.
    float density() const { return density_; }
    /// The point of the screen under a pixel of the window, counted from its lower left corner.
    Vec2 pointAt(Vec2 pixel) const { return (pixel - corner_) * (1 / density_); }
    int drawCalls() const { return drawCalls_; }

    /// A part of a texture (in its pixels) stretched over a box of the node.
    void draw(const Texture& texture, const Rect& part, const Rect& box, const Paint& paint);
    void draw(const Frame& frame, const Rect& box, const Paint& paint) {
        draw(*frame.texture, frame.pixels, frame.inside(box), paint);
    }
    void fill(const Rect& box, const Paint& paint);
    /// Four corners of their own: bottom left, bottom right, top left, top right.
    void quad(const Texture& texture, const Rect& part, const std::array<Vec2, 4>& corners, const Paint& paint);

    /// Whether any of a box can be seen: not when it lies beside the screen or what clips it.
    bool shows(const Rect& box, const Paint& paint) const;

    /// Until pop, only what lies inside the box (in points of the screen) is drawn.
    void pushClip(const Rect& box);
    void popClip();

    /// Until pop, what is drawn shows as much as the shape does there where it lies. Masks nest.
    void pushMask(const Frame& shape, const Rect& box, const Paint& paint);
    void pushMask(const Rect& box, const Paint& paint);
    void popMask();

 private:
    struct Vertex {
        float x, y, u, v;
        std::array<std::uint8_t, 4> color;
    };
    struct Mask {
        unsigned page;
        /// From the screen to the page, where sides count as 1.
        Transform toPage;
        Rect part;
    };
    struct Program {
        unsigned id = 0;
        int screen = 0;
        int toPage = 0;
        int part = 0;
    };
    /// What all quads that are drawn at once have in common, besides the masks.
    struct State {
        unsigned page = 0;
        bool grey = false;
        Rect clip;
        bool operator==(const State&) const = default;
    };
    static constexpr std::size_t kMostMasks = 3;

    using Time = std::chrono::steady_clock;

    void aim(Size screen);
    const Program& program();
    void flush();
    void applyClip() const;

    const Window& window_;
    std::shared_ptr<const Texture> white_;
    std::vector<Vertex> vertices_;
    State state_;
    /// The screen, and the clips within it.
    std::vector<Rect> clips_{{}};
    std::vector<Mask> masks_;
    /// By the number of masks, then plain and grey; made when they are first needed.
    std::array<std::array<Program, 2>, kMostMasks + 1> programs_;
    Size screen_;
    Size pixels_;
    float density_ = 1;
    Vec2 corner_;
    std::optional<Time::time_point> rehearsalEnds_;
    int drawCalls_ = 0;
    int frameDrawCalls_ = 0;
    unsigned vertexBuffer_ = 0;
    unsigned indexBuffer_ = 0;
};

}  // namespace ink
