/*
 * Carries chat lines, events and letters to players. say() numbers a line, tells it to those
 * online whom it concerns and lays a private one aside for an absent reader, until
 * deliverWaiting() finds him back. Events take the same way through announce(), or first wait on a
 * timed list that sayLater() fills and takeDue() empties. All this lives in the shared value
 * "chat" and is changed through the Action, so lines and counters are undone together. Letters lie
 * in the player's own records instead.
 */
#include "server/world/Chatter.h"

#include <algorithm>

#include "rules/Rules.h"
#include "server/kept/Calendar.h"
#include "server/world/Words.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// Indexed by the number of the ChatChannel, which begins at 1: group is 3 and gives "bchat". A new
// channel needs its entry at the same place.
constexpr const char* kPushes[] = {"", "uchat", "syschat", "bchat", "pchat"};

// A private line concerns its writer as well as its reader, so the writer gets his own line back.
// World and news lines concern everybody.
bool concerns(ChatChannel channel, const Player& player, const Value& line) {
    const auto userid = player.userinfo["userid"].text();
    if (channel == ChatChannel::alone) return line["uid"].text() == userid || line["recvuid"].text() == userid;
    return channel != ChatChannel::group || player.amount("bpid") == line["bpid"].integer();
}

// An entry may outlast its connection, so being listed isn't enough.
bool isHere(const Action& action, const Player& player) {
    const auto found = action.world.online.find(&player);
    return found != action.world.online.end() && !found->second.expired();
}

/// What is written to somebody who is away waits until he comes.
void keepForLater(const Action& action, Value& chat, const Value& line) {
    constexpr std::size_t kMost = 50;
    const Player* reader = action.world.players.byId(line["recvuid"].text());
    if (!reader || isHere(action, *reader)) return;
    const std::string uid = line["recvuid"].text();
    Value::List lines = chat["waiting"][Value::Key(uid)].items();
    // With 50 lines waiting, the 51st pushes out the oldest. The limit is for each reader by
    // himself.
    if (lines.size() == kMost) lines.erase(lines.begin());
    lines.push_back(line);
    chat.child("waiting").set(uid, Value(std::move(lines)));
}

void tellLine(Action& action, const Player& player, ChatChannel channel, const Value& line) {
    action.tell(player,
                Value::map({{"name", kPushes[static_cast<int>(channel)]}, {"data", Value::map({{"msg", line}})}}));
}

}  // namespace

void deliverWaiting(Action& action) {
    // Gathered first, with copies of the lines, because the loop below changes the very table that
    // is walked here.
    std::vector<std::pair<const Player*, Value>> readers;
    action.world.shared["chat"]["waiting"].each([&](const Value::Key& uid, const Value& lines) {
        const Player* reader = action.world.players.byId(uid.text());
        if (reader && isHere(action, *reader)) readers.emplace_back(reader, lines);
    });
    for (const auto& [reader, lines] : readers) {
        // Emptied in the same action that tells the lines: if it can't be kept, they wait again
        // and no message goes out.
        action.edit("chat").child("waiting").set(Value::Key(reader->userinfo["userid"].text()), Value());
        lines.each([&, to = reader](const Value::Key&, const Value& line) {
            tellLine(action, *to, ChatChannel::alone, line);
        });
    }
}

void say(Action& action, ChatChannel channel, Value line) {
    Value& chat = action.edit("chat");
    if (chat.isNil()) chat = Value::map();
    // One count runs through all channels, so an id is unique across them and grows with time.
    const std::int64_t id = chat["lines"].integer() + 1;
    chat.set("lines", id);
    line.set("id", id).set("time", action.now());
    if (channel == ChatChannel::alone) keepForLater(action, chat, line);
    std::vector<const Player*> there;
    for (const auto& [player, peer] : action.world.online) {
        if (!peer.expired() && player->hasRole() && concerns(channel, *player, line)) there.push_back(player);
    }
    for (const Player* player : there) {
        // A group's line is written to each of the others.
        const Value& reader = player->userinfo["userid"];
        // Each reader gets a copy, since recvuid differs: when A writes to a group with B and C,
        // B's copy names B, C's names C, and A's stays as it was.
        Value told = line;
        if (channel == ChatChannel::group && reader != line["uid"]) told.set("recvuid", reader);
        tellLine(action, *player, channel, told);
    }
}

