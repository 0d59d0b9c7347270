/*
 * Tests how players found, join, lead and leave groups, in two ways. GuildTest passes requests
 * straight to a world inside the test; LiveGuildTest connects several clients to a server and
 * checks who is told without asking. The usual path is bangpai#create, then another player's
 * bangpai#shenqing, then an officer's bangpai#pizhun, after which bpid in the player's userinfo
 * names his group, with 0 for none. Refusals come back as codes in err, and a missing err reads as
 * 0.
 */
#include <gtest/gtest.h>

#include "SeveralClients.h"
#include "TestWorld.h"
#include "rules/Rules.h"
#include "server/company/GuildLife.h"
#include "server/company/Guilds.h"
#include "server/company/Neighbours.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

struct GuildTest : testing::Test, TestWorld {
    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
    Player& cao = enlist("caocao");

    GuildTest() {
        // All three have the same level, which matters for worship, and 2000 yuanbao, enough for
        // founding a group at 500.
        for (Player* player : {&liu, &sun, &cao}) player->userinfo.set("lvl", 20).set("yuanbao", 2000);
    }

    static Value uid(const Player& player) { return player.userinfo["userid"]; }
    int code(Player& player, const std::string& name, Value data = Value::map()) {
        return ask(player, name, std::move(data))["err"].toInt();
    }
    // Returns the whole answer, so a caller can read either the new group's page or the refusal.
    // The kuaishenlvl sent here is a word, not a number, and is stored as 0.
    Value found(Player& player, const std::string& name = "桃园") {
        return ask(player, "bangpai#create",
                   Value::map({{"name", name}, {"notice", "暂无"}, {"kuaishenlvl", "十级"}, {"avatar", 3}}));
    }
    /// He applies to Liu's group, and is let in.
    void admit(Player& player) {
        // Liu must have founded his group before, because his bpid is where the application goes
        // and his rank is what lets it be granted.
        ASSERT_EQ(code(player, "bangpai#shenqing", Value::map({{"id", liu.userinfo["bpid"]}})), 0);
        ASSERT_EQ(code(liu, "bangpai#pizhun", Value::map({{"pizhun", true}, {"uid", uid(player)}})), 0);
    }
    Value member(Player& player) {
        // Members are keyed by the text of their uid. For somebody who is not listed this gives
        // nil, whose role reads as 0.
        return ask(player, "bangpai#enter")["mybpdata"]["_ulist"][Value::Key(uid(player).text())];
    }
};

TEST_F(GuildTest, AFounderPaysAndLeadsAndNobodyTakesTheName) {
    const Value group = found(liu);
    // 2000 less the price of 500.
    EXPECT_EQ(liu.amount("yuanbao"), 1500);
    EXPECT_EQ(group["mybpdata"]["huizhangname"].text(), liu.nickname());
    EXPECT_EQ(group["mybpdata"]["kuaishenlvl"].toInt(), 0) << "whatever was typed";
    EXPECT_EQ(member(liu)["role"].toInt(), Guild::kLeader);
    EXPECT_EQ(found(liu, "蜀汉")["err"].toInt(), kHasGroup);
    EXPECT_EQ(found(sun)["err"].toInt(), kNameTaken);
    EXPECT_EQ(found(sun, "混蛋")["err"].toInt(), kRudeWords);
    // Neither the taken name nor the rude one has cost him anything.
    EXPECT_EQ(sun.amount("yuanbao"), 2000);
    // One below the price; he is refused and stays without a group.
    sun.userinfo.set("yuanbao", 499);
    EXPECT_EQ(found(sun, "江东")["err"].toInt(), kNoYuanbao);
    EXPECT_EQ(sun.amount("bpid"), 0);
    // A part of the name is enough for the search.
    const Value seen = ask(sun, "bangpai#searchbybpname", Value::map({{"bpname", "桃"}}))["rank"];
    EXPECT_EQ(seen.size(), 2u) << "the computer's and Liu's";
}

