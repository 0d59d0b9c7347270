#pragma once

#include "channels/ChannelServices.h"

namespace shanhe {

/// No channel at all: players sign in with the game's own accounts, and nobody hears of what they do.
class OwnChannel : public ChannelServices {
 public:
    void start() override {}
    void signIn(LoginType, OnSignIn done) override { done({}); }
    void signOut(LoginType, std::function<void()> done) override { done(); }
    void askToExit(std::function<void()> done) override { done(); }

    void reportRegistration() override {}
    void reportEntering() override {}
    void reportRoleCreated() override {}
    void reportRole() override {}
    void reportRename() override {}
    void reportLevelUp() override {}
    void reportClosing() override {}
    void reportCharge(const ink::Value&) override {}
    void reportPurchase(const ink::Value&) override {}
    void reportEvent(const std::string&, const ink::Value&) override {}
    void reportChat(std::int64_t, int, const std::string&) override {}
    void reportPage(const std::string&, bool) override {}
};

}  // namespace shanhe
