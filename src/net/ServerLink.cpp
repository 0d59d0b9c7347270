/*
 * Runs the connection to the game server: it packs and sends requests, unpacks messages and hands
 * them on, and watches for silence. A message goes to the dispatcher first, then to whoever asked
 * for it, or else to the hearers and the scene's handler. Once a second `tick` ends overdue
 * requests, sends a heartbeat and judges the connection by the time of the last message. `lost_`
 * keeps the dialog coming back until a new connection or `disconnect` clears it.
 */
#include "net/ServerLink.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <stdexcept>
#include <utility>

#include "base/Log.h"
#include "core/Events.h"
#include "core/PushCenter.h"
#include "core/Switches.h"
#include "core/Texts.h"
#include "core/ZOrders.h"
#include "net/ScreenDesk.h"

namespace shanhe {

using ink::Value;

namespace {

constexpr char kHeartbeat[] = "heartbeat";
// Both limits are in whole seconds and must be exceeded. If the last message came in second 100,
// the network is weak from 107 and lost from 116.
constexpr int kWeakAfter = 6;
constexpr int kLostAfter = 15;
constexpr ink::Seconds kPatience{15};

void post(PushCenter& bus, const char* event) {
    bus.pushEvent(event, Value::map({{"name", event}}));
}

}  // namespace

class ServerLink::KeepAlive : public ink::NetLoop::Turn {
 public:
    explicit KeepAlive(ServerLink& link) : link_(link), next_(link.loop_.clock().now() + kInterval) {}

    void poll() override {
        const auto now = link_.loop_.clock().now();
        if (now < next_) return;
        // Steps from the planned time, not from now, so small delays don't add up. After a long
        // pause the missed ticks are skipped: with `next_` 10 and now 14.5, the step gives 11,
        // which is past, so the next tick is at 15.5.
        next_ += kInterval;
        if (next_ <= now) next_ = now + kInterval;
        link_.tick();
    }

 private:
    static constexpr ink::Seconds kInterval{1};

