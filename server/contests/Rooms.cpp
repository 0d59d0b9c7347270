/*
 * Seats players and onlookers in shared battles, carries their messages there and tells each his
 * result. Whoever opens or watches a battle gets an entry in places.seats, and by that entry the
 * other functions find his room and chair. A request goes through play, which lets the room hear
 * it, moves the battle on and delivers the news; once the battle is over, end hands out results
 * and frees the seats. A battle that nobody plays has no such requests, so wakeShow must be called
 * for it again and again.
 */
#include "server/contests/Rooms.h"

#include <algorithm>
#include <ranges>
#include <set>
#include <stdexcept>

#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Peer.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {

namespace {

/// His place at a battle that he fights himself; none for an onlooker.
const Places::Seat* seatOf(const World& world, const Player& player) {
    const auto found = world.places.seats.find(&player);
    return found == world.places.seats.end() || found->second.chair == kOnlooker ? nullptr : &found->second;
}

/// Sends everybody what his client plays back.
void deliver(Action& action, Room& room) {
    // Taken once, before the loop, so that all in the room share the same batch. The batch is
    // indexed by chair number, and onlookers are looked up in it as well.
    const auto news = room.takeAll();
    for (const auto& [player, seat] : action.world.places.seats) {
        if (seat.room.get() != &room) continue;
        for (const auto& message : news[static_cast<std::size_t>(seat.chair)]) action.tell(*player, message);
    }
}

/// Whoever sits down for a battle has left every panel.
void sit(Action& action, const Player& player, const std::shared_ptr<Room>& room, int chair) {
    auto& places = action.places();
    // The new seat replaces an old one whole: it lets go of the former room, and isLeft starts
    // afresh.
    places.seats[&player] = {room, chair};
    places.searches.erase(&player);
    places.panels.erase(&player);
}

// A null player leaves his chair to the computer. The others must sit before the room starts,
// since deliver reaches nobody without a seat and the first messages would be lost.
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
    // The client names the cards that stay, and the rest of the hand is paid for. With four cards
    // in hand and two of them named, the price is twice the constant; with none named it is four
    // times.
    std::set<int> kept;
    call.data["seqs"].each([&](const Value::Key&, const Value& seq) { kept.insert(seq.toInt()); });
    const auto returned = std::ranges::count_if(room.battle().side(chair).hand,
                                                [&](const Fighter* card) { return !kept.contains(card->seq); });
    const int price = static_cast<int>(returned) * rules.constant.integer("PVPRANK_TILI_CHANGECARD");
    // Checked before anything is spent, so a refusal costs him nothing. 0 stands for success.
    if (stamina(call.player, now, rules) < price) return kNoStamina;
    spendStamina(call.player, price, now, rules);
    return 0;
}

/// Everybody gets what the end gives him, and is free for the next battle.
void end(Call& call, const Room& room, Finish finish) {
    // Time for his client to play the last blows, and to show what they brought.
    constexpr int kFarewell = 20;
    const auto now = call.action.now();
    auto& seats = call.action.places().seats;
    auto& farewells = call.action.places().farewells;
    // Farewells that have run out are dropped here, which keeps the map from growing. sawItsEnd
    // treats a missing entry like an expired one, so its answer stays the same.
    std::erase_if(farewells, [now](const auto& farewell) { return farewell.second <= now; });
    const auto isHere = [&](const auto& seat) { return seat.second.room.get() == &room; };
    for (const auto& [player, seat] : seats | std::views::filter(isHere)) {
        if (seat.chair == kOnlooker) continue;
        // The call came from one player, but the end concerns both. Each gets a call of his own,
        // so that finish changes the right one.
        Call own{call.action, call.world, call.edit(*player), call.name, call.data};
        auto result = finish(own, room, seat.chair);
        result.set("winner", room.battle().winner()).set("wincond", room.battle().wincond());
        call.tell(*player, Value::map({{"name", room.header() + "#gameresult"}, {"data", std::move(result)}}));
        farewells[player] = now + kFarewell;
    }
    // Onlookers lose their seats here too. This waits until the loop over the same map is done,
    // and since the seats may hold the last pointers to the room, nothing may use it afterwards.
    std::erase_if(seats, isHere);
}

}  // namespace

// Only a live battle stands in the way; a seat in any other is replaced. setup.chair must be 1 or
// 2, as it picks the place in the array.
void openRoom(Call& call, Room::Setup setup) {
    if (isInLiveRoom(call.world, call.player)) throw std::runtime_error("the player is in a battle with somebody");
    std::array<const Player*, 2> players{};
    players[static_cast<std::size_t>(setup.chair - 1)] = &call.player;
    start(call.action, players, std::move(setup));
}

