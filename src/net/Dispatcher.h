#pragma once

#include <string>

#include "base/Ref.h"
#include "base/Value.h"
#include "core/PushCenter.h"
#include "net/StateUpdates.h"

namespace shanhe {

struct ReplyError;
class ServerLink;

/// The one place where the client applies what the game server says. Screens read the player's state afterwards.
class Dispatcher : public ink::Watched {
 public:
    /// From now on every message of the connection comes here first.
    Dispatcher(PlayerState player, ServerLink& server, PushCenter& bus, ScreenDesk& desk);
    ~Dispatcher();

    void handle(const ink::Value& message);

 private:
    void showErrors(const ink::Value& message);
    /// Who is busy with something else by now isn't led away from what it brings.
    void followUp(const ReplyError& error, bool isBusy);
    void act(const std::string& name, const ink::Value& data, const ink::Value& message);
    void keepChatLine(int channel, const ink::Value& line);
    void answerTrade(const ink::Value& data);
    void startFight(const std::string& name, const ink::Value& message);

    PlayerState player_;
    ServerLink& server_;
    ScreenDesk& desk_;
    StateUpdates updates_;
    EventListener events_;
};

}  // namespace shanhe
