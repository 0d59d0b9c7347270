/*
 * Reads one HTTP request from a connection, has the sites answer it and closes the connection
 * after the reply. Bytes are collected until the parser has the whole message. Address, form or
 * JSON body and a few headers then become a WebRequest, and the page that comes back is written
 * out as HTTP/1.1.
 */
#include "server/sessions/WebSession.h"

#include <boost/asio/buffer.hpp>
#include <boost/beast/http/message.hpp>
#include <boost/beast/http/write.hpp>
#include <charconv>
#include <sstream>
#include <stdexcept>

namespace shanhe::server {
namespace http = boost::beast::http;
namespace {

// Replaces a percent sign only when two hex digits follow: "a%20b" becomes "a b", while "100%" and
// "%zz" stay as they are. A plus sign stays a plus.
std::string urlDecode(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned byte = 0;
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

// "a=1&b" gives a = "1" and b = "". Pairs are split before they are decoded, so an encoded "&"
// remains part of its value. A repeated name keeps its last value. The std::min calls hold
// positions within the text, as substr throws beyond the end.
void readFields(std::string_view text, WebRequest& request) {
    while (!text.empty()) {
        const auto pair = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
        const auto equals = std::min(pair.find('='), pair.size());
        request.query[urlDecode(pair.substr(0, equals))] = urlDecode(pair.substr(std::min(equals + 1, pair.size())));
    }
}

WebRequest read(std::string_view target, std::string_view form) {
    WebRequest request;
    const auto mark = std::min(target.find('?'), target.size());
    request.path = urlDecode(target.substr(0, mark));
    // Sites are compared without leading slashes: "//login" becomes "login", and "/" the empty
    // path.
    request.path.erase(0, request.path.find_first_not_of('/'));
    readFields(target.substr(std::min(mark + 1, target.size())), request);
    request.body = ink::parseJsonOr(form);
    // A body that is no JSON map is taken for a form, whose fields replace those of the same name
    // in the address.
    if (!request.body.isMap()) readFields(form, request);
    return request;
}

std::string respond(const Page& page, std::string_view body) {
    http::response<http::string_body> response(static_cast<http::status>(page.status), 11, std::string(body));
    response.set(http::field::content_type, page.type);
    response.keep_alive(false);
    // Sets the length from the body, so it has to follow it.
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
    // The parser may use only part of the bytes. The rest stays in front of what arrives next, and
    // need_more just means waiting.
    received_.erase(0, parser_.put(boost::asio::buffer(received_), error));
    if (error && error != http::error::need_more) throw std::runtime_error("no web request: " + error.message());
    if (parser_.is_done()) answer();
}

void WebSession::answer() {
    auto request = read({parser_.get().target().data(), parser_.get().target().size()}, parser_.get().body());
    request.address = peer_.address();
    request.host = std::string(parser_.get()[http::field::host]);
    request.proof = std::string(parser_.get()["X-Proof"]);
    auto page = sites_.answer(request);
    // Taken out before the lambda copies the page, so the text isn't held twice.
    auto body = std::move(page.body);
    peer_.send(
        request.path, std::move(body), [page](std::string_view body) { return respond(page, body); },
        [this] { peer_.finish(); });
}

}  // namespace shanhe::server
