#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "base/Value.h"
#include "ui/Popup.h"

namespace shanhe {

/// A list of ways to sort or filter a collection, of which the player chooses one.
class CardRankLayer : public Popup {
 public:
    static constexpr char attackDown[] = "attackDown", getTime[] = "getTime", notMuch[] = "notMuch",
                          bloodDown[] = "bloodDown", strongLvl[] = "strongLvl", leaderCnt[] = "leaderCnt";
    static constexpr int wq = 1, kj = 2, sp = 3;

    /// Hears the value, nil for "all", and the picture with its words for the button that opened the list.
    using Callback = std::function<void(const ink::Value& value, const std::string& image)>;

    /// `ranktype` names the list: "rank", "select", "color" …; an unknown one is empty.
    CardRankLayer(Game& game, std::string_view ranktype, Callback callback);

    void deleteSelf() { removeSelf(); }
};

}  // namespace shanhe
