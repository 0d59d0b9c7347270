#include "PortraitAttribute.h"

#include <cmath>
#include <map>

namespace art::inked {
namespace {

/// A hand closed round something upright at the origin, with its sleeve below.
void fist(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve(
            {{-22, 18, sharp}, {-40, 40}, {-50, 110, sharp}, {52, 110, sharp}, {34, 44}, {20, 16, sharp}, {0, 24}}),
        hero.cloth, {9, {}, 3.4});
    const Line cuff = curve({{-24, 18}, {0, 28}, {22, 16}});
    wire(cr, cuff, 12);
    wire(cr, cuff, 7, hero.trim);
    cel(cr, closedCurve({{-17, -10}, {-20, 6}, {-12, 20}, {10, 20}, {17, 6}, {14, -12}, {0, -16}}), hero.skin,
        {5, {}, 3});
    for (int i = 0; i < 4; ++i)
        cel(cr, oval(-8 + i * 1.2, -9 + i * 7.4, 12 - i * 0.8, 4.4, 0.08), hero.skin, {2, {}, 2});
    cel(cr, oval(8, -8, 5, 9, 0.5), hero.skin, {2, {}, 2});
}

void featherFan(cairo_t* cr, const Hero& hero) {
    // White crane feathers with dark tips spread from the handle.
    for (int pass = 0; pass < 2; ++pass)
        for (int i = pass; i < 9; i += 2) {
            const double a = -1.5708 + (i - 4) * 0.27, reach = 104 - std::abs(i - 4) * 5.0;
            const double dx = std::cos(a), dy = std::sin(a), nx = -dy, ny = dx;
            const auto at = [&](double along, double side) {
                return Point{dx * along + nx * side, -14 + dy * along + ny * side};
            };
            Point tip = at(reach, 0);
            tip.sharp = true;
            const Line feather = closedCurve(
                {at(10, -3), at(50, -11), at(reach - 14, -13), tip, at(reach - 14, 13), at(50, 11), at(10, 3)});
            cel(cr, feather, rgb(0xf4f1ea), {4, {}, 2.4});
            within(cr, feather, [&] {
                const Point end = at(reach + 4, 0);
                disc(cr, end.x, end.y, 21, mix(hero.lining, kInk, 0.4));
            });
            stroke(cr, {at(12, 0), at(reach - 8, 0)}, 1.8, rgb(0x7c7a80));
        }
    cel(cr, closedCurve({{-18, -30, sharp}, {0, -42}, {18, -30, sharp}, {10, -10}, {0, -4}, {-10, -10}}), hero.plume,
        {4, {}, 2.8});
    bead(cr, 0, -24, 5, kGold);
    wire(cr, {{0, -8}, {0, 50}}, 9);
    fist(cr, hero);
}

void roundFan(cairo_t* cr, const Hero& hero) {
    wire(cr, {{0, 60}, {0, -30}}, 7);
    const Line silk = oval(0, -62, 40, 42);
    cel(cr, silk, rgb(0xfbeedd), {7, {}, 5});
    ring(cr, oval(0, -62, 38, 40), 2.2, kGold);
    stroke(cr, curve({{-24, -40}, {-4, -58}, {22, -84}}), 3.4, rgb(0x5a3422));
    for (const Point p : {Point{-14, -52}, Point{2, -66}, Point{16, -80}, Point{10, -60}, Point{-6, -74}})
        for (int i = 0; i < 5; ++i)
            disc(cr, p.x + std::cos(i * 1.257) * 4, p.y + std::sin(i * 1.257) * 4, 3,
                 i % 2 ? rgb(0xe2566a) : rgb(0xf08a94));
    tress(cr, curve({{-3, 40}, {-9, 62}, {-4, 86}}), curve({{3, 40}, {6, 62}, {4, 86}}), hero.plume, 2, 2);
    fist(cr, hero);
}

void scroll(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    cairo_rotate(cr, -0.22);
    cel(cr, {{-40, -66}, {34, -66}, {34, 12}, {-40, 12}}, kPaper, {5, {}, 3});
    for (int i = 0; i < 5; ++i)
        for (int k = 0; k < 5; ++k)
            stroke(cr, {{24.0 - i * 13, -56.0 + k * 12}, {26.0 - i * 13 + (k % 2) * 2, -49.0 + k * 12}}, 3.4,
                   kInk.alpha(0.85));
    for (const double x : {-44.0, 38.0}) {
        wire(cr, {{x, -80}, {x, 26}}, 13);
        wire(cr, {{x, -68}, {x, 14}}, 8, hero.plume);
        wire(cr, {{x, -78}, {x, -69}}, 8, kGold);
    }
    cairo_restore(cr);
    cairo_translate(cr, 4, 12);
    fist(cr, hero);
}

void bambooSlips(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    cairo_rotate(cr, 0.14);
    for (int i = 0; i < 8; ++i) {
        const double x = -44 + i * 11, y = -70 + std::abs(i - 3.5) * 2;
        cel(cr, {{x, y}, {x + 10, y}, {x + 10, y + 92}, {x, y + 92}}, i % 2 ? rgb(0xdcb774) : rgb(0xcda45f),
            {2, {}, 2.2});
        for (int k = 0; k < 4; ++k) stroke(cr, {{x + 5, y + 18 + k * 13}, {x + 5.5, y + 26 + k * 13}}, 2.6);
    }
    for (const double y : {-56.0, 6.0}) wire(cr, {{-46, y}, {46, y}}, 3, rgb(0xa8322a));
    cairo_restore(cr);
    cairo_translate(cr, 0, 18);
    fist(cr, hero);
}

/// A long zither held before the breast.
void guqin(cairo_t* cr, const Hero& hero) {
    cairo_translate(cr, 58, 20);
    cairo_rotate(cr, -0.24);
    const Line body = closedCurve({{-150, -20, sharp},
                                   {-60, -26},
                                   {-48, -20},
                                   {60, -28},
                                   {74, -22},
                                   {150, -26, sharp},
                                   {156, 0},
                                   {148, 30, sharp},
                                   {0, 34},
                                   {-150, 24, sharp}});
    cel(cr, body, rgb(0x5a2620), {9, kGold, 3.6});
    for (int i = 0; i < 7; ++i) wire(cr, {{-150, -13.0 + i * 5}, {152, -18.0 + i * 6.4}}, 1.1, rgb(0xf0dfb4));
    for (int i = 0; i < 9; ++i) disc(cr, -110 + i * 26, -20 - i * 0.4, 2.6, kPaper);
    // Fingers over the strings.
    for (int i = 0; i < 4; ++i)
        cel(cr,
            closedCurve({{20.0 + i * 9, 38, sharp},
                         {12.0 + i * 8, 8},
                         {13.0 + i * 8, -6 + i * 2.0},
                         {20.0 + i * 8, -4 + i * 2.0},
                         {30.0 + i * 9, 36, sharp}}),
            hero.skin, {2, {}, 2.2});
    cel(cr, closedCurve({{10, 34, sharp}, {36, 24}, {62, 36, sharp}, {100, 100, sharp}, {0, 110, sharp}}), hero.cloth,
        {8, {}, 3.2});
    wire(cr, curve({{10, 36}, {36, 27}, {62, 38}}), 8, hero.trim);
}

void flute(cairo_t* cr, const Hero& hero) {
    cairo_save(cr);
    cairo_rotate(cr, -0.7);
    wire(cr, {{-70, 0}, {110, 0}}, 13);
    wire(cr, {{-68, 0}, {108, 0}}, 8.5, rgb(0x3f9a72));
    for (int i = 0; i < 6; ++i) disc(cr, 10 + i * 14, 0, 2.6, kInk);
    for (const double x : {-50.0, 96.0}) wire(cr, {{x, 0}, {x + 8, 0}}, 9, kGold);
    cairo_restore(cr);
    fist(cr, hero);
}

void cup(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-32, -48, sharp}, {-26, -24}, {-10, -10, sharp}, {10, -10, sharp}, {26, -24}, {32, -48, sharp}}),
        mix(kGold, rgb(0x7b5a3a), 0.35), {6, {1, 1, 0.9, 0.9}, 3});
    cel(cr, oval(0, -48, 32, 8), rgb(0x8c2430), {2, {}, 2.6});
    fist(cr, hero);
}

