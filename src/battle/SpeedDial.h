#pragma once

#include <optional>

#include "battle/playback/Board.h"
#include "ui/Button.h"

namespace shanhe {

/// How fast the battle plays: a step of kFightSpeeds that the player chooses with a button and his account remembers.
class SpeedDial {
 public:
    explicit SpeedDial(Board& board) : board_(board) {}

    /// Takes up the account's speed, which the button shows from now on.
    void begin(Button& button);
    /// The next step, or the given one. Beyond the last that is open, the player hears what opens the next.
    void speedup(std::optional<int> step = {});
    /// A step won since the last battle is taken and told.
    void announceUnlocked();
    void store() const;

 private:
    void tellLocked(int step) const;
    void apply();

    Board& board_;
    ink::Ref<Button> button_;
    /// Nothing before begin(): whoever leaves early keeps the speed that he had.
    std::optional<int> speedCur_;
};

}  // namespace shanhe
