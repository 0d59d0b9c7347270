/*
 * Holds repeating and one-shot callbacks in one list and counts them forward by the time given to
 * advance(). The list owns the entries while a Timer only watches its own, so stop() merely sets a
 * flag, and the entry leaves the list when advance() next clears up.
 */
#include "scene/Timers.h"

#include <cmath>

#include "base/Extract.h"
#include "base/Log.h"
#include "scene/Node.h"

namespace ink {

struct Timer::Entry {
    Seconds interval;
    Seconds waited{0};
    Timers::Callback callback;
    Ref<Node> owner;
    // Remembers that there was an owner at all: once the node is gone, its empty reference alone
    // would look like a timer of the program.
    bool owned;
    bool once;
    bool stopped = false;
};

void Timer::stop() {
    if (auto entry = entry_.lock()) entry->stopped = true;
}

bool Timer::running() const {
    const auto entry = entry_.lock();
    return entry && !entry->stopped;
}

Timer Timers::every(Seconds interval, Callback callback, Node* owner) {
    return add(interval, std::move(callback), owner, false);
}

Timer Timers::after(Seconds delay, Callback callback, Node* owner) {
    return add(delay, std::move(callback), owner, true);
}

Timer Timers::add(Seconds interval, Callback callback, Node* owner, bool once) {
    auto entry = std::make_shared<Timer::Entry>();
    entry->interval = interval;
    entry->callback = std::move(callback);
    entry->owner = Ref<Node>(owner);
    entry->owned = owner != nullptr;
    entry->once = once;
    entries_.push_back(entry);
    return Timer(entry);
}

void Timers::advance(Seconds by) {
    // What a callback starts begins with the next frame.
    const std::size_t count = entries_.size();
    for (std::size_t i = 0; i < count; ++i) {
        // A copy of the pointer, since a callback may start a timer and make the vector move its
        // elements.
        const auto entry = entries_[i];
        if (entry->owned && !entry->owner) entry->stopped = true;
        if (entry->stopped || (entry->owned && !entry->owner->running())) continue;
        entry->waited += by;
        // A hair of tolerance, so that ten frames of a tenth make a second.
        if (entry->waited < entry->interval - Seconds(1e-9)) continue;
        // A long frame owes one call, not a burst of them.
        const double due = entry->interval.count() > 0 ? std::floor(entry->waited / entry->interval + 1e-9) : 0;
        // With an interval of 1 s and 2.5 s waited, due is 2: one call is made and 0.5 s stays for
        // the next.
        entry->waited = due > 0 ? entry->waited - due * entry->interval : Seconds(0);
        // Set before the call, so that running() is already false inside a one-shot callback.
        if (entry->once) entry->stopped = true;
        guarded("timer", entry->callback);
    }
    extractIf(entries_, [](const auto& entry) { return entry->stopped || (entry->owned && !entry->owner); });
}

}  // namespace ink
