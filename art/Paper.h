#pragma once

#include "List.h"

#include <cairo.h>
#include <filesystem>
#include <memory>

namespace art {

using Paper = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Paper newPaper(int width, int height);

/// Paints the entry on its own paper. Throws std::runtime_error for a kind that nobody offers.
Paper paintPicture(const Entry& entry);

/// The file's name with "@2x" for pictures that hold two pixels a point.
std::string fileName(const std::string& name, double scale);

void save(cairo_surface_t* paper, const std::filesystem::path& file);

}  // namespace art
