/*
 * Checks what the dispatcher makes of single server messages: what it asks of the screens, what it
 * sends back, and how it changes the chat, collection, campaign, tutorial flags and red dots.
 * Tests that read the client's requests or depend on a login call connect() first; the others only
 * hand over JSON. Within a test the steps share one client, so the tables must be read from top to
 * bottom, each entry building on the state left by those before.
 */
#include "Connected.h"
#include "base/Log.h"
#include "core/Events.h"

namespace shanhe {
namespace {

struct DispatcherTest : Connected {
    /// Messages as they come, and what the screens are asked for.
    struct Shown {
        const char* message;
        // Only a pointer is kept, so a string made at run time must live until expect() returns.
        const char* expected;
    };
    void expect(std::initializer_list<Shown> cases) {
        for (const auto& [message, expected] : cases) {
            handle(message);
            // took() also empties the log, so each case is compared with its own output alone.
            EXPECT_EQ(desk.took(), expected) << message;
        }
    }
    void sync(const std::string& block) { handle((R"({"name": "a#b", "data": {"sync": )" + block + "}}").c_str()); }
    std::string error(int code) { return "toast " + texts.getErrDes(code) + '\n'; }
};

TEST_F(DispatcherTest, ShowsWhatMessagesAskFor) {
    const std::string one = error(1001);
    const std::string two = one + error(1002);
    // An error in the message and one in its data are shown one after the other, while "0" and 0
    // show nothing and a heartbeat's error stays silent. With jinyantime an alert takes the place
    // of the toast: 93784 seconds are 86400 + 2 * 3600 + 3 * 60 + 4, so 1 day, 2 hours, 3 minutes
    // and 4 seconds.
    expect({
        {R"({"name": "a#b", "err": "0", "data": {"err": 0}})", ""},
        {R"({"name": "a#b", "err": "1001"})", one.c_str()},
        {R"({"name": "a#b", "err": "1001", "data": {"err": 1002}})", two.c_str()},
        {R"({"name": "heartbeat", "err": "1001"})", ""},
        {R"({"name": "msg#chat", "data": {"err": 1001}})", one.c_str()},
        {R"({"name": "msg#chat", "data": {"err": 1001, "jinyantime": 93784}})",
         "alert 您已被禁言，剩余时间：01天02小时03分04秒。\n"},
        {R"({"name": "user#uinfo", "data": {"uinfo": {"name": "关羽"}}})", "player 关羽\n"},
        {R"({"name": "cdkexchange", "data": {"bonus": []}})", ""},
        {R"({"name": "cdkexchange", "data": {"bonus": [{"t": "coin", "coin": 5}]}})", "rewards 1\n"},
        {R"({"name": "transaction#p2prequest", "data": {"ok": true}})", "toast 交易请求已发送\n"},
        {R"({"name": "transaction#p2pcancel", "data": {"user": {"data": {"userinfo": {"nickname": "孟获"}}}}})",
         "toast 玩家 孟获 拒绝了你的交易请求\n"},
        {R"({"name": "transaction#p2pstart"})", "scene TradingScene\n"},
    });
}

TEST_F(DispatcherTest, AShortageLeadsToWhereItCanBeMended) {
    connect();
    // The code stands in two places, and equal codes are not merged: two toasts come, and later
    // two requests.
    handle(R"({"name": "a#b", "err": "2005", "data": {"err": 2005}})");
    handle(R"({"name": "a#b", "data": {"err": 2001}})");
    // Nothing but the toasts may have been asked for yet; what follows from them waits for their
    // end.
    EXPECT_EQ(desk.took(), error(2005) + error(2005) + error(2001));
    desk.endToasts();
    EXPECT_EQ(request()["name"].text(), "store#enterbuytili");
    EXPECT_EQ(request()["name"].text(), "store#enterbuytili");
    EXPECT_EQ(desk.took(), "scene RechargeScene\n");

    // Whoever draws for free meanwhile is shown what he drew.
    handle(R"({"name": "a#b", "err": "2001"})");
    // The request goes out while the toast is still up, and the toast's end then no longer opens
    // the recharge scene.
    server.ask(nullptr, "a#free", {}, [](const Reply&) {});
    desk.endToasts();
    EXPECT_EQ(desk.took(), error(2001));

    // On this channel the same shortage gives the toast and leads nowhere.
    channel.replace("xiaomi");
    handle(R"({"name": "a#b", "err": "2001"})");
    desk.endToasts();
    EXPECT_EQ(desk.took(), error(2001));
}

TEST_F(DispatcherTest, AsksBeforeATrade) {
    connect();
    constexpr char kAsked[] =
        R"({"name": "transaction#p2presponse", "data": {"transid": 5, "fromuser": {"data": {"userinfo": {"nickname": "孟获"}}}}})";
    const auto answers = [this](const char* name) {
        // Each call takes one frame off the socket, so the answers must be checked in the order
        // they were sent. Each has to carry the transid of the request it belongs to.
        const Value answer = request();
        EXPECT_EQ(answer["name"].text(), name);
        EXPECT_EQ(answer["data"]["transid"].toInt(), 5);
    };
    handle(kAsked);
    EXPECT_EQ(desk.took(), "ask 玩家 孟获 请求和你进行交易\n是否同意？\n");
    // The desk keeps the callback, so one question is enough to try both answers.
    desk.question(true);
    answers("transaction#p2paccept");
    desk.question(false);
    answers("transaction#p2pcancel");

    // With trading switched off, the refusal goes out without a question.
    accounts.setTrade(false);
    handle(kAsked);
    answers("transaction#p2pcancel");
    // Trading is allowed again, so that the next refusal can only come from the tutorial.
    accounts.setTrade(true);
    desk.inTutorial = true;
    handle(kAsked);
    answers("transaction#p2pcancel");
    // The log was last emptied after the first question, so this covers both silent refusals.
    EXPECT_EQ(desk.took(), "");
}

TEST_F(DispatcherTest, ChatDuringALoginIsKeptForWhoeverLogsIn) {
    int told = 0;
    EventListener listener(bus);
    listener.on(event::kChat, [&told](const Value&) { ++told; });
    const auto chat = [this] { handle(R"({"name": "uchat", "data": {"msg": {"uid": 1, "msg": "a"}}})"); };
    // Returns how many lines the account has after a login in which one line came before the
    // player was known and one after. The account is switched through `accounts`; connect() itself
    // doesn't take one.
    const auto logIn = [&](const char* account, int userid) {
        accounts.setLastUser({.id = account, .password = ""});
        connect();
        chat();
        handle(
            ink::join(R"({"name": "loading#loadplayerinfo", "data": {"userinfo": {"userid": )", userid, "}}}").c_str());
        chat();
        return chatLog.getmsg(ChatLog::kWorld).size();
    };
    EXPECT_EQ(logIn("liu", 7), 2u);
    EXPECT_EQ(logIn("guan", 8), 2u);
    // The two lines from the first login are still there and two more have come. The account in
    // between saw only its own two.
    EXPECT_EQ(logIn("liu", 7), 4u);
    EXPECT_EQ(logIn("liu", 7), 6u);
    // Four logins with two lines each: the early lines are announced as well.
    EXPECT_EQ(told, 8);

    // A login that ends before its player is known leaves its lines to nobody else.
    accounts.setLastUser({.id = "guan", .password = ""});
    connect();
    chat();
    // Six lines were stored and two are new. A ninth would be the one left over from the login
    // that was broken off.
    EXPECT_EQ(logIn("liu", 7), 8u);
}

TEST_F(DispatcherTest, ALetterThatComesDuringTheLoginIsUnread) {
    accounts.setLastServerId("1", "一区");
    connect();
    // At this point the client doesn't know yet that it is player 9. The letter has to wait for
    // the next message before it can count as one to this player, and the sender's uid 3 ends the
    // key of its red dot.
    handle(R"({"name": "pchat", "data": {"msg": {"uid": 3, "recvuid": 9}}})");
    handle(R"({"name": "loading#loadplayerinfo", "data": {"userinfo": {"userid": 9}}})");
    EXPECT_TRUE(tips.haskey("H:CHAT:4:3"));
}

TEST_F(DispatcherTest, KeepsTheChatOfItsOwnSide) {
    chatLog.init();
    // Sends a plain line, one that bears a qudaoname, and a message without data, then joins the
    // texts that getmsg() returns.
    const auto lines = [this] {
        handle(R"({"name": "uchat", "data": {"msg": {"uid": 1, "msg": "a"}}})");
        handle(R"({"name": "uchat", "data": {"msg": {"uid": 1, "msg": "b", "qudaoname": "Sorvane直播"}}})");
        handle(R"({"name": "uchat"})");
        std::string text;
        // The text is looked for at both depths, so a line stored in either shape would show up in
        // the result.
        for (const Value& line : chatLog.getmsg(ChatLog::kWorld))
            text += line["msg"]["msg"].text() + line["msg"].text();
        return text;
    };
    EXPECT_EQ(lines(), "a");
    channel.replace("sorvane");
    // The marked line is now kept too. Although "a" has been sent twice by this time, it comes
    // back once.
    EXPECT_EQ(lines(), "ab");
}

TEST_F(DispatcherTest, SyncChangesTheCollection) {
    struct Case {
        const char* change;
        // A function and not a value, because it must be read after the change has been applied.
        std::function<int()> value;
        int expected;
    };
    // "c" adds and "u" sets, in either case of letters: hun 3 goes from nothing to 5, then 7, then
    // 4. "del" works like "d", and a count that is gone reads -1, yet adding to it starts from
    // zero. An entry without "op" or with an unknown "t" changes nothing, and "d" leaves an equp
    // in place.
    const Case cases[] = {
        {R"({"op": "c", "t": "hun", "hun": {"id": 3, "count": 5}})", [&] { return force.gethun(3); }, 5},
        {R"({"op": "C", "t": "HUN", "hun": {"id": 3, "count": 2}})", [&] { return force.gethun(3); }, 7},
        {R"({"op": "u", "t": "hun", "hun": {"id": 3, "count": 4}})", [&] { return force.gethun(3); }, 4},
        {R"({"op": "del", "t": "hun", "hun": {"id": 3, "count": 5}})", [&] { return force.gethun(3); }, -1},
        {R"({"op": "d", "t": "em", "em": {"id": 2, "count": 1}})", [&] { return force.getem(2); }, -1},
        {R"({"t": "em", "em": {"id": 2, "count": 9}})", [&] { return force.getem(2); }, -1},
        {R"({"op": "u", "t": "card", "card": {"cid": 4, "id": 22, "lvl": 3}})",
         [&] { return force.getallcards().at(4).lvl; }, 3},
        {R"({"op": "u", "t": "equp", "equp": {"cid": 1, "id": 2}})", [&] { return int(force.getallequps().size()); },
         1},
        {R"({"op": "d", "t": "equp", "equp": {"cid": 1, "id": 2}})", [&] { return int(force.getallequps().size()); },
         1},
        {R"({"op": "d", "t": "card", "card": {"cid": 4}})", [&] { return int(force.getallcards().size()); }, 0},
        {R"({"op": "u", "t": "token", "token": {"cid": 8, "lvl": 2, "canuse": 0, "cu": 1}})",
         [&] { return int(force.getalltokens().at(8).canuse); }, 1},
        {R"({"op": "d", "t": "token", "cid": 8})", [&] { return int(force.getalltokens().size()); }, 0},
        {R"({"op": "u", "t": "teamset", "def": 2, "attack": 3})",
         [&] { return force.getDefTeamNO() * 10 + force.getAttackTeamNO(); }, 21},
        {R"({"op": "u", "t": "teamset", "attack": 3})", [&] { return force.getAttackTeamNO(); }, 3},
        {R"({"op": "u", "t": "teamedit", "teamno": 2, "teamcard": [5, 6], "teamequp": [7]})",
         [&] { return int(force.getTeamCard(2).size()) * 10 + force.getTeamEqup(2)[0]; }, 20},
        {R"({"op": "u", "t": "teamedit", "teamno": 2, "teamequp": {"2": 7}})", [&] { return force.getTeamEqup(2)[1]; },
         7},
        {R"({"op": "u", "t": "nobody", "nobody": 1})", [] { return 0; }, 0},
    };
    // Some results pack two numbers. 21 means defence team 2 and attack team still 1, since
    // "attack" is passed over when "def" is there too. 20 means two cards and 0 in the first equp
    // slot. Slot keys count from 1, so "2" is read back at index 1.
    for (const auto& [change, value, expected] : cases) {
        sync(std::string(R"({"force": [)") + change + "]}");
        EXPECT_EQ(value(), expected) << change;
    }
}

TEST_F(DispatcherTest, TellsOnceAMessageWhatChangedInTheCollection) {
    std::vector<Value> told;
    EventListener listener(bus);
    listener.on(event::kForceChanged, [&](const Value& event) {
        told.push_back(event["data"]);
        // The hun is the last change in its message but is already in force here: the event comes
        // after the whole list has been applied.
        EXPECT_EQ(force.gethun(3), 5);
    });
    // Neither a userinfo change nor the removal of an equp counts as a change of the collection.
    sync(R"({"userinfo": {"lvl": 2}, "force": [{"op": "d", "t": "equp", "equp": {"cid": 1}}]})");
    EXPECT_TRUE(told.empty());
    // Six changes, one event. Both ways of changing a team are reported under "team", by team
    // number: 2 from teamedit and 3 from teamset.
    sync(R"({"force": [{"op": "u", "t": "CARD", "card": {"cid": 4, "id": 22}}, {"op": "d", "t": "token", "cid": 8},
             {"op": "u", "t": "teamedit", "teamno": 2, "teamcard": [4]}, {"op": "u", "t": "teamset", "attack": 3},
             {"op": "u", "t": "card", "card": {"cid": 6, "id": 21}}, {"op": "c", "t": "hun", "hun": {"id": 3, "count": 5}}]})");
    ASSERT_EQ(told.size(), 1u);
    // Kinds and ids appear in key order, not in order of arrival: the token came second and stands
    // last.
    EXPECT_EQ(ink::toJson(told[0]),
              R"({"card":{"4":true,"6":true},"hun":{"3":true},"team":{"2":true,"3":true},"token":{"8":true}})");
}

TEST_F(DispatcherTest, SyncChangesAccountAndCampaign) {
    // Set beforehand, so that the 1 below can only come from the message.
    user.hidevip = 0;
    handle(R"({"name": "user#hidevip", "err": "1001", "data": {"sync": {"userinfo": {"hidevip": 1, "vip": 9}}}})");
    EXPECT_EQ(user.hidevip, 1) << "an error doesn't hold back the state";
    EXPECT_EQ(accounts.getUnlockSpeed(), 14);
    // Clears the speed, so that the next check shows that vip 3 doesn't set one again.
    accounts.setUnlockSpeed();
    sync(R"({"userinfo": {"vip": 3}})");
    EXPECT_EQ(accounts.getUnlockSpeed(), std::nullopt);

    // Unlike in "force", the kind is matched exactly here: the entry with "STAR" is dropped and
    // only "1-2" remains.
    sync(R"({"fuben": [{"t": "star", "dg": 1, "xg": 2, "star": 7}, {"t": "STAR", "dg": 1, "xg": 3, "star": 7}],
             "zwfubeninfo": {"s1-2": 1}, "jyfuben": [{"t": "star", "dg": 2, "xg": 1, "star": 1}]})");
    EXPECT_EQ(campaign.fuben.entries(), (std::map<std::string, int>{{"1-2", 7}}));
    EXPECT_TRUE(campaign.zwfuben.can_req_star_bonus_lvl(1, 2));
    EXPECT_EQ(campaign.jyfuben.get_star(2, 1), 1);

    handle(R"({"name": "bangpai#enter", "data": {"bpid": 4, "mybpdata": {"name": "桃园"}}})");
    // Without mybpdata the number changes but the name from the previous message stays.
    handle(R"({"name": "bangpai#enter", "data": {"bpid": 5}})");
    EXPECT_EQ(user.bpid, 5);
    EXPECT_EQ(user.bpname, "桃园");
}

TEST_F(DispatcherTest, ReportsTutorialStepsOnTheirFirstPass) {
    // The flags loaded here are what later messages are compared with. Loading them reports no
    // step, it only restarts the tutorial.
    handle(R"({"name": "loading#loadtut", "data": {"tutinfo": {"rename": 0, "tut_1_1": 0}}})");
    EXPECT_EQ(desk.took(), "restart tutorial\n");
    sync(R"({"tutinfo": {"rename": 1}})");
    EXPECT_EQ(desk.took(), "step rename\nrole created\n");
    EXPECT_EQ(tutorial.ischanged(), "rename") << "compared with the flags before the message";
    // "rename" was already 1 and isn't reported again. The other two flags give no "step" line,
    // only a single report of progress.
    sync(R"({"tutinfo": {"rename": 1, "new": 1, "tut_1_1": 2}})");
    EXPECT_EQ(desk.took(), "role\n");
    EXPECT_TRUE(tutorial.ispass("new"));
}

TEST_F(DispatcherTest, RedDotsFollowFromTheStateOnceItIsThere) {
    constexpr char kChest[] = R"({"fubeninfo": {"s1-2": 1}})";
    handle(R"({"name": "login#login"})");
    // The chest is recorded in the campaign, but raises no dot before the list of hot points has
    // been loaded.
    sync(kChest);
    EXPECT_FALSE(tips.hasflag("H", "FUBEN"));
    handle(R"({"name": "loading#loadhotpoint", "data": {"tip": ["H:MAIL:1", "H:FUBEN:9:1"]}})");
    // The mail dot is taken over from the server. The FUBEN dots are worked out from the campaign
    // instead, so 9:1 disappears and 1:2, from the earlier chest, is added.
    EXPECT_EQ(tips.allkeys(), (std::vector<std::string>{"H:FUBEN:1:2", "H:MAIL:1"}));
    std::vector<std::string> told;
    bus.addListener(
        event::kRedDotsChanged, [&](const Value&) { told = tips.allkeys(); }, &told);
    // A new "tip" list replaces the old one, so the mail dot goes. The chest dot moves from 1:2 to
    // 1:1 along with the two flags.
    sync(R"({"tip": ["H:STORE:1"], "fubeninfo": {"s1-1": 1, "s1-2": 0}})");
    EXPECT_EQ(tips.allkeys(), (std::vector<std::string>{"H:FUBEN:1:1", "H:STORE:1"})) << "the rules run last";
    EXPECT_EQ(told, tips.allkeys()) << "badges never see the list half done";

    handle(R"({"name": "login#login", "data": {"sync": {"tip": []}}})");
    EXPECT_TRUE(tips.allkeys().empty()) << "a new login begins without";
}

TEST_F(DispatcherTest, LoadingAddsUpForOneAccountAndBeginsAfreshForAnother) {
    accounts.setLastServerId("1", "一区");
    connect();
    // Numbers come partly as text and the tokens once as a list and once as a table; both forms
    // have to be understood.
    const auto load = [this] {
        handle(
            R"({"name": "loading#loadequp", "data": {"equpinfo": {"9": {"cid": "9", "id": "1"}}, "ems": [{"id": 1, "count": 3}]}})");
        handle(R"({"name": "loading#loadplayerinfo", "data": {"userinfo": {"lvl": 7}}})");
        handle(
            R"({"name": "loading#loadforce", "data": {"force": {"_cards": [{"cid": 1, "id": 22}], "_huns": {"22": 4}}}})");
        handle(R"({"name": "loading#loadtoken", "data": {"tokeninfo": [{"cid": 1, "lvl": "2", "canuse": "1"}]}})");
        handle(R"({"name": "loading#loadtoken", "data": {"tokeninfo": {"2": {"cid": 2}}, "sendok": true}})");
    };
    load();
    // The force message held no equps, and it replaces the collection, including the equp loaded
    // just before it.
    EXPECT_TRUE(force.getallequps().empty()) << "the collection is whole in itself";
    EXPECT_EQ(force.gethun(22), 4);
    // Token messages add to each other: one token came with each of the two.
    EXPECT_EQ(force.getalltokens().size(), 2u);
    EXPECT_TRUE(force.getalltokens().at(1).canuse);

    sync(R"({"userinfo": {"coin": 77}, "fubeninfo": {"1-1": 7}})");
    // The same account on the same server. load() brings neither coins nor stars, so both survive
    // only if connecting again leaves them alone.
    connect();
    load();
    EXPECT_EQ(user.coin, 77);
    EXPECT_EQ(campaign.fuben.get_star(1, 1), 7);

    // The same user on another server counts as another account. The old state is gone right after
    // connect(), before anything is loaded.
    accounts.setLastServerId("2", "二区");
    connect();
    EXPECT_NE(user.coin, 77);
    EXPECT_TRUE(force.getallcards().empty());
    EXPECT_TRUE(campaign.fuben.entries().empty());
}

}  // namespace
}  // namespace shanhe
