#pragma once

#include <functional>
#include <string>

#include "channels/PhoneBridge.h"
#include "channels/Surroundings.h"
#include "core/LoginType.h"

namespace shanhe {

/// The phone stores' own libraries, and those of Google, Facebook and WeChat. What asks for an answer says whether the
/// phone could be asked at all; when it couldn't, no answer comes.
class StoreLibraries {
 public:
    explicit StoreLibraries(const Surroundings& around) : around_(around), bridge_(around.host, around.phone) {}

    using Answer = std::function<void(const std::string& answer)>;

    bool signIn(LoginType kind, Answer done) const;
    bool signOut(LoginType kind, Answer done) const;
    /// The library answers "ok" when the player wants to leave.
    bool exitGame(Answer done) const;
    /// The player has agreed to the terms of Xiaomi's library; it wants that before any sign-in.
    void xiaomiSdkAgree() const;
    /// Only pellicor's library has to be started with the program.
    void initTavrelSDK(Answer ready) const;

    enum class RoleEvent { login = 1, created = 2, levelUp = 3 };
    /// Only pellicor's library wants it.
    void tavrelSdkSubmitGameRoleData(RoleEvent event) const;

 private:
    bool ask(const char* method, std::vector<PhoneBridge::Argument> arguments, const char* signature) const;
    /// What happens when the player signs out inside the library.
    PhoneBridge::Listener signedOut(LoginType kind) const;

    const Surroundings& around_;
    const PhoneBridge bridge_;
};

}  // namespace shanhe
