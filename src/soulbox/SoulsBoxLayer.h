#pragma once

#include <deque>
#include <functional>
#include <string>

#include "core/PushCenter.h"
#include "ui/Ui.h"
#include "widgets/Page.h"
#include "widgets/ShardBar.h"

namespace shanhe {

class Countdown;
class SoulBoard;

/// A lottery whose rewards lie open: each draw brings one that is left, and ten draws earn a bonus.
class SoulsBoxLayer : public Page {
 public:
    /// `data` is that of "hunxia#enter". The callback hears "delete" when the player wants to leave.
    SoulsBoxLayer(Game& game, const LayerArgs& args);

    void removeSelf() override;

 private:
    struct Answer {
        std::string action;
        Value data;
    };

    void addBonus();
    void addActions();
    void addCountdown();
    Button& addButton(Node& plate, const char* words, Plate colour, Vec2 place, const char* name,
                      std::function<void()> act);
    /// What something costs; a tap on the icon tells what soul points are.
    Label& addPoints(Node& parent, Vec2 place, float scale = 0.5f);
    void addRibbon(Button& button);

    void drawReward();
    void refresh();
    void ask(const char* request);
    /// An answer that comes while the light still runs waits for its end.
    void receive(Answer answer);
    void take(const Answer& answer);
    void layoutUI();
    void showBonusProgress();
    void endSweep(const Value& bonus);
    void takeWaiting();

    /// The state as the server told it last.
    Value content_;
    bool sweeping_ = false;
    std::deque<Answer> waiting_;

    SoulBoard& board_;
    Countdown* countdown_ = nullptr;
    Label* points_ = nullptr;
    Label* refreshPrice_ = nullptr;
    Label* progress_ = nullptr;
    ShardBar* bar_ = nullptr;
    Button* claim_ = nullptr;
    EventListener news_;
};

}  // namespace shanhe
