#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "Families.h"
#include "Ink.h"

// A small lord who walks about in workshops, seen from five sides; mirrored he has all eight.

namespace art {
namespace {

using namespace inked;

const Colour kSkin = inked::rgb(0xf2c9a0), kHair = inked::rgb(0x241c26), kRobe = inked::rgb(0xf0e4c8),
             kVest = inked::rgb(0x2f7f86), kCape = inked::rgb(0x2f5fa8), kBoot = inked::rgb(0x3c2a24);

/// A body of round parts on a turntable. Places are told from himself: to his left, ahead, up.
class Walker {
 public:
    /// `turn` is 0 towards the viewer and grows to his own right; `step` goes from 0 to 1 through a walk, `breath` 0 or
    /// 1 while he stands.
    Walker(cairo_t* cr, double turn, double step, bool walks, double breath)
        : cr_(cr),
          sine_(std::sin(turn)),
          cosine_(std::cos(turn)),
          swing_(walks ? std::sin(step * 2 * M_PI) : 0),
          lift_(walks ? std::cos(step * 2 * M_PI) : 0),
          bob_(walks ? 6 * std::abs(std::cos(step * 2 * M_PI)) : 3 * breath),
          flutter_(walks ? std::sin(step * 4 * M_PI) : breath) {}

    void draw() {
        fill(cr_, oval(kMiddle, kGround + 2, 74, 17), kInk.alpha(0.34));
        part(-30, [this] { cape(); });
        for (const double side : {-1.0, 1.0}) {
            part(side * 2, -6 * cosine_, [this, side] { leg(side); });
            part(side * 52, swing_ * side * -14, [this, side] { arm(side); });
        }
        part(3, [this] { body(); });
        part(54, -8, [this] { sword(); });
        std::ranges::stable_sort(parts_, {}, &Part::depth);
        for (const Part& each : parts_) each.draw();
        // A grown man's head, on the neck.
        constexpr double kHead = 0.65;
        const double neck = kGround - 212 - bob_;
        cairo_save(cr_);
        cairo_translate(cr_, kMiddle, neck);
        cairo_scale(cr_, kHead * 0.9, kHead);
        cairo_translate(cr_, -kMiddle, -neck);
        head();
        cairo_restore(cr_);
    }

 private:
    static constexpr double kMiddle = 165, kGround = 372;

    struct Part {
        double depth;
        std::function<void()> draw;
    };

    void part(double left, double ahead, std::function<void()> draw) {
        parts_.push_back({ahead * cosine_ + left * sine_, std::move(draw)});
    }
    void part(double ahead, std::function<void()> draw) { part(0, ahead, std::move(draw)); }

    Point at(double left, double ahead, double up, bool corner = false) const {
        const double across = left * cosine_ - ahead * sine_, depth = ahead * cosine_ + left * sine_;
        return {kMiddle + across, kGround - up + depth * 0.24, corner};
    }
    /// How broad something looks that is `broad` from the front and `deep` from the side.
    double seen(double broad, double deep) const { return std::hypot(broad * cosine_, deep * sine_); }

    void leg(double side) const {
        const double ahead = side * swing_ * 30, up = std::max(0.0, side * lift_) * 20;
        const Line line =
            curve({at(side * 20, 0, 96), at(side * 21, ahead * 0.6, 54 + up), at(side * 21, ahead, 18 + up)});
        wire(cr_, line, 36);
        wire(cr_, line, 28, darker(kRobe, 0.25));
        const Point heel = at(side * 21, ahead - 6, 14 + up), toe = at(side * 21, ahead + 18, 10 + up);
        wire(cr_, {heel, toe}, 34);
        wire(cr_, {heel, toe}, 26, kBoot);
    }

    void arm(double side) const {
        const double ahead = -side * swing_ * 40;
        const Line line = curve(
            {at(side * 48, 0, 196 + bob_), at(side * 64, ahead * 0.4, 160 + bob_), at(side * 62, ahead, 126 + bob_)});
        disc(cr_, line.back().x, line.back().y + 8, 16, kInk);
        disc(cr_, line.back().x, line.back().y + 8, 12, kSkin);
        wire(cr_, line, 42);
        wire(cr_, line, 34, kVest);
        const Point cuff = line.back();
        disc(cr_, cuff.x, cuff.y, 15, kGold);
        // Armour on the shoulder.
        const Point shoulder = at(side * 50, 0, 198 + bob_);
        cel(cr_, oval(shoulder.x, shoulder.y, seen(24, 30), 21), kGold, {6, {1, 1, 0.9, 0.9}, 4});
    }

