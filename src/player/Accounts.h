#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "player/SavedAccount.h"

namespace ink {
class Clock;
}

namespace shanhe {

class Credentials;
class Database;
struct Switches;
class User;

/// What this device remembers between runs: the account last used, one entry for each account used here, and the
/// player's switches. Every change is stored at once.
class Accounts {
 public:
    /// `device` is the platform's name, "android" or "windows".
    Accounts(Database& database, const Credentials& credentials, const User& user, const Switches& switches,
             const ink::Clock& clock, std::string device);

    /// The saved account and server. Empty fields on a new device.
    const SavedAccount& userInfoLast() const { return last_; }
    /// Names the saved account on the saved server.
    std::string role() const { return last_.id + "_" + last_.serverId; }

    struct SignIn {
        std::string id;
        std::string password;
        std::optional<LoginType> platform = {};
        // Those not given stay as they were saved.
        std::optional<std::string> nickname = {};
        std::optional<std::string> avatar = {};
        std::optional<std::string> email = {};
    };
    void setLastUser(const SignIn& signIn);
    /// Forgets who signed in; the server stays.
    void clearUserIfo();
    /// Forgets the saved account with all that it did here, on every server.
    void eraseUser();
    /// Under the role and this word stands who plays it: his chat lines are kept under his userid.
    static constexpr const char* kUserid = "userid";
    void setLastServerId(const std::string& id, const std::string& name);

    void registerNewUser(const std::string& id);
    /// When the saved account was first used here.
    std::optional<std::int64_t> getRegisterTime() const;
    bool isTodayRegister() const;
    /// Whether the account has yet to do something for the first time.
    bool getFirstUmengEvent(const std::string& name) const;
    void clearFirstUmengEvent(const std::string& name);

    /// The battle speed chosen on this server, a step of kFightSpeeds.
    int getSpeed() const;
    void setSpeed(int step);
    int getMinSpeed() const;
    int getMaxSpeed() const;
    /// A speed unlocked and not announced yet.
    std::optional<int> getUnlockSpeed() const;
    void setUnlockSpeed(std::optional<int> step = {});

    bool isAudioBGMOn() const { return music_; }
    bool isAudioEffectOn() const { return effects_; }
    void setAudioBGM(bool on = true);
    void setAudioEffect(bool on = true);
    /// Whoever plays music and sounds takes the volume from here, now and after every change.
    using Volume = std::function<void(float)>;
    void playThrough(Volume music, Volume effects);

    /// Whether others may ask for a trade.
    bool isTradeOn() const { return trade_; }
    void setTrade(bool on = true);
    bool hasAgreedToTerms() const { return terms_; }
    void checkTerms(bool agreed);

    /// Whether the test servers are used. Whoever changes it then works the endpoints out anew.
    bool isTest() const { return test_; }
    void setNetwork(bool test = false);

 private:
    void storeLast();
    void storeAll();
    const LocalAccount* current() const;
    /// Made when the saved account has none.
    LocalAccount& currentForChange();
    void applyVolumes() const;

    Database& database_;
    const Credentials& credentials_;
    const User& user_;
    const Switches& switches_;
    const ink::Clock& clock_;
    std::string device_;

    SavedAccount last_;
    std::vector<LocalAccount> all_;
    bool music_ = true;
    bool effects_ = true;
    bool trade_ = true;
    bool terms_ = false;
    bool test_ = false;
    Volume musicVolume_;
    Volume effectsVolume_;
};

}  // namespace shanhe
