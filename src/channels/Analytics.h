#pragma once

#include <string>

#include "channels/PhoneBridge.h"
#include "channels/Surroundings.h"

namespace shanhe {

/// Tells two outside services on Android what the player does: TalkingData on every channel, AppsFlyer on google alone.
/// Elsewhere nothing is told. A service that can't be told is no reason to stop.
class Analytics {
 public:
    explicit Analytics(const Surroundings& around) : around_(around), bridge_(around.host, around.phone) {}

    /// What TalkingData knows the player by. Payment services use another.
    std::string accountId() const;

    void setRegisterTD() const;
    void setLoginTD() const;
    void createRole() const;
    void setAccountNameTD() const;
    /// The services hear of a new level as of any other change.
    void setLevelTD() const { setAccountNameTD(); }
    void onPageBegin(const std::string& page) const;
    void onPageEnd(const std::string& page) const;
    void onEventAF(const std::string& event, const ink::Value& data) const;
    void onChargeRequest(const ink::Value& charge) const;

    // The aggregated channel service's purchases.

    void onCreateOrder(const ink::Value& order, const ink::Value& total) const;
    void onOrderPaySucc(const ink::Value& order) const;
    void onCancelOrder() const;

    void onAFRegistration() const;
    void onAFLogin() const;
    void onAFPurchase(const ink::Value& purchase) const;

 private:
    void tell(const char* method, const ink::Value& record) const;
    void tellAppsFlyer(const char* method, const ink::Value& record) const;
    ink::Value role() const;

    const Surroundings& around_;
    const PhoneBridge bridge_;
};

}  // namespace shanhe
