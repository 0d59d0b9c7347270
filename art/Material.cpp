/*
 * Holds two fixed tables, materials and plain colours, and looks them up by exact name. The
 * lookups differ on a name they don't know: a material throws, while a colour falls back to the
 * first of the palette.
 */
#include "Material.h"

#include <stdexcept>
#include <string>

namespace art {

namespace {

// After the name come the dark, middle and light colours, then shine, roughness and texture.
// Canvas::lay gives flat faces the middle colour and edges the other two. Roughness scales the
// texture's irregularity: gold's 0.55 on a swing of at most 0.5 shifts the tone by up to 0.275. A
// shine of 0, as for paper, leaves no glint.
constexpr Material kMaterials[] = {
    {"gold", rgb(0x3a1f08), rgb(0xb98636), rgb(0xffe9a6), 0.55f, 0.55f, Texture::metal},
    {"lacquer", rgb(0x080405), rgb(0x1f1012), rgb(0x6a3a34), 0.18f, 0.30f, Texture::wood},
    {"red", rgb(0x2b0507), rgb(0x7e1616), rgb(0xe0624a), 0.25f, 0.28f, Texture::wood},
    {"paper", rgb(0x9a7b52), rgb(0xe6d5b0), rgb(0xfff8e2), 0.0f, 0.35f, Texture::paper},
    {"iron", rgb(0x0b0c10), rgb(0x34353c), rgb(0xa0a4ae), 0.25f, 0.40f, Texture::metal},
    {"jade", rgb(0x0b2a22), rgb(0x2f7d62), rgb(0xb9f2d4), 0.35f, 0.45f, Texture::stone},
    {"ink", rgb(0x0a0908), rgb(0x1d1a18), rgb(0x4a443f), 0.0f, 0.50f, Texture::paper},
    {"silver", rgb(0x1c2128), rgb(0x8e98a4), rgb(0xf6fbff), 0.50f, 0.45f, Texture::metal},
    {"bronze", rgb(0x20110a), rgb(0x7c4c2a), rgb(0xe6b07c), 0.35f, 0.50f, Texture::metal},
    {"blue", rgb(0x071226), rgb(0x23467c), rgb(0x8fc0f2), 0.25f, 0.28f, Texture::wood},
    {"green", rgb(0x08190d), rgb(0x2b6238), rgb(0x9fdc98), 0.25f, 0.28f, Texture::wood},
    {"purple", rgb(0x160a26), rgb(0x5a3484), rgb(0xcfa4f2), 0.30f, 0.28f, Texture::wood},
    {"grey", rgb(0x141312), rgb(0x4d4946), rgb(0xa8a29b), 0.05f, 0.28f, Texture::wood},
    {"bone", rgb(0x5a4630), rgb(0xd2c09a), rgb(0xfffbee), 0.15f, 0.35f, Texture::stone},
    {"amber", rgb(0x3a1604), rgb(0xc4691a), rgb(0xffe08a), 0.60f, 0.35f, Texture::stone},
    {"gilt", rgb(0x5a3010), rgb(0xc08a3a), rgb(0xffe8a8), 0.25f, 0.16f, Texture::wood},
    {"honey", rgb(0x642b08), rgb(0xdb8a1e), rgb(0xffde7c), 0.25f, 0.16f, Texture::wood},
    {"copper", rgb(0x3a140a), rgb(0x96502a), rgb(0xf0b080), 0.25f, 0.18f, Texture::wood},
    {"sungold", rgb(0x4a2408), rgb(0xe0a23c), rgb(0xfff0ba), 0.35f, 0.28f, Texture::metal},
    {"script", rgb(0x8a4a14), rgb(0xf2cf7c), rgb(0xfff6d6), 0.20f, 0.10f, Texture::metal},
    {"chalk", rgb(0x8d8f98), rgb(0xf0f0f2), rgb(0xffffff), 0.10f, 0.05f, Texture::metal},
    {"flame", rgb(0x6a0a04), rgb(0xe2461c), rgb(0xffe27a), 0.40f, 0.35f, Texture::stone},
    {"bamboo", rgb(0x3c3414), rgb(0xb9a45c), rgb(0xf4e8ae), 0.12f, 0.35f, Texture::wood},
    {"granite", rgb(0x14181d), rgb(0x4c565e), rgb(0xb4c0c6), 0.05f, 0.55f, Texture::stone},
    {"indigo", rgb(0x070d22), rgb(0x1f3568), rgb(0x86a4de), 0.15f, 0.30f, Texture::silk},
    {"plum", rgb(0x1c0720), rgb(0x59205c), rgb(0xd48ad0), 0.20f, 0.30f, Texture::silk},
};

// The first row doubles as the answer for unknown names, so moving ink from the top changes that
// fallback. Some names also occur among the materials, with colours of their own here.
constexpr struct {
    std::string_view name;
    Color color;
} kPalette[] = {
    {"ink", rgb(0x1b1714)},   {"gold", rgb(0xe2b55c)},  {"paper", rgb(0xeadbb8)}, {"red", rgb(0xa8211c)},
    {"black", rgb(0x000000)}, {"white", rgb(0xffffff)}, {"wei", rgb(0x2f5d9b)},   {"shu", rgb(0x2f7d46)},
    {"wu", rgb(0xb03226)},    {"qun", rgb(0x6d5a86)},   {"ren", rgb(0xb98636)},   {"gui", rgb(0x4d4f6b)},
};

}  // namespace

// The reference points into the table above, which lasts as long as the program, so callers may
// keep it.
const Material& materialNamed(const std::string& name) {
    for (const Material& material : kMaterials)
        if (material.name == name) return material;
    throw std::runtime_error("no material is called " + name);
}

Color colorNamed(const std::string& name) {
    // Expects six digits after the sign: "#ff0000" gives full red, but "#fff" is read as 0x000fff,
    // which has no red and little green. Text without a leading hex digit makes std::stoul throw.
    if (name.starts_with('#')) return rgb(static_cast<unsigned>(std::stoul(name.substr(1), nullptr, 16)));
    for (const auto& entry : kPalette)
        if (entry.name == name) return entry.color;
    // A misspelt name therefore shows up as ink in the picture and not as an error.
    return kPalette[0].color;
}

}  // namespace art
