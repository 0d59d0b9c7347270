#pragma once

#include <string_view>

namespace shanhe {

/// What differs from one kind of battle to another. The server's messages are the same in all.
struct FightRoom {
    std::string_view header;
    /// Nobody may let the computer play for him.
    bool ispvp = true;
    /// A turn has its time.
    bool isTimed = false;
    bool hasChat = false;
    /// Cards show neither stars nor levels.
    bool isRanked = false;
    /// Tells the scene that follows which of the versus modes it was; 0 for none.
    int idx = 0;
    /// The tips of a campaign line's stages, by the beginning of their keys.
    std::string_view tips{};

    static const FightRoom& of(std::string_view header);
};

}  // namespace shanhe
