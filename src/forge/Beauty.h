#pragma once

#include <functional>

#include "ui/Panel.h"

namespace shanhe {

/// One of the four beauties, at her round window.
class Beauty : public Panel {
 public:
    static constexpr int kCount = 4;

    /// `number` from 1 to 4.
    Beauty(Game& game, int number, std::function<void()> pressed);
};

/// Who receives the guests of the beauty hall, at the counter of her lodge.
class Envoy : public Panel {
 public:
    Envoy(Game& game, std::function<void()> pressed);
};

}  // namespace shanhe
