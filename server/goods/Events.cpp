/*
 * Tells which limited events run now and how far a player has come in each. Weekly events are
 * placed by the days of the current week, the newcomers' one by the day of registration. Nothing
 * is counted per event: refreshEvents stores the running total as a base when a period begins, and
 * progressOf subtracts that base from the total of the moment. So refreshEvents has to run before
 * the progress of a new period means anything.
 */
#include "server/goods/Events.h"

#include <algorithm>

#include "server/kept/Calendar.h"

namespace shanhe::server {
namespace {

enum class Counts { nothing, recharge, spending, cardDraws, skillDraws };

struct Event {
    std::string_view name;
    /// From one day of the week to another; Sunday is 7.
    int first;
    int last;
    Counts counts = Counts::nothing;
};
// Both days belong to the event: 3 to 4 is Wednesday and Thursday. Events may overlap and count
// the same thing, since each keeps a base of its own.
constexpr Event kEvents[] = {{"yuekaleichong", 3, 4, Counts::recharge},
                             {"danrichong", 1, 1, Counts::recharge},
                             {"leichong", 1, 7, Counts::recharge},
                             {"leixiao", 4, 7, Counts::spending},
                             {"zhou6chong", 6, 6, Counts::recharge},
                             {"zhou7chong", 7, 7, Counts::recharge},
                             {"lian10", 1, 4, Counts::cardDraws},
                             {"lian10s", 4, 7, Counts::skillDraws},
                             {"ltbcard", 5, 7},
                             {"ltbskill", 1, 3}};
/// It runs in a player's first week.
constexpr Event kNewcomers{"xinleichong", 1, 7, Counts::recharge};

const Event* find(std::string_view name) {
    // The newcomers' event stands outside the table, and eventNow recognises it by this address.
    if (name == kNewcomers.name) return &kNewcomers;
    const auto* event = std::ranges::find(kEvents, name, &Event::name);
    return event == std::end(kEvents) ? nullptr : event;
}

std::int64_t deed(const Player& player, const char* name) {
    const auto found = player.deeds.find(name);
    return found == player.deeds.end() ? 0 : found->second;
}

std::int64_t total(const Player& player, Counts counts) {
    switch (counts) {
        // credit() in Products.cpp adds to this total, by a product's plain count without its
        // bonus.
        case Counts::recharge: return player.records["recharged"].integer();
        case Counts::spending: return player.amount("xiaohaoyuanbao");
        case Counts::cardDraws: return deed(player, "storerndcard1");
        case Counts::skillDraws: return deed(player, "storerndskill1");
        case Counts::nothing: break;
    }
    return 0;
}

}  // namespace

std::optional<Period> eventNow(std::string_view name, const Player& player, std::int64_t now) {
    const Event* event = find(name);
    if (!event) return {};
    // If this week's Monday is day 100, an event from 3 to 4 gets 102 as its first day. For
    // newcomers it is the day of registration, whatever weekday that was.
    const std::int64_t today = dayOf(now), first = event == &kNewcomers ? dayOf(player.amount("regtime"))
                                                                        : mondayOf(today) + event->first - 1;
    // The first day after the event, 104 in that example; the period then ends with the last
    // second of day 103.
    const std::int64_t end = first + event->last - event->first + 1;
    return today >= first && today < end ? std::optional(Period{startOf(first), startOf(end) - 1}) : std::nullopt;
}

const std::vector<std::string_view>& allEvents() {
    static const std::vector<std::string_view> names = [] {
        std::vector<std::string_view> names{kNewcomers.name};
        for (const Event& event : kEvents) names.push_back(event.name);
        return names;
    }();
    return names;
}

std::int64_t progressOf(const Player& player, std::string_view name) {
    const Event* event = find(name);
    // With a base of 100 and a total of 160 the progress is 60. The period isn't checked here, so
    // ask eventNow whether the event still runs.
    return event ? total(player, event->counts) - eventRecord(player, name)["base"].integer() : 0;
}

const Value& eventRecord(const Player& player, std::string_view event) {
    return player.records["events"][Value::Key(std::string(event))];
}

Value& eventRecord(Player& player, std::string_view event) {
    return player.records.child("events").child(std::string(event));
}

// A fresh role has no earlier state to compare with, so the amounts it starts with become the base
// and don't count as progress.
void refreshEvents(const Player& before, Player& player, std::int64_t now) {
    for (const std::string_view name : allEvents()) {
        const auto period = eventNow(name, player, now);
        // The start tells one run from the next: an equal one means that this run has its base
        // already, and a new base would wipe out the progress.
        if (!period || eventRecord(player, name)["start"].integer() == period->start) continue;
        // What he has just done counts already.
        const std::int64_t base = total(before.hasRole() ? before : player, find(name)->counts);
        // The whole record is replaced, so claims from the previous run go together with its base.
        eventRecord(player, name) = Value::map({{"start", period->start}, {"base", base}});
    }
}

}  // namespace shanhe::server
