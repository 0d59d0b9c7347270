/*
 * Paints push buttons, tick boxes and progress bars. Each painter cuts masks out of cairo paths
 * and puts them on its Canvas from back to front: halo, body and its tints, rim, then a sign or
 * words, as far as it has them. The order of the calls is the order of the layers, so a step moved
 * forward ends up under the others. The painters keep no state between pictures; a table ties each
 * to the name of its kind.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "../Text.h"
#include "Families.h"
#include "Pictograms.h"
#include "Script.h"

namespace art {

namespace {

// Both come from one word, so at most one is true; with another word or none the button has its
// plain look.
struct State {
    bool pressed;
    bool disabled;
};

State stateOf(const Picture& picture) {
    const std::string state = picture.params.value("state", "");
    return {state == "pressed", state == "disabled"};
}

void shine(Canvas& canvas, const Mask& body, float top, float low, float strength) {
    canvas.fill(body, [&](float, float y) { return Color{1, 0.93f, 0.8f, strength * (1 - smooth(top, low, y))}; });
}

/// A push button. Reads: material, rim, shape (plaque, notched, round, disc), icon, text, the state of the line, dull
/// (a tab that is not chosen) and glow (the one that is).
void paintButton(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const State state = stateOf(picture);
    const std::string shape = params.value("shape", "notched");
    // The disabled state goes before the line: its own material and rim are then ignored.
    const Material& material = materialNamed(state.disabled ? "grey" : params.value("material", "red"));
    const Material& rim = materialNamed(state.disabled ? "iron" : params.value("rim", "gold"));
    const double rimWidth = params.value("rimwidth", 2.4);
    const Box box = Box{0, 0, picture.width, picture.height}.inset(3.5);
    // The same shape drawn smaller. Unless the line fixes "corner", it follows the height of the
    // part: in a picture 67 high the box is 60 and the corner 8.4, and an inset of 2.4 leaves 55.2
    // and 7.7. An unknown shape name falls through to the notched box.
    auto outline = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            const Box part = box.inset(inset);
            const double corner = params.value("corner", part.height * 0.14);
            if (shape == "disc")
                cairo_arc(c, part.centerX(), part.centerY(), std::min(part.width, part.height) / 2, 0, 2 * M_PI);
            else if (shape == "round")
                roundBox(c, part, corner * 2);
            else if (shape == "plaque")
                plaqueBox(c, part, part.height * 0.28);
            else
                notchedBox(c, part, corner);
            cairo_fill(c);
        });
    };
    const Mask outer = outline(0), body = outline(rimWidth);
    // The rim is a ring: a copy of the outer mask loses the body, while the whole one is still
    // needed for the halo.
    Mask frame = outer;
    frame.without(body);
    canvas.halo(outer, {0, 0, 0, 0.7f}, 2.5f, 0, state.pressed ? 0.3f : 1.5f);
    // Pressing turns the sign of the relief, and the halo above moves closer, so that the button
    // seems to sink.
    canvas.lay(body, material, state.pressed ? -4.0f : 5.0f);
    if (state.pressed)
        canvas.fill(body, {0, 0, 0, 0.22f});
    else if (!state.disabled)
        shine(canvas, body, canvas.height() * 0.12f, canvas.height() * 0.5f, 0.13f);
    if (params.value("dull", false)) canvas.fill(body, {0.02f, 0.02f, 0.03f, 0.52f});
    if (params.value("glow", false)) {
        canvas.fill(body, [&](float x, float y) {
            // The light sits in the middle of the lower edge, where u and v are both 0 and the
            // strength is 0.30. At the middle of the upper edge v is -1.5, which leaves 0.30 *
            // exp(-2.25), about 0.03.
            const float u = (x / canvas.width() - 0.5f) * 2.2f, v = (y / canvas.height() - 1) * 1.5f;
            return rgb(0xffd890, 0.30f * std::exp(-(u * u + v * v)));
        });
    }
    canvas.lay(frame, rim, 1.2f);
    if (shape != "disc" && params.value("line", true)) {
        // A hairline 0.8 wide is what remains of one outline when a slightly smaller one is taken
        // out of it.
        Mask line = outline(rimWidth + 2.2);
        line.without(outline(rimWidth + 3.0));
        canvas.fill(line, rim.light.alpha(0.45f));
    }

    if (params.contains("icon")) {
        const Mask sign = canvas.shape([&](cairo_t* c) {
            const double size = std::min(box.width, box.height) * params.value("iconsize", 0.62);
            pictogram(c, params["icon"], box.centerX(), box.centerY(), size);
        });
        canvas.halo(sign, {0, 0, 0, 0.8f}, 1.4f, 0, 0.8f, 1.4f);
        canvas.lay(sign, materialNamed(state.disabled ? "silver" : params.value("sign", "gold")), 1.2f);
    }
    // Words and icon share one centre, so a line that gives both has the words on top of the icon.
    if (params.contains("text")) {
        const double size = params.value("fontsize", picture.height * 0.42);
        const auto words = [&](cairo_t* c) { textPath(c, params["text"], size, box.centerX(), box.centerY()); };
        letterPlate(canvas, words, size);
    }
}

/// A tick box, "on" or not.
void paintCheck(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Box box = Box{0, 0, picture.width, picture.height}.inset(3);
    auto square = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            roundBox(c, box.inset(inset), 5);
            cairo_fill(c);
        });
    };
    const Mask inside = square(2.2);
    Mask rim = square(0);
    // The halo needs the full square, so it comes before the inside is cut out of the rim.
    canvas.halo(rim, {0, 0, 0, 0.6f}, 2, 0, 1);
    rim.without(inside);
    canvas.lay(inside, materialNamed("lacquer"), -3);
    canvas.lay(rim, materialNamed("gold"), 1);
    if (!picture.params.value("on", false)) return;
    const Mask tick =
        canvas.shape([&](cairo_t* c) { pictogram(c, "check", box.centerX(), box.centerY(), box.width * 0.8); });
    canvas.halo(tick, rgb(0xff7a30, 0.8f), 3);
    canvas.lay(tick, materialNamed("amber"), 1.4f);
}

/// The glowing filling of a progress bar; its track is a "field".
void paintBar(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Box box{0, 0, picture.width, picture.height};
    const Mask body = canvas.shape([&](cairo_t* c) {
        roundBox(c, box.inset(0.5), picture.params.value("corner", picture.height / 2));
        cairo_fill(c);
    });
    canvas.lay(body, materialNamed(picture.params.value("material", "amber")),
               static_cast<float>(picture.height) * 0.3f);
    canvas.fill(body, [&](float x, float y) {
        // The gloss is brightest at 0.3 of the height and falls to 1/e of that a seventh of the
        // height above and below.
        const float band = std::exp(-std::pow((y / canvas.height() - 0.3f) * 7, 2.0f));
        return Color{1, 0.98f, 0.85f, band * (0.35f + 0.3f * cloud(x / 16, y / 4, canvas.seed(), 3))};
    });
}

constexpr Kind kKinds[] = {{"button", paintButton}, {"check", paintCheck}, {"bar", paintBar}};

}  // namespace

std::span<const Kind> buttonKinds() {
    return kKinds;
}

}  // namespace art
