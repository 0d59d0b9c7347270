#pragma once

#include "nodes/Sprite.h"

namespace shanhe {

/// The spark at the end of a bar that fills.
class Spark : public ink::Fluent<Spark, ink::Sprite> {
 public:
    explicit Spark(ink::Engine& engine);
    ~Spark() override;
};

}  // namespace shanhe
