/*
 * Holds one table, from role to channel to a list of lines, read from the database once and
 * written back whole after each insertion. Since the role is asked for at every call, a change of
 * account or server switches the lines shown.
 */
#include "player/ChatCache.h"

#include <algorithm>
#include <tuple>

#include "player/Accounts.h"
#include "player/Database.h"

namespace shanhe {

using ink::Value;

namespace {

constexpr auto kKey = "Talk_Msg";
constexpr int kChannels = 4;
constexpr std::size_t kMost = 30;

}  // namespace

ChatCache::ChatCache(Database& database, const Accounts& accounts)
    : database_(database), accounts_(accounts), chats_(ink::parseJsonOr(database.getValue(kKey).value_or("{}"))) {
    // Stored text that isn't a table is dropped, as insertChat() needs one to add to.
    if (!chats_.isTable()) chats_ = Value::map();
}

void ChatCache::insertChat(const Value& lines) {
    if (lines.empty()) return;
    auto& channels = chats_.child(accounts_.role());
    lines.each([&](const Value::Key&, const Value& line) {
        const int channel = line["channel"].toInt();
        if (channel < 1 || channel > kChannels) return;
        auto kept = getChat(channel);
        kept.push_back(line);
        // Lines come in one by one, so dropping one is enough: the 31st pushes out the oldest.
        if (kept.size() > kMost) kept.erase(kept.begin());
        channels.set(channel, std::move(kept));
    });
    database_.store(kKey, ink::toJson(chats_));
}

std::vector<Value> ChatCache::getChat(int channel) const {
    return chats_[accounts_.role()][channel].items();
}

std::vector<Value> ChatCache::sortChats() const {
    std::vector<Value> all;
    for (int channel = 1; channel <= kChannels; ++channel) {
        for (auto& line : getChat(channel)) all.push_back(std::move(line));
    }
    // Stable, so lines equal in both time and index stay in channel order, and within a channel as
    // they came.
    std::ranges::stable_sort(
        all, {}, [](const Value& line) { return std::tuple(line["time"].number(), line["index"].number()); });
    return all;
}

}  // namespace shanhe
