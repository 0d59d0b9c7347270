/*
 * Plays the way from the title screen to the hub by taps, against a server that the test controls,
 * and checks what the player reads, which scene follows and which requests arrived. A sign-in
 * passes through web requests, then login:challenge, login:exchange and login:result, then
 * game:shake and the requests with a '#'. Many tests disturb one of these steps, look for the
 * words and the way out, call server.heal() and sign in once more to show that nothing stays
 * stuck. A scene is known to be replaced when a Ref to the old one turns empty.
 */
#include "support/GameTest.h"
#include "ui/Session.h"

namespace shanhe {
namespace {

using LoginTest = GameTest;

// A first visit by hand: register, accept the terms, start. The data of a new player holds the
// nickname "-", and the screen puts 无名主公 in its place, so both are checked.
TEST_F(LoginTest, ANewPlayerRegistersAndStandsInTheHub) {
    game.start();
    tap("account");
    tap("注册账号");
    type("newUser", "huangyy");
    type("newPassword", "longzh1");
    tap("register");
    tap("terms");
    tap("start");
    ASSERT_TRUE(untilScene("MainScene"));
    EXPECT_EQ(game.world().user.nickname, "-");
    EXPECT_TRUE(script.shows("无名主公"));
    EXPECT_NEAR(static_cast<double>(game.world().user.ostime()), static_cast<double>(server.now()), 5)
        << "the stamina counts by the server's clock from the first moment on";

    // Names without a '#', such as api/gate/query or login:result, are left out. What remains is
    // compared as a whole, so a request that is added, missing, repeated or out of order fails the
    // test.
    std::vector<std::string> asked;
    for (const auto& request : server.requests()) {
        if (request.name.find('#') != request.name.npos) asked.push_back(request.name);
    }
    EXPECT_EQ(asked, (std::vector<std::string>{"login#login", "login#reg", "loading#loadequp", "loading#loadplayerinfo",
                                               "loading#loadforce", "loading#loadtoken", "loading#loadskill",
                                               "loading#loadmedal", "loading#loadcard", "loading#loadhun",
                                               "loading#loadsm", "loading#loadfuben", "loading#loadzwfuben",
                                               "loading#loadtutfuben", "loading#loadjyfuben", "loading#loadactivity",
                                               "loading#loadtut", "bangpai#enter", "loading#loadhotpoint"}));
    // The count starts from zero here, so all three heartbeats must come after the loading. One
    // alone wouldn't show that they go on.
    server.forgetRequests();
    EXPECT_TRUE(script.until([this] { return server.requests("heartbeat").size() > 2; }));
}

// The way back belongs to an account: kUser returns to GalleryScene, while another1, who starts
// from the same title, lands in MainScene.
TEST_F(LoginTest, ALogoutLeadsBackToTheSameSceneForTheSameAccountOnly) {
    enterHub();
    game.enterScene("GalleryScene");
    ASSERT_TRUE(untilScene("GalleryScene"));
    logout(game.game());
    ASSERT_TRUE(untilScene("LoginScene"));
    // Gives a late dialog time to appear. A logout that was asked for must not be told like a lost
    // connection.
    script.step(2s);
    EXPECT_FALSE(script.find("dialog"));
    tap("start");
    EXPECT_TRUE(untilScene("GalleryScene"));

    // The running scene is GalleryScene once more, so there is a way back that the second account
    // could wrongly inherit.
    logout(game.game());
    server.addAccount("another1", kPassword);
    // Takes the place of the sign-in form: start signs in with the last user.
    game.world().accounts.setLastUser({.id = "another1", .password = kPassword});
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// The refusal comes before login:result is requested. The test then mends the stored password and
// taps start again, without a dialog to confirm in between.
TEST_F(LoginTest, AWrongPasswordCanBeMended) {
    returnToTitle();
    game.world().accounts.setLastUser({.id = kUser, .password = "wrong12"});
    tap("start");
    EXPECT_TRUE(shows("密码错误"));
    EXPECT_TRUE(server.requests("login:result").empty());
    game.world().accounts.setLastUser({.id = kUser, .password = kPassword});
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// Covers two kinds of maintenance. That of the whole service takes the start button away and is
// left by a touch on "disconnected"; that of a single server, 夷陵, still lets the player choose it
// but refuses him at start.
TEST_F(LoginTest, MaintenanceEndsWithATouch) {
    server.setMaintenance(true);
    returnToTitle();
    ASSERT_TRUE(shows("服务器正在维护"));
    EXPECT_FALSE(script.find("start"));
    server.setMaintenance(false);
    tap("disconnected");
    tap("server");
    tap("夷陵");
    tap("start");
    EXPECT_TRUE(shows("该服务器正在维护"));
    // A refused server stays the remembered choice until another one is picked, as 官渡 is next.
    EXPECT_EQ(game.world().accounts.userInfoLast().serverId, "3");
    tap("server");
    tap("官渡");
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// Every failed attempt has to end in a fresh title before the next begins. The three login: steps
// lead there on their own after 连接服务器失败; from game:shake on the player reads 网络异常 and has to
// confirm.
TEST_F(LoginTest, ACutConnectionAtAnyStepLeadsToANewAttempt) {
    returnToTitle();
    // Cuts a step's answer, and takes the way out that the player is shown.
    const auto stumble = [this](const char* step, const char* words, const char* wayOut = nullptr) {
        // An ASSERT that fails in the lambda ends this call and not the test, so the loops go on.
        // The trace tells which step a failure belongs to.
        SCOPED_TRACE(step);
        server.cut(step, 3);
        tap("start");
        ASSERT_TRUE(shows(words));
        // Taken once the words are there and before the way out is tapped. The old and the new
        // title have the same buttons, so only the end of the old node shows that the next tap
        // meets the new one.
        const ink::Ref<ink::Node> title(game.world().engine.scene());
        if (wayOut) tap(wayOut);
        ASSERT_TRUE(script.until([&] { return !title; }));
        // Comes after the change of scene, so that the next step starts from a server without
        // faults.
        server.heal();
    };
    for (const char* step : {"login:challenge", "login:exchange", "login:result"}) stumble(step, "连接服务器失败");
    // After the shake these are the requests of the registration test in the same order. A request
    // that joins the login belongs in both lists.
    for (const char* step : {"game:shake",
                             "login#login",
                             "login#reg",
                             "loading#loadequp",
                             "loading#loadplayerinfo",
                             "loading#loadforce",
                             "loading#loadtoken",
                             "loading#loadskill",
                             "loading#loadmedal",
                             "loading#loadcard",
                             "loading#loadhun",
                             "loading#loadsm",
                             "loading#loadfuben",
                             "loading#loadzwfuben",
                             "loading#loadtutfuben",
                             "loading#loadjyfuben",
                             "loading#loadactivity",
                             "loading#loadtut",
                             "bangpai#enter",
                             "loading#loadhotpoint"}) {
        stumble(step, "网络异常", "queding");
    }
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// Codes 1005 and 507 have words of their own, 9999 gets a general text, and for 403 and 1016 the
// number itself is looked for on the screen.
TEST_F(LoginTest, ARefusalOnTheWaySaysWhyAndLeadsBack) {
    const struct {
        const char* step;
        // A pointer to a member lets one table hold both ways to refuse, since refuse and
        // refuseWhole take the same arguments.
        void (server::ServerControl::*refuse)(std::string_view, int);
        int code;
        const char* words;
    } cases[] = {
        {"game:shake", &server::ServerControl::refuse, 403, "服务器未接受登录，请核对账号与密码 (403)"},
        {"login#reg", &server::ServerControl::refuse, 1005, "有人使用"},
        {"login#reg", &server::ServerControl::refuse, 507, "磁盘已满"},
        {"login#reg", &server::ServerControl::refuse, 9999, "请稍后再试"},
        {"loading#loadmedal", &server::ServerControl::refuseWhole, 1016, "(1016)"},
    };
    returnToTitle();
    for (const auto& [step, refuse, code, words] : cases) {
        SCOPED_TRACE(step);
        (server.*refuse)(step, code);
        tap("start");
        ASSERT_TRUE(shows(words)) << script.tree();
        server.heal();
        tap("queding");
        // The next case begins with a tap on start and looks for new words, so the dialog of this
        // one has to be gone first.
        ASSERT_TRUE(script.until([this] { return !script.find("dialog"); }));
    }
    // loadcard comes right after loadmedal in the loading. That it was never requested shows that
    // code 1016 stopped the login there instead of being passed over.
    EXPECT_TRUE(server.requests("loading#loadcard").empty());
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// The same 401 has two outcomes. In the first attempt of a run the title is replaced after the
// words; once a login has succeeded and the player has logged out, the title stays and start can
// be tapped again.
TEST_F(LoginTest, TheLoginServersRefusalEndsARunsFirstAttemptOnly) {
    server.refuse("login:result", 401);
    returnToTitle();
    tap("start");
    EXPECT_TRUE(shows("服务器未接受登录"));
    EXPECT_TRUE(shows("连接服务器失败"));
    const ink::Ref<ink::Node> first(game.world().engine.scene());
    ASSERT_TRUE(script.until([&] { return !first; }));

    server.heal();
    tap("start");
    ASSERT_TRUE(untilScene("MainScene"));
    logout(game.game());
    ASSERT_TRUE(untilScene("LoginScene"));
    server.refuse("login:result", 401);
    tap("start");
    EXPECT_TRUE(shows("服务器未接受登录"));
    const ink::Ref<ink::Node> later(game.world().engine.scene());
    // Nothing is expected to happen, so there is no condition to wait for. The time is fixed
    // instead, long enough for a replacement of the scene to show.
    script.step(2s);
    EXPECT_TRUE(later);
    server.heal();
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// Garbles an answer at three stages: the server list, the web login and the loading. The first two
// are left through "disconnected", the last through the dialog's button, and heal() comes before
// the tap because that tap may ask again.
TEST_F(LoginTest, AnUnreadableAnswerIsNoDeadEnd) {
    server.garble("api/gate/query");
    returnToTitle();
    ASSERT_TRUE(shows("无法取得服务器列表"));
    server.heal();
    tap("disconnected");

    server.garble("login");
    tap("start");
    ASSERT_TRUE(shows("登录验证失败"));
    server.heal();
    tap("disconnected");

    server.garble("loading#loadskill");
    tap("start");
    ASSERT_TRUE(shows("连接服务器失败"));
    server.heal();
    tap("queding");
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// A held request gets no answer and no error, so the client's own patience has to run out. As with
// a cut, these steps lead to a new title without a tap.
TEST_F(LoginTest, ASilentLoginServerIsGivenUp) {
    returnToTitle();
    for (const char* step : {"login:challenge", "login:exchange", "login:result"}) {
        SCOPED_TRACE(step);
        server.hold(step);
        tap("start");
        ASSERT_TRUE(shows("连接服务器失败"));
        const ink::Ref<ink::Node> title(game.world().engine.scene());
        ASSERT_TRUE(script.until([&] { return !title; }));
        server.heal();
    }
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// These answers are well-formed JSON of the wrong shape. The title may report a failure or offer
// nothing to enter, but it has to stay usable.
TEST_F(LoginTest, OddWebAnswersLeaveAWayOn) {
    // Starts over while a title is showing and waits for the old one to go, since its nodes would
    // answer to the same names.
    const auto beginAgain = [this] {
        const ink::Ref<ink::Node> old(game.world().engine.scene());
        game.start();
        ASSERT_TRUE(script.until([&] { return !old; }));
    };
    returnToTitle();
    ASSERT_TRUE(script.until([this] { return script.find("start"); }));
    // The cases go from a wrong outermost type, over known fields with wrong types, to numbers out
    // of range: 1e300 as an index, port 70000 above the limit of 65535, and port -1.
    for (const char* gate :
         {"[]", "5", R"({"updatevalid": true})", R"({"updatevalid": 1, "server_list": 5, "qun": [1]})",
          R"({"updatevalid": true, "server_list": [7, [], {"b": {}, "index": 1e300, "name": []},
                                 {"b": 3, "ip": "127.0.0.1", "port1": 70000, "port2": -1, "s": 9}]})"}) {
        SCOPED_TRACE(gate);
        server.answer("api/gate/query", ink::parseJson(gate));
        beginAgain();
        // Either end is accepted. Where "disconnected" shows and start doesn't, the case is over,
        // as there is no server list to try.
        ASSERT_TRUE(script.until([this] { return script.find("start") || script.find("disconnected"); }));
        if (!script.find("start")) continue;
        tap("server");
        tap("拥有角色");
        script.step(0.3s);
        // A touch in the corner leaves the server list, so that start can be tapped next.
        script.tapAt(5, 5);
        tap("start");
        // None of these lists offers a server that can be entered, so the player must at least be
        // told something when he taps start.
        ASSERT_TRUE(script.until([this] { return script.find("toast"); }));
    }
    server.heal();
    // Now the gate answers properly, and the faults lie in the player's own servers and in the
    // notices. Neither may keep him from signing in.
    server.answer("api/gate/myserver", ink::parseJson(R"({"server_list": [[], "x", 3]})"));
    server.answer("api/notice/alllist", ink::parseJson(R"({"notice": [5, {"title": [], "content": 1e300}]})"));
    beginAgain();
    tap("server");
    tap("拥有角色");
    // 官渡 disappears when the list of own servers takes over. That has to happen even though none
    // of its three entries is an object.
    ASSERT_TRUE(script.until([this] { return !script.find("官渡"); }));
    tap("赤壁");
    tap("notice");
    ASSERT_TRUE(script.until([this] { return script.find("notices"); }));
    script.step(0.5s);
    script.tapAt(5, 5);
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// Silence is noticed in two stages: first the weakNetwork sign without a dialog, then 网络异常. After
// the player confirms and signs in, he is back in GalleryScene and the sign is gone.
TEST_F(LoginTest, ASilentServerIsNoticedAndTheSceneComesBack) {
    enterHub();
    game.enterScene("GalleryScene");
    ASSERT_TRUE(untilScene("GalleryScene"));
    server.hold("heartbeat");
    ASSERT_TRUE(script.until([this] { return script.find("weakNetwork"); }));
    EXPECT_FALSE(script.find("dialog"));
    ASSERT_TRUE(shows("网络异常"));
    server.heal();
    tap("queding");
    tap("start");
    EXPECT_TRUE(untilScene("GalleryScene"));
    EXPECT_FALSE(script.find("weakNetwork"));
}

// A change of scene doesn't settle the matter: the message shows again in GalleryScene, and the
// title follows only after the player has confirmed.
TEST_F(LoginTest, ALostConnectionIsToldUntilThePlayerConfirms) {
    enterHub();
    server.cut("heartbeat");
    ASSERT_TRUE(shows("网络异常"));
    // With the server healed before the scene changes, the second message comes from the loss
    // already known and not from another cut.
    server.heal();
    game.enterScene("GalleryScene");
    ASSERT_TRUE(untilScene("GalleryScene"));
    ASSERT_TRUE(shows("网络异常"));
    tap("queding");
    ASSERT_TRUE(untilScene("LoginScene"));
    script.step(3s);
    EXPECT_FALSE(script.find("dialog"));
}

// Covers web answers, login steps and game requests. A reader that took the first piece for the
// whole answer would fail, so reaching the hub is the check.
TEST_F(LoginTest, AnswersMayComeByteByByte) {
    for (const char* step :
         {"api/gate/query", "login", "login:challenge", "login:exchange", "login:result", "game:shake", "login#login",
          "login#reg", "loading#loadequp", "loading#loadplayerinfo", "loading#loadtut"}) {
        server.split(step);
    }
    enterHub();
}

// Logs out while the answer to login:result is held. When that answer comes late it must be
// ignored: the title asks for an account and no game:shake follows.
TEST_F(LoginTest, ALogoutDuringTheLoginEndsIt) {
    server.hold("login:result");
    returnToTitle();
    tap("start");
    // The request has to be on its way before the logout, or there would be no late answer to
    // ignore.
    ASSERT_TRUE(script.until([this] { return !server.requests("login:result").empty(); }));
    tap("logout");
    tap("queding");
    server.release("login:result");
    script.step(2s);
    EXPECT_TRUE(script.shows("点此登录账号"));
    EXPECT_TRUE(server.requests("game:shake").empty());
}

// Running the game again in place forgets the way back, unlike a logout, after which the same
// account returns to GalleryScene.
TEST_F(LoginTest, ARestartInPlaceBeginsAnew) {
    enterHub();
    game.enterScene("GalleryScene");
    ASSERT_TRUE(untilScene("GalleryScene"));
    // Gives the back stack an entry that the restart has to drop.
    game.game().backStack.pushRunning();
    game.run();
    ASSERT_TRUE(untilScene("LoginScene"));
    tap("start");
    EXPECT_TRUE(untilScene("MainScene")) << "the way back is forgotten";
}

// Writes into URes what an update would leave there and runs the game again. Table, texture and
// version must then come from these files, although the old state was already in use.
TEST_F(LoginTest, ARestartTakesWhatAnUpdateBrought) {
    enterHub();
    ink::Engine& engine = game.world().engine;
    const int before = game.world().rules.constant.fun_lock("pvp_rank").value();
    ASSERT_FALSE(engine.textures.find("brought.png"));
    // Asks for the picture while it doesn't exist yet. Whatever the engine remembers of that miss
    // must not hide the file after the restart.
    engine.textures.get("brought.png");

    const ink::Files& files = game.world().files;
    ink::Value tables = ink::parseJson(files.read("tables/constant.json").value());
    // The whole table is copied and one entry raised by 5, so the new value differs from the
    // loaded one whatever that was, and the other rules stay as they are.
    tables.child("fun_lock").set("pvp_rank", before + 5);
    files.write("URes/tables/constant.json", ink::toJson(tables));
    // One package name leads out of its folder; the restart has to succeed with it in the list.
    files.write("URes/version.json",
                R"({"EngineVersion": "1.0.0", "GameVersion": "9.9.9", "packages": ["art", "../art"]})");
    // A folder serves as well as a pack.
    files.write("URes/art64.zip/ui/login/brought@2x.png", files.read("missing@2x.png").value());
    game.run();
    ASSERT_TRUE(untilScene("LoginScene"));
    EXPECT_EQ(game.world().rules.constant.fun_lock("pvp_rank"), before + 5);
    EXPECT_TRUE(engine.textures.find("brought.png"));
    EXPECT_TRUE(script.shows("9.9.9"));
    EXPECT_EQ(game.world().desk.version(), "9.9.9");
}

// Over a metered network the player first reads the number of files and their size, and nothing is
// fetched until he agrees. The 3145728 bytes are 3 * 1024 * 1024, hence 3.00MB.
TEST_F(LoginTest, ADownloadOverAMeteredNetworkIsAskedForFirst) {
    game.world().config.set("host.network=metered");
    server.answer("updateFiles/res/version.json", ink::parseJson(R"({"EngineVersion": "1.0.0", "GameVersion": "9.9.9",
        "asserts": {"big.png": ["0123456789abcdef0123456789abcdef", 3145728]}})"));
    returnToTitle();
    ASSERT_TRUE(shows("1个文件，共3.00MB"));
    EXPECT_TRUE(server.requests("updateFiles/res/big.png").empty());
    tap("queding");
    EXPECT_TRUE(script.until([this] { return !server.requests("updateFiles/res/big.png").empty(); }));
}

// 90061 seconds are 86400 + 3600 + 60 + 1, one of each unit, so a unit that is dropped or
// miscounted changes the text.
TEST_F(LoginTest, ABannedPlayerLearnsForHowLong) {
    server.answer("login", ink::parseJson(R"({"code": 1003, "fh_time": 90061})"));
    returnToTitle();
    tap("start");
    EXPECT_TRUE(shows("01天01小时01分01秒"));
    server.heal();
    tap("queding");
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// On a channel with its own accounts start opens no form but has the host's proof exchanged. The
// test goes through three states: no steamId yet, a refused exchange and an accepted one.
TEST_F(LoginTest, AChannelsProofIsExchangedForAnAccount) {
    Host& host = game.world().host;
    host.channel = "steam";
    // Accepted beforehand, so that the terms don't stand between start and the login.
    game.world().accounts.checkTerms(true);
    const ink::Ref<ink::Node> old(game.world().engine.scene());
    game.run();
    ASSERT_TRUE(script.until([&] { return !old && script.find("start"); }));
    // The host gives no sign that it lacks an id. One more question to the gate shows that the
    // press was dealt with, and only then does the absence of an exchange mean something.
    const std::size_t asked = server.requests("api/gate/query").size();
    tap("start");
    EXPECT_FALSE(script.find("account")) << "the channel has accounts of its own";
    ASSERT_TRUE(script.until([&] { return server.requests("api/gate/query").size() > asked; }));
    EXPECT_TRUE(server.requests("steam_native_login").empty()) << "the host doesn't know the player yet";

    host.steamId = "7&6";
    server.answer("steam_native_login", ink::parseJson(R"({"err": 1, "code": 1004, "msg": "words of its own"})"));
    // The button waits until the gate has answered the press before.
    ASSERT_TRUE(script.until([this] { return script.shows("登录验证失败") || !script.tap("start"); }));
    ASSERT_TRUE(shows("登录验证失败"));
    EXPECT_FALSE(script.shows("words of its own"));
    tap("disconnected");

    // The answer names kUser and carries kPassword as its jwt, so the steps that follow sign in to
    // the usual test account.
    server.answer("steam_native_login", ink::parseJson(ink::join(R"({"err": 0, "jwt": ")", kPassword,
                                                                 R"(", "data": {"uid": ")", kUser, R"("}})")));
    tap("start");
    ASSERT_TRUE(untilScene("MainScene"));
    // Compares the whole content, so an extra field fails too, and the '&' in the id must arrive
    // unchanged.
    EXPECT_EQ(
        server.requests("steam_native_login").back().content,
        ink::parseJson(R"({"uid": "7&6", "qudao": "steam", "user_name": "", "email": "", "login_type": "steam"})"));
}

// extraChannel changes the qudao sent with login#login, but unlike host.channel it leaves the
// sign-in form in place.
TEST_F(LoginTest, AReplacementChannelIsSentAndLeavesTheWayToSignIn) {
    game.world().host.extraChannel = "elsewhere";
    game.world().accounts.checkTerms(true);
    game.start();
    tap("account");
    type("user", kUser);
    type("password", kPassword);
    tap("logIn");
    tap("start");
    ASSERT_TRUE(untilScene("MainScene"));
    EXPECT_EQ(server.requests("login#login").back().content["qudao"].text(), "elsewhere");
    logout(game.game());
    tap("start");
    EXPECT_TRUE(untilScene("MainScene"));
}

// The stroke counts only if it passes the middle point: left to right directly changes nothing, by
// way of the middle it turns the test servers on, and the same way backwards turns them off.
TEST_F(LoginTest, AFingerFromEyeToEyeSwitchesToTheTestServers) {
    returnToTitle();
    ASSERT_TRUE(script.until([this] { return script.find("start"); }));
    server.forgetRequests();
    // Sends the stroke as one finger: down at the first point, a move to every point including the
    // first, up at the last. The way must not be empty, since both its ends are read.
    const auto draw = [this](std::initializer_list<ink::Vec2> way) {
        constexpr int kFinger = 1;
        ink::Engine& engine = game.world().engine;
        engine.touches.began(*engine.scene(), kFinger, *way.begin());
        for (const ink::Vec2 place : way) engine.touches.moved(kFinger, place);
        engine.touches.ended(kFinger, *(way.end() - 1));
    };
    constexpr ink::Vec2 kLeft{206, 438}, kMiddle{473, 487}, kRight{770, 449};
    draw({kLeft, kRight});
    EXPECT_FALSE(game.world().accounts.isTest());
    draw({kLeft, kMiddle, kRight});
    EXPECT_TRUE(game.world().accounts.isTest());
    // Requests were forgotten before the strokes, so exactly one query means that the switch
    // fetched the server list anew, and did so once.
    EXPECT_TRUE(script.until([this] { return script.find("start") && server.requests("api/gate/query").size() == 1; }));
    draw({kRight, kMiddle, kLeft});
    EXPECT_FALSE(game.world().accounts.isTest());
}

TEST_F(LoginTest, TheLocalServerKnowsNamesAndRudeWords) {
    std::string name;
    // The callback comes later. Joining suggestion and refusal lets either of them end the wait:
    // an answer is required, not a certain name.
    game.world().words.getRandomName(
        [&](const std::string& suggested, const std::string& refusal) { name = suggested + refusal; });
    ASSERT_TRUE(script.until([&] { return !name.empty(); }));
    for (const auto& [text, accepted] : {std::pair("桃园三结义", true), std::pair("代练&外挂", false)}) {
        // Stays empty until the callback has run, which keeps "no verdict yet" apart from "not
        // accepted".
        std::optional<WordServices::Verdict> verdict;
        game.world().words.replaceSensitiveWords(text, [&](const auto& judged) { verdict = judged; });
        ASSERT_TRUE(script.until([&] { return verdict.has_value(); }));
        EXPECT_EQ(verdict->accepted, accepted) << text;
        EXPECT_EQ(verdict->reason.empty(), accepted);
    }
}

}  // namespace
}  // namespace shanhe
