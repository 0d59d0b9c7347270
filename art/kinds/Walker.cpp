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
             kVest = inked::rgb(0x23646e), kCape = inked::rgb(0x8a2a24), kBoot = inked::rgb(0x3c2a24);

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
        fill(cr_, oval(kMiddle, kGround + 1, 60, 13), kInk.alpha(0.34));
        part(-22, [this] { cape(); });
        for (const double side : {-1.0, 1.0}) {
            boot(side);
            part(side * 34, swing_ * side * -12, [this, side] { sleeve(side); });
        }
        part(3, [this] { robe(); });
        part(30, -8, [this] { sword(); });
        std::ranges::stable_sort(parts_, {}, &Part::depth);
        for (const Part& each : parts_) each.draw();
        // A grown man's head, on the neck.
        constexpr double kHead = 0.5;
        const double neck = kGround - kShoulders - 4 - bob_;
        wire(cr_, {{kMiddle - sine_ * 2, neck + 8}, {kMiddle - sine_ * 3, neck - 8}}, 24);
        wire(cr_, {{kMiddle - sine_ * 2, neck + 8}, {kMiddle - sine_ * 3, neck - 8}}, 18, darker(kSkin, 0.2));
        cairo_save(cr_);
        cairo_translate(cr_, kMiddle, neck);
        cairo_scale(cr_, kHead * 0.88, kHead);
        cairo_translate(cr_, -kMiddle, -kGround + 212 + bob_);
        head();
        cairo_restore(cr_);
    }

 private:
    static constexpr double kMiddle = 165, kGround = 372, kShoulders = 236, kWaist = 166;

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

    /// Its toe looks out from under the hem.
    void boot(double side) const {
        const double ahead = side * swing_ * 26, up = std::max(0.0, side * lift_) * 12;
        const Point heel = at(side * 14, ahead - 8, 9 + up), toe = at(side * 15, ahead + 16, 6 + up);
        wire(cr_, {at(side * 12, ahead * 0.5, 44 + up), heel}, 20);
        wire(cr_, {heel, toe}, 20);
        wire(cr_, {heel, toe}, 14, kBoot);
    }

    /// Wide, and hangs from the wrist.
    void sleeve(double side) const {
        const double ahead = -side * swing_ * 30 + 10;
        const Point shoulder = at(side * 27, 0, kShoulders - 12 + bob_), elbow = at(side * 43, ahead * 0.2, 184 + bob_),
                    wrist = at(side * 35, ahead + 8, 146 + bob_);
        disc(cr_, wrist.x, wrist.y + 5, 10, kInk);
        disc(cr_, wrist.x, wrist.y + 5, 7.5, kSkin);
        const double broad = 12 + 3 * std::abs(sine_), out = side * cosine_ >= 0 ? 1 : -1;
        const Line cloth = closedCurve({{shoulder.x - out * broad, shoulder.y - 3},
                                        {shoulder.x + out * broad * 0.8, shoulder.y},
                                        {elbow.x + out * broad, elbow.y},
                                        {wrist.x + out * broad * 1.2, wrist.y + 2, sharp},
                                        {wrist.x + out * 5, wrist.y + 36 + flutter_ * 3, sharp},
                                        {wrist.x - out * broad * 0.9, wrist.y - 4, sharp},
                                        {elbow.x - out * broad * 0.8, elbow.y + 4}});
        cel(cr_, cloth, kVest, {8, {1, 1, 0.9, 0.5}, 4});
        wire(cr_, {{wrist.x + out * broad * 1.1, wrist.y + 2}, {wrist.x + out * 5, wrist.y + 33 + flutter_ * 3}}, 5,
             kGold);
        stroke(cr_, {{shoulder.x, shoulder.y + 14}, {elbow.x, elbow.y}, {wrist.x, wrist.y}}, 3, darker(kVest, 0.5));
        cel(cr_, oval(shoulder.x, shoulder.y - 2, seen(14, 17), 11), kGold, {4, {1, 1, 0.9, 0.9}, 3.2});
    }

    /// A long coat that opens over a light skirt, held by a girdle.
    void robe() const {
        const double top = kGround - kShoulders - bob_, waist = kGround - kWaist - bob_, hem = kGround - 17;
        const double breast = seen(33, 24), slim = seen(25, 20), skirt = seen(44, 38) + std::abs(swing_) * 7,
                     x = kMiddle;
        const double kick = -sine_ * std::abs(swing_) * 6, wave = flutter_ * 3;
        const Line coat = closedCurve({{x - breast * 0.5, top - 4, sharp},
                                       {x + breast * 0.5, top - 4, sharp},
                                       {x + breast, top + 12},
                                       {x + breast * 0.94, top + 40},
                                       {x + slim, waist},
                                       {x + skirt * 0.78, (waist + hem) / 2},
                                       {x + skirt + kick, hem, sharp},
                                       {x + kick, hem + 7 + wave},
                                       {x - skirt + kick, hem, sharp},
                                       {x - skirt * 0.78, (waist + hem) / 2},
                                       {x - slim, waist},
                                       {x - breast * 0.94, top + 40},
                                       {x - breast, top + 12}});
        cel(cr_, coat, kVest, {10, {1, 1, 0.9, 0.6}, 4});
        within(cr_, coat, [&] {
            const double front = -sine_ * slim * 0.9, open = 17 * std::max(0.0, cosine_ + 0.25);
            if (open > 0) {
                const Line inner = {{x + front, waist},
                                    {x + front + open * 1.3 + kick, hem + 14},
                                    {x + front - open * 1.3 + kick, hem + 14}};
                fill(cr_, inner, kRobe);
                for (const double side : {-1.0, 1.0}) {
                    wire(cr_, {{x + front, waist}, {x + front + side * open * 1.3 + kick, hem + 14}}, 5, kGold);
                    wire(cr_, {{x + front + side * open * 0.9, top - 6}, {x + front * 0.9 - side * 3, top + 42}}, 9,
                         kRobe);
                }
                stroke(cr_, {{x + front, waist + 20}, {x + front + 3 + kick, hem + 8}}, 3, darker(kRobe, 0.4));
            }
            for (const double t : {-0.62, 0.62})
                stroke(cr_, curve({{x + slim * t, waist + 8}, {x + skirt * t * 1.15 + kick, hem + 4}}), 4.5,
                       darker(kVest, 0.5));
            wash(cr_, {x, 0}, kInk.alpha(0), {x + breast + 16, 0}, kInk.alpha(0.42));
            wire(cr_, curve({{x - skirt + kick, hem - 3}, {x + kick, hem + 4 + wave}, {x + skirt + kick, hem - 3}}), 6,
                 kGold);
            wire(cr_, {{x - 50, waist}, {x + 50, waist}}, 15, kInk);
            wire(cr_, {{x - 50, waist}, {x + 50, waist}}, 10, inked::rgb(0x7a2a20));
            if (cosine_ > -0.2) bead(cr_, x + front, waist, 7, inked::rgb(0x6ad0a8));
        });
        contour(cr_, coat, 4);
    }

    void cape() const {
        const double broad = seen(30, 12), wide = seen(54, 24);
        const Point neck = at(0, -16, kShoulders - 4 + bob_), foot = at(0, -34 - std::abs(swing_) * 16, 26);
        const double wave = flutter_ * 5;
        const Line cloth = closedCurve({{neck.x - broad, neck.y, sharp},
                                        {neck.x + broad, neck.y, sharp},
                                        {neck.x + broad * 1.3, neck.y + 36},
                                        {(neck.x + foot.x) / 2 + wide * 0.85, (neck.y + foot.y) / 2 + 20},
                                        {foot.x + wide + wave, foot.y, sharp},
                                        {foot.x + wide * 0.3, foot.y + 8 - wave},
                                        {foot.x - wide * 0.3, foot.y + 3 + wave},
                                        {foot.x - wide + wave, foot.y, sharp},
                                        {(neck.x + foot.x) / 2 - wide * 0.85, (neck.y + foot.y) / 2 + 20},
                                        {neck.x - broad * 1.3, neck.y + 36}});
        cel(cr_, cloth, kCape, {12, {0.8, 0.9, 1, 0.5}, 4});
        within(cr_, cloth, [&] {
            for (const double t : {-0.6, -0.15, 0.35, 0.7})
                stroke(cr_, curve({{neck.x + broad * t, neck.y + 12}, {foot.x + wide * t + wave, foot.y}}), 6,
                       darker(kCape, 0.5));
            wire(cr_,
                 curve({{foot.x - wide + wave, foot.y - 5}, {foot.x, foot.y + 1}, {foot.x + wide + wave, foot.y - 5}}),
                 6, kGold);
        });
        contour(cr_, cloth, 4);
    }

    void sword() const {
        const Point grip = at(30, 22, 158 + bob_), tip = at(38, -52, 92);
        wire(cr_, {grip, tip}, 12);
        wire(cr_, {grip, tip}, 6.5, inked::rgb(0x7a3a2a));
        disc(cr_, grip.x, grip.y, 7, kInk);
        disc(cr_, grip.x, grip.y, 4.5, kGold);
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
    cairo_scale(cr, 1.12, 1.12);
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
