#pragma once

#include "Color.h"

#include <string_view>

namespace art {

enum class Texture { plain, wood, paper, metal, stone, silk };

/// How a surface answers the light: its colour in shadow, facing us and lit, its shine and its wear.
struct Material {
    std::string_view name;
    Color dark;
    Color middle;
    Color light;
    float shine;
    float roughness;
    Texture texture;
};

/// One of the materials listed in Material.cpp; an unknown name throws.
const Material& materialNamed(const std::string& name);

}  // namespace art
