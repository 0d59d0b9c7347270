/*
 * Gives the network tests a whole client whose screens and game server are played by the test.
 * RecordingDesk turns what the client asks of its screens into lines of text, or into a flag or
 * stored callback that the test can use later. Connected wires the client's parts to one
 * dispatcher and one server link, and holds the server's end of the socket. A test either hands
 * JSON straight to the dispatcher with handle(), which needs no connection, or calls connect()
 * first and then uses say() and request(). Afterwards it compares desk.took() or the client's
 * state.
 */
#pragma once

#include "../engine/net/Loopback.h"
#include "../player/Player.h"
#include "core/Channel.h"
#include "core/Host.h"
#include "core/Texts.h"
#include "files/UserSettings.h"
#include "net/Dispatcher.h"
#include "net/ScreenDesk.h"
#include "net/ServerLink.h"
#include "player/ChatLog.h"
#include "player/TipLogic.h"
#include "player/TipRules.h"
#include "player/Tutorial.h"
#include "rules/Campaign.h"

namespace shanhe {

using ink::Value;

/// Writes down what the screens are asked for.
class RecordingDesk : public ScreenDesk {
 public:
    RecordingDesk(Channel& channel, Texts& texts) : channel_(channel), texts_(texts) {}

    const Channel& channel() const override { return channel_; }
    const Texts& texts() const override { return texts_; }
    const std::string& version() const override { return version_; }
    ink::Size screen() const override { return {1138.5f, 640}; }

    // The display time is ignored and `after` is only stored, so nothing that follows a toast
    // happens until the test calls endToasts().
    void toast(const std::string& words, int, std::function<void()> after) override {
        log += "toast " + words + '\n';
        if (after) toasts.push_back(std::move(after));
    }
    void alert(const std::string& words) override { log += "alert " + words + '\n'; }
    // Only the latest question is kept. Its callback stays after being called, so a test can
    // answer one question twice.
    void ask(const std::string& words, std::function<void(bool)> answer) override {
        log += "ask " + words + '\n';
        question = std::move(answer);
    }
    void showConnectionLost(const std::string& why) override {
        // Logs the first loss only: until a test sets saysLost back to false, further calls add no
        // line.
        if (!std::exchange(saysLost, true))
            log += why == texts_.getLanguage("wangluoyichang") ? "lost\n" : "replaced\n";
    }
    void showWeakNetwork(bool isWeak) override { weak = isWeak; }
    bool showsTutorial() const override { return inTutorial; }
    void restartTutorial() override { log += "restart tutorial\n"; }
    void showPlayer(const Value& uinfo) override { log += "player " + uinfo["name"].text() + '\n'; }
    void showRewards(const Value& bonus) override { log += "rewards " + std::to_string(bonus.size()) + '\n'; }
    void openScene(const std::string& name, const Value&) override { log += "scene " + name + '\n'; }
    void startFight(const Value& message, const std::string& from) override {
        log += "fight " + message["msgheader"].text() + ' ' + from + '\n';
    }
    void restart() override { log += "restart\n"; }
    void showTitle(ink::Seconds) override { log += "title\n"; }
    void exitGame() override { log += "exit\n"; }
    void reportTutorialStep(const std::string& step) override { log += "step " + step + '\n'; }
    void reportRoleCreated() override { log += "role created\n"; }
    void reportProgress() override { log += "role\n"; }

    /// What was asked for since the last look.
    std::string took() { return std::exchange(log, ""); }
    /// Time passes until every toast is gone.
    void endToasts() {
        // The list is emptied before the callbacks run, so a toast raised by one of them waits for
        // the next call instead of changing the vector being walked.
        for (const auto& after : std::exchange(toasts, {})) after();
    }

    std::string log;
    std::vector<std::function<void()>> toasts;
    std::function<void(bool)> question;
    bool weak = false;
    /// Until the player confirms or a scene change takes the dialog away.
    bool saysLost = false;
    bool inTutorial = false;

 private:
    Channel& channel_;
    Texts& texts_;
    std::string version_ = "1.2";
};

/// A player and his connection, with the test as the game server.
class Connected : public Player {
 protected:
    Connected() { accounts.setLastUser({.id = "liu", .password = "secret"}); }

    void connect() {
        // The handshake names "liu" whatever account a test has set as the last user.
        server.connect("127.0.0.1", listener.port(), {"liu", "3", "12", "s"}, "secret");
        ASSERT_TRUE(ink::test::pollUntil(loop, [this] { return server.isConnected(); }));
        // The system completes a connection to a listening socket by itself, so the client can be
        // connected before accept(). On a second connect(), emplace() destroys the former peer.
        peer.emplace(listener.accept());
        readFrame();
        peer->write(packFrame("200 OK"));
    }
    std::string readFrame() {
        const auto length = peer->read(2);
        // The length is two bytes, high byte first: 0x01 0x2C gives 1 << 8 | 44 = 300. Without the
        // casts, a byte from 0x80 up could be sign-extended into a wrong length.
        return peer->read(static_cast<std::size_t>(static_cast<unsigned char>(length[0])) << 8 |
                          static_cast<unsigned char>(length[1]));
    }
    /// The client's next request.
    Value request() { return ink::parseMessagePack(readBody(readFrame()).payload); }

    void write(const std::string& payload) { peer->write(packFrame(packBody("0", payload))); }
    /// Sends messages as JSON and waits until the last has arrived.
    void say(std::initializer_list<const char*> messages) {
        for (const char* message : messages) write(ink::toMessagePack(ink::parseJson(message)));
        // The heartbeat serves as an end mark. Its time is new with each call, and the stream
        // keeps its order, so once the server clock shows it the messages before it have been
        // handled.
        write(ink::toMessagePack(Value::map({{"name", "heartbeat"}, {"data", Value::map({{"t", ++beat}})}})));
        ASSERT_TRUE(ink::test::pollUntil(loop, [this] { return serverClock.now() == beat; }));
    }
    void handle(const char* message) { dispatcher.handle(ink::parseJson(message)); }
    void pass(int seconds) {
        // Goes second by second, so that the loop is polled at each one rather than once after a
        // long jump.
        for (; seconds > 0; --seconds) {
            clock.advance(ink::Seconds(1));
            loop.poll();
        }
    }

    // Members are built from top to bottom and destroyed in reverse. Those below take references
    // to those above, so the order must hold.
    Config config{gameFiles()};
    Host host{config};
    Channel channel{config, host};
    ink::UserSettings settings{gameFiles()};
    Texts texts{gameFiles(), settings};
    RecordingDesk desk{channel, texts};
    ink::NetLoop loop{clock};
    Tutorial tutorial{switches};
    Campaign campaign;
    TipLogic tips;
    TipRules tipRules{tips, user, force, campaign, rules, [](std::string_view) { return false; }, bus};
    ChatLog chatLog{database, bus, user, accounts};
    ServerLink server{loop, bus, desk, switches, Envelope(host, accounts, settings, desk, clock)};
    Dispatcher dispatcher{
        {accounts, user, force, campaign, tutorial, tips, tipRules, chatLog, serverClock}, server, bus, desk};

    ink::test::Listener listener;
    // Empty until connect(); readFrame(), request() and write() must not be used before.
    std::optional<ink::test::Peer> peer;
    std::int64_t beat = kNow;
};

}  // namespace shanhe
