#pragma once

#include "nodes/Fluent.h"

namespace ink {

/// One colour, as large as the screen unless told otherwise. Its colour's alpha counts besides the node's opacity.
class ColorLayer : public Fluent<ColorLayer> {
 public:
    explicit ColorLayer(Engine& engine, Color color = kBlack);

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;
};

}  // namespace ink
