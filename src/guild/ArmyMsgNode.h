#pragma once

#include <vector>

#include "guild/GuildPage.h"

namespace shanhe {

/// The first page of a player's army group: what it is worth, and its members.
class ArmyMsgNode : public GuildPage {
 public:
    ArmyMsgNode(Game& game, const LayerArgs& args);

 private:
    void addHeader();
    void addButtons();
    void addMembers();

    /// Asks something about the group; `done` hears only a success.
    void ask(const char* request, ink::Value data, std::function<void(const ink::Value&)> done);
    /// Changes what a member is. Whatever comes of it, the page then shows how things stand.
    void change(const char* request, ink::Value data);
    void openPopup(const char* request, const char* layer, const char* field);
    void openApplicants();
    void chooseToLeave();
    void leave(const char* request, const char* question, bool isLong);

    void worship(const ink::Value& member);
    void operate(const ink::Value& member);
    void promote(const ink::Value& member, int role);
    void chat(const ink::Value& member);

    std::vector<ink::Value> members_;
    ink::Ref<Layer> chat_;
};

}  // namespace shanhe
