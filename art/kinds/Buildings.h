#pragma once

#include "Ink.h"

/// What halls, towers and walls are put together from: seen from the front, a little from above, in ink and flat
/// colours. x is always the middle; a foot is the lower edge of a part, on which it stands.
namespace art::inked {

struct Tiles {
    Color glaze, trim;
};

/// A tiled roof whose slopes hang through and whose corners turn up.
struct Roof {
    double x, eave;
    double half;   ///< from the middle to a corner of the eaves
    double ridge;  ///< from the middle to an end of the ridge; 0 runs into a point
    double height;
    double lift;  ///< of the corners above the eaves
    Tiles tiles;
};

void roof(cairo_t* cr, const Roof& roof);
/// The beasts that bite into both ends of the ridge.
void ridgeBeasts(cairo_t* cr, const Roof& roof, double size);
/// A golden knob for a roof that runs into a point.
void finial(cairo_t* cr, double x, double foot, double size);

/// A floor of a hall: columns, lit lattice windows and a painted beam under its brackets.
struct Storey {
    double x, foot;
    double half;
    double height;
    int bays = 5;
    bool door = false;  ///< the middle bay stands open
    Color wood = rgb(0xa82a1e);
};

void storey(cairo_t* cr, const Storey& storey);
/// The corbels between a storey's beam and the eaves above it, wider at the top.
void brackets(cairo_t* cr, double x, double foot, double half, double reach, double height, int count);

void railing(cairo_t* cr, double x, double foot, double half, double height, Color color);
/// A stone platform with a balustrade; `stairs` is half the breadth of the steps in its middle.
void terrace(cairo_t* cr, double x, double foot, double half, double height, double stairs);
/// Bricks within a closed line.
void bricks(cairo_t* cr, const Line& body, double size, Color color);
/// Teeth of a wall from one place to another, standing on `foot`.
void battlement(cairo_t* cr, double left, double right, double foot, double size, Color color);
/// An arched gate with open wings and light behind them.
void archway(cairo_t* cr, double x, double foot, double half, double height, Color frame);

void lantern(cairo_t* cr, double x, double top, double size);
/// Its light alone, and the lantern without the light that it throws: for one that sways.
void lanternLight(cairo_t* cr, double x, double top, double size);
void lanternBody(cairo_t* cr, double x, double top, double size);
/// A long flag hung from its upper edge, with one character on it when there is one.
void hangingBanner(cairo_t* cr, double x, double top, double width, double height, Color color,
                   const std::string& sign);
/// A flag on a pole that the wind carries to one side (1 right, -1 left).
void windFlag(cairo_t* cr, double x, double foot, double height, double size, double side, Color color,
              const std::string& sign = {});

}  // namespace art::inked
