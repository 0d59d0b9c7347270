/*
 * Looks up how the client shows a mark: as a state, as a buff or not at all. nameOf() goes by the
 * skill behind the mark first and by the mark itself second. A mark without a row, such as Keen,
 * gets 0 for both numbers.
 */
#include "server/battle/Marks.h"

#include <algorithm>
#include <iterator>

namespace shanhe::server {
namespace {

struct Row {
    Mark mark;
    MarkName name;
};
constexpr Row kNames[] = {
    {Mark::Taunt, {.state = 10200}},      {Mark::Sneak, {.state = 11000}},   {Mark::PlayDead, {.state = 10600}},
    {Mark::Silence, {.state = 10000}},    {Mark::Charm, {.state = 10700}},   {Mark::Confusion, {.state = 10900}},
    {Mark::Frozen, {.state = 10800}},     {Mark::Burning, {.state = 11200}}, {Mark::Poison, {.state = 11600}},
    {Mark::Seal, {.state = 11800}},       {Mark::Aimed, {.state = 11100}},   {Mark::Duel, {.state = 10300}},
    {Mark::Challenged, {.state = 13100}}, {Mark::Immune, {.state = 12100}},  {Mark::Swift, {.state = 12300}},
    {Mark::Leech, {.state = 12400}},      {Mark::Fury, {.state = 12200}},    {Mark::Ward, {.state = 12600}},
    {Mark::Invincible, {.buf = 3}},       {Mark::Shield, {.buf = 3}},        {Mark::Lamp, {.buf = 16}},
    {Mark::Guard, {.buf = 20}},
};

/// The lord's shield has a name of its own.
constexpr int kWallOfIron = 78;

}  // namespace

MarkName nameOf(const Laid& laid) {
    // This has to come before the table: a Shield laid by that skill would otherwise get buf 3
    // from its row instead of 21.
    if (laid.sid == kWallOfIron) return {.buf = 21};
    const auto* row = std::ranges::find(kNames, laid.mark, &Row::mark);
    return row == std::end(kNames) ? MarkName() : row->name;
}

}  // namespace shanhe::server
