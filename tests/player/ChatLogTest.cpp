/*
 * Tests the stored chat by channel: lines go in through addmsg() and come back through getmsg(),
 * and a second ChatLog or another init() shows what was really stored. Channel 4 is private and is
 * read for one partner at a time.
 */
#include "Player.h"
#include "core/Events.h"
#include "player/ChatLog.h"

namespace shanhe {
namespace {

using ink::Value;

constexpr int kMe = 7;

class ChatLogTest : public Player {
 protected:
    ChatLogTest() { log.init(); }

    static Value line(int id, int from, int to = 0) {
        auto line = Value::map({{"id", id}, {"uid", from}, {"nickname", "N" + std::to_string(from)}});
        if (to != 0) line.set("recvuid", to).set("nickname1", "N" + std::to_string(to));
        return line;
    }

    ChatLog log{database, bus, user, accounts};
};

TEST_F(ChatLogTest, TellsOfALineBeforeItIsStored) {
    // 99 can't come from an empty log, so the 0 below proves that the listener ran.
    std::size_t found = 99;
    EventListener listener(bus);
    listener.on(event::kChat, [&](const Value& event) {
        EXPECT_EQ(event["data"]["ch"], 2);
        found = log.getmsg(2).size();
    });
    log.addmsg(2, line(1, 3));
    EXPECT_EQ(found, 0u);
    EXPECT_EQ(log.getmsg(2).size(), 1u);
}

TEST_F(ChatLogTest, KeepsTheNewestLinesOfEachChannelAcrossARestart) {
    const struct { int channel, most; } cases[] = {{1, 50}, {2, 50}, {3, 100}, {4, 150}};
    for (const auto& at : cases) {
        // One line more than fits pushes out id 1, so the front must be 2.
        for (int id = 1; id <= at.most + 1; ++id) log.addmsg(at.channel, line(id, 3, kMe));
    }
    log.addmsg(5, line(1, 3));
    ChatLog next(database, bus, user, accounts);
    next.init();
    for (const auto& at : cases) {
        const auto lines = next.getmsg(at.channel, 3);
        ASSERT_EQ(static_cast<int>(lines.size()), at.most) << "channel " << at.channel;
        EXPECT_EQ(lines.front()["id"], 2);
        EXPECT_EQ(lines, log.getmsg(at.channel, 3));
    }
}

TEST_F(ChatLogTest, ThePlayersOwnNameIsOnlyReplacedInTheAnswer) {
    for (const int channel : {1, 2, 3}) log.addmsg(channel, line(1, kMe));
    log.addmsg(4, line(1, kMe, 3));
    EXPECT_EQ(log.getmsg(1)[0]["nickname"], "我");
    EXPECT_EQ(log.getmsg(2)[0]["nickname"], "N7");
    EXPECT_EQ(log.getmsg(3)[0]["nickname"], "N7");
    EXPECT_EQ(log.getmsg(4, 3)[0]["nickname"], "我");
    // The stored line is unchanged, so once the player is somebody else the same line shows N7
    // again.
    user.userid = 3;
    EXPECT_EQ(log.getmsg(1)[0]["nickname"], "N7");
}

TEST_F(ChatLogTest, PrivateConversations) {
    log.addmsg(4, line(1, 3, kMe));
    log.addmsg(4, line(3, 5, kMe));
    log.addmsg(4, line(2, kMe, 3));
    log.addmsg(4, line(4, kMe, 9));
    // A partner is the other side, whether he wrote or was written to, and appears once. 3 stays
    // behind 5 although the line with id 2 was added after the one with id 3.
    EXPECT_EQ(log.getpuid(), (std::vector<ChatLog::Partner>{{9, "N9"}, {5, "N5"}, {3, "N3"}}));
    const auto lines = log.getmsg(4, 3);
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[1]["id"], 2);

    log.remove(3);
    EXPECT_TRUE(log.getmsg(4, 3).empty());
    log.init();
    EXPECT_EQ(log.getpuid().size(), 2u);
}

TEST_F(ChatLogTest, EachPlayerAndServerHasLinesOfItsOwn) {
    accounts.setLastServerId("1", "");
    user.userid = 23;
    log.addmsg(1, line(1, 3));
    // Server 1 with player 23 and server 12 with player 3 would share a key if it were joined
    // without a separator. init() then loads the lines of the new pair.
    accounts.setLastServerId("12", "");
    user.userid = 3;
    log.init();
    EXPECT_TRUE(log.getmsg(1).empty());
}

}  // namespace
}  // namespace shanhe
