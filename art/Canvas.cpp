/*
 * Paints by way of masks: Cairo draws a shape on a sheet of its own, the coverage becomes a Mask,
 * and a shade gives every covered pixel its colour before the layer is composed onto the target.
 * Halo and lay only prepare a mask or a shade, and fill does the painting for both. Masks must
 * have the canvas's size in pixels, because fill walks that size and not the mask's own.
 */
#include "Canvas.h"

#include "Material.h"
#include "Noise.h"

#include <cmath>
#include <memory>

namespace art {

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

/// The material's own irregularity at a point, around 0.
float surfaceOf(Texture texture, float x, float y, uint32_t seed) {
    switch (texture) {
        case Texture::plain: return 0;
        case Texture::wood:
            // Dividing x by 90 but y by 3.5 stretches the noise sideways, so the grain runs across
            // the picture. The weights add up to 1, which keeps the result within half a unit of
            // 0.
            return 0.7f * (cloud(x / 90, y / 3.5f, seed, 4) - 0.5f) + 0.3f * (noise(x / 14, y * 1.7f, seed + 5) - 0.5f);
        case Texture::paper:
            return 0.6f * (cloud(x / 40, y / 40, seed, 5) - 0.5f) + 0.25f * (noise(x / 5, y * 1.5f, seed + 9) - 0.5f) +
                   0.15f * (noise(x * 1.5f, y / 5, seed + 11) - 0.5f);
        case Texture::metal: return cloud(x / 9, y / 9, seed, 5) - 0.5f;
        case Texture::stone: return cloud(x / 20, y / 20, seed, 6) - 0.5f;
        // Threads that cross on the slant, and the slow shimmer of the cloth.
        case Texture::silk:
            return 0.5f * (cloud(x / 70, y / 110, seed, 3) - 0.5f) +
                   0.12f * std::sin((x + y) * 2.1f) * std::sin((x - y) * 2.1f);
    }
    return 0;
}

}  // namespace

// The target must have its scale set beforehand, the same on both axes, as scale_ is taken from xx
// alone. At scale 2 a picture 100 points wide gets 200 pixels. The picture is kept by reference
// and must outlive the canvas.
Canvas::Canvas(cairo_t* target, const Picture& picture) : target_(target), picture_(picture) {
    cairo_matrix_t matrix;
    cairo_get_matrix(target, &matrix);
    scale_ = static_cast<float>(matrix.xx);
    pixelWidth_ = std::max(1, static_cast<int>(std::lround(picture.width * matrix.xx)));
    pixelHeight_ = std::max(1, static_cast<int>(std::lround(picture.height * matrix.yy)));
    seed_ = seedOf(picture.name);
}

Mask Canvas::shape(const Draw& draw) const {
    Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_A8, pixelWidth_, pixelHeight_), cairo_surface_destroy);
    cairo_t* cr = cairo_create(sheet.get());
    cairo_scale(cr, scale_, scale_);
    cairo_set_antialias(cr, CAIRO_ANTIALIAS_BEST);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
    draw(cr);
    cairo_destroy(cr);
    // Cairo may hold back drawing until a flush, so this comes before the bytes are read.
    cairo_surface_flush(sheet.get());

    Mask mask(pixelWidth_, pixelHeight_);
    const unsigned char* data = cairo_image_surface_get_data(sheet.get());
    // Rows may be padded, so the step from one to the next is the stride and not the width.
    const int stride = cairo_image_surface_get_stride(sheet.get());
    for (int y = 0; y < pixelHeight_; ++y)
        for (int x = 0; x < pixelWidth_; ++x) mask.at(x, y) = static_cast<float>(data[y * stride + x]) / 255;
    return mask;
}

