#pragma once

#include <map>
#include <vector>

namespace shanhe {

class TableFile;

/// Medals rise by a counter that passes one threshold after another.
class MedalRules {
 public:
    explicit MedalRules(const TableFile& table);

    /// Throws for a medal that the table doesn't hold.
    const std::vector<int>& shengjicost(int id) const;
    int maxlvl(int id) const { return static_cast<int>(shengjicost(id).size()); }
    bool ismax(int id, int lvl) const { return maxlvl(id) <= lvl; }
    /// The highest level whose threshold a counter has reached, 0 when none.
    int callvl(int id, int count) const;

    struct Next {
        int lvl = 0;
        int missing = 0;    // the counter less the threshold: below 0
        int threshold = 0;  // 0 when all are reached; then `lvl` is the level given and `missing` the counter
        bool operator==(const Next&) const = default;
    };
    Next nextlvl(int id, int lvl, int count) const;

 private:
    std::map<int, std::vector<int>> shengjicost_;
};

}  // namespace shanhe
