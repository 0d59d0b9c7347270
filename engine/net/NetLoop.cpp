#include "net/NetLoop.h"

#include <boost/asio/io_context.hpp>

#include "base/Log.h"

namespace ink {

NetLoop::NetLoop(const Clock& clock) : clock_(clock), context_(std::make_unique<boost::asio::io_context>(1)) {}

NetLoop::~NetLoop() = default;

void NetLoop::poll() {
    context_->restart();
    // A peer that never stops talking mustn't stop the game: the rest waits for the next frame.
    constexpr int kMostEvents = 1000;
    guarded("network", [this] {
        for (int i = 0; i < kMostEvents && context_->poll_one() > 0; ++i) {
        }
    });

    std::erase_if(turns_, [](const auto& turn) { return turn.expired(); });
    // A callback may open further connections; those have their first turn in the next frame.
    const auto turns = turns_;
    for (const auto& weak : turns) {
        if (const auto turn = weak.lock()) guarded("network", [&] { turn->poll(); });
    }
}

}  // namespace ink
