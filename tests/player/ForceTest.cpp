/*
 * Exercises a player's collection: shards, cards, skills, equipment and tokens, and the team
 * figures worked out from them. The fixture hands every test six cards and four pieces of
 * equipment, which the tests put into team 1 through the setters before asking for hit points,
 * power or raised cards. Team bonuses are worked out on request and leave the cards themselves as
 * they were. Copies of a Force stand for previews and for other players.
 */
#include <algorithm>

#include "Player.h"
#include "player/Force.h"

namespace shanhe {
namespace {

using ink::Value;

class ForceTest : public Player {
 protected:
    ForceTest() {
        // cid names the owned piece and id its kind. The cards get ids 11 to 16, so a test that
        // mixes up the two numbers fails.
        for (int cid = 1; cid <= 6; ++cid) force.addcard({.cid = cid, .id = cid + 10});
        // One suit, then the first piece of another.
        for (int cid = 1; cid <= 4; ++cid) force.addequp({.cid = cid, .id = cid});
    }
};

TEST_F(ForceTest, CountsShards) {
    EXPECT_EQ(force.gethun(5), 0);
    force.sethun(5, 3);
    force.addhun(5, 7);
    EXPECT_EQ(force.gethun(5), 10);
    force.sethun(5, 3);
    // The count isn't stopped at zero: 3 less 7 gives -4.
    force.delhun(5, 7);
    EXPECT_EQ(force.gethun(5), -4);
}

TEST_F(ForceTest, ReadsTheThreeFormsOfATable) {
    // The same data as lists, as maps with text keys, and as JSON text inside strings. Numbers may
    // be text as well. In the second form equps names place 3 alone, and places 1 and 2 have to be
    // filled with 0.
    const char* forms[] = {
        R"({"_huns":[5,6],"_cards":[{"cid":1,"id":22}],"team":[{"cards":[1],"equps":[0,0,3]}]})",
        R"({"_huns":{"1":5,"2":6},"_cards":{"1":{"cid":"1","id":"22"}},"team":{"1":{"cards":{"1":1},"equps":{"3":3}}}})",
        R"({"_huns":"[5,6]","_cards":"[{\"cid\":1,\"id\":22}]","team":"[{\"cards\":[1],\"equps\":[0,0,3]}]"})",
    };
    for (const char* form : forms) {
        force.init(ink::parseJson(form));
        EXPECT_EQ(force.gethun(2), 6) << form;
        EXPECT_EQ(force.getallcards().size(), 1u) << form;
        EXPECT_EQ(force.getCardInfoByCID(1).id, 22) << form;
        EXPECT_EQ(force.getTeamCard(1), std::vector{1}) << form;
        EXPECT_EQ(force.getTeamEqup(1), (std::vector{0, 0, 3})) << form;
    }
    // Empty tables replace the earlier ones, so the 6 shards read above are gone.
    force.init(ink::parseJson(R"({"_huns":[],"_cards":{}})"));
    EXPECT_EQ(force.gethun(2), 0);
    EXPECT_TRUE(force.getallcards().empty());
    // A number can't be read as a table, and init throws rather than taking it for empty.
    EXPECT_THROW(force.init(Value::map({{"_cards", 5}})), std::runtime_error);
}

TEST_F(ForceTest, ACopyHoldsAnotherPlayersCollection) {
    force.addskill({.cid = 1, .id = 2});
    force.setsm(2, 40);
    // Their card carries skill 1, but no skill table comes with it.
    const auto theirs = ink::parseJson(R"({"_cards":[{"cid":1,"id":22,"scid":1}],"_sm":[1,1],"defno":3})");

    const auto shown = force.showing(theirs);
    EXPECT_EQ(shown.getCardInfoByCID(1).s2->id, 2) << "what they didn't send is the player's own";
    // They sent one shard for skill 2, yet the shown skill counts the player's own 40.
    EXPECT_EQ(shown.getSkillInfoByCID(1).smcount, 40);
    EXPECT_EQ(shown.getDefTeamNO(), 3);
    // Unlike showing(), fighting() doesn't fill what is absent with the player's own skills.
    EXPECT_TRUE(force.fighting(theirs).getallskills().empty());
    EXPECT_EQ(force.getallcards().size(), 6u);
    EXPECT_EQ(force.getDefTeamNO(), 1);

    force.init();
    EXPECT_TRUE(force.getallskills().empty());
    EXPECT_EQ(force.getsm(2), 0);
}

TEST_F(ForceTest, GalleriesShowWhatThereIsToOwn) {
    const auto cards = force.get_collec_card_info();
    EXPECT_EQ(cards.size(), 48u);
    EXPECT_EQ(std::ranges::count_if(cards, [](const CardInfo& card) { return card.cid > 0; }), 6);
    EXPECT_EQ(force.get_card_info(11).cid, 1);
    // Kind 22 isn't owned, as the fixture's cards end at 16. It is still described, with cid 0 and
    // level 1.
    EXPECT_EQ(force.get_card_info(22).cid, 0);
    EXPECT_EQ(force.get_card_info(22).lvl, 1);
    EXPECT_EQ(force.get_collec_equp_info().size(), 12u);
    EXPECT_EQ(force.get_collec_skill_info().size(), rules.skill.data().size());
}

TEST_F(ForceTest, GroupsUsableTokensByLevel) {
    force.addtoken({.cid = 1, .lvl = 3, .canuse = true});
    force.addtoken({.cid = 2, .lvl = 3, .canuse = false});
    force.addtoken({.cid = 3, .lvl = 14, .canuse = true});
    // Level 14 lies above the 12 passed here and drops out although its token is usable. Level 18
    // stays, with a count of 0 and its row of the rules.
    const auto levels = force.getMyTokensInCanuse(3, 12);
    EXPECT_EQ(levels.size(), 17u);
    EXPECT_FALSE(levels.contains(14));
    // Two tokens have level 3, but the one that can't be used isn't counted.
    EXPECT_EQ(levels.at(3).cnt, 1);
    EXPECT_EQ(levels.at(3).cids, std::vector{1});
    EXPECT_EQ(levels.at(18).cnt, 0);
    EXPECT_EQ(levels.at(18).conf->lvl, 18);
}

TEST_F(ForceTest, TheLordsHitPointsAndTheTeamsPower) {
    // The figures fit shares in thousandths, added up before they are applied. A full suit gives
    // 90, so 800 becomes 872. A token of level 18 gives 18, so 1700 becomes 1730. Both together
    // give 108: 1700 * 108 / 1000 is 183, making 1883. Two pieces, or a third from another suit,
    // give nothing.
    const struct {
        int lvl;
        std::vector<int> equps;
        std::vector<int> tokenlvls;
        int blood;
    } cases[] = {
        {1, {0, 0, 0}, {}, 800}, {10, {0, 0, 0}, {18}, 1730}, {1, {1, 2, 3}, {}, 872},
        {1, {1, 2, 0}, {}, 800}, {1, {4, 2, 3}, {}, 800},     {10, {1, 2, 3}, {18, 0}, 1700 + 1700 * 108 / 1000},
    };
    for (const auto& at : cases) {
        force.setteamequps(1, at.equps);
        force.setteamtokenlvls(1, at.tokenlvls);
        EXPECT_EQ(force.get_team_hero_blood(at.lvl, 1), at.blood);
        const auto pieces = std::ranges::count_if(at.equps, [](int cid) { return cid != 0; });
        // No cards are in the team, so its power is half the lord's hit points and one for each
        // piece: 872 / 2 + 3 = 439.
        EXPECT_EQ(force.get_team_zhanli(at.lvl, 1), at.blood / 2 + pieces);
    }
    EXPECT_THROW(force.get_team_hero_blood(0, 1), std::exception);
    EXPECT_THROW(force.get_team_hero_blood(1, 6), std::out_of_range);
}

TEST_F(ForceTest, EquipmentAndTokensRaiseTheTeamsCards) {
    const auto plain = force.getCardInfoByCID(1);
    // Whole-number division drops the fraction. Percentages are summed first and applied once, so
    // a piece with 20 and a token make 20 + token.ca and not one raise on top of another.
    const auto raised = [](int value, int percent) { return value + value * percent / 100; };
    const auto token = rules.token.caladdUpgrade(17);
    const struct {
        std::vector<int> equps;
        std::vector<int> tokenlvls;
        int attack, hp;
    } cases[] = {{{1, 0, 0}, {}, 20, 0},
                 {{1, 2, 3}, {}, 30, 30},
                 {{0, 0, 0}, {17}, token.ca, token.ch},
                 {{1, 0, 0}, {17}, 20 + token.ca, token.ch}};
    for (const auto& at : cases) {
        force.setteamequps(1, at.equps);
        force.setteamtokenlvls(1, at.tokenlvls);
        const auto card = force.getTeamCardInfoByCID(1, 1);
        EXPECT_EQ(card.attack, raised(plain.attack, at.attack));
        EXPECT_EQ(card.hp, raised(plain.hp, at.hp));
    }
    EXPECT_EQ(force.getCardInfoByCID(1), plain);
    // The last case is still set here, with one piece and a token of 17. The candidate gains the
    // 20 of the piece alone.
    EXPECT_EQ(force.getValidCardInfoForTeam(1)[0].attack, raised(plain.attack, 20))
        << "tokens don't count for candidates";
}

TEST_F(ForceTest, CandidatesAreTheCardsOutsideTheTeam) {
    force.setteamcards(1, {5, 2});
    std::vector<int> cids;
    for (const auto& card : force.getValidCardInfoForTeam(1)) cids.push_back(card.cid);
    // Candidates come in the order of their cid, whatever the order inside the team.
    EXPECT_EQ(cids, (std::vector{1, 3, 4, 6}));
}

TEST_F(ForceTest, APreviewLeavesTheLiveTeamAlone) {
    const int before = force.get_team_zhanli(1, 1);
    auto preview = force;
    preview.setteamcards(1, {1, 2});
    // Without equipment, cards add their own zhanli to the team's power and nothing else.
    EXPECT_EQ(preview.get_team_zhanli(1, 1),
              before + force.getCardInfoByCID(1).zhanli + force.getCardInfoByCID(2).zhanli);
    EXPECT_EQ(force.get_team_zhanli(1, 1), before);
}

}  // namespace
}  // namespace shanhe
