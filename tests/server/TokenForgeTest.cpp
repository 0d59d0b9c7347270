/*
 * Checks the two ways of gambling with tokens, the forge and the melting room, first by the odds
 * alone and then through the requests a client sends. The fixture enlists one player and seeds the
 * world's luck, so each test draws the same run of wins and losses. Since a single try may go
 * either way, several tests loop until the outcome they need has come up. Tests that depend on
 * time move the control's clock and then call tick or ask again.
 */
#include <algorithm>
#include <cmath>

#include "TestWorld.h"
#include "server/goods/TokenLuck.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Calendar.h"

namespace shanhe::server {
namespace {

/// In tokens of level 1, as the shop and the joining of tokens have it.
double worth(int lvl) {
    // Each level is worth two of the one below: level 1 is 1, level 5 is 16. Level 0 stands for a
    // lost token.
    return lvl == 0 ? 0 : std::pow(2, lvl - 1);
}

TEST(TokenLuckTest, NobodyGetsRichByTrying) {
    constexpr int kTries = 400000, kPatience = 20;
    ink::Random random(11);
    double forged = 0, melted = 0;
    int failures = 0;
    // Plays the forge with its patience: after 20 failures the next try is sure, and the count
    // starts again at 0. Dividing by worth(5) and kTries makes both sums the average return for
    // one staked token, so 1 would be break-even.
    for (int i = 0; i < kTries; ++i) {
        const bool sure = failures == kPatience;
        if (sure) failures = 0;
        const TokenLuck luck = strengthenToken(5, random, sure);
        EXPECT_FALSE(sure && luck.lvl == 0);
        if (luck.lvl == 0) ++failures;
        forged += worth(luck.lvl) / worth(5) / kTries;
        // Half of the stakes melt away and add nothing, though they still count in kTries. The
        // winners must therefore bring back about two stakes each for the average to come near 1.
        if (random.between(1, 2) == 1) continue;
        const int lvl = meltToken(5, random).lvl;
        // A winner that stays at level 5 also gets small change, which is added to its worth.
        melted += (worth(lvl) + (lvl == 5 ? worth(smallChange(5)) : 0)) / worth(5) / kTries;
    }
    EXPECT_LT(forged, 1);
    EXPECT_GT(forged, 0.9);
    EXPECT_LT(melted, 1.03) << "rare leaps count much: chance alone may move it";
    EXPECT_GT(melted, 0.9);
}

struct TokenForgeTest : testing::Test, TestWorld {
    TokenForgeTest() { world.random = ink::Random(3); }

    void give(int lvl, int count) {
        world.change(liu, [=](Player& player) { giveTokens(player, lvl, count); });
    }
    // Hides the inherited ask, so that the tests needn't name the player.
    Value ask(const char* request, Value data = Value::map()) { return TestWorld::ask(liu, request, std::move(data)); }
    std::size_t tokens() const { return liu.force.getalltokens().size(); }

