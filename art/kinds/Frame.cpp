#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "../Text.h"
#include "Families.h"
#include "Pictograms.h"

#include <cmath>

namespace art {

namespace {

/// Room around a frame for its shadow.
constexpr double kMargin = 3;

/// The outline that a frame and its stencil share. Reads: outline (box, disc, shield), corner.
void outline(cairo_t* c, const Picture& picture, const Box& box) {
    const std::string name = picture.params.value("outline", "box");
    const double corner = picture.params.value("corner", 10.0);
    if (name == "disc") {
        cairo_arc(c, box.centerX(), box.centerY(), std::min(box.width, box.height) / 2, 0, 2 * M_PI);
    } else if (name == "shield") {
        shieldBox(c, box);
    } else if (name == "notched") {
        notchedBox(c, box, corner);
    } else {
        roundBox(c, box, corner);
    }
}

Mask filled(const Canvas& canvas, const Picture& picture, const Box& box) {
    return canvas.shape([&](cairo_t* c) {
        outline(c, picture, box);
        cairo_fill(c);
    });
}

Mask ringOf(Mask outer, const Mask& inner) {
    outer.without(inner);
    return outer;
}

/// A material of the line's own colour, or one of the house's by name.
Material materialOf(const nlohmann::json& params, const char* key, const char* fallback) {
    const std::string name = params.value(key, fallback);
    if (!name.starts_with('#')) return materialNamed(name);
    const Color color = colorNamed(name);
    return {"", lit(color, 0.28f), color, mix(color, {1, 1, 1, 1}, 0.62f), 0.4f, 0.22f, Texture::stone};
}

/// What shows through a frame; only its shape counts. Reads: outline, corner.
void paintStencil(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    canvas.fill(filled(canvas, picture, {0, 0, picture.width, picture.height}), {1, 1, 1, 1});
}

/// A dark board with lines of gold above and below, for words on a frame.
void paintBoard(Canvas& canvas, const Picture& picture, const Box& box, const Mask& open, float opacity) {
    Mask board = canvas.shape([&](cairo_t* c) {
        cairo_rectangle(c, box.x, box.y, box.width, box.height);
        cairo_fill(c);
    });
    board.times(open);
    const Color ground = colorNamed(picture.params.value("board", "#1a0b0c"));
    canvas.fill(board, [&](float x, float y) {
        const float shine = std::exp(-std::pow((y - static_cast<float>(box.centerY())) / static_cast<float>(box.height) * 3, 2.0f));
        return withAlpha(lit(ground, 0.7f + 0.9f * shine + 0.5f * (cloud(x / 40, y / 3, canvas.seed(), 3) - 0.5f)), opacity);
    });
    Mask lines = canvas.shape([&](cairo_t* c) {
        for (const double y : {box.y, box.y + box.height - 2}) cairo_rectangle(c, box.x, y, box.width, 2);
        cairo_fill(c);
    });
    canvas.lay(lines.times(open), materialNamed("gold"), 0.8f);
}

/// A coloured band between two edges of gold around an open middle. Reads: outline, corner, band (its width), material
/// (or a colour), rim, edge (the rim's width), shade (how dark the opening's edge is), glow, boards (each x, y, width,
/// height and opacity), studs (their radius, in the corners).
void paintFrame(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const double band = params.value("band", 8.0), edge = params.value("edge", std::max(1.2, band * 0.2));
    const Box box = Box{0, 0, picture.width, picture.height}.inset(params.value("margin", kMargin));
    const Mask outer = filled(canvas, picture, box), body = filled(canvas, picture, box.inset(edge));
    const Mask inner = filled(canvas, picture, box.inset(band - edge)), open = filled(canvas, picture, box.inset(band));

    if (params.contains("glow")) canvas.halo(ringOf(outer, open), colorNamed(params["glow"]), 5, 0, 0, 1.6f);
    canvas.halo(ringOf(outer, open), {0, 0, 0, 0.8f}, 2, 0, 1, 1.3f);
    const float depth = static_cast<float>(band) * 0.9f, dark = params.value("shade", 0.6f);
    const Mask soft = open.blurred(depth * canvas.scale());
    canvas.fill(open, [&](float x, float y) {
        return Color{0, 0, 0, dark * (1 - smooth(0.5f, 1.0f, soft.sample(x * canvas.scale(), y * canvas.scale(), true)))};
    });
    for (const auto& board : params.value("boards", nlohmann::json::array()))
        paintBoard(canvas, picture, {board[0], board[1], board[2], board[3]}, open, board[4]);
    canvas.lay(ringOf(body, inner), materialOf(params, "material", "lacquer"), static_cast<float>(band) * 0.35f);
    const Material& rim = materialNamed(params.value("rim", "gold"));
    canvas.lay(ringOf(outer, body), rim, static_cast<float>(edge) * 0.6f);
    canvas.lay(ringOf(inner, open), rim, static_cast<float>(edge) * 0.6f);
    if (const double stud = params.value("studs", 0.0); stud > 0) {
        const Mask corners = canvas.shape([&](cairo_t* c) {
            eachCorner(c, box.inset(band * 0.5), [&] {
                diamond(c, 0, 0, stud);
                cairo_fill(c);
            });
        });
        canvas.halo(corners, {0, 0, 0, 0.8f}, 1.5f, 0, 0.8f);
        canvas.lay(corners, rim, static_cast<float>(stud) * 0.4f);
    }
}

/// The shadow that a shape throws. Reads: outline, corner, soft (how far it fades), opacity.
void paintShadow(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double soft = picture.params.value("soft", 14.0);
    const Mask body = filled(canvas, picture, Box{0, 0, picture.width, picture.height}.inset(soft));
    canvas.halo(body, {0, 0, 0, picture.params.value("opacity", 0.6f)}, static_cast<float>(soft) * 0.8f);
}

constexpr Kind kKinds[] = {{"stencil", paintStencil}, {"shadow", paintShadow}, {"frame", paintFrame}};

}  // namespace

std::span<const Kind> frameKinds() { return kKinds; }

}  // namespace art
