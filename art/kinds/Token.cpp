/*
 * Paints two kinds of picture, a token and a band across a corner, each through an Insignia built
 * from the cairo context and the picture. A token takes its shapes from the constant table kPlates
 * by the name in the plate parameter and lays them from back to front, so the order of the calls
 * decides what covers what. The band is one fixed shape. Colours and materials come from the
 * picture's parameters, and nothing is kept from one call to the next.
 */
#include "Families.h"
#include "Insignia.h"

#include <map>

namespace art {

namespace {

using inked::sharp;

// The rows of kPlates fill this by position, so a field that is moved or added must be moved or
// added in each row too. An ornament that names no material there keeps the default of Ornament.
struct Plate {
    Half body;
    std::vector<Ornament> behind;
    std::vector<Ornament> before;
    /// Where the sign stands, and how large.
    double sign;
    double size;
};

/// The higher the rank, the richer: a slip of wood on its cord, a gate's arch, a cloud, a tiger, a bull's horns, wings.
const std::map<std::string, Plate> kPlates = {
    {"slip",
     {{{0, -0.66}, {0.40, -0.65}, {0.50, -0.56}, {0.50, 0.78}, {0.42, 0.88}, {0, 0.89}},
      {{{{0, -0.97}, {0.16, -0.92}, {0.20, -0.76}, {0.10, -0.60}, {0, -0.56}}, "flame"}},
      {{{{0, -0.60}, {0.07, -0.53}, {0, -0.46}}, "iron"}},
      0.16,
      0.86}},
    {"arch",
     {{{0, -0.90}, {0.42, -0.76}, {0.62, -0.40}, {0.58, 0.10}, {0.66, 0.60, sharp}, {0.32, 0.72}, {0, 0.95, sharp}},
      {},
      {{{{0, -0.97, sharp}, {0.12, -0.80}, {0, -0.63, sharp}}, "flame"}},
      0.08,
      0.88}},
    {"cloud",
     {{{0, -0.52}, {0.48, -0.50}, {0.60, -0.30}, {0.56, 0.20}, {0.64, 0.66, sharp}, {0.30, 0.75}, {0, 0.94, sharp}},
      {{{{0, -0.98},
         {0.22, -0.90},
         {0.27, -0.72},
         {0.48, -0.82},
         {0.74, -0.68},
         {0.76, -0.42},
         {0.56, -0.28},
         {0, -0.28}}}},
      {{{{0, -0.86}, {0.10, -0.74}, {0, -0.62}}, "jade"}},
      0.14,
      0.84}},
    {"tiger",
     {{{0, -0.54}, {0.40, -0.56}, {0.68, -0.36}, {0.72, 0.06}, {0.58, 0.56}, {0.28, 0.85}, {0, 0.93}},
      {{{{0.30, -0.58}, {0.44, -0.86}, {0.76, -0.97, sharp}, {0.88, -0.70}, {0.76, -0.36}}},
       {{{0.48, -0.58}, {0.56, -0.76}, {0.74, -0.84, sharp}, {0.76, -0.66}, {0.66, -0.46}}, "flame"},
       {{{0, -0.95}, {0.30, -0.87}, {0.44, -0.60}, {0.30, -0.36}, {0, -0.36}}}},
      {{{{0, -0.86}, {0.13, -0.84}, {0.20, -0.78, sharp}, {0, -0.79}}, "ink"},
       {{{0, -0.70}, {0.17, -0.68}, {0.26, -0.60, sharp}, {0, -0.62}}, "ink"}},
      0.16,
      0.84}},
    {"horns",
     {{{0, -0.66, sharp},
       {0.30, -0.54},
       {0.62, -0.58, sharp},
       {0.58, -0.16},
       {0.62, 0.26},
       {0.40, 0.70},
       {0, 0.96, sharp}},
      {{{{0, -0.80, sharp},
         {0.20, -0.66},
         {0.52, -0.70},
         {0.72, -0.97, sharp},
         {0.88, -0.66},
         {0.72, -0.34},
         {0, -0.26}}}},
      {{{{0, -0.92, sharp}, {0.13, -0.70}, {0, -0.46, sharp}}, "flame"}},
      0.10,
      0.84}},
    {"wings",
     {{{0, -0.62, sharp},
       {0.26, -0.52},
       {0.54, -0.56, sharp},
       {0.52, -0.10},
       {0.54, 0.30},
       {0.34, 0.70},
       {0, 0.96, sharp}},
      {{{{0.36, 0.10}, {0.60, 0.14}, {0.84, 0.06, sharp}, {0.74, 0.30}, {0.40, 0.44}}},
       {{{0.34, -0.14}, {0.62, -0.16}, {0.88, -0.32, sharp}, {0.78, 0.04}, {0.40, 0.20}}},
       {{{0.28, -0.36}, {0.54, -0.56}, {0.87, -0.94, sharp}, {0.84, -0.46}, {0.62, -0.14}, {0.36, -0.04}}},
       {{{0, -0.99, sharp}, {0.10, -0.80}, {0.34, -0.90, sharp}, {0.34, -0.50}, {0, -0.40}}}},
      {{{{0, -0.80}, {0.10, -0.68}, {0, -0.56}}, "flame"}},
      0.12,
      0.76}},
};

/// A general's token: his rank's character on a plate. Reads: plate, text, rim, field, sign (materials), glow.
void paintToken(cairo_t* cr, const Picture& picture) {
    Insignia token(cr, picture);
    const auto& params = picture.params;
    // A missing parameter or a name that is not in kPlates throws here, because at() has no
    // fallback; glow, field and sign may be left out.
    const Plate& plate = kPlates.at(params.at("plate"));
    // The half of each body in kPlates starts and ends on the axis, at x 0, and only the first
    // outline of its whole is used. A new body should keep to that.
    const inked::Line body = whole(plate.body).front();
    if (params.contains("glow")) {
        const Color color = colorNamed(params["glow"]);
        token.canvas.halo(token.area(body), color, 6, 0, 0, 1.5f);
        // A part behind may have more than one outline, so each gets its own halo. All halos come
        // before the first metal, or they would shine over the plate.
        for (const Ornament& part : plate.behind)
            for (const auto& line : whole(part.half)) token.canvas.halo(token.area(line), color, 4, 0, 0, 1.3f);
    }
    for (const Ornament& part : plate.behind) token.metal(part);
    token.metal(Ornament{plate.body});
    token.enamel(body, 0.09, params.value("field", "red"));
    for (const Ornament& part : plate.before) token.metal(part);
    token.sign([&](cairo_t* c) { boldInk(c, params.at("text"), plate.size, 0, plate.sign); },
               params.value("sign", "sungold"));
}

/// A band across the upper left corner, for the level.
void paintCornerBand(cairo_t* cr, const Picture& picture) {
    Insignia band(cr, picture);
    const inked::Line line{{-1.05, 0.95}, {-1.05, -0.05}, {0.04, -0.95}, {1.04, -0.95}, {1.04, -0.78}};
    // The last point joins the first, which gives the band its lower edge: 1.73 down over 2.09
    // across, nearly the slope of the upper edge, 0.90 over 1.09. The second mask is the same
    // shape grown by 0.035.
    band.metal(band.area(line), band.area(line, 0.035), band.rim, 0.03);
    band.enamel(line, 0.04, band.params.value("field", "red"));
}

constexpr Kind kKinds[] = {{"token", paintToken}, {"cornerband", paintCornerBand}};

}  // namespace

std::span<const Kind> tokenKinds() {
    return kKinds;
}

}  // namespace art
