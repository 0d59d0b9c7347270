#pragma once

namespace shanhe {

/// A battle's twelve places in three numberings: as the server counts them, by chair and place (1 is the lord), and as
/// the player sees them, his own side being 1 to 6.
struct tcgpos {
    static constexpr int kPlaces = 6;

    struct Place {
        int chair;
        int place;
        constexpr bool operator==(const Place&) const = default;
    };

    static constexpr Place convertworld2playerandpos(int position) {
        return {(position - 1) / kPlaces + 1, (position - 1) % kPlaces + 1};
    }
    static constexpr int convertplayer2world(int chair, int place) {
        return chair == 1 ? place : (place + kPlaces - 1) % (2 * kPlaces) + 1;
    }
    static constexpr int convertworld2viewpos(int viewer, int position) {
        const auto [chair, place] = convertworld2playerandpos(position);
        return chair == viewer ? place : place + kPlaces;
    }
    static constexpr int convertworld2viewchairid(int viewer, int chair) { return chair == viewer ? 1 : 2; }
    static constexpr int getEenemyIndex(int chair) { return chair == 1 ? 2 : 1; }
};

}  // namespace shanhe
