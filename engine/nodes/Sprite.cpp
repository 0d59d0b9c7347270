/*
 * Finds pictures by name and shows them on a node that takes their size. Both ways of showing meet
 * in show(Frame), which animate() uses as well to change pictures while a tween runs.
 */
#include "nodes/Sprite.h"

#include "base/Log.h"
#include "scene/Engine.h"

namespace ink {

Frame findFrame(Engine& engine, std::string_view picture) {
    const bool onlySheets = picture.starts_with('#');
    // Sheets come first, so a sheet's frame hides a file of the same name.
    if (Frame frame = engine.sheets.frame(picture.substr(onlySheets ? 1 : 0))) return frame;
    // The placeholder tells a player's tester which frame is missing.
    return Frame(engine.textures.get(picture));
}

Sprite::Sprite(Engine& engine, std::string_view picture) : Fluent(engine) {
    show(picture);
}

Sprite::Sprite(Engine& engine, Frame frame) : Fluent(engine) {
    show(std::move(frame));
}

void Sprite::show(std::string_view picture) {
    show(findFrame(engine(), picture));
    // Set last, because showing a frame clears the name.
    picture_ = picture;
}

void Sprite::show(Frame frame) {
    frame_ = std::move(frame);
    picture_.clear();
    setSize(frame_.size());
}

void Sprite::draw(Renderer& renderer, const Paint& paint) {
    if (!frame_) return;
    Paint look = paint;
    look.glow = glows_;
    renderer.draw(frame_, box(), look);
}

Tween animate(std::vector<Frame> frames, Seconds perFrame) {
    return {perFrame * static_cast<double>(frames.size()),
            [frames](Node& node) {
                return [frames, &sprite = dynamic_cast<Sprite&>(node)](Node&, float t) {
                    if (frames.empty()) return;
                    // Of four frames, t = 0.5 gives index 2, and t = 1 gives 4, which the next
                    // line limits to 3. The small addition keeps a product just below a whole
                    // number from showing the previous frame.
                    const auto passed = static_cast<std::size_t>(t * static_cast<float>(frames.size()) + 1e-4f);
                    const Frame& frame = frames[std::min(passed, frames.size() - 1)];
                    if (frame != sprite.frame()) sprite.show(frame);
                };
            },
            [frames, perFrame] {
                // The reverse plays the same frames backwards at the same pace.
                return animate({frames.rbegin(), frames.rend()}, perFrame);
            }};
}

}  // namespace ink
