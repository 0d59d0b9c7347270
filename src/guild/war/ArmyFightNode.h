#pragma once

#include <string>

#include "guild/GuildPage.h"
#include "ui/Button.h"

namespace shanhe {

/// The war of the army groups: who signs up, and who fights. The server opens it.
class ArmyFightNode : public GuildPage {
 public:
    /// `data` is the reply to "bangpai#enterhall".
    ArmyFightNode(Game& game, const LayerArgs& args);

 private:
    void addGroups();
    void addTools();
    void turnState(const ink::Value& reply);
    void addSignUp(const ink::Value& reply);
    void addFighters(const ink::Value& reply);
    void signUp(const char* style);
    /// Opens the list of those who signed up, 1 with the live matches, 2 with the relay.
    void openList(int tab);
    void openReport();

    Button* report_ = nullptr;
    ink::Group& state_;
};

}  // namespace shanhe
