#pragma once

#include <deque>

#include "../net/Connected.h"
#include "channels/DesktopHost.h"
#include "channels/HostChannel.h"

namespace shanhe {

/// Takes every call; the test answers it.
struct RecordingPhone : PhoneHost {
    // Checks that the signature fits the arguments: a text followed by a callback must begin with
    // "(Ljava/lang/String;I)". A value that is neither text nor map counts as a float.
    std::optional<Value> callAndroid(const std::string& className, const std::string& method,
                                     const std::vector<Argument>& arguments, const std::string& signature) override {
        if (!note(className, method)) return {};
        // A callback travels as a whole number.
        std::string kinds;
        for (const auto& argument : arguments) {
            const auto* value = std::get_if<Value>(&argument);
            kinds += !value            ? "I"
                     : value->isText() ? "Ljava/lang/String;"
                     : value->isMap()  ? "Ljava/util/HashMap;"
                                       : "F";
            if (!value) callbacks[method].push_back(std::get<Callback>(argument));
            // Text is kept parsed if it is JSON and as it stands if not. Of several texts the last
            // one wins, and a call without text leaves the earlier record in place.
            if (value && value->isText()) record = records[method] = ink::parseJsonOr(value->str(), *value);
        }
        EXPECT_TRUE(signature.starts_with('(' + kinds + ')')) << method << signature;
        return number;
    }
    std::optional<Value> callIos(const std::string& className, const std::string& method,
                                 const std::map<std::string, Argument>& arguments) override {
        if (!note(className, method)) return {};
        // Here the record is built from the argument names and starts empty, so nothing remains of
        // the call before.
        record = Value::map();
        // The map is sorted by name, so the callbacks are numbered in the order of their argument
        // names, not in the order the caller wrote them.
        for (const auto& [name, argument] : arguments) {
            if (const auto* value = std::get_if<Value>(&argument))
                record.set(name, *value);
            else
                callbacks[method].push_back(std::get<Callback>(argument));
        }
        records[method] = record;
        return number;
    }
    // Runs before the arguments are kept. It drops the callbacks of an earlier call to the same
    // method, so an answer reaches the latest one. When able is false the call fails without a
    // trace.
    bool note(const std::string& className, const std::string& method) {
        if (!able) return false;
        called = className + '.' + method;
        // The log keeps the class name without its package: a.b.Foo and bar become "Foo.bar ". A
        // name without dots is kept whole, since npos + 1 is 0.
        log += className.substr(className.rfind('.') + 1) + '.' + method + ' ';
        callbacks[method].clear();
        return true;
    }
    // at() throws if the method was never called or got no such callback, so a wrong expectation
    // doesn't pass unnoticed.
    void answer(const std::string& method, const char* words, std::size_t callback = 0) {
        callbacks.at(method).at(callback)(words);
    }
    /// To what was called last.
    void answer(const char* words) { answer(called.substr(called.rfind('.') + 1), words); }
    // Hands over the log and empties it, so the next look shows only newer calls.
    std::string took() { return std::exchange(log, ""); }

    bool able = true;
    // What a successful call returns on either system; set it before the call.
    Value number;
    std::string log, called;
    Value record;
    std::map<std::string, Value> records;
    std::map<std::string, std::vector<Callback>> callbacks;
};

struct RecordingDesktop : DesktopHost {
    // Writes into the log and callback of the RecordingDesktop through references, so the test can
    // read them there, and the desktop has to outlive the window.
    struct Window : PcPlatform {
        Window(std::string& log, Callback& nameHeard) : log(log), nameHeard(nameHeard) {}
        void windowHide() override { log += "hide "; }
        void windowShow() override { log += "show "; }
        void windowToTop() override { log += "top "; }
        void gameGame(Callback) override { log += "game over "; }
        void gamePay(const std::string& order, Callback) override { log += "pay " + order + ' '; }
        // Only this callback is kept for the test to call; those of gameGame and gamePay are
        // dropped.
        void gameUserAuthentic(Callback heard) override { nameHeard = std::move(heard); }
        bool isParameter() override { return false; }
        std::string& log;
        Callback& nameHeard;
    };
    std::unique_ptr<PcPlatform> createPlatform() override { return std::make_unique<Window>(log, nameHeard); }
    bool openPayment(const std::string& page) override { return pages.push_back(page), true; }
    void onSteamPay(std::function<void(const std::string&)> paid) override { steamPaid = std::move(paid); }

    std::string log;
    std::vector<std::string> pages;
    PcPlatform::Callback nameHeard, steamPaid;
};

/// A player on whatever channel the test names, with hosts and a web that write down what reaches them.
struct ChannelFixture : Connected {
    ChannelFixture() {
        accounts.setLastServerId("3", "赤壁");
        user.merge(Value::map({{"userid", 7}, {"nickname", "刘备"}, {"lvl", 12}}));
    }
    /// The channel was chosen when the game began.
    void on(const char* platform, Value id = "tarnwick") {
        // The platform is set first, so that it is already in place when the channel is replaced.
        host.platform = platform;
        channel.replace(std::move(id));
    }
    /// The web answers the oldest request.
    void reply(const char* body, int status = 200) {
        ASSERT_FALSE(waiting.empty());
        // The request leaves the queue before it is answered, because the answer may send another
        // one, which is then added to the queue.
        const auto done = std::move(waiting.front());
        waiting.pop_front();
        done({.status = status, .body = body, .error = 0, .reason = {}});
    }

    RecordingPhone phone;
    RecordingDesktop desktop;
    // Holds the latest request only, while waiting keeps the answers still owed for all of them,
    // oldest first.
    ink::HttpRequest sent;
    std::deque<ink::HttpClient::Done> waiting;
    const Surroundings surroundings{config,
                                    host,
                                    accounts,
                                    user,
                                    force,
                                    clock,
                                    bus,
                                    desk,
                                    phone,
                                    desktop,
                                    [this](ink::HttpRequest request, ink::HttpClient::Done done) {
                                        sent = std::move(request);
                                        waiting.push_back(std::move(done));
                                        return ink::HttpCall();
                                    }};
    // Comes last because members are built in the order of their declaration and destroyed in
    // reverse: what it is given exists before it and outlives it.
    HostChannel services{surroundings, loop};
};

}  // namespace shanhe
