#pragma once

#include "widgets/ToolPage.h"

namespace shanhe {

class Button;
class ChestBar;

/// A match for practice: it costs stamina, and is rewarded however it ends.
class SparringPanel : public ToolPage {
 public:
    SparringPanel(Game& game, const Value& info, const Value& result, std::function<void()> back);

 private:
    /// The page stays until the server knows, or can't be told.
    void leave(const std::function<void()>& back);
    void take(const Value& info);
    void addRivals();
    void fight();
    void showResult(const Value& result);

    ChestBar* chests_ = nullptr;
    Button* fight_ = nullptr;
    bool leaving_ = false;
};

}  // namespace shanhe
