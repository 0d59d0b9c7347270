#include <cmath>
#include <map>
#include <stdexcept>

#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"
#include "Pictograms.h"

// Whole screens of one material, and what lies on them where a list is empty.

namespace art {
namespace {

/// How high a worked surface stands at a point.
using Relief = float (*)(float x, float y);

float fraction(float value) {
    return value - std::floor(value);
}

/// Plates of armour in rows, each over the one below it, domed from side to side.
float lamellae(float x, float y) {
    constexpr float kWide = 44, kHigh = 62;
    const float row = std::floor(y / kHigh), u = fraction(x / kWide + (static_cast<int>(row) % 2 ? 0.5f : 0)) * 2 - 1;
    const float v = fraction(y / kHigh), end = 0.9f - 0.16f * u * u;
    const float edge = smooth(1.0f, 0.86f, std::abs(u)) * smooth(end + 0.05f, end, v);
    return edge * (6 + 4 * std::sqrt(std::max(0.0f, 1 - u * u)) + 7 * v);
}

/// Slips of bamboo side by side, with a joint here and there.
float slips(float x, float y) {
    constexpr float kWide = 40;
    const int slip = static_cast<int>(std::floor(x / kWide));
    const float u = fraction(x / kWide) * 2 - 1, joint = 90 + 600 * grain(slip, 1, 5);
    const float ring = std::exp(-std::pow((y - joint) / 4, 2.0f));
    return smooth(1.0f, 0.84f, std::abs(u)) * (7 + 1.5f * std::sqrt(std::max(0.0f, 1 - u * u)) + 1.6f * ring) +
           1.2f * cloud(x / 3, y / 160, 77, 3);
}

/// Which scale of the old wave pattern covers a point, the lower rows before the upper: how far out on it, 0 to 1.
float scaleAt(float x, float y, float radius) {
    const float step = radius / 2;
    for (int row = static_cast<int>(std::floor((y + radius) / step)); row * step > y - radius; --row) {
        const float shift = row % 2 ? radius : 0, middle = std::round((x - shift) / (2 * radius)) * 2 * radius + shift;
        const float away = std::hypot(x - middle, y - static_cast<float>(row) * step) / radius;
        if (away <= 1) return away;
    }
    return 0;
}

constexpr int kRanges = 5;

/// The crest of a range of mountains in the carved stone, the nearer ones lower.
float crestOf(int range, float x) {
    const float step = static_cast<float>(range), wide = 190 - 18 * step;
    const float peaks = std::abs(2 * noise(x / wide + 7.3f * step, step, 91) - 1);
    return 190 + 92 * step - 150 * peaks * peaks - 46 * cloud(x / 46, step * 3, 95, 3);
}

/// Mountains cut into the stone in steps, above rolling water.
float carving(float x, float y) {
    if (y > 600) return 3.5f * std::abs(std::sin(scaleAt(x, y, 44) * 3.5f * static_cast<float>(M_PI)));
    float height = 0;
    for (int i = 0; i < kRanges; ++i)
        height = std::max(height, 3.5f * static_cast<float>(i + 1) * smooth(-3, 5, y - crestOf(i, x)));
    return height + 3 * cloud(x / 18, y / 70, 99, 3);
}

/// Each range stands bright before the shade at the foot of the one behind it.
float rangeLight(float x, float y) {
    if (y > 600) return 0.95f;
    float crest = 0;
    for (int i = 0; i < kRanges; ++i) {
        const float top = crestOf(i, x);
        if (y > top) crest = top;
    }
    return crest > 0 ? 0.62f + 0.75f * std::exp(-(y - crest) / 70) : 0.72f;
}

/// Cloth that hangs in folds, deeper towards the hem.
float folds(float x, float y) {
    const float sway = 26 * std::sin(y / 260) + 60 * cloud(x / 240, y / 500, 31, 3);
    const float fold = std::sin((x + sway) / 31) + 0.6f * std::sin((x + sway * 1.4f) / 17 + 1);
    return fold * (3 + 5 * y / 768);
}

float flat(float, float) {
    return 0;
}

/// Gold thread in a brocade: blossoms of eight petals between rings that touch.
float blossoms(float x, float y) {
    constexpr float kStep = 96;
    const float row = std::round(y / kStep), shift = static_cast<int>(row) % 2 ? kStep / 2 : 0;
    const float dx = x - shift - std::round((x - shift) / kStep) * kStep, dy = y - row * kStep;
    const float away = std::hypot(dx, dy), turn = std::atan2(dy, dx);
    float thread = 0;
    const auto line = [&](float radius, float wide) {
        thread = std::max(thread, 1 - smooth(wide * 0.5f, wide, std::abs(away - radius)));
    };
    line(20 + 6 * std::abs(std::cos(turn * 4)), 1.6f);
    line(11 + 3 * std::abs(std::sin(turn * 4)), 1.4f);
    line(39 + 1.5f * std::cos(turn * 16), 1.5f);
    return std::max(thread, 1 - smooth(3.5f, 5.0f, away));
}

/// Rows of waves, as they are woven into the silk of banners.
float waves(float x, float y) {
    return smooth(0.75f, 1.0f, std::abs(std::cos(scaleAt(x, y, 36) * 3 * static_cast<float>(M_PI))));
}

struct Cloth {
    const char* material;
    Relief relief;
    /// What is woven or inlaid in gold, and how much of it shows.
    Relief thread;
    float gilt;
    /// How far the whole is lit.
    float light;
};

const std::map<std::string, Cloth> kCloths = {{"iron", {"iron", lamellae, flat, 0, 0.66f}},
                                              {"bamboo", {"bamboo", slips, flat, 0, 0.85f}},
                                              {"jade", {"jade", carving, flat, 0, 0.85f}},
                                              {"banner", {"indigo", folds, waves, 0.22f, 0.95f}},
                                              {"feast", {"plum", flat, blossoms, 0.42f, 1.0f}}};

/// Cords that hold a row of plates or slips together.
void lace(Canvas& canvas, float y, float step, const Color& color) {
    const Mask cord = canvas.shape([&](cairo_t* c) {
        cairo_set_line_width(c, 4.5);
        for (float x = -step / 2; x < canvas.width() + step; x += step) {
            for (const float low : {-3.5f, 3.5f}) {
                cairo_move_to(c, x, y + low);
                cairo_curve_to(c, x + step * 0.3, y + low * 1.8, x + step * 0.7, y + low * 1.8, x + step, y + low);
            }
        }
        cairo_stroke(c);
    });
    canvas.halo(cord, {0, 0, 0, 0.8f}, 3, 0, 2);
    canvas.lay(cord, {"", lit(color, 0.3f), color, lit(color, 1.7f), 0.1f, 0.3f, Texture::plain}, 1.6f);
}

void adorn(cairo_t* cr, Canvas& canvas, const std::string& cloth) {
    const double wide = canvas.width();
    if (cloth == "bamboo") {
        for (const float y : {112.0f, 656.0f}) lace(canvas, y, 40, rgb(0x6a2c16));
    } else if (cloth == "iron") {
        for (float y = 62 * 2 - 52; y < canvas.height(); y += 62 * 3) lace(canvas, y, 44, rgb(0x8a4a1c));
    } else if (cloth == "banner") {
        Mask hem = canvas.shape([&](cairo_t* c) {
            cairo_rectangle(c, 0, 700, wide, 5);
            cairo_rectangle(c, 0, 712, wide, 16);
            cairo_fill(c);
        });
        canvas.lay(hem, materialNamed("gold"), 1.5f);
    } else if (cloth == "feast") {
        for (const double x : {96.0, wide - 96}) {
            inked::glow(cr, x, 170, 230, rgb(0xffa040).alpha(0.5));
            inked::lantern(cr, x, 96, 92);
        }
    }
}

/// A screen's ground. Reads: cloth (iron, bamboo, jade, banner, feast).
void paintPage(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const std::string name = picture.params.at("cloth");
    const auto found = kCloths.find(name);
    if (found == kCloths.end()) throw std::runtime_error("no cloth \"" + name + '"');
    const Cloth& cloth = found->second;
    const Material& material = materialNamed(cloth.material);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const float here = cloth.relief(x, y);
        const float right = cloth.relief(x + 1, y) - here, down = cloth.relief(x, y + 1) - here;
        // Light falls from above, a little from the left, as on everything that lies on the page.
        const float facing = (0.30f * right + 0.78f * down + 0.55f) / std::sqrt(right * right + down * down + 1);
        const float wear = (cloud(x / 60, y / 90, canvas.seed(), 5) - 0.5f) * (0.5f + material.roughness);
        const float t = std::clamp(0.42f + (facing - 0.55f) * 0.8f + wear * 0.5f, 0.0f, 1.0f);
        Color color =
            t < 0.5f ? mix(material.dark, material.middle, t * 2) : mix(material.middle, material.light, t * 2 - 1);
        color = mix(color, rgb(0xe0ac58), cloth.gilt * cloth.thread(x, y) * (0.5f + t));
        return lit(color, cloth.relief == carving ? cloth.light * rangeLight(x, y) : cloth.light);
    });
    adorn(cr, canvas, name);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const float border = std::hypot((x / canvas.width() - 0.5f) * 1.15f, y / canvas.height() - 0.46f);
        return Color{0.01f, 0.01f, 0.02f, 0.78f * smooth(0.22f, 0.82f, border)};
    });
}

