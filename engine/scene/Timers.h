#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Clock.h"
#include "base/Ref.h"

namespace ink {

class Node;

/// Names a timer to stop it early. Letting go of it stops nothing.
class Timer {
 public:
    Timer() = default;
    void stop();
    bool running() const;

 private:
    friend class Timers;
    struct Entry;
    explicit Timer(std::shared_ptr<Entry> entry) : entry_(entry) {}
    std::weak_ptr<Entry> entry_;
};

/// Callbacks in the order in which they were asked for. One that belongs to a node waits while the node isn't on the
/// running scene and ends with it; one of the program goes on through every scene.
class Timers {
 public:
    using Callback = std::function<void()>;

    /// Every `interval`; 0 s is every frame.
    Timer every(Seconds interval, Callback callback, Node* owner = nullptr);
    /// Once; 0 s is the next frame.
    Timer after(Seconds delay, Callback callback, Node* owner = nullptr);

    void advance(Seconds by);

 private:
    Timer add(Seconds interval, Callback callback, Node* owner, bool once);

    std::vector<std::shared_ptr<Timer::Entry>> entries_;
};

}  // namespace ink
