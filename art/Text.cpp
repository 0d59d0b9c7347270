/*
 * Measures text and turns it into cairo outlines through Pango. The three functions that use fonts
 * take the lock, build a fresh layout with layoutOf, read its extents and, for paths, move the pen
 * so that the text is centred before adding it. characters works on bytes alone and needs no lock.
 */
#include "Text.h"

#include <pango/pangocairo.h>

#include <memory>
#include <mutex>

namespace art {

namespace {

/// Fonts may be opened and closed by one painter at a time.
std::mutex fonts;

using Layout = std::unique_ptr<PangoLayout, decltype(&g_object_unref)>;

// The caller must hold the lock on fonts until the layout is gone. In textPath and inkPath the
// layout is declared after the lock, so it is released first.
Layout layoutOf(cairo_t* cr, const std::string& text, double size) {
    // Of all painters: one of his own would be closed as he ends, while others still write.
    static PangoFontMap* const map = pango_cairo_font_map_new();
    const std::unique_ptr<PangoContext, decltype(&g_object_unref)> context(pango_font_map_create_context(map),
                                                                           g_object_unref);
    pango_cairo_update_context(cr, context.get());
    Layout layout(pango_layout_new(context.get()), g_object_unref);
    PangoFontDescription* font = pango_font_description_from_string("LXGW WenKai Semi-Bold");
    // An absolute size counts in the units of cr and not in typographic points, so no screen
    // resolution comes into it.
    pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font);
    pango_font_description_free(font);
    pango_layout_set_text(layout.get(), text.c_str(), -1);
    return layout;
}

}  // namespace

std::vector<std::string> characters(const std::string& text) {
    std::vector<std::string> result;
    for (char byte : text) {
        // Bytes of the form 10xxxxxx continue a character: in C3 A9 the first begins an "é" and
        // the second is added to it.
        if ((byte & 0xC0) == 0x80 && !result.empty())
            result.back() += byte;
        else
            result.emplace_back(1, byte);
    }
    return result;
}

double advanceOf(const std::string& text, double size) {
    const std::lock_guard lock(fonts);
    // Only there because a layout needs a cairo_t; nothing is drawn on it.
    cairo_surface_t* scrap = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
    cairo_t* cr = cairo_create(scrap);
    PangoRectangle box;
    pango_layout_get_extents(layoutOf(cr, text, size).get(), nullptr, &box);
    cairo_destroy(cr);
    cairo_surface_destroy(scrap);
    return static_cast<double>(box.width) / PANGO_SCALE;
}

void textPath(cairo_t* cr, const std::string& text, double size, double x, double y) {
    const std::lock_guard lock(fonts);
    const Layout layout = layoutOf(cr, text, size);
    PangoRectangle box;
    pango_layout_get_extents(layout.get(), nullptr, &box);
    cairo_move_to(cr, x - box.width / 2.0 / PANGO_SCALE, y - box.height / 2.0 / PANGO_SCALE);
    pango_cairo_layout_path(cr, layout.get());
}

void inkPath(cairo_t* cr, const std::string& character, double size, double x, double y) {
    const std::lock_guard lock(fonts);
    const Layout layout = layoutOf(cr, character, size);
    PangoRectangle ink;
    pango_layout_get_extents(layout.get(), &ink, nullptr);
    // The ink seldom begins at the layout's origin. If it starts 3 to the right and is 20 wide,
    // its middle is at 13, so the pen goes to x - 13.
    cairo_move_to(cr, x - (ink.x + ink.width / 2.0) / PANGO_SCALE, y - (ink.y + ink.height / 2.0) / PANGO_SCALE);
    pango_cairo_layout_path(cr, layout.get());
}

}  // namespace art