/// What stands in an empty list: a sign within one round stroke of a dry brush. Reads: icon, color.
void paintLull(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color color = colorNamed(picture.params.value("color", "gold"));
    const float x = canvas.width() / 2, y = canvas.height() / 2, radius = std::min(x, y) * 0.80f;
    canvas.fill(canvas.all(), [&](float px, float py) {
        const float away = std::hypot(px - x, py - y), turn = std::atan2(py - y, px - x) + static_cast<float>(M_PI);
        const float way = fraction(turn / (2 * static_cast<float>(M_PI)) + 0.30f);
        const float thick = radius * (0.055f + 0.10f * (1 - way)) * smooth(0, 0.02f, way) * smooth(1, 0.95f, way);
        const float hairs = smooth(way * 0.72f - 0.05f, way * 0.72f + 0.2f, cloud(away / 1.8f, turn * 1.5f, 9, 3));
        const float body = smooth(thick, thick * 0.7f, std::abs(away - radius));
        return color.alpha(0.75f * body * hairs);
    });
    const Mask sign =
        canvas.shape([&](cairo_t* c) { pictogram(c, picture.params.value("icon", "scroll"), x, y, radius * 1.05); });
    canvas.fill(sign, color.alpha(0.7f));
}

constexpr Kind kKinds[] = {{"page", paintPage}, {"lull", paintLull}};

}  // namespace

std::span<const Kind> pageKinds() {
    return kKinds;
}

}  // namespace art
