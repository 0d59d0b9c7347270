#include "server/contests/Rooms.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/world/World.h"

namespace shanhe::server {

namespace {

/// Sends everybody what his client plays back.
void deliver(Action& action, Room& room) {
    const auto news = room.takeAll();
    for (const auto& [player, seat] : action.world.rooms) {
        if (seat.room.get() != &room) continue;
        for (const auto& message : news[static_cast<std::size_t>(seat.chair)]) action.tell(*player, message);
    }
}

/// Whoever sits down for a battle has left every panel.
void sit(Action& action, const Player& player, const std::shared_ptr<Room>& room, int chair) {
    auto& world = action.world;
    world.rooms.insert_or_assign(&player, World::Seat{room, chair});
    world.arena.searches.erase(&player);
    world.arena.panels.erase(&player);
}

std::shared_ptr<Room> start(Action& action, const std::array<const Player*, 2>& players, Room::Setup setup) {
    const auto room = std::make_shared<Room>(std::move(setup), action.world.rules.skill, ink::Random());
    for (const int chair : {1, 2}) {
        if (const auto* player = players[static_cast<std::size_t>(chair - 1)]) sit(action, *player, room, chair);
    }
    room->start(action.now());
    deliver(action, *room);
    return room;
}

/// Each card that goes back costs stamina.
int payForExchange(Call& call, const Room& room, int chair) {
    const auto& rules = call.world.rules;
    const auto now = call.action.now();
    std::set<int> kept;
    call.data["seqs"].each([&](const Value::Key&, const Value& seq) { kept.insert(seq.toInt()); });
    const auto returned = std::ranges::count_if(room.battle().side(chair).hand,
                                                [&](const Fighter* card) { return !kept.contains(card->seq); });
    const int price = static_cast<int>(returned) * rules.constant.integer("PVPRANK_TILI_CHANGECARD");
    if (stamina(call.player, now, rules) < price) return kNoStamina;
    spendStamina(call.player, price, now, rules);
    return 0;
}

/// Everybody gets what the end gives him, and is free for the next battle.
void end(Call& call, const Room& room, Finish finish) {
    auto& rooms = call.world.rooms;
    std::vector<const Player*> people;
    for (const auto& [player, seat] : rooms) {
        if (seat.room.get() != &room) continue;
        people.push_back(player);
        if (seat.chair == kOnlooker) continue;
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
    if (isInLiveRoom(call.world, call.player)) throw std::runtime_error("the player is in a battle with somebody");
    std::array<const Player*, 2> players{};
    players[static_cast<std::size_t>(setup.chair - 1)] = &call.player;
    start(call.action, players, std::move(setup));
}

std::shared_ptr<Room> openRoom(Action& action, const std::array<const Player*, 2>& players, Room::Setup setup) {
    setup.people = (players[0] != nullptr) + (players[1] != nullptr);
    setup.chair = players[0] || !players[1] ? 1 : 2;
    return start(action, players, std::move(setup));
}

bool resumeRoom(Call& call, std::string_view header, Stage stage) {
    const auto seat = call.world.rooms.find(&call.player);
    if (seat == call.world.rooms.end() || seat->second.room->header() != header || seat->second.room->stage() != stage)
        return false;
    returnToRoom(call.action, call.player);
    return true;
}

void returnToRoom(Action& action, const Player& player) {
    const auto seat = action.world.rooms.find(&player);
    if (seat == action.world.rooms.end()) return;
    seat->second.isLeft = false;
    seat->second.returnsAt = 0;
    for (auto& message : seat->second.room->resume(action.now(), seat->second.chair))
        action.tell(player, std::move(message));
}

void watchRoom(Action& action, const Player& onlooker, const std::shared_ptr<Room>& room) {
    sit(action, onlooker, room, kOnlooker);
    returnToRoom(action, onlooker);
}

void wakeShow(Action& action, Room& room) {
    // Turn by turn, also when the clock has jumped over some.
    while (!room.isOver() && room.isDue(action.now())) room.wake(*room.wakesAt());
    deliver(action, room);
    if (room.isOver())
        std::erase_if(action.world.rooms, [&](const auto& seat) { return seat.second.room.get() == &room; });
}

bool isFighting(const World& world, const Player& player) {
    const auto seat = world.rooms.find(&player);
    return seat != world.rooms.end() && seat->second.chair != kOnlooker &&
           (seat->second.room->isLive() || !seat->second.isLeft);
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
    const auto room = found->second.room;
    const int chair = found->second.chair;
    const auto command = call.name.substr(hash + 1);
    if (chair == kOnlooker) {
        if (command == "close") call.world.rooms.erase(found);
        return {};
    }
    const auto now = call.world.control.now();
    // Whoever can't pay for other cards keeps his hand when the time is up.
    if (command == "reset" && room->mayExchange(chair)) {
        if (const int code = payForExchange(call, *room, chair)) return refused(code);
    }
    room->hear(command, call.data, now, chair);
    room->wake(now);
    deliver(call.action, *room);
    if (room->isOver()) end(call, *room, finish);
    return {};
}

void addRoom(Features& features, const std::string& header, Feature play) {
    for (const char* command :
         {"enter", "transform", "heroskill", "begin", "auto", "chat", "reset", "lose", "close", "wake"}) {
        features[header + "#" + command] = play;
    }
}

Value fightingForce(const Force& force, const Rules& rules) {
    auto value = forceValue(force, rules);
    for (const char* unused : {"_token", "_huns", "_sm", "_em"}) value.remove(unused);
    return value;
}

}  // namespace shanhe::server
