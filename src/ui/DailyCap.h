#pragma once

#include <string>

namespace shanhe {

class Screen;

/// Counts a press for today, whatever comes of it, and tells whether the player may go on. Once he has pressed `cap`
/// times on one day, a toast says so instead.
bool countToday(Screen& asker, const std::string& action, int cap, const char* toast = "zuiduo20ci");

}  // namespace shanhe
