#pragma once

#include <string>

#include "server/world/Action.h"

namespace shanhe::server {

/// The channels that the client knows.
enum class ChatChannel { world = 1, news, group, alone };

/// Everybody in the game hears this line; of a group's and a private one only those whom it concerns.
void say(Action& action, ChatChannel channel, Value line);
/// Hands private lines to those who have come back since.
void deliverWaiting(Action& action);
/// What others see of a player's line.
Value lineOf(const Player& player, const std::string& text);

/// Any of the sentences for an occasion that wasn't heard lately.
std::string freshWords(Action& action, const std::string& occasion);

/// Tells everybody of an event. `kind` is a name of the constant table's SYS_EVENT; `details` are what it tells of.
void announce(Action& action, const char* kind, Value details);
/// The same once the player has watched it happen: nobody is to tell him before his own furnace does.
void announceSoon(Action& action, const char* kind, Value details);
/// Puts something on a list that the chat keeps until its time has come, and takes from it what is due.
void sayLater(Action& action, const char* list, int seconds, Value what);
std::vector<Value> takeDue(Action& action, const char* list);
/// The player as an event names him.
Value namedIn(const Player& player);

/// Puts a letter into a player's box: `title` and `content`, or the `tempno` of a known kind, and what lies in it.
void sendMail(Player& player, std::int64_t now, Value mail, const RewardList& bonus = {});

}  // namespace shanhe::server
