#pragma once

#include <string_view>

#include "ui/Features.h"

namespace shanhe {

/// What a page of publicity leads to, by its number from 1; empty for what is open to all.
constexpr std::string_view publicFeature(int page) {
    constexpr std::string_view kFeatures[] = {"pvp_rank", "pvp_final", "pvp_train", "", "tt_open"};
    return kFeatures[page - 1];
}

/// Whether the player may follow that page.
inline bool mayFollow(Screen& asker, int page, bool quiet) {
    return publicFeature(page).empty() || checkOpenFunc(asker, publicFeature(page), quiet);
}

}  // namespace shanhe
