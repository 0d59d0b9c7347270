#pragma once

#include <array>
#include <vector>

#include "base/Geometry.h"
#include "graphics/Texture.h"

namespace ink {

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
    explicit Renderer(const Window& window);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// `screen` is the size in points that is drawn as large as the window allows.
    void begin(Size screen);
    void end();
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

    /// Until pop, only what lies inside the box (in points of the screen) is drawn.
    void pushClip(const Rect& box);
    void popClip();

    /// What is drawn between beginMask and endMask isn't shown: its opaque pixels are where later drawing shows, until
    /// popMask. Masks nest.
    void beginMask();
    void endMask();
    void popMask();

 private:
    enum class Shade { plain, grey, mask };
    struct Program {
        unsigned id = 0;
        int screen = -1;
    };
    struct Vertex {
        float x, y, u, v;
        std::array<std::uint8_t, 4> color;
    };

    void flush();
    void applyClip();
    void applyMask() const;

    const Window& window_;
    std::unique_ptr<Texture> white_;
    std::vector<Vertex> vertices_;
    const Texture* texture_ = nullptr;
    std::vector<Rect> clips_;
    int masks_ = 0;
    bool masking_ = false;
    Shade shade_ = Shade::plain;
    std::array<Program, 3> programs_;
    Size screen_;
    Size pixels_;
    float density_ = 1;
    Vec2 corner_;
    int drawCalls_ = 0;
    int frameDrawCalls_ = 0;
    unsigned vertexBuffer_ = 0;
    unsigned indexBuffer_ = 0;
};

}  // namespace ink
