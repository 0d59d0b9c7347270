/*
 * Answers questions about the distribution channel by comparing the current id with fixed lists.
 * The constructor picks the id from the host and keeps it in own_; replace() and restore() change
 * only id_, so answers worked out on demand follow a replacement, while hidesVip_ keeps what held
 * at construction. Some answers build on others: a store added to kStores can also change
 * keepsPlayersIn, hidesRecharge and hasArmyGroups.
 */
#include "core/Channel.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Host.h"

namespace shanhe {
namespace {

// The numbers aren't sorted (25711 stands before 2184), so the search has to be linear.
constexpr int kQuick[] = {0,    9,    12,   19,   27,   32,   51,   52,   90,   102,   131,  268,  313,  386,
                          425,  426,  447,  524,  525,  531,  605,  664,  680,  681,   716,  804,  811,  812,
                          837,  881,  921,  977,  1200, 1202, 1382, 1429, 1454, 1474,  1492, 1493, 1518, 1649,
                          1659, 1660, 1691, 1692, 1789, 1790, 1834, 1835, 1869, 1898,  1899, 1921, 1941, 1957,
                          2013, 2014, 2020, 2134, 2137, 2156, 2158, 2259, 2260, 25711, 2184, 926,  1034, 2185,
                          409,  508,  976,  1964, 1992, 2046, 2083, 2130, 2131, 2147,  2148, 2258};

// The order of the tests matters: a mac host gets "tarnwick" whatever channel is configured. On
// Windows the text "qihoopc" becomes the number 12, the form that kQuick and servesInGroup compare
// with.
ink::Value chosen(const Host& host) {
    constexpr char kOwn[] = "tarnwick";
    if (host.platform == "mac" || !host.channel) return kOwn;
    if (host.platform == "windows" && host.channel == ink::Value("qihoopc")) return 12;
    return host.channel;
}

}  // namespace

// is() reads id_, so hidesVip_ must stay declared after id_, and id_ after own_.
Channel::Channel(const Config& config, const Host& host)
    : config_(config), own_(chosen(host)), id_(own_), hidesVip_(!is("tarnwick") && !is("google")) {}

bool Channel::isAnyOf(std::initializer_list<ink::Value> ids) const {
    return std::ranges::find(ids, id_) != ids.end();
}

bool Channel::isQuick() const {
    return is("qqgame") || std::ranges::any_of(kQuick, [this](int id) { return is(id); });
}

bool Channel::signsInByQuick() const {
    return isQuick() || isAnyOf({4, 9999});
}

bool Channel::isOwn() const {
    return isAnyOf({"tarnwick", "pebblenine", "sorvane"});
}

bool Channel::isAbroad() const {
    return isAnyOf({"google", "appstore"});
}

bool Channel::sellsThroughStore(const ink::Value& channel) {
    static const ink::Value kStores[] = {"xiaomi", "vivo", "oppo", "appstore_cn", "aligames", 32, "taptap", 2258};
    return std::ranges::find(kStores, channel) != std::end(kStores);
}

bool Channel::keepsPlayersIn() const {
    return sellsThroughStore() && !is(2258);
}

// The stores narrow step by step: keepsPlayersIn drops 2258, this drops 32 and "taptap".
bool Channel::hidesRecharge() const {
    return keepsPlayersIn() && !isAnyOf({32, "taptap"});
}

bool Channel::servesInGroup() const {
    return isAnyOf({120, 12, 2258});
}

bool Channel::hasAccountControls() const {
    return isAbroad() || isAnyOf({"tarnwick", "appstore_cn"});
}

bool Channel::hasLogout() const {
    return isAnyOf({"tarnwick", "google", 32, 2258, "taptap"});
}

bool Channel::hasWeChat() const {
    return !isAbroad() && !is("appstore_cn");
}

// "taptap" needs its own entry, since hidesRecharge is false for it.
bool Channel::hasArmyGroups() const {
    return isQuick() || isAbroad() || hidesRecharge() ||
           isAnyOf({"tarnwick", "pebblenine", "pellicor", "dorurezede", "taptap"});
}

bool Channel::namesGroup() const {
    return isAbroad() || isAnyOf({"tarnwick", "pebblenine", "taptap"});
}

bool Channel::hidesClosingNotice() const {
    return isAnyOf({4, "dodivavizerez", "qqgame"});
}

bool Channel::prefersMonthCard() const {
    return isAnyOf({"google", "dorurezede"});
}

// The fallback works for each setting by itself, and only nil triggers it: a false in the
// channel's own table still wins over "all".
const ink::Value& Channel::setting(std::string_view name) const {
    const ink::Value& channels = config_["channels"];
    const ink::Value& own = channels[ink::Value::Key(text())][ink::Value::Key(name)];
    return own.isNil() ? channels["all"][ink::Value::Key(name)] : own;
}

}  // namespace shanhe
