#pragma once

#include <functional>
#include <string>

#include "base/Value.h"
#include "nodes/Fluent.h"

namespace shanhe {

struct Game;
class Texts;

/// A group in the list of those that may be joined.
class GuildRow : public ink::Fluent<GuildRow, ink::Group> {
 public:
    explicit GuildRow(Game& game);
    /// `place` counts within the list. `apply` hears a tap on the button, which an application already made hides.
    void show(const ink::Value& guild, int place, bool isAwaited, std::function<void()> apply);

    static constexpr ink::Size kSize{820, 88};

 private:
    Game& game_;
};

/// The medal of the first three places, the number of the others.
void addPlace(ink::Node& row, int place, ink::Vec2 at);
/// The level from which on a group takes somebody. Servers send a number or a text.
int leastLevel(const ink::Value& guild);
/// "7/20"
std::string memberCount(const ink::Value& guild);

/// What the server keeps when a founder has nothing to say.
inline constexpr char kNoNotice[] = "暂无";
/// What a group says of itself, for the player to read.
std::string noticeOf(const ink::Value& guild, const Texts& texts);

}  // namespace shanhe
