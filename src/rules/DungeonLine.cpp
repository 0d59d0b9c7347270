/*
 * Answers questions about campaign progress from a flat map of entries. Chapters and stages are
 * counted by probing keys from 1 until one is missing, so a gap hides whatever follows it. The
 * walks to the next and previous stage, and the checks built on them, rest on those probes.
 */
#include "rules/DungeonLine.h"

#include <algorithm>
#include <bit>

namespace shanhe {

namespace {

std::string stageKey(int dg, int xg) {
    return std::to_string(dg) + "-" + std::to_string(xg);
}

}  // namespace

void DungeonLine::set_star(int dg, int xg, int star) {
    set(stageKey(dg, xg), star);
}

// The fallback -1 means not cleared; 0 would count as cleared without stars.
void DungeonLine::merge(const Value& table) {
    table.each([&](const Value::Key& key, const Value& value) { set(key.text(), value.toInt(-1)); });
}

std::optional<int> DungeonLine::get_star(int dg, int xg) const {
    const auto entry = entries_.find(stageKey(dg, xg));
    if (entry == entries_.end()) return {};
    return entry->second;
}

int DungeonLine::get_xg_star_count(int dg, int xg) const {
    return std::max(get_star(dg, xg).value_or(0), 0);
}

int DungeonLine::get_dg_count() const {
    if (chapters_) return *chapters_;
    int count = 0;
    while (get_star(count + 1, 1)) ++count;
    return count;
}

int DungeonLine::get_dg_xg_count(int dg) const {
    int count = 0;
    while (get_star(dg, count + 1)) ++count;
    return count;
}

int DungeonLine::get_dg_star_count(int dg) const {
    int stars = 0;
    for (int xg = 1; const auto star = get_star(dg, xg); ++xg) stars += calstar_count(*star);
    return stars;
}

std::optional<Stage> DungeonLine::get_next_dg_xg(int dg, int xg) const {
    if (get_star(dg, xg + 1)) return Stage{dg, xg + 1};
    if (get_star(dg + 1, 1)) return Stage{dg + 1, 1};
    return {};
}

// Before the first stage of a chapter comes the last known one of the chapter before; without any
// there is none.
std::optional<Stage> DungeonLine::previous(int dg, int xg) const {
    if (xg > 1) return Stage{dg, xg - 1};
    const int last = get_dg_xg_count(dg - 1);
    if (last == 0) return {};
    return Stage{dg - 1, last};
}

// A cleared stage can be fought again. An uncleared one needs at least one star on the stage
// before it, unless nothing precedes it.
bool DungeonLine::can_fight(int dg, int xg) const {
    const auto star = get_star(dg, xg);
    if (!star) return false;
    if (*star >= 0) return true;
    const auto before = previous(dg, xg);
    return !before || get_star(before->dg, before->xg).value_or(-1) > 0;
}

bool DungeonLine::istongguan(int dg) const {
    const int stages = get_dg_xg_count(dg);
    for (int xg = 1; xg <= stages; ++xg) {
        if (get_star(dg, xg) == -1) return false;
    }
    return stages > 0;
}

int DungeonLine::chest(int dg, int box) const {
    const auto entry = entries_.find("s" + stageKey(dg, box));
    return entry == entries_.end() ? -1 : entry->second;
}

Stage getMissionNumber(const DungeonLine& line, std::optional<int> dg) {
    Stage stage{dg.value_or(1), 1};
    while (line.get_star(stage.dg, stage.xg).value_or(-1) > -1) {
        const auto next = line.get_next_dg_xg(stage.dg, stage.xg);
        // With a chapter given, the walk must not cross into the next one.
        if (!next || (dg && next->dg != *dg)) break;
        stage = *next;
    }
    return stage;
}

int calstar_count(int star) {
    // -1 has all its bits set and would count as three stars, hence the test for negatives. 5 is
    // binary 101, two stars.
    return star < 0 ? 0 : std::popcount(static_cast<unsigned>(star) & 7u);
}

StarBits get_star_one_by_one(int star) {
    return {star & 1, star & 2, star & 4};
}

}  // namespace shanhe
