#pragma once

#include <functional>
#include <map>
#include <string>

#include "server/world/World.h"

namespace shanhe::server {

/// A web answer: its status, and its body as it travels.
struct Page {
    unsigned status = 200;
    std::string type = "application/json";
    std::string body = {};
};

struct WebRequest {
    std::string path = {};
    /// The address's fields and those of a posted form.
    std::map<std::string, std::string> query = {};
    /// A posted JSON object.
    Value body = {};
    std::string address = {};
    /// What proves whose request it is, where that matters.
    std::string proof = {};
    /// Under which name and port the client found this server.
    std::string host = {};

    /// A field of the query; empty where it isn't there.
    std::string field(const char* name) const {
        const auto entry = query.find(name);
        return entry == query.end() ? std::string() : entry->second;
    }
};

/// What the two web ports serve: the game's web API with the update storage, and the account server.
class WebSites {
 public:
    struct GamePorts {
        int login = 0;
        int game = 0;
    };
    WebSites(World& world, GamePorts ports, std::string updates)
        : world_(world), ports_(ports), updates_(std::move(updates)) {}

    Page answer(const WebRequest& request);

 private:
    Value gate(const WebRequest& request);
    Value roles(const WebRequest& request);
    Value signIn(const WebRequest& request);
    Value signUp(const WebRequest& request);
    Page update(const std::string& file) const;

    World& world_;
    const GamePorts ports_;
    const std::string updates_;
};

}  // namespace shanhe::server
