#pragma once

#include <string>

namespace ink {
class Files;
}

namespace shanhe {

/// The version of the texts, tables and art in use: an update brings its own. Empty, with a log line, without a
/// manifest.
std::string getCurVersion(const ink::Files& files);

}  // namespace shanhe
