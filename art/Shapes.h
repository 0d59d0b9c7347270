#pragma once

#include <cairo.h>

namespace art {

/// Outlines that panels, buttons and frames share. Each adds to the path; the caller fills or strokes.
struct Box {
    double x, y, width, height;

    Box inset(double by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
    double centerX() const { return x + width / 2; }
    double centerY() const { return y + height / 2; }
};

void roundBox(cairo_t* cr, const Box& box, double radius);

/// Corners cut in by a quarter circle, as on lacquered name boards.
void notchedBox(cairo_t* cr, const Box& box, double radius);

/// Slanted ends, as on plaques and ribbons.
void plaqueBox(cairo_t* cr, const Box& box, double cut);

/// Upright sides that run together into a point below, under a slightly arched top.
void shieldBox(cairo_t* cr, const Box& box);

/// The angular spiral of old bronzes in the corner at the top left, `size` points wide. Mirror it for the others.
void fretCorner(cairo_t* cr, double x, double y, double size);

void diamond(cairo_t* cr, double x, double y, double radius);
void star(cairo_t* cr, double x, double y, double radius, int points = 5, double waist = 0.45);

/// Calls `draw` for each corner of the box with the axes turned so that the corner is at the top left, at (0, 0).
template <class Draw>
void eachCorner(cairo_t* cr, const Box& box, Draw draw) {
    for (int corner = 0; corner < 4; ++corner) {
        const bool right = corner & 1, low = corner & 2;
        cairo_save(cr);
        cairo_translate(cr, box.x + (right ? box.width : 0), box.y + (low ? box.height : 0));
        cairo_scale(cr, right ? -1 : 1, low ? -1 : 1);
        draw();
        cairo_restore(cr);
    }
}

}  // namespace art
