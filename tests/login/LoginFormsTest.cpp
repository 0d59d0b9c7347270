/*
 * Drives the title screen's forms, the server picker and the notice list, mostly by taps and keys
 * against a local server. The fixture starts that server on free ports, points the game at it and
 * waits for the start button; the tests then fill in forms and compare the requests noted by the
 * server with the account the game has saved. Several tests hold, refuse or spoil an answer to
 * show that the saved account changes only after a success that the player still waits for.
 */
#include <gtest/gtest.h>

#include "app/Input.h"
#include "app/Script.h"
#include "core/ServerList.h"
#include "game/Application.h"
#include "login/Notice.h"
#include "login/ServerPicker.h"
#include "nodes/EditBox.h"
#include "server/Server.h"
#include "server/world/Words.h"
#include "support/CapturedLog.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

namespace shanhe {
namespace {

using ink::Value;

/// The game on its title screen, with a server of its own.
class LoginFormsTest : public testing::Test {
 protected:
    // Requests are noted before the game starts, so none of its own is missed.
    LoginFormsTest() {
        server.noteRequests();
        game.start();
        EXPECT_TRUE(script.until([this] { return script.find("start") != nullptr; }));
    }

    // Runs while the member game is being built, so it may use only members declared before it,
    // such as folder and server.
    StartOptions options() {
        // Gives one line of configuration, such as ports.web=8123 for port 8123.
        const auto setting = [](const char* name, std::uint16_t port) { return ink::join("ports.", name, '=', port); };
        const auto& ports = server.ports();
        return {.writable = folder / "player",
                .installed = {folders::kPictures, folders::kTraditional, folders::kData},
                .engine = {{"test", 960, 640, true}, true, true},
                .settings = {setting("web", ports.web), setting("accounts", ports.accounts),
                             setting("login", ports.login), setting("game", ports.game),
                             ink::join("channels.all.storage=\"http://127.0.0.1:", ports.web, '"')}};
    }