// For a group's line, concerns() compares the bpid set here with that of each reader.
Value lineOf(const Player& player, const std::string& text) {
    const Value& info = player.userinfo;
    return Value::map({{"uid", info["userid"]},
                       {"serverid", player.server},
                       {"nickname", player.nickname()},
                       {"avatar", info["avatar"]},
                       {"lvl", info["lvl"]},
                       {"vip", player.shownVip()},
                       {"bpid", player.amount("bpid")},
                       {"text", text}});
}

std::string freshWords(Action& action, const std::string& occasion) {
    Value& chat = action.edit("chat");
    if (chat.isNil()) chat = Value::map();
    const Value::List& sentences = words(occasion).items();
    Value::List heard = chat["heard"][Value::Key(occasion)].items();
    // The oldest may come again when three in four have had their turn.
    while (heard.size() > sentences.size() * 3 / 4) heard.erase(heard.begin());
    Value::List fresh = sentences;
    std::erase_if(fresh, [&](const Value& one) { return std::ranges::count(heard, one) > 0; });
    const Value& chosen = heard.emplace_back(action.world.random.oneOf(fresh));
    // Copied now, because `chosen` lies in the list that the next line moves away.
    std::string text = chosen.text();
    chat.child("heard").set(occasion, Value(std::move(heard)));
    return text;
}

void announce(Action& action, const char* kind, Value details) {
    say(action, ChatChannel::news,
        Value::map({{"m_id", action.world.rules.constant.sysEvent(kind)}, {"data", std::move(details)}}));
}

void announceSoon(Action& action, const char* kind, Value details) {
    constexpr int kShow = 3;
    sayLater(action, "news", kShow, Value::map({{"kind", kind}, {"details", std::move(details)}}));
}

// The list shares its table with "lines", "waiting" and "heard", so it must bear another name. The
// time is stored as a moment: 3 seconds from 1000 is 1003.
void sayLater(Action& action, const char* list, int seconds, Value what) {
    Value& chat = action.edit("chat");
    if (chat.isNil()) chat = Value::map();
    Value waiting = chat[list].isList() ? chat[list] : Value::list();
    chat.set(list, waiting.add(what.set("at", action.now() + seconds)));
}

std::vector<Value> takeDue(Action& action, const char* list) {
    constexpr int kLongest = 60;
    const Value waiting = action.world.shared["chat"][list];
    auto later = Value::list();
    std::vector<Value> due;
    waiting.each([&](auto&, const Value& one) {
        if (isAhead(one["at"].integer(), kLongest, action.now())) {
            later.add(one);
        } else {
            due.push_back(one);
        }
    });
    // Edits only when something was due. Most looks find nothing, and an edit would copy the whole
    // chat for them.
    if (!due.empty()) action.edit("chat").set(list, std::move(later));
    return due;
}

Value namedIn(const Player& player) {
    return Value::map(
        {{"nickname", player.nickname()}, {"uid", player.userinfo["userid"]}, {"serverid", player.server}});
}

// Writes straight into the player, who must therefore come from Action::edit() for the letter to
// be stored or undone with the rest.
void sendMail(Player& player, std::int64_t now, Value mail, const RewardList& bonus) {
    Value box = player.records["mail"];
    if (!box.isList()) box = Value::list();
    // Counted apart from the box, so a number doesn't come back when letters are gone.
    const std::int64_t id = player.records["mailcount"].integer() + 1;
    player.records.set("mailcount", id);
    mail.set("_id", std::to_string(id)).set("sendtime", now);
    // Written the same in both scripts.
    if (!mail.has("sender")) mail.set("sender", "朝廷");
    if (!bonus.empty()) mail.set("bonus", rewardsValue(bonus));
    // The newest lies on top.
    Value::List letters{std::move(mail)};
    letters.insert(letters.end(), box.items().begin(), box.items().end());
    player.records.set("mail", Value(std::move(letters)));
    player.flag("H:MAIL", true);
}

}  // namespace shanhe::server
