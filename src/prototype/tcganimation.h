#pragma once

#include "prototype/tcgstep.h"

/// The timelines with which a place shows a fight record, by what happened: "effect_" with the record's id and two
/// codes, where X stands for any.
namespace shanhe::tcganimation {

inline constexpr char StateWuDi[] = "wudi";
inline constexpr char StateHuDun[] = "hudun";
inline constexpr char StateHuZhu[] = "huzhu";
inline constexpr char StateMingDeng[] = "mingdeng_buff";

/// Nothing for a name that isn't there.
const tcgtimeline* find(const std::string& name);

}  // namespace shanhe::tcganimation