    void body() const {
        const double top = kGround - 214 - bob_, hem = kGround - 46 - bob_ * 0.4, breast = seen(56, 42),
                     skirt = seen(66, 58) + std::abs(swing_) * 8;
        const double lean = -sine_ * 5, x = kMiddle;
        const Line robe = closedCurve({{x - breast * 0.7 + lean, top, sharp},
                                       {x + breast * 0.7 + lean, top, sharp},
                                       {x + breast + lean, top + 40},
                                       {x + breast * 0.86, top + 84},
                                       {x + skirt, hem, sharp},
                                       {x, hem + 10},
                                       {x - skirt, hem, sharp},
                                       {x - breast * 0.86, top + 84},
                                       {x - breast + lean, top + 40}});
        cel(cr_, robe, kRobe, {12, {1, 1, 0.9, 0.8}, 5});
        within(cr_, robe, [&] {
            fill(cr_, {{x - 90, top - 10}, {x + 90, top - 10}, {x + 90, top + 84}, {x - 90, top + 84}}, kVest);
            wash(cr_, {x, 0}, kInk.alpha(0), {x + breast + 14, 0}, kInk.alpha(0.4));
            const double front = -sine_ * breast * 0.7;
            if (cosine_ > -0.2) {
                wire(cr_, {{x + front, top}, {x + front * 0.9, hem + 12}}, 22, kGold);
                wire(cr_, {{x + front, top}, {x + front * 0.9, hem + 12}}, 13, kRobe);
                stroke(cr_, {{x + front - 24 * cosine_, top - 4}, {x + front, top + 34}}, 9, kRobe);
                stroke(cr_, {{x + front + 24 * cosine_, top - 4}, {x + front, top + 34}}, 9, kRobe);
            }
            wire(cr_, {{x - 90, top + 86}, {x + 90, top + 86}}, 19, kInk);
            wire(cr_, {{x - 90, top + 86}, {x + 90, top + 86}}, 13, inked::rgb(0x8a4a26));
            if (cosine_ > -0.2) bead(cr_, x + front * 0.95, top + 86, 11, inked::rgb(0x6ad0a8));
            wire(cr_, curve({{x - skirt, hem - 5}, {x, hem + 4}, {x + skirt, hem - 5}}), 8, kVest);
        });
        contour(cr_, robe, 5);
    }

    void cape() const {
        const double broad = seen(64, 26), wide = seen(88, 40);
        const Point neck = at(0, -24, 210 + bob_), foot = at(0, -44 - std::abs(swing_) * 16, 40);
        const double wave = flutter_ * 7;
        const Line cloth = closedCurve({{neck.x - broad, neck.y, sharp},
                                        {neck.x + broad, neck.y, sharp},
                                        {(neck.x + foot.x) / 2 + wide * 0.95, (neck.y + foot.y) / 2},
                                        {foot.x + wide + wave, foot.y, sharp},
                                        {foot.x + wide * 0.3, foot.y + 10 - wave},
                                        {foot.x - wide * 0.3, foot.y + 4 + wave},
                                        {foot.x - wide + wave, foot.y, sharp},
                                        {(neck.x + foot.x) / 2 - wide * 0.95, (neck.y + foot.y) / 2}});
        cel(cr_, cloth, kCape, {16, {0.8, 0.9, 1, 0.7}, 5});
        within(cr_, cloth, [&] {
            for (const double t : {-0.55, -0.1, 0.4})
                stroke(cr_, curve({{neck.x + broad * t, neck.y + 14}, {foot.x + wide * t + wave, foot.y}}), 7,
                       darker(kCape, 0.45));
            wire(cr_,
                 curve({{foot.x - wide + wave, foot.y - 6}, {foot.x, foot.y + 2}, {foot.x + wide + wave, foot.y - 6}}),
                 8, kGold);
        });
        contour(cr_, cloth, 5);
    }

    void sword() const {
        const Point grip = at(50, 26, 134 + bob_), tip = at(56, -58, 70);
        wire(cr_, {grip, tip}, 17);
        wire(cr_, {grip, tip}, 10, inked::rgb(0x7a3a2a));
        disc(cr_, grip.x, grip.y, 10, kInk);
        disc(cr_, grip.x, grip.y, 7, kGold);
    }

