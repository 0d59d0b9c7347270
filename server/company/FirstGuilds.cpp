/*
 * Works out the groups that exist before anything is stored, and which of the computer's lords are
 * left outside them. Both functions deal the lords by the same round of kGroups + kFree, so a
 * change to one must be made in the other, or a lord would be both free and a member.
 */
#include "server/company/FirstGuilds.h"

#include <algorithm>
#include <iterator>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/company/Guilds.h"
#include "server/company/Neighbours.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

/// Of each group's guardian.
constexpr int kAvatars[] = {1, 3, 19, 20, 26, 41, 47, 49, 34, 51, 70, 48};
constexpr int kGroups = static_cast<int>(std::size(kAvatars));
/// Lords are dealt out to the groups one by one; these many in each round stay free, and apply.
constexpr int kFree = 2;

}  // namespace

std::vector<int> freeLords() {
    std::vector<int> free;
    const int round = kGroups + kFree;
    for (int number = 1; number <= kNeighbours; ++number) {
        // With 12 groups a round has 14 lords: 12, 13, 26 and 27 stay free, while 14 has remainder
        // 0 and belongs to the first group.
        if (number % round >= kGroups) free.push_back(number);
    }
    return free;
}

Value firstGuilds(const Rules& rules) {
    const int round = kGroups + kFree;
    auto list = Value::map();
    for (int place = 0; place < kGroups; ++place) {
        // Seeded by place alone, so the groups come out the same however often they are worked out
        // before they are first stored.
        ink::Random lots(static_cast<std::uint64_t>(place) + 11);
        Guild guild{.id = place + 1,
                    .name = words("groupNames")[place + 1].text(),
                    .notice = words("groupMottos")[place + 1].text(),
                    .avatar = kAvatars[place]};
        // The stronger ones choose whom they take.
        guild.kuaishen = place % 2 == 1;
        // The first group asks for level 50, the tenth for 5, and the last two for 0.
        guild.kuaishenlvl = std::max(0, 50 - place * 5);
        int role = Guild::kLeader, deputies = 0;
        // Lords count from 1, so the first group's lords begin at 14 instead of 0. The first lord
        // taken leads, the next two are deputies, and the rest are plain members.
        for (int number = place == 0 ? round : place; number <= kNeighbours; number += round) {
            const std::string uid = std::to_string(neighbour(number, rules).uid);
            guild.members[uid] = {role, 0};
            guild.earn(uid, lots.between(2, 12) * 10 * (16 - place));
            role = deputies++ < 2 ? Guild::kDeputy : Guild::kMember;
        }
        // Only a quarter is left to spend; leijihuoyuedu, by which groups are ranked, keeps the
        // whole sum.
        guild.huoyuedu /= 4;
        list.set(std::to_string(guild.id), guild.value());
    }
    return Value::map({{"last", kGroups}, {"list", std::move(list)}});
}

}  // namespace shanhe::server