TEST_F(GuildTest, AHigherHeroIsAnnouncedUntilHeIsSeen) {
    found(liu);
    const auto gather = [this](std::int64_t activity) {
        // The activity is set through an Action, as the game would do it: the tip appears when the
        // group is kept, without any request from Liu.
        Action action(world);
        Guild guild = *guildOf(world, liu);
        guild.huoyuedu = activity;
        keepGuild(action, guild);
        ASSERT_TRUE(action.keep());
    };
    // What the second level needs. One less brings no tip, the exact amount does.
    const auto next = world.rules.bpherologic.getjieinfo(2).huoyuedu;
    gather(next - 1);
    EXPECT_FALSE(liu.tips.contains("H:BANGPAI:HERO"));
    gather(next);
    EXPECT_TRUE(liu.tips.contains("H:BANGPAI:HERO"));
    // This request counts as having seen the hero and takes the tip away.
    EXPECT_EQ(code(liu, "pvpfinal#rank"), 0);
    EXPECT_FALSE(liu.tips.contains("H:BANGPAI:HERO"));
}

TEST_F(GuildTest, AnApplicationIsJudgedByOfficersAlone) {
    found(liu);
    const Value id = liu.userinfo["bpid"];
    EXPECT_EQ(ask(sun, "bangpai#shenqing", Value::map({{"id", id}}))["reqbpid"], id);
    EXPECT_TRUE(liu.tips.contains("H:BANGPAI:SHENQING"));
    const Value accept = Value::map({{"pizhun", true}, {"uid", uid(sun)}});
    // He tries to admit himself. As he has no group yet, the answer is kNoGroup; once he is a
    // plain member, the same attempt below gives kNoRight.
    EXPECT_EQ(code(sun, "bangpai#pizhun", accept), kNoGroup);
    EXPECT_EQ(ask(liu, "bangpai#shenqingliebiao")["shenqinglist"].size(), 1u);
    EXPECT_TRUE(ask(liu, "bangpai#pizhun", accept)["shenqinglist"].empty());
    // The tip goes with the last open application.
    EXPECT_FALSE(liu.tips.contains("H:BANGPAI:SHENQING"));
    EXPECT_EQ(sun.userinfo["bpid"], id);
    // The application was used up by the first judgement, so the second finds nobody.
    EXPECT_EQ(code(liu, "bangpai#pizhun", accept), kHasGone) << "a second tap";

    EXPECT_EQ(code(cao, "bangpai#shenqing", Value::map({{"id", id}})), 0);
    EXPECT_EQ(code(sun, "bangpai#yijianpizhun", accept), kNoRight);
    // One request judges the whole list. With pizhun false it empties the list and lets nobody in.
    EXPECT_TRUE(ask(liu, "bangpai#yijianpizhun", Value::map({{"pizhun", false}}))["shenqinglist"].empty());
    EXPECT_EQ(cao.amount("bpid"), 0);
}

TEST_F(GuildTest, RanksDecideWhoMayDoWhat) {
    found(liu);
    admit(sun);
    admit(cao);
    // The one who acts comes first, the one acted on second.
    const auto rank = [&](Player& by, const Player& whom, int role) {
        return code(by, "bangpai#quanxian", Value::map({{"uid", uid(whom)}, {"role", role}}));
    };
    const auto throwOut = [&](Player& by, const Player& whom) {
        return code(by, "bangpai#tiren", Value::map({{"uid", uid(whom)}}));
    };
    EXPECT_EQ(rank(sun, cao, Guild::kDeputy), kNoRight);
    // Leadership cannot be given away as a rank, not even by the leader.
    EXPECT_EQ(rank(liu, sun, Guild::kLeader), kBroken);
    EXPECT_EQ(rank(liu, sun, Guild::kDeputy), 0);
    // Sun is a deputy by now. A plain member cannot throw him out, and he cannot throw out the
    // leader, but he can throw out Cao.
    EXPECT_EQ(throwOut(cao, sun), kNoRight);
    EXPECT_EQ(throwOut(sun, liu), kNoRight);
    EXPECT_EQ(throwOut(sun, cao), 0);
    EXPECT_EQ(cao.amount("bpid"), 0);
    // Whoever is thrown out learns it by letter.
    EXPECT_EQ(cao.records["mail"][1]["tempno"].toInt(), 8);
    EXPECT_EQ(throwOut(sun, cao), kHasGone);
    EXPECT_EQ(code(cao, "bangpai#log"), kNoGroup);
    EXPECT_EQ(code(cao, "msg#chat", Value::map({{"text", "在吗"}, {"ch", 3}})), kNoGroup);
}

