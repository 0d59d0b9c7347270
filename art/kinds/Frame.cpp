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
        const float shine =
            std::exp(-std::pow((y - static_cast<float>(box.centerY())) / static_cast<float>(box.height) * 3, 2.0f));
        return lit(ground, 0.7f + 0.9f * shine + 0.5f * (cloud(x / 40, y / 3, canvas.seed(), 3) - 0.5f)).alpha(opacity);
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
        return Color{0, 0, 0,
                     dark * (1 - smooth(0.5f, 1.0f, soft.sample(x * canvas.scale(), y * canvas.scale(), true)))};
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

/// The shadow that a shape throws, or its glow. Reads: outline, corner, soft (how far it fades), color, opacity,
/// strength.
void paintShadow(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double soft = picture.params.value("soft", 14.0);
    const Mask body = filled(canvas, picture, Box{0, 0, picture.width, picture.height}.inset(soft));
    Color color = colorNamed(picture.params.value("color", "#000000"));
    color.a = picture.params.value("opacity", 0.6f);
    canvas.halo(body, color, static_cast<float>(soft) * 0.8f, 0, 0, picture.params.value("strength", 1.0f));
}

/// Thorns that stand out from an outline. Reads: outline, corner, length, gap (between two), material, glow.
void paintThorns(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double length = picture.params.value("length", 16.0), gap = picture.params.value("gap", 13.0);
    const Mask thorns = canvas.shape([&](cairo_t* c) {
        outline(c, picture, Box{0, 0, picture.width, picture.height}.inset(length + kMargin));
        cairo_path_t* path = cairo_copy_path_flat(c);
        cairo_new_path(c);
        double x = 0, y = 0, left = gap / 2;
        Dice dice(canvas.seed());
        for (int i = 0; i < path->num_data; i += path->data[i].header.length) {
            const auto& step = path->data[i];
            if (step.header.type == CAIRO_PATH_CLOSE_PATH) continue;
            const auto& end = path->data[i + 1].point;
            const double dx = end.x - x, dy = end.y - y, way = std::hypot(dx, dy);
            for (; step.header.type == CAIRO_PATH_LINE_TO && left < way; left += gap) {
                const double px = x + dx * left / way, py = y + dy * left / way, lean = dice.roll(-0.35f, 0.35f);
                const double outX = dy / way + lean * dx / way, outY = -dx / way + lean * dy / way;
                const double tall = length * dice.roll(0.6f, 1), half = gap * 0.42;
                cairo_move_to(c, px - dx / way * half, py - dy / way * half);
                cairo_line_to(c, px + outX * tall, py + outY * tall);
                cairo_line_to(c, px + dx / way * half, py + dy / way * half);
                cairo_close_path(c);
            }
            left -= step.header.type == CAIRO_PATH_LINE_TO ? way : 0;
            x = end.x;
            y = end.y;
        }
        cairo_path_destroy(path);
        cairo_fill(c);
    });
    if (picture.params.contains("glow")) canvas.halo(thorns, colorNamed(picture.params["glow"]), 4, 0, 0, 1.4f);
    canvas.halo(thorns, {0, 0, 0, 0.8f}, 1.5f, 0, 1);
    canvas.lay(thorns, materialOf(picture.params, "material", "iron"), 2.5f);
}

/// A shape under cracked ice, clear in the middle. Reads: outline, corner, cell (how large the pieces are).
void paintIce(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const float cell = picture.params.value("cell", 38.0f), scale = canvas.scale();
    const Mask body = filled(canvas, picture, Box{0, 0, picture.width, picture.height}.inset(7))
                          .roughened(5 * scale, 9 * scale, canvas.seed());
    const Mask depth = body.blurred(16 * scale);
    canvas.fill(body, [&](float x, float y) {
        // The two nearest middles: where they are equally far, the ice has cracked.
        float first = 9, second = 9, shade = 0;
        const int column = static_cast<int>(std::floor(x / cell)), row = static_cast<int>(std::floor(y / cell));
        for (int i = column - 1; i <= column + 1; ++i) {
            for (int j = row - 1; j <= row + 1; ++j) {
                const float dx = static_cast<float>(i) + grain(i, j, canvas.seed()) - x / cell;
                const float dy = static_cast<float>(j) + grain(i, j, canvas.seed() + 1) - y / cell;
                const float away = std::hypot(dx, dy);
                if (away < first) shade = grain(i, j, canvas.seed() + 2);
                second = std::min(second, std::max(first, away));
                first = std::min(first, away);
            }
        }
        const float crack = 1 - smooth(0.01f, 0.06f, second - first);
        const float rim = 1 - smooth(0.55f, 0.98f, depth.sample(x * scale, y * scale, true));
        const float frost = cloud(x / 7, y / 7, canvas.seed() + 3, 4);
        const Color ice = mix({0.36f, 0.66f, 0.9f, 1}, {0.93f, 0.98f, 1, 1},
                              0.25f + 0.3f * shade + 0.6f * crack + 0.5f * rim * frost);
        return ice.alpha(std::min(0.95f, 0.16f + 0.2f * shade + 0.45f * crack + 0.8f * rim * (0.4f + frost)));
    });
}

constexpr Kind kKinds[] = {{"stencil", paintStencil},
                           {"shadow", paintShadow},
                           {"frame", paintFrame},
                           {"thorns", paintThorns},
                           {"ice", paintIce}};

}  // namespace

std::span<const Kind> frameKinds() {
    return kKinds;
}

}  // namespace art
