#include <gtest/gtest.h>

#include "channels/OwnChannel.h"
#include "channels/PhoneBridge.h"
#include "core/Config.h"
#include "core/Host.h"
#include "files/Files.h"
#include "support/Folders.h"

namespace shanhe {
namespace {

/// Answers every Android call twice.
struct EagerPhone : PhoneHost {
    std::optional<ink::Value> callAndroid(const std::string& className, const std::string& method,
                                          const std::vector<Argument>& arguments,
                                          const std::string& signature) override {
        log += className + '.' + method + signature;
        for (const Argument& argument : arguments) {
            const auto* callback = std::get_if<Callback>(&argument);
            for (int i = 0; callback && i < 2; ++i) (*callback)("answer");
        }
        return ink::Value(32);
    }
    std::string log;
};

TEST(PhoneBridge, HandsEachAnswerOnOnce) {
    ink::Files files(testing::TempDir());
    files.mount(folders::kData);
    Host host{Config(files)};
    host.androidPackage = "org.shanhe";
    EagerPhone phone;
    int answers = 0;
    const PhoneBridge bridge(host, phone);
    const auto result =
        bridge.callAndroid("AppActivity", "vivoLogin", {ink::Value("x"), [&](const std::string&) { ++answers; }},
                           "(Ljava/lang/String;I)V");
    EXPECT_EQ(phone.log, "org.shanhe.AppActivity.vivoLogin(Ljava/lang/String;I)V");
    EXPECT_EQ(result, ink::Value(32));
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(bridge.callIos("hdPay", {}), std::nullopt) << "this phone has no such method";
}

TEST(OwnChannel, LeavesNobodyWaiting) {
    OwnChannel channel;
    std::string log;
    channel.signIn(LoginType::googlePlay, [&](const auto& signIn) {
        EXPECT_EQ(signIn.outcome, ChannelServices::SignIn::Outcome::failed);
        log += "in ";
    });
    channel.signOut(LoginType::tapTap, [&] { log += "out "; });
    channel.askToExit([&] { log += "exit"; });
    EXPECT_EQ(log, "in out exit");
}

}  // namespace
}  // namespace shanhe
