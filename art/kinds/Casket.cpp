/*
 * Paints an open chest: a lid lined with cloth behind a lacquered tray, and in the tray a grid of
 * glowing niches. The constructor reads the parameters and derives the boxes and the outer mask;
 * paint then adds the parts from back to front, each on top of the last on one shared canvas. Most
 * parts follow one pattern: a lambda adds a path, filled or lined turns it into a mask, and the
 * mask gets a halo, a colour or a material. A Casket lives for one picture.
 */
#include <cmath>
#include <functional>

#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "Families.h"

namespace art {
namespace {

// Room kept free at the left, right and bottom of the body and above the lid, so that the halos
// aren't cut off at once by the edge of the picture.
constexpr double kShadow = 8;

/// A ruyi cloud: three curls that grow out of a corner at (0, 0), as the fittings of old chests have them.
void cloudFitting(cairo_t* c, double size) {
    // The outline mirrors itself across the diagonal, so it fits a corner whichever of the two
    // sides it is read from. It only adds a path; the caller fills or strokes it.
    cairo_move_to(c, 0, 0);
    cairo_line_to(c, size, 0);
    cairo_curve_to(c, size * 1.08, size * 0.20, size * 0.92, size * 0.34, size * 0.74, size * 0.27);
    cairo_curve_to(c, size * 0.80, size * 0.52, size * 0.66, size * 0.66, size * 0.50, size * 0.50);
    cairo_curve_to(c, size * 0.66, size * 0.66, size * 0.52, size * 0.80, size * 0.27, size * 0.74);
    cairo_curve_to(c, size * 0.34, size * 0.92, size * 0.20, size * 1.08, 0, size);
    cairo_close_path(c);
}

/// The lid's inner side, leaning back: narrower above, under a flat arch.
void lid(cairo_t* c, const Box& box, double lean) {
    // The control points lie above the box, yet the arch stays within it: for a height of 100,
    // rise is 22, the ends of the curve are at 22, the control points at -6.6 and the crown at
    // about 0.55.
    const double low = box.y + box.height, rise = box.height * 0.22;
    cairo_move_to(c, box.x, low);
    cairo_line_to(c, box.x + lean, box.y + rise);
    cairo_curve_to(c, box.x + box.width * 0.3, box.y - rise * 0.3, box.x + box.width * 0.7, box.y - rise * 0.3,
                   box.x + box.width - lean, box.y + rise);
    cairo_line_to(c, box.x + box.width, low);
    cairo_close_path(c);
}

/// An open casket with niches of silk in which something glows. Reads: lid (its height), band (the rim's width), niches
/// (columns, rows, the step from one to the next to the right and down, their width and height), silk, light.
class Casket {
 public:
    Casket(cairo_t* cr, const Picture& picture)
        : canvas_(cr, picture),
          top_(picture.params.value("lid", 80.0)),
          band_(picture.params.value("band", 20.0)),
          niches_(picture.params.at("niches")),
          silk_(colorNamed(picture.params.value("silk", "#1b2348"))),
          light_(colorNamed(picture.params.value("light", "#3fb8d0"))),
          body_{kShadow, top_, picture.width - 2 * kShadow, picture.height - top_ - kShadow} {}

    // The order matters: the tray hides the lower edge of the lid, and the metal fittings lie on
    // the finished rim.
    void paint() {
        paintLid();
        paintTray();
        paintNiches();
        addClouds();
        addStuds();
        addClasp();
    }

 private:
    using Outline = std::function<void(cairo_t*)>;

    /// Stands behind the casket.
    void paintLid();
    /// A lacquered rim between two edges of gold.
    void paintTray();
    void paintNiches();
    void addClouds();
    void addStuds();
    void addClasp();

    // The outline should only add to the path; filling it is done here.
    Mask filled(const Outline& outline) {
        return canvas_.shape([&](cairo_t* c) {
            outline(c);
            cairo_fill(c);
        });
    }
    Mask lined(double thick, const Outline& outline) {
        return canvas_.shape([&](cairo_t* c) {
            cairo_set_line_width(c, thick);
            outline(c);
            cairo_stroke(c);
        });
    }
    /// Woven threads, and folds that catch the light.
    Color cloth(float x, float y) const {
        // Noise stretched sideways gives broad folds, while a fine grain, read at every half unit,
        // varies the brightness a little like threads.
        const float fold = cloud(x / 46, y / 22, canvas_.seed(), 3),
                    thread = 0.94f + 0.12f * grain(static_cast<int>(x * 2), static_cast<int>(y * 2), 5);
        return lit(silk_, (0.55f + 0.9f * fold) * thread);
    }
    void eachNiche(const std::function<void(const Box&)>& visit) const;

