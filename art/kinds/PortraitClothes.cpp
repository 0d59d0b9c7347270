#include "PortraitHero.h"
#include "PortraitPattern.h"

#include <cmath>
#include <map>

namespace art::portrait {
namespace {

constexpr double kMiddle = 158;

Line torso() {
    return closedCurve({{128, 272, sharp}, {112, 288}, {66, 303}, {36, 332}, {16, 440, sharp}, {304, 440, sharp}, {288, 336}, {256, 300}, {212, 284}, {196, 266, sharp}});
}

void neck(cairo_t* cr, const Hero& hero) {
    const double thin = hero.woman ? 7 : 0;
    const Line area = closedCurve({{134 + thin, 226, sharp}, {134 + thin, 262}, {112, 292, sharp}, {150, 350, sharp}, {214, 288, sharp}, {188 - thin, 260}, {190 - thin, 210, sharp}});
    fill(cr, area, hero.skin);
    within(cr, area, [&] {
        fill(cr, closedCurve({{120, 200, sharp}, {130, 262}, {152, 276}, {178, 284}, {210, 300, sharp}, {220, 200, sharp}}), mix(darker(hero.skin, 0.34), rgb(0xa03c3c), 0.16));
    });
    contour(cr, area, 3);
    stroke(cr, curve({{138, 304}, {150, 299}, {158, 303}}), 2, darker(hero.skin, 0.6));
}

/// Two lapels that cross over the breast. The wearer's left one always lies on top, also in a mirrored picture.
void lapels(cairo_t* cr, const Hero& hero, double width = 18) {
    const Line far = closedCurve({{127, 268, sharp}, {122, 290}, {148, 338}, {196, 400, sharp}, {196 + width, 384, sharp}, {164, 330}, {140, 284, sharp}});
    const Line near = closedCurve({{197, 262, sharp}, {196, 288}, {166, 336}, {98, 430, sharp}, {98 + width * 1.5, 440, sharp}, {188, 340}, {214, 284, sharp}});
    const auto lapel = [&](const Line& area) {
        cel(cr, area, hero.trim, {5, {}, 3});
        within(cr, area, [&] { drawPattern(cr, "key", hero.trim, darker(hero.cloth, 0.2), 9); });
        contour(cr, area, 3);
    };
    const Line farLinen = moved(far, 7, -3), nearLinen = moved(near, -8, -3);
    cel(cr, farLinen, kPaper, {3, {}, 2.2});
    cel(cr, nearLinen, kPaper, {3, {}, 2.2});
    if (hero.mirrored) {
        lapel(near);
        lapel(far);
    } else {
        lapel(far);
        lapel(near);
    }
}

void folds(cairo_t* cr, const Hero& hero) {
    const Colour dark = darker(hero.cloth, 0.65);
    stroke(cr, curve({{78, 312}, {72, 350}, {86, 428}}), 3.6, dark);
    stroke(cr, curve({{60, 330}, {52, 370}, {58, 424}}), 2.6, dark);
    stroke(cr, curve({{236, 306}, {250, 350}, {236, 428}}), 4, dark);
    stroke(cr, curve({{262, 322}, {272, 362}, {266, 424}}), 2.8, dark);
    stroke(cr, curve({{214, 352}, {226, 380}, {214, 424}}), 2.6, dark);
    stroke(cr, curve({{50, 322}, {72, 308}, {104, 298}}), 2.6, lighter(hero.cloth, 0.45));
}

void cloth(cairo_t* cr, const Hero& hero, const Line& area, Colour colour) {
    cel(cr, area, colour, {15, hero.plume.alpha(0.9), 3.8});
    within(cr, area, [&] { drawPattern(cr, hero.pattern, colour, hero.trim, 26); });
    contour(cr, area, 3.8);
}

void robe(cairo_t* cr, const Hero& hero) {
    cloth(cr, hero, torso(), hero.cloth);
    folds(cr, hero);
    lapels(cr, hero);
}

/// A robe under a wide coat whose edges hang straight.
void coat(cairo_t* cr, const Hero& hero) {
    Hero inner = hero;
    inner.pattern = "plain";
    inner.cloth = hero.lining;
    robe(cr, inner);
    const Line far = closedCurve({{120, 280, sharp}, {98, 289}, {58, 302}, {30, 332}, {8, 440, sharp}, {104, 440, sharp}, {92, 360}, {108, 300}});
    const Line near = closedCurve({{206, 272, sharp}, {222, 285}, {264, 300}, {294, 336}, {312, 440, sharp}, {206, 440, sharp}, {226, 360}, {214, 310}});
    for (const Line& side : {far, near}) cloth(cr, hero, side, hero.cloth);
    wire(cr, curve({{121, 284}, {108, 302}, {93, 360}, {104, 440}}), 9);
    wire(cr, curve({{121, 284}, {108, 302}, {93, 360}, {104, 440}}), 5, hero.trim);
    wire(cr, curve({{207, 276}, {215, 310}, {227, 360}, {206, 440}}), 9);
    wire(cr, curve({{207, 276}, {215, 310}, {227, 360}, {206, 440}}), 5, hero.trim);
    stroke(cr, curve({{66, 318}, {54, 360}, {58, 426}}), 3, darker(hero.cloth, 0.65));
    stroke(cr, curve({{254, 312}, {270, 360}, {262, 426}}), 3.2, darker(hero.cloth, 0.65));
}

/// Layers of plates over a shoulder, edged with cord.
void pauldron(cairo_t* cr, const Hero& hero, bool near) {
    const double s = near ? 1 : -0.86, x = near ? 250 : 68, y = near ? 318 : 322;
    for (int i = 3; i >= 0; --i) {
        const double k = i * 21;
        const Line plate = closedCurve({{x - s * 40, y - 16 + k * 0.5, sharp}, {x - s * 4, y - 30 + k * 0.75}, {x + s * (36 + i * 3), y - 8 + k}, {x + s * (46 + i * 4), y + 26 + k, sharp}, {x + s * 12, y + 22 + k}, {x - s * 32, y + 20 + k * 0.9, sharp}});
        cel(cr, plate, i % 2 ? hero.cloth : mix(hero.cloth, hero.metal, 0.25), {6, hero.plume.alpha(0.9), 3.2});
        const Line hem = curve({{x - s * 32, y + 15 + k * 0.9}, {x + s * 12, y + 17 + k}, {x + s * (45 + i * 4), y + 21 + k}});
        wire(cr, hem, 3.6, hero.trim);
        for (std::size_t p = 2; p < hem.size(); p += 4) disc(cr, hem[p].x, hem[p].y - 7, 1.9, hero.metal);
    }
    const Line boss = oval(x + s * 2, y - 9, 15, 12, near ? 0.35 : -0.35);
    cel(cr, boss, mix(hero.metal, kGold, 0.5), {5, {1, 0.95, 0.8, 0.9}, 2.8});
    stroke(cr, curve({{x - 7, y - 10}, {x, y - 15}, {x + 8, y - 9}}), 2.4);
    disc(cr, x + s * 1, y - 6, 2.6, kInk);
}

void scarf(cairo_t* cr, const Hero& hero) {
    cel(cr, closedCurve({{118, 268, sharp}, {110, 290}, {138, 314}, {178, 312}, {212, 288}, {202, 262, sharp}, {184, 284}, {150, 292}, {130, 280}}), hero.plume, {6, {}, 3.3});
    stroke(cr, curve({{122, 288}, {150, 302}, {196, 288}}), 2.4, darker(hero.plume, 0.65));
    cel(cr, closedCurve({{140, 304, sharp}, {128, 330}, {122, 352, sharp}, {146, 348, sharp}, {158, 308, sharp}}), hero.plume, {5, {}, 3});
    cel(cr, closedCurve({{136, 300}, {148, 294}, {162, 302}, {152, 315}, {140, 314}}), lighter(hero.plume, 0.12), {4, {}, 2.8});
}

void armour(cairo_t* cr, const Hero& hero) {
    const Line area = torso();
    cel(cr, area, hero.cloth, {15, {}, 3.8});
    within(cr, area, [&] { drawPattern(cr, "scales", mix(hero.cloth, hero.metal, 0.35), hero.metal, 17); });
    // A round mirror of polished metal guards the heart.
    for (const double x : {112.0, 202.0}) {
        cel(cr, oval(x, 372, 29, 32), mix(hero.metal, kGold, 0.25), {8, {1, 0.95, 0.8, 0.9}, 3.4});
        cel(cr, oval(x, 372, 18, 20), lighter(hero.metal, 0.25), {6, {}, 2.2});
        stroke(cr, curve({{x - 12, 366}, {x - 5, 358}, {x + 4, 357}}), 3, {1, 1, 1, 0.9});
    }
    wire(cr, {{158, 306}, {158, 440}}, 13);
    wire(cr, {{158, 306}, {158, 440}}, 8, hero.trim);
    pauldron(cr, hero, false);
    pauldron(cr, hero, true);
    scarf(cr, hero);
}

void furCollar(cairo_t* cr, Colour fur) {
    Line rim;
    for (int i = 0; i <= 22; ++i) {
        const double t = i / 22.0, x = 44 + t * 232, sag = std::sin(t * 3.1416);
        rim.push_back({x, 318 + sag * 42 + (i % 2 ? 12 : -3), sharp});
    }
    for (int i = 0; i <= 18; ++i) {
        const double t = 1 - i / 18.0, x = 58 + t * 204, dip = std::sin(t * 3.1416);
        rim.push_back({x, 292 - (1 - dip) * 4 + (i % 2 ? 7 : -4) + (t > 0.3 && t < 0.75 ? 4 : -12 * dip), sharp});
    }
    const Line area = closedCurve(rim);
    cel(cr, area, fur, {9, lighter(fur, 0.6), 3.4});
    for (int i = 0; i < 26; ++i) {
        const double t = (i + 0.5) / 26, x = 54 + t * 212, y = 302 + std::sin(t * 3.1416) * 16 + (i % 3) * 8;
        stroke(cr, {{x, y}, {x + (t - 0.5) * 12, y + 12}}, 2.3, i % 2 ? darker(fur, 0.5) : lighter(fur, 0.4));
    }
}

void furArmour(cairo_t* cr, const Hero& hero) {
    armour(cr, hero);
    furCollar(cr, hero.extra == "tiger" ? rgb(0xd98c34) : mix(hero.lining, rgb(0x8a6a50), 0.55));
}

void furCoat(cairo_t* cr, const Hero& hero) {
    robe(cr, hero);
    furCollar(cr, kPaper);
}

/// A bare chest under a beast's skin.
void bare(cairo_t* cr, const Hero& hero) {
    const Line area = torso();
    cel(cr, area, hero.skin, {18, hero.plume.alpha(0.8), 3.8});
    const Colour dark = darker(hero.skin, 0.6);
    stroke(cr, curve({{88, 366}, {112, 386}, {148, 380}, {157, 366}}), 3.8, dark);
    stroke(cr, curve({{159, 366}, {176, 386}, {214, 386}, {238, 364}}), 3.8, dark);
    stroke(cr, curve({{157, 322}, {156, 370}, {159, 432}}), 3, dark);
    stroke(cr, curve({{110, 305}, {132, 312}, {148, 322}}), 3, dark);
    stroke(cr, curve({{168, 322}, {192, 310}, {218, 304}}), 3, dark);
    stroke(cr, curve({{70, 330}, {78, 370}, {70, 430}}), 3.2, dark);
    const Line pelt = closedCurve({{206, 276, sharp}, {244, 284}, {296, 322}, {312, 440, sharp}, {150, 440, sharp}, {178, 410, sharp}, {182, 384, sharp}, {206, 366, sharp}, {202, 340, sharp}, {220, 322, sharp}, {206, 300, sharp}});
    cel(cr, pelt, rgb(0xd39a3f), {12, lighter(rgb(0xd39a3f), 0.6), 3.6});
    within(cr, pelt, [&] {
        if (hero.extra == "tiger")
            for (int i = 0; i < 9; ++i) stroke(cr, curve({{200.0 + (i % 2) * 52, 300.0 + i * 17}, {222.0 + (i % 2) * 44, 308.0 + i * 16}, {246.0 + (i % 2) * 46, 300.0 + i * 17}}), 8);
        else
            for (int i = 0; i < 30; ++i) wire(cr, oval(190 + (i % 6) * 22 + (i / 6 % 2) * 11, 300 + i / 6 * 28, 5, 4, i), 3.2, rgb(0x4c2c18));
    });
    if (hero.faction == "qun" || hero.extra == "warpaint")
        for (int i = 0; i < 9; ++i) {
            const double t = i / 8.0;
            cel(cr, oval(116 + t * 88, 300 + std::sin(t * 3.14) * 34, 6, 8), i % 2 ? kPaper : hero.plume, {3, {}, 2.4});
        }
}

/// Thin silk that leaves the neck free, with a shawl over the arms.
void silk(cairo_t* cr, const Hero& hero) {
    const Line gown = closedCurve({{88, 314, sharp}, {60, 318}, {40, 342}, {22, 440, sharp}, {300, 440, sharp}, {284, 346}, {262, 314}, {234, 306, sharp}, {212, 336}, {160, 366, sharp}, {116, 344}});
    const Line shoulders = torso();
    cel(cr, shoulders, hero.skin, {12, hero.plume.alpha(0.7), 3.4});
    stroke(cr, curve({{112, 306}, {134, 309}, {150, 318}}), 2.5, darker(hero.skin, 0.5));
    stroke(cr, curve({{170, 318}, {194, 307}, {220, 304}}), 2.5, darker(hero.skin, 0.5));
    cloth(cr, hero, gown, hero.cloth);
    const Line hem = curve({{88, 316}, {116, 345}, {160, 367}, {212, 337}, {236, 308}});
    wire(cr, hem, 15);
    wire(cr, hem, 10, hero.trim);
    for (std::size_t i = 2; i < hem.size(); i += 4) disc(cr, hem[i].x, hem[i].y, 2.4, hero.plume);
    const Colour gauze = lighter(hero.plume, 0.45);
    for (const double s : {-1.0, 1.0}) {
        const double m = kMiddle;
        tress(cr, curve({{m + s * 72, 304}, {m + s * 118, 318}, {m + s * 128, 366}, {m + s * 92, 440}}), curve({{m + s * 88, 296}, {m + s * 148, 316}, {m + s * 162, 372}, {m + s * 134, 440}}), gauze, 4, 3);
    }
    for (int i = 0; i < 9; ++i) {
        const double t = i / 8.0;
        bead(cr, 128 + t * 68, 292 + std::sin(t * 3.14) * 26, i == 4 ? 6 : 3, i == 4 ? hero.plume : kGold);
    }
}

void peasant(cairo_t* cr, const Hero& hero) {
    Hero plain = hero;
    plain.trim = darker(hero.cloth, 0.3);
    robe(cr, plain);
    const Line patch = {{216, 356}, {252, 350}, {258, 386}, {222, 392}};
    cel(cr, patch, lighter(hero.cloth, 0.25), {0, {}, 2.4});
    for (int i = 0; i < 4; ++i) wire(cr, {{218.0 + i * 10, 351.0 - i * 1.5}, {219.0 + i * 10, 360.0 - i * 1.5}}, 1.8);
}

}  // namespace

void drawClothesBehind(cairo_t* cr, const Hero& hero) {
    if (hero.dress != "armour" && hero.dress != "fur-armour") return;
    // A cloak blows out behind the shoulders.
    cel(cr, closedCurve({{120, 284, sharp}, {50, 290}, {6, 330}, {-20, 440, sharp}, {330, 440, sharp}, {322, 340}, {286, 292}, {210, 270, sharp}}), darker(hero.plume, 0.25), {14, lighter(hero.plume, 0.3), 3.6});
}

void drawClothes(cairo_t* cr, const Hero& hero) {
    using Draw = void (*)(cairo_t*, const Hero&);
    static const std::map<std::string, Draw> dresses = {
        {"robe", robe}, {"coat", coat}, {"armour", armour}, {"fur-armour", furArmour}, {"fur-coat", furCoat}, {"bare", bare}, {"silk", silk}, {"peasant", peasant},
    };
    cairo_save(cr);
    cairo_translate(cr, kMiddle, 0);
    cairo_scale(cr, hero.bulk, 1);
    cairo_translate(cr, -kMiddle, 0);
    const auto found = dresses.find(hero.dress);
    const Draw draw = found != dresses.end() ? found->second : robe;
    // Bare shoulders join the neck without a line between them.
    const bool open = draw == bare || draw == silk;
    if (!open) neck(cr, hero);
    if (open) {
        Hero body = hero;
        draw(cr, body);
        cairo_rectangle(cr, 0, 0, 300, 290);
        cairo_clip(cr);
        neck(cr, hero);
    } else {
        draw(cr, hero);
    }
    cairo_restore(cr);
}

}  // namespace art::portrait
