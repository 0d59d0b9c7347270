/*
 * Plays tracks step by step, driven by a timer on the scene. run() gives a new track to advance(),
 * which begins steps until one takes time; the track is then kept in tracks_, and the timer feeds
 * it the time that has passed. begin() turns a step into a sound, an action on a node or a sprite
 * with frames. A step that leaves `play` set is waited for; one that doesn't is over at once. A
 * finished track is destroyed, and its `done` goes with it.
 */
#include "battle/playback/TimelineRunner.h"

#include "base/Extract.h"
#include "base/Log.h"
#include "battle/playback/Board.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "files/Files.h"
#include "nodes/Sprite.h"
#include "scene/Engine.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

struct TimelineRunner::Playing {
    Track steps;
    Done done;
    std::size_t next = 0;

    /// The step under way, if any.
    std::unique_ptr<Play> play;
    Ref<Node> target;
    /// The sprite goes when the step is over.
    bool removesTarget = false;
};

TimelineRunner::TimelineRunner(Board& board) : board_(board) {
    frames_ = board.scene.every(0s, [this] { advance(board_.scene.engine().passed().count()); });
}

TimelineRunner::~TimelineRunner() {
    frames_.stop();
}

void TimelineRunner::run(Track steps, Done done) {
    auto track = std::make_unique<Playing>(std::move(steps), std::move(done));
    if (!advance(*track, 0)) tracks_.push_back(std::move(track));
}

void TimelineRunner::advance(double time) {
    // What a step starts begins with the next frame.
    const std::size_t count = tracks_.size();
    std::set<const Playing*> over;
    // By index, since what a step does may call run() and add to tracks_ meanwhile; the tracks
    // themselves stay put behind their pointers. Finished ones are taken out after the loop, so
    // that no index shifts.
    for (std::size_t i = 0; i < count; ++i) {
        if (advance(*tracks_[i], time)) over.insert(tracks_[i].get());
    }
    extractIf(tracks_, [&](const auto& track) { return over.contains(track.get()); });
}

bool TimelineRunner::advance(Playing& track, double time) {
    bool over = false;
    const bool sound = guarded("battle effect", [&] {
        while (true) {
            if (track.play) {
                // If the node is gone, the step ends here and the next one gets the whole of the
                // time.
                if (track.target) {
                    Run run{*track.target, nullptr};
                    const double left = track.play->advance(run, time);
                    // A negative rest means that the step is still under way. Otherwise the rest
                    // goes to the next step: with 0.25s passed and a delay of 0.1s at speed 1, the
                    // next one begins with 0.15s to use up.
                    if (left < 0) return;
                    time = left;
                }
                track.play.reset();
                if (track.removesTarget && track.target) track.target->remove();
            }
            if (track.next == track.steps.size()) break;
            // Moved, so that what a step holds goes with it.
            const Step step = std::move(track.steps[track.next++]);
            begin(track, step);
        }
        over = true;
    });
    // A step that fails ends its track, and the other tracks play on.
    return over || !sound;
}

void TimelineRunner::begin(Playing& track, const Step& step) {
    // Cleared for each step; otherwise a node that an action moves after a removed animation would
    // be taken away as well.
    track.removesTarget = false;
    if (const auto* animation = std::get_if<FrameAnimation>(&step.what)) return begin(track, *animation);
    if (const auto* sound = std::get_if<FightSound>(&step.what)) {
        return board_.scene.engine().sound.play(board_.game.sounds.fight(sound->key));
    }
    const auto& [whom, action] = std::get<Acting>(step.what);
    track.target = find(whom);
    if (track.target) track.play = paced(action, board_.speedSkill).start(*track.target);
}

void TimelineRunner::begin(Playing& track, const FrameAnimation& animation) {
    Node* parent = find(animation.parent);
    // On a card, an animation whose name is already there is skipped, so that loops don't pile up;
    // on the scene the same one may run several times at once.
    if (!parent || (parent != &board_.scene && parent->child(animation.name))) return;

    std::vector<Frame> frames = framesOf(animation);
    // front() needs a frame, so an animation's length must be at least 1.
    auto& sprite = parent->add<Sprite>(frames.front());
    sprite.at(animation.position).scaled(animation.scale.x, animation.scale.y).rotated(animation.rotation);
    sprite.anchored(animation.anchor.x, animation.anchor.y).above(animation.order).named(animation.name);

    const Action play = paced(animate(std::move(frames), animation.time / animation.length), board_.speedSkill);
    if (animation.end == FrameAnimation::End::loops) return sprite.run(forever(play));
    track.target = Ref<Node>(sprite);
    track.play = play.start(sprite);
    track.removesTarget = animation.end == FrameAnimation::End::removed;
}

Node* TimelineRunner::find(const Target& target) const {
    if (const auto* place = std::get_if<Place>(&target.whom())) return board_.getFightNode(*place);
    if (const auto* node = std::get_if<Ref<Node>>(&target.whom())) return node->get();
    return &board_.scene;
}

/// Sheets that weren't loaded with the battle are read as they are needed; their picture stays while it is shown. A
/// picture that nobody has painted is invisible for its time.
std::vector<Frame> TimelineRunner::framesOf(const FrameAnimation& animation) {
    Engine& engine = board_.scene.engine();
    const auto nameOf = [&](int number) { return join(animation.name, animation.begin + number, ".png"); };
    const std::string sheet = animation.name + ".plist";
    // The first frame answers for the whole sheet: if it is known, nothing is loaded. A sheet
    // loaded here is removed again below, while one that was there before is left alone.
    const bool loads = !engine.sheets.frame(nameOf(0)) && engine.files.exists(sheet) && engine.sheets.load(sheet);

    std::vector<Frame> frames;
    for (int number = 0; number < animation.length; ++number) frames.push_back(engine.sheets.frame(nameOf(number)));
    if (loads) engine.sheets.remove(sheet);
    if (!frames.front() && missing_.insert(animation.name).second) log::warning("no frames of ", animation.name);
    return frames;
}

}  // namespace shanhe
