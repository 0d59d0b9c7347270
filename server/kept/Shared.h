#pragma once

#include <map>
#include <string>
#include <utility>

#include "base/Value.h"

namespace shanhe::server {

using ink::Value;

class Storage;

/// What features keep for all players together: one value for each, in a file of its own.
class Shared {
 public:
    explicit Shared(const Storage& storage);

    /// Nil for a feature that has kept nothing yet.
    const Value& operator[](const std::string& feature) const;
    /// To change it; only an Action does, which undoes and stores it.
    Value& at(const std::string& feature) { return values_[feature]; }
    /// Name and content.
    std::pair<std::string, std::string> file(const std::string& feature) const;

 private:
    std::map<std::string, Value> values_;
};

}  // namespace shanhe::server
