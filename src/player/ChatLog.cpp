/*
 * Takes chat lines in through addmsg(), tells the bus of them and keeps each channel's newest,
 * both in channels_ and as one JSON list per channel in the database. Until init() has run, lines
 * only gather in waiting_, because the storage key needs the server and userid of whoever logs in.
 * init() loads the stored lists, then sends the waiting lines down the usual path. Readers use
 * channels_ alone and sort by id.
 */
#include "player/ChatLog.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "base/Log.h"
#include "base/Utf8.h"
#include "core/Events.h"
#include "core/PushCenter.h"
#include "player/Accounts.h"
#include "player/Database.h"
#include "player/Query.h"
#include "player/User.h"

namespace shanhe {

using ink::Value;

namespace {

// How many lines a channel keeps, at the index channel - 1: 150 for the private one.
constexpr std::array<std::size_t, 4> kMost{50, 50, 100, 150};
// Must stay above the largest number in kMost, or the readers would miss lines.
constexpr int kEveryLine = 1000;

/// What no bubble has room for isn't kept: the whole log is written anew with every line.
Value shortened(Value line) {
    constexpr struct {
        const char* field;
        int longest;
    } kWords[] = {{"text", 100}, {"cn", 100}, {"tw", 100}, {"nickname", 20}, {"nickname1", 20}};
    for (const auto& [field, longest] : kWords) {
        // A field that is missing or isn't text is left alone, so no empty one is added.
        if (line[field].isText()) line.set(field, ink::utf8::substring(line[field].str(), 1, longest));
    }
    return line;
}

bool isChannel(int channel) {
    return channel >= 1 && channel <= static_cast<int>(kMost.size());
}

}  // namespace

ChatLog::ChatLog(Database& database, PushCenter& bus, const User& user, const Accounts& accounts)
    : database_(database), bus_(bus), user_(user), accounts_(accounts) {
    clear();
}

void ChatLog::clear() {
    channels_.fill(Value::list());
    waiting_.clear();
}

void ChatLog::init() {
    // Accounts::eraseUser() reads this entry to find the chat lines, whose keys hold the userid
    // and not the account's name.
    database_.store(ink::join(accounts_.role(), ':', Accounts::kUserid), std::to_string(user_.userid));
    for (int channel = 1; channel <= static_cast<int>(kMost.size()); ++channel) {
        auto stored = ink::parseJsonOr(database_.getValue(key(channel)).value_or("[]"));
        entries(channel) = stored.isList() ? std::move(stored) : Value::list();
    }
    // Must come before the loop, or addmsg() would put each line back among the waiting.
    known_ = true;
    // Empties waiting_ first and walks over the lines taken out, so a line that comes in meanwhile
    // can't disturb the loop.
    for (const Value& line : std::exchange(waiting_, {})) {
        // Whoever logs in gets into the game without them, too.
        ink::guarded("a chat line", [&] { addmsg(line["ch"].toInt(), line); });
    }
}

void ChatLog::addmsg(int channel, Value line) {
    line = shortened(std::move(line.set("ch", channel)));
    // Whether it is for him, and so unread, can't be told yet.
    if (!known_) return waiting_.push_back(std::move(line));
    // Told before it is stored, so a failed write doesn't hide the line from the player. A channel
    // outside 1 to 4 is told as well but not stored.
    bus_.pushEvent(event::kChat, Value::map({{"name", event::kChat}, {"data", line}}));
    if (isChannel(channel)) save(channel, line);
}

void ChatLog::save(int channel, const Value& line) {
    auto& log = entries(channel);
    log.add(Value::map({{"ch", channel}, {"msg", line}, {"id", line["id"]}}));
    const std::size_t most = kMost[static_cast<std::size_t>(channel - 1)];
    if (const auto& items = log.items(); items.size() > most) {
        // With 151 private lines the first goes and 150 stay. The new list is complete before it
        // replaces the old one, into which items still refers.
        log = Value(Value::List(items.end() - static_cast<std::ptrdiff_t>(most), items.end()));
    }
    // The line is already in memory by now, so getmsg() shows it even when this throws.
    if (!store(channel, log)) throw std::runtime_error("存储聊天记录错误！");
}

// Goes from the newest line to the oldest and lists a partner at the first meeting, which sets
// both the order and the nickname: the one in the latest line. Either end of a line may be the
// partner; the player's own id is passed over.
std::vector<ChatLog::Partner> ChatLog::getpuid() const {
    std::vector<Partner> partners;
    const auto meet = [&](const Value& uid, const Value& nickname) {
        const auto id = uid.integer();
        const bool isListed = std::ranges::find(partners, id, &Partner::uid) != partners.end();
        if (!uid.isNil() && id != user_.userid && !isListed) partners.push_back({id, nickname.text()});
    };
    for (const auto& entry : tquery::find(entries(kPrivate), Value::map(), kEveryLine).sort(Value::map({{"id", -1}}))) {
        const auto& line = entry["msg"];
        meet(line["uid"], line["nickname"]);
        meet(line["recvuid"], line["nickname1"]);
    }
    return partners;
}

std::vector<Value> ChatLog::getmsg(int channel, std::int64_t uid) const {
    std::vector<Value> lines;
    if (!isChannel(channel)) return lines;
    const auto me = user_.userid;
    for (const auto& entry : tquery::find(entries(channel), Value::map(), kEveryLine).sort(Value::map({{"id", 1}}))) {
        auto line = entry["msg"];
        const auto from = line["uid"].integer();
        const auto to = line["recvuid"].integer();
        // With the player 7 and the partner 9, lines from 9 to 7 and from 7 to 9 stay. On the
        // other channels uid plays no part.
        if (channel == kPrivate && !(from == uid && to == me) && !(from == me && to == uid)) continue;
        if (from == me && (channel == kWorld || channel == kPrivate)) line.set("nickname", kMe);
        lines.push_back(std::move(line));
    }
    return lines;
}

void ChatLog::remove(std::int64_t uid) {
    auto rest = Value::list();
    for (const auto& entry : entries(kPrivate).items()) {
        const auto& line = entry["msg"];
        if (line["uid"].integer() != uid && line["recvuid"].integer() != uid) rest.add(entry);
    }
    // Stored before memory changes, so a failure leaves both as they were. save() goes the other
    // way round.
    if (!store(kPrivate, rest)) throw std::runtime_error("删除私聊失败！");
    entries(kPrivate) = std::move(rest);
}

bool ChatLog::store(int channel, const Value& entries) {
    return database_.store(key(channel), ink::toJson(entries));
}

std::string ChatLog::key(int channel) const {
    // Server 3, userid 77 and channel 4 give "3:77:chat:4". Accounts::eraseUser() deletes by the
    // beginning "3:77:", so the two must change together.
    return ink::join(accounts_.userInfoLast().serverId, ':', user_.userid, ":chat:", channel);
}

}  // namespace shanhe