    Player& liu = enlist("liubei");
};

// A chain begins with a request by level and goes on with requests by cid. It ends when the token
// is lost, or when unforge takes it back.
TEST_F(TokenForgeTest, AChainLocksItsTokenUntilItIsLostOrTakenBack) {
    give(4, 60);
    const std::size_t before = tokens();
    std::size_t lost = 0;
    int chains = 0;
    // Each turn plays one whole chain. Forged tokens leave level 4 or vanish, so the loop also
    // ends when none of that level is left.
    for (; chains < 60 && usableTokens(liu, 4) > 0; ++chains) {
        Value result = ask("force#forge", Value::map({{"lvl", 4}}));
        const int cid = result["cid"].toInt();
        EXPECT_NE(ask("force#forge", Value::map({{"cid", cid + 1}}))["err"].toInt(), 0) << "another's token";
        // Goes on after each success until the third, looking at the locked token before every
        // further try.
        while (result["bonus"].toInt() > 0 && result["currentcnt"].toInt() < 3) {
            EXPECT_FALSE(liu.force.get_my_token_by_cid(cid)->canuse);
            EXPECT_EQ(liu.force.get_my_token_by_cid(cid)->lvl, result["lvl"].toInt());
            const Value found = ask("force#reenterforge")["context"];
            EXPECT_EQ(found["cid"].toInt(), cid) << "who comes back finds it as it was";
            EXPECT_EQ(found["currentcnt"], result["currentcnt"]);
            result = ask("force#forge", Value::map({{"cid", cid}}));
        }
        // A bonus of 0 means the try failed: the token is gone and coins are paid in its place.
        if (result["bonus"].toInt() == 0) {
            ++lost;
            EXPECT_EQ(liu.force.get_my_token_by_cid(cid), nullptr);
            EXPECT_GT(result["bonuscoin"].toInt(), 0);
            continue;
        }
        ask("force#unforge");
        EXPECT_TRUE(liu.force.get_my_token_by_cid(cid)->canuse);
        EXPECT_NE(ask("force#forge", Value::map({{"cid", cid}}))["err"].toInt(), 0)
            << "it isn't in the furnace any more";
    }
    // A chain changes its token and never adds one, so only the lost ones may be missing. The next
    // two checks make sure that both endings came up, or half of the test would have proved
    // nothing.
    EXPECT_EQ(tokens(), before - lost);
    EXPECT_GT(lost, 0u);
    EXPECT_GT(chains, static_cast<int>(lost));
    ask("force#leaveforge");
    EXPECT_FALSE(ask("force#reenterforge").has("reenterok"));
}

TEST_F(TokenForgeTest, ATeamsTokenComesBackToItsPlaceIfThatIsFree) {
    const auto carry = [&](Value lvls) {
        ask("force#setteamtoken", Value::map({{"teamno", 2}, {"lvls", std::move(lvls)}}));
    };
    // Tries until a token survives, and returns its new level. The empty result counts as a bonus
    // of 0, so there is at least one try. Each try first puts a level 5 token in the third place
    // of team 2, and while it is in the forge the whole team reads as zeros.
    const auto forge = [&] {
        Value result;
        while (result["bonus"].toInt() == 0) {
            if (usableTokens(liu, 5) == 0) give(5, 1);
            carry(Value::list({0, 0, 5, 0, 0, 0}));
            result = ask("force#forge", Value::map({{"lvl", 5}}));
        }
        EXPECT_EQ(liu.force.getTeamTokenLvls(2), std::vector<int>(6));
        return result["lvl"].toInt();
    };
    const int risen = forge();
    ask("force#unforge");
    EXPECT_EQ(liu.force.getTeamTokenLvls(2), (std::vector{0, 0, risen, 0, 0, 0}));
    forge();
    // The place is filled while the token is still in the forge, so unforge must leave the
    // newcomer there.
    carry(Value::list({0, 0, 1, 0, 0, 0}));
    ask("force#unforge");
    EXPECT_EQ(liu.force.getTeamTokenLvls(2), (std::vector{0, 0, 1, 0, 0, 0}));
}

TEST_F(TokenForgeTest, NothingWaitsWhereTheLastTokenWasLost) {
    for (bool isLost = false; !isLost;) {
        give(7, 1);
        isLost = ask("force#forge", Value::map({{"lvl", 7}}))["bonus"].toInt() == 0;
        // Only a token that survived can be returned to; after a loss the forge has nothing to
        // offer.
        EXPECT_EQ(static_cast<bool>(ask("force#reenterforge")["reenterok"]), !isLost);
        ask("force#unforge");
        world.change(liu, [](Player& player) { takeTokens(player, 7); });
    }
}

// The count of failures is kept for the level, not for one token. A success by luck leaves it
// alone: failure, success, failure makes 2. Only the sure success sets it back to 0.
TEST_F(TokenForgeTest, PatienceEarnsASureSuccessAndBeginsAnew) {
    give(3, 200);
    int failures = 0, sure = 0;
    while (usableTokens(liu, 3) > 0 && sure < 3) {
        const Value counted = ask("force#forgefailcnt", Value::map({{"lvl", 3}}));
        EXPECT_EQ(counted["failcnt"].toInt(), failures);
        // Read before the try, since the try itself changes the count.
        const bool isFull = failures == counted["maxfail"].toInt();
        const bool failed = ask("force#forge", Value::map({{"lvl", 3}}))["bonus"].toInt() == 0;
        EXPECT_FALSE(isFull && failed);
        if (isFull) ++sure;
        failures = isFull ? 0 : failures + failed;
        ask("force#unforge");
    }
    EXPECT_EQ(sure, 3);
}

TEST_F(TokenForgeTest, AttemptsCountOnTheForgesBoardsAlone) {
    // By then everybody has had his luck.
    control.advance(std::chrono::seconds(startOf(dayOf(control.now()) + 1) - 1 - control.now()));
    // The flag says whether the rows of that board carry currentcnt.
    const struct {
        const char* request;
        bool tellsAttempts;
    } boards[]{{"force#getforgerank", true}, {"force#getbeautifulhouserank", false}, {"melterroom#getrank", false}};
    for (const auto& [request, tellsAttempts] : boards) {
        const Value rows = ask(request, Value::map({{"lvl", 4}}))["listdata"];
        // Without rows the loop below would check nothing.
        ASSERT_GT(rows.size(), 1u) << request;
        for (const Value& row : rows.items()) EXPECT_EQ(row.has("currentcnt"), tellsAttempts) << request;
    }
}

TEST_F(TokenForgeTest, NewsWaitUntilTheFireHasShownIt) {
    const auto told = [this] { return world.shared["chat"]["lines"].toInt(); };
    Value result;
    // Stakes a new level 9 token until one rises above 9, which is what makes news.
    while (result["lvl"].toInt() <= 9) {
        give(9, 1);
        result = ask("force#forge", Value::map({{"lvl", 9}}));
    }
    world.tick();
    // The line is held back at first, comes with the tick three seconds later, and isn't repeated
    // by the next tick.
    EXPECT_EQ(told(), 0);
    control.advance(std::chrono::seconds(3));
    world.tick();
    EXPECT_EQ(told(), 1);
    world.tick();
    EXPECT_EQ(told(), 1);
}

TEST_F(TokenForgeTest, OneFurnaceWinsForEverybody) {
    give(6, 2);
    // Both stakes come from team 2, so that the test can see where the winner goes afterwards.
    ask("force#setteamtoken", Value::map({{"teamno", 2}, {"lvls", Value::list({6, 6, 0, 0, 0, 0})}}));
    const std::size_t before = tokens();
    const Value room = ask("melterroom#enterroom")["data"];
    EXPECT_EQ(ask("melterroom#getrecord")["record"].size(), 20u);
    for (const int furnace : {1, 2}) ask("melterroom#melter", Value::map({{"lvl", 6}, {"mid", furnace}}));
    EXPECT_EQ(usableTokens(liu, 6), 0);
    EXPECT_NE(ask("melterroom#melter", Value::map({{"lvl", 6}, {"mid", 1}}))["err"].toInt(), 0);

    // Moves the clock exactly to the end of the round, which the room itself has told.
    control.advance(std::chrono::seconds(room["endtime"].integer() - control.now()));
    world.tick();
    world.tick();
    int risen = 0;
    for (const auto& [cid, token] : liu.force.getalltokens()) {
        EXPECT_TRUE(token.canuse);
        // Counts the tokens of level 6 or more. The player had only the two stakes at that level,
        // so 1 means a single winner.
        risen += token.lvl >= 6;
    }
    EXPECT_EQ(risen, 1) << "one stake won, the other melted away";
    // Five empty places of six: one token is back in the team.
    EXPECT_EQ(std::ranges::count(liu.force.getTeamTokenLvls(2), 0), 5) << "the team has back what won";
    // Two stakes went in and one came out, so at most one other token may have been added.
    EXPECT_LE(tokens(), before);
    EXPECT_EQ(ask("melterroom#getrecord")["record"][1]["time"], room["endtime"]);
    // A fresh token rules out that the refusal is for want of a stake.
    give(6, 1);
    EXPECT_NE(ask("melterroom#melter", Value::map({{"lvl", 6}, {"mid", 1}}))["err"].toInt(), 0) << "closed";
}

}  // namespace
}  // namespace shanhe::server
