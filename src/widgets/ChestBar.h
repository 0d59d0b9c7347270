#pragma once

#include <functional>
#include <string>
#include <vector>

#include "rules/Records.h"
#include "ui/Panel.h"

namespace ink {
class Label;
class ProgressBar;
}  // namespace ink

namespace shanhe {

class Button;
class Layer;

/// What was done today on a bar, with a chest at each number that brings one. A tap on a chest shows what is in it, and
/// lets the player take it.
///
///     auto& chests = add<ChestBar>(*this, ChestBar::Look{.rows = …, .unit = "chest_sheng", .claim = "pvprank#req"},
///                                  [this](const Value& data) { take(data); });
///     chests.show(info["todaywin"].toInt(), info["reqs"], text("jinrishengchang", …));
class ChestBar : public Panel {
 public:
    struct Look {
        /// Rows of {count, bonus}, the last one at the bar's end.
        const Value& rows;
        /// The words for a number beneath its chest.
        const char* unit;
        /// Asks for a chest with its `index`.
        const char* claim;
    };

    /// Previews hang on `page`. `claimed` hears the reply's data, and shows the bar anew.
    ChestBar(Layer& page, const Look& look, std::function<void(const Value& data)> claimed);

    /// `states` holds {canreq, isreq} of each chest: earned, and taken already.
    void show(int count, const Value& states, const std::string& caption);
    /// One chest holds more than its row says.
    void addReward(int chest, RewardItem reward);

    static constexpr ink::Size kSize{548, 122};

 private:
    void preview(int chest);

    Layer& page_;
    const std::string claim_;
    const std::function<void(const Value&)> claimed_;
    std::vector<CountBonusRow> rows_;
    std::vector<Button*> chests_;
    ink::ProgressBar& bar_;
    ink::Label& caption_;
    Value states_;
    ink::Ref<Layer> preview_;
};

}  // namespace shanhe
