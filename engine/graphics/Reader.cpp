#include "graphics/Reader.h"

#include "graphics/Arrival.h"

namespace ink {

void Reader::add(std::weak_ptr<Arrival> picture) {
    {
        const std::scoped_lock lock(mutex_);
        waiting_.push_back(std::move(picture));
    }
    added_.notify_one();
}

void Reader::run(const std::stop_token& stop) {
    while (true) {
        std::unique_lock lock(mutex_);
        added_.wait(lock, stop, [this] { return !waiting_.empty(); });
        if (stop.stop_requested()) return;
        const auto next = waiting_.front().lock();
        waiting_.pop_front();
        lock.unlock();
        if (next) next->read();
    }
}

}  // namespace ink
