/*
 * Holds prices against what a player owns. Each test fills the user and the force of its own
 * fixture, lets check() hand both to isenough, and reads the verdict, the mark on every entry and,
 * where universal shards are allowed, the extras they cost. Ids come from the loaded rules, so the
 * sums hold for whatever card or skill has the rate of 2.
 */
#include "Player.h"
#include "player/CostCheck.h"

namespace shanhe {
namespace {

class CostCheckTest : public Player {
 protected:
    /// A card or skill whose missing shards cost two universal ones each.
    template <typename Kind>
    static int atRateTwo(const Kind& kind) {
        for (const auto& [id, row] : kind.data()) {
            if (kind.hechengduihuan(id) == 2) return id;
        }
        throw std::logic_error("no rarity has the rate 2");
    }

    PriceCheck check(const CostList& price, bool universal = false) const {
        return isenough(price, user, force, rules, universal);
    }

    // The base class is built before this member, so rules can already be read here.
    int card = atRateTwo(rules.card);
};

TEST_F(CostCheckTest, MarksEveryEntryAlsoBehindAFailure) {
    force.sethun(card, 30);
    // The 999 of tili get neither pass nor fail, and the price is still ok with 100 coins. With 99
    // coins the first entry fails, yet the hun entry behind it is still judged: 30 owned cover 30.
    const CostList price{{"coin", 0, 100, ""}, {"hun", card, 30, ""}, {"tili", 0, 999, ""}};
    user.coin = 100;
    EXPECT_TRUE(check(price).ok);
    user.coin = 99;
    const auto result = check(price);
    EXPECT_FALSE(result.ok);
    EXPECT_EQ(result.entries[0].pass, false);
    EXPECT_EQ(result.entries[1].pass, true);
    EXPECT_EQ(result.entries[2].pass, std::nullopt);
}

TEST_F(CostCheckTest, UniversalShardsStandInForMissingOnes) {
    const int skill = atRateTwo(rules.skill);
    force.sethun(card, 10);
    force.setsm(skill, 10);
    const struct {
        const char* kind;
        int id;
        // A reference, so that writing to it in the loop changes the fixture's user.
        std::int64_t& universal;
        const char* universalKind;
    } cases[] = {{"hun", card, user.kawanneng, "kawanneng"}, {"sm", skill, user.jiwanneng, "jiwanneng"}};
    for (const auto& at : cases) {
        const CostList price{{at.kind, at.id, 30, ""}};
        // 30 are wanted and 10 owned. The 20 missing at two each cost exactly 40, so 40 is enough
        // and 39 is not.
        at.universal = 40;
        EXPECT_FALSE(check(price).ok);
        const auto covered = check(price, true);
        EXPECT_TRUE(covered.ok);
        EXPECT_EQ(covered.entries[0].item.count, 10);
        EXPECT_EQ(covered.extras, (CostList{{at.universalKind, 0, 40, ""}}));
        // The reduced entry asks for the 10 shards that are owned, so a second check adds no
        // further universal ones.
        EXPECT_TRUE(check({covered.entries[0].item}, true).extras.empty());
        at.universal = 39;
        EXPECT_FALSE(check(price, true).ok);
        // A price that can't be covered in full lists no extras, not even the 39 at hand.
        EXPECT_TRUE(check(price, true).extras.empty());
    }
}

TEST_F(CostCheckTest, NothingStandsInForEquipmentShards) {
    user.kawanneng = user.jiwanneng = 1000;
    force.setem(4, 9);
    EXPECT_TRUE(check({{"em", 4, 9, ""}}, true).ok);
    EXPECT_FALSE(check({{"em", 4, 10, ""}}, true).ok);
    // A kind that isenough doesn't know throws instead of counting as unpaid.
    EXPECT_THROW(check({{"card", 4, 1, ""}}), std::logic_error);
}

}  // namespace
}  // namespace shanhe
