#pragma once

#include <string>

namespace ink {
class UserSettings;
}

namespace shanhe {

/// A random id that this installation gives itself once and keeps.
std::string getdeviceid(ink::UserSettings& settings);

/// Whether a server's link may be opened: only http and https lead to a page and nowhere else.
bool isWebAddress(const std::string& address);

/// Opens an http or https address in the player's browser. False for any other address and when there is no opener.
bool openLink(const std::string& address);

}  // namespace shanhe
