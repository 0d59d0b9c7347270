/*
 * Turns a player into one stored value and back, and answers small questions about his level,
 * month card, lessons and daily counts. from() and value() mirror each other by key: a field that
 * only one of them knows doesn't outlast a restart. The counts of the day are stored together with
 * the number of their day, so that today() can tell after loading whether they still hold.
 */
#include "server/kept/Player.h"

#include <algorithm>

#include "rules/Rules.h"
#include "server/battle/Lineup.h"
#include "server/kept/Calendar.h"

namespace shanhe::server {
namespace {

std::map<std::string, int> numbersFrom(const Value& table) {
    std::map<std::string, int> numbers;
    table.each([&](const Value::Key& key, const Value& number) { numbers[key.text()] = number.toInt(); });
    return numbers;
}

// Asks for the count of each id in the rules' table and leaves out zeros. Shards of an id that the
// rules don't list don't get into the value.
template <typename Table, typename Count>
Value shards(const Table& table, Count count) {
    auto found = Value::map();
    for (const auto& [id, row] : table) {
        if (const int owned = count(id)) found.set(id, owned);
    }
    return found;
}

}  // namespace

Value forceValue(const Force& force, const Rules& rules) {
    auto teams = Value::list();
    // Force numbers its teams from 1, so team 1 comes first in the list.
    for (int teamno = 1; teamno <= kTeams; ++teamno) {
        teams.add(Value::map({{"cards", listValue(force.getTeamCard(teamno))},
                              {"equps", listValue(force.getTeamEqup(teamno))},
                              {"herospells", listValue(force.getTeamHeroSkill(teamno))},
                              {"medals", listValue(force.getTeamMedal(teamno))},
                              {"tokens", listValue(force.getTeamToken(teamno))},
                              {"tokenlvls", listValue(force.getTeamTokenLvls(teamno))}}));
    }
    return Value::map({{"_cards", recordsValue(force.getallcards())},
                       {"_skills", recordsValue(force.getallskills())},
                       {"_equps", recordsValue(force.getallequps())},
                       {"_token", recordsValue(force.getalltokens())},
                       {"_medals", recordsValue(force.getallmedals())},
                       {"_huns", shards(rules.card.data(), [&](int id) { return force.gethun(id); })},
                       {"_sm", shards(rules.skill.data(), [&](int id) { return force.getsm(id); })},
                       {"_em", shards(rules.equp.data(), [&](int id) { return force.getem(id); })},
                       {"team", std::move(teams)},
                       {"attackno", force.getAttackTeamNO()},
                       {"defno", force.getDefTeamNO()}});
}

// Starts from the whole collection and takes out the tokens and shards. The teams keep their own
// lists of tokens and tokenlvls, so what they carry still shows.
Value fightingForce(const Force& force, const Rules& rules) {
    auto value = forceValue(force, rules);
    for (const char* unused : {"_token", "_huns", "_sm", "_em"}) value.remove(unused);
    return value;
}

Player Player::from(const Value& stored, const Rules& rules) {
    Player player(rules);
    player.server = stored["server"].text();
    player.account = stored["account"].text();
    player.userinfo = stored["userinfo"];
    player.force.init(stored["force"]);
    // Both of these take the force, so init() has to fill it first.
    refreshTeamTokens(player.force);
    keepCupFirst(player.force);
    player.campaign.fuben.merge(stored["fuben"]);
    player.campaign.jyfuben.merge(stored["jyfuben"]);
    player.campaign.zwfuben.merge(stored["zwfuben"]);
    player.campaign.tutfuben.merge(stored["tutfuben"]);
    player.tutinfo = numbersFrom(stored["tutinfo"]);
    stored["tips"].each([&](const Value::Key&, const Value& tip) { player.tips.insert(tip.text()); });
    player.day_ = stored["day"].integer();
    player.today_ = numbersFrom(stored["today"]);
    player.deeds = numbersFrom(stored["deeds"]);
    player.claimed = numbersFrom(stored["claimed"]);
    player.bought = numbersFrom(stored["bought"]);
    player.monthCardEnd = stored["monthCardEnd"].integer();
    // Without these keys the empty maps from the struct stay, so that fields can still be set in
    // them.
    if (stored.has("draws")) player.draws = stored["draws"];
    if (stored.has("records")) player.records = stored["records"];
    player.expedition = ExpeditionDay::from(stored["expedition"]);
    player.soulBox = SoulBoard::from(stored["soulBox"]);
    stored["travels"].each([&](const Value::Key& number, const Value& travel) {
        // The list counts from 1 and travels from 0: number 3 goes to index 2. at() checks the
        // index, which [] wouldn't.
        player.travels.at(static_cast<std::size_t>(number.number() - 1)) = Travel::from(travel);
    });
    stored["exchange"].each([&](const Value::Key& module, const Value& store) {
        player.exchange[module.text()] = ExchangeStore::from(store);
    });
    return player;
}

Value Player::value(const Rules& rules) const {
    auto stores = Value::map();
    for (const auto& [module, store] : exchange) stores.set(module, store.value());
    return Value::map({{"server", server},
                       {"account", account},
                       {"userinfo", userinfo},
                       {"force", forceValue(force, rules)},
                       {"fuben", numbersValue(campaign.fuben.entries())},
                       {"jyfuben", numbersValue(campaign.jyfuben.entries())},
                       {"zwfuben", numbersValue(campaign.zwfuben.entries())},
                       {"tutfuben", numbersValue(campaign.tutfuben.entries())},
                       {"tutinfo", numbersValue(tutinfo)},
                       {"tips", listValue(tips)},
                       {"day", day_},
                       {"today", numbersValue(today_)},
                       {"deeds", numbersValue(deeds)},
                       {"claimed", numbersValue(claimed)},
                       {"bought", numbersValue(bought)},
                       {"monthCardEnd", monthCardEnd},
                       {"draws", draws},
                       {"records", records},
                       {"expedition", expedition.value()},
                       {"soulBox", soulBox.value()},
                       {"travels", Value::list({travels[0].value(), travels[1].value(), travels[2].value()})},
                       {"exchange", std::move(stores)}});
}

// A feature without a lock in the rules needs level 0, so it is open from the start.
bool Player::isReadyFor(std::string_view feature, const Rules& rules) const {
    return amount("lvl") >= rules.constant.fun_lock(feature).value_or(0);
}

void Player::flag(const std::string& tip, bool on) {
    if (on) {
        tips.insert(tip);
    } else {
        tips.erase(tip);
    }
}

// Only a lesson that stands at 0 moves on to 1. A step that tutinfo doesn't have isn't added, and
// one with another number keeps it.
void Player::endLesson(const std::string& step) {
    const auto lesson = tutinfo.find(step);
    if (lesson != tutinfo.end() && lesson->second == 0) lesson->second = 1;
}

// Counts calendar days, not spans of 24 hours: with the end on day 20010, day 20000 gives 10 and
// day 20009 gives 1. On the end day itself and after it the result is 0.
int Player::monthCardDays(std::int64_t now) const {
    return static_cast<int>(std::max<std::int64_t>(0, dayOf(monthCardEnd) - dayOf(now)));
}

// Clears the counts at the first call on another day, also when the clock has gone back. Whoever
// keeps the reference past midnight goes on with the old day's counts until this is called again,
// so it should be fetched anew for each use.
std::map<std::string, int>& Player::today(std::int64_t now) {
    const auto day = dayOf(now);
    if (day != day_) today_.clear();
    day_ = day;
    return today_;
}

}  // namespace shanhe::server
