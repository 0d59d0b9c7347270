/*
 * Turns text into lettering, either as a brushed caption or as a single character of a bitmap
 * font. For a caption, placesOf first settles where each character stands and how large it is; the
 * letters then become one mask, which is roughened, dried out and spattered before any colour goes
 * on. The dice and the noise are seeded from the canvas. A glyph skips all this and stacks masks
 * of differing stroke widths. Letter sizes are in the picture's units, but work on a mask's own
 * pixels needs them times the canvas scale.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Text.h"
#include "Families.h"
#include "Pictograms.h"
#include "Script.h"

namespace art {

namespace {

/// A character's place: its middle and size as parts of the picture's width and height.
struct Place {
    // What is stored here is already in the picture's units: placesOf multiplies the parts given
    // in the line by the width or height.
    std::string character;
    double x, y, size;
};

/// The line may place each character itself ("places": [[x, y, size], ...]); else they stand in one row or column.
std::vector<Place> placesOf(const Picture& picture) {
    const auto& params = picture.params;
    const std::vector<std::string> text = characters(params.at("text"));
    std::vector<Place> places;
    if (params.contains("places")) {
        for (size_t i = 0; i < text.size(); ++i) {
            // Places go with characters by index, and at() throws when there are fewer places than
            // characters. The third number is a part of the height, not of the width.
            const auto& place = params["places"].at(i);
            places.push_back({text[i], picture.width * place[0].get<double>(), picture.height * place[1].get<double>(),
                              picture.height * place[2].get<double>()});
        }
        return places;
    }
    const bool vertical = params.value("vertical", false);
    const double along = vertical ? picture.height : picture.width, across = vertical ? picture.width : picture.height;
    double unit = 0;
    // The length of the text at size 1: a column counts 1 for each character, a row its advance,
    // measured at 100 and divided again.
    for (const std::string& character : text) unit += vertical ? 1 : advanceOf(character, 100) / 100;
    // The smaller of two limits: 80% of the breadth, or what makes the text fill 92% of the
    // length. Four characters of advance 1 in a row on 400 by 100 get min(80, 92) = 80, the pen
    // starts at 40 and the middles fall on 80, 160, 240 and 320. The floor of 0.1 keeps an empty
    // text from dividing by zero.
    const double size = params.value("fontsize", std::min(across * 0.80, along * 0.92 / std::max(unit, 0.1)));
    double pen = (along - unit * size) / 2;
    for (const std::string& character : text) {
        const double step = vertical ? size : advanceOf(character, size);
        const double middle = pen + step / 2;
        places.push_back({character, vertical ? across / 2 : middle, vertical ? middle : across / 2, size});
        pen += step;
    }
    return places;
}

/// Leaves streaks bare where the brush ran dry, along the lean of the hand.
void dryBrush(Mask& ink, float size, float dryness, uint32_t seed) {
    for (int y = 0; y < ink.height(); ++y)
        for (int x = 0; x < ink.width(); ++x) {
            if (ink.at(x, y) <= 0) continue;
            const float px = static_cast<float>(x), py = static_cast<float>(y);
            // The axes are turned by about 20 degrees. Noise that changes 34 times per letter size
            // across but 3 times along gives streaks some eleven times as long as they are wide.
            const float along = (px * 0.94f - py * 0.34f) / size, across = (px * 0.34f + py * 0.94f) / size;
            const float streak = cloud(along * 3, across * 34, seed, 3);
            // A second, coarser noise sets how dry each patch is, so that some strokes break up
            // while others stay full.
            const float dry = dryness * smooth(0.45f, 0.75f, cloud(px / size * 2.2f, py / size * 2.2f, seed + 4, 3));
            ink.at(x, y) *= smooth(dry - 0.06f, dry + 0.06f, streak);
        }
}

void splatter(cairo_t* c, const std::vector<Place>& places, Dice& dice, double amount) {
    for (const Place& place : places)
        for (int i = 0; i < 22 * amount; ++i) {
            const double angle = dice.roll(0, 6.2832f), away = place.size * dice.roll(0.38f, 0.66f);
            // The cube makes small drops far more common than large ones: for a letter of 100 the
            // radius runs from about 0.02 to 2.
            const double radius = place.size * 0.009 * std::pow(dice.roll(0.3f, 1.3f), 3.0);
            cairo_new_sub_path(c);
            cairo_arc(c, place.x + std::cos(angle) * away, place.y + std::sin(angle) * away * 0.8, radius, 0, 2 * M_PI);
            cairo_fill(c);
        }
}

/// Words written with a brush. Reads: text, style (a material, or "plate" for what stands on a button), vertical,
/// places, fontsize, weight, dry, splatter, back (the colour behind the letters), glow.
void paintCaption(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const std::vector<Place> places = placesOf(picture);
    const double weight = params.value("weight", 0.035);
    Dice dice(canvas.seed());
    // Starting from 1 keeps the size above zero for an empty text; later steps divide by it.
    double largest = 1;
    for (const Place& place : places) largest = std::max(largest, place.size);
    const float pixels = static_cast<float>(largest) * canvas.scale();

    const auto letters = [&](cairo_t* c) {
        for (const Place& place : places)
            params.contains("places") ? inkPath(c, place.character, place.size, place.x, place.y)
                                      : textPath(c, place.character, place.size, place.x, place.y);
    };
    const std::string style = params.value("style", "sungold");
    // A plate leaves here, so weight, dry, splatter, back and glow have no effect on it.
    if (style == "plate") return letterPlate(canvas, letters, largest);
    Mask ink = canvas.shape([&](cairo_t* c) {
        letters(c);
        cairo_fill_preserve(c);
        // The stroke runs along the edge, so half of it thickens the letter: at size 100 and
        // weight 0.035 that is 1.75 on each side. The width follows the largest character and is
        // the same for the smaller ones, which therefore look bolder.
        cairo_set_line_width(c, largest * weight);
        cairo_stroke(c);
    });
    const float wild = params.value("wild", 1.0f);
    // First a broad wobble, then a fine one with another seed, so that the two don't follow the
    // same pattern.
    ink = ink.roughened(pixels * 0.014f * wild, pixels * 0.20f, canvas.seed());
    ink = ink.roughened(pixels * 0.006f * wild, pixels * 0.03f, canvas.seed() + 1);
    dryBrush(ink, pixels, params.value("dry", 0.28f), canvas.seed());
    // The drops join after the dry brush, so they stay whole. Taking the larger value merges them
    // without pushing the ink above full cover.
    if (const double drops = params.value("splatter", 0.0); drops > 0) {
        const Mask dots = canvas.shape([&](cairo_t* c) { splatter(c, places, dice, drops); });
        for (int y = 0; y < ink.height(); ++y)
            for (int x = 0; x < ink.width(); ++x) ink.at(x, y) = std::max(ink.at(x, y), dots.at(x, y));
    }

    const float size = static_cast<float>(largest);
    if (params.contains("glow")) canvas.halo(ink, colorNamed(params["glow"]), size * 0.16f, 0, 0, 1.3f);
    if (style == "ink") {
        canvas.halo(ink, rgb(0xf4e6c4, 0.55f), size * 0.03f, 0, 0, 1.4f);
        canvas.fill(ink, [&](float x, float y) {
            return lit(rgb(0x1b1512), 0.7f + cloud(x / size * 3, y / size * 3, canvas.seed(), 4));
        });
        return;
    }
    gildScript(canvas, ink, materialNamed(style), colorNamed(params.value("back", "#0c0303")), size);
}

/// One character of a bitmap font: lit metal with a hard dark outline, readable over any battle. A sign may stand in a
/// letter's place ("signs": {"x": "soul"}).
void paintGlyph(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const double size = params.value("fontsize", 32.0);
    const std::string text = params.at("text");
    const std::string sign = params.value("signs", nlohmann::json::object()).value(text, "");
    // A sign ignores the width, so the three masks made from it are alike and have no dark edge of
    // their own; the extra halo further down gives it one. For letters of size 32 the back is 5.44
    // wide and the body 1.6, which leaves an edge of 1.92.
    auto stroke = [&](double width) {
        return canvas.shape([&](cairo_t* c) {
            if (!sign.empty()) return pictogram(c, sign, picture.width / 2, picture.height / 2, size * 0.8);
            textPath(c, text, size, picture.width / 2, picture.height / 2);
            cairo_fill_preserve(c);
            cairo_set_line_width(c, width);
            cairo_stroke(c);
        });
    };
    const Mask body = stroke(size * 0.05);
    canvas.halo(stroke(size * 0.16), {0, 0, 0, 0.6f}, 1.2f, 0, 1);
    const Color back = colorNamed(params.value("back", "#2a0a04"));
    canvas.fill(stroke(size * 0.17), back);
    if (!sign.empty()) canvas.halo(body, back, static_cast<float>(size) * 0.07f, 0, 0, 4);
    const Material& material = materialNamed(params.value("style", "gold"));
    canvas.fill(body, [&](float, float y) {
        // Runs from 0 at 22% of the height to 1 at 78%. At one half the colour jumps from middle
        // to a brighter tone and falls again, and that hard break makes it look like polished
        // metal.
        const float t = (y - canvas.height() * 0.22f) / (canvas.height() * 0.56f);
        return t < 0.5f ? mix(material.light, material.middle, t * 2)
                        : mix(lit(material.middle, 1.5f), material.middle, t * 2 - 1);
    });
}

constexpr Kind kKinds[] = {{"caption", paintCaption}, {"glyph", paintGlyph}};

}  // namespace

std::span<const Kind> captionKinds() {
    return kKinds;
}

}  // namespace art
