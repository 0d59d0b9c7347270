/*
 * Turns an animation with its sounds and waits into a track that the player can run. A Sight finds
 * the node or spot that a record names and asks its Look for the track there; showSights runs one
 * track per sight.
 */
#include "battle/playback/Look.h"

namespace shanhe {

using ink::Seconds;

Track Look::at(ink::Vec2 place) const {
    // Placing changes the animation, so a copy is placed and the look itself can be shown again
    // elsewhere.
    FrameAnimation shown = frames;
    return track(shown.at(place + frames.position));
}

Track Look::on(ink::Node* who) const {
    FrameAnimation shown = frames;
    return who ? track(shown.on(who)) : Track{};
}

// Zero waits and missing sounds add no step: with a wait of 1s and nothing else, the track is a
// delay and the frames.
Track Look::track(FrameAnimation shown) const {
    Track track;
    if (wait > Seconds(0)) track.emplace_back(ink::delay(wait));
    if (!soundBefore.empty()) track.emplace_back(FightSound{soundBefore});
    if (pause > Seconds(0)) track.emplace_back(ink::delay(pause));
    track.emplace_back(std::move(shown));
    if (!soundAfter.empty()) track.emplace_back(FightSound{soundAfter});
    return track;
}

Track Sight::of(const Board& board, const FightRecord& record) const {
    switch (where) {
        case Where::onTarget: return look.on(board.getFightNode(record.target));
        case Where::onCaster: return look.on(board.getFightNode(record.caster));
        case Where::overTarget: return look.at(board.getFightPos(record.target));
        case Where::overCaster: return look.at(board.getFightPos(record.caster));
    }
    return {};
}

void showSights(SkillPlayer& player, const FightRecord& record, const Sights& sights, const Done& done) {
    for (const Sight& sight : sights) player.runSeqs(sight.of(player.board, record), done);
}

}  // namespace shanhe
