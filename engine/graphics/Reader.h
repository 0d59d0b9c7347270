#pragma once

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>

namespace ink {

class Arrival;

/// Reads pictures on a thread of its own, in the order in which they were asked for, and none that nobody waits for any
/// more. At its end it still finishes the one that it has begun.
class Reader {
 public:
    void add(std::weak_ptr<Arrival> picture);

 private:
    void run(const std::stop_token& stop);

    std::mutex mutex_;
    std::condition_variable_any added_;
    std::deque<std::weak_ptr<Arrival>> waiting_;
    std::jthread thread_{[this](const std::stop_token& stop) { run(stop); }};
};

}  // namespace ink
