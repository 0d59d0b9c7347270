/*
 * Tests the server's web side through its pages: registering and signing in, what reaches the disk
 * and the log, the list of servers, and the files for updates. The fixture supplies a running
 * server and its folder. The requests in a test build on what earlier ones left there, so their
 * order matters.
 */
#include <fstream>
#include <iterator>

#include "TestClient.h"
#include "base/Log.h"

namespace shanhe::server {
namespace {

std::string form(const std::string& page, const std::string& name, const std::string& password) {
    // Name and password are encoded because & = # % and + have a meaning of their own in a query.
    return page + "?qudao=tarnwick&id=" + ink::urlEncode(name) + "&pwd=" + ink::urlEncode(password) +
           "&phone=%2B86&email=";
}

TEST_F(ServerTest, RegistersAndSignsIn) {
    const std::string password = "a&b=#% +c";
    EXPECT_EQ(accounts(form("login", "guanyu", password))["code"].toInt(), 1000);
    EXPECT_EQ(accounts(form("reg", "guanyu", password))["err"], Value(0));
    EXPECT_EQ(accounts(form("reg", "guanyu", "another"))["code"].toInt(), 1001);
    EXPECT_EQ(accounts(form("reg", "guan", password))["code"].toInt(), 1004);

    // The server starts again here, so the password that still fits afterwards was read back from
    // disk.
    start();
    EXPECT_EQ(accounts(form("login", "guanyu", "another"))["code"].toInt(), 1002);
    const auto reply = accounts(form("login", "guanyu", password));
    EXPECT_EQ(reply["err"], Value(0));
    EXPECT_EQ(reply["data"]["uid"].text(), "guanyu");
}

TEST_F(ServerTest, KeepsPasswordsOutOfFilesAndLog) {
    std::string log;
    {
        const ink::log::Capture capture([&](auto, std::string_view line) { log.append(line) += '\n'; });
        accounts(form("reg", kUser, "changbanpo"));
        EXPECT_EQ(login(kUser, "changbanpo"), 200);
        EXPECT_EQ(login(kUser, "yizhoumu"), 401);
    }
    // An empty log or an unread file would pass the searches below, so both are first shown to
    // hold something.
    EXPECT_NE(log, "");
    std::ifstream file(folder / "accounts.json");
    const std::string stored(std::istreambuf_iterator<char>(file), {});
    EXPECT_NE(stored.find(kUser), stored.npos);
    for (const auto& text : {log, stored}) {
        EXPECT_EQ(text.find("changbanpo"), text.npos);
        EXPECT_EQ(text.find("yizhoumu"), text.npos);
    }
}

TEST_F(ServerTest, TellsTheServers) {
    const auto gate = web("api/gate/query?q=tarnwick&p=windows&isyueyu=0&id=");
    EXPECT_TRUE(gate["updatevalid"]);
    ASSERT_EQ(gate["server_list"].size(), 3u);
    EXPECT_EQ(gate["server_list"][1]["port2"].toInt(), server->ports().game);
    EXPECT_FALSE(web("api/notice/alllist?language=cn&q=tarnwick")["notice"].empty());
    EXPECT_EQ(web("api/device/reg?deviceid=1")["ip"].text(), "127.0.0.1");

    const std::string roles = ink::join("api/gate/myserver?id=", kUser);
    EXPECT_TRUE(web(roles)["server_list"].empty());
    play();
    EXPECT_EQ(web(roles)["server_list"], Value::list({3}));

    server->setMaintenance(true);
    EXPECT_FALSE(web("api/gate/query")["updatevalid"]);
    EXPECT_EQ(login(), 503);
}

TEST_F(ServerTest, ServesUpdatesFromTheirFolderAlone) {
    const auto get = [&](const std::string& file) { return fetch(server->ports().web, "updateFiles/res/" + file); };
    EXPECT_EQ(ink::parseJsonOr(get("version.json").body)["GameVersion"].text(), "0.0.0");

    std::filesystem::create_directories(folder / "updates");
    std::ofstream(folder / "updates/version.json") << "served";
    // The old server must be gone first: make_unique would otherwise build the new one while the
    // old still works in the same folder.
    server.reset();
    server = std::make_unique<Server>(
        testRules(),
        Server::Options{.folder = folder.path(), .ports = Server::kAnyPorts, .updates = folder / "updates"});
    EXPECT_EQ(get("version.json").body, "served");
    EXPECT_EQ(get("missing.png").status, 404);
    // Registering writes accounts.json, one level above the updates. The 404 below therefore comes
    // from the way out of the folder, not from a file that doesn't exist.
    accounts(form("reg", kUser, kPassword));
    EXPECT_EQ(get("..%2Faccounts.json").status, 404);
}

}  // namespace
}  // namespace shanhe::server
