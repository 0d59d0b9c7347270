/*
 * Carries one TCP connection through a state machine that NetLoop advances once a frame. The
 * handlers of the name lookup and of the connecting just record their outcome in the state, and
 * poll() turns it into an event for the owner. Once connected, reading and writing are plain
 * non-blocking calls from poll() and send(). Pending handlers share ownership of the connection,
 * so the client's destructor has to silence it.
 */
#include "net/TcpClient.h"

#include <array>
#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <utility>

#include "base/Log.h"

namespace ink {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

/// Lives on through its own events and through operations under way when the client has gone.
class TcpClient::Connection : public NetLoop::Turn, public std::enable_shared_from_this<Connection> {
 public:
    // `reached`, `unreachable` and `closing` wait for the next poll to report them; `over` is
    // final. Nothing leads back to `idle`, so a second connect() does nothing.
    enum class State { idle, connecting, reached, unreachable, connected, closing, over };

    Connection(NetLoop& loop, std::string host, std::uint16_t port, Events events)
        : events_(std::move(events)),
          host_(std::move(host)),
          port_(port),
          clock_(loop.clock()),
          resolver_(loop.context()),
          socket_(loop.context()) {}

    State state() const { return state_; }

    void connect() {
        if (state_ != State::idle) return;
        state_ = State::connecting;
        // One deadline covers lookup and connecting together: begun at 100 s and still without an
        // outcome, the attempt fails in the first poll at 115 s or later.
        deadline_ = clock_.now() + kPatience;
        error_code notAnAddress;
        const auto address = asio::ip::make_address(host_, notAnAddress);
        if (!notAnAddress) return reach(std::array{tcp::endpoint(address, port_)});
        resolver_.async_resolve(host_, std::to_string(port_),
                                [self = shared_from_this()](error_code error, const auto& found) {
                                    // A cancelled lookup still calls its handler. By then the
                                    // state may be `over`, and without this check it would turn to
                                    // `unreachable` and report a failure afterwards.
                                    if (self->state_ != State::connecting) return;
                                    if (error) {
                                        self->state_ = State::unreachable;
                                    } else {
                                        self->reach(found);
                                    }
                                });
    }

    void send(std::string_view bytes) {
        if (state_ != State::connected) return log::warning("not connected, ", bytes.size(), " bytes dropped");
        unsent_ += bytes;
        flush();
    }

    void close() {
        if (state_ == State::connected) state_ = State::closing;
    }

    void abandon() {
        // Comes first, so that late handlers and polls leave the events alone. When an event
        // destroys the client, the loop's lock keeps this object alive until poll() returns.
        state_ = State::over;
        resolver_.cancel();
        shut();
    }

    void poll() override {
        switch (state_) {
            case State::connecting:
                if (clock_.now() < deadline_) return;
                resolver_.cancel();
                [[fallthrough]];
            case State::unreachable: return end(events_.failed);
            // The state changes before the report, so that the callback can already send. Reading
            // starts with the next poll.
            case State::reached: state_ = State::connected; return report(events_.connected);
            case State::connected: flush(); return receive();
            case State::closing: flush(); return end(events_.closed);
            case State::idle:
            case State::over: return;
        }
    }

 private:
    static constexpr Seconds kPatience{15};

    template <typename Endpoints>
    void reach(const Endpoints& endpoints) {
        asio::async_connect(socket_, endpoints, [self = shared_from_this()](error_code error, const tcp::endpoint&) {
            if (self->state_ != State::connecting) return;
            error_code ignored;
            // Without this a read with nothing to fetch would hold up the whole frame, so failing
            // to set it counts as failing to connect.
            if (!error) self->socket_.non_blocking(true, error);
            self->socket_.set_option(tcp::no_delay(true), ignored);
            self->state_ = error ? State::unreachable : State::reached;
        });
    }

    // The socket takes what it has room for and the rest waits in order for the next poll: of 100
    // bytes it may take 60, then report would_block, and 40 remain.
    void flush() {
        error_code error;
        while (!unsent_.empty() && !error) unsent_.erase(0, socket_.write_some(asio::buffer(unsent_), error));
        // Of a broken connection the next read tells.
        if (error && error != asio::error::would_block) unsent_.clear();
    }

    void receive() {
        std::array<char, 65536> chunk;
        error_code error;
        // One read a poll: 100000 waiting bytes take at least two frames.
        const auto size = socket_.read_some(asio::buffer(chunk), error);
        if (error == asio::error::would_block) return;
        if (error) return end(events_.closed);
        if (events_.data) events_.data(std::string_view(chunk.data(), size));
    }

    // The callback runs last and finds the connection finished and its socket closed.
    void end(const std::function<void()>& event) {
        state_ = State::over;
        shut();
        report(event);
    }

    static void report(const std::function<void()>& event) {
        if (event) event();
    }

    void shut() {
        error_code ignored;
        socket_.close(ignored);
        unsent_.clear();
    }

    const Events events_;
    const std::string host_;
    const std::uint16_t port_;
    const Clock& clock_;
    tcp::resolver resolver_;
    tcp::socket socket_;
    State state_ = State::idle;
    Seconds deadline_{0};
    std::string unsent_;
};

TcpClient::TcpClient(NetLoop& loop, std::string host, std::uint16_t port, Events events)
    : connection_(std::make_shared<Connection>(loop, std::move(host), port, std::move(events))) {
    loop.add(connection_);
}

TcpClient::~TcpClient() {
    connection_->abandon();
}

void TcpClient::connect() {
    connection_->connect();
}

bool TcpClient::isConnected() const {
    return connection_->state() == Connection::State::connected;
}

void TcpClient::send(std::string_view bytes) {
    connection_->send(bytes);
}

void TcpClient::close() {
    connection_->close();
}

}  // namespace ink
