#pragma once

#include <functional>
#include <optional>
#include <string>

#include "channels/PhoneBridge.h"
#include "channels/Surroundings.h"

namespace shanhe {

class Analytics;

/// The aggregated channel service: one library in the phone host that speaks for many distribution channels. What asks
/// for an answer says whether the phone could be asked at all; when it couldn't, no answer comes.
class QuickSdk {
 public:
    QuickSdk(const Surroundings& around, const Analytics& analytics)
        : around_(around), analytics_(analytics), bridge_(around.host, around.phone) {}

    using Answer = std::function<void(const ink::Value& answer)>;

    /// Hears from now on what the library does by itself: it signs the player out, changes his account or ends the
    /// game.
    void quickSdkInit() const;
    bool quickSdkLogin(Answer callback) const;
    bool quickSdkLogout(Answer callback) const;
    bool quickSdkExitGame(Answer callback) const;
    /// The number of the channel that the library speaks for; 0 when nobody knows.
    int quickSdkChannel() const;
    bool quickSdkPay(const ink::Value& payInfo, std::function<void(const std::string&)> callback) const;
    void quickSdkUploadGameRoleInfo(bool isCreateRole) const;

 private:
    using Arguments = std::vector<PhoneBridge::Argument>;

    /// Only the channels that the library serves may reach it.
    std::optional<ink::Value> callQuickSdkAndroid(Arguments arguments, const char* signature, const char* method) const;
    bool ask(const char* android, const char* ios, Answer callback) const;
    ink::Value getUserBaseInfo() const;
    /// The same for payments on iOS, every value as text.
    ink::Value getUserInfoStr() const;

    const Surroundings& around_;
    const Analytics& analytics_;
    const PhoneBridge bridge_;
};

}  // namespace shanhe
