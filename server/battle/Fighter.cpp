/*
 * Answers questions about a fighter's marks by searching his list. sum() goes through has(), so a
 * silenced fighter's own skills count for nothing, while sourceOf() looks at the list directly and
 * still names their source.
 */
#include "server/battle/Fighter.h"

#include <algorithm>

namespace shanhe::server {

bool Fighter::has(Mark mark) const {
    const auto bears = [this](Mark one) { return std::ranges::find(marks, one, &Laid::mark) != marks.end(); };
    return bears(mark) && !(isOwnSkill(mark) && bears(Mark::Silence));
}

int Fighter::sum(Mark mark) const {
    int sum = 0;
    if (has(mark)) {
        for (const auto& laid : marks) sum += laid.mark == mark ? laid.amount : 0;
    }
    return sum;
}

int Fighter::sourceOf(Mark mark) const {
    const auto laid = std::ranges::find(marks, mark, &Laid::mark);
    return laid == marks.end() ? 0 : laid->sid;
}

}  // namespace shanhe::server
