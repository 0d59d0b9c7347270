/*
 * Follows tokens as they leave a player and come back: into the warehouse, onto the market, and in
 * and out of teams. Requests go straight to the world, and the checks compare usable tokens, team
 * places and yuanbao before and after. Liu is the one who stores and sells, Sun the one who buys.
 * A refused request must answer with an error and leave goods and money as they were.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "TestWorld.h"
#include "rules/Rules.h"
#include "server/goods/TokenPurse.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

/// Two players who own tokens of the levels 1 to 3, and 500 yuanbao each.
struct TokenTest : testing::Test, TestWorld {
    /// All that there is of tokens and yuanbao, whoever has it.
    std::pair<int, std::int64_t> wealth() const {
        // Summed over both players, so a trade between them must leave the pair unchanged.
        const auto count = [](const Player& player) { return static_cast<int>(player.force.getalltokens().size()); };
        return {count(liu) + count(sun), liu.amount("yuanbao") + sun.amount("yuanbao")};
    }
    int errorOf(Player& player, const char* name, Value data) {
        // An answer without err counts as 0, which the tests read as success.
        return ask(player, name, std::move(data))["err"].toInt();
    }

    // The references are kept while more players enlist, so a player must stay at the same address
    // in the world.
    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
};

// The warehouse.

TEST_F(TokenTest, TheWarehouseGivesBackWhatItTook) {
    const int before = usableTokens(liu, 2);
    // Lists every token of a level by cid, as the client names them when storing.
    const auto cidsOf = [&](int lvl) {
        auto cids = Value::list();
        for (const auto& [cid, token] : liu.force.getalltokens()) {
            if (token.lvl == lvl) cids.add(cid);
        }
        return cids;
    };
    const auto store = [&](int slot, Value cids) {
        return errorOf(liu, "force#addwarehouse",
                       Value::map({{"warehouseid", 3}, {"idx", slot}, {"cids", std::move(cids)}}));
    };
    const auto fetch = [&](int count) {
        return errorOf(liu, "force#gettokeninwarehouse",
                       Value::map({{"warehouseid", 3}, {"idx", 4}, {"count", count}}));
    };
    const auto slot = [&] {
        return ask(liu, "force#getwarehouse", Value::map({{"warehouseid", 3}}))["warehousedata"][4];
    };

    // Kept from before the storing, so that the same cids can be sent again once they are gone.
    const Value cids = cidsOf(2);
    EXPECT_EQ(store(4, cids), 0);
    EXPECT_EQ(usableTokens(liu, 2), 0);
    EXPECT_EQ(slot()["lvl"].toInt(), 2);
    EXPECT_EQ(slot()["count"].toInt(), before);
    EXPECT_NE(store(4, cidsOf(1)), 0) << "a slot holds one level";
    EXPECT_NE(store(5, cids), 0) << "they are gone";
    // One more than the slot holds and a negative count are both refused, and the full count that
    // follows shows that neither took anything. After that the slot is empty, and even one is too
    // many.
    EXPECT_NE(fetch(before + 1), 0);
    EXPECT_NE(fetch(-1), 0);
    EXPECT_EQ(fetch(before), 0);
    EXPECT_NE(fetch(1), 0);
    EXPECT_EQ(usableTokens(liu, 2), before);
    EXPECT_EQ(slot()["count"].toInt(), 0);
}

// Of eight tokens six are in the team, so two are spare. The client's cids don't decide which ones
// go: storing two leaves all six in place, and only the third has to come out of the team.
TEST_F(TokenTest, SpareTokensAreStoredBeforeThoseOfTeams) {
    std::vector<int> cids;
    world.change(liu, [&](Player& player) { cids = giveTokens(player, 6, 8); });
    const auto carried = [&] { return std::ranges::count(liu.force.getTeamTokenLvls(1), 6); };
    const auto store = [&](int slot, std::vector<int> named) {
        return errorOf(liu, "force#addwarehouse",
                       Value::map({{"warehouseid", 1}, {"idx", slot}, {"cids", listValue(named)}}));
    };
    ask(liu, "force#setteamtoken", Value::map({{"teamno", 1}, {"lvls", Value::list({6, 6, 6, 6, 6, 6})}}));
    EXPECT_EQ(store(1, {cids[0], cids[1]}), 0);
    EXPECT_EQ(carried(), 6);
    EXPECT_EQ(store(1, {cids[0]}), 0);
    EXPECT_EQ(carried(), 5);
    // An empty list is an error of its own, not a success that stores nothing.
    EXPECT_EQ(store(2, {}), kNoTokens);
}

// The market.

struct MarketTest : TokenTest {
    Value sell(int lvl, int price, int count) {
        return ask(liu, "transaction#selltoken", Value::map({{"lvl", lvl}, {"price", price}, {"count", count}}));
    }
    /// The first that this player offers.
    Value offerOf(const Player& seller) {
        // Sun asks for the whole market, and the nil check keeps the first listing of this seller
        // rather than the last. The result stays nil if there is none.
        Value found;
        ask(sun, "transaction#getallsell")["selltoken"].each([&](const Value::Key&, const Value& listing) {
            if (found.isNil() && listing["uid"] == seller.userinfo["userid"]) found = listing;
        });
        return found;
    }
    Value buy(const Value& listing) {
        // A purchase names the seller and the cid but no price, so a cid must never stand for an
        // offer at another price.
        return ask(sun, "transaction#buysell", Value::map({{"buyuid", listing["uid"]}, {"buycid", listing["cid"]}}));
    }
};

// Sells one of two tokens and withdraws the other, trying each step a second time. Liu ends with
// 500 + 22 = 522 yuanbao, and Sun with 2 + 1 = 3 tokens of level 3.
TEST_F(MarketTest, ATokenChangesHandsOnce) {
    const auto before = wealth();
    EXPECT_EQ(sell(3, 22, 2)["err"].toInt(), 0);
    EXPECT_EQ(usableTokens(liu, 3), 0) << "what is on sale can't be used";
    const Value listing = offerOf(liu);
    EXPECT_EQ(listing["price"].toInt(), 22);
    EXPECT_TRUE(buy(listing)["ok"]);
    EXPECT_EQ(buy(listing)["err"].toInt(), 2052);
    EXPECT_EQ(liu.amount("yuanbao"), 522);
    EXPECT_EQ(usableTokens(sun, 3), 3);

    const Value rest = offerOf(liu);
    const Value withdrawn = Value::map({{"cid", rest["cid"]}});
    EXPECT_TRUE(ask(liu, "transaction#unselltoken", withdrawn)["ok"]);
    EXPECT_NE(errorOf(liu, "transaction#unselltoken", withdrawn), 0);
    // Sun still holds the listing from before the withdrawal and must not be able to use it.
    EXPECT_EQ(buy(rest)["err"].toInt(), 2052);
    EXPECT_EQ(usableTokens(liu, 3), 1);
    // No fee is taken: tokens and yuanbao have only changed owners.
    EXPECT_EQ(wealth(), before);
}

TEST_F(MarketTest, WhatNobodyBoughtReturnsToItsTeam) {
    world.change(liu, [](Player& player) { giveTokens(player, 6, 6); });
    const auto carried = [this] { return std::ranges::count(liu.force.getTeamTokenLvls(1), 6); };
    ask(liu, "force#setteamtoken", Value::map({{"teamno", 1}, {"lvls", Value::list({6, 6, 6, 6, 6, 6})}}));
    // All six tokens are in the team, so selling two must empty two places.
    EXPECT_EQ(sell(6, testRules().token.price(6), 2)["err"].toInt(), 0);
    EXPECT_EQ(carried(), 4);
    // The offer is looked up anew in each turn, since the first one is gone after its withdrawal.
    for (const int rest : {5, 6}) {
        EXPECT_TRUE(ask(liu, "transaction#unselltoken", Value::map({{"cid", offerOf(liu)["cid"]}}))["ok"]);
        EXPECT_EQ(carried(), rest);
    }
}

// Sun reads an offer at 1 yuanbao, then Liu withdraws it and offers all his level 1 tokens at 25.
// The same token is among them, yet the old cid must fail rather than buy it at the new price.
TEST_F(MarketTest, NobodyPaysAnotherPriceThanHeRead) {
    sell(1, 1, 1);
    const Value read = offerOf(liu);
    EXPECT_TRUE(ask(liu, "transaction#unselltoken", Value::map({{"cid", read["cid"]}}))["ok"]);
    sell(1, 25, usableTokens(liu, 1));
    EXPECT_EQ(buy(read)["err"].toInt(), 2052);
    EXPECT_EQ(sun.amount("yuanbao"), 500);
}

TEST_F(MarketTest, NobodyAsksForWhatTheClientCannot) {
    // For level 3 the prices 41 and 9 are refused, then the counts 0, -1 and 3 where only two are
    // owned, and last the level 19.
    for (const auto& [lvl, price, count] :
         {std::tuple{3, 31 + 10, 1}, {3, 9, 1}, {3, 20, 0}, {3, 20, -1}, {3, 20, 3}, {19, 20, 1}})
        EXPECT_NE(sell(lvl, price, count)["err"].toInt(), 0) << lvl << ' ' << price << ' ' << count;
    // No refusal may have locked or taken a token.
    EXPECT_EQ(usableTokens(liu, 3), 2);
}

TEST_F(MarketTest, StrangersSellEachDayAnewAndForNoLessThanTheWorth) {
    // Enough that no purchase below can fail for want of yuanbao.
    sun.userinfo.set("yuanbao", 1000000);
    const auto all = [&] { return ask(sun, "transaction#getallsell")["selltoken"]; };
    // No player has offered anything here, so all listings are those of strangers.
    const Value listings = all();
    ASSERT_FALSE(listings.empty());
    listings.each([](const Value::Key&, const Value& listing) {
        EXPECT_GE(listing["price"].toInt(), testRules().token.price(listing["lvl"].toInt()));
    });
    EXPECT_TRUE(buy(listings[1])["ok"]);
    EXPECT_TRUE(buy(listings[2])["ok"]);
    EXPECT_NE(buy(listings[1])["err"].toInt(), 0);
    // What was bought stays away for the rest of the day. A day later the market is back to its
    // full number, but a listing read yesterday no longer buys anything.
    EXPECT_EQ(all().size(), listings.size() - 2);
    control.advance(std::chrono::hours(24));
    EXPECT_EQ(all().size(), listings.size());
    EXPECT_NE(buy(listings[3])["err"].toInt(), 0) << "yesterday's price holds no more";
}

// Twenty sellers with 99 tokens each make 1980 offers. The packed answer must stay below 65535
// bytes, which would leave about 33 bytes for each, and still show at least one offer of every
// seller.
TEST_F(MarketTest, AFullMarketFitsIntoOneMessageWithSomethingOfEverybody) {
    std::vector<Player*> sellers{&liu};
    for (int number = 1; number < 20; ++number) sellers.push_back(&enlist("seller" + std::to_string(number)));
    constexpr int kLvl = 18, kMost = 99;
    const int price = testRules().token.price(kLvl);
    for (Player* seller : sellers) {
        world.change(*seller, [](Player& player) { giveTokens(player, kLvl, kMost); });
        const Value sale = Value::map({{"lvl", kLvl}, {"price", price}, {"count", kMost}});
        EXPECT_EQ(errorOf(*seller, "transaction#selltoken", sale), 0);
    }
    EXPECT_LT(ink::toMessagePack(send(sun, "transaction#getallsell").front()).size(), 0xffff);
    for (const Player* seller : sellers) EXPECT_FALSE(offerOf(*seller).isNil());
}

// Two tokens of level 3 can fill two places but not three. Seven entries and the level 19 are
// refused as well, and after each refusal the team is still the one set first.
TEST_F(TokenTest, ATeamCarriesEachTokenOnce) {
    const auto carry = [&](Value lvls) {
        return errorOf(liu, "force#setteamtoken", Value::map({{"teamno", 1}, {"lvls", std::move(lvls)}}));
    };
    EXPECT_EQ(carry(Value::list({3, 0, 0, 3, 1, 0})), 0);
    EXPECT_EQ(liu.force.getTeamTokenLvls(1), (std::vector{3, 0, 0, 3, 1, 0}));
    EXPECT_EQ(carry(Value::list({3, 3, 3, 0, 0, 0})), kTooFewTokens);
    EXPECT_NE(carry(Value::list({1, 1, 2, 2, 3, 3, 1})), 0);
    EXPECT_NE(carry(Value::list({19})), 0);
    EXPECT_EQ(liu.force.getTeamTokenLvls(1), (std::vector{3, 0, 0, 3, 1, 0}));
}

// Every way of parting with a token must also take it out of the team, or its strength would go on
// counting. The power without tokens is the measure.
TEST_F(TokenTest, TokensFightForTheirOwnerAlone) {
    const auto power = [](const Player& player) { return player.force.get_team_zhanli(20, 1); };
    const int bare = power(liu);
    std::vector<int> cids;
    // Gives two new tokens and puts them into the team. It returns nothing, as ASSERT_GT requires.
    const auto arm = [&] {
        world.change(liu, [&](Player& player) { cids = giveTokens(player, 12, 2); });
        ask(liu, "force#setteamtoken", Value::map({{"teamno", 1}, {"lvls", Value::list({0, 12, 12})}}));
        ASSERT_GT(power(liu), bare);
    };
    // The data are functions because arm hands out new cids each time; they are called only after
    // it.
    const std::pair<const char*, std::function<Value()>> ways[] = {
        {"force#addwarehouse",
         [&] {
             return Value::map({{"warehouseid", 1}, {"idx", 1}, {"cids", listValue(cids)}});
         }},
        {"transaction#selltoken",
         [] {
             return Value::map({{"lvl", 12}, {"price", testRules().token.price(12)}, {"count", 2}});
         }},
        {"force#tokendecomposes",
         [] {
             return Value::map({{"lvl", 12}, {"count", 2}});
         }},
    };
    for (const auto& [way, data] : ways) {
        arm();
        EXPECT_EQ(errorOf(liu, way, data()), 0) << way;
        EXPECT_EQ(power(liu), bare) << way;
    }

    // What is stored may come from a server that hadn't noticed.
    arm();
    // deltoken alone leaves the team's places as they are, so the power stays too high. Reading
    // the player back from his stored value has to drop the places whose tokens are missing.
    for (const int cid : cids) liu.force.deltoken(cid);
    ASSERT_GT(power(liu), bare);
    EXPECT_EQ(power(Player::from(liu.value(testRules()), testRules())), bare);
}

}  // namespace
}  // namespace shanhe::server
