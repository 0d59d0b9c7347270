#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "battle/playback/AnimTimeline.h"
#include "battle/playback/Done.h"

namespace shanhe {

class Board;

/// Plays tracks on the board, each at the battle's speed at the moment of a step's beginning. A node that is taken away
/// ends its step and nothing else.
class TimelineRunner {
 public:
    explicit TimelineRunner(Board& board);
    ~TimelineRunner();

    /// Begins at once: a track without waiting steps is over when this returns.
    void run(Track steps, Done done);

 private:
    struct Playing;

    void advance(double time);
    /// True when the track is over.
    bool advance(Playing& track, double time);
    void begin(Playing& track, const Step& step);
    void begin(Playing& track, const FrameAnimation& animation);
    ink::Node* find(const Target& target) const;
    std::vector<ink::Frame> framesOf(const FrameAnimation& animation);

    Board& board_;
    ink::Timer frames_;
    std::vector<std::unique_ptr<Playing>> tracks_;
    /// Reported once each.
    std::set<std::string> missing_;
};

}  // namespace shanhe