    ServerLink& link_;
    ink::Seconds next_;
};

ServerLink::ServerLink(ink::NetLoop& loop, PushCenter& bus, ScreenDesk& desk, const Switches& switches,
                       Envelope envelope)
    : loop_(loop),
      bus_(bus),
      desk_(desk),
      switches_(switches),
      envelope_(std::move(envelope)),
      keepAlive_(std::make_shared<KeepAlive>(*this)) {
    loop_.add(keepAlive_);
}

ServerLink::~ServerLink() = default;

void ServerLink::connect(const std::string& ip, std::uint16_t port, const GameGreeting& greeting,
                         std::string_view secret) {
    disconnect();
    client_ = std::make_unique<MsgClient>(loop_, ip, port, greeting, secret, events());
    client_->connect();
}

// A wanted end: it shows no dialog and doesn't call the scene's `onClosed`. Open requests are
// given up, and their owners hear of it at the next tick.
void ServerLink::disconnect() {
    const bool wasConnected = isConnected();
    client_.reset();
    requests_.giveUp();
    lastHeard_.reset();
    lost_ = false;
    isReplaced_ = false;
    if (wasConnected) post(bus_, event::kClose);
}

void ServerLink::setHandler(ink::Ref<ink::Watched> owner, Handler handler) {
    owner_ = owner;
    handler_ = std::move(handler);
}

// Needs a client, or it throws. Nil data goes out as an empty map, so `data` is present in each
// request.
void ServerLink::send(const std::string& name, Value data) {
    if (!client_) throw std::logic_error("no connection to send " + name);
    auto request = Value::map({{"name", name}, {"data", data.isNil() ? Value::map() : std::move(data)}});
    if (name != kHeartbeat) envelope_.addDevice(request);
    envelope_.addPlatform(request);
    client_->send(switches_.useJson ? ink::toJson(request) : ink::toMessagePack(request));
}

void ServerLink::askTime() {
    send(kHeartbeat, Value::map({{"t", loop_.clock().unixSeconds()}}));
}

// Without a connection nothing is sent, but the request is still listed with no time to wait, so
// the next tick reports silence. `done` therefore never runs inside this call. When connected, a
// request made at 100 is overdue at 115.
void ServerLink::ask(ink::Ref<ink::Watched> owner, const std::string& name, Value data, OnReply done,
                     const std::string& success) {
    const ink::Seconds patience = isConnected() ? kPatience : ink::Seconds(0);
    if (isConnected()) send(name, std::move(data));
    ++asked_;
    requests_.add({owner, name, success.empty() ? name : success, std::move(done), loop_.clock().now() + patience});
}

void ServerLink::hear(ink::Ref<ink::Watched> owner, std::string name, std::function<void(const Value&)> heard) {
    hearers_.push_back({owner, std::move(name), std::move(heard)});
}

MsgClient::Handler ServerLink::events() {
    return {
        .onConnected =
            [this] {
                lastHeard_ = seconds();
                post(bus_, event::kConnected);
                tellHandler(&Handler::onConnected);
            },
        .onConnectFailure =
            [this] {
                // Set before the handler is told, because a handler that connects again clears it,
                // and then no dialog must appear.
                lost_ = true;
                post(bus_, event::kFailure);
                tellHandler(&Handler::onConnectFailure);
                if (lost_) sayLost();
            },
        .onClosed = [this] { lose(); },
        .onShake = [this](int) { tellHandler(&Handler::onShake); },
        .onErr = [this](int code) { tellHandler(&Handler::onRefused, code); },
        .onContent = [this](const std::string& session, const std::string& content) { receive(session, content); },
    };
}

void ServerLink::receive(const std::string& session, const std::string& content) {
    Value message;
    // A fault ends this message alone; others may wait behind it.
    ink::guarded("a game message", [&] {
        message = switches_.useJson ? ink::parseJson(content) : ink::parseMessagePack(content);
        if (!message.isTable()) throw ink::ParseError("messagepack 无法解析数据，严重问题");
    });
    if (!message.isTable()) return;
    // Any readable message proves that the connection lives, not only an answer to a heartbeat.
    lastHeard_ = seconds();
    // Describes the latest message only. If the connection ends right after "login#replaced",
    // `sayLost` gives that reason; a later message of another name takes it back.
    isReplaced_ = message["name"].text() == "login#replaced";
    ink::guarded("message " + message["name"].text(), [&] { deliver(session, message); });
}

void ServerLink::deliver(const std::string& session, const Value& message) {
    // Comes first, so that everyone told below finds the player's state already changed.
    if (dispatcher_) dispatcher_(message);
    bus_.pushEvent(event::kData, Value::map({{"name", event::kData}, {"data", message}}));
    const auto done = requests_.take(message);
    // Also set when the asker is gone: the message is used up then and goes to neither the hearers
    // nor the handler.
    if (done) done({replyFailed(message) ? Reply::Outcome::refused : Reply::Outcome::done, message});
    if (!done) {
        if (!replyFailed(message)) tellHearers(message);
        // Read only now, and copied: a battle that has just begun has taken the old scene's handler away.
        if (const auto onContent = owner_ ? handler_.onContent : nullptr) onContent(session, message);
    }
    bus_.pushEvent(event::kTutorial, Value::map({{"name", event::kTutorial}, {"data", message}}));
}

void ServerLink::tellHearers(const Value& message) {
    std::erase_if(hearers_, [](const Hearer& hearer) { return !hearer.owner; });
    // Whoever hears may listen for more.
    std::vector<Hearer> told;
    // The loop runs over a copy, as a hearer that calls `hear` may make `hearers_` move its
    // elements.
    std::ranges::copy_if(hearers_, std::back_inserter(told),
                         [&](const Hearer& hearer) { return hearer.name == message["name"].str(); });
    for (const Hearer& hearer : told) {
        // Asked again for each one, since an earlier hearer may have ended this owner.
        if (hearer.owner) ink::guarded("who hears " + hearer.name, [&] { hearer.heard(message["data"]); });
    }
}

// `type_identity_t` keeps the arguments out of the deduction, so their types come from the event's
// signature alone and the values convert to them.
template <typename... Arguments>
void ServerLink::tellHandler(std::function<void(Arguments...)> Handler::*event,
                             const std::type_identity_t<Arguments>&... arguments) {
    // The copy may replace the handler that it came from.
    const auto call = owner_ ? handler_.*event : nullptr;
    if (call) ink::guarded("a scene's connection event", [&] { call(arguments...); });
}

// Clearing `lastHeard_` keeps `tick` from finding the same loss again. The requests are given up
// before the handler runs, so any that it makes on a new connection are not given up with them.
void ServerLink::lose() {
    lastHeard_.reset();
    lost_ = true;
    requests_.giveUp();
    tellHandler(&Handler::onClosed);
    if (lost_) sayLost();
    post(bus_, event::kClose);
}

void ServerLink::sayLost() {
    desk_.showConnectionLost(desk_.texts().getLanguage(isReplaced_ ? "zhanghaoyidenglu" : "wangluoyichang"));
}

void ServerLink::tick() {
    // Runs before the checks below, so requests end even while there is no connection.
    endOverdueRequests();
    if (lastHeard_ && seconds() - *lastHeard_ > kLostAfter) {
        // The other side has only gone silent and no close was reported, so the client is dropped
        // here and the loss told by hand.
        client_.reset();
        return lose();
    }
    if (lost_) sayLost();
    if (!isConnected()) return;
    askTime();
    desk_.showWeakNetwork(lastHeard_ && seconds() - *lastHeard_ > kWeakAfter);
}

// Several overdue requests share one toast, but each gets its own callback. The empty reply has
// the outcome `silent` and a nil message.
void ServerLink::endOverdueRequests() {
    const auto overdue = requests_.takeOverdue(loop_.clock().now());
    // A lost connection has words of its own.
    if (!overdue.empty() && isConnected()) desk_.toast(desk_.texts().getLanguage("wangluoyichang"), zorder::kToast);
    for (const OnReply& done : overdue) ink::guarded("a request without a reply", [&] { done({}); });
}

std::int64_t ServerLink::seconds() const {
    return static_cast<std::int64_t>(std::floor(loop_.clock().now().count()));
}

}  // namespace shanhe
