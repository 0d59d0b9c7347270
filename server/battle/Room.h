#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/battle/Battle.h"
#include "server/battle/Computer.h"

namespace shanhe::server {

/// A battle between a player and the computer, as messages: what the player sends comes in, what his client plays
/// back goes out. Times are in seconds of the server's clock.
class Room {
 public:
    struct Setup {
        std::string header;
        int chair = 1;  // the player's
        std::array<Team, 2> teams;
        std::array<Value, 2> forces;  // the collections that the teams come from
        Stage stage;                  // of a campaign line
        /// Between players: their names and faces by chair. Then the opening hands may be exchanged, and turns end by
        /// themselves.
        Value playerheros = {};
    };

    Room(Setup setup, const SkillRules& skills, ink::Random random);

    void start(std::int64_t now);
    /// Everything anew for a player who comes back.
    void resume(std::int64_t now);
    void hear(std::string_view command, const Value& data, std::int64_t now);
    /// Goes on when the player's time is up, or at once for one who lets the computer play.
    void wake(std::int64_t now);

    /// The messages since the last call.
    std::vector<Value> take() { return std::exchange(messages_, {}); }

    /// Every message so far, but for what a player was told when he came back.
    const std::vector<Value>& record() const { return record_; }

    const std::string& header() const { return header_; }
    Stage stage() const { return stage_; }
    int chair() const { return chair_; }
    const Battle& battle() const { return battle_; }
    bool isExchanging() const { return isExchanging_; }
    bool isOver() const { return battle_.winner() != 0; }

 private:
    enum class Phase { Preparing = 1, Moving, Fighting };

    void say(std::string_view command, Value data, int chair = 0);
    void tellStart();
    void tellFights(Phase phase);
    void tellEnd(const char* how);

    void offerExchange();
    void settleHands(const Value& kept);
    /// Asks whoever's turn it is. The cards are new ones in the hands.
    void beginTurn(Value cards, bool endsExchange = false);
    Value deal(std::initializer_list<int> chairs, int count);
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

    bool isVersus() const { return !playerheros_.isNil(); }
    Value costs() const;
    Value cardsLeft() const;
    Value usesLeft() const;
    /// When whoever is asked must have moved, after his client has played back what it got.
    Value timers(int seconds);

    const std::string header_;
    const int chair_;
    const std::array<Value, 2> forces_;
    const Stage stage_;
    const Value playerheros_;
    const Value skillIds_;
    Battle battle_;
    bool isAuto_ = false;
    bool isExchanging_ = false;
    bool showsHands_ = true;  // a client that came back during the exchange doesn't
    std::int64_t now_ = 0;
    std::optional<std::int64_t> wakesAt_;
    int steps_ = 0;  // that the client still has to play back
    std::vector<Value> messages_;
    std::vector<Value> record_;
    bool isResuming_ = false;
};

}  // namespace shanhe::server
