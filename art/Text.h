#pragma once

#include <cairo.h>
#include <string>
#include <vector>

namespace art {

/// The text's UTF-8 characters one by one.
std::vector<std::string> characters(const std::string& text);

/// How far the pen moves over the text in the house font at this size.
double advanceOf(const std::string& text, double size);

/// Adds the text's outlines to the path, its box centred on (x, y).
void textPath(cairo_t* cr, const std::string& text, double size, double x, double y);

/// The same for one character, centred by its ink instead of its box.
void inkPath(cairo_t* cr, const std::string& character, double size, double x, double y);

}  // namespace art
