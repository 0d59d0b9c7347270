#include "Light.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

namespace art::inked {
namespace {

/// The pixels of a group, while it is open.
class Pixels {
 public:
    explicit Pixels(cairo_t* cr) : sheet_(cairo_get_group_target(cr)) {
        cairo_surface_flush(sheet_);
        if (cairo_surface_get_type(sheet_) != CAIRO_SURFACE_TYPE_IMAGE) return;
        width = cairo_image_surface_get_width(sheet_), height = cairo_image_surface_get_height(sheet_);
        stride_ = cairo_image_surface_get_stride(sheet_) / 4;
        data_ = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(sheet_));
    }
    ~Pixels() { cairo_surface_mark_dirty(sheet_); }
    Pixels(const Pixels&) = delete;

    std::uint32_t* row(int y) { return data_ + static_cast<std::ptrdiff_t>(y) * stride_; }

    int width = 0, height = 0;

 private:
    cairo_surface_t* sheet_;
    std::uint32_t* data_ = nullptr;
    std::ptrdiff_t stride_ = 0;
};

}  // namespace

void deepen(cairo_t* cr) {
    static const auto curve = [] {
        std::array<std::uint32_t, 256> made{};
        for (int i = 0; i < 256; ++i) {
            const double v = i / 255.0, bent = v < 0.5 ? 2 * v * v : 1 - 2 * (1 - v) * (1 - v);
            made[i] = static_cast<std::uint32_t>((v + (bent - v) * 0.42) * 255 + 0.5);
        }
        return made;
    }();
    Pixels pixels(cr);
    for (int y = 0; y < pixels.height; ++y) {
        std::uint32_t* row = pixels.row(y);
        for (int x = 0; x < pixels.width; ++x) {
            const std::uint32_t dot = row[x], alpha = dot >> 24;
            if (alpha == 0) continue;
            std::uint32_t bent = alpha << 24;
            for (const int shift : {0, 8, 16}) {
                const std::uint32_t part = dot >> shift & 255;
                bent |= (alpha == 255 ? curve[part] : curve[std::min(255u, part * 255 / alpha)] * alpha / 255) << shift;
            }
            row[x] = bent;
        }
    }
}

void rimmed(cairo_t* cr, Color light) {
    // A place is lit where the figure ends soon on the way to the light. What ends as soon on the other side, as a
    // bowstring or a finger does, keeps its own colour, and so does what stands close behind something else.
    struct Ray {
        double reach, strength;
        int x = 0, y = 0;
    };
    const auto shifted = [cr](double reach) {
        double x = reach, y = -reach * 0.5;
        cairo_user_to_device_distance(cr, &x, &y);
        return std::pair{static_cast<int>(std::lround(x)), static_cast<int>(std::lround(y))};
    };
    Ray rays[] = {{5.6, 0.42}, {2.4, 0.8}};
    for (Ray& ray : rays) std::tie(ray.x, ray.y) = shifted(ray.reach);
    const std::pair<int, int> inside[] = {shifted(-3), shifted(-12)}, beyond[] = {shifted(10), shifted(17)};
    const std::uint32_t color[] = {static_cast<std::uint32_t>(light.b * 255), static_cast<std::uint32_t>(light.g * 255),
                                   static_cast<std::uint32_t>(light.r * 255)};
    Pixels pixels(cr);
    // Where the picture ends the hero goes on, and no light falls between.
    const auto solid = [&](int x, int y) {
        return pixels.row(std::clamp(y, 0, pixels.height - 1))[std::clamp(x, 0, pixels.width - 1)] >> 24;
    };
    const auto filled = [&](int x, int y, const std::pair<int, int>(&ways)[2]) {
        return solid(x + ways[0].first, y + ways[0].second) * solid(x + ways[1].first, y + ways[1].second) / 255;
    };
    for (int y = 0; y < pixels.height; ++y) {
        std::uint32_t* row = pixels.row(y);
        for (int x = 0; x < pixels.width; ++x) {
            const std::uint32_t alpha = row[x] >> 24;
            if (alpha == 0) continue;
            double lit = 1;
            for (const Ray& ray : rays) lit *= 1 - ray.strength * (255 - solid(x + ray.x, y + ray.y)) / 255;
            if (lit == 1) continue;
            // Fire isn't quite solid, and has light enough of its own.
            const auto share =
                static_cast<std::uint32_t>((1 - lit) * (filled(x, y, inside) > 252 ? 255 - filled(x, y, beyond) : 0));
            std::uint32_t mixed = alpha << 24;
            for (int i = 0; i < 3; ++i)
                mixed |= ((row[x] >> i * 8 & 255) * (255 - share) + color[i] * alpha / 255 * share) / 255 << i * 8;
            row[x] = mixed;
        }
    }
}

}  // namespace art::inked
