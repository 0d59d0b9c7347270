#pragma once

#include "channels/Analytics.h"
#include "channels/ChannelServices.h"
#include "channels/PcEventLogs.h"
#include "channels/QQGameWs.h"
#include "channels/QuickSdk.h"
#include "channels/StoreLibraries.h"

namespace shanhe {

/// Whatever channel the settings name, through the libraries that the host program carries for it. What the host can't
/// do has failed, and nobody is left waiting: a host without any library is the maker's own channel.
class HostChannel : public ChannelServices {
 public:
    HostChannel(Surroundings surroundings, ink::NetLoop& loop);
    HostChannel(const HostChannel&) = delete;

    /// The number of the channel that the aggregated service speaks for.
    int quickSdkChannel() const { return quickSdk_.quickSdkChannel(); }
    /// Whether something that was reported is still on its way.
    bool isReporting() const { return logs_.isSending(); }
    /// The program starts, and with it the library of a channel that wants that; it says when it's ready.
    void startLibrary(std::function<void()> ready);

    void start() override;
    void linkLauncher() override;
    void signIn(LoginType kind, OnSignIn done) override;
    void signOut(LoginType kind, std::function<void()> done) override;
    void askToExit(std::function<void()> done) override;

    void pay(const ink::Value& payInfo, std::function<void(const std::string& result)> done) override;
    bool playsWithoutOrder() const override;
    void playReward(const std::string& order, std::function<void(const std::string& result)> done) override;

    void reportRegistration() override;
    void reportEntering() override;
    void reportRoleCreated() override;
    void reportRole() override;
    void reportProgress() override;
    void reportRename() override;
    void reportLevelUp() override;
    void reportClosing() override;
    void reportCharge(const ink::Value& charge) override;
    void reportPurchase(const ink::Value& purchase) override;
    void reportEvent(const std::string& event, const ink::Value& data) override;
    void reportChat(std::int64_t to, int type, const std::string& words) override;
    void reportPage(const std::string& page, bool entered) override;

 private:
    /// Two PC platforms let nobody play without a real name.
    void checkRealName();

    const Surroundings around_;
    const Analytics analytics_{around_};
    const QuickSdk quickSdk_{around_, analytics_};
    const StoreLibraries stores_{around_};
    PcEventLogs logs_{around_};
    QQGameWs launcher_;
    /// Stays, since it may report the player's name late.
    std::unique_ptr<PcPlatform> realName_;
    /// Stays while it takes leave of the platform.
    std::unique_ptr<PcPlatform> leaving_;
};

}  // namespace shanhe
