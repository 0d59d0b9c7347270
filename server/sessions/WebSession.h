#pragma once

#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/string_body.hpp>

#include "server/sessions/WebSites.h"
#include "server/world/Peer.h"

namespace shanhe::server {

/// One web request and its answer.
class WebSession {
 public:
    /// Serves the connection as long as it lives.
    static void begin(const std::shared_ptr<Peer>& peer, WebSites& sites);

 private:
    WebSession(Peer& peer, WebSites& sites) : peer_(peer), sites_(sites) { parser_.eager(true); }
    void receive(std::string_view bytes);
    void answer();

    Peer& peer_;
    WebSites& sites_;
    boost::beast::http::request_parser<boost::beast::http::string_body> parser_;
    std::string received_;
};

}  // namespace shanhe::server
