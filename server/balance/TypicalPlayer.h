#pragma once

#include <array>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <utility>

#include "server/world/World.h"

namespace shanhe::server {

/// How somebody plays who pays nothing.
struct Habits {
    const char* name;
    std::span<const int> visits;  // the hours of a day
    /// Goes to the arena, the ladder, the expedition and his group too.
    bool isEverywhere;
};
inline constexpr int kFourVisits[] = {8, 13, 18, 21}, kOneVisit[] = {20};
inline constexpr Habits kDiligent{"diligent", kFourVisits, true}, kCasual{"casual", kOneVisit, false};

/// A player who lives by the rules, day after day: he claims, draws, buys and raises what he can, and lets the computer
/// fight for him. What he owns on a day is what a real one owns then.
class TypicalPlayer {
 public:
    /// The world's clock goes with his days.
    TypicalPlayer(World& world, const Habits& habits);

    void liveADay();

    const Player& player() const { return player_; }
    int day() const { return day_; }

    /// What he had when he first stood before a chapter of a line.
    struct ChapterStart {
        int day = 0;
        int lvl = 1;
        Force force;
    };
    /// By the line's header and the chapter.
    const std::map<std::pair<std::string, int>, ChapterStart>& chapterStarts() const { return chapterStarts_; }
    /// Days on which every daily task was done that there is.
    int fullDays() const { return fullDays_; }

 private:
    Value ask(const std::string& name, Value data = Value::map());
    /// Whether the server did it.
    bool may(const std::string& name, Value data = Value::map());
    bool affords(const CostList& price) const;
    bool isOpen(std::string_view feature) const;

    void visit(int hour);
    void claim();
    void draw();
    void shop();
    void travel();
    void grow();
    bool raise(int cid);
    bool raiseSkill(int cid);
    void fightOn();
    void sweep();
    void sweepStage(const std::string& header, const StageBonus& stage, int times);
    void compete(int hour);
    void meet(const struct LiveMode& mode);
    void serveGroup();
    /// Lets the computer play the battle that he is in, and hears of its end.
    bool fight();

    World& world_;
    const Rules& rules_;
    const Habits& habits_;
    Player& player_;
    int day_ = 0;
    int fullDays_ = 0;
    std::map<std::pair<std::string, int>, ChapterStart> chapterStarts_;
};

}  // namespace shanhe::server
