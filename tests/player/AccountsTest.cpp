/*
 * Checks what is kept on the device for an account: credential, settings, battle speed, story
 * flags and chat. Objects over one database share their data through it, so restarted() or a
 * second object shows what was really stored and not just remembered. Speeds, flags and chat
 * belong to the account and server last signed in, which is why signIn() comes before they are
 * written and a new sign-in changes what is read.
 */
#include <fstream>
#include <iterator>

#include "Player.h"
#include "player/Accounts.h"
#include "player/BattleSpeeds.h"
#include "player/ChatCache.h"
#include "player/ChatLog.h"
#include "player/StoryFlags.h"

namespace shanhe {
namespace {

using ink::Value;

class AccountsTest : public Player {
 protected:
    // Sets account and server together, as the two make up the role, such as "23_1", that entries
    // are kept under.
    void signIn(const std::string& id, const std::string& server) {
        accounts.setLastUser({.id = id, .password = "a secret"});
        accounts.setLastServerId(server, "server " + server);
    }

    std::string everythingOnDisk() const {
        std::string bytes;
        for (const auto& entry : std::filesystem::directory_iterator(folder.path())) {
            std::ifstream file(entry.path(), std::ios::binary);
            bytes.append(std::istreambuf_iterator<char>(file), {});
        }
        return bytes;
    }
};

TEST_F(AccountsTest, ANewDeviceHasNoAccountAndTheDefaults) {
    EXPECT_EQ(accounts.userInfoLast().id, "");
    EXPECT_EQ(accounts.userInfoLast().password, "");
    EXPECT_TRUE(accounts.isAudioBGMOn());
    EXPECT_TRUE(accounts.isAudioEffectOn());
    EXPECT_TRUE(accounts.isTradeOn());
    EXPECT_FALSE(accounts.hasAgreedToTerms());
    EXPECT_FALSE(accounts.isTest());
    EXPECT_EQ(accounts.getSpeed(), kNormalSpeed);
}

TEST_F(AccountsTest, TheNextStartFindsTheAccount) {
    accounts.setLastUser({.id = "23", .password = "a secret", .platform = LoginType::official, .nickname = "云长"});
    accounts.setLastServerId("1", "桃园");
    accounts.setLastUser({.id = "23", .password = "another secret", .platform = LoginType::official});

    const auto saved = restarted().userInfoLast();
    EXPECT_EQ(saved.id, "23");
    EXPECT_EQ(saved.password, "another secret");
    EXPECT_EQ(saved.platform, LoginType::official);
    EXPECT_EQ(saved.nickname, "云长") << "a nickname not given stays";
    EXPECT_EQ(saved.serverName, "桃园");
}

TEST_F(AccountsTest, ForgettingTheAccountKeepsTheServer) {
    signIn("23", "1");
    accounts.clearUserIfo();
    const auto saved = restarted().userInfoLast();
    EXPECT_EQ(saved.id + saved.password, "");
    EXPECT_EQ(saved.serverId, "1");
}

TEST_F(AccountsTest, TheDatabaseAloneDoesNotRevealTheCredential) {
    signIn("23", "1");
    EXPECT_EQ(everythingOnDisk().find("a secret"), std::string::npos);

    const auto key = folder / "Quillmar.key";
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(key).permissions(), perms::owner_read | perms::owner_write);

