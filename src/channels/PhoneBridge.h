#pragma once

#include "channels/PhoneHost.h"

namespace shanhe {

class Host;

/// The way from the game to the phone's libraries. A call that fails is logged, and its callers go on; a callback that
/// never comes leaves them waiting.
class PhoneBridge {
 public:
    PhoneBridge(const Host& host, PhoneHost& phone) : host_(host), phone_(phone) {}

    using Callback = PhoneHost::Callback;
    /// A callback that the phone may call again and again, as long as the program runs.
    struct Listener {
        explicit Listener(Callback call) : call(std::move(call)) {}
        Callback call;
    };
    /// Of a plain callback only the first answer counts.
    using Argument = std::variant<ink::Value, Callback, Listener>;

    /// A static method of "AppActivity", "QuickSdkWrapper", "talkingdata.talkingData" or "appsflyer.LogEvent". The
    /// signature is the method's own, "(Ljava/lang/String;I)V"; a callback counts as a whole number there.
    std::optional<ink::Value> callAndroid(const std::string& className, const std::string& method,
                                          std::vector<Argument> arguments, const std::string& signature) const;
    std::optional<ink::Value> callIos(const std::string& method, std::map<std::string, Argument> arguments) const;

 private:
    const Host& host_;
    PhoneHost& phone_;
};

}  // namespace shanhe
