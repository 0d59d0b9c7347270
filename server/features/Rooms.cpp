/*
 * Keeps track of who sits in which battle and carries messages between clients and rooms. The
 * world's `rooms` maps a player to a seat, which is a shared room and a chair; two opponents and
 * their onlookers share one room. `start` seats the players and begins, `play` passes on what a
 * client sends, and `deliver` hands out what the room has to tell. When the battle is over `end`
 * asks the mode's `Finish` for the results, and the seats are given up once those are kept.
 */
#include "server/features/Rooms.h"

#include "rules/Rules.h"
#include "server/World.h"

namespace shanhe::server {

namespace {

/// Sends everybody what his client plays back.
void deliver(Action& action, Room& room) {
    // Taken once for the whole room and then picked by chair, so onlookers in the same chair all
    // get the same news.
    const auto news = room.takeAll();
    for (const auto& [player, seat] : action.world.rooms) {
        if (seat.room.get() != &room) continue;
        for (const auto& message : news[static_cast<std::size_t>(seat.chair)]) action.tell(*player, message);
    }
}

void start(Action& action, const std::array<const Player*, 2>& players, Room::Setup setup) {
    const auto room = std::make_shared<Room>(std::move(setup), action.world.rules.skill, ink::Random());
    // The seat comes before the start, or `deliver` would find nobody to tell. A side without a
    // player belongs to the computer and gets no seat. An older seat is replaced.
    for (const int chair : {1, 2}) {
        if (const auto* player = players[static_cast<std::size_t>(chair - 1)])
            action.world.rooms.insert_or_assign(player, World::Seat{room, chair});
    }
    room->start(action.now());
    deliver(action, *room);
}

/// Everybody gets what the end gives him, and is free for the next battle.
void end(Call& call, const Room& room, Finish finish) {
    auto& rooms = call.world.rooms;
    std::vector<const Player*> people;
    for (const auto& [player, seat] : rooms) {
        if (seat.room.get() != &room) continue;
        people.push_back(player);
        // He gets no result, but stands among `people` already and so loses his seat with the
        // others.
        if (seat.chair == kOnlooker) continue;
        // The message that ended the battle came from one player, but the results are booked for
        // each in turn, so each needs a call of his own.
        Call own{call.action, call.world, call.edit(*player), call.name, call.data};
        auto result = finish(own, room, seat.chair);
        result.set("winner", room.battle().winner()).set("wincond", room.battle().wincond());
        call.tell(*player, Value::map({{"name", room.header() + "#gameresult"}, {"data", std::move(result)}}));
    }
    // What can't be stored now is tried again.
    call.action.whenKept([&rooms, people] {
        for (const auto* player : people) rooms.erase(player);
    });
}

}  // namespace

void openRoom(Call& call, Room::Setup setup) {
    // A battle against the computer may be left for another, one with a living opponent may not.
    if (isInLiveRoom(call.world, call.player)) throw std::runtime_error("the player is in a battle with somebody");
    std::array<const Player*, 2> players{};
    // Chairs count from 1 and the array from 0. `setup` is read here before it is moved away.
    players[static_cast<std::size_t>(setup.chair - 1)] = &call.player;
    start(call.action, players, std::move(setup));
}

void openRoom(Action& action, const std::array<const Player*, 2>& players, Room::Setup setup) {
    // The room's own chair is that of the first living player: 1 when both are there, 2 when only
    // the second is.
    setup.isDuel = players[0] && players[1];
    setup.chair = players[0] ? 1 : 2;
    start(action, players, std::move(setup));
}

bool resumeRoom(Call& call, std::string_view header, Stage stage) {
    const auto seat = call.world.rooms.find(&call.player);
    // Header and stage both have to match, so a battle left on one stage isn't resumed from
    // another.
    if (seat == call.world.rooms.end() || seat->second.room->header() != header || seat->second.room->stage() != stage)
        return false;
    returnToRoom(call.action, call.player);
    return true;
}

void returnToRoom(Action& action, const Player& player) {
    const auto seat = action.world.rooms.find(&player);
    if (seat == action.world.rooms.end()) return;
    // The room makes the messages for his chair, so this serves an onlooker who has just sat down
    // as well.
    for (auto& message : seat->second.room->resume(action.now(), seat->second.chair))
        action.tell(player, std::move(message));
}

void watchRoom(Action& action, const Player& onlooker, const Player& player) {
    // The watched player must have a seat, as `at` throws otherwise. The room is copied first,
    // since the insertion may replace the onlooker's former seat.
    const auto room = action.world.rooms.at(&player).room;
    action.world.rooms.insert_or_assign(&onlooker, World::Seat{room, kOnlooker});
    returnToRoom(action, onlooker);
}

bool isInLiveRoom(const World& world, const Player& player) {
    const auto seat = world.rooms.find(&player);
    return seat != world.rooms.end() && seat->second.chair != kOnlooker && seat->second.room->isLive();
}

Value play(Call& call, Finish finish) {
    const auto hash = call.name.find('#');
    const auto found = call.world.rooms.find(&call.player);
    // What a client still sends to a battle that is over needs no answer.
    if (found == call.world.rooms.end() || found->second.room->header() != call.name.substr(0, hash)) return {};
    // A copy of the seat keeps the room alive until the function returns, even if the seat is
    // erased.
    const auto [room, chair] = found->second;
    const auto command = call.name.substr(hash + 1);
    if (chair == kOnlooker) {
        // An onlooker can do nothing but leave; his other commands don't reach the battle.
        if (command == "close") call.world.rooms.erase(found);
        return {};
    }
    const auto now = call.world.control.now();
    // The command is heard first, then the room catches up with the time. Its news goes out before
    // `end`, so that a client sees the last moves before the result.
    room->hear(command, call.data, now, chair);
    room->wake(now);
    deliver(call.action, *room);
    if (room->isOver()) end(call, *room, finish);
    return {};
}

// Here `play` is the mode's own request function, which can add its `Finish` to the general one.
void addRoom(Features& features, const std::string& header, Feature play) {
    for (const char* command :
         {"enter", "transform", "heroskill", "begin", "auto", "chat", "reset", "lose", "close", "wake"}) {
        features[header + "#" + command] = play;
    }
}

Value fightingForce(const Force& force, const Rules& rules) {
    auto value = forceValue(force, rules);
    // Taken out of the copy; the player's collection itself stays whole.
    for (const char* unused : {"_token", "_huns", "_sm", "_em"}) value.remove(unused);
    return value;
}

}  // namespace shanhe::server
