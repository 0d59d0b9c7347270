#pragma once

#include <functional>
#include <map>

#include "base/Value.h"
#include "battle/playback/AnimTimeline.h"
#include "battle/playback/Board.h"
#include "battle/playback/Done.h"
#include "battle/playback/FightRecord.h"
#include "battle/playback/Shakes.h"
#include "battle/playback/TimelineRunner.h"

namespace shanhe {

class SkillPlayer;

/// Shows a record. It counts as ended when every copy of `done` is gone; one that isn't kept ends at once.
using RecordHandler = std::function<void(SkillPlayer&, const FightRecord&, Done done)>;
/// By record id, or by skill id for the casts.
using RecordHandlers = std::map<int, RecordHandler>;

/// Turns the server's records of a battle into what the player sees and hears. It copies the server's numbers onto the
/// board and decides nothing.
class SkillPlayer {
 public:
    explicit SkillPlayer(Board& board);

    Board& board;

    /// A "fight" message's timelines, one after the other.
    void runServerSeqs(const ink::Value& timelines, Done done);
    void runServerTimeline(const ServerTimeline& records, Done done);
    /// The cast of skill `record.id`, from the next frame on.
    void playSkill(const FightRecord& record, Done done);

    void runTimeline(AnimTimeline timeline, Done done = {});
    void runSeqs(Track steps, Done done = {}) { runner_.run(std::move(steps), std::move(done)); }
    void rock(const Shake& shake) { shaker_.rock(shake); }
    /// Something to hand out: `next` follows when all copies of it are gone.
    Done then(std::function<void()> next) { return {board.scene, std::move(next)}; }

 private:
    void playFrom(std::shared_ptr<const std::vector<ServerTimeline>> timelines, std::size_t next, Done done);

    TimelineRunner runner_;
    Shaker shaker_;
    RecordHandlers records_;
    RecordHandlers casts_;
};

}  // namespace shanhe