TEST_F(GuildTest, TheNextInRankLeadsAndTheLastOneEndsIt) {
    found(liu);
    admit(sun);
    admit(cao);
    const std::int64_t id = liu.amount("bpid");
    // Cao joined after Sun but now stands above him. When Liu leaves, it is rank and not the time
    // of joining that decides.
    ask(liu, "bangpai#quanxian", Value::map({{"uid", uid(cao)}, {"role", 5}}));
    EXPECT_EQ(code(sun, "bangpai#jiesan"), kNoRight);
    EXPECT_EQ(code(liu, "bangpai#tuichu"), 0);
    EXPECT_EQ(member(cao)["role"].toInt(), Guild::kLeader);
    // The succession is logged for the members, with the new role.
    const Value appointed = ask(cao, "bangpai#log")["logs"][2];
    EXPECT_EQ(appointed["t"].toInt(), 7);
    EXPECT_EQ(appointed["role"].toInt(), Guild::kLeader);
    EXPECT_EQ(code(cao, "bangpai#tuichu"), 0);
    EXPECT_EQ(member(sun)["role"].toInt(), Guild::kLeader);
    EXPECT_EQ(code(sun, "bangpai#tuichu"), 0);
    // The last member to leave takes the group with him. Its number stays known as gone, which a
    // late application is told.
    EXPECT_FALSE(guildById(world, id));
    EXPECT_EQ(code(sun, "bangpai#shenqing", Value::map({{"id", id}})), kGroupGone);

    found(liu);
    // Numbers are not used twice, not even for a group of the same name by the same founder.
    EXPECT_GT(liu.amount("bpid"), id) << "an old link never leads to another group";
    admit(sun);
    EXPECT_EQ(code(liu, "bangpai#jiesan"), 0);
    EXPECT_EQ(sun.amount("bpid"), 0);
    EXPECT_EQ(sun.records["mail"][1]["tempno"].toInt(), 9);
    EXPECT_EQ(liu.records["mail"][1]["tempno"].toInt(), 0) << "he knows why";
}

TEST_F(GuildTest, OneWorshipADayGivesStaminaAndActivity) {
    found(liu);
    admit(sun);
    // lvl is the grade of worship here, not a player's level.
    const Value grade = Value::map({{"uid", uid(liu)}, {"lvl", 2}});
    // Sun is at level 20, so 19 is too low to be worshipped by him, while an equal level will do.
    liu.userinfo.set("lvl", 19);
    EXPECT_EQ(code(sun, "bangpai#mobai", grade), kNoRight) << "he is below him";
    liu.userinfo.set("lvl", 20);
    const Value done = ask(sun, "bangpai#mobai", grade);
    // The second grade costs 50 of his 2000.
    EXPECT_EQ(sun.amount("yuanbao"), 1950);
    EXPECT_EQ(sun.amount("fujiatili"), 15);
    EXPECT_EQ(done["mybpdata"]["huoyuedu"].toInt(), 30);
    EXPECT_EQ(sun.amount("gongxian"), 30) << "the store takes what the group has got from him";
    EXPECT_FALSE(done["keyimobai"]);
    // He could still pay; it is the day that limits him, and 24 hours later he may again.
    EXPECT_EQ(code(sun, "bangpai#mobai", grade), kNoMoreToday);
    EXPECT_EQ(ask(liu, "bangpai#log")["logs"][1]["t"].toInt(), 10);
    control.advance(std::chrono::hours(24));
    EXPECT_TRUE(ask(sun, "bangpai#enter")["keyimobai"]);
}

