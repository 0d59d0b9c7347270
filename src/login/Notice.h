#pragma once

#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

class Channel;

/// One of the game's notices, as the web API tells them.
struct Notice {
    std::string title;
    std::string content;

    /// The notices for this channel's players; some don't hear of servers that close.
    static std::vector<Notice> listFrom(const ink::Value& records, const Channel& channel);
};

}  // namespace shanhe
