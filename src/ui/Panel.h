#pragma once

#include "nodes/Fluent.h"
#include "ui/Screen.h"

namespace shanhe {

/// A part of a page or box that has words and requests of its own. Its place is its middle.
class Panel : public ink::Fluent<Panel>, public Screen {
 public:
    explicit Panel(Game& game);
    using Fluent::text;
    using Screen::text;
};

}  // namespace shanhe