    // The password is sealed with this key but the id is not, so the id can still be read without
    // it.
    std::filesystem::remove(key);
    EXPECT_EQ(restarted().userInfoLast().password, "") << "without its key it counts as absent";
    EXPECT_EQ(restarted().userInfoLast().id, "23");
}

TEST_F(AccountsTest, ASealedCredentialCannotBeChanged) {
    const auto sealed = credentials.seal("a secret").value();
    EXPECT_EQ(credentials.open(sealed), "a secret");
    // Sealing twice gives different text, so sealed values can't be compared to tell whether two
    // passwords match.
    EXPECT_NE(credentials.seal("a secret"), sealed);
    for (std::size_t i = 0; i < sealed.size(); ++i) {
        auto changed = sealed;
        changed[i] = changed[i] == '0' ? '1' : '0';
        EXPECT_EQ(credentials.open(changed), std::nullopt) << "digit " << i;
    }
    for (const char* broken : {"", "00", "a secret"}) EXPECT_EQ(credentials.open(broken), std::nullopt);
}

TEST_F(AccountsTest, AnOlderPlainCredentialIsReadAndSealedWithTheNextChange) {
    // The id and the server are numbers here and must still make the role "23_1". The next write
    // of this entry, by setLastServerId(), seals the password.
    database.store("LAST_USER", R"({"id":23,"password":"a secret","serverId":1,"platform":"android"})");
    auto next = restarted();
    EXPECT_EQ(next.userInfoLast().password, "a secret");
    EXPECT_EQ(next.role(), "23_1");
    next.setLastServerId("2", "洛阳");
    EXPECT_EQ(database.getValue("LAST_USER")->find("a secret"), std::string::npos);
    EXPECT_EQ(restarted().userInfoLast().password, "a secret");
}

TEST_F(AccountsTest, BrokenEntriesFallBackToTheDefaults) {
    for (const char* key : {"LAST_USER", "ALL_USER", "AUDIO_BGM", "AUDIO_EFFECT", "TRADE", "NETWORK", "AGREE_TERMS"}) {
        database.store(key, "{broken");
    }
    const auto next = restarted();
    EXPECT_EQ(next.userInfoLast().id, "");
    EXPECT_TRUE(next.isAudioBGMOn() && next.isAudioEffectOn() && next.isTradeOn());
    EXPECT_FALSE(next.isTest() || next.hasAgreedToTerms());
}

TEST_F(AccountsTest, SwitchesLastAndSetTheVolume) {
    float music = -1;
    float effects = -1;
    // Both volumes start at -1, so 0.5 and 1 below prove that playThrough() reports the current
    // ones at once. The callbacks write to locals, so these accounts must set no volume after the
    // test body ends.
    accounts.playThrough([&](float volume) { music = volume; }, [&](float volume) { effects = volume; });
    EXPECT_EQ(music, 0.5f);
    EXPECT_EQ(effects, 1);
    accounts.setAudioBGM(false);
    accounts.setAudioEffect(false);
    EXPECT_EQ(music + effects, 0);
    accounts.setTrade(false);
    accounts.checkTerms(true);
    accounts.setNetwork(true);

    auto next = restarted();
    EXPECT_FALSE(next.isAudioBGMOn() || next.isAudioEffectOn() || next.isTradeOn());
    EXPECT_TRUE(next.hasAgreedToTerms() && next.isTest());
    next.setNetwork();
    EXPECT_FALSE(restarted().isTest());
}

TEST_F(AccountsTest, OffersTheSpeedsThatLevelAndVipUnlock) {
    // The rows lie on both sides of the steps at levels 7, 16 and 40 and at VIP 1, 6, 8 and 9. The
    // fastest is the better of both ranks, but the slowest goes by VIP as soon as there is one:
    // VIP 1 at level 45 gets 12 through the level, yet 6 as the slowest, where level 40 without
    // VIP has 5.
    const struct {
        int vip, lvl, slowest, fastest;
    } cases[] = {{0, 1, 8, 9},   {0, 6, 8, 9},   {0, 7, 7, 10}, {0, 15, 7, 10}, {0, 16, 6, 11},
                 {0, 39, 6, 11}, {0, 40, 5, 12}, {1, 1, 6, 11}, {1, 45, 6, 12}, {5, 39, 6, 11},
                 {6, 1, 5, 12},  {7, 80, 5, 12}, {8, 1, 4, 13}, {9, 1, 3, 14},  {15, 80, 3, 14}};
    for (const auto& player : cases) {
        user.vip = player.vip;
        user.lvl = player.lvl;
        EXPECT_EQ(accounts.getMinSpeed(), player.slowest) << "VIP " << player.vip << ", level " << player.lvl;
        EXPECT_EQ(accounts.getMaxSpeed(), player.fastest) << "VIP " << player.vip << ", level " << player.lvl;
    }
    // The numbers are the rank before and after: VIP 0 to 9 unlocks up to 14, 2 to 5 crosses no
    // step, a fall from 9 to 0 unlocks nothing, and level 6 to 7 brings 10.
    EXPECT_EQ(unlockedSpeed(&FightSpeed::vip, 0, 9), 14);
    EXPECT_EQ(unlockedSpeed(&FightSpeed::vip, 2, 5), std::nullopt);
    EXPECT_EQ(unlockedSpeed(&FightSpeed::vip, 9, 0), std::nullopt);
    EXPECT_EQ(unlockedSpeed(&FightSpeed::level, 6, 7), 10);
}

TEST_F(AccountsTest, KeepsTheBattleSpeedOfEachServer) {
    signIn("23", "1");
    accounts.setSpeed(14);
    accounts.setUnlockSpeed(12);
    accounts.setLastServerId("2", "");
    accounts.setSpeed(2);
    accounts.setUnlockSpeed(13);
    EXPECT_EQ(accounts.getSpeed(), kNormalSpeed) << "step 2 is none that a player may choose";
    accounts.setUnlockSpeed();

    auto next = restarted();
    EXPECT_EQ(next.getUnlockSpeed(), std::nullopt);
    next.setLastServerId("1", "");
    EXPECT_EQ(next.getSpeed(), 14);
    EXPECT_EQ(next.getUnlockSpeed(), 12);
    // Same server, other account: the 14 is not found, as both belong to its key.
    next.setLastUser({.id = "24", .password = ""});
    EXPECT_EQ(next.getSpeed(), kNormalSpeed);
    switches.publish = false;
    EXPECT_EQ(next.getSpeed(), kDeveloperSpeed);
}

TEST_F(AccountsTest, AnAccountIsRegisteredWithItsFirstSpeed) {
    signIn("23", "1");
    EXPECT_EQ(accounts.getRegisterTime(), std::nullopt);
    accounts.setSpeed(10);
    EXPECT_EQ(accounts.getRegisterTime(), clock.unixSeconds());
    EXPECT_TRUE(accounts.isTodayRegister());
    EXPECT_TRUE(accounts.getFirstUmengEvent("first_mall"));
    accounts.clearFirstUmengEvent("first_mall");
    EXPECT_FALSE(accounts.getFirstUmengEvent("first_mall"));
    clock.advance(std::chrono::hours(24));
    EXPECT_FALSE(accounts.isTodayRegister());
}

TEST_F(AccountsTest, StoryFlagsBelongToOneAccountOnOneServer) {
    StoryFlags flags(database, accounts);
    signIn("23", "1");
    flags.setNewTeach("mission1_1_chat", false);
    EXPECT_EQ(flags.getNewTeach("mission1_1_chat"), false);
    EXPECT_EQ(flags.getNewTeach("mission1_2_chat"), std::nullopt);
    // A pair that catches keys joined without a separator: server 1 with id 23 and server 12 with
    // id 3 would both read 123.
    signIn("3", "12");
    EXPECT_EQ(flags.getNewTeach("mission1_1_chat"), std::nullopt);
    flags.initData();
    EXPECT_EQ(flags.getNewTeach("mission1_1_chat"), true);

    // What forbid() sets is stored, so initData() in a second object must not overwrite it. The
    // flags don't share one value: cardStrong_teach is true when forbidden and false by default,
    // while the chat flags tested here are the reverse.
    flags.forbid();
    StoryFlags next(database, accounts);
    next.initData();
    EXPECT_EQ(next.getNewTeach("mission15_10_chatEnd"), false);
    EXPECT_EQ(next.getNewTeach("cardStrong_teach"), true);
    flags.clear();
    next.initData();
    EXPECT_EQ(next.getNewTeach("tech10"), true);
    EXPECT_EQ(next.getNewTeach("cardStrong_teach"), false);
}

TEST_F(AccountsTest, ThePolledChatKeepsTheNewestThirtyLines) {
    signIn("23", "1");
    auto lines = Value::list();
    for (int time = 1; time <= 31; ++time) lines.add(Value::map({{"channel", 1}, {"time", time}}));
    // The line of channel 4 shares time 5 with one of channel 1 and sorts behind it: times 2, 3, 4
    // and 5 take places 0 to 3, so it is at 4. The line of channel 5 is not kept, which leaves 30
    // + 1 = 31.
    lines.add(Value::map({{"channel", 4}, {"time", 5}, {"index", 1}})).add(Value::map({{"channel", 5}}));
    ChatCache(database, accounts).insertChat(lines);

    const ChatCache next(database, accounts);
    ASSERT_EQ(next.getChat(1).size(), 30u);
    EXPECT_EQ(next.getChat(1).front()["time"], 2);
    const auto all = next.sortChats();
    ASSERT_EQ(all.size(), 31u);
    EXPECT_EQ(all[4]["channel"], 4);
}

TEST_F(AccountsTest, ADeletedAccountLeavesNothingHere) {
    // Leaves entries under both kinds of key checked below, by role as in "liubei_3:" and by
    // server and userid as in "3:7:".
    const auto chat = [this](const std::string& id, const std::string& server, int userid) {
        signIn(id, server);
        user.userid = userid;
        StoryFlags(database, accounts).setNewTeach("hidePoint", true);
        accounts.setSpeed(2);
        ChatLog log(database, bus, user, accounts);
        log.init();
        log.addmsg(ChatLog::kPrivate, Value::map({{"id", 1}, {"uid", userid}, {"recvuid", 3}, {"text", id + "今夜"}}));
    };
    // The account "liubei_3" on server 2 has the role "liubei_3_2", which begins like "liubei_3",
    // the role of "liubei" on server 3; erasing by a bare prefix would take it too. "liubei" must
    // sign in last, because eraseUser() removes the account last signed in, on both its servers.
    chat("liubei_3", "2", 9);
    chat("liubei", "3", 7);
    chat("liubei", "2", 8);
    accounts.eraseUser();
    EXPECT_EQ(restarted().userInfoLast().id, "");
    EXPECT_TRUE(database.keys("3:7:").empty());
    EXPECT_TRUE(database.keys("2:8:").empty());
    EXPECT_TRUE(database.keys("liubei_3:").empty());
    EXPECT_FALSE(database.keys("2:9:").empty()) << "another account, whose name begins the same";
    EXPECT_FALSE(database.keys("liubei_3_2:").empty());
}

}  // namespace
}  // namespace shanhe
