/*
 * Lets the computer's lords take part in group life while players are there to see it.
 * liveInGuilds() is meant to be called again and again: it first answers applications that are
 * due, then, when its timer has run out, picks one group with a player online and has a lord
 * apply, worship or talk there. The timer and the waiting answers are shared under one key;
 * awaitAnswer() adds to the answers, and welcomeFounder() brings the timer forward.
 */
#include "server/company/GuildLife.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "rules/Rules.h"
#include "server/company/FirstGuilds.h"
#include "server/company/Guilds.h"
#include "server/company/Neighbours.h"
#include "server/kept/Calendar.h"
#include "server/world/Chatter.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kKept[] = "guildlife";
// Both the longest delay that awaitAnswer() sets and the bound that isAhead() is given for it, so
// the two have to agree.
constexpr int kSlowestAnswer = 15;

// Sorts the waiting answers into those due and those for later, and stores the later ones before
// acting, so that no answer is given twice.
void answerApplications(Action& action) {
    const Value answers = action.world.shared[kKept]["answers"];
    std::vector<Value> due;
    auto later = Value::list();
    answers.each([&](const Value::Key&, const Value& one) {
        if (isAhead(one["at"].integer(), kSlowestAnswer, action.now())) {
            later.add(one);
        } else {
            due.push_back(one);
        }
    });
    // With nothing due the shared state is left untouched.
    if (due.empty()) return;
    action.edit(kKept).set("answers", std::move(later));
    for (const Value& one : due) {
        const std::string uid = one["uid"].text();
        // Read anew for each answer: when two are due for one group, the second sees the member
        // whom the first brought in, and whether the group is full by now.
        auto guild = guildById(action.world, one["id"].integer());
        const Player* player = action.world.players.byId(uid);
        // He has thought better of it, or a player leads the group by now.
        if (!guild || !player || !std::ranges::count(guild->applicants, uid) || !neighbourNumber(guild->leader()))
            continue;
        if (guild->isFull()) {
            std::erase(guild->applicants, uid);
        } else {
            joinGuild(action, *guild, uid);
        }
        // joinGuild() changes only the object it is given, so the group has to be kept afterwards;
        // the player is told to reload once that is done.
        keepGuild(action, *guild);
        action.tell(*player, Value::map({{"name", "bangpai#reload"}, {"data", Value::map()}}));
    }
}

std::vector<std::string> lordsIn(const Guild& guild) {
    std::vector<std::string> lords;
    for (const auto& [uid, one] : guild.members) {
        if (neighbourNumber(uid)) lords.push_back(uid);
    }
    return lords;
}

/// Somebody who belongs nowhere wants to join.
void applyAsLord(Action& action, Guild& guild) {
    constexpr std::size_t kMostApplicants = 6;
    if (guild.isFull() || guild.applicants.size() >= kMostApplicants) return;
    const auto all = allGuilds(action.world);
    std::vector<std::string> free;
    // This list never changes, so whether a lord has found a group since must be looked up in the
    // groups themselves, applicants included.
    for (const int number : freeLords()) {
        const Neighbour lord = neighbour(number, action.world.rules);
        const std::string uid = std::to_string(lord.uid);
        const bool isTaken = std::ranges::any_of(
            all, [&](const Guild& one) { return one.member(uid) || std::ranges::count(one.applicants, uid); });
        if (!isTaken && lord.lvl >= guild.kuaishenlvl) free.push_back(uid);
    }
    if (free.empty()) return;
    // Whoever is near the highest level looks up to nobody else, so one of these comes first.
    const auto isFullGrown = [](const std::string& uid) { return neighbourNumber(uid) <= kFullGrown; };
    // The list is narrowed only if somebody remains on it, so there is always one to choose from
    // below.
    if (std::ranges::none_of(lordsIn(guild), isFullGrown) && std::ranges::any_of(free, isFullGrown))
        std::erase_if(free, std::not_fn(isFullGrown));
    const std::string uid = action.world.random.oneOf(free);
    // Groups with kuaishen set take him in at once; in the others he waits among the applicants.
    if (guild.kuaishen) {
        joinGuild(action, guild, uid);
    } else {
        guild.applicants.push_back(uid);
    }
    keepGuild(action, guild);
}

// The activity counts for the lord himself and for both totals of the group, and the log tells of
// it.
void worshipAsLord(Action& action, Guild& guild, const std::string& uid) {
    const Value& grade = action.world.rules.constant["BANGPAI_MOBAI"][action.world.random.between(1, 2)];
    const int activity = grade["huoyuedu"].toInt();
    guild.earn(uid, activity);
    guild.note(action.now(), kHomagePaid,
               Value::map({{"nickname", guildPerson(action.world, uid)["name"]}, {"huoyuedu", activity}}));
    keepGuild(action, guild);
}

void talkAsLord(Action& action, const Guild& guild, const std::string& uid) {
    auto& world = action.world;
    Value line = lineOf(neighbour(neighbourNumber(uid), world.rules), freshWords(action, "groupTalk"));
    say(action, ChatChannel::group, line.set("bpid", guild.id));
}

}  // namespace

// Besides shortening the wait this makes the timer differ from 0, without which liveInGuilds()
// would only set it and do nothing.
void welcomeFounder(Action& action) {
    action.edit(kKept).set("next", action.now() + 25);
}

// Only notes who asked, where, and a moment 6 to 15 ahead; answerApplications() does the rest, and
// checks then whether the application still stands.
void awaitAnswer(Action& action, const Guild& guild, const std::string& uid) {
    Value& life = action.edit(kKept);
    Value answers = life["answers"].isList() ? life["answers"] : Value::list();
    answers.add(Value::map(
        {{"uid", uid}, {"id", guild.id}, {"at", action.now() + action.world.random.between(6, kSlowestAnswer)}}));
    life.set("answers", std::move(answers));
}

void liveInGuilds(Action& action) {
    constexpr int kSoonest = 60, kLatest = 200;
    // Comes before the timer is looked at, since answers have moments of their own and must not
    // wait for it.
    answerApplications(action);
    auto& world = action.world;
    const std::int64_t now = action.now(), next = world.shared[kKept]["next"].integer();
    if (isAhead(next, kLatest, now)) return;
    // Groups without players live on without being watched.
    std::vector<std::int64_t> watched;
    // A group is listed once for each of its players online, so one with three of them is picked
    // three times as often as one with a single player.
    for (const auto& [player, peer] : world.online) {
        if (!peer.expired() && player->amount("bpid") > 0) watched.push_back(player->amount("bpid"));
    }
    // The timer is not renewed here, so once it has run out the first player to come online finds
    // something happening soon.
    if (watched.empty()) return;
    action.edit(kKept).set("next", now + world.random.between(kSoonest, kLatest));
    auto guild = guildById(world, world.random.oneOf(watched));
    // A timer of 0 was never set: the first pass only starts it.
    if (next == 0 || !guild) return;
    const auto lords = lordsIn(*guild);
    // A 1 brings an applicant, a 2 homage, and the rest talk. Without lords among the members only
    // the 1 is possible, so oneOf() gets no empty list.
    const int lot = lords.empty() ? 1 : world.random.between(1, 4);
    if (lot == 1) return applyAsLord(action, *guild);
    if (lot == 2) return worshipAsLord(action, *guild, world.random.oneOf(lords));
    talkAsLord(action, *guild, world.random.oneOf(lords));
}

}  // namespace shanhe::server
