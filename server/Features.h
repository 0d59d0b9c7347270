#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "server/Player.h"

namespace shanhe::server {

struct World;

/// A player's request under way.
struct Call {
    World& world;
    Player& player;
    /// "fubenroom#start"
    const std::string& name;
    const Value& data;
    /// The channel that the client runs on.
    std::string qudao;
    /// Replies that go before the one that the feature gives.
    std::vector<Value> earlier = {};
    /// Messages of other names, which follow the reply: {name, data}.
    std::vector<Value> messages = {};
};

/// Changes the player and gives the reply's `data`, or nil for a request that `messages` answer. What changed is told
/// by itself; after refused() or an exception nothing has changed.
using Feature = Value (*)(Call&);
using Features = std::map<std::string, Feature, std::less<>>;

/// The reply of a request that can't be granted; the client shows the text "E" and the code.
Value refused(int code);

inline constexpr int kBroken = 500;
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
inline constexpr int kHasAlready = 2013;
inline constexpr int kHighest = 2014;
inline constexpr int kNoTeam = 2018;
inline constexpr int kNoCurrency = 2019;
inline constexpr int kNoHunling = 2020;

/// What a request names. A client never names what the player lacks.
template <typename Record>
const Record& owned(const Record* record) {
    if (!record) throw std::runtime_error("the player has no such thing");
    return *record;
}

/// What the server can do, by the name of the request.
const Features& allFeatures();

// One for each file of features/.
void addHeartbeat(Features& features);
void addLogin(Features& features);
void addLoading(Features& features);
void addGuild(Features& features);
void addProfile(Features& features);
void addTutorial(Features& features);
void addCards(Features& features);
void addSkills(Features& features);
void addEqups(Features& features);
void addBadges(Features& features);
void addTeams(Features& features);
void addCampaign(Features& features);
void addSweeps(Features& features);
void addReplays(Features& features);
void addSparring(Features& features);
void addStamina(Features& features);
void addTasks(Features& features);
void addTravels(Features& features);
void addExpedition(Features& features);
void addExchange(Features& features);
void addStore(Features& features);
void addVipGifts(Features& features);
void addSoulBox(Features& features);

}  // namespace shanhe::server
