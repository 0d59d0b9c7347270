#include "base/Clock.h"

namespace ink {

using std::chrono::system_clock;

// 2026-01-01 08:00 UTC: any date does, as long as it is the same in every run.
Clock::Clock(Kind kind) : kind_(kind), start_(system_clock::from_time_t(1767254400)) {}

Seconds Clock::now() const {
    return isVirtual() ? moved_ : Seconds(std::chrono::steady_clock::now().time_since_epoch());
}

system_clock::time_point Clock::wall() const {
    return isVirtual() ? start_ + std::chrono::duration_cast<system_clock::duration>(moved_) : system_clock::now();
}

std::int64_t Clock::unixSeconds() const {
    return std::chrono::duration_cast<std::chrono::seconds>(wall().time_since_epoch()).count();
}

}  // namespace ink