void Canvas::fill(const Mask& mask, const Shade& shade, cairo_operator_t how) {
    // A new image surface starts out transparent, so pixels skipped below stay clear.
    Surface layer(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixelWidth_, pixelHeight_), cairo_surface_destroy);
    unsigned char* data = cairo_image_surface_get_data(layer.get());
    const int stride = cairo_image_surface_get_stride(layer.get());
    for (int y = 0; y < pixelHeight_; ++y) {
        auto* row = reinterpret_cast<uint32_t*>(data + static_cast<ptrdiff_t>(y) * stride);
        for (int x = 0; x < pixelWidth_; ++x) {
            const float cover = mask.at(x, y);
            if (cover <= 0.002f) continue;
            // The shade is asked at the pixel's centre, in points: at scale 2 pixel 0 lies at
            // 0.25.
            const Color color = shade((static_cast<float>(x) + 0.5f) / scale_, (static_cast<float>(y) + 0.5f) / scale_);
            const auto alpha = static_cast<float>(std::clamp(color.a * cover, 0.0, 1.0));
            // A grain of less than one step keeps wide, dark gradients from showing bands.
            const float dither = grain(x, y, seed_);
            auto byte = [&](float value) {
                // Cairo wants colours multiplied by alpha and none above it, hence the upper
                // bound. With alpha 0.5 and value 1, 127.5 plus a dither of 0.9 gives 128.4 and is
                // held at 128, the alpha byte itself.
                return static_cast<uint32_t>(
                    std::clamp(value * alpha * 255 + dither, 0.0f, std::floor(alpha * 255 + 0.5f)));
            };
            row[x] = static_cast<uint32_t>(alpha * 255 + 0.5f) << 24 | byte(color.r) << 16 | byte(color.g) << 8 |
                     byte(color.b);
        }
    }
    cairo_surface_mark_dirty(layer.get());
    cairo_save(target_);
    // Undoes the target's scale so that one layer pixel meets one target pixel. It must come
    // before the source is set, because Cairo fixes the source in the user space of that moment.
    cairo_scale(target_, 1 / scale_, 1 / scale_);
    cairo_set_source_surface(target_, layer.get(), 0, 0);
    cairo_set_operator(target_, how);
    cairo_paint(target_);
    cairo_restore(target_);
}

void Canvas::fill(const Mask& mask, const Color& color) {
    fill(mask, [&](float, float) { return color; });
}

// The spread also covers the shape itself, so a halo meant to lie behind a shape has to be painted
// before it. Strength multiplies the coverage up to full: at 3, 0.2 becomes 0.6 and 0.5 becomes 1.
void Canvas::halo(const Mask& mask, const Color& color, float radius, float dx, float dy, float strength) {
    Mask spread = mask.blurred(radius * scale_);
    if (dx != 0 || dy != 0) spread = spread.moved(dx * scale_, dy * scale_);
    if (strength != 1)
        for (int y = 0; y < spread.height(); ++y)
            for (int x = 0; x < spread.width(); ++x) spread.at(x, y) = std::min(1.0f, spread.at(x, y) * strength);
    fill(spread, color);
}

// Takes the blurred mask as a height map: its slopes tilt the surface at the edges, while the
// middle of a wide shape stays flat.
void Canvas::lay(const Mask& mask, const Material& material, float bevel) {
    const float radius = std::max(1.0f, std::abs(bevel) * scale_);
    const Mask height = mask.blurred(radius);
    // A wider blur makes gentler slopes, so the radius is multiplied back in to keep the tilt
    // alike for every bevel. The negative sign turns the slopes round, which makes the piece look
    // sunken.
    const float steep = (bevel < 0 ? -1.6f : 1.6f) * radius;
    // Light falls from above, a little from the left.
    constexpr float lx = -0.30f, ly = -0.78f, lz = 0.55f;
    fill(mask, [&](float x, float y) {
        // Reverses the step from pixel to point in fill. Rounding afterwards keeps a small float
        // error from picking the neighbour.
        const float px = x * scale_ - 0.5f, py = y * scale_ - 0.5f;
        const int ix = static_cast<int>(px + 0.5f), iy = static_cast<int>(py + 0.5f);
        const int left = std::max(ix - 1, 0), right = std::min(ix + 1, pixelWidth_ - 1);
        const int up = std::max(iy - 1, 0), down = std::min(iy + 1, pixelHeight_ - 1);
        const float nx = -(height.at(right, iy) - height.at(left, iy)) * 0.5f * steep;
        const float ny = -(height.at(ix, down) - height.at(ix, up)) * 0.5f * steep;
        const float length = std::sqrt(nx * nx + ny * ny + 1);
        // The light's direction has a length of about 1, so this is the cosine of the angle
        // between it and the surface. At the upper edge of a raised piece ny is negative, like ly,
        // and the edge lights up.
        const float facing = (nx * lx + ny * ly + lz) / length;
        const float irregular = surfaceOf(material.texture, x, y, seed_) * material.roughness;
        // A flat spot has facing equal to lz, so t is 0.5 and gives the middle colour. With facing
        // 1, t is about 0.93, most of the way to the light one.
        const float t = 0.5f + (facing - lz) * 0.95f + irregular;
        Color color =
            t < 0.5f ? mix(material.dark, material.middle, t * 2) : mix(material.middle, material.light, t * 2 - 1);
        // The tenth power leaves a glint only where the surface nearly faces the light: 0.9 gives
        // about 0.35, a flat 0.55 almost nothing. Without the bound at 0, the even power would
        // make surfaces turned away shine as well.
        const float glint = std::pow(std::max(0.0f, facing + irregular * 0.4f), 10.0f) * material.shine;
        return mix(color, {1, 0.97f, 0.88f, 1}, glint);
    });
}

}  // namespace art
