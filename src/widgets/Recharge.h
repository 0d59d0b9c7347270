#pragma once

namespace shanhe {

class Channel;
class Screen;

/// Some stores want no way to the recharge from within the game.
bool showsRecharge(const Channel& channel);

/// Leads to the recharge, or to the customer service on channels that sell by hand.
void openRecharge(Screen& asker);

}  // namespace shanhe
