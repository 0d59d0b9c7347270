#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "server/battle/Battle.h"
#include "server/battle/Computer.h"

namespace shanhe::server {

/// Who hears of a battle: chair 1, chair 2, or somebody who only looks on.
inline constexpr int kOnlooker = 0;

/// A battle as messages: what players send comes in, what their clients play back goes out. The computer plays for a
/// chair on which nobody sits. Times are in seconds of the server's clock.
class Room {
 public:
    struct Setup {
        std::string header;
        int people = 1;  // 2 when somebody sits on both chairs, 0 when the computer plays for onlookers alone
        int chair = 1;   // where the one sits
        std::array<Team, 2> teams;
        std::array<Value, 2> forces = {};  // the collections that the teams come from
        Stage stage = {};                  // of a campaign line
        /// Between players: their names and faces by chair.
        Value playerheros = {};
        /// The opening hands may be exchanged, and turns end by themselves, also for who isn't there.
        bool isLive = false;
        /// Turns end by themselves, as those between players do.
        bool isTimed = false;
        /// How many of a thousand moves the computer makes without a thought.
        int carelessness = 0;
        /// What the feature that opened the room remembers of the sides, by chair. Their `duanwei` is shown.
        Value about = {};
    };

    Room(Setup setup, const SkillRules& skills, ink::Random random);

    void start(std::int64_t now);
    /// Everything that a player needs who comes back, or an onlooker who joins.
    std::vector<Value> resume(std::int64_t now, int viewer);
    std::vector<Value> resume(std::int64_t now) { return resume(now, chair_); }
    void hear(std::string_view command, const Value& data, std::int64_t now, int chair);
    void hear(std::string_view command, const Value& data, std::int64_t now) { hear(command, data, now, chair_); }
    /// Goes on when a player's time is up, or when onlookers have seen what the computer did. Who lets it play for him
    /// asks for each turn, since only his client knows how fast he watches: `hear("wake")`.
    void wake(std::int64_t now);
    /// When it goes on by itself, if it does.
    std::optional<std::int64_t> wakesAt() const { return wakesAt_; }
    bool isDue(std::int64_t now) const { return isOver() || (wakesAt_ && now >= *wakesAt_); }

    /// The messages since the last call, by viewer.
    std::array<std::vector<Value>, 3> takeAll() { return std::exchange(messages_, {}); }
    std::vector<Value> take() { return takeAll()[static_cast<std::size_t>(chair_)]; }

    /// The battle so far, without what was said in it and what a player was told when he came back.
    const std::vector<Value>& record() const { return record_; }

    const std::string& header() const { return header_; }
    Stage stage() const { return stage_; }
    int chair() const { return chair_; }
    const Battle& battle() const { return battle_; }
    /// Whether he has yet to choose which cards of his opening hand he keeps.
    bool mayExchange(int chair) const { return isExchanging_ && !kept_[static_cast<std::size_t>(chair - 1)]; }
    bool isOver() const { return battle_.winner() != 0; }
    bool isLive() const { return isLive_; }
    bool isPlayed(int chair) const { return people_ == 2 || (people_ == 1 && chair == chair_); }
    const Value& about() const { return about_; }

 private:
    enum class Phase { Preparing = 1, Moving, Fighting };

    /// To everybody, or to one chair alone.
    void say(std::string_view command, Value data, int chair = 0);
    Value seenBy(int viewer, Value message) const;
    void sayTo(int chair, std::string_view command, Value data);
    void tellStart();
    /// To everybody, or to one chair alone.
    void tellFights(Phase phase, int chair = 0);
    void tellEnd(const char* how);

    void offerExchange();
    void settleHands();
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

    Value costs() const;
    Value cardsLeft() const;
    Value usesLeft() const;
    /// When whoever is asked must have moved, after his client has played back what it got.
    Value timers();

    const std::string header_;
    const int chair_;
    const int people_;
    const bool isLive_;
    const bool isTimed_;
    const std::array<Value, 2> forces_;
    const Stage stage_;
    const Value playerheros_;
    const int carelessness_;
    const Value about_;
    ink::Random random_;
    const Value skillIds_;
    Battle battle_;
    bool isAuto_ = false;
    bool isExchanging_ = false;
    std::array<std::optional<std::set<int>>, 2> kept_;  // by who has chosen his opening hand
    std::array<bool, 2> isAway_{};                      // his last turn ended by itself
    std::array<std::int64_t, 2> maySpeakAt_{};
    bool showsHands_ = true;  // a client that came back during the exchange doesn't
    std::int64_t now_ = 0;
    std::optional<std::int64_t> wakesAt_;
    int steps_ = 0;  // that the client still has to play back
    std::array<std::vector<Value>, 3> messages_;
    std::vector<Value> record_;
    std::optional<int> resuming_;  // the viewer who alone hears everything anew
};

}  // namespace shanhe::server
