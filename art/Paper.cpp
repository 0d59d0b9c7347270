#include "Paper.h"

#include <cmath>
#include <stdexcept>

namespace art {

Paper newPaper(int width, int height) {
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

Paper paintPicture(const Entry& entry) {
    for (const Kind& kind : kinds()) {
        if (entry.kind != kind.name) continue;
        const Picture& picture = entry.picture;
        if (picture.width <= 0 || picture.height <= 0) throw std::runtime_error(picture.name + ": has no size");
        Paper paper = newPaper(static_cast<int>(std::lround(picture.width * entry.scale)),
                               static_cast<int>(std::lround(picture.height * entry.scale)));
        cairo_t* cr = cairo_create(paper.get());
        cairo_scale(cr, entry.scale, entry.scale);
        try {
            kind.paint(cr, picture);
        } catch (const std::exception& error) {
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
    if (cairo_surface_write_to_png(paper, file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("can't write " + file.string());
}

}  // namespace art
