#pragma once

#include <string_view>

namespace shanhe {

class Screen;

/// Leads to where a daily task of that code is done.
void goToTask(Screen& asker, std::string_view code);
/// The same for a medal. False for the one that is earned in the limited-time events, which the hub opens.
bool goToMedal(Screen& asker, int medal);

}  // namespace shanhe
