/*
 * Builds the main, daily and medal task lists for the client out of the rule tables and the
 * player's counters. Claims are kept as numbers under names such as "main:", "medal:", "task:" and
 * "box:", and `entry` turns progress and claim into the two marks that `hasReward` reads
 * afterwards. The daily list depends on a decision that `settleToday` stores among the day's
 * numbers, so that has to run before the list is built.
 */
#include "server/goods/TaskLists.h"

#include <algorithm>

#include "base/Log.h"
#include "rules/OpenStages.h"
#include "rules/Rules.h"
#include "rules/Tasks.h"
#include "server/company/GuildDungeon.h"
#include "server/kept/Calendar.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kMedals = 14;

// A name that was never counted reads as 0, and the map doesn't grow by asking.
int numberOf(const std::map<std::string, int>& numbers, const std::string& name) {
    const auto found = numbers.find(name);
    return found == numbers.end() ? 0 : found->second;
}

/// Among the day's numbers: whether it offers the army group's dungeon.
constexpr char kDungeon[] = "offer:bangfuben";
// `kUnsettled` must stay 0, because that is what a day without an entry yields.
enum Offer { kUnsettled, kOffered, kNotOffered };

/// Today's last chest asks for every task, so nothing is offered that the player can't do.
bool canBeDone(const Player& player, const std::map<std::string, int>& today, std::string_view code) {
    if (code == "jyfuben") return player.campaign.fuben.istongguan(kOpensElite);
    // An unsettled day counts as not offered.
    if (code == "bangfuben" && numberOf(today, kDungeon) != kOffered) return false;
    // Nobody signs up for guild wars yet.
    return code != "tuanzhanbaoming";
}

Value entry(bool done, bool claimed) {
    return Value::map({{"canreq", done && !claimed}, {"isreq", claimed}});
}

template <typename Records>
int countOf(const Records& records, auto meets) {
    return static_cast<int>(std::ranges::count_if(records, [&](const auto& item) { return meets(item.second); }));
}

// Gives a number to hold against the step's `count`. For "fuben" it is 1 once the stage has a star
// and 0 before; the card families count the cards that have reached the step's level or star. A
// family not named here is taken for one that counts skills by level.
int progress(const Player& player, const std::string& family, const Value& step) {
    const auto& force = player.force;
    const int lvl = step["lvl"].toInt(), star = step["star"].toInt();
    if (family == "fuben") return player.campaign.fuben.get_xg_star_count(step["dg"].toInt(), step["xg"].toInt()) > 0;
    if (family == "pvp") return numberOf(player.deeds, "paiweisai");
    if (family == "cardshengji")
        return countOf(force.getallcards(), [&](const CardRecord& card) { return card.lvl >= lvl; });
    if (family == "cardshengxing")
        return countOf(force.getallcards(), [&](const CardRecord& card) { return card.star >= star; });
    return countOf(force.getallskills(), [&](const SkillRecord& skill) { return skill.lvl >= lvl; });
}

}  // namespace

Value mainTasks(const Player& player, const Rules& rules) {
    auto tasks = Value::map();
    rules.table("maintaskconf").each([&](const Value::Key& family, const Value& steps) {
        // Steps are numbered from 1, and the claim counter holds how many are done with. Of 3
        // steps with 1 claimed, step 2 is shown; with all 3 claimed, the index stays at 3 and the
        // entry is marked as claimed.
        const int claimed = numberOf(player.claimed, "main:" + family.text()), last = static_cast<int>(steps.size());
        const int index = std::min(claimed + 1, last);
        const Value& step = steps[index];
        // A step with a count of 0 still needs 1, or it would be done from the start.
        const int count = progress(player, family.text(), step), needed = std::max(1, step["count"].toInt());
        tasks.set(family,
                  entry(count >= needed, claimed >= last).set("index", index).set("count", std::min(count, needed)));
    });
    return Value::map({{"task", std::move(tasks)}});
}

void settleToday(const World& world, Player& player) {
    // A reference into the day's numbers, so the assignment below is what keeps the decision. Once
    // it is settled, later calls leave it as it is, even if the dungeon's state changes.
    int& offer = player.today(world.control.now())[kDungeon];
    if (offer == kUnsettled) offer = hasBoss(world, player) ? kOffered : kNotOffered;
}

Value dailyTaskList(Player& player, const Rules& rules, std::int64_t now) {
    const Value& conf = rules.table("dialytaskconf");
    const auto& today = player.today(now);
    auto tasks = Value::list(), box = Value::list();
    int score = 0, total = 0;
    for (const int index : dailyTasks(rules, static_cast<int>(player.amount("lvl")), weekdayOf(dayOf(now)))) {
        const Value& task = conf["task"][index];
        // Left out before the totals are added up, so the chests' percentages refer only to tasks
        // that the player can do.
        if (!canBeDone(player, today, task["code"].str())) continue;
        const int needed = task["count"].toInt(), count = std::min(needed, numberOf(today, task["code"].str()));
        const bool claimed = numberOf(today, ink::join("task:", index)) > 0;
        tasks.add(entry(count >= needed, claimed).set("index", index).set("count", count));
        total += task["score"].toInt();
        // Points come with the claim, not with finishing the task.
        if (claimed) score += task["score"].toInt();
    }
    conf["box"].each([&](const Value::Key& number, const Value& chest) {
        // Multiplied out to avoid the rounding of a division: at 50 percent of 120 points, a score
        // of 60 gives 6000 >= 6000. Without the check of `total`, an empty list would earn every
        // chest with 0 >= 0.
        const bool earned = total > 0 && score * 100 >= chest["percent"].toInt() * total;
        box.add(entry(earned, numberOf(today, "box:" + number.text()) > 0));
    });
    return Value::map({{"tasks", std::move(tasks)}, {"box", std::move(box)}, {"score", score}, {"totalscore", total}});
}

Value medalTasks(const Player& player, const Rules& rules) {
    auto tasks = Value::list();
    for (int id = 1; id <= kMedals; ++id) {
        const auto& medals = player.force.getallmedals();
        const auto found = std::ranges::find_if(medals, [id](const auto& medal) { return medal.second.id == id; });
        // A medal that the player hasn't got is listed as well, by a record with nothing but its
        // id set.
        const MedalRecord medal = found == medals.end() ? MedalRecord{.id = id} : found->second;
        const int claimed = numberOf(player.claimed, ink::join("medal:", id)), last = rules.medal.maxlvl(id);
        // The next level to claim, held at the last one when all are claimed. Levels start at 1
        // and the costs at index 0, hence the `lvl - 1` below; this needs a highest level of at
        // least 1.
        const int lvl = std::min(claimed + 1, last);
        tasks.add(entry(medal.lvl >= lvl, claimed >= last)
                      .set("curlvl", medal.lvl)
                      .set("lvl", lvl)
                      .set("count", medal.count)
                      .set("total", rules.medal.shengjicost(id)[static_cast<std::size_t>(lvl - 1)]));
    }
    return Value::map({{"tasks", std::move(tasks)}});
}

// Expects the list itself, such as what lies under "task" or "tasks", not the map that the
// functions above return around it.
bool hasReward(const Value& tasks) {
    bool found = false;
    tasks.each([&](const Value::Key&, const Value& task) { found = found || (task["canreq"] && !task["isreq"]); });
    return found;
}

bool hasRewardToday(Player& player, const Rules& rules, std::int64_t now) {
    const Value today = dailyTaskList(player, rules, now);
    return hasReward(today["tasks"]) || hasReward(today["box"]);
}

}  // namespace shanhe::server
