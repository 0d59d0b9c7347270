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
    /// An own account may move the player to the host's replacement channel, until he signs in anew.
    void replace(ink::Value id) { id_ = std::move(id); }
    void restore() { id_ = own_; }

    /// A channel of the aggregated service's own list.
    bool isQuick() const;
    /// Whether that service signs players in here and takes their payments.
    bool signsInByQuick() const;
    /// VIP marks show on the maker's own channel and on google alone.
    bool hidesVip() const { return hidesVip_; }
    /// The maker's own channels, which sell by themselves.
    bool isOwn() const;
    /// The stores of players who read traditional texts.
    bool isAbroad() const;

    /// Stores that sell the game want no offers beside theirs.
    bool sellsThroughStore() const { return sellsThroughStore(id_); }
    static bool sellsThroughStore(const ink::Value& channel);
    /// Most of them want players led to no recharge and no community either.
    bool keepsPlayersIn() const;
    /// Some don't even want to see the way to the recharge.
    bool hidesRecharge() const;
    /// Whether the customer service is met in a chat group.
    bool servesInGroup() const;

    bool hasAccountControls() const;
    bool hasLogout() const;
    bool hasWeChat() const;
    bool hasArmyGroups() const;
    /// Whether the log-in form names the players' group.
    bool namesGroup() const;
    bool hidesClosingNotice() const;
    bool prefersMonthCard() const;

    /// A setting of this channel, or the one that holds for all.
    const ink::Value& setting(std::string_view name) const;
    /// The game's title here.
    std::string gameName() const { return setting("gamename").text(); }

 private:
    bool isAnyOf(std::initializer_list<ink::Value> ids) const;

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
