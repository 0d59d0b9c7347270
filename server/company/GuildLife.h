#pragma once

#include <string>

namespace shanhe::server {

class Action;
struct Guild;

/// What the computer's lords do in the groups: they answer applications, apply to players' groups, worship and talk.
void liveInGuilds(Action& action);
/// Somebody who has just founded a group soon hears of the first who want to join.
void welcomeFounder(Action& action);
/// A computer's leader thinks about an application for a moment.
void awaitAnswer(Action& action, const Guild& guild, const std::string& uid);

}  // namespace shanhe::server
