#pragma once

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace ink {

class Arrival;

/// Reads pictures on a thread of its own, in the order in which they were asked for, and none that nobody waits for any
/// more. At its end it still finishes the one that it has begun.
class Reader {
 public:
    void add(std::weak_ptr<Arrival> picture);
    /// Pictures were taken over: it doesn't run far ahead of that, as what was read fills the memory.
    void goOn() { added_.notify_one(); }

 private:
    void run(const std::stop_token& stop);
    bool isFarAhead();

    std::mutex mutex_;
    std::condition_variable_any added_;
    std::deque<std::weak_ptr<Arrival>> waiting_;
    std::vector<std::weak_ptr<Arrival>> read_;
    std::jthread thread_{[this](const std::stop_token& stop) { run(stop); }};
};

}  // namespace ink
