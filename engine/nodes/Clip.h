#pragma once

#include "nodes/Fluent.h"

namespace ink {

/// Shows what hangs on it only inside its box, or inside the shape of a picture. Touches outside reach none of it.
class Clip : public Fluent<Clip> {
 public:
    explicit Clip(Engine& engine, Size size = {});
    /// The picture isn't drawn itself: what hangs here shows where it is opaque.
    Clip(Engine& engine, std::string_view shape);

    bool lets(Vec2 onScreen) const override { return Node::hit(onScreen); }
    void visit(Renderer& renderer, const Paint& parent) override;

 private:
    Frame shape_;
};

}  // namespace ink
