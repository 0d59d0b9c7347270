#pragma once

#include <vector>

#include "rules/CardRules.h"

namespace shanhe::yunyouparser {

/// Whether cards meet one condition of a travel task. `type` says what `condition` asks: 1 a card of an `id`, 2 `count`
/// cards of a `star`, 3 of a `lvl`, 4 of a kingdom `zu`. Any other type is never met.
bool parse(int type, const Value& condition, const std::vector<CardInfo>& cards);

}  // namespace shanhe::yunyouparser
