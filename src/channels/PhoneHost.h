#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "base/Value.h"

namespace shanhe {

/// The program that carries the game on a phone, with the channels' libraries in it. Where there is none, as on a
/// desktop, every call fails.
class PhoneHost {
 public:
    virtual ~PhoneHost() = default;

    /// Called on the main thread, mostly with JSON text.
    using Callback = std::function<void(const std::string& answer)>;
    using Argument = std::variant<ink::Value, Callback>;

    /// What the method returned; nothing when the host can't call it.
    virtual std::optional<ink::Value> callAndroid(const std::string&, const std::string&, const std::vector<Argument>&,
                                                  const std::string&) {
        return {};
    }
    virtual std::optional<ink::Value> callIos(const std::string&, const std::string&,
                                              const std::map<std::string, Argument>&) {
        return {};
    }
};

}  // namespace shanhe
