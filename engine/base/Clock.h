#pragma once

#include <chrono>

namespace ink {

using Seconds = std::chrono::duration<double>;

/// The one source of time. A real clock follows the machine's; a virtual one stands still until it is moved, so that a
/// test decides how long a minute takes.
class Clock {
 public:
    enum class Kind { real, virtualTime };

    explicit Clock(Kind kind = Kind::real);

    /// Since some fixed moment; never runs backwards.
    Seconds now() const;
    /// Since 1970, by the machine's calendar or, on a virtual clock, from a fixed date on.
    std::chrono::system_clock::time_point wall() const;
    std::int64_t unixSeconds() const;

    bool isVirtual() const { return kind_ == Kind::virtualTime; }
    /// Only for a virtual clock.
    void advance(Seconds by) { moved_ += by; }

 private:
    Kind kind_;
    Seconds moved_{0};
    std::chrono::system_clock::time_point start_;
};

}  // namespace ink
