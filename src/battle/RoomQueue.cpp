/*
 * Sorts a room's messages and keeps them until the battle asks for the next. commandOf() takes the
 * command out of a message's name, the static tests classify it, and pushMsg() and popMsg() form a
 * queue that two flags can narrow or shut.
 */
#include "battle/RoomQueue.h"

#include <algorithm>
#include <array>

namespace shanhe {

std::string commandOf(const ink::Value& message, std::string_view room) {
    const std::string& name = message["name"].str();
    // The search starts one before the last character, so a command is never empty: "room#" finds
    // no split. Short names start at 0, because the subtraction would wrap around.
    const auto split = name.rfind('#', name.size() < 2 ? 0 : name.size() - 2);
    if (split == std::string::npos || std::string_view(name).substr(0, split) != room) return {};
    return name.substr(split + 1);
}

bool RoomQueue::isfightcmd(std::string_view command) {
    constexpr std::array<std::string_view, 14> kCommands{
        "gameresult", "gameover", "fight", "heroenterok", "heroskill", "auto", "enter",
        "transform",  "begin",    "reset", "loadcontext", "roundend",  "deal", "chat"};
    return std::ranges::find(kCommands, command) != kCommands.end();
}

bool RoomQueue::playsRefusal(std::string_view command) {
    return command == "enter" || command == "transform" || command == "gameresult";
}

bool RoomQueue::endsTurn(std::string_view command, const ink::Value& data) {
    constexpr int kBlowsFall = 3;
    return command == "begin" || command == "deal" || command == "gameover" || data["game_state"].toInt() == kBlowsFall;
}

void RoomQueue::pushMsg(Waiting message) {
    if (closed_ || (isgameover_ && message.command != "gameresult")) return;
    if (message.command == "gameover" && message.message["data"]["e"].text() == "lose") {
        isgameover_ = true;
        // Cleared before the push below, so the message of defeat itself becomes the first one
        // waiting.
        waiting_.clear();
    }
    waiting_.push_back(std::move(message));
}

std::optional<RoomQueue::Waiting> RoomQueue::popMsg() {
    if (waiting_.empty()) return {};
    Waiting oldest = std::move(waiting_.front());
    waiting_.pop_front();
    return oldest;
}

void RoomQueue::close() {
    closed_ = true;
    waiting_.clear();
}

}  // namespace shanhe
