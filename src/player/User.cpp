/*
 * Keeps the player's account fields and fills them by name from server records. A table maps each
 * known name to a member, so set() and get() need no code for a single field; unknown names go to
 * a separate map. The rest works out amounts from the fields, the rules and the server clock, such
 * as tili, which isn't stored as a number but follows from the time at which it will be full.
 */
#include "player/User.h"

#include <algorithm>
#include <map>
#include <variant>

#include "core/ServerClock.h"
#include "rules/Rules.h"

namespace shanhe {

using ink::Value;

namespace {

// One point of tili comes back in this time.
constexpr int kSecondsPerTili = 300;

using Field = std::variant<int PlayerAccount::*, std::int64_t PlayerAccount::*, std::string PlayerAccount::*>;

// A field missing here still goes through set() and get(), but lands in others_ and leaves the
// member of PlayerAccount unchanged.
const std::map<std::string, Field> kFields{
    {"userid", &PlayerAccount::userid},
    {"nickname", &PlayerAccount::nickname},
    {"qudao", &PlayerAccount::qudao},
    {"avatar", &PlayerAccount::avatar},
    {"regtime", &PlayerAccount::regtime},
    {"lvl", &PlayerAccount::lvl},
    {"exp", &PlayerAccount::exp},
    {"vip", &PlayerAccount::vip},
    {"vipexp", &PlayerAccount::vipexp},
    {"hidevip", &PlayerAccount::hidevip},
    {"tiliend", &PlayerAccount::tiliend},
    {"fujiatili", &PlayerAccount::fujiatili},
    {"yuanbao", &PlayerAccount::yuanbao},
    {"coin", &PlayerAccount::coin},
    {"jianghun", &PlayerAccount::jianghun},
    {"kawanneng", &PlayerAccount::kawanneng},
    {"jiwanneng", &PlayerAccount::jiwanneng},
    {"kaquan", &PlayerAccount::kaquan},
    {"jinengquan", &PlayerAccount::jinengquan},
    {"ttbi", &PlayerAccount::ttbi},
    {"pvpcoin", &PlayerAccount::pvpcoin},
    {"yuanzhengbi", &PlayerAccount::yuanzhengbi},
    {"gongxian", &PlayerAccount::gongxian},
    {"tianshu", &PlayerAccount::tianshu},
    {"jinjiedan", &PlayerAccount::jinjiedan},
    {"tianmingshi", &PlayerAccount::tianmingshi},
    {"xiaohaoyuanbao", &PlayerAccount::xiaohaoyuanbao},
    {"xiaohaohunling", &PlayerAccount::xiaohaohunling},
    {"hunling", &PlayerAccount::hunling},
    {"hunlingbuy", &PlayerAccount::hunlingbuy},
    {"hunlingreq", &PlayerAccount::hunlingreq},
    {"bpid", &PlayerAccount::bpid},
    {"bpname", &PlayerAccount::bpname},
    {"name", &PlayerAccount::bpname},  // as the group's own page tells it
};

// The overload is chosen by the member's type. The present value is handed in as the fallback for
// the conversion.
void read(const Value& value, int& field) {
    field = value.toInt(field);
}
void read(const Value& value, std::int64_t& field) {
    field = value.integer(field);
}
void read(const Value& value, std::string& field) {
    field = value.text(field);
}

}  // namespace

User::User(const ServerClock& clock, const Rules& rules) : clock_(clock), rules_(rules) {
    reset();
}

void User::reset() {
    // Assigns only the base part, so the references to the clock and the rules stay.
    static_cast<PlayerAccount&>(*this) = {};
    // Full from this moment on: with tiliend at the present time, nothing is missing.
    regtime = tiliend = ostime();
    others_ = Value::map();
}

void User::merge(const Value& userinfo) {
    userinfo.each([this](const Value::Key& key, const Value& value) { set(key.text(), value); });
}

void User::set(const std::string& field, const Value& value) {
    // A nil value leaves the field as it was, rather than emptying it.
    if (value.isNil()) return;
    const auto known = kFields.find(field);
    if (known == kFields.end()) {
        others_.set(field, value);
    } else {
        // The variant holds a pointer to a member, and visiting it calls the read() that fits an
        // int, a 64-bit number or a text.
        std::visit([&](auto member) { read(value, this->*member); }, known->second);
    }
}

Value User::get(const std::string& field) const {
    const auto known = kFields.find(field);
    if (known == kFields.end()) return others_[field];
    return std::visit([this](auto member) { return Value(this->*member); }, known->second);
}

std::int64_t User::ostime() const {
    return clock_.now();
}

// The seconds until tili is full, as a negative number: 700 seconds before tiliend it gives -700,
// and from tiliend on 0.
std::int64_t User::tiliman() const {
    return std::min<std::int64_t>(0, ostime() - tiliend);
}

// With 700 seconds left, the next point comes in 100. Gives 0 when tili is full, and also at exact
// multiples of 300.
std::int64_t User::nexttili() const {
    return -tiliman() % kSecondsPerTili;
}

int User::caltili() const {
    // Rounded up, since a point still under way is missing: 700 seconds give (700 + 299) / 300 =
    // 3, and a single second gives 1.
    const auto missing = (-tiliman() + kSecondsPerTili - 1) / kSecondsPerTili;
    return fujiatili + rules_.constant.tiliTequan(vip) + rules_.constant.integer("BASE_TILI") -
           static_cast<int>(missing);
}

std::int64_t User::gethunling() const {
    // Whole tens only: 1259 spent yuanbao count as 125. With 20 used and 5 extra, the result is
    // 110.
    return xiaohaoyuanbao / 10 - xiaohaohunling + hunling;
}

std::int64_t User::gethunlingreq() const {
    // Integer division, so only full lots count: if the rule says 10, then 35 bought and 1 claimed
    // leave 3 - 1 = 2. The rule's number must not be 0.
    return hunlingbuy / rules_.constant.integer("HUNXIA_TOTALBONUS_COUNT") - hunlingreq;
}

}  // namespace shanhe
