#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Clock.h"
#include "base/Ref.h"

namespace ink {

class Engine;
class Node;

/// Plays the game without a person: taps, typing, time, and looks at what is shown. Tests and `--headless` share it.
class Script {
 public:
    explicit Script(Engine& engine, Seconds perFrame = Seconds(1.0 / 60)) : engine_(engine), perFrame_(perFrame) {}

    /// Servers and their sockets live in real time. While until() waits, virtual time runs that much faster, but not so
    /// fast that an answer on its way would count as overdue.
    double hurry = 5;

    /// Draws frames until that much time went by; 0 s is one frame.
    void step(Seconds time = Seconds(0));
    /// Draws frames until `done`, but no more than fit into that time when the machine is idle; says whether it came
    /// true. On a virtual clock that moves with each frame, other threads get the real time they need.
    bool until(const std::function<bool()>& done, Seconds most = Seconds(30));

    /// The uppermost node that shows these words or has this name, and is seen.
    Node* find(const std::string& textOrName) const;
    std::vector<Node*> findAll(const std::string& textOrName) const;
    bool shows(const std::string& text) const;
    /// A finger's short touch on the node's middle, as a player's: what lies above it gets it. False when it isn't
    /// there.
    bool tap(const std::string& textOrName);
    void tapAt(float x, float y);
    void drag(float fromX, float fromY, float toX, float toY, Seconds time = Seconds(0.2));
    /// The same with the finger still down at the end, to look at what it does there.
    void hold(float fromX, float fromY, float toX, float toY, Seconds time = Seconds(0.2));
    /// Taps a field and types into it.
    bool type(const std::string& field, const std::string& text);

    /// A line a node: kind, name, text, place, and what keeps it from being seen or touched.
    std::string tree() const;
    bool screenshot(const std::string& file) const;

    /// Commands, one a line: `tap NAME`, `tapat X Y`, `type FIELD TEXT`, `step SECONDS`, `wait NAME`, `expect WORDS`,
    /// `drag X Y X Y`, `hold X Y X Y`, `size W H`, `shot FILE`, `tree`. Ends at the first that fails and says so.
    bool play(const std::string& commands);

 private:
    bool playLine(const std::string& line);

    Engine& engine_;
    Seconds perFrame_;
};

}  // namespace ink
