#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "server/kept/Player.h"

namespace shanhe::server {

class Storage;

/// All players of all servers, one file each.
class Players {
 public:
    Players(const Storage& storage, const Rules& rules);

    /// Also for an account that has no role there yet. The reference stays good.
    Player& at(const std::string& server, const std::string& account);
    /// What is stored of him: the name of his file and its content.
    std::pair<std::string, std::string> file(const Player& player) const;

    std::vector<const Player*> all() const;
    /// The player with this userid; none for any other text.
    const Player* byId(const std::string& userid) const;
    std::vector<const Player*> rolesOf(const std::string& account) const;
    bool isNameTaken(const std::string& server, const std::string& nickname) const;
    std::int64_t highestUserid() const;

 private:
    const Rules& rules_;
    std::map<std::pair<std::string, std::string>, Player> players_;
};

}  // namespace shanhe::server
