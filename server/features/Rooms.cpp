#include "server/features/Rooms.h"

#include "rules/Rules.h"
#include "server/World.h"

namespace shanhe::server {

void openRoom(Call& call, Room::Setup setup) {
    auto& rooms = call.world.rooms;
    rooms.erase(&call.player);
    auto& room = rooms.try_emplace(&call.player, std::move(setup), call.world.rules.skill, ink::Random()).first->second;
    room.start(call.world.control.now());
    call.messages = room.take();
}

bool resumeRoom(Call& call, std::string_view header, Stage stage) {
    const auto room = call.world.rooms.find(&call.player);
    if (room == call.world.rooms.end() || room->second.header() != header || room->second.stage() != stage)
        return false;
    room->second.take();
    room->second.resume(call.world.control.now());
    call.messages = room->second.take();
    return true;
}

Value play(Call& call, Finish finish) {
    const auto hash = call.name.find('#');
    const auto found = call.world.rooms.find(&call.player);
    // What a client still sends to a battle that is over needs no answer.
    if (found == call.world.rooms.end() || found->second.header() != call.name.substr(0, hash)) return {};
    auto& room = found->second;
    const auto now = call.world.control.now();
    room.hear(call.name.substr(hash + 1), call.data, now);
    room.wake(now);
    call.messages = room.take();
    if (room.isOver()) {
        auto result = finish(call, room);
        result.set("winner", room.battle().winner()).set("wincond", room.battle().wincond());
        call.messages.push_back(Value::map({{"name", room.header() + "#gameresult"}, {"data", std::move(result)}}));
        call.world.rooms.erase(found);
    }
    return {};
}

void addRoom(Features& features, const std::string& header, Feature play) {
    for (const char* command : {"enter", "transform", "heroskill", "begin", "auto", "chat", "reset", "lose", "wake"}) {
        features[header + "#" + command] = play;
    }
}

Value fightingForce(const Force& force, const Rules& rules) {
    auto value = forceValue(force, rules);
    for (const char* unused : {"_token", "_huns", "_sm", "_em"}) value.remove(unused);
    return value;
}

}  // namespace shanhe::server
