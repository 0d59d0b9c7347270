/*
 * Turns the parameters of one picture into a Hero with its gaps filled, and holds the tables of
 * named colours and builds this draws on. Text that names no table entry does not stop the
 * drawing: a colour name goes on to parseColour(), and an unknown faction or face gets a stock
 * entry.
 */
#include "PortraitHero.h"

#include <map>

namespace art::inked {
namespace {

// The rows of kLiveries fill these by position, so the order here must match theirs.
struct Livery {
    std::uint32_t cloth, lining, trim, metal, plume;
};

// "qun" has to stay: readHero() falls back on it with at(), which throws if the key is gone.
const std::map<std::string, Livery> kLiveries = {
    {"wei", {0x2f5688, 0x1b2c4a, 0xc9d6e2, 0x8fa3b8, 0x3f7fd0}},
    {"shu", {0x2c7a55, 0x173f31, 0xe6d9a4, 0xb9b08a, 0x39a86b}},
    {"wu", {0xb5322a, 0x571a1c, 0xf0cf8a, 0xcf9f52, 0xe4472f}},
    {"qun", {0x6a3f86, 0x33203f, 0xe2b95a, 0xb08a4a, 0x9a4fc0}},
};

const std::map<std::string, std::uint32_t> kSkins = {
    {"fair", 0xf6d9bd}, {"warm", 0xebbe95}, {"tan", 0xdfa878},  {"dark", 0xc98f62},
    {"red", 0xc9604a},  {"pale", 0xefe3d3}, {"grey", 0xcdbfae},
};

const std::map<std::string, std::uint32_t> kHairs = {
    {"black", 0x211c26}, {"brown", 0x4a2c20},  {"white", 0xe4e0da}, {"grey", 0x85828a},
    {"red", 0x7c2b1c},   {"purple", 0x5a2741}, {"blue", 0x1f2c48},
};

// `name` may be a key of the table or a colour written out, which parseColour() gets together with
// the fallback's colour. `fallback` must be a key of the table, or at() throws.
template <class Map>
Colour named(const Map& names, const std::string& name, const char* fallback) {
    const auto found = names.find(name);
    return found != names.end() ? rgb(found->second) : parseColour(name, rgb(names.at(fallback)));
}

}  // namespace

// The order of reading matters: `woman`, `face` and `age` supply defaults for later fields. With
// only `woman` set, she gets the face "lady", long hair, bulk 0.82 and fair skin.
Hero readHero(const Picture& picture) {
    const auto& line = picture.params;
    auto text = [&](const char* key, const char* fallback) { return line.value(key, std::string(fallback)); };
    Hero hero;
    hero.name = text("hero", "");
    hero.faction = text("faction", "qun");
    hero.woman = line.value("woman", false);
    hero.face = text("face", hero.woman ? "lady" : "oval");
    hero.mood = text("mood", "calm");
    hero.beard = text("beard", "none");
    hero.hair = text("hair", hero.woman ? "long" : "topknot");
    hero.head = text("head", "none");
    hero.dress = text("dress", "robe");
    hero.pattern = text("pattern", "plain");
    hero.weapon = text("weapon", "none");
    hero.pose = text("pose", "stand");
    hero.extra = text("extra", "");
    const std::string age = text("age", "grown");
    // Any text but "old" and "young" counts as grown.
    hero.age = age == "old" ? Age::old : age == "young" ? Age::young : Age::grown;
    hero.mirrored = line.value("mirrored", false);
    hero.showpiece = line.value("showpiece", false);
    hero.bulk = line.value("bulk", hero.woman ? 0.82 : 1.0);
    hero.brows = line.value("brows", 1.0);
    hero.tilt = line.value("tilt", 0.0);
    hero.headSize = line.value("headsize", hero.face == "boy" ? 0.98 : 0.9);
    hero.skin = named(kSkins, text("skin", hero.woman ? "fair" : "warm"), "warm");
    hero.hairColour = named(kHairs, text("hairColour", hero.age == Age::old ? "white" : "black"), "black");

    const auto livery = kLiveries.find(hero.faction);
    // Only the colours fall back; `hero.faction` keeps its unknown text, so factionLight() then
    // gives its own pale light and not the one for "qun".
    const Livery& colours = livery != kLiveries.end() ? livery->second : kLiveries.at("qun");
    hero.cloth = parseColour(text("cloth", ""), rgb(colours.cloth));
    hero.lining = parseColour(text("lining", ""), rgb(colours.lining));
    hero.trim = parseColour(text("trim", ""), rgb(colours.trim));
    hero.metal = parseColour(text("metal", ""), rgb(colours.metal));
    hero.plume = parseColour(text("plume", ""), rgb(colours.plume));
    // The same hero in two pictures has the same scenery.
    for (const char c : hero.name) hero.seed = hero.seed * 131 + static_cast<unsigned char>(c);
    return hero;
}

Colour factionLight(const Hero& hero) {
    static const std::map<std::string, std::uint32_t> lights = {
        {"wei", 0x7cc4ff}, {"shu", 0x8cf0a0}, {"wu", 0xffa060}, {"qun", 0xd8a4ff}};
    const auto found = lights.find(hero.faction);
    return rgb(found != lights.end() ? found->second : 0xffe0b0);
}

// An unknown face gets the "oval" build, so that entry must stay in the table.
Build buildOf(const Hero& hero) {
    static const std::map<std::string, Build> builds = {
        {"oval", {1.0, 1.0, 0.95, 1.0}},    {"long", {0.94, 1.1, 0.95, 0.95}},   {"broad", {1.13, 1.0, 1.1, 1.35}},
        {"round", {1.12, 0.95, 1.04, 1.2}}, {"square", {1.04, 1.03, 1.13, 1.5}}, {"sharp", {1.0, 0.99, 1.0, 1.08}},
        {"gaunt", {0.93, 1.08, 0.83, 0.9}}, {"lady", {0.96, 0.92, 0.92, 0.72}},  {"boy", {1.02, 0.9, 0.92, 0.9}},
    };
    const auto found = builds.find(hero.face);
    return found != builds.end() ? found->second : builds.at("oval");
}

}  // namespace art::inked
