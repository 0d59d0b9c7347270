/*
 * Changes the world in place and can take all of it back. Before it hands out a live player,
 * shared value or the places, an action copies their state. keep() compares with those copies,
 * writes what differs in one go and calls undo() when that fails. What players are to hear waits
 * meanwhile, so the order is: edit, keep(), takeNews() and takeMessages() for the one who asked,
 * then send().
 */
#include "server/world/Action.h"

#include <algorithm>
#include <utility>

#include "base/Log.h"
#include "server/kept/Sync.h"
#include "server/world/Features.h"
#include "server/world/Peer.h"
#include "server/world/World.h"

namespace shanhe::server {

std::int64_t Action::now() const {
    return world.control.now();
}

Player& Action::edit(const Player& player) {
    auto& edited = world.players.at(player.server, player.account);
    // A second edit of the same player leaves the first copy alone, so undo() goes back to the
    // very beginning.
    players_.try_emplace(&edited, edited);
    return edited;
}

Value& Action::edit(const std::string& feature) {
    auto& value = world.shared.at(feature);
    shared_.try_emplace(feature, value);
    return value;
}

Places& Action::places() {
    if (!places_) places_ = world.places;
    return world.places;
}

// The room comes by value: a caller may pass a seat's own pointer, which the loop replaces while
// it still compares. Some seat or game must hold the room, for the copy belongs to them alone.
Room& Action::edit(std::shared_ptr<Room> room) {
    // The one before stays as it is.
    const auto edited = std::make_shared<Room>(*room);
    for (auto& [player, seat] : places().seats) {
        if (seat.room == room) seat.room = edited;
    }
    for (auto& [number, game] : places().games) {
        if (game == room) game = edited;
    }
    return *edited;
}

void Action::tell(const Player& player, Value message) {
    messages_.emplace_back(&player, std::move(message));
}

bool Action::keep() {
    bool isKept = false;
    ink::guarded("keeping a change", [&] {
        auto files = std::move(files_);
        for (auto& [player, edited] : players_) {
            // Runs before sync() and the comparison, so that what it changes is told and stored
            // too.
            if (player->hasRole()) world.features.refresh(world, edited.before, *player);
            // A role's first state is told by the loading.
            if (edited.before.hasRole()) edited.news = sync(edited.before, *player, world.rules);
            if (edited.before.value(world.rules) != player->value(world.rules))
                files.insert(world.players.file(*player));
        }
        for (const auto& [feature, before] : shared_) {
            if (world.shared[feature] != before) files.insert(world.shared.file(feature));
        }
        // Nothing to write counts as kept. An exception before this leaves isKept false.
        isKept = files.empty() || world.storage.write(files);
    });
    if (!isKept) undo();
    return isKept;
}

void Action::undo() {
    for (auto& [player, edited] : players_) *player = std::move(edited.before);
    for (auto& [feature, before] : shared_) world.shared.at(feature) = std::move(before);
    // The old places still point to the old rooms, so edited battles go back with them.
    if (places_) world.places = *std::exchange(places_, {});
    players_.clear();
    shared_.clear();
    messages_.clear();
    files_.clear();
}

Value Action::takeNews(const Player& player) {
    const auto edited = std::ranges::find(players_, &player, [](const auto& entry) { return entry.first; });
    // Leaves nil behind, which send() passes over.
    return edited == players_.end() ? Value() : std::exchange(edited->second.news, {});
}

std::vector<Value> Action::takeMessages(const Player& player) {
    std::vector<Value> own;
    for (auto& [to, message] : messages_) {
        if (to == &player) own.push_back(std::move(message));
    }
    std::erase_if(messages_, [&](const auto& message) { return message.first == &player; });
    return own;
}

void Action::send() {
    const auto push = [this](const Player& player, Value message) {
        const auto peer = world.connectionOf(player);
        if (!peer) return;
        // One message that can't be sent keeps no other back.
        ink::guarded("a message to a player", [&] { peer->push(message.set("err", "0")); });
    };
    for (auto& [player, edited] : players_) {
        if (edited.news)
            push(*player, Value::map({{"name", "sync"}, {"data", Value::map({{"sync", std::move(edited.news)}})}}));
    }
    for (auto& [player, message] : messages_) push(*player, std::move(message));
}

}  // namespace shanhe::server
