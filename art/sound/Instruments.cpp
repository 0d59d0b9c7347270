/*
 * Finds an instrument's function by its exact name in a fixed table. A new instrument needs a row
 * here besides its declaration, or effects and music that name it end in the exception.
 */
#include "Instruments.h"

#include <stdexcept>
#include <string>

namespace sound {

Play instrument(std::string_view name) {
    constexpr struct {
        std::string_view name;
        Play play;
    } kInstruments[] = {
        {"guzheng", guzheng}, {"pipa", pipa},           {"flute", flute},     {"erhu", erhu},     {"suona", suona},
        {"drum", drum},       {"woodblock", woodblock}, {"gong", gong},       {"cymbal", cymbal}, {"bell", bell},
        {"whoosh", whoosh},   {"blast", blast},         {"crackle", crackle},
    };
    for (const auto& known : kInstruments)
        if (known.name == name) return known.play;
    throw std::runtime_error("no instrument is called \"" + std::string(name) + "\"");
}

}  // namespace sound
