#pragma once

#include "nodes/ProgressBar.h"
#include "nodes/Sprite.h"

namespace shanhe {

/// How many of the shards for the next step are there.
class ShardBar : public ink::Fluent<ShardBar> {
 public:
    explicit ShardBar(ink::Engine& engine, int held = 0, int needed = 1);

    void show(int held, int needed);

 private:
    ink::ProgressBar& fill_;
    ink::Sprite& marker_;
};

}  // namespace shanhe