std::shared_ptr<Room> openRoom(Action& action, const std::array<const Player*, 2>& players, Room::Setup setup) {
    // One or two people, or 0 for a show between two sides of the computer. The setup's chair is 2
    // only when the second player sits alone; with both or neither it is 1.
    setup.people = (players[0] != nullptr) + (players[1] != nullptr);
    setup.chair = players[0] || !players[1] ? 1 : 2;
    return start(action, players, std::move(setup));
}

const Room* roomOf(const World& world, const Player& player, std::string_view header, Stage stage) {
    const auto* seat = seatOf(world, player);
    return seat && seat->room->header() == header && seat->room->stage() == stage ? seat->room.get() : nullptr;
}

bool resumeRoom(Call& call, std::string_view header, Stage stage) {
    if (!roomOf(call.world, call.player, header, stage)) return false;
    returnToRoom(call.action, call.player);
    return true;
}

void returnToRoom(Action& action, const Player& player) {
    // Looked up directly and not by seatOf, because onlookers come this way as well. Resuming
    // makes messages for this chair alone, and the others hear nothing of it.
    const auto found = action.places().seats.find(&player);
    if (found == action.world.places.seats.end()) return;
    auto& seat = found->second;
    seat.isLeft = false;
    for (auto& message : action.edit(seat.room).resume(action.now(), seat.chair))
        action.tell(player, std::move(message));
}

void watchRoom(Action& action, const Player& onlooker, const std::shared_ptr<Room>& room) {
    // The seat must exist first, for returnToRoom finds the room through it and sends what the
    // onlooker needs to join in.
    sit(action, onlooker, room, kOnlooker);
    returnToRoom(action, onlooker);
}

void wakeShow(Action& action, const std::shared_ptr<Room>& room) {
    if (!room->isDue(action.now())) return;
    Room& show = action.edit(room);
    // Turn by turn, also when the clock has jumped over some.
    while (!show.isOver() && show.isDue(action.now())) show.wake(*show.wakesAt());
    deliver(action, show);
    // Unlike in end, nobody gets a result message here. The caller's pointer keeps the room alive
    // although the seats let go of it.
    if (show.isOver())
        std::erase_if(action.places().seats, [&](const auto& seat) { return seat.second.room.get() == &show; });
}

bool hasArrived(const World& world, const Player& player) {
    constexpr int kToTheHub = 2;
    const auto peer = world.connectionOf(player);
    return peer && peer->loadedAt != 0 && !isAhead(peer->loadedAt + kToTheHub, kToTheHub, world.control.now());
}

bool isFighting(const World& world, const Player& player) {
    const auto* seat = seatOf(world, player);
    return seat && (seat->room->isLive() || !seat->isLeft);
}

// After a battle that ended at 1000 the farewell is 1020: at 1019 the answer is false, from 1020
// on it is true. Who has no farewell has nothing left to see.
bool sawItsEnd(const World& world, const Player& player) {
    const auto farewell = world.places.farewells.find(&player);
    return farewell == world.places.farewells.end() || farewell->second <= world.control.now();
}

bool isInLiveRoom(const World& world, const Player& player) {
    const auto* seat = seatOf(world, player);
    return seat && seat->room->isLive();
}

Value play(Call& call, Finish finish) {
    const auto hash = call.name.find('#');
    const auto found = call.world.places.seats.find(&call.player);
    // What a client still sends to a battle that is over needs no answer.
    if (found == call.world.places.seats.end() || found->second.room->header() != call.name.substr(0, hash)) return {};
    const int chair = found->second.chair;
    const auto command = call.name.substr(hash + 1);
    // An onlooker can do nothing but leave. His other commands are dropped before they reach the
    // room.
    if (chair == kOnlooker) {
        if (command == "close") call.action.places().seats.erase(&call.player);
        return {};
    }
    const auto now = call.action.now();
    // Whoever can't pay for other cards keeps his hand when the time is up.
    if (command == "reset" && found->second.room->mayExchange(chair)) {
        // Payment comes before the room hears the command, so a refused exchange leaves the battle
        // as it was.
        if (const int code = payForExchange(call, *found->second.room, chair)) return refused(code);
    }
    Room& room = call.action.edit(found->second.room);
    // The command counts before the clock moves the battle on. The news goes out before end sends
    // the result, so a client has the last blows when it learns who won.
    room.hear(command, call.data, now, chair);
    room.wake(now);
    deliver(call.action, room);
    if (room.isOver()) end(call, room, finish);
    return {};
}

void addRoom(Features& features, const std::string& header, Feature play) {
    for (const char* command :
         {"enter", "transform", "heroskill", "begin", "auto", "chat", "reset", "lose", "close", "wake"}) {
        features[header + "#" + command] = play;
    }
}

}  // namespace shanhe::server