    void openForms() {
        ASSERT_TRUE(script.tap("account"));
        script.step(ink::Seconds(0.5));
    }
    void openRegistration() {
        openForms();
        ASSERT_TRUE(script.tap("注册账号"));
        script.step(ink::Seconds(0.5));
    }
    // Sends the form without waiting for the answer; the caller decides what to wait for.
    void logIn(const std::string& user, const std::string& password) {
        script.type("user", user);
        script.type("password", password);
        script.step(ink::Seconds(0.5));
        script.tap("logIn");
    }
    void registerAs(const std::string& user, const std::string& password) {
        for (const auto& [field, words] : {std::pair("newUser", user), std::pair("newPassword", password)}) {
            // The form stays open after a failure, so the words of the last attempt are cleared
            // before new ones are typed.
            dynamic_cast<ink::EditBox&>(*script.find(field)).setValue("");
            script.type(field, words);
        }
        script.step(ink::Seconds(2));
        script.tap("register");
    }
    bool waitFor(const std::string& words) {
        return script.until([&] { return script.shows(words); });
    }
    const SavedAccount& saved() { return game.world().accounts.userInfoLast(); }
    ink::Node* scene() { return game.world().engine.scene(); }

    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    // Built in place because the words have to be read before the rules and the server are made
    // from here on.
    std::unique_ptr<ink::Files> data = [this] {
        auto files = std::make_unique<ink::Files>(folder / "unused");
        files->mount(folders::kData);
        files->mount(folders::kTraditional);
        server::readWords(*files);
        return files;
    }();
    Rules rules{*data};
    server::Server server{rules, {.folder = folder / "server", .ports = server::Server::kAnyPorts}};
    // Members are built in the order they are declared and destroyed in reverse: the server has
    // its ports before the game asks for them, and it outlives the game and the script.
    Application game{options()};
    /// Few frames: drawing is what takes time here.
    ink::Script script{game.world().engine, ink::Seconds(0.1)};
};

TEST_F(LoginFormsTest, APasswordTravelsAsItWasTyped) {
    // Each of these signs means something in a web form: & ends a field, = splits it, % starts an
    // escape and + stands for a space. One missing escape would change the password on its way.
    const std::string password = "a&b=#%+ c";
    openRegistration();
    registerAs("zhuge01", password);
    ASSERT_TRUE(script.until([&] { return saved().id == "zhuge01"; }));
    const Value sent = server.requests("reg").at(0).content;
    EXPECT_EQ(sent["pwd"].text(), password);
    // With no phone number typed, the country code travels alone.
    EXPECT_EQ(sent["phone"].text(), "+86");
    EXPECT_EQ(sent["email"].text(), "");
    EXPECT_EQ(saved().password, password);
    // The log must not give the password away, not even after a successful registration.
    EXPECT_FALSE(log.has(password));

    script.step(ink::Seconds(1));
    openForms();
    logIn("zhuge01", password);
    // The form has to be gone as well, since the request alone doesn't tell that the login
    // succeeded.
    ASSERT_TRUE(script.until([&] { return server.requests("login").size() == 1 && !script.find("logIn"); }));
    EXPECT_EQ(saved().id, "zhuge01");
}

TEST_F(LoginFormsTest, KeysAloneLeadFromTheTitleToTheHub) {
    ink::Engine& engine = game.world().engine;
    // Moves the focus on until it reaches the button with this name or text, then presses Enter.
    // The input belongs to a child of the button, so the parent is compared. Twelve turns are the
    // limit, so a button that can't be reached fails the test instead of looping forever.
    const auto enter = [&](const std::string& button) {
        for (int turns = 0; turns < 12; ++turns) {
            turnInput(engine);
            const ink::Node* at = engine.input() ? engine.input()->inputNode().parent() : nullptr;
            if (!at || (at->name() != button && at->text() != button)) continue;
            engine.input()->press(ink::TextInput::Key::enter);
            script.step(ink::Seconds(0.5));
            return true;
        }
        return false;
    };
    for (const char* button : {"terms", "account", "注册账号"}) ASSERT_TRUE(enter(button)) << button;
    // Each turn moves to the next field, so the words have to stand in the order of the form:
    // user, password, phone, email.
    for (const char* words : {"zhuge01", "secret1", "13800000000", "kongming@longzhong"}) {
        turnInput(engine);
        ASSERT_TRUE(engine.input());
        engine.input()->type(words);
    }
    // Enter in the last field sends the form; no button is tapped.
    engine.input()->press(ink::TextInput::Key::enter);
    ASSERT_TRUE(script.until([&] { return saved().id == "zhuge01"; }));
    const Value sent = server.requests("reg").at(0).content;
    EXPECT_EQ(sent["phone"].text(), "+8613800000000");
    EXPECT_EQ(sent["email"].text(), "kongming@longzhong");
    script.step(ink::Seconds(0.5));
    ASSERT_TRUE(enter("start"));
    EXPECT_TRUE(script.until([&] { return scene()->name() == "MainScene"; }));
}

TEST_F(LoginFormsTest, ATapBesideTheAreasClosesThemAlone) {
    openRegistration();
    script.type("newUser", "zhuge01");
    script.tap("area");
    script.step(ink::Seconds(0.5));
    ASSERT_TRUE(script.find("areas"));
    // The same spot is tapped twice. The first tap closes only the list of areas and leaves the
    // typed name, the second closes the registration.
    script.tapAt(8, 8);
    script.step(ink::Seconds(0.5));
    EXPECT_FALSE(script.find("areas"));
    ASSERT_TRUE(script.find("newUser"));
    EXPECT_EQ(script.find("newUser")->text(), "zhuge01");
    script.tapAt(8, 8);
    script.step(ink::Seconds(0.5));
    EXPECT_FALSE(script.tap("register"));
}

TEST_F(LoginFormsTest, SaysWhatIsWrongBeforeItAsks) {
    // Names of 5 and 13 letters lie just outside the range of 6 to 12. The Chinese name has three
    // characters but nine bytes in UTF-8, so a check of the byte length alone would let it pass.
    const struct {
        const char* user;
        const char* password;
        const char* words;
    } cases[] = {
        {"", "secret1", "请输入用户名和密码"},
        {"zhuge", "secret1", "用户名错误，用户名由6-12位字母或数字组成。"},
        {"zhuge01234567", "secret1", "用户名错误，用户名由6-12位字母或数字组成。"},
        {"诸葛亮", "secret1", "用户名错误，用户名由6-12位字母或数字组成。"},
        {"zhuge01", "short", "密码错误，密码由6-12位字母或数字组成。"},
    };
    openRegistration();
    for (const auto& [user, password, words] : cases) {
        registerAs(user, password);
        EXPECT_TRUE(waitFor(words)) << user;
        // Lets the message go before the next case; three cases in a row expect the same words,
        // and an old message would satisfy them.
        script.step(ink::Seconds(2));
    }
    // Every case was turned down by the form itself.
    EXPECT_TRUE(server.requests("reg").empty());
}

TEST_F(LoginFormsTest, ARefusedRegistrationKeepsTheSavedAccount) {
    game.world().accounts.setLastUser({.id = "before", .password = "before1"});
    openRegistration();
    // Only 1001 has words of its own; the other codes share the general failure.
    const std::pair<int, const char*> refusals[] = {{1001, "用户名已被使用"},
                                                    {1002, "注册失败，请检查网络后重试"},
                                                    {1003, "注册失败，请检查网络后重试"},
                                                    {1004, "注册失败，请检查网络后重试"}};
    for (const auto& [code, words] : refusals) {
        server.refuse("reg", code);
        registerAs("zhuge01", "secret1");
        EXPECT_TRUE(waitFor(words)) << code;
        EXPECT_EQ(saved().id, "before");
        script.step(ink::Seconds(2));
    }
    server.heal();
    // An answer that isn't JSON counts as a failed registration, just like a refusal.
    server.answer("reg", "<html>gateway</html>");
    registerAs("zhuge01", "secret1");
    EXPECT_TRUE(waitFor("注册失败，请检查网络后重试"));
    EXPECT_EQ(saved().id, "before");

    server.heal();
    script.step(ink::Seconds(2));
    registerAs("zhuge01", "secret1");
    EXPECT_TRUE(script.until([&] { return saved().id == "zhuge01"; })) << "the form can be used again";
}

TEST_F(LoginFormsTest, AFailedCheckLeadsToAFreshTitleScreen) {
    openForms();
    logIn("zhuge01", "secret1");
    // An unknown user leaves the form open, so the next attempt types into it without opening it
    // again.
    EXPECT_TRUE(waitFor("没有这个用户"));
    script.step(ink::Seconds(2));

    server.refuse("login", 500);
    logIn("zhuge01", "secret1");
    ASSERT_TRUE(script.until([&] { return script.find("disconnected") != nullptr; }));
    // The new scene bears the same name as the old one, so only this reference, which empties when
    // its node is destroyed, shows that the scene was replaced.
    const ink::Ref<ink::Node> old(scene());
    script.tapAt(5, 5);
    script.step(ink::Seconds(0.5));
    EXPECT_FALSE(old);
    EXPECT_EQ(scene()->name(), "LoginScene");
}

TEST_F(LoginFormsTest, OneRequestAtATimeAndNoneOutlivesThePanel) {
    // The account is valid, so the held answer would be a success. Only the closed panel keeps it
    // from being saved.
    server.addAccount("zhuge01", "secret1");
    game.world().accounts.setLastUser({.id = "before", .password = "before1"});
    server.hold("login");
    openForms();
    logIn("zhuge01", "secret1");
    script.step(ink::Seconds(1));
    // A second tap while the first request is under way must not send another; the count is
    // checked again after the release.
    script.tap("logIn");
    ASSERT_TRUE(script.until([&] { return server.requests("login").size() == 1; }));
    script.tapAt(5, 300);
    script.step(ink::Seconds(0.5));
    EXPECT_FALSE(script.find("logIn"));
    server.release("login");
    script.step(ink::Seconds(2));
    EXPECT_EQ(server.requests("login").size(), 1u);
    EXPECT_EQ(saved().id, "before") << "the player had closed the panel";

    // The scene may go as well.
    server.hold("login");
    openForms();
    logIn("zhuge01", "secret1");
    // Replaces the scene while the login is still held, so the answer arrives after its form has
    // gone.
    game.enterScene("LoginScene");
    script.step(ink::Seconds(0.5));
    server.release("login");
    script.step(ink::Seconds(2));
    EXPECT_EQ(saved().id, "before");
}

TEST_F(LoginFormsTest, ThePickerTellsTheServersId) {
    // Hides the fixture's server inside this test, which is why that one is written this->server
    // below.
    const auto server = [](int index, const char* id, const char* name, const char* state) {
        return Value::map({{"index", index}, {"b", id}, {"name", name}, {"qu", index}, {"s", state}});
    };
    game.game().servers.replace(
        Value::list({server(1, "s1", "甲", "b"), server(2, "s2", "乙", ""), server(3, "s3", "丙", "x")}));
    // The last server used is no longer on the list, and the picker has to open all the same.
    game.world().accounts.setLastServerId("gone", "");
    std::vector<std::string> picks;
    // Notes what each picker reports: the id of the chosen server, or "none" when it closes
    // without a choice.
    const auto open = [&] {
        scene()
            ->add<ServerPicker>(game.game(),
                                [&](std::optional<std::string> id) { picks.push_back(id.value_or("none")); })
            .setOrder(50);
        script.step(ink::Seconds(0.5));
    };

    open();
    // The answer names servers by index, so 2 and 1 keep the first two entries and drop the third.
    this->server.answer("api/gate/myserver", Value::map({{"server_list", Value::list({2, 1})}}));
    script.tap("拥有角色");
    EXPECT_TRUE(script.until([&] { return !script.shows("丙"); }));
    script.step(ink::Seconds(0.5));
    script.tap("甲");
    script.step(ink::Seconds(0.5));

    open();
    this->server.answer("api/gate/myserver", "no JSON");
    script.tap("拥有角色");
    script.step(ink::Seconds(1));
    EXPECT_TRUE(script.shows("丙")) << "an unreadable answer leaves the list";
    script.tapAt(5, 5);
    script.step(ink::Seconds(0.5));
    // The first pick is the id "s1", not the index 1 or the shown name.
    EXPECT_EQ(picks, (std::vector<std::string>{"s1", "none"}));
}

TEST(Notices, SomeChannelsDontHearOfTheFirstClosing) {
    const ink::TemporaryFolder folder;
    ink::Files files(folder.path());
    files.mount(folders::kData);
    // Two notices share the title, so a list of two shows that one of them was dropped and the
    // other kept.
    const Value records = parseJsonOr(R"([{"title":"甲"},{"title":"关服公告"},{"title":"关服公告"}])");
    // The value is read with its type: the number 4 drops a notice, the text "4" in quotes keeps
    // all three.
    const std::pair<const char*, std::size_t> channels[] = {
        {"4", 2}, {"\"qqgame\"", 2}, {"\"4\"", 3}, {"\"tarnwick\"", 3}};
    for (const auto& [channel, shown] : channels) {
        const Config config(files, {ink::join("host.channel=", channel), "host.platform=android"});
        EXPECT_EQ(Notice::listFrom(records, Channel(config, Host(config))).size(), shown) << channel;
    }
}

}  // namespace
}  // namespace shanhe
