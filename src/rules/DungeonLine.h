#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>

#include "base/Value.h"

namespace shanhe {

using ink::Value;

/// A stage of a campaign line: its chapter and its place in the chapter, both from 1.
struct Stage {
    int dg = 0;
    int xg = 0;
    bool operator==(const Stage&) const = default;
};

/// A player's progress in one campaign line.
///
/// The server sends it as entries "chapter-stage" with the stars earned (-1 not cleared, else the bits of the win
/// conditions met) and "schapter-box" for the chapter's chests (-1 not yet earned, 1 to be claimed, 0 claimed). An
/// entry is kept under whatever key it comes.
class DungeonLine {
 public:
    /// A line of a fixed length shows all its chapters, whatever the server has sent of them.
    explicit DungeonLine(std::optional<int> chapters = {}) : chapters_(chapters) {}

    void set(const std::string& key, int value) { entries_[key] = value; }
    void set_star(int dg, int xg, int star);
    /// Copies every entry of a server's table; entries that it lacks stay.
    void merge(const Value& table);
    void clear() { entries_.clear(); }

    std::optional<int> get_star(int dg, int xg) const;
    /// The stars as bits, 0 for a stage not cleared.
    int get_xg_star_count(int dg, int xg) const;
    int get_dg_count() const;
    int get_dg_xg_count(int dg) const;
    int get_dg_star_count(int dg) const;
    std::optional<Stage> get_next_dg_xg(int dg, int xg) const;
    bool can_fight(int dg, int xg) const;
    /// Every stage of the chapter is cleared. A chapter without stages is not.
    bool istongguan(int dg) const;
    bool can_req_star_bonus_lvl(int dg, int box) const { return chest(dg, box) == 1; }
    bool is_star_bonus_req(int dg, int box) const { return chest(dg, box) == 0; }

    const std::map<std::string, int>& entries() const { return entries_; }

 private:
    int chest(int dg, int box) const;
    std::optional<Stage> previous(int dg, int xg) const;

    std::optional<int> chapters_;
    std::map<std::string, int> entries_;
};

/// Where the player stands in a line, or in one of its chapters: the first stage that isn't cleared, else the last one.
Stage getMissionNumber(const DungeonLine& line, std::optional<int> dg = {});

/// How many of a stage's three stars a value holds.
int calstar_count(int star);
/// The first, second and third star: 0, or the bit's value 1, 2 and 4.
struct StarBits {
    int first = 0;
    int second = 0;
    int third = 0;
    bool operator==(const StarBits&) const = default;
};
StarBits get_star_one_by_one(int star);

}  // namespace shanhe
