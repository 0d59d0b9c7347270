#pragma once

#include <map>
#include <optional>

namespace ink {

/// Finds room for small boxes in a large one: shelves as high as what stands on them, above one another.
class Shelves {
 public:
    struct Place {
        int x = 0;
        int y = 0;
    };

    Shelves(int width, int height);

    std::optional<Place> take(int width, int height);
    /// Gives back what `take` gave for this width.
    void free(Place place, int width);
    bool empty() const;

 private:
    struct Shelf {
        int height;
        /// Width of each gap by where it begins.
        std::map<int, int> gaps;
    };
    using Entry = std::map<int, Shelf>::iterator;

    bool isEmpty(const Shelf& shelf) const { return shelf.gaps.size() == 1 && shelf.gaps.begin()->second == width_; }
    /// The lowest shelf that takes the box, empty ones apart or not.
    Entry find(int width, int height, bool empty);
    void mergeWithNext(Entry shelf);

    int width_;
    /// By their y; together they fill the box.
    std::map<int, Shelf> shelves_;
};

}  // namespace ink
