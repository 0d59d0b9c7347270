#pragma once

#include <optional>
#include <string_view>

#include "server/kept/Player.h"

namespace shanhe::server {

/// When a limited event runs: seconds since 1970.
struct Period {
    std::int64_t start = 0;
    std::int64_t end = 0;
};

/// The period of an event that runs now; most come back every week.
std::optional<Period> eventNow(std::string_view event, const Player& player, std::int64_t now);
/// Every event by its name.
const std::vector<std::string_view>& allEvents();

/// How much of what an event counts the player has done since it began. What he had claimed of an earlier one is
/// forgotten.
std::int64_t progressOf(const Player& player, std::string_view event);
/// What the event keeps of him until it ends.
Value& eventRecord(Player& player, std::string_view event);
const Value& eventRecord(const Player& player, std::string_view event);

/// Follows the calendar: what began since the last look starts to count from how things stood then.
void refreshEvents(const Player& before, Player& player, std::int64_t now);

}  // namespace shanhe::server
