#include "ChannelFixture.h"
#include "core/Events.h"

namespace shanhe {
namespace {

using Outcome = ChannelServices::SignIn::Outcome;

struct ChannelsTest : ChannelFixture {
    /// What reached the phone, but for the analytics, which hear the same on every channel.
    std::string told() {
        // Splits the calls at white space and cuts each one after its first dot. A call without a
        // dot stays whole, since npos + 1 wraps to 0. Each name gets a space behind it, which is
        // why the expected texts end in one.
        std::string told;
        std::istringstream calls(phone.took());
        for (std::string call; calls >> call;) {
            if (!call.starts_with("talkingData")) told += call.substr(call.find('.') + 1) + ' ';
        }
        return told;
    }
    /// The fields of the log that left last.
    std::map<std::string, std::string> query() const {
        // The values stay percent-encoded, just as they were sent. A field that appears twice
        // fails the test, because emplace refuses the second one.
        std::map<std::string, std::string> fields;
        std::istringstream pairs(sent.url.substr(sent.url.find('?') + 1));
        for (std::string pair; std::getline(pairs, pair, '&');) {
            const auto equals = pair.find('=');
            EXPECT_TRUE(fields.emplace(pair.substr(0, equals), pair.substr(equals + 1)).second) << pair;
        }
        return fields;
    }
};

TEST_F(ChannelsTest, EachChannelsLibraryHearsWhatItExpects) {
    // An empty text means that the step must reach no library. Numbers and texts are different
    // channels here, so the quotes matter: 32 gets calls on android, the text "12" gets none. The
    // login kind picks the sign-in method, as the two google rows show.
    const struct {
        const char* platform;
        Value channel;
        LoginType kind;
        const char *start, *signIn, *signOut, *exit, *created, *entering, *role, *levelUp;
    } kRows[] = {
        {"android", "xiaomi", LoginType::xiaomi, "agreeXiaomiSDK ", "loginXiaomiSDK ", "", "exitXiaomiSDK ", "", "", "",
         ""},
        {"android", "pellicor", LoginType::tavrelSdk, "", "loginTavrelSDK ", "", "exitTavrelSDK ",
         "submitRoleTavrelSDK ", "submitRoleTavrelSDK ", "", "submitRoleTavrelSDK "},
        {"android", "huawei", LoginType::huawei, "", "loginHuaweiSDK ", "", "", "", "", "", ""},
        {"android", "rongyao", LoginType::rongyao, "", "loginRongyaoSDK ", "", "", "", "", "", ""},
        {"android", "taptap", LoginType::tapTap, "", "taptapLogin ", "taptapLogout ", "", "", "", "", ""},
        {"android", "vivo", LoginType::vivo, "", "vivoLogin ", "", "", "", "", "", ""},
        {"android", "oppo", LoginType::oppo, "", "oppoLogin ", "", "", "", "", "", ""},
        {"android", "aligames", LoginType::aliGames, "", "aliGameLogin ", "taptapLogout ", "", "", "", "", ""},
        {"android", "google", LoginType::googlePlay, "", "googleloginsdk ", "", "", "", "onLogin ", "", ""},
        {"android", "google", LoginType::facebook, "", "facebookloginsdk ", "", "", "", "onLogin ", "", ""},
        {"android", "tarnwick", LoginType::weChat, "", "loginsdk ", "", "", "", "", "", ""},
        {"android", 32, LoginType::quickSdk, "registerCallbacks ", "login ", "logout ", "exit ", "uploadGameRoleInfo ",
         "", "uploadGameRoleInfo ", "uploadGameRoleInfo "},
        {"android", "12", LoginType::quickSdk, "", "", "", "", "", "", "", ""},
        {"ios", 12, LoginType::quickSdk, "", "quickSDKLogin ", "quickSDKLogout ", "", "quickSDKUploadGameRoleInfo ", "",
         "quickSDKUploadGameRoleInfo ", "quickSDKUploadGameRoleInfo "},
        {"windows", 12, LoginType::quickSdk, "", "", "", "", "", "", "", ""},
        {"windows", "taptap", LoginType::tapTap, "", "", "", "", "", "", "", ""},
    };
    for (const auto& row : kRows) {
        SCOPED_TRACE(testing::Message() << row.platform << ' ' << row.channel.text() << ' ' << row.signIn);
        on(row.platform, row.channel);
        int answers = 0;
        // Counts the steps that end at once because there was no library to ask. Each ! in the sum
        // below gives 1 for an empty text: huawei has a sign-in but no sign-out and no exit, so 0
        // + 1 + 1 makes 2, and windows makes 3. A library that was asked hasn't answered yet and
        // adds nothing.
        const auto count = [&] { ++answers; };
        services.start();
        EXPECT_EQ(told(), row.start);
        services.signIn(row.kind, [&](const auto& answer) {
            EXPECT_EQ(answer.outcome, Outcome::failed);
            count();
        });
        EXPECT_EQ(told(), row.signIn);
        services.signOut(row.kind, count);
        EXPECT_EQ(told(), row.signOut);
        services.askToExit(count);
        EXPECT_EQ(told(), row.exit);
        // Where nobody could be asked the player goes on at once.
        EXPECT_EQ(answers, !*row.signIn + !*row.signOut + !*row.exit);
        // The libraries want different reports: channel 32 hears of a new role, of the role and of
        // a level but not of entering, while pellicor hears of entering and not of the plain role.
        services.reportRoleCreated();
        EXPECT_EQ(told(), row.created);
        services.reportEntering();
        EXPECT_EQ(told(), row.entering);
        services.reportRole();
        EXPECT_EQ(told(), row.role);
        services.reportLevelUp();
        EXPECT_EQ(told(), row.levelUp);
    }
    EXPECT_EQ(phone.records.at("submitRoleTavrelSDK")["gameUserLevel"], Value("12"));
    EXPECT_EQ(phone.records.at("submitRoleTavrelSDK")["roleLevel"], Value(0));
    EXPECT_EQ(phone.records.at("uploadGameRoleInfo")["isCreateRole"], Value(false));
    EXPECT_TRUE(waiting.empty());
}

TEST_F(ChannelsTest, ALibraryThatStartsWithTheProgramSaysWhenItIsReady) {
    int ready = 0;
    // The calls are read once, after both channels, so the single name proves that pellicor starts
    // a library and huawei doesn't.
    for (const char* channel : {"pellicor", "huawei"}) {
        on("android", channel);
        services.startLibrary([&] { ++ready; });
    }
    EXPECT_EQ(told(), "initTavrelSDK ");
    EXPECT_EQ(ready, 0);
    phone.answer("initTavrelSDK", "");
    EXPECT_EQ(ready, 1);
}

TEST_F(ChannelsTest, EveryLibrarysWordsMeanSuccessFailureOrSecondThoughts) {
    // proof names the field that must be handed on after a success. The quickSdk rows give
    // extraData once as JSON inside a text and once as a table, and both must yield the token. The
    // backslashes belong to the JSON, since a raw string leaves them alone.
    const struct {
        LoginType kind;
        const char *method, *answer;
        Outcome outcome;
        const char* proof;
    } kRows[] = {
        {LoginType::vivo, "vivoLogin", R"({"eventType": "success", "uid": "u"})", Outcome::success, "uid"},
        {LoginType::vivo, "vivoLogin", R"({"eventType": "failed", "uid": "u"})", Outcome::failed, ""},
        {LoginType::vivo, "vivoLogin", R"({"eventType": "closed"})", Outcome::cancelled, ""},
        {LoginType::vivo, "vivoLogin", "no JSON", Outcome::failed, ""},
        {LoginType::googlePlay, "googleloginsdk", R"({"state": "success", "id": "u"})", Outcome::success, "id"},
        {LoginType::facebook, "facebookloginsdk", R"({"state": "error"})", Outcome::failed, ""},
        {LoginType::weChat, "loginsdk", R"({"code": "c"})", Outcome::success, "code"},
        {LoginType::weChat, "loginsdk", R"({"code": "error"})", Outcome::failed, ""},
        {LoginType::quickSdk, "login", R"({"eventType": "success", "extraData": "{\"token\": \"t\"}"})",
         Outcome::success, "token"},
        {LoginType::quickSdk, "login", R"({"eventType": "success", "extraData": {"token": "t"}})", Outcome::success,
         "token"},
    };
    on("android", 4);
    for (const auto& row : kRows) {
        SCOPED_TRACE(row.answer);
        // Stays empty until the callback has run, so the ASSERT_TRUE below tells a missing answer
        // from a failed one.
        std::optional<ChannelServices::SignIn> answer;
        services.signIn(row.kind, [&](const auto& told) { answer = told; });
        phone.answer(row.method, row.answer);
        ASSERT_TRUE(answer);
        EXPECT_EQ(answer->outcome, row.outcome);
        EXPECT_EQ(answer->proof.has(row.proof), *row.proof != 0);
    }
}

TEST_F(ChannelsTest, AListenerHearsAgainAndAgainButAnAnswerCountsOnce) {
    on("android", 32);
    services.start();
    std::string events;
    EventListener listener(bus);
    listener.on(event::kChannelLogin, [&](const Value& answer) { events += answer["eventType"].text() + ' '; });
    // The last argument of answer() picks one of several callbacks handed over in one call. The
    // second round shows that they stay in force: each round puts one success on the bus and
    // restart, title and exit on the desk.
    for (int i = 0; i < 2; ++i) {
        phone.answer("registerCallbacks", R"({"eventType": "success"})", 0);
        phone.answer("registerCallbacks", "{}", 1);
        phone.answer("registerCallbacks", "{}", 2);
        phone.answer("registerCallbacks", "{}", 4);
    }
    EXPECT_EQ(events, "success success ");
    EXPECT_EQ(desk.took(), "restart\ntitle\nexit\nrestart\ntitle\nexit\n");

    // This library takes two callbacks. The first answers the sign-in and counts once though it
    // comes twice; the second asks for the title each time, so two rounds give two titles.
    int signIns = 0;
    services.signIn(LoginType::aliGames, [&](const auto&) { ++signIns; });
    for (int i = 0; i < 2; ++i) {
        phone.answer("aliGameLogin", "{}", 0);
        phone.answer("aliGameLogin", "{}", 1);
    }
    EXPECT_EQ(signIns, 1);
    EXPECT_EQ(desk.took(), "title\ntitle\n");
}

TEST_F(ChannelsTest, AnalyticsHearOfAndroidPlayersOnly) {
    // These eight reports make ten calls on android: registration and entering go to both
    // talkingData and LogEvent, the other six to one of them.
    const auto reportAll = [this] {
        services.reportRegistration();
        services.reportEntering();
        services.reportRename();
        services.reportPage("MainScene", true);
        services.reportPage("MainScene", false);
        services.reportCharge(Value::map({{"orderId", "o"}}));
        services.reportPurchase(Value::map({{"price", 6}}));
        services.reportEvent("通过关卡", Value::map({{"big", 1}}));
    };
    on("android", "google");
    reportAll();
    EXPECT_EQ(phone.took(),
              "talkingData.onRegister LogEvent.onRegistration talkingData.onLogin LogEvent.onLogin "
              "talkingData.onUpdate talkingData.onBegin talkingData.onCompleted "
              "talkingData.onChargeRequest LogEvent.onPurchase talkingData.trackEventAF ");
    // The account id joins server 3, channel google and account liu.
    EXPECT_EQ(phone.records.at("onRegister"), ink::parseJson(R"({"accountId": "3googleliu", "name": "刘备", "level": 12,
                                                                "gameserver": "3", "invitationCode": ""})"));
    EXPECT_EQ(phone.records.at("onRegistration")["platform"], Value("nil"));
    EXPECT_EQ(phone.records.at("onCompleted"),
              ink::parseJson(R"({"accountId": "3googleliu", "missionId": "MainScene"})"));
    EXPECT_EQ(phone.records.at("onPurchase"), ink::parseJson(R"({"price": 6})"));
    for (const char* platform : {"ios", "windows", "mac"}) {
        on(platform, "google");
        reportAll();
        EXPECT_EQ(told(), std::string(platform) == "ios" ? "quickSDKUploadGameRoleInfo " : "") << platform;
    }
}

TEST_F(ChannelsTest, ThePlatformsLogsAreWholeQueries) {
    on("windows", "dodivavizerez");
    host.launchArgs.set("uid", "dodivavizerez_815");
    services.reportEntering();
    EXPECT_TRUE(sent.url.starts_with(config.text("logs.drovik") + "?")) << sent.url;
    auto fields = query();
    EXPECT_EQ(fields["uid"] + ' ' + fields["interface"] + ' ' + fields["server_id"] + ' ' + fields["ip"],
              "815 login 3 127.0.0.1");
    services.reportProgress();
    EXPECT_EQ(query()["push_type"], "player");
    EXPECT_TRUE(services.isReporting());
    // reply() answers the oldest waiting request, so the earlier logs are dropped to let the next
    // answer reach the uid lookup.
    waiting.clear();

    // A chat log takes two steps: the receiver 9 is looked up first, and the log leaves once the
    // answer names him, later on as d9. A 404 ends it before the second step.
    services.reportChat(9, 4, "a&b=c");
    EXPECT_TRUE(sent.url.ends_with("/drovik_get_reg_uid?uid=9&qudao=dodivavizerez")) << sent.url;
    reply("{}", 404);
    EXPECT_TRUE(waiting.empty()) << "nobody to log it for";
    services.reportChat(9, 4, "a&b=c");
    reply(R"({"data": {"uid": "d9"}})");
    // The & and = of the message must arrive as %26 and %3D, or query() would cut the content
    // short at the ampersand. The 4 given to reportChat comes back as type.
    fields = query();
    EXPECT_EQ(fields["content"] + ' ' + fields["touid"] + ' ' + fields["toname"] + fields["type"], "a%26b%3Dc d9 4");

    services.reportClosing();
    EXPECT_EQ(query()["interface"], "logout");
    EXPECT_EQ(desktop.log, "game over ");
    waiting.clear();

    on("windows", 12);
    host.channel = "qihoopc";
    services.reportRoleCreated();
    EXPECT_TRUE(sent.url.starts_with(config.text("logs.qihoo") + "/t/gameinfo/log?")) << sent.url;
    EXPECT_EQ(query()["dept"] + query()["gname"] + query()["interface"], "38tolbrincreate_role");
    EXPECT_EQ(waiting.size(), 1u);
}

TEST_F(ChannelsTest, WhoMayNotPlayUnderHisNameIsSentAwayWheneverThatIsKnown) {
    on("windows", "tarnwick");
    services.start();
    EXPECT_FALSE(desktop.nameHeard);
    on("windows", "dodivavizerez");
    services.start();
    // The same handler hears three states in a row, so a later word still counts after an earlier
    // one. Of these, 1 lets the player stay, while 3 and 0 send him out.
    for (const auto& [state, told] : {std::pair("1", ""), std::pair("3", "exit\n"), std::pair("0", "exit\n")}) {
        desktop.nameHeard(state);
        EXPECT_EQ(desk.took(), told) << state;
    }
}

TEST_F(ChannelsTest, AVideoThatCantPlayHasFailed) {
    std::string results;
    // The brackets make an empty result visible. "[ok][][]" is the answer on oppo, then the call
    // the phone wasn't able to make, then windows; the first vivo call stays unanswered and adds
    // nothing.
    const auto hear = [&](const std::string& result) { results += '[' + result + ']'; };
    on("android", "oppo");
    services.playReward("", hear);
    EXPECT_EQ(phone.callbacks.at("playReward").size(), 1u);
    phone.answer("ok");
    on("android", "vivo");
    services.playReward("order", hear);
    EXPECT_EQ(phone.records.at("playReward"), Value(7)) << "the player comes after the order";
    phone.able = false;
    services.playReward("order", hear);
    on("windows", "vivo");
    services.playReward("order", hear);
    EXPECT_EQ(results, "[ok][][]");
}

}  // namespace
}  // namespace shanhe
