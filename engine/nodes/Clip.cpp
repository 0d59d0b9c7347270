/*
 * Limits the drawing of a node's children to its box or to a picture's shape: visit pushes the
 * limit, lets Node::visit draw, and pops the same kind of limit again.
 */
#include "nodes/Clip.h"

#include "nodes/Sprite.h"

namespace ink {

Clip::Clip(Engine& engine, Size size) : Fluent(engine) {
    setSize(size);
}

Clip::Clip(Engine& engine, std::string_view shape) : Fluent(engine), shape_(findFrame(engine, shape)) {
    setSize(shape_.size());
}

void Clip::visit(Renderer& renderer, const Paint& parent) {
    if (!visible()) return;
    const Paint paint{parent.transform * toParent()};
    const bool upright = paint.transform.b == 0 && paint.transform.c == 0;
    // With b and c at 0 the box is still a rectangle along the screen's axes; turned boxes and
    // shapes need a mask.
    if (upright && !shape_) {
        renderer.pushClip(paint.transform.box(box()));
        Node::visit(renderer, parent);
        renderer.popClip();
        return;
    }
    const Transform inverse = paint.transform.inverted();
    // Turned edgewise it shows nothing.
    if (inverse.a == 0 && inverse.b == 0) return;
    if (shape_) {
        renderer.pushMask(shape_, box(), paint);
    } else {
        renderer.pushMask(box(), paint);
    }
    Node::visit(renderer, parent);
    renderer.popMask();
}

}  // namespace ink
