/*
 * Hands out places in a box that is cut into horizontal shelves, each with a map of its free gaps.
 * take() tries shelves in use first and otherwise cuts a new one from an empty shelf; free()
 * returns the gap, joins it to its neighbours and melts empty shelves together. Between calls two
 * gaps of a shelf never touch, so a shelf is empty exactly when one gap spans its width.
 */
#include "graphics/Shelves.h"

#include <algorithm>
#include <iterator>

namespace ink {

Shelves::Shelves(int width, int height) : width_(width), shelves_{{0, {height, {{0, width}}}}} {}

bool Shelves::empty() const {
    return shelves_.size() == 1 && isEmpty(shelves_.begin()->second);
}

Shelves::Entry Shelves::find(int width, int height, bool empty) {
    auto best = shelves_.end();
    for (auto entry = shelves_.begin(); entry != shelves_.end(); ++entry) {
        const Shelf& shelf = entry->second;
        if (shelf.height < height || isEmpty(shelf) != empty) continue;
        if (best != shelves_.end() && best->second.height <= shelf.height) continue;
        if (std::ranges::any_of(shelf.gaps, [width](const auto& gap) { return gap.second >= width; })) best = entry;
    }
    return best;
}

std::optional<Shelves::Place> Shelves::take(int width, int height) {
    if (width > width_) return {};
    auto entry = find(width, height, false);
    // A much higher shelf is wasted on it as long as there is room for a new one.
    const auto fits = [&] { return entry->second.height <= height + height / 4 + 2; };
    // A box 20 high takes a shelf in use up to 20 + 5 + 2 = 27 high; a higher one serves only when
    // no empty shelf has room.
    if (entry == shelves_.end() || !fits()) {
        if (const auto fresh = find(width, height, true); fresh != shelves_.end()) {
            entry = fresh;
            // A little higher, for others that are nearly as high.
            const int used = std::min(entry->second.height, (height + 7) / 8 * 8);
            if (const int rest = entry->second.height - used; rest > 0) {
                shelves_.emplace(entry->first + used, Shelf{rest, {{0, width_}}});
                entry->second.height = used;
            }
        }
    }
    if (entry == shelves_.end()) return {};
    auto& gaps = entry->second.gaps;
    const auto gap = std::ranges::find_if(gaps, [width](const auto& g) { return g.second >= width; });
    // Copied, as the gap is erased next.
    const auto [x, room] = *gap;
    gaps.erase(gap);
    if (room > width) gaps.emplace(x + width, room - width);
    return Place{x, entry->first};
}

void Shelves::free(Place place, int width) {
    const auto shelf = shelves_.find(place.y);
    auto& gaps = shelf->second.gaps;
    auto gap = gaps.emplace(place.x, width).first;
    // With gaps 0 to 10 and 15 to 100, a width of 5 freed at 10 first grows to 90, then the gap at
    // 0 takes it in and spans 100.
    if (const auto next = std::next(gap); next != gaps.end() && next->first == gap->first + gap->second) {
        gap->second += next->second;
        gaps.erase(next);
    }
    if (gap != gaps.begin()) {
        if (const auto before = std::prev(gap); before->first + before->second == gap->first) {
            before->second += gap->second;
            gaps.erase(gap);
        }
    }
    if (!isEmpty(shelf->second)) return;
    // The next shelf goes first: merging into the previous one erases this shelf and its iterator.
    mergeWithNext(shelf);
    if (shelf != shelves_.begin()) mergeWithNext(std::prev(shelf));
}

void Shelves::mergeWithNext(Entry shelf) {
    const auto next = std::next(shelf);
    if (next == shelves_.end() || !isEmpty(shelf->second) || !isEmpty(next->second)) return;
    shelf->second.height += next->second.height;
    shelves_.erase(next);
}

}  // namespace ink
