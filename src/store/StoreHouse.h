#pragma once

#include <functional>

#include "nodes/Clip.h"
#include "ui/Ui.h"

namespace shanhe {

/// One of the houses in the store's street, with somebody in its door who shows what it offers.
class StoreHouse : public Fluent<StoreHouse> {
 public:
    struct Look {
        /// "store_cards" for a front of that name and the room behind it.
        const char* house;
        const char* label;
        const char* resident;
        /// Where the middle of his picture is, from the house's own.
        Vec2 place;
        bool spirit = false;
    };

    StoreHouse(Game& game, const Look& look, std::function<void()> tapped);

    /// Closes the house; the plate tells why.
    void lock(const std::string& words);
    /// What red dots hang on: they come to lie on the plate's corner.
    Node& sign() { return sign_; }

 private:
    void addResident(const Look& look);

    Clip& door_;
    Button& front_;
    Sprite& plate_;
    Label& label_;
    Group& sign_;
};

}  // namespace shanhe
