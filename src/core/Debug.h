#pragma once

#include <string>
#include <string_view>

#include "base/Value.h"

namespace shanhe {

class Switches;

/// A value on several lines, tables down to `depth`. Passwords, tokens and other secrets are left out.
std::string describe(const ink::Value& value, int depth = 3);

/// To the log, when the switch of the same name is on.
void printCustom(const Switches& switches, const ink::Value& value, std::string_view description = {}, int depth = 3);
void dumpVerbose(const Switches& switches, const ink::Value& value, std::string_view description = {}, int depth = 3);

}  // namespace shanhe