void gourd(cairo_t* cr, const Hero& hero) {
    cel(cr,
        closedCurve({{-6, -88, sharp},
                     {-8, -78},
                     {-22, -62},
                     {-12, -44},
                     {-34, -18},
                     {0, 14},
                     {34, -18},
                     {12, -44},
                     {22, -62},
                     {8, -78},
                     {6, -88, sharp}}),
        rgb(0xc9822f), {9, {1, 0.95, 0.7, 0.9}, 3.4});
    stroke(cr, curve({{-12, -44}, {0, -40}, {12, -44}}), 5, hero.plume);
    stroke(cr, curve({{-20, -24}, {-22, -14}, {-16, -6}}), 4, rgb(0xf6d79a));
    cairo_translate(cr, 0, 20);
    fist(cr, hero);
}

void blossom(cairo_t* cr, const Hero& hero) {
    stroke(cr, curve({{0, 50}, {-4, 0}, {-22, -44}, {-14, -96}}), 7, rgb(0x4d2c20));
    stroke(cr, curve({{-12, -26}, {14, -50}, {24, -80}}), 5, rgb(0x4d2c20));
    for (const Point p :
         {Point{-14, -94}, Point{-24, -56}, Point{20, -78}, Point{4, -44}, Point{-4, -72}, Point{-30, -30}}) {
        for (int i = 0; i < 5; ++i)
            cel(cr, oval(p.x + std::cos(i * 1.257) * 7, p.y + std::sin(i * 1.257) * 7, 6, 5.4, i * 1.257),
                rgb(0xf59aa6), {2, {}, 1.7});
        disc(cr, p.x, p.y, 3, kGold);
    }
    fist(cr, hero);
}

