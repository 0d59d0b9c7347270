#pragma once

#include <string>
#include <string_view>

#include "base/Random.h"
#include "base/Value.h"

namespace ink {
class Files;
}

namespace shanhe::server {

/// Finds what the server says among the game's data, before there is a server. Throws when it isn't there.
void readWords(const ink::Files& data);

/// What the server says, from words.json: a sentence, several for one occasion, or a letter. Names are written there
/// with signs that both scripts share, since everybody sees the same name; so is what goes to somebody whose script
/// isn't known yet. Throws for a name that isn't there.
const ink::Value& words(std::string_view name);
/// Any of the sentences for an occasion.
std::string anyOf(std::string_view name, ink::Random& random);

/// What a player reads: whatever in it comes from words.json is told in his own script, "cn" or "tw". What
/// stands under "cn" stays so: he may change his script, and reads it again.
ink::Value inScript(const ink::Value& message, std::string_view language);

}  // namespace shanhe::server
