#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/Layer.h"

namespace shanhe {

/// A few words to choose from beside the button that opened them. A touch anywhere else chooses nothing.
class ChoiceList : public Layer {
 public:
    enum class Way { up, down };

    /// `picked` hears the place of the choice in the list, from 0.
    ChoiceList(Game& game, const std::vector<std::string>& words, ink::Vec2 from, Way way,
               std::function<void(int choice)> picked);
};

}  // namespace shanhe
