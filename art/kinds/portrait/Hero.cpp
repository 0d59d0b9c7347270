/*
 * Turns a picture's loose parameters into a Hero whose colours are all settled, and picks the
 * light that stands behind him. The faction's name is the key to both: readHero uses it to choose
 * a livery and stores it as given, and factionLight later looks it up in a table of its own.
 */
#include "Hero.h"

#include <map>

namespace art::inked {
namespace {

struct Livery {
    std::uint32_t cloth, trim, metal, plume;
};

const std::map<std::string, Livery> kLiveries = {
    {"wei", {0x2f5688, 0xc9d6e2, 0x8fa3b8, 0x3f7fd0}},
    {"shu", {0x2c7a55, 0xe6d9a4, 0xb9b08a, 0x39a86b}},
    {"wu", {0xb5322a, 0xf0cf8a, 0xcf9f52, 0xe4472f}},
    {"qun", {0x6a3f86, 0xe2b95a, 0xb08a4a, 0x9a4fc0}},
};

const std::map<std::string, std::uint32_t> kSkins = {
    {"fair", 0xf6d9bd}, {"warm", 0xebbe95}, {"tan", 0xdfa878},  {"dark", 0xc98f62},
    {"red", 0xc9604a},  {"pale", 0xefe3d3}, {"grey", 0xcdbfae},
};

}  // namespace

Hero readHero(const Picture& picture) {
    const auto& line = picture.params;
    auto text = [&](const char* key, const char* fallback) { return line.value(key, std::string(fallback)); };
    Hero hero;
    hero.name = text("hero", "");
    hero.faction = text("faction", "qun");
    hero.mirrored = line.value("mirrored", false);
    hero.showpiece = line.value("showpiece", false);
    // With no skin given, a woman is fair and others are warm. A name outside kSkins makes at()
    // throw std::out_of_range.
    hero.skin = rgb(kSkins.at(text("skin", line.value("woman", false) ? "fair" : "warm")));

    // An unknown faction wears the colours of qun but keeps its own name, so factionLight gives it
    // 0xffe0b0, not qun's light.
    const auto livery = kLiveries.find(hero.faction);
    const Livery& colors = livery != kLiveries.end() ? livery->second : kLiveries.at("qun");
    hero.cloth = parseColor(text("cloth", ""), rgb(colors.cloth));
    hero.trim = parseColor(text("trim", ""), rgb(colors.trim));
    hero.metal = parseColor(text("metal", ""), rgb(colors.metal));
    hero.plume = parseColor(text("plume", ""), rgb(colors.plume));
    // The same hero in two pictures has the same scenery.
    for (const char c : hero.name) hero.seed = hero.seed * 131 + static_cast<unsigned char>(c);
    return hero;
}

Color factionLight(const Hero& hero) {
    static const std::map<std::string, std::uint32_t> lights = {
        {"wei", 0x7cc4ff}, {"shu", 0x8cf0a0}, {"wu", 0xffa060}, {"qun", 0xd8a4ff}};
    const auto found = lights.find(hero.faction);
    return rgb(found != lights.end() ? found->second : 0xffe0b0);
}

}  // namespace art::inked
