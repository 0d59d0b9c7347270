/*
 * Builds plans of what a node does over time and plays them frame by frame. Playing never changes
 * a plan: start() makes a Play that holds the progress of one run, so a plan can be shared and run
 * again. Each advance() takes the seconds at hand and gives back those it didn't need, which a
 * sequence passes to its next step in the same frame. The plays of one action share its Run, whose
 * stopped flag may be set by a step itself.
 */
#include "scene/Action.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "scene/Node.h"

namespace ink {
namespace {

// Zero can't serve for this, as it says that the action ended with no time to spare.
constexpr double kGoesOn = -1;
// With more rounds left than this a sequence counts as endless; forever() starts from the greatest
// int.
constexpr int kCountable = 1'000'000;

[[noreturn]] void noWayBack() {
    throw std::logic_error("an action to a fixed end has no way back");
}

/// Done as soon as it is reached.
struct Instant : Action::Plan {
    std::function<void(Node&)> act;
    std::function<Action()> reverse;

    Instant(std::function<void(Node&)> what, std::function<Action()> back)
        : act(std::move(what)), reverse(std::move(back)) {}

    struct Playing : Play {
        const std::function<void(Node&)> act;
        explicit Playing(std::function<void(Node&)> what) : act(std::move(what)) {}
        // The comma runs the act first, then gives back the whole time, as none was used.
        double advance(Run& run, double time) override { return act(run.node), time; }
    };
    std::unique_ptr<Play> start(Node&) const override { return std::make_unique<Playing>(act); }
    Action reversed() const override {
        if (!reverse) noWayBack();
        return reverse();
    }
    double duration() const override { return 0; }
};

Action instant(std::function<void(Node&)> act, std::function<Action()> reverse = {}) {
    return Action(std::make_shared<Instant>(std::move(act), std::move(reverse)));
}

struct Sequence : Action::Plan {
    std::vector<Action> steps;
    int times;

    Sequence(std::vector<Action> parts, int rounds) : steps(std::move(parts)), times(rounds) {}

    struct Playing : Play {
        const std::vector<Action> steps;
        int rounds;
        std::size_t next = 0;
        std::unique_ptr<Play> current;

        Playing(std::vector<Action> parts, int times) : steps(std::move(parts)), rounds(times) {}

        // From the start, with steps of 0.3 and 0.5 seconds and a frame of 0.4: the first gives
        // back 0.1, the second gets that 0.1 and goes on.
        double advance(Run& run, double time) override {
            double roundBegan = time;
            // A step may stop the run or remove the node, and then no further step may begin.
            while (!run.stopped) {
                if (!current) {
                    if (next == steps.size()) {
                        if (--rounds == 0) return time;
                        next = 0;
                        // Endless instants would hang the frame; they go once a frame.
                        if (rounds > kCountable && time == roundBegan) return kGoesOn;
                        roundBegan = time;
                    }
                    // Catches an empty list, which has no step to index, and a count of 0 or less,
                    // which plays nothing.
                    if (steps.empty() || rounds <= 0) return time;
                    // Started only now, so that a step finds the node as the one before left it.
                    current = steps[next++].start(run.node);
                }
                time = current->advance(run, time);
                if (time < 0) return kGoesOn;
                current.reset();
            }
            return kGoesOn;
        }
    };
    std::unique_ptr<Play> start(Node&) const override { return std::make_unique<Playing>(steps, times); }
    Action reversed() const override {
        std::vector<Action> back;
        // Both the order and each step are turned round; one step without a way back makes the
        // whole throw.
        for (auto step = steps.rbegin(); step != steps.rend(); ++step) back.push_back(step->reversed());
        return Action(std::make_shared<Sequence>(std::move(back), times));
    }
    double duration() const override {
        double total = 0;
        for (const Action& step : steps) total += step.duration().count();
        return total * times;
    }
};

struct Parallel : Action::Plan {
    std::vector<Action> tracks;

    explicit Parallel(std::vector<Action> parts) : tracks(std::move(parts)) {}

    struct Playing : Play {
        std::vector<std::unique_ptr<Play>> tracks;
        // The track that ends last leaves the least: tracks of 0.3 and 0.5 seconds in a frame of 1
        // leave 0.7 and 0.5, so 0.5 is given back.
        double advance(Run& run, double time) override {
            double left = time;
            bool goesOn = false;
            for (auto& track : tracks) {
                if (!track || run.stopped) continue;
                const double rest = track->advance(run, time);
                if (rest < 0) {
                    goesOn = true;
                } else {
                    left = std::min(left, rest);
                    track.reset();
                }
            }
            return goesOn ? kGoesOn : left;
        }
    };
    std::unique_ptr<Play> start(Node& node) const override {
        auto playing = std::make_unique<Playing>();
        for (const Action& track : tracks) playing->tracks.push_back(track.start(node));
        return playing;
    }
    Action reversed() const override {
        std::vector<Action> back;
        for (const Action& track : tracks) back.push_back(track.reversed());
        return parallel(std::move(back));
    }
    double duration() const override {
        double longest = 0;
        for (const Action& track : tracks) longest = std::max(longest, track.duration().count());
        return longest;
    }
};

struct Paced : Action::Plan {
    Action action;
    double factor;

