/*
 * Runs the game's servers on one thread of their own, which handles connections, requests and the
 * world's clock. Server is the face for other threads: its calls are posted to that thread's
 * io_context, and those that need an answer wait for it in ask(). Because the world is touched
 * there alone once the thread runs, it needs no locks here. Network holds the world, the four
 * listening ports and the thread itself.
 */
#include "server/Server.h"

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <future>
#include <stdexcept>
#include <thread>

#include "base/Log.h"
#include "files/Files.h"
#include "server/features/FeatureList.h"
#include "server/sessions/GameSession.h"
#include "server/sessions/LoginSession.h"
#include "server/sessions/WebSession.h"

namespace shanhe::server {
namespace asio = boost::asio;
using asio::ip::tcp;

class Server::Network {
 public:
    Network(const Rules& rules, const Options& options, ServerControl& control)
        : files_(options.folder),
          world(files_, rules, allFeatures(), control, options.rich, options.teaches),
          login_(open(options.ports.login)),
          game_(open(options.ports.game)),
          web_(open(options.ports.web)),
          accounts_(open(options.ports.accounts)),
          ports{port(login_), port(game_), port(web_), port(accounts_)},
          sites_(world, {ports.login, ports.game}, options.updates.string()) {
        // The first accepts and the clock are set up before the thread starts, so run() finds work
        // at once, and nothing else touches the members meanwhile.
        accept(login_, [this](const auto& peer) { LoginSession::begin(peer, world); });
        accept(game_, [this](const auto& peer) { GameSession::begin(peer, world); });
        accept(web_, [this](const auto& peer) { WebSession::begin(peer, sites_); });
        accept(accounts_, [this](const auto& peer) { WebSession::begin(peer, sites_); });
        wake();
        thread_ = std::thread([this] {
            // An exception from a handler leaves run(), and guarded() reports it as false; the
            // loop then goes back in and the other connections live on. After stop() run() returns
            // normally, which ends the loop.
            while (!ink::guarded("the server", [this] { context_.run(); })) {
            }
        });
    }

    ~Network() {
        // The thread must be joined before the members go, since its handlers use them. Handlers
        // still waiting are not run any more.
        context_.stop();
        thread_.join();
    }

    void post(std::function<void()> action) { asio::post(context_, std::move(action)); }

    void push(const Value& message, const std::string& account) {
        // An empty account means everybody online. A connection that has gone is skipped, because
        // its weak pointer no longer locks.
        for (const auto& [player, place] : world.online) {
            const auto peer = place.lock();
            if (peer && (account.empty() || player->account == account)) peer->push(message);
        }
    }

    bool change(const std::string& account, const std::function<void(Player&)>& edit) {
        const auto roles = world.players.rolesOf(account);
        // rolesOf() gives read-only players, so at() looks each one up again for a reference that
        // may be changed. An account can have a role on several servers, and the edit runs once
        // for each.
        for (const auto* role : roles) world.change(world.players.at(role->server, role->account), edit);
        return !roles.empty();
    }

    void cutConnections() {
        for (const auto& place : peers_) {
            if (const auto peer = place.lock()) peer->close();
        }
        peers_.clear();
    }

 private:
    using Begin = std::function<void(const std::shared_ptr<Peer>&)>;

    tcp::acceptor open(std::uint16_t port) {
        try {
            // Listens on the loopback address, so connections come from the same machine. For port
            // 0 the system picks a free one, which is why `ports` is read back from the acceptors
            // and not from the options.
            return {context_, tcp::endpoint(asio::ip::address_v4::loopback(), port)};
        } catch (const std::exception& error) {
            throw std::runtime_error(ink::join("can't listen on port ", port, ": ", error.what()));
        }
    }

    static std::uint16_t port(const tcp::acceptor& acceptor) { return acceptor.local_endpoint().port(); }

    void accept(tcp::acceptor& acceptor, Begin begin) {
        acceptor.async_accept([this, &acceptor, begin](auto error, tcp::socket socket) {
            // Out of file descriptors: the next try can wait until somebody has gone.
            if (error) return acceptLater(acceptor, begin);
            const auto peer = std::make_shared<Peer>(std::move(socket), world.control);
            // Connections that have ended are dropped from the list at each new one, or it would
            // grow for as long as the server runs.
            std::erase_if(peers_, [](const auto& place) { return place.expired(); });
            peers_.push_back(peer);
            begin(peer);
            // One async_accept() takes a single connection, so the next has to be asked for here.
            accept(acceptor, begin);
        });
    }

    void acceptLater(tcp::acceptor& acceptor, Begin begin) {
        const auto pause = std::make_shared<asio::steady_timer>(context_, std::chrono::milliseconds(100));
        // The handler holds the timer itself: without that the timer would be destroyed on return,
        // which cancels the wait.
        pause->async_wait([this, &acceptor, begin, pause](auto) { accept(acceptor, begin); });
    }

    void wake() {
        clock_.expires_after(std::chrono::milliseconds(200));
        clock_.async_wait([this](auto error) {
            if (error) return;
            // Guarded so that an exception in one tick can't keep wake() from setting the next.
            // The 200 milliseconds start again after the tick, so a slow one delays those that
            // follow and they don't pile up.
            ink::guarded("the server's clock", [this] { world.tick(); });
            wake();
        });
    }

    // Members are built in the order they are declared, whatever the constructor's list says. The
    // world needs files_, the acceptors need context_, `ports` needs the acceptors, and sites_
    // needs the world and `ports`.
    ink::Files files_;
    asio::io_context context_;
    asio::steady_timer clock_{context_};

 public:
    World world;

 private:
    tcp::acceptor login_;
    tcp::acceptor game_;
    tcp::acceptor web_;
    tcp::acceptor accounts_;

 public:
    const Ports ports;

 private:
    WebSites sites_;
    std::vector<std::weak_ptr<Peer>> peers_;
    std::thread thread_;
};

Server::Server(const Rules& rules, const Options& options)
    : network_(std::make_unique<Network>(rules, options, *this)) {}

// Defined here, where Network is complete, as unique_ptr needs that to delete it.
Server::~Server() = default;

const Server::Ports& Server::ports() const {
    return network_->ports;
}

void Server::post(std::function<void()> action) {
    network_->post(std::move(action));
}

void Server::addAccount(std::string_view name, std::string_view password) {
    const auto add = [&] { return network_->world.accounts.add(std::string(name), std::string(password)); };
    if (!ask(add)) throw std::runtime_error("the account can't be added");
}

bool Server::change(std::string_view account, const std::function<void(Player&)>& edit) {
    return ask([&] { return network_->change(std::string(account), edit); });
}

// Runs the question on the server's thread and blocks until it is answered, so the question may
// refer to the caller's variables. It must not be called from the server's thread, which would
// wait for a task that only it can run. An exception in the question comes out of get().
bool Server::ask(const std::function<bool()>& question) {
    // The server's thread may still be leaving the task when its answer is here.
    const auto task = std::make_shared<std::packaged_task<bool()>>(question);
    auto answer = task->get_future();
    post([task] { (*task)(); });
    return answer.get();
}

void Server::push(Value message, std::string_view account) {
    // This doesn't wait, so the account is copied into a string: the text behind the view may be
    // gone when the task runs.
    post([this, message = std::move(message), account = std::string(account)] { network_->push(message, account); });
}

void Server::tick() {
    // Waits until the tick is done, so the caller sees its effects; the `true` only satisfies
    // ask().
    ask([this] { return network_->world.tick(), true; });
}

void Server::cutConnections() {
    post([this] { network_->cutConnections(); });
}

}  // namespace shanhe::server