    // Members are initialised in the order in which they stand here. tray_ needs body_ and band_,
    // and outer_ draws on canvas_ with body_, so none of these may move below what uses it.
    Canvas canvas_;
    const double top_, band_;
    // Six numbers in a fixed order, read by index without a look at the length: columns, rows,
    // step right, step down, width, height.
    const std::vector<double> niches_;
    const Color silk_, light_;
    const Material &gold_ = materialNamed("sungold"), &lacquer_ = materialNamed("red");
    const Box body_, tray_ = body_.inset(band_);
    const Mask outer_ = filled([this](cairo_t* c) { roundBox(c, body_, 14); });
};

void Casket::paintLid() {
    // Reaches down behind the tray: with a lid of 80 it runs from 8 to 100, while the body begins
    // at 80 and is painted over the last 20.
    const Box back{body_.x + 10, kShadow, body_.width - 20, top_ + 12};
    const Mask lidShape = filled([&](cairo_t* c) { lid(c, back, 16); });
    canvas_.halo(lidShape, {0, 0, 0, 0.8f}, 6, 0, 2);
    canvas_.lay(lidShape, lacquer_, 3);
    const Box lining{back.x + 13, back.y + 12, back.width - 26, back.height - 12};
    const Mask silkLid = filled([&](cairo_t* c) { lid(c, lining, 14); });
    canvas_.fill(silkLid, [this](float x, float y) { return cloth(x, y); });
    canvas_.fill(silkLid, [&](float x, float y) {
        // The glow is centred on the upper edge of the tray, as if it rose from the niches, and
        // fades faster sideways than upwards.
        const float u = (x - canvas_.width() / 2) / canvas_.width(),
                    v = (y - static_cast<float>(top_)) / static_cast<float>(top_);
        return light_.alpha(0.42f * std::exp(-(u * u * 9 + v * v * 2.2f)));
    });
    const Mask lidEdge = lined(2, [&](cairo_t* c) { lid(c, lining, 14); });
    canvas_.lay(lidEdge, gold_, 0.8f);
    canvas_.lay(lined(2.4,
                      [&](cairo_t* c) {
                          lid(c, {back.x + 2, back.y + 2, back.width - 4, back.height}, 16);
                      }),
                gold_, 0.9f);
}

void Casket::paintTray() {
    canvas_.halo(outer_, {0, 0, 0, 0.85f}, 7, 0, 2);
    canvas_.lay(outer_, lacquer_, 7);
    const Mask inside = filled([&](cairo_t* c) { roundBox(c, tray_, 6); });
    canvas_.fill(inside, [this](float x, float y) { return cloth(x, y); });
    // Blurring turns the mask into a measure of depth: about 0.5 at a straight edge and near 1
    // well inside. The shade below is therefore darkest along the rim. Blur and sample work in the
    // mask's pixels, hence the scale.
    const Mask deep = inside.blurred(16 * canvas_.scale());
    canvas_.fill(inside, [&](float x, float y) {
        return Color{0, 0, 0,
                     0.75f * (1 - smooth(0.5f, 1, deep.sample(x * canvas_.scale(), y * canvas_.scale(), true)))};
    });
    canvas_.lay(lined(3, [&](cairo_t* c) { roundBox(c, body_.inset(2), 13); }), gold_, 1.3f);
    canvas_.lay(lined(3, [&](cairo_t* c) { roundBox(c, tray_, 6); }), gold_, 1.3f);
}

void Casket::eachNiche(const std::function<void(const Box&)>& visit) const {
    const int columns = static_cast<int>(niches_[0]), rows = static_cast<int>(niches_[1]);
    const double stepX = niches_[2], stepY = niches_[3], width = niches_[4], height = niches_[5];
    for (int i = 0; i < columns * rows; ++i) {
        // The grid is centred on the tray, row by row: three columns with a step of 90 stand at
        // -90, 0 and 90 from the middle, two at -45 and 45.
        const double x = tray_.centerX() + (i % columns - (columns - 1) / 2.0) * stepX;
        const double y = tray_.centerY() + (i / columns - (rows - 1) / 2.0) * stepY;
        visit({x - width / 2, y - height / 2, width, height});
    }
}

void Casket::paintNiches() {
    const Mask hollows = canvas_.shape([&](cairo_t* c) {
        eachNiche([&](const Box& niche) { roundBox(c, niche, 10); });
        cairo_fill(c);
    });
    const Mask depth = hollows.blurred(9 * canvas_.scale());
    canvas_.fill(hollows, lit(silk_, 0.25f));
    canvas_.fill(hollows, [&](float x, float y) {
        // The same measure of depth, used the other way round: here the light gathers in the
        // middle, and squaring it keeps the edges dark.
        const float inward = smooth(0.55f, 0.98f, depth.sample(x * canvas_.scale(), y * canvas_.scale(), true));
        return light_.alpha(0.34f * inward * inward * cloud(x / 18, y / 30, canvas_.seed() + 9, 3));
    });
    canvas_.halo(hollows, light_.alpha(0.35f), 3);
    canvas_.lay(canvas_.shape([&](cairo_t* c) {
        cairo_set_line_width(c, 1.8);
        eachNiche([&](const Box& niche) { roundBox(c, niche.inset(-1), 11); });
        cairo_stroke(c);
    }),
                gold_, 0.8f);
}

void Casket::addClouds() {
    Mask plates = canvas_.shape([&](cairo_t* c) {
        eachCorner(c, body_, [&] { cloudFitting(c, band_ * 2.6); });
        cairo_fill(c);
    });
    // The fittings have square corners and the body round ones, so what sticks out is cut away.
    plates.times(outer_);
    canvas_.halo(plates, {0, 0, 0, 0.8f}, 2.5f, 0, 1);
    canvas_.lay(plates, materialNamed("gold"), 3);
    // A cloud within the cloud, chased into the metal.
    const Mask chased = canvas_.shape([&](cairo_t* c) {
        cairo_set_line_width(c, 1.6);
        // Each corner is stroked and filled on its own. The stroke clears the path, so the dot
        // begins afresh instead of being joined to the cloud.
        eachCorner(c, body_.inset(5), [&] {
            cloudFitting(c, band_ * 1.8);
            cairo_stroke(c);
            cairo_arc(c, band_ * 0.55, band_ * 0.55, band_ * 0.24, 0, 2 * M_PI);
            cairo_fill(c);
        });
    });
    canvas_.halo(chased, {0.16f, 0.07f, 0.02f, 0.9f}, 1.2f, 0, 1);
    canvas_.lay(chased, gold_, 0.8f);
}

void Casket::addStuds() {
    const Mask studs = canvas_.shape([&](cairo_t* c) {
        const double middle = band_ / 2;
        for (int i = -2; i <= 2; ++i) {
            const double x = body_.centerX() + i * body_.width / 7.2, y = body_.centerY() + i * body_.height / 7.2;
            // The middle of the upper and lower rim stays empty, below for the clasp, while the
            // sides get all five studs. On a body 360 wide the others stand 50 and 100 from the
            // centre.
            if (i != 0) {
                diamond(c, x, body_.y + middle, 4.5);
                diamond(c, x, body_.y + body_.height - middle, 4.5);
            }
            diamond(c, body_.x + middle, y, 4.5);
            diamond(c, body_.x + body_.width - middle, y, 4.5);
        }
        cairo_fill(c);
    });
    canvas_.halo(studs, {0, 0, 0, 0.8f}, 1.5f, 0, 0.8f);
    canvas_.lay(studs, gold_, 1.8f);
}

void Casket::addClasp() {
    const double claspY = body_.y + body_.height - band_ / 2;
    const auto disc = [&](double radius) {
        return filled([&](cairo_t* c) { cairo_arc(c, body_.centerX(), claspY - 2, radius, 0, 2 * M_PI); });
    };
    // From the back: a shadow, a gold disc, the glow and the stone. The stone covers the start of
    // the glow and leaves a gold ring 6.5 wide.
    canvas_.halo(disc(17), {0, 0, 0, 0.85f}, 3, 0, 1.5f);
    canvas_.lay(disc(17), gold_, 4);
    canvas_.halo(disc(10), light_.alpha(0.9f), 4);
    canvas_.lay(disc(10.5), materialNamed("jade"), 6);
}

constexpr Kind kKinds[] = {{"casket", [](cairo_t* cr, const Picture& picture) { Casket(cr, picture).paint(); }}};

}  // namespace

std::span<const Kind> casketKinds() {
    return kKinds;
}

}  // namespace art
