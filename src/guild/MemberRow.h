#pragma once

#include <functional>
#include <string>

#include "base/Value.h"
#include "nodes/Fluent.h"

namespace shanhe {

struct Game;

/// A member in his group's list.
class MemberRow : public ink::Fluent<MemberRow, ink::Group> {
 public:
    /// What may be done to him; none hides the button.
    struct Taps {
        std::function<void()> worship{};
        std::function<void()> operate{};
    };

    explicit MemberRow(Game& game);
    void show(const ink::Value& member, Taps taps);

    /// A seat that nobody has taken yet, under the group's emblem.
    void showFree(int emblem, const std::string& words);

    static constexpr ink::Size kSize{716, 80};

 private:
    Game& game_;
};

}  // namespace shanhe
