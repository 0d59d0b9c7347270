#pragma once

#include "nodes/Fluent.h"
#include "ui/HeldSheets.h"

namespace shanhe {

/// The animations of reveals, in memory as long as this node lives.
class RevealSheets : public ink::Fluent<RevealSheets> {
 public:
    /// Reads one a frame.
    explicit RevealSheets(ink::Engine& engine);

    /// Reads the rest at once.
    void complete();

 private:
    HeldSheets sheets_;
};

}  // namespace shanhe
