/*
 * Runs one client's connection on Boost.Asio. A chain of reads hands bytes to the receiver, and a
 * queue sends answers one after the other. On their way out, ServerControl may hold them back by
 * name or spoil them. The handlers keep the peer alive through shared_from_this(), so a shared_ptr
 * must own it before listen() or any sending.
 */
#include "server/world/Peer.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/write.hpp>

#include "base/Log.h"
#include "net/protocol/Framing.h"
#include "net/protocol/GameChannel.h"
#include "server/world/ServerControl.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace asio = boost::asio;

Peer::Peer(asio::ip::tcp::socket socket, ServerControl& control) : socket_(std::move(socket)), control_(control) {
    boost::system::error_code ignored;
    socket_.set_option(asio::ip::tcp::no_delay(true), ignored);
}

void Peer::listen(Receiver receiver) {
    receiver_ = std::move(receiver);
    read();
}

void Peer::read() {
    // The buffer's own size still bounds the read when mostAtOnce is larger.
    socket_.async_read_some(
        asio::buffer(received_, mostAtOnce), [self = shared_from_this()](auto error, std::size_t count) {
            if (error || !self->isOpen()) return self->close();
            const std::string_view bytes(self->received_.data(), count);
            // Who was dismissed may still be reading why. Nothing that he says counts any more.
            if (!self->finishing_ && !ink::guarded("a client's connection", [&] { self->receiver_(bytes); }))
                return self->close();
            // The receiver may have closed the connection meanwhile.
            if (self->isOpen()) self->read();
        });
}

void Peer::send(std::string_view name, std::string body, const Pack& pack, std::function<void()> sent) {
    // Owns copies of everything, as it may run long after this call. The weak pointer lets a held
    // answer go without keeping its connection alive.
    const auto now = [self = weak_from_this(), name = std::string(name), body = std::move(body), pack,
                      sent = std::move(sent)] {
        const auto peer = self.lock();
        if (!peer || !peer->isOpen()) return;
        peer->write(name, body, pack);
        // Called once the answer is queued, not when it has arrived; never if the connection is
        // gone.
        if (sent) sent();
    };
    if (!control_.keep(name, now)) now();
}

void Peer::push(const ink::Value& message) {
    send(message["name"].text(), ink::toMessagePack(inScript(message, language)),
         [](std::string_view payload) { return packFrame(packBody("0", payload)); });
}

void Peer::write(std::string_view name, const std::string& body, const Pack& pack) {
    const auto fault = control_.fault(name);
    // Neither text nor MessagePack begins with this byte.
    const auto bytes = pack(fault.garble ? std::string(8, '\xC1') : body);
    // Asked before anything is added: a queue that isn't empty has a write under way, and a second
    // one would mix its bytes into the first.
    const bool idle = waiting_.empty();
    if (fault.cut) {
        // With finishing_ set, writeNext() closes after these bytes.
        waiting_.push_back(bytes.substr(0, *fault.cut));
        finishing_ = true;
    } else if (fault.split) {
        for (const char byte : bytes) waiting_.emplace_back(1, byte);
    } else {
        for (int i = 0; i < fault.times; ++i) waiting_.push_back(bytes);
    }
    if (idle) writeNext();
}

void Peer::writeNext() {
    if (waiting_.empty()) {
        if (finishing_) close();
        return;
    }
    asio::async_write(socket_, asio::buffer(waiting_.front()), [self = shared_from_this()](auto error, std::size_t) {
        // Removed only now, because the write was reading from this very string.
        self->waiting_.pop_front();
        if (error) return self->close();
        self->writeNext();
    });
}

// Waits for the queue alone. An answer that ServerControl still holds finds the connection closed
// and is dropped.
void Peer::finish() {
    finishing_ = true;
    if (waiting_.empty()) close();
}

std::string Peer::address() const {
    boost::system::error_code error;
    const auto client = socket_.remote_endpoint(error);
    return error ? std::string() : client.address().to_string();
}

void Peer::close() {
    boost::system::error_code ignored;
    socket_.shutdown(asio::ip::tcp::socket::shutdown_both, ignored);
    socket_.close(ignored);
}

}  // namespace shanhe::server
