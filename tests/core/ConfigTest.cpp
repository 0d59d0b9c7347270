/*
 * Checks the ground the rest of the game stands on: settings, the channel chosen from them, the
 * addresses that follow from both, the server list and the sound names. GameData supplies the
 * files, a Config is read from them with optional command line words, and Host, Channel and
 * Endpoints are built on it in that order.
 */
#include <gtest/gtest.h>

#include "GameData.h"
#include "core/Channel.h"
#include "core/Config.h"
#include "core/Endpoints.h"
#include "core/Host.h"
#include "core/ServerList.h"
#include "core/Sounds.h"

using namespace shanhe;

namespace {

TEST(Settings, TheCommandLineBeatsTheFileBeatsTheDefaults) {
    GameData data;
    data.folder.write("config.override.json", R"({"channels": {"all": {"host": "10.0.0.1"}}, "ports": {"web": 80}})");
    // Each word is split at its first equals sign, so host.model becomes "a=b", and "=x" with no
    // name must do no harm. 81 beats the file's 80, and 32 arrives as a number.
    const Config config(data.files, {"ports.web=81", "host.channel=32", "host.model=a=b", "new.path=yes", "=x"});
    EXPECT_EQ(config.text("channels.all.host"), "10.0.0.1");
    // The file names only the host under channels.all, so the default next to it must survive: the
    // layers are merged, not replaced.
    EXPECT_EQ(config.text("channels.all.gamename"), "山河一局");
    EXPECT_EQ(config.integer("ports.web"), 81);
    EXPECT_EQ(config["host.channel"], ink::Value(32));
    EXPECT_EQ(config.text("host.model"), "a=b");
    EXPECT_EQ(config.text("new.path"), "yes");
    EXPECT_TRUE(config["ports.web.deeper"].isNil());
}

TEST(Channels, AreChosenByTheHost) {
    struct Case {
        const char* platform;
        ink::Value host;
        ink::Value chosen;
        bool quick;
        bool hidesVip;
    };
    // An empty host falls back to tarnwick, and so does steam on the mac. The number 32 is quick
    // while the text "32" isn't, so the type of the id must be kept.
    const Case cases[] = {
        {"windows", {}, "tarnwick", false, false},     {"windows", "qihoopc", 12, true, true},
        {"windows", "steam", "steam", false, true},    {"mac", "steam", "tarnwick", false, false},
        {"android", "google", "google", false, false}, {"android", 32, 32, true, true},
        {"android", "32", "32", false, true},          {"windows", "qqgame", "qqgame", true, true},
    };
    GameData data;
    const Config config(data.files);
    for (const Case& c : cases) {
        Host host(config);
        host.platform = c.platform;
        host.channel = c.host;
        const Channel channel(config, host);
        EXPECT_EQ(channel.id(), c.chosen) << c.platform << ' ' << c.host.text();
        EXPECT_EQ(channel.isQuick(), c.quick) << c.host.text();
        EXPECT_EQ(channel.hidesVip(), c.hidesVip) << c.host.text();
    }
}

TEST(Addresses, FollowChannelAndTestSwitch) {
    GameData data;
    const Config config(data.files, {"channels.steam.host=game.example", "channels.steam.testHost=test.example"});
    Host host(config);
    EXPECT_EQ(Endpoints(config, Channel(config, host)).gate, "http://127.0.0.1:7778/api/gate/query");
    // The channel is changed before the new Channel is built, and the Endpoints follow that one.
    host.channel = "steam";
    const Channel channel(config, host);
    Endpoints endpoints(config, channel);
    EXPECT_EQ(endpoints.tokenExchange(LoginType::weChat), "http://game.example:7778/wx_native_login?qudao=");
    EXPECT_EQ(endpoints.tokenExchange(LoginType::official), "");
    EXPECT_EQ(endpoints.accountLogin, "http://game.example:6657/login?");
    // Passing true moves the game server from the channel's host to its testHost.
    endpoints.initServer(true);
    EXPECT_EQ(endpoints.gameServer.ip, "test.example");
}

TEST(Servers, AreListedByIndexAndFoundById) {
    ServerList servers;
    servers.replace(
        ink::parseJson(R"([{"index": 1, "b": 7, "name": "a", "s": "w"}, {"index": "9", "b": "8", "port2": 5}])"));
    ASSERT_EQ(servers.all().size(), 2u);
    // The higher index comes first, so 9 stands before 1 even though one is a text and the other a
    // number. The id is taken from b, which is why looking for "9" below finds nothing.
    EXPECT_EQ(servers.all()[0].id, "8");
    EXPECT_EQ(servers.all()[0].port2, 5);
    ASSERT_TRUE(servers.getServerById("7"));
    EXPECT_TRUE(servers.getServerById("7")->inMaintenance());
    EXPECT_FALSE(servers.getServerById("9"));
    servers.replace({});
    EXPECT_TRUE(servers.all().empty());
}

TEST(SoundTable, NamesFiles) {
    GameData data;
    const Sounds sounds(data.files);
    EXPECT_EQ(sounds.sfx("Click"), "sfxClick.ogg");
    EXPECT_EQ(sounds.music("Fight1Loop"), "battle.ogg");
    EXPECT_EQ(sounds.teach("XS_EMPTY"), "");
    // A name the table doesn't know gives an empty text and no error.
    EXPECT_EQ(sounds.sfx("Nothing"), "");
}

}  // namespace
