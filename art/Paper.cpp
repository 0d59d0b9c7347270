/*
 * Turns an entry of the picture list into pixels and pixels into a PNG. paintPicture finds the
 * painter by the entry's kind and lets it draw in points on a paper measured in pixels. save then
 * takes any paper, whether one picture or a whole sheet, undoes cairo's premultiplied colours and
 * writes the file, making its folder first.
 */
#include "Paper.h"

#include <png.h>

#include <cmath>
#include <stdexcept>
#include <vector>

namespace art {

// The size is in pixels. The surface starts out clear and is destroyed along with the Paper that
// owns it.
Paper newPaper(int width, int height) {
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

Paper paintPicture(const Entry& entry) {
    for (const Kind& kind : kinds()) {
        if (entry.kind != kind.name) continue;
        const Picture& picture = entry.picture;
        if (picture.width <= 0 || picture.height <= 0) throw std::runtime_error(picture.name + ": has no size");
        // Sizes are in points until here: 25 points at scale 1.5 are 37.5, which lround makes 38
        // pixels.
        Paper paper = newPaper(static_cast<int>(std::lround(picture.width * entry.scale)),
                               static_cast<int>(std::lround(picture.height * entry.scale)));
        cairo_t* cr = cairo_create(paper.get());
        cairo_scale(cr, entry.scale, entry.scale);
        try {
            kind.paint(cr, picture);
        } catch (const std::exception& error) {
            // cr is a plain pointer, so both ways out have to destroy it. The paper frees itself.
            cairo_destroy(cr);
            throw std::runtime_error(picture.name + ": " + error.what());
        }
        cairo_destroy(cr);
        return paper;
    }
    throw std::runtime_error(entry.picture.name + ": no kind \"" + entry.kind + "\"");
}

std::string fileName(const std::string& name, double scale) {
    if (scale != 2) return name;
    const size_t dot = name.rfind('.');
    return name.substr(0, dot) + "@2x" + (dot == std::string::npos ? "" : name.substr(dot));
}

void save(cairo_surface_t* paper, const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    // Cairo may hold back drawing, so the pixels can be read only after a flush.
    cairo_surface_flush(paper);
    const int width = cairo_image_surface_get_width(paper), height = cairo_image_surface_get_height(paper);
    const unsigned char* row = cairo_image_surface_get_data(paper);
    // The file's colours aren't weakened by their alpha.
    std::vector<std::uint32_t> dots;
    dots.reserve(static_cast<size_t>(width) * height);
    for (int y = 0; y < height; ++y, row += cairo_image_surface_get_stride(paper))
        for (int x = 0; x < width; ++x) {
            const std::uint32_t dot = reinterpret_cast<const std::uint32_t*>(row)[x], alpha = dot >> 24;
            std::uint32_t whole = alpha << 24;
            // Divides each colour by alpha, rounded: 64 at alpha 128 gives (16320 + 64) / 128 =
            // 128. At alpha 0 nothing is divided and the dot stays 0.
            for (const int shift : {0, 8, 16})
                if (alpha) whole |= ((dot >> shift & 255) * 255 + alpha / 2) / alpha << shift;
            dots.push_back(whole);
        }
    // The game reads packed copies, so a small file isn't worth a third of the time that painting takes.
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width), image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_BGRA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    if (!png_image_write_to_file(&image, file.c_str(), 0, dots.data(), 0, nullptr))
        throw std::runtime_error("can't write " + file.string() + ": " + image.message);
}

}  // namespace art
