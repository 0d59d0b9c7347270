#pragma once

#include <string_view>

#include "base/Ref.h"
#include "base/Value.h"
#include "battle/playback/Done.h"

namespace shanhe {

class FightingScene;

/// How a battle ends: the losing lord falls, the result is shown, and the scene that asked for the battle gets it.
class FightEnd {
 public:
    explicit FightEnd(FightingScene& fight) : fight_(fight) {}

    /// Who has won and why. The rewards follow with the result.
    void onGameOver(const ink::Value& message, Done done);
    void onGameResult(const ink::Value& message, Done done);
    /// A spectator goes.
    void leave();

 private:
    bool closesAtOnce() const;
    /// The last look at the board, then `next`.
    void end(std::function<void()> next);
    void fall(int loser, Done done);
    void tellStory();
    void showResult();
    /// The campaign's popup of victory or defeat.
    ink::Ref<ink::Node> showMission(bool won, std::function<void(std::string_view)> close);
    void finish(std::string_view event);

    int winner() const { return outcome_["winner"].toInt(); }

    FightingScene& fight_;
    /// What decides: the data of the room's "gameover", in some rooms that of its "gameresult".
    ink::Value outcome_;
    ink::Value result_;
    ink::Ref<ink::Node> popup_;
    /// For the scene that follows.
    ink::Value paramSkip_ = ink::Value::map();
    /// The last message is never over, so that nothing plays after it.
    Done last_;
};

}  // namespace shanhe
