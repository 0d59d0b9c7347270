#pragma once

#include <memory>
#include <vector>

#include "base/Clock.h"

namespace boost::asio {
class io_context;
}

namespace ink {

/// The network's turn in a frame. Everything that connections and requests report is reported from inside poll(), on
/// the thread that calls it. The loop outlives its clients.
class NetLoop {
 public:
    /// Something that wants a turn at every poll; it leaves the loop by being destroyed.
    class Turn {
     public:
        virtual ~Turn() = default;
        virtual void poll() = 0;
    };

    explicit NetLoop(const Clock& clock);
    ~NetLoop();
    NetLoop(const NetLoop&) = delete;
    NetLoop& operator=(const NetLoop&) = delete;

    void poll();

    const Clock& clock() const { return clock_; }
    /// For servers and clients that bring their own asynchronous operations.
    boost::asio::io_context& context() { return *context_; }
    void add(std::weak_ptr<Turn> turn) { turns_.push_back(std::move(turn)); }

 private:
    const Clock& clock_;
    std::unique_ptr<boost::asio::io_context> context_;
    std::vector<std::weak_ptr<Turn>> turns_;
};

}  // namespace ink
