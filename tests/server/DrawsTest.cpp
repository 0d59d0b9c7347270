/*
 * Measures the odds of each draw offer over many draws, compares them with the printed help and
 * checks what the store charges. The first tests call draw directly or read the rules. The
 * StoreServer tests send requests as a player and read his balance again from the server after
 * each step.
 */
#include <cmath>

#include "TestClient.h"
#include "base/Random.h"
#include "server/goods/Draws.h"
#include "server/goods/Purse.h"
#include "support/Folders.h"

namespace shanhe::server {
namespace {

constexpr int kDraws = 100000;

/// How often something comes that has this chance, and after `within` draws without it comes for certain.
double frequency(double chance, int within) {
    // The result is one divided by the mean number of draws until it comes. With a chance of 0.5
    // and a promise within 2, it comes at the first draw or else at the second, 1.5 on average,
    // and 0.5 / (1 - 0.25) gives the same 0.667. A `within` of 0 means that nothing is promised.
    return within == 0 ? chance : chance / (1 - std::pow(1 - chance, within));
}

TEST(Draws, KeepToTheirOddsAndPromises) {
    const Rules& rules = testRules();
    for (const DrawOffer& offer : drawOffers()) {
        SCOPED_TRACE(offer.request);
        ink::Random random(7);
        Player player(rules);
        std::array<int, 5> drawn{};
        int sinceLegend = 0, sincePeerless = 0, longest = 0, longestPeerless = 0;
        for (int i = 0; i < kDraws; ++i) {
            const Value got = draw(player, offer, rules, random);
            const std::string kind = got["t"].text();
            // The reply holds either a table with the id under its kind, or the id itself beside
            // the kind.
            const int id = got[Value::Key(kind)].isTable() ? got[Value::Key(kind)]["id"].toInt() : got["id"].toInt();
            const int rarity = offer.ofCards() ? rules.card.getxiyoudu(id) : rules.skill.getxiyoudu(id);
            ++drawn.at(static_cast<std::size_t>(rarity));
            // Counts the draws since the last legend or better and keeps the longest run. A
            // peerless one ends this run too.
            longest = std::max(longest, sinceLegend = rarity >= 3 ? 0 : sinceLegend + 1);
            longestPeerless = std::max(longestPeerless, sincePeerless = rarity == 4 ? 0 : sincePeerless + 1);
        }
        // The odds begin with rarity 1, so odds[3] belongs to drawn[4].
        const double peerless = frequency(offer.odds[3] / 100.0, offer.peerlessWithin);
        const double legend = frequency((offer.odds[2] + offer.odds[3]) / 100.0, offer.legendWithin);
        // Promised draws shift the shares of the higher rarities, so the two lower ones are
        // compared only with each other.
        const double common = offer.odds[0] / double(offer.odds[0] + offer.odds[1]);
        EXPECT_NEAR(drawn[4] / double(kDraws), peerless, 0.003);
        EXPECT_NEAR((drawn[3] + drawn[4]) / double(kDraws), legend, 0.005);
        EXPECT_NEAR(drawn[1] / double(drawn[1] + drawn[2]), common, 0.005);
        EXPECT_LT(longest, offer.legendWithin);
        // Without a promise the limit is one that no run of kDraws draws can reach.
        EXPECT_LT(longestPeerless, offer.peerlessWithin ? offer.peerlessWithin : kDraws + 1);
    }
}

TEST(Draws, PlayersCanReadTheOdds) {
    ink::Files data(std::filesystem::temp_directory_path());
    data.mount(folders::kData);
    const Value help = ink::parseJson(data.read("text/help.json").value());
    constexpr const char* kNames[] = {"普通", "稀有", "传奇", "绝世"};
    for (const DrawOffer& offer : drawOffers()) {
        std::string odds;
        for (std::size_t i = 0; i < offer.odds.size(); ++i) {
            if (offer.odds[i]) odds += ink::join(odds.empty() ? "" : "，", kNames[i], offer.odds[i], '%');
        }
        // The line break after the odds makes sure that the printed list ends there and names no
        // further rarity.
        EXPECT_NE(help[offer.ofCards() ? "gl_sgml" : "gl_sgml1"].text().find(odds + "\n"), std::string::npos) << odds;
    }
}

class StoreServer : public ServerTest {
 protected:
    void SetUp() override { play(); }
    // Asks the server each time, so a charge shows even if the reply to the draw doesn't mention
    // it.
    std::int64_t owned(const char* field) {
        return ask("loading#loadplayerinfo")["userinfo"][Value::Key(field)].integer();
    }
};

TEST_F(StoreServer, ChargesWhatADrawCostsAndGivesOneForFree) {
    const auto yuanbao = owned("yuanbao");
    const Value free = ask("store#rndcardByYuanBao1");
    EXPECT_EQ(free["gencards"][1]["index"].toInt(), 1);
    EXPECT_GT(free["nextFree1Time"].integer(), 0);
    EXPECT_EQ(owned("yuanbao"), yuanbao);
    EXPECT_TRUE(ask("store#rndcardByYuanBao1").has("gencards"));
    EXPECT_EQ(owned("yuanbao"), yuanbao - 200);
    EXPECT_EQ(ask("store#rndcardByYuanBao10")["err"].toInt(), 2001);

    const auto tickets = owned("kaquan");
    const Value five = ask("store#rndcardByKaQuan10")["gencards"];
    // The list counts from 1, so a fifth entry without a sixth means five cards, for which five
    // tickets are taken.
    EXPECT_TRUE(five[5] && !five[6]) << ink::toJson(five);
    EXPECT_EQ(owned("kaquan"), tickets - 5);
    EXPECT_NE(ask("store#rndskillByKaQuan1")["err"].toInt(), 0) << "skills are drawn from level 5 on";
}

TEST_F(StoreServer, SaysWhatIsMissing) {
    server->change(kUser, [](Player& player) {
        // Level 10 is past the lock on skills, so the skill draw fails for want of tickets and not
        // because of the level.
        player.userinfo.set("lvl", 10).set("kaquan", 0).set("jinengquan", 0).set("yuanbao", 0);
    });
    EXPECT_EQ(receive()["name"], Value("sync"));
    const std::pair<const char*, int> cases[] = {{"store#rndcardByYuanBao10", kNoYuanbao},
                                                 {"store#rndcardByKaQuan1", kNoCardTickets},
                                                 {"store#rndskillByKaQuan10", kNoSkillTickets}};
    for (const auto& [request, code] : cases) EXPECT_EQ(ask(request)["err"].toInt(), code) << request;
}

}  // namespace
}  // namespace shanhe::server
