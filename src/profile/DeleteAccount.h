#pragma once

namespace shanhe {

class Screen;

/// Asks the player whether he means it, then has his account deleted and leaves for the title screen.
void deleteAccount(Screen& asker);

}  // namespace shanhe