TEST_F(GuildTest, TheComputersLeadersAnswerAndItsLordsApply) {
    const Value page = ask(liu, "bangpai#enter");
    // A page holds ten groups. A page number far too high leads to the last page, which is the
    // second.
    ASSERT_EQ(page["rank"].size(), 10u);
    EXPECT_EQ(ask(liu, "bangpai#enter", Value::map({{"page", 99}}))["page"].toInt(), 2);
    liu.userinfo.set("lvl", 80);
    const Value id = page["rank"][1]["id"];
    ASSERT_EQ(ask(liu, "bangpai#shenqing", Value::map({{"id", id}}))["reqbpid"], id);
    // The computer's leader does not answer within the request: a minute has to pass and the world
    // has to tick.
    control.advance(std::chrono::minutes(1));
    world.tick();
    EXPECT_EQ(liu.userinfo["bpid"], id);
    const Value ranks = ask(liu, "bangpai#ranklist");
    // myrank is a place in ranklist, counted from 1 like the list itself.
    EXPECT_EQ(ranks["ranklist"][ranks["myrank"].toInt()]["id"], id);
    ASSERT_EQ(code(liu, "bangpai#tuichu"), 0);
    // This kind of application finds a group by itself and admits him at once, with no tick in
    // between.
    EXPECT_EQ(code(liu, "bangpai#kuaisushenqing"), 0);
    EXPECT_GT(liu.amount("bpid"), 0);
}

/// Three players who are in the game at once.
class LiveGuildTest : public SeveralClients {
 protected:
    Value found(Somebody& one, const char* name) {
        return ask(one, "bangpai#create", Value::map({{"name", name}, {"notice", "暂无"}}))["bpid"];
    }
    Value uid(const Somebody& one) {
        Value uid;
        // change() serves for reading here: the edit copies the number out and leaves the player
        // as he was.
        server->change(one.account, [&](Player& player) { uid = player.userinfo["userid"]; });
        return uid;
    }
    void judge(Somebody& by, const char* request, const Somebody& whom, Value data = Value::map()) {
        // The uid of the one judged is added to whatever else the request needs.
        EXPECT_EQ(ask(by, request, data.set("uid", uid(whom)))["err"].toInt(), 0) << request;
    }
    /// Whoever joined last deletes his account.
    void deleteLast() {
        // greeting and secret are those of the latest login, which is why only the last to join
        // can be deleted. The greeting is altered before it is signed, so that the proof covers
        // the new qudao.
        greeting.qudao = "delete_account";
        auto request = ink::HttpRequest::get(
            ink::join("http://127.0.0.1:", server->ports().web, "/delete_account?uid=", uid(*people.back()).text()));
        request.headers.emplace_back("X-Proof", greeting.signedWith(secret));
        // Stays empty until a reply has come, so even a reply without a body would end the wait.
        std::optional<std::string> told;
        const auto deletion = http.send(std::move(request), [&](const ink::HttpReply& reply) { told = reply.body; });
        EXPECT_TRUE(waitFor([&] { return told.has_value(); }));
        EXPECT_NE(told.value_or("").find("success"), std::string::npos);
    }
};

