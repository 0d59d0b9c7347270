/*
 * Passes pictures from a locked queue to one worker thread, which pauses while those already read
 * and still held elsewhere exceed 12 MiB.
 */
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

// Runs as the wait's condition, hence with mutex_ held, and forgets expired pictures on the way.
bool Reader::isFarAhead() {
    constexpr std::size_t kMostBytes = 12 << 20;
    std::size_t bytes = 0;
    std::erase_if(read_, [&](const auto& held) {
        const auto picture = held.lock();
        if (picture) bytes += picture->sizes().front().pixels.size();
        return !picture;
    });
    return bytes > kMostBytes;
}

void Reader::run(const std::stop_token& stop) {
    while (true) {
        std::unique_lock lock(mutex_);
        added_.wait(lock, stop, [this] { return !waiting_.empty() && !isFarAhead(); });
        if (stop.stop_requested()) return;
        const auto next = waiting_.front().lock();
        waiting_.pop_front();
        lock.unlock();
        if (!next) continue;
        // Read unlocked, so that add() needn't wait for it.
        next->read();
        lock.lock();
        read_.push_back(next);
    }
}

}  // namespace ink
