/*
 * Answers one web request per connection. Bytes are gathered until the parser has a whole request;
 * its target is split into path and query, the sites make a page of it, and the peer sends that
 * page and is finished. The closure given to the peer owns the session, which therefore lives as
 * long as that closure.
 */
#include "server/WebSession.h"

#include <boost/asio/buffer.hpp>
#include <boost/beast/http/message.hpp>
#include <boost/beast/http/write.hpp>
#include <charconv>
#include <sstream>
#include <stdexcept>

namespace shanhe::server {
namespace http = boost::beast::http;
namespace {

std::string urlDecode(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned byte = 0;
        // Both characters after the sign must be hex digits: "%41" becomes "A", while "%4g" and a
        // "%" at the end stay as they are.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(&text[i + 1], &text[i + 1] + 2, byte, 16).ptr == &text[i + 1] + 2) {
            plain += static_cast<char>(byte);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

WebRequest read(std::string_view target) {
    WebRequest request;
    const auto mark = std::min(target.find('?'), target.size());
    // Splitting comes before decoding, so an encoded "&" or "=" stays inside its value.
    // "/a%20b?x=1&y" gives the path "a b", x as "1" and y as an empty text.
    request.path = urlDecode(target.substr(0, mark));
    request.path.erase(0, request.path.find_first_not_of('/'));
    target.remove_prefix(std::min(mark + 1, target.size()));
    while (!target.empty()) {
        const auto pair = target.substr(0, target.find('&'));
        target.remove_prefix(std::min(pair.size() + 1, target.size()));
        const auto equals = std::min(pair.find('='), pair.size());
        request.query[urlDecode(pair.substr(0, equals))] = urlDecode(pair.substr(std::min(equals + 1, pair.size())));
    }
    return request;
}

std::string respond(const Page& page, std::string_view body) {
    http::response<http::string_body> response(static_cast<http::status>(page.status), 11, std::string(body));
    response.set(http::field::content_type, page.type);
    response.keep_alive(false);
    response.prepare_payload();
    return (std::ostringstream() << response).str();
}

}  // namespace

void WebSession::begin(const std::shared_ptr<Peer>& peer, WebSites& sites) {
    const std::shared_ptr<WebSession> session(new WebSession(*peer, sites));
    peer->listen([session](std::string_view bytes) { session->receive(bytes); });
}

void WebSession::receive(std::string_view bytes) {
    if (parser_.is_done()) return;
    received_.append(bytes);
    boost::system::error_code error;
    // The parser tells how many bytes it took; the others stay in front of those still to come.
    received_.erase(0, parser_.put(boost::asio::buffer(received_), error));
    if (error && error != http::error::need_more) throw std::runtime_error("no web request: " + error.message());
    if (parser_.is_done()) answer();
}

void WebSession::answer() {
    auto request = read({parser_.get().target().data(), parser_.get().target().size()});
    request.address = peer_.address();
    auto page = sites_.answer(request);
    // The body leaves the page before the closure copies it, so the closure carries little more
    // than status and type.
    auto body = std::move(page.body);
    peer_.send(
        request.path, std::move(body), [page](std::string_view body) { return respond(page, body); },
        [this] { peer_.finish(); });
}

}  // namespace shanhe::server
