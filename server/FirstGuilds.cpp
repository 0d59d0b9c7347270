/*
 * Makes up the guilds that a new world starts with and deals the neighbouring lords out to them.
 * Both functions count in rounds of one lord for each guild plus kFree, so they must use the same
 * round, or a lord could be a member and free at once.
 */
#include "server/FirstGuilds.h"

#include <algorithm>
#include <iterator>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/Guilds.h"
#include "server/Neighbours.h"

namespace shanhe::server {
namespace {

struct First {
    const char* name;
    const char* notice;
    int avatar;
};

constexpr First kFirst[] = {
    {"虎牢关", "战鼓一响，有进无退。", 1},        {"铜雀台", "对酒当歌，人生几何。", 3},
    {"卧龙岗", "谋定而后动，知止而有得。", 19},   {"白马义从", "义之所至，生死相随。", 20},
    {"江东子弟", "江东多才俊，卷土重来。", 26},   {"桃园结义", "同心同力，每天记得膜拜。", 41},
    {"赤壁水寨", "东风起时，全员上线。", 47},     {"常山旧部", "来者皆是兄弟。", 49},
    {"陈留书院", "新人多问，老人多答。", 34},     {"西凉铁骑", "不问出处，只问战意。", 51},
    {"汉中屯田", "慢慢来，田里有粮心不慌。", 70}, {"荆襄散人", "随缘上线，有事留言。", 48},
};
/// Lords are dealt out to the groups one by one; these many in each round stay free, and apply.
constexpr int kFree = 2;

}  // namespace

std::vector<int> freeLords() {
    std::vector<int> free;
    const int round = static_cast<int>(std::size(kFirst)) + kFree;
    // With twelve guilds a round is 14, so the lords 12, 13, 26, 27 and so on stay free.
    for (int number = 1; number <= kNeighbours; ++number) {
        if (number % round >= static_cast<int>(std::size(kFirst))) free.push_back(number);
    }
    return free;
}

Value firstGuilds(const Rules& rules) {
    const int round = static_cast<int>(std::size(kFirst)) + kFree;
    auto list = Value::map();
    for (int place = 0; place < static_cast<int>(std::size(kFirst)); ++place) {
        const First& row = kFirst[place];
        // The seed depends on the place alone, so each guild draws its own numbers and gets them
        // again on another call.
        ink::Random lots(static_cast<std::uint64_t>(place) + 11);
        Guild guild{.id = place + 1, .name = row.name, .notice = row.notice, .avatar = row.avatar};
        // The stronger ones choose whom they take.
        guild.kuaishen = place % 2 == 1;
        // Falls by 5 with each place: 50 for the first, 35 for the fourth, and 0 from the eleventh
        // on, where max() keeps it from going negative.
        guild.kuaishenlvl = std::max(0, 50 - place * 5);
        int role = Guild::kLeader, deputies = 0;
        // Lords are numbered from 1, so the first guild starts at 14 instead of 0; the second
        // takes 1, 15, 29 and so on. The first lord leads, the next two are deputies, the rest
        // members.
        for (int number = place == 0 ? round : place; number <= kNeighbours; number += round) {
            const std::string uid = std::to_string(neighbour(number, rules).uid);
            guild.members[uid] = {role, 0};
            guild.earn(uid, lots.between(2, 12) * 10 * (16 - place));
            role = deputies++ < 2 ? Guild::kDeputy : Guild::kMember;
        }
        guild.huoyuedu /= 4;
        list.set(std::to_string(guild.id), guild.value());
    }
    // Ids run from 1 without gaps, so the number of guilds is also the last id given.
    return Value::map({{"last", static_cast<int>(std::size(kFirst))}, {"list", std::move(list)}});
}

}  // namespace shanhe::server
