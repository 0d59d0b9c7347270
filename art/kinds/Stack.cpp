#include "../Paper.h"
#include "Families.h"

#include <cmath>

namespace art {

namespace {

/// Pictures laid on each other. Reads: parts, each a picture entry with "at" (its middle as parts of this picture's
/// size, the centre when absent), "turn" (degrees) and "zoom". A part without a text takes this picture's.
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
        cairo_set_source_surface(cr, paper.get(), -cairo_image_surface_get_width(paper.get()) / 2.0,
                                 -cairo_image_surface_get_height(paper.get()) / 2.0);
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
