#pragma once

namespace shanhe {

class Screen;

/// Leads to the recharge, or to the customer service on channels that sell by hand.
void openRecharge(Screen& asker);

}  // namespace shanhe
