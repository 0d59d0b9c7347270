/*
 * Paints three kinds of small picture: a pictogram cut from a material, a seal, and a badge with a
 * rim and a sign on it. For signs and badges the path is the same: a shape is drawn into a Mask
 * through the canvas, then halos are laid under it and a material or flat colour over it. Each
 * later call covers the earlier ones, so the order of the halo, fill and lay calls is the order of
 * depth. The table at the end pairs each name with its painter.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "../Text.h"
#include "Families.h"
#include "Pictograms.h"
#include "Seal.h"

namespace art {

namespace {

/// A sign cut from one material. Reads: icon, material, inset, glow (a colour), turn (degrees), dim.
void paintIcon(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const double size = std::min(picture.width, picture.height);
    const double bevel = size * params.value("bevel", 0.045);
    // The origin moves to the middle before the turn, so the sign rotates about its own centre.
    const Mask sign = canvas.shape([&](cairo_t* c) {
        cairo_translate(c, picture.width / 2, picture.height / 2);
        cairo_rotate(c, params.value("turn", 0.0) * M_PI / 180);
        // The inset is taken off both sides: a picture 100 wide gets the default inset of 8 and a
        // sign of 84. Below a size of 25 the default stays at 2.
        pictogram(c, params.at("icon"), 0, 0, size - 2 * params.value("inset", std::max(2.0, size * 0.08)));
    });
    // The glow goes down before the dark halo, which would otherwise be covered by it.
    if (params.contains("glow"))
        canvas.halo(sign, colorNamed(params["glow"]), static_cast<float>(size) * 0.09f, 0, 0, 1.6f);
    canvas.halo(sign, {0, 0, 0, 0.75f}, static_cast<float>(size) * 0.035f, 0, static_cast<float>(size) * 0.02f, 1.3f);
    canvas.lay(sign, materialNamed(params.value("material", "gold")), static_cast<float>(bevel));
}

/// A seal alone. Reads: text, color.
void paintSeal(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    stampSeal(canvas, picture.params.at("text"), Box{0, 0, picture.width, picture.height}.inset(2),
              colorNamed(picture.params.value("color", "red")));
}

/// A faction's badge: its character in gold on a disc or banner of its colour.
void paintBadge(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    // The 3 units left free on each side give the halo below room to show.
    const Box box = Box{0, 0, picture.width, picture.height}.inset(3);
    const bool banner = params.value("shape", "disc") == "banner";
    // Draws the badge's outline, shrunk by `inset` on its box, so that the rim and the ground come
    // from the same figure.
    auto outline = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            const Box part = box.inset(inset);
            if (banner) {
                // On a box 100 wide the sides of the banner end 28 above its tip.
                const double low = part.y + part.height, dip = part.width * 0.28;
                cairo_move_to(c, part.x, part.y);
                cairo_line_to(c, part.x + part.width, part.y);
                cairo_line_to(c, part.x + part.width, low - dip);
                cairo_line_to(c, part.centerX(), low);
                cairo_line_to(c, part.x, low - dip);
            } else {
                // The radius follows the width alone, so the height only decides where the middle
                // lies.
                cairo_arc(c, part.centerX(), part.centerY(), part.width / 2, 0, 2 * M_PI);
            }
            cairo_fill(c);
        });
    };
    const double rimWidth = box.width * 0.075;
    const Mask outer = outline(0), inside = outline(rimWidth);
    // The rim is cut from a copy, since `outer` is still needed whole for the halo.
    Mask rim = outer;
    rim.without(inside);
    canvas.halo(outer, {0, 0, 0, 0.7f}, 2, 0, 1);
    const Color color = colorNamed(params.at("color"));
    const Material cloth{"", lit(color, 0.3f), color, lit(color, 1.9f), 0.25f, 0.35f, Texture::stone};
    canvas.lay(inside, cloth, static_cast<float>(box.width) * 0.13f);
    canvas.lay(rim, materialNamed("gold"), static_cast<float>(rimWidth) * 0.5f);
    // With neither an icon nor a text the badge stays bare. If both are given, the icon wins.
    if (!params.contains("icon") && !params.contains("text")) return;
    const bool written = !params.contains("icon");
    const Mask sign = canvas.shape([&](cairo_t* c) {
        const double size = box.width * params.value("signsize", 0.62);
        if (!written)
            pictogram(c, params["icon"], box.centerX(), box.centerY(), size);
        else
            inkPath(c, params.at("text"), size, box.centerX(), banner ? box.y + box.height * 0.42 : box.centerY());
        cairo_fill_preserve(c);
        // Half of the line falls outside the character, so one of size 100 grows by 3 on each
        // side.
        cairo_set_line_width(c, size * (written ? 0.06 : 0.035));
        cairo_stroke(c);
    });
    // Characters are shown so small that only bright ones on a dark ground can be read.
    canvas.halo(sign, {0, 0, 0, 0.85f}, 1.3f, 0, 0.7f, written ? 2.6f : 1.5f);
    if (written)
        canvas.fill(sign, rgb(0xfff0c4));
    else
        canvas.lay(sign, materialNamed("gold"), 1);
}

constexpr Kind kKinds[] = {{"icon", paintIcon}, {"seal", paintSeal}, {"badge", paintBadge}};

}  // namespace

std::span<const Kind> iconKinds() {
    return kKinds;
}

}  // namespace art
