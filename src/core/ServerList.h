#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"

namespace shanhe {

struct ServerEntry {
    int index = 0;
    /// The server's id, `b` on the wire.
    std::string id;
    std::string name;
    int zone = 0;
    /// "x" new, "b" hot, "w" in maintenance, "t" recommended.
    std::string state;
    std::string ip;
    int port1 = 0;
    int port2 = 0;

    static ServerEntry from(const ink::Value& record);
    bool inMaintenance() const { return state == "w"; }
};

/// The game servers as the gate last told them, highest index first.
class ServerList {
 public:
    void replace(const ink::Value& records);

    const std::vector<ServerEntry>& all() const { return entries_; }
    /// Nothing when the list has no such server. Its position is its distance from all().data().
    const ServerEntry* getServerById(std::string_view id) const;

 private:
    std::vector<ServerEntry> entries_;
};

}  // namespace shanhe