TEST_F(LiveGuildTest, WhoeverIsConcernedHearsAtOnce) {
    Somebody &liu = join("liubei01"), &cao = join("caocao01"), &sun = join("sunquan1");
    const Value yes = Value::map({{"pizhun", true}});
    const Value first = found(liu, "桃园旧部"), second = found(cao, "许都");
    ask(sun, "bangpai#shenqing", Value::map({{"id", first}}));
    await(liu, "bangpai#shenqingnews");
    // Applying to the second group withdraws him from the first. Liu is told of that as well, and
    // his list is empty again.
    ask(sun, "bangpai#shenqing", Value::map({{"id", second}}));
    await(liu, "bangpai#shenqingnews");
    EXPECT_TRUE(ask(liu, "bangpai#shenqingliebiao")["shenqinglist"].empty());

    judge(cao, "bangpai#pizhun", sun, yes);
    await(sun, "bangpai#reload");
    judge(cao, "bangpai#quanxian", sun, Value::map({{"role", Guild::kDeputy}}));
    await(sun, "bangpai#reload");
    // Liu was alone in his group, so leaving ends it, and he is free to apply elsewhere.
    ask(liu, "bangpai#tuichu");
    ask(liu, "bangpai#shenqing", Value::map({{"id", second}}));
    // Sun has been a deputy since the step above, so both officers hear of the application.
    for (Somebody* officer : {&cao, &sun}) await(*officer, "bangpai#shenqingnews");
    judge(sun, "bangpai#pizhun", liu, yes);
    // Sun has judged it, and the other officer is told that the list has changed.
    await(cao, "bangpai#shenqingnews");
    await(liu, "bangpai#reload");

    judge(cao, "bangpai#tiren", liu);
    await(liu, "bangpai#reload");
    EXPECT_EQ(ask(cao, "bangpai#jiesan")["err"].toInt(), 0);
    // The end of the group reaches the members who are left, not only the one who ended it.
    await(sun, "bangpai#reload");
    EXPECT_EQ(ask(sun, "bangpai#enter")["bpid"].toInt(), 0);
}

TEST_F(LiveGuildTest, TheFirstToApplyIsOneToLookUpTo) {
    Somebody& liu = join("liubei01");
    server->change(liu.account, [](Player& player) { player.userinfo.set("lvl", 80); });
    found(liu, "桃园旧部");
    // No other player is here, so the application has to come from one of the computer's lords.
    server->advance(std::chrono::seconds(30));
    await(liu, "bangpai#shenqing");
    const Value first = ask(liu, "bangpai#shenqingliebiao")["shenqinglist"][1]["userid"];
    // The applicant's userid leads back to his number among the neighbours, and by that number the
    // rules give his level, here equal to Liu's.
    EXPECT_EQ(neighbour(neighbourNumber(first.text()), testRules()).lvl, 80);
}

TEST_F(LiveGuildTest, AnApplicantWhoDeletesHisAccountLeavesTheOpenList) {
    // Sun joins last, because deleteLast() removes whoever did.
    Somebody &liu = join("liubei01"), &sun = join("sunquan1");
    ask(sun, "bangpai#shenqing", Value::map({{"id", found(liu, "桃园旧部")}}));
    // Both messages about the application are taken first, so that the wait after the deletion is
    // for a new one.
    await(liu, "bangpai#shenqingnews");
    await(liu, "bangpai#shenqing");
    deleteLast();
    await(liu, "bangpai#shenqingnews");
    EXPECT_TRUE(ask(liu, "bangpai#shenqingliebiao")["shenqinglist"].empty());
}

TEST_F(LiveGuildTest, WhoeverSucceedsADeletedLeaderHearsIt) {
    // Sun joins last and leads the group, so the deletion takes its leader.
    Somebody &liu = join("liubei01"), &sun = join("sunquan1");
    ask(liu, "bangpai#shenqing", Value::map({{"id", found(sun, "江东")}}));
    judge(sun, "bangpai#pizhun", liu, Value::map({{"pizhun", true}}));
    // This one belongs to his admission. It has to be taken here, or the wait below could end with
    // it instead of with the news of the succession.
    await(liu, "bangpai#reload");
    deleteLast();
    await(liu, "bangpai#reload");
}

}  // namespace
}  // namespace shanhe::server
