/*
 * Gives each stage of a line's first chapters the star value 7, for tests that need progress.
 */
#pragma once

#include "rules/DungeonLine.h"

namespace shanhe::server {

inline void clearChapters(DungeonLine& line, int chapters) {
    for (int dg = 1; dg <= chapters; ++dg) {
        for (int xg = 1; xg <= line.get_dg_xg_count(dg); ++xg) line.set_star(dg, xg, 7);
    }
}

}  // namespace shanhe::server