/// Bronze bells on a sash: the pirate is heard before he is seen.
void bells(cairo_t* cr, const Hero& hero) {
    cairo_translate(cr, -6, -46);
    const Line sash = curve({{-40, -30}, {10, 10}, {90, 50}, {170, 64}});
    wire(cr, sash, 15);
    wire(cr, sash, 10, hero.plume);
    for (const double t : {0.12, 0.34, 0.56, 0.78}) {
        const Point p = sash[static_cast<std::size_t>(t * (sash.size() - 1))];
        cel(cr,
            closedCurve({{p.x - 4, p.y + 4, sharp},
                         {p.x - 15, p.y + 20},
                         {p.x - 17, p.y + 34, sharp},
                         {p.x + 17, p.y + 34, sharp},
                         {p.x + 15, p.y + 20},
                         {p.x + 4, p.y + 4, sharp}}),
            kGold, {5, {1, 1, 0.9, 0.95}, 3});
        bead(cr, p.x, p.y + 37, 5, rgb(0x9c6a2a));
    }
}

void orb(cairo_t* cr, const Hero& hero) {
    for (int i = 5; i > 0; --i) disc(cr, 0, -52, 12 + i * 9, lighter(hero.plume, 0.5).alpha(0.13));
    disc(cr, 0, -52, 15, {1, 1, 0.92});
    for (int i = 0; i < 3; ++i) {
        const double a = i * 2.09;
        stroke(cr,
               curve({{std::cos(a) * 20, -52 + std::sin(a) * 20},
                      {std::cos(a + 0.8) * 34, -52 + std::sin(a + 0.8) * 34},
                      {std::cos(a + 1.6) * 34, -52 + std::sin(a + 1.6) * 34}}),
               5, lighter(hero.plume, 0.7));
    }
    fist(cr, hero);
}

}  // namespace

void drawAttribute(cairo_t* cr, const Hero& hero) {
    using Draw = void (*)(cairo_t*, const Hero&);
    static const std::map<std::string, Draw> all = {
        {"feather-fan", featherFan},
        {"round-fan", roundFan},
        {"scroll", scroll},
        {"slips", bambooSlips},
        {"guqin", guqin},
        {"flute", flute},
        {"cup", cup},
        {"gourd", gourd},
        {"blossom", blossom},
        {"bells", bells},
        {"orb", orb},
    };
    const auto found = all.find(hero.weapon);
    if (found == all.end()) return;
    cairo_save(cr);
    cairo_translate(cr, 74, 366);
    cairo_scale(cr, 1.14, 1.14);
    found->second(cr, hero);
    cairo_restore(cr);
}

}  // namespace art::inked
