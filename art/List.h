#pragma once

#include "Kind.h"

#include <filesystem>
#include <vector>

namespace art {

/// A line of a list, still with its kind's name: a picture, or a sheet, font or particle description.
struct Entry {
    std::string kind;
    double scale = 2;
    Picture picture;
};

/// Every entry of a list file, with the lines that stand for several pictures written out.
/// Throws std::runtime_error that names the file and the line's picture.
std::vector<Entry> readList(const std::filesystem::path& file);

/// One line may stand for several: the states of a button, the frames of an animation, the two scripts of a caption.
std::vector<Entry> expand(const nlohmann::json& line);

}  // namespace art
