/*
 * Keeps the device's account data in memory and writes it to the database as JSON. The constructor
 * loads it all; afterwards storeLast() rewrites the last account and storeAll() the whole list of
 * local accounts. What is asked about "the account" goes through current(), which looks last_.id
 * up in that list, and speeds are further split by last_.serverId. A new sign-in or server
 * therefore changes what the getters answer without any copying.
 */
#include "player/Accounts.h"

#include <algorithm>
#include <ctime>

#include "base/Clock.h"
#include "base/Log.h"
#include "core/Numbers.h"
#include "core/Switches.h"
#include "player/BattleSpeeds.h"
#include "player/Credentials.h"
#include "player/Database.h"
#include "player/User.h"

namespace shanhe {

using ink::Value;

namespace {

// Keys in the database. Under another name, what a device has already stored would no longer be
// found.
constexpr auto kLastUser = "LAST_USER";
constexpr auto kAllUsers = "ALL_USER";
constexpr auto kMusic = "AUDIO_BGM";
constexpr auto kEffects = "AUDIO_EFFECT";
constexpr auto kTrade = "TRADE";
constexpr auto kNetwork = "NETWORK";
constexpr auto kTerms = "AGREE_TERMS";

// Tells "nothing chosen on this server" apart from any stored step.
std::optional<int> find(const std::map<std::string, int>& steps, const std::string& server) {
    const auto step = steps.find(server);
    if (step == steps.end()) return {};
    return step->second;
}

}  // namespace

Accounts::Accounts(Database& database, const Credentials& credentials, const User& user, const Switches& switches,
                   const ink::Clock& clock, std::string device)
    : database_(database),
      credentials_(credentials),
      user_(user),
      switches_(switches),
      clock_(clock),
      device_(std::move(device)) {
    const auto read = [&](const char* key) { return ink::parseJsonOr(database_.getValue(key).value_or("null")); };
    // Anything but a stored boolean gives the default, so a missing or damaged entry doesn't read
    // as off.
    const auto flag = [&](const char* key, bool otherwise) {
        const auto value = read(key);
        return value.isBool() ? static_cast<bool>(value) : otherwise;
    };
    last_ = SavedAccount::from(read(kLastUser), credentials_);
    read(kAllUsers).each([&](const Value::Key&, const Value& entry) { all_.push_back(LocalAccount::from(entry)); });
    music_ = flag(kMusic, true);
    effects_ = flag(kEffects, true);
    trade_ = flag(kTrade, true);
    test_ = flag(kNetwork, false);
    terms_ = flag(kTerms, false);
}

// Id, password and platform are replaced even when the platform is not given; the other three only
// when they are. The saved server isn't touched.
void Accounts::setLastUser(const SignIn& signIn) {
    last_.id = signIn.id;
    last_.password = signIn.password;
    last_.platform = signIn.platform;
    if (signIn.nickname) last_.nickname = *signIn.nickname;
    if (signIn.avatar) last_.avatar = *signIn.avatar;
    if (signIn.email) last_.email = *signIn.email;
    storeLast();
}

// Starts from a fresh SavedAccount, so any field not copied here is forgotten, including one added
// to the struct later.
void Accounts::clearUserIfo() {
    SavedAccount nobody;
    nobody.serverId = last_.serverId;
    nobody.serverName = last_.serverName;
    last_ = nobody;
    storeLast();
}

// Needs last_.id up to the end, so clearUserIfo(), which empties it, comes last.
void Accounts::eraseUser() {
    for (const std::string& key : database_.keys(last_.id + "_")) {
        // The keys begin with role(): for the account "ann", the key "ann_3:userid" leaves the
        // entry "3:userid" and the server "3". The key "ann_b_3:userid" of the account "ann_b"
        // leaves "b_3", which the underscore gives away.
        const std::string entry = key.substr(last_.id.size() + 1), server = entry.substr(0, entry.find(':'));
        // That is another account, whose name begins the same.
        if (server.find('_') != server.npos) continue;
        // Chat lines are stored under server and userid, not under the account's name. If this
        // entry holds 77 for server 3, the keys beginning with "3:77:" go. It must be read before
        // it is deleted itself below.
        if (entry == ink::join(server, ':', kUserid)) {
            const auto userid = database_.getValue(key).value_or("");
            for (const std::string& line : database_.keys(ink::join(server, ':', userid, ':')))
                database_.delValue(line);
        }
        database_.delValue(key);
    }
    std::erase_if(all_, [this](const LocalAccount& account) { return account.id == last_.id; });
    storeAll();
    clearUserIfo();
}

// This also changes role() and the server under which speeds are looked up; those chosen on the
// former server stay in the account's entry.
void Accounts::setLastServerId(const std::string& id, const std::string& name) {
    last_.serverId = id;
    last_.serverName = name;
    storeLast();
}

void Accounts::registerNewUser(const std::string& id) {
    all_.push_back(LocalAccount::made(id, clock_.unixSeconds()));
    storeAll();
}

std::optional<std::int64_t> Accounts::getRegisterTime() const {
    if (const auto* account = current()) return account->timeRegister;
    return {};
}

bool Accounts::isTodayRegister() const {
    const auto time = getRegisterTime();
    if (!time) return false;
    const auto then = localDate(*time);
    const auto today = localDate(clock_.unixSeconds());
    // Compares calendar days in local time, not 24 hours: an account registered at 23:59 is no
    // longer today's two minutes later.
    return then.tm_year == today.tm_year && then.tm_yday == today.tm_yday;
}

bool Accounts::getFirstUmengEvent(const std::string& name) const {
    const auto* account = current();
    // The set holds what is still to be done, so a name is taken out when it happens. An account
    // without an entry gives false.
    return account && account->firsts.contains(name);
}

void Accounts::clearFirstUmengEvent(const std::string& name) {
    for (auto& account : all_) {
        if (account.id == last_.id) account.firsts.erase(name);
    }
}

// A stored step is used only if kFightSpeeds has it and marks it valid; otherwise the normal
// speed, 9, is given. With publish off the stored choice isn't looked at.
int Accounts::getSpeed() const {
    if (!switches_.publish) return kDeveloperSpeed;
    const auto* account = current();
    const int step = account ? find(account->speeds, last_.serverId).value_or(kNormalSpeed) : kNormalSpeed;
    const bool exists = step >= 1 && step <= static_cast<int>(kFightSpeeds.size());
    // Steps count from 1 and rows from 0. The range check has to come first, since step 0 would
    // turn into a huge index.
    return exists && kFightSpeeds[static_cast<std::size_t>(step - 1)].valid ? step : kNormalSpeed;
}

void Accounts::setSpeed(int step) {
    currentForChange().speeds[last_.serverId] = step;
    storeAll();
}

int Accounts::getMinSpeed() const {
    // A VIP's slowest speed doesn't depend on the level.
    const auto step =
        user_.vip > 0 ? firstSpeed(&FightSpeed::vip, user_.vip) : firstSpeed(&FightSpeed::level, user_.lvl);
    return step.value_or(kNormalSpeed);
}

int Accounts::getMaxSpeed() const {
    const int byVip = user_.vip > 0 ? lastSpeed(&FightSpeed::vip, user_.vip).value_or(kNormalSpeed) : kNormalSpeed;
    // The better of the two ways to unlock counts. Without VIP the first side is 9, so the result
    // is then at least 9 whatever the level.
    return std::max(byVip, lastSpeed(&FightSpeed::level, user_.lvl).value_or(kNormalSpeed));
}

std::optional<int> Accounts::getUnlockSpeed() const {
    const auto* account = current();
    return account ? find(account->unlockSpeeds, last_.serverId) : std::nullopt;
}

// Called without a step, it forgets the one waiting on this server and leaves those of other
// servers.
void Accounts::setUnlockSpeed(std::optional<int> step) {
    auto& steps = currentForChange().unlockSpeeds;
    if (step) {
        steps[last_.serverId] = *step;
    } else {
        steps.erase(last_.serverId);
    }
    storeAll();
}

void Accounts::setAudioBGM(bool on) {
    music_ = on;
    database_.store(kMusic, ink::toJson(on));
    applyVolumes();
}

void Accounts::setAudioEffect(bool on) {
    effects_ = on;
    database_.store(kEffects, ink::toJson(on));
    applyVolumes();
}

void Accounts::playThrough(Volume music, Volume effects) {
    musicVolume_ = std::move(music);
    effectsVolume_ = std::move(effects);
    applyVolumes();
}

void Accounts::applyVolumes() const {
    // Music plays at half volume when on. Off is told as volume 0, not as a stop. Until
    // playThrough() is called there is nobody to tell.
    if (musicVolume_) musicVolume_(music_ ? 0.5f : 0);
    if (effectsVolume_) effectsVolume_(effects_ ? 1 : 0);
}

void Accounts::setTrade(bool on) {
    trade_ = on;
    database_.store(kTrade, ink::toJson(on));
}

void Accounts::checkTerms(bool agreed) {
    terms_ = agreed;
    database_.store(kTerms, ink::toJson(agreed));
}

void Accounts::setNetwork(bool test) {
    // Saves a write when nothing changes.
    if (test == test_) return;
    test_ = test;
    database_.store(kNetwork, ink::toJson(test));
}

void Accounts::storeLast() {
    // Written with the same credentials_ that the constructor reads it back with.
    database_.store(kLastUser, ink::toJson(last_.value(credentials_, device_)));
}

void Accounts::storeAll() {
    auto list = Value::list();
    for (const auto& account : all_) list.add(account.value());
    database_.store(kAllUsers, ink::toJson(list));
}

// Gives null when the saved account has no entry, as on a new device; callers must check. The
// first entry with the id counts.
const LocalAccount* Accounts::current() const {
    const auto account = std::ranges::find(all_, last_.id, &LocalAccount::id);
    return account == all_.end() ? nullptr : &*account;
}

// The reference points into all_, so it holds only until an account is added or erased. Use it at
// once, as the speed setters do.
LocalAccount& Accounts::currentForChange() {
    if (!current()) registerNewUser(last_.id);
    return *std::ranges::find(all_, last_.id, &LocalAccount::id);
}

}  // namespace shanhe
