/*
 * Passes calls to the phone host after wrapping their arguments: values go through unchanged,
 * while callbacks get a cover that runs them through `hand`. Both `callAndroid` and `callIos` take
 * this path, log a warning when the host returned nothing, and give that empty result to the
 * caller.
 */
#include "channels/PhoneBridge.h"

#include <memory>
#include <utility>

#include "base/Log.h"
#include "core/Host.h"

namespace shanhe {
namespace {

constexpr char kIosController[] = "AppController";

void hand(const PhoneBridge::Callback& call, const std::string& answer) {
    ink::guarded("an answer of the phone", [&] { call(answer); });
}

PhoneHost::Argument guard(PhoneBridge::Argument argument) {
    if (auto* value = std::get_if<ink::Value>(&argument)) return std::move(*value);
    if (auto* listener = std::get_if<PhoneBridge::Listener>(&argument))
        return PhoneHost::Callback(
            [call = std::move(listener->call)](const std::string& answer) { hand(call, answer); });
    // Libraries repeat themselves: a second answer would sign the player in twice.
    auto waiting = std::make_shared<PhoneBridge::Callback>(std::get<PhoneBridge::Callback>(std::move(argument)));
    // The callback is moved out before it runs, so a second answer finds nothing, even one that
    // comes while the first is being handled. The pointer is shared because copies of this
    // function must all see the callback spent.
    return PhoneHost::Callback([waiting](const std::string& answer) {
        if (const auto call = std::exchange(*waiting, nullptr)) hand(call, answer);
    });
}

std::optional<ink::Value> checked(std::optional<ink::Value> result, const std::string& className,
                                  const std::string& method) {
    // Only a missing result counts as a failure; a returned value that is false or zero passes
    // without a warning.
    if (!result) ink::log::warning("the phone has no ", className, '.', method);
    return result;
}

}  // namespace

std::optional<ink::Value> PhoneBridge::callAndroid(const std::string& className, const std::string& method,
                                                   std::vector<Argument> arguments,
                                                   const std::string& signature) const {
    std::vector<PhoneHost::Argument> guarded;
    for (Argument& argument : arguments) guarded.push_back(guard(std::move(argument)));
    return checked(phone_.callAndroid(host_.androidPackage + '.' + className, method, guarded, signature), className,
                   method);
}

std::optional<ink::Value> PhoneBridge::callIos(const std::string& method,
                                               std::map<std::string, Argument> arguments) const {
    std::map<std::string, PhoneHost::Argument> guarded;
    for (auto& [name, argument] : arguments) guarded.emplace(name, guard(std::move(argument)));
    return checked(phone_.callIos(kIosController, method, guarded), kIosController, method);
}

}  // namespace shanhe
