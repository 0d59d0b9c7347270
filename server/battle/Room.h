#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "server/battle/Battle.h"
#include "server/battle/Computer.h"

namespace shanhe::server {

/// A battle between a player and the computer, as messages: what the player sends comes in, what his client plays
/// back goes out.
class Room {
 public:
    struct Setup {
        std::string header;
        int chair = 1;  // the player's
        std::array<Team, 2> teams;
        std::array<Value, 2> forces;  // the collections that the teams come from
        Stage stage;                  // of a campaign line
    };

    Room(Setup setup, const SkillRules& skills, ink::Random random);

    void start();
    /// `now` is in seconds.
    void hear(std::string_view command, const Value& data, std::int64_t now);
    /// Moves for a player who lets the computer do it, when it is time.
    void wake(std::int64_t now);

    /// The messages since the last call.
    std::vector<Value> take() { return std::exchange(messages_, {}); }

    const std::string& header() const { return header_; }
    Stage stage() const { return stage_; }
    int chair() const { return chair_; }
    const Battle& battle() const { return battle_; }
    bool isOver() const { return battle_.winner() != 0; }

 private:
    void say(std::string_view command, Value data, int chair = 0);
    enum class Phase { Preparing = 1, Moving, Fighting };
    void tellFights(Phase phase);
    /// Deals, and asks whoever's turn it is.
    void deal(const std::array<int, 2>& counts);
    /// For whoever's turn it is. False for a move that the rules forbid.
    bool move(const Move& move);
    bool enter(int seq, int lane);
    bool merge(int from, int to);
    bool castLordSkill(int slot);
    /// The turn's attacks; then it is the other's turn.
    void fight();
    /// The computer plays the turn of whoever's it is.
    void playTurn();
    void playUntilAsked();
    void tellEnd(const char* how);
    Value costs() const;

    const std::string header_;
    const int chair_;
    const std::array<Value, 2> forces_;
    const Stage stage_;
    Battle battle_;
    bool isAuto_ = false;
    std::int64_t wakesAt_ = 0;
    int steps_ = 0;  // that the client still has to play back
    std::vector<Value> messages_;
};

}  // namespace shanhe::server
