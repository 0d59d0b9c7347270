#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/ServerList.h"
#include "net/HttpClient.h"
#include "nodes/ScrollView.h"
#include "ui/Popup.h"
#include "ui/Tabs.h"
#include "ui/Ui.h"

namespace shanhe {

/// The list of game servers: the last one, all, or those where the account has a role. It closes itself.
class ServerPicker : public Popup {
 public:
    /// The picked server's id, or nothing when the player closed the list. An id, not a place: the list is fetched anew
    /// with each sign-in.
    using OnPick = std::function<void(std::optional<std::string> serverId)>;

    ServerPicker(Game& game, OnPick picked);

 private:
    void leave() override { finish({}); }
    void addTab(const char* title, float y);
    void showAll();
    void showWithRole();
    void show(const std::vector<ServerEntry>& servers);
    /// Without a server it is blank and closes the list.
    Button& addServerButton(Node& parent, const ServerEntry* server);
    void finish(std::optional<std::string> serverId);

    OnPick picked_;
    ScrollView& list_;
    Tabs tabs_{[this](int tab) { tab == 1 ? showAll() : showWithRole(); }};
    HttpCall asking_;
};

}  // namespace shanhe
