#pragma once

#include <array>
#include <cstddef>
#include <utility>

#include "core/FightSpeeds.h"

namespace shanhe {

/// A list of fixed length that counts from 1, as chairs, lanes and slots do. Any other number throws.
template <typename T, std::size_t N>
class FromOne {
 public:
    FromOne() = default;
    template <typename... Items>
    requires(sizeof...(Items) == N) FromOne(Items&&... items) : items_{std::forward<Items>(items)...} {}

    T& operator[](int number) { return items_.at(static_cast<std::size_t>(number - 1)); }
    const T& operator[](int number) const { return items_.at(static_cast<std::size_t>(number - 1)); }
    static constexpr int size() { return static_cast<int>(N); }
    auto begin() { return items_.begin(); }
    auto end() { return items_.end(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

 private:
    std::array<T, N> items_;
};

template <typename T>
using ByChair = FromOne<T, 2>;
template <typename T>
using ByLane = FromOne<T, kMaxCardsAtWar>;

/// Where something stands: on stand 0 a side's lord, on 1 to 5 the card of that lane. Chair 0 is nowhere.
struct Place {
    int chair = 0;
    int stand = 0;

    static constexpr int kStands = kMaxCardsAtWar + 1;

    /// From the server's count: 1 to 6 is chair 1, 7 to 12 chair 2, the lord first. Anything else is nowhere.
    static constexpr Place at(int position) {
        if (position < 1 || position > 2 * kStands) return {};
        return {(position - 1) / kStands + 1, (position - 1) % kStands};
    }
    static constexpr Place lord(int chair) { return {chair, 0}; }

    constexpr bool isLord() const { return chair != 0 && stand == 0; }
    constexpr bool isLane() const { return chair != 0 && stand != 0; }
    constexpr explicit operator bool() const { return chair != 0; }
    constexpr bool operator==(const Place&) const = default;
};

}  // namespace shanhe
