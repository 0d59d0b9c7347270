#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "base/Value.h"

namespace shanhe {

class Config;
class Host;

/// The distribution channel, chosen at start: it decides how players sign in and pay, and which servers they reach.
/// Some are named by a text ("steam"), others by a number (32); the two never equal each other.
class Channel {
 public:
    Channel(const Config& config, const Host& host);

    const ink::Value& id() const { return id_; }
    std::string text() const { return id_.text(); }
    bool is(const ink::Value& id) const { return id_ == id; }
    bool isAnyOf(std::initializer_list<ink::Value> ids) const;
    /// An own account may move the player to the host's replacement channel, until he signs in anew.
    void replace(ink::Value id) { id_ = std::move(id); }
    void restore() { id_ = own_; }

    /// Whether the aggregated channel service signs players in here.
    bool isQuick() const;
    /// VIP marks show on the maker's own channel and on google alone.
    bool hidesVip() const { return hidesVip_; }

    /// A setting of this channel, or the one that holds for all.
    const ink::Value& setting(std::string_view name) const;
    /// The game's title here.
    std::string gameName() const { return setting("gamename").text(); }

 private:
    const Config& config_;
    const ink::Value own_;
    ink::Value id_;
    bool hidesVip_ = false;
};

/// Marks a name that only the channels' services read. All words for players stand in data/text.
constexpr const char* reported(const char* name) {
    return name;
}

}  // namespace shanhe