    Paced(Action what, double times) : action(std::move(what)), factor(times) {}

    struct Playing : Play {
        std::unique_ptr<Play> play;
        double factor;

        Playing(std::unique_ptr<Play> what, double times) : play(std::move(what)), factor(times) {}

        double advance(Run& run, double time) override {
            // At factor 0.5 a frame of 0.1 seconds counts as 0.2 inside, and 0.04 left there is
            // 0.02 outside.
            const double left = play->advance(run, time / factor);
            return left < 0 ? kGoesOn : left * factor;
        }
    };
    std::unique_ptr<Play> start(Node& node) const override {
        return std::make_unique<Playing>(action.start(node), factor);
    }
    Action reversed() const override { return paced(action.reversed(), factor); }
    double duration() const override { return action.duration().count() * factor; }
};

}  // namespace

struct Tween::TweenPlan : Action::Plan {
    double time;
    Begin begin;
    std::function<Tween()> reverse;
    Easing easing;

    TweenPlan(double seconds, Begin how, std::function<Tween()> back, Easing bend)
        : time(seconds), begin(std::move(how)), reverse(std::move(back)), easing(bend) {}

    struct Playing : Play {
        Begin begin;
        Step step;
        double total;
        double passed = 0;
        Easing easing;

        Playing(Begin how, double seconds, Easing bend) : begin(std::move(how)), total(seconds), easing(bend) {}

        double advance(Run& run, double time) override {
            // Waits for the first advance, so the tween sets out from where the node is by then.
            if (!step) step = begin(run.node);
            passed += time;
            // Summed frame times may fall a hair short: ten times 0.1 gives 0.9999999999999999,
            // which must count as 1.
            const bool done = passed >= total - 1e-9;
            // The easing gets exactly 1 at the end, however the frames fell. A tween of 0 seconds
            // is done at once and never divides by its total.
            step(run.node, easing(done ? 1.0f : static_cast<float>(passed / total)));
            // Within the tolerance the rest can be slightly negative, which would read as going
            // on.
            return done ? std::max(0.0, passed - total) : kGoesOn;
        }
    };
    std::unique_ptr<Play> start(Node&) const override { return std::make_unique<Playing>(begin, time, easing); }
    Action reversed() const override {
        if (!reverse) noWayBack();
        return reverse().ease(easing);
    }
    double duration() const override { return time; }
};

Tween::Tween(Seconds duration, Begin begin, std::function<Tween()> reverse, Easing easing)
    : Action(std::make_shared<TweenPlan>(duration.count(), std::move(begin), std::move(reverse), easing)) {}

// Plans are shared, so this makes a new one with the easing replaced. The cast holds because the
// constructor gives a Tween a TweenPlan.
Tween Tween::ease(Easing easing) const {
    const auto& plan = static_cast<const TweenPlan&>(*plan_);
    return {Seconds(plan.time), plan.begin, plan.reverse, easing};
}

Action delay(Seconds time) {
    return Tween(
        time, [](Node&) { return [](Node&, float) {}; },
        [time] { return Tween(time, [](Node&) { return [](Node&, float) {}; }); });
}

Action call(std::function<void()> callback) {
    return instant([callback](Node&) { callback(); }, [callback] { return call(callback); });
}

Action place(Vec2 position) {
    return instant([position](Node& node) { node.setPosition(position); });
}

// The way back is a function because show() and hide() name each other: built at once, they would
// call one another without end.
Action show() {
    return instant([](Node& node) { node.setVisible(true); }, [] { return hide(); });
}

Action hide() {
    return instant([](Node& node) { node.setVisible(false); }, [] { return show(); });
}

// Removal stops the node's runs, so later steps of a sequence aren't played.
Action removeSelf() {
    return instant([](Node& node) { node.remove(); });
}

Action paced(Action action, double factor) {
    return Action(std::make_shared<Paced>(std::move(action), factor));
}
Action sequence(std::vector<Action> steps) {
    return Action(std::make_shared<Sequence>(std::move(steps), 1));
}
Action parallel(std::vector<Action> tracks) {
    return Action(std::make_shared<Parallel>(std::move(tracks)));
}
Action repeat(Action action, int times) {
    return Action(std::make_shared<Sequence>(std::vector{std::move(action)}, times));
}
Action forever(Action action) {
    return repeat(std::move(action), std::numeric_limits<int>::max());
}

}  // namespace ink
