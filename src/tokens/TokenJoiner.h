#pragma once

#include "tokens/TokenWorkshop.h"

namespace shanhe {

/// A workshop that joins two tokens of one level.
class TokenJoiner : public TokenWorkshop {
 public:
    explicit TokenJoiner(Game& game) : TokenWorkshop(game, Dial::joins, "hechenglingpai") {}

 protected:
    /// The level of the two tokens in the sockets, or 0 after telling the player why they can't be joined.
    int joinable();
    void join(const char* type, int lvl);
    /// Puts the new token into the dial's middle, if there is one, and counts anew.
    void showResult(const Value& data);

    static bool succeeded(const Value& data) { return data["ok"] && data["result"]; }
};

}  // namespace shanhe
