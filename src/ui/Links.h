#pragma once

#include <string>

namespace shanhe {

class Screen;

/// Opens a page in the browser, or says that there is none and where the page is.
void followLink(Screen& asker, const std::string& address);

}  // namespace shanhe
