#pragma once

#include <functional>

#include "nodes/NineSlice.h"
#include "ui/Layer.h"

namespace shanhe {

/// A box that slides in from the right over a screen, and out again when something beside it is touched.
class Drawer : public Layer {
 public:
    enum class Entry {
        slides,
        /// It takes the place of one like it; what happens at its left is seen undimmed first.
        inPlace,
    };
    static constexpr ink::Size kBox{400, 500};

    Drawer(Game& game, Entry entry, std::function<void()> closed);

    /// Slides out; `closed` runs at the end.
    void removeSelf() override;

 protected:
    /// A heading on the box.
    void addTitle(const std::string& words, float y);

    ink::NineSlice& box;

 private:
    const std::function<void()> closed_;
    bool isOpen_ = false;
    bool leaving_ = false;
};

}  // namespace shanhe