    void head() const {
        const double y = kGround - 274 - bob_, x = kMiddle - sine_ * 7;
        constexpr double r = 66;
        // Ribbons fly behind him.
        if (cosine_ > 0.2) ribbons(x, y);
        const Line skull = oval(x, y, r, r * 0.97);
        cel(cr_, skull, kHair, {9, {0.8, 0.85, 1, 0.5}, 5.5});
        // His face as far as it is turned to us.
        const double ahead = std::max(0.0, cosine_ + 0.62) / 1.62;
        if (ahead > 0) {
            within(cr_, skull, [&] {
                const double fx = x - sine_ * r * 0.56;
                const Line face = oval(fx, y + 15, r * (0.3 + 0.55 * ahead), r * 0.8);
                fill(cr_, face, kSkin);
                wash(cr_, {x, 0}, kInk.alpha(0), {x + r * 1.3, 0}, kInk.alpha(0.2));
                feature(x, 0.42, [&](double ex, double slim) { eye(ex, y + 14, slim); });
                feature(x, -0.42, [&](double ex, double slim) { eye(ex, y + 14, slim); });
                feature(x, 0, [&](double mx, double slim) {
                    stroke(cr_, curve({{mx - 9 * slim, y + 39}, {mx, y + 43}, {mx + 9 * slim, y + 39}}), 5,
                           inked::rgb(0x9a4030));
                });
                feature(x, 0.06, [&](double nx, double slim) {
                    stroke(cr_, curve({{nx + 2, y + 6}, {nx + 7 * slim, y + 24}, {nx - 3 * slim, y + 26}}), 4,
                           darker(kSkin, 0.4));
                });
                beard(x, y);
                // The hair's edge over his brow.
                fill(cr_,
                     closedCurve({{fx - r, y - 70},
                                  {fx + r, y - 70},
                                  {fx + r * 0.9, y - 18},
                                  {fx, y - 30},
                                  {fx - r * 0.9, y - 18}}),
                     kHair);
            });
            contour(cr_, skull, 5.5);
        }
        // The band, and the crown on the knot.
        within(cr_, skull, [&] {
            const Line band = curve({{x - r, y - 18}, {x, y - 27 + 10 * cosine_}, {x + r, y - 18}});
            wire(cr_, band, 15, kInk);
            wire(cr_, band, 9, kVest);
        });
        disc(cr_, x + sine_ * 8, y - r - 7, 21, kInk);
        disc(cr_, x + sine_ * 8, y - r - 8, 16, kHair);
        cel(cr_,
            {{x - 22, y - r + 3},
             {x - 27, y - r - 20},
             {x - 10, y - r - 10},
             {x, y - r - 30},
             {x + 10, y - r - 10},
             {x + 27, y - r - 20},
             {x + 22, y - r + 3}},
            kGold, {4, {1, 1, 0.9, 0.9}, 4});
        bead(cr_, x - sine_ * 10, y - r - 6, 6, inked::rgb(0xd8412c));
        if (cosine_ <= 0.2) ribbons(x, y);
    }

    /// Along his jaw, and a moustache over his mouth.
    void beard(double x, double y) const {
        for (const double side : {-1.0, 1.0}) {
            feature(x, side * 0.18, [&](double mx, double slim) {
                stroke(cr_,
                       curve({{mx - side * 8 * slim, y + 32},
                              {mx + side * 10 * slim, y + 36},
                              {mx + side * 15 * slim, y + 45}}),
                       7, kHair);
            });
        }
        feature(x, 0, [&](double cx, double slim) {
            fill(cr_,
                 closedCurve({{cx - 20 * slim, y + 50}, {cx, y + 47}, {cx + 20 * slim, y + 50}, {cx, y + 98, sharp}}),
                 kHair);
        });
    }

    void ribbons(double x, double y) const {
        for (const double side : {-1.0, 1.0}) {
            const double from = x + sine_ * 60;
            const Line ribbon = curve({{from, y - 20},
                                       {from + sine_ * 26 + side * 12, y + 16 + flutter_ * 6},
                                       {from + sine_ * 36 + side * 24, y + 66 - flutter_ * 7}});
            wire(cr_, ribbon, 15);
            wire(cr_, ribbon, 9, kVest);
        }
    }

    /// Something on his face, `aside` radians from its middle; `slim` tells how much of it is still seen.
    void feature(double x, double aside, const std::function<void(double x, double slim)>& draw) const {
        const double ahead = cosine_ * std::cos(aside) + sine_ * std::sin(aside);
        if (ahead < 0.06) return;
        const double across = cosine_ * std::sin(aside) - sine_ * std::cos(aside);
        draw(x + across * 60, std::min(1.0, ahead + 0.2));
    }

    void eye(double x, double y, double slim) const {
        fill(cr_, oval(x, y, 13 * slim, 6.5), kPaper);
        disc(cr_, x, y, 6 * std::sqrt(slim), kInk);
        stroke(cr_, curve({{x - 15 * slim, y + 1}, {x, y - 7}, {x + 15 * slim, y}}), 4.5, kInk);
        stroke(cr_, curve({{x - 12 * slim, y - 15}, {x, y - 20}, {x + 12 * slim, y - 16}}), 6, kHair);
    }

    cairo_t* cr_;
    double sine_, cosine_, swing_, lift_, bob_, flutter_;
    std::vector<Part> parts_;
};

/// Frame 1 to 40 walk, eight for each side from the front over his right to the back; two for each side stand.
void paintWalker(cairo_t* cr, const Picture& picture) {
    cairo_scale(cr, picture.width / 330, picture.height / 400);
    // He stands on the ground and fills the picture.
    cairo_translate(cr, 165, 372);
    cairo_scale(cr, 1.13, 1.13);
    cairo_translate(cr, -165, -372);
    const int frame = picture.params.value("frame", 1) - 1;
    const bool walks = frame < 40;
    const int side = walks ? frame / 8 : (frame - 40) / 2;
    Walker(cr, side * M_PI / 4, frame % 8 / 8.0, walks, frame % 2).draw();
}

constexpr Kind kKinds[] = {{"walker", paintWalker}};

}  // namespace

std::span<const Kind> walkerKinds() {
    return kKinds;
}

}  // namespace art
