/*
 * Opens and runs a WebSocket as a chain of asynchronous steps: lookup, connect, handshake, then a
 * read that starts its successor, while queued texts are written one after another. The handlers
 * run inside NetLoop::poll() and share ownership of the connection, which can therefore outlive
 * its client until the last of them is done. `open_` helps to tell an expected end from a failure,
 * and `abandoned_` silences the events.
 */
#include "net/WebSocketClient.h"

#include <boost/asio/connect.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <regex>
#include <utility>

#include "base/Log.h"

namespace ink {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using boost::system::error_code;

class WebSocketClient::Connection : public std::enable_shared_from_this<Connection> {
 public:
    Connection(NetLoop& loop, Events events)
        : events_(std::move(events)), resolver_(loop.context()), stream_(loop.context()) {}

    bool isOpen() const { return open_; }

    void open(const std::string& address) {
        // Takes apart host, port and path and refuses a fragment. With `[::1]?x=1` after the
        // scheme, the lookup gets the host ::1 and port 80, the handshake the server [::1]:80 and
        // the path /?x=1.
        static const std::regex kAddress(R"(ws://(\[[0-9a-fA-F:.]+\]|[^/:?#@\[\]]+)(?::(\d{1,5}))?([/?][^#]*)?)");
        std::smatch parts;
        if (!std::regex_match(address, parts, kAddress)) {
            // Posted, as the client's constructor is still running: the error arrives from the
            // loop, like the others.
            asio::post(stream_.get_executor(), [self = shared_from_this()] { self->fail("not a WebSocket address"); });
            return;
        }
        const std::string named = parts[1];
        const std::string port = parts[2].matched ? parts[2].str() : "80";
        const std::string path = parts[3].str().starts_with('/') ? parts[3].str() : "/" + parts[3].str();
        const std::string host = named.starts_with('[') ? named.substr(1, named.size() - 2) : named;

        const auto shake = [self = shared_from_this(), server = named + ":" + port, path](error_code error,
                                                                                          const tcp::endpoint&) {
            if (self->failed(error)) return;
            self->stream_.async_handshake(server, path, [self](error_code refused) {
                if (self->failed(refused)) return;
                self->open_ = true;
                self->read();
                self->report([&] {
                    if (self->events_.opened) self->events_.opened();
                });
            });
        };
        resolver_.async_resolve(host, port, [self = shared_from_this(), shake](error_code error, const auto& found) {
            if (self->failed(error)) return;
            asio::async_connect(beast::get_lowest_layer(self->stream_), found, shake);
        });
    }

    void send(std::string text) {
        if (!open_) return log::warning("WebSocket not open, ", text.size(), " bytes dropped");
        unsent_.push_back(std::move(text));
        // A text alone in the queue means that no write is under way. The stream allows one at a
        // time, so of three texts sent together two wait for write() to reach them.
        if (unsent_.size() == 1) write();
    }

    void close() {
        if (!open_) return;
        // Cleared first: a second close() and further sends do nothing, and whatever error the
        // pending read gets from now on counts as `closed`.
        open_ = false;
        stream_.async_close(websocket::close_code::normal, [self = shared_from_this()](error_code) {});
    }

    void abandon() {
        abandoned_ = true;
        resolver_.cancel();
        // An open connection gets its closing handshake in the background; an attempt still under
        // way is cut off.
        if (open_) return close();
        shut();
    }

 private:
    void read() {
        stream_.async_read(incoming_, [self = shared_from_this()](error_code error, std::size_t) {
            if (error == websocket::error::closed || error == asio::error::eof || (error && !self->open_))
                return self->end();
            if (self->failed(error)) return;
            // The text is copied out and the buffer emptied before the next read, which appends to
            // it.
            const auto text = beast::buffers_to_string(self->incoming_.data());
            self->incoming_.clear();
            self->read();
            self->report([&] {
                if (self->events_.message) self->events_.message(text);
            });
        });
    }

    void write() {
        stream_.text(true);
        // The buffer points into the front string without copying it, so that string stays queued
        // until the handler runs. A deque leaves its elements in place when others are pushed
        // behind them.
        stream_.async_write(asio::buffer(unsent_.front()), [self = shared_from_this()](error_code error, std::size_t) {
            // Of a broken connection the read tells.
            if (error) return;
            self->unsent_.pop_front();
            if (!self->unsent_.empty()) self->write();
        });
    }

    void end() {
        open_ = false;
        shut();
        report([this] {
            if (events_.closed) events_.closed();
        });
    }

    bool failed(error_code error) {
        // A step may well succeed after the client has gone. It is stopped here too, and the true
        // result ends the caller's chain.
        if (abandoned_) {
            shut();
        } else if (error) {
            fail(error.message());
        }
        return abandoned_ || error;
    }

    void fail(const std::string& reason) {
        open_ = false;
        shut();
        report([&] {
            if (events_.error) events_.error(reason);
        });
    }

    void report(const std::function<void()>& event) {
        if (!abandoned_) guarded("WebSocket", event);
    }

    void shut() {
        error_code ignored;
        beast::get_lowest_layer(stream_).close(ignored);
    }

    const Events events_;
    tcp::resolver resolver_;
    websocket::stream<tcp::socket> stream_;
    beast::flat_buffer incoming_;
    std::deque<std::string> unsent_;
    bool open_ = false;
    bool abandoned_ = false;
};

WebSocketClient::WebSocketClient(NetLoop& loop, const std::string& address, Events events)
    : connection_(std::make_shared<Connection>(loop, std::move(events))) {
    // Not part of the connection's own constructor, since shared_from_this() needs an owner.
    connection_->open(address);
}

WebSocketClient::~WebSocketClient() {
    connection_->abandon();
}

bool WebSocketClient::isOpen() const {
    return connection_->isOpen();
}

void WebSocketClient::send(std::string text) {
    connection_->send(std::move(text));
}

void WebSocketClient::close() {
    connection_->close();
}

}  // namespace ink
