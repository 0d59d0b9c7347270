#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "server/world/Action.h"

namespace shanhe::server {

/// A player's request under way.
struct Call {
    Action& action;
    World& world;
    Player& player;
    /// "fubenroom#start"
    const std::string& name;
    const Value& data;
    /// The channel that the client runs on.
    std::string qudao = {};
    /// Replies that go before the one that the feature gives.
    std::vector<Value> earlier = {};

    /// Another player, or what a feature keeps for all, to change it: after refused() or an exception nothing has
    /// changed there either.
    Player& edit(const Player& other) { return action.edit(other); }
    Value& edit(const std::string& feature) { return action.edit(feature); }
    /// Sends {name, data} to anybody who is in the game. The player himself gets it after the reply.
    void tell(const Player& other, Value message) { action.tell(other, std::move(message)); }
};

/// Changes the player and gives the reply's `data`, or nil for a request that messages answer. What changed is told
/// by itself; after refused() or an exception nothing has changed.
using Feature = Value (*)(Call&);
/// What a feature does by itself, on the server's clock: it runs several times a second and looks whether something is
/// due. The clock may have jumped by days, also over what should have happened meanwhile.
using Clockwork = void (*)(Action&);

struct Features {
    Feature& operator[](const std::string& request) { return requests[request]; }

    std::map<std::string, Feature, std::less<>> requests;
    std::map<std::string, Clockwork> clockworks;
};

/// The reply of a request that can't be granted; the client shows the text "E" and the code.
Value refused(int code);

inline constexpr int kBroken = 500;
inline constexpr int kNotKept = 507;
inline constexpr int kNoRole = 1006;
inline constexpr int kNameTaken = 1005;
inline constexpr int kNoYuanbao = 2001;
inline constexpr int kNoCoin = 2002;
inline constexpr int kNoJianghun = 2003;
inline constexpr int kNoMaterial = 2004;
inline constexpr int kNoStamina = 2005;
inline constexpr int kNoMoreToday = 2006;
inline constexpr int kClosed = 2007;
inline constexpr int kAlreadyTaken = 2008;
inline constexpr int kNoTokens = 2009;
inline constexpr int kTwoTokens = 2010;
inline constexpr int kTokensDiffer = 2011;
inline constexpr int kHighestToken = 2012;
inline constexpr int kHasAlready = 2013;
inline constexpr int kHighest = 2014;
inline constexpr int kResting = 2021;
inline constexpr int kNotBegun = 2022;
inline constexpr int kNotYet = 2023;
inline constexpr int kEventOver = 2025;
inline constexpr int kRudeWords = 2041;
inline constexpr int kNoGroup = 2042;
/// Whom the request names has deleted his account.
inline constexpr int kPlayerGone = 2050;
inline constexpr int kRankChanged = 16001;
inline constexpr int kNoTeam = 2018;
inline constexpr int kNoCurrency = 2019;
inline constexpr int kNoHunling = 2020;
inline constexpr int kNoCardTickets = 2026;
inline constexpr int kNoSkillTickets = 2027;

/// What a request names. A client never names what the player lacks.
template <typename Record>
const Record& owned(const Record* record) {
    if (!record) throw std::runtime_error("the player has no such thing");
    return *record;
}

/// What the server can do, by the name of the request.
const Features& allFeatures();

}  // namespace shanhe::server
