/*
 * Joins the rows of all families into one table and marks each row with the family it came from.
 * Brushes uses that mark to find the sources behind a kind.
 */
#include "kinds/Families.h"
#include "kinds/emblem/Emblem.h"
#include "kinds/portrait/Portrait.h"

#include <vector>

namespace art {
namespace {

/// Each file and folder in kinds/ that offers some.
constexpr struct {
    // Must match the file's stem or the folder's name, letter case included: Brushes::seedOf looks
    // it up among the names found on disk and throws if it is missing.
    const char* name;
    std::span<const Kind> (*kinds)();
} kFamilies[] = {
    {"Panel", panelKinds},
    {"Page", pageKinds},
    {"Button", buttonKinds},
    {"Icon", iconKinds},
    {"Caption", captionKinds},
    {"Brushwork", brushworkKinds},
    {"Effect", effectKinds},
    {"Scenery", sceneryKinds},
    {"Stack", stackKinds},
    {"Frame", frameKinds},
    {"emblem", emblemKinds},
    {"Casket", casketKinds},
    {"Token", tokenKinds},
    {"Medal", medalKinds},
    {"Halls", hallKinds},
    {"City", cityKinds},
    {"Battlefield", battlefieldKinds},
    {"Map", mapKinds},
    {"Places", placeKinds},
    {"spell", spellKinds},
    {"Stall", stallKinds},
    {"Hangings", hangingKinds},
    {"Storefront", storefrontKinds},
    {"Roundel", roundelKinds},
    {"Treasury", treasuryKinds},
    {"Workshop", workshopKinds},
    {"Smithies", smithyKinds},
    {"Walker", walkerKinds},
    {"portrait", portraitKinds},
};

}  // namespace

std::span<const Kind> kinds() {
    // Built on the first call and never changed after, so the returned span stays valid.
    static const std::vector<Kind> all = [] {
        std::vector<Kind> joined;
        for (const auto& [name, family] : kFamilies) {
            // A copy, because the family's own rows are const; whatever family they carry is
            // overwritten.
            for (Kind kind : family()) {
                kind.family = name;
                joined.push_back(kind);
            }
        }
        return joined;
    }();
    return all;
}

}  // namespace art
