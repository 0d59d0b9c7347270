/*
 * Hands the server's records to handlers found by id and keeps the battle's order by means of
 * `done`. Timelines follow one another, while the records inside one start together; a record id
 * without a handler is looked up among the skill casts. The next timeline begins once all copies
 * of the Done given to this one's handlers are gone.
 */
#include "battle/playback/SkillPlayer.h"

#include "base/Log.h"
#include "battle/playback/Groups.h"
#include "scene/Engine.h"

namespace shanhe {

using ink::Value;

SkillPlayer::SkillPlayer(Board& board) : board(board), runner_(board), shaker_(board) {
    addAttackRecords(records_);
    addBuffRecords(records_);
    addStateRecords(records_);
    addFieldRecords(records_);
    addCasts(casts_);
}

void SkillPlayer::runServerSeqs(const Value& timelines, Done done) {
    auto all = std::make_shared<std::vector<ServerTimeline>>();
    timelines.each([&](const Value::Key& number, const Value& timeline) {
        // What else there is to say stands beside them.
        if (!number.isNumber()) return;
        ServerTimeline& records = all->emplace_back();
        timeline.each([&](const Value::Key&, const Value& record) { records.push_back(FightRecord::from(record)); });
    });
    playFrom(std::move(all), 0, std::move(done));
}

void SkillPlayer::playFrom(std::shared_ptr<const std::vector<ServerTimeline>> timelines, std::size_t next, Done done) {
    // Returning lets go of `done`, which until now was handed on from timeline to timeline, and so
    // tells the caller that the last one is over.
    if (next == timelines->size()) return;
    runServerTimeline((*timelines)[next], then([=, this] { playFrom(timelines, next + 1, done); }));
}

void SkillPlayer::runServerTimeline(const ServerTimeline& records, Done done) {
    // An empty timeline is logged and nothing more: its `done` is dropped here, so the following
    // timeline still gets its turn.
    if (records.empty()) ink::log::error("SkillPlayer:runTimeline 时间轴错误!");
    for (const FightRecord& record : records) {
        const auto handler = records_.find(record.id);
        if (handler == records_.end()) {
            playSkill(record, done);
        } else {
            // One that fails has ended, and the others still play.
            ink::guarded(ink::join("fight record ", record.id), [&] { handler->second(*this, record, done); });
        }
    }
}

void SkillPlayer::playSkill(const FightRecord& record, Done done) {
    const auto cast = casts_.find(record.id);
    if (cast == casts_.end()) return;
    // `play` can be held by reference because casts_ is filled in the constructor and not changed
    // afterwards; the record is copied, since the caller's may be gone by the next frame.
    board.scene.after(ink::Seconds(0), [this, &play = cast->second, record, done] { play(*this, record, done); });
}

void SkillPlayer::runTimeline(AnimTimeline timeline, Done done) {
    for (Track& track : timeline) runSeqs(std::move(track), done);
}

}  // namespace shanhe
