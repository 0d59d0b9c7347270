#include "../Paper.h"
#include "Families.h"

#include <cmath>
#include <vector>

namespace art {

namespace {

/// Lets what was painted around the origin thin out towards its sides, its top and its foot.
void melt(cairo_t* cr, double width, double height, const std::vector<double>& reach) {
    const auto fade = [&](double x, double y, double begin, double end) {
        cairo_pattern_t* veil = cairo_pattern_create_linear(-x, -y, x, y);
        cairo_pattern_add_color_stop_rgba(veil, 0, 0, 0, 0, begin > 0 ? 0 : 1);
        cairo_pattern_add_color_stop_rgba(veil, begin, 0, 0, 0, 1);
        cairo_pattern_add_color_stop_rgba(veil, 1 - end, 0, 0, 0, 1);
        cairo_pattern_add_color_stop_rgba(veil, 1, 0, 0, 0, end > 0 ? 0 : 1);
        cairo_set_operator(cr, CAIRO_OPERATOR_DEST_IN);
        cairo_set_source(cr, veil);
        cairo_paint(cr);
        cairo_pattern_destroy(veil);
    };
    fade(width / 2, 0, reach.at(0), reach.at(0));
    fade(0, height / 2, reach.at(1), reach.at(2));
}

/// Pictures laid on each other. Reads: parts, each a picture entry with "at" (its middle as parts of this picture's
/// size, the centre when absent), "turn" (degrees), "zoom" and "melt" (how far in its sides, top and foot are still
/// clear, as parts of its size). A part without a text takes this picture's.
void paintStack(cairo_t* cr, const Picture& picture) {
    for (const auto& line : picture.params.at("parts")) {
        Entry part;
        part.kind = line.at("kind");
        part.picture = {line.value("name", picture.name), picture.width, picture.height, line};
        if (line.contains("size")) {
            part.picture.width = line["size"].at(0);
            part.picture.height = line["size"].at(1);
        }
        if (!line.contains("text") && picture.params.contains("text"))
            part.picture.params["text"] = picture.params["text"];
        const Paper paper = paintPicture(part);
        const double zoom = line.value("zoom", 1.0) / part.scale;
        cairo_save(cr);
        const auto at = line.value("at", std::vector<double>{0.5, 0.5});
        cairo_translate(cr, picture.width * at.at(0), picture.height * at.at(1));
        cairo_rotate(cr, line.value("turn", 0.0) * M_PI / 180);
        cairo_scale(cr, zoom, zoom);
        const double width = cairo_image_surface_get_width(paper.get()),
                     height = cairo_image_surface_get_height(paper.get());
        cairo_push_group(cr);
        cairo_set_source_surface(cr, paper.get(), -width / 2, -height / 2);
        cairo_paint(cr);
        if (line.contains("melt")) melt(cr, width, height, line["melt"]);
        cairo_pop_group_to_source(cr);
        cairo_paint_with_alpha(cr, line.value("opacity", 1.0));
        cairo_restore(cr);
    }
}

constexpr Kind kKinds[] = {{"stack", paintStack}};

}  // namespace

std::span<const Kind> stackKinds() {
    return kKinds;
}

}  // namespace art
