#include "channels/PhoneBridge.h"

#include <memory>
#include <utility>

#include "base/Log.h"
#include "core/Host.h"

namespace shanhe {
namespace {

constexpr char kIosController[] = "AppController";

/// Libraries repeat themselves: a second answer would sign the player in twice.
PhoneBridge::Callback once(PhoneBridge::Callback callback) {
    return [waiting = std::make_shared<PhoneBridge::Callback>(std::move(callback))](const std::string& answer) {
        if (const auto call = std::exchange(*waiting, nullptr))
            ink::guarded("an answer of the phone", [&] { call(answer); });
    };
}

void guard(PhoneBridge::Argument& argument) {
    if (auto* callback = std::get_if<PhoneBridge::Callback>(&argument)) *callback = once(std::move(*callback));
}

std::optional<ink::Value> checked(std::optional<ink::Value> result, const std::string& className,
                                  const std::string& method) {
    if (!result) ink::log::warning("the phone has no ", className, '.', method);
    return result;
}

}  // namespace

std::optional<ink::Value> PhoneBridge::callAndroid(const std::string& className, const std::string& method,
                                                   std::vector<Argument> arguments,
                                                   const std::string& signature) const {
    for (Argument& argument : arguments) guard(argument);
    return checked(phone_.callAndroid(host_.androidPackage + '.' + className, method, arguments, signature), className,
                   method);
}

std::optional<ink::Value> PhoneBridge::callIos(const std::string& method,
                                               std::map<std::string, Argument> arguments) const {
    for (auto& [name, argument] : arguments) guard(argument);
    return checked(phone_.callIos(kIosController, method, arguments), kIosController, method);
}

}  // namespace shanhe
